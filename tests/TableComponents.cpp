/*
 * Checks the parts of a mahjong table without a game: hands, wall, discards and compass by their
 * state and places, then the drawn face and the finger by pixels and reported input. Hands are
 * dealt and melded through two helpers and compared as short texts. The later tests share a small
 * table with a world, one hand and a face, which is drawn before strokes are made on it. Scene
 * positions count from the middle of a 1422 by 800 picture, with y going up.
 */
#include <SDL_image.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <functional>

#include "App/Face/Finger.h"
#include "Engine/Widgets.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/Table/CardMountainController.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongCentralController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/TileWidgets.h"

namespace tables {

namespace {

using Hand = MahjongCardController;

// "W1x13 + T1, W9.W9.W9": the standing tiles, the drawn one, the melds.
std::string textOf(const Hand& hand) {
    std::string text;
    // Equal neighbours are counted as one run, so W1 W1 T1 gives "W1x2 T1x1". Empty slots form
    // runs as well, but add nothing to the text. The draw slot comes after the standing ones and
    // is handled separately below.
    for (int slot = 1; slot < hand.drawSlot();) {
        const auto& name = hand.slots()[slot];
        int count = 0;
        for (; slot < hand.drawSlot() && hand.slots()[slot] == name; ++slot) {
            ++count;
        }
        text += name.empty() ? "" : (text.empty() ? "" : " ") + name + "x" + std::to_string(count);
    }
    if (const auto& drawn = hand.slots()[hand.drawSlot()]; !drawn.empty()) {
        text += " + " + drawn;
    }
    for (const auto& meld : hand.melds()) {
        text += ", ";
        for (const auto& tile : meld.tiles) {
            // The first tile is told by its address, since the tiles of a meld usually have the
            // same name. This needs the loop to go by reference.
            text += (&tile == &meld.tiles.front() ? "" : ".") + tile;
        }
    }
    return text;
}

// Fills the standing slots and leaves the draw slot empty, so a hand of the default size reads
// "W1x13".
void deal(Hand& hand, const std::string& tile = "W1") {
    for (int slot = 1; slot < hand.drawSlot(); ++slot) {
        hand.SetCard(slot, tile, false);
    }
}

// Takes three standing tiles out of the count and then lays the meld. The callers here follow up
// with ResetCard before they look at the hand, and several melds can be laid before that one call.
void meld(Hand& hand, const std::string& tile, int type, int direction = 0) {
    hand.ChangeLastCardIndex(3);
    hand.ShowOperateAnimation(tile, tile, tile, direction, type, true);
}

TEST(TableComponents, AnotherSeatsHandFollowsItsPlay) {
    struct Case {
        const char* what;
        std::function<void(Hand&)> play;
        const char* shows;
    };
    // Each play starts from thirteen W1 and an empty draw slot. The plays use W1 and T1 for
    // concealed tiles only, and other names for open melds, which is what the check for hidden
    // tiles below relies on.
    const Case cases[] = {
        {"a draw", [](Hand& hand) { hand.GetCard("T1"); }, "W1x13 + T1"},
        {"a discard takes the drawn tile",
         [](Hand& hand) {
             hand.GetCard("T1");
             hand.SendCard(1.4);
         },
         "W1x13"},
        {"without one it takes a standing tile", [](Hand& hand) { hand.SendCard(1.4); }, "W1x12"},
        {"after a peng one tile is to be discarded",
         [](Hand& hand) {
             // Three of the thirteen tiles go, ten stay, and T1 fills the draw slot: with the meld
             // that makes fourteen, one more than a hand keeps.
             meld(hand, "B5", Hand::Peng, -1);
             hand.ResetCard();
             hand.GetCard("T1");
         },
         "W1x10 + T1, B5.B5.B5"},
        {"a concealed kong uses up the drawn tile",
         [](Hand& hand) {
             // Thirteen and the drawn one make fourteen, of which four lie in the kong and ten
             // stand. The helper takes only three from the standing tiles, the drawn one is the
             // fourth.
             hand.GetCard("T1");
             meld(hand, "W1", Hand::HiddenAnGang);
             hand.ResetCard();
         },
         "W1x10, W1.W1.W1.W1"},
        {"an added kong grows from its own peng",
         [](Hand& hand) {
             meld(hand, "B5", Hand::Peng);
             meld(hand, "B6", Hand::Peng);
             hand.ResetCard();
             // Called directly and not through the helper, because the two pengs have already
             // brought the hand from thirteen down to seven and the added tile must not take three
             // more.
             hand.ShowOperateAnimation("B6", "B6", "B6", 0, Hand::BuGang, true);
         },
         "W1x7, B5.B5.B5, B6.B6.B6.B6"},
        {"more melds than places leave nothing",
         [](Hand& hand) {
             // Five melds would need fifteen tiles, but only thirteen stand. The count has to end
             // at none, so the expected text begins with the comma of the first meld.
             for (int i = 0; i < 5; ++i) {
                 meld(hand, "EA", Hand::Chi);
             }
             hand.ResetCard();
         },
         ", EA.EA.EA, EA.EA.EA, EA.EA.EA, EA.EA.EA, EA.EA.EA"},
        {"a reset leaves an empty place",
         [](Hand& hand) {
             meld(hand, "B5", Hand::Peng);
             hand.ResetAll();
             hand.ResetCard();
         },
         "W1x13"},
    };
    for (const auto& [what, play, shows] : cases) {
        Hand hand(1);
        deal(hand);
        play(hand);
        EXPECT_EQ(textOf(hand), shows) << what;
        // Seat 1 is not the own one, so its places must not give away a tile's name. That holds
        // for the concealed kong too: its meld knows W1, but what is laid out must not.
        for (const auto& tile : hand.places()) {
            EXPECT_TRUE(tile.name != "W1" && tile.name != "T1") << what << ": a hidden tile is seen";
        }
    }
}

TEST(TableComponents, ATapRaisesOneTileAndLowersItAgain) {
    Hand hand(0);
    deal(hand);
    // A second tap on 7 lowers it and a third raises it again. Slot 0 stands for no tile, and 14
    // is the empty draw slot, so both end with nothing raised.
    const int taps[] = {5, 7, 7, 7, 0, 14};
    const int raised[] = {5, 7, 0, 7, 0, 0};  // there is no drawn tile
    for (std::size_t i = 0; i < std::size(taps); ++i) {
        hand.SetSelectCard(taps[i]);
        EXPECT_EQ(hand.GetSelectIndex(), raised[i]) << "tap " << i;
    }
}

TEST(TableComponents, TheWallIsTakenFromBothEnds) {
    for (const int total : {108, 136, 144}) {
        CardMountainController wall(total);
        wall.SetPlayerIndex(3, 6);
        // The size is checked before each take, so the first round sees the full wall. The last
        // five rounds find it empty, and taking from it must then change nothing. Takes 3, 10, 17
        // and so on come from the tail.
        for (int taken = 0; taken < total + 5; ++taken) {
            ASSERT_EQ(wall.places().size(), static_cast<std::size_t>(std::max(0, total - taken))) << total;
            taken % 7 == 3 ? wall.GetTail() : wall.GetOne();
        }
        wall.ResetAll();
        EXPECT_EQ(wall.places().size(), static_cast<std::size_t>(total));
    }
}

// The seconds left are rounded up: after 0.5 of 3 seconds 2.5 remain and 3 is shown, after a full
// second 2. The count stops at 0 however much time passes, while -1 means that no countdown is
// set.
TEST(TableComponents, TheCompassCountsWholeSeconds) {
    World world;
    MahjongCentralController compass;
    EXPECT_EQ(compass.remaining(), -1);
    compass.StartCountdown(3);
    EXPECT_EQ(compass.remaining(), 3);
    world.advance(0.5);
    EXPECT_EQ(compass.remaining(), 3);
    world.advance(0.5);
    EXPECT_EQ(compass.remaining(), 2);
    world.advance(9);
    EXPECT_EQ(compass.remaining(), 0);
    compass.StopAll();
    EXPECT_EQ(compass.remaining(), -1);
}

// Two places overlap only if they do so on both axes. The small allowance lets neighbours touch:
// two tiles 40 wide and 40 apart give 40.01 < 40, which is false, while at 39 apart it is true.
bool overlap(const TilePlace& a, const TilePlace& b) {
    constexpr double touching = 0.01;
    return std::abs(a.at.x - b.at.x) + touching < (a.spanX() + b.spanX()) / 2 &&
           std::abs(a.at.y - b.at.y) + touching < (a.spanY() + b.spanY()) / 2;
}

TEST(TableComponents, NothingOverlapsOnAFullTable) {
    struct Case {
        const char* what;
        int slots, melds, type, discards, row;
    };
    const Case cases[] = {
        {"the start", 14, 0, 0, 0, 6},
        {"four pengs each", 14, 4, Hand::Peng, 18, 6},
        {"four kongs each", 14, 4, Hand::MingGang, 24, 6},
        {"a restored table's most discards", 14, 2, Hand::Chi, 60, 6},
        {"three seats", 14, 1, Hand::Chi, 33, 11},
        {"seventeen places", 17, 5, Hand::MingGang, 21, 6},
        {"seventeen places without melds", 17, 0, 0, 21, 6},
    };
    World world;
    for (const auto& [what, slots, melds, type, discards, row] : cases) {
        // The compass and the name are no tiles, but as places with a size they go through the
        // same overlap check.
        TilePlace compass;
        compass.name = "compass";
        compass.at = tableMiddle;
        compass.width = compass.height = 100;
        TilePlace name;
        name.name = "the top player's name and score";
        name.at = {330, 295, 0};
        name.width = 118;
        name.height = 46;
        std::vector<TilePlace> all{compass, name};
        const auto add = [&](const std::vector<TilePlace>& tiles) {
            all.insert(all.end(), tiles.begin(), tiles.end());
        };
        add(CardMountainController(144).places());
        for (int seat = 0; seat < 4; ++seat) {
            Hand hand(seat, slots);
            for (int i = 0; i < melds; ++i) {
                // The direction runs through -1, 0 and 1, so three or more melds cover all of them
                // in one hand.
                meld(hand, "B5", type, i % 3 - 1);
            }
            hand.ResetCard();
            hand.GetCard("T1");
            // Only the own hand has a raised tile, and it has to be raised before the places are
            // collected, or the extra room it takes would go unchecked.
            hand.SetSelectCard(seat == 0 ? 1 : 0);
            hand.ShowHuCard("ZH");
            add(hand.places());

            MahjongSeaController sea(seat);
            sea.cloumn = row;
            for (int i = 0; i < discards; ++i) {
                sea.AddNewCard("W3", 0);
            }
            sea.ResetAll();
            add(sea.places());
        }
        // Each pair is compared once, as j stays below i. The limits 711 and 400 are half the
        // picture's width and height, so nothing may stick out of it.
        for (std::size_t i = 0; i < all.size(); ++i) {
            const auto& tile = all[i];
            EXPECT_LE(std::abs(tile.at.x) + tile.spanX() / 2, 711) << what;
            EXPECT_LE(std::abs(tile.at.y) + tile.spanY() / 2, 400) << what;
            for (std::size_t j = 0; j < i; ++j) {
                ASSERT_FALSE(overlap(tile, all[j]))
                    << what << ": " << all[j].name << " at " << all[j].at.x << "," << all[j].at.y << " and "
                    << tile.name << " at " << tile.at.x << "," << tile.at.y;
            }
        }
    }
}

// Writes down what the hand reports, in order, each entry as a word with its slot and a space:
// "press3 release3 tap3 ". The buttons add their bare names to the same text.
struct Player : MahjongInput {
    std::string heard;
    void say(const std::string& what, int slot) { heard += what + std::to_string(slot) + " "; }
    void OnMahjongPress(int slot, bool pressed) override { say(pressed ? "press" : "release", slot); }
    void OnMahjongClick(int slot) override { say("tap", slot); }
    void OnMahjongDoubleClick(int slot) override { say("double", slot); }
};

// The order of the members matters: the hand is created inside the world's scene, so the world
// must be there first. The hand is a reference to that component and lives no longer than the
// world.
struct Table {
    World world;
    Hand& hand = world.scene.add("Hand").addComponent<Hand>(0);
    Face face;

    Table() { deal(hand); }
    Surface drawn() {
        auto picture = Picture(1422, 800).take();
        face.draw(world, *picture);
        return picture;
    }
};

TEST(Face, AFingerTapsAndDragsTilesAndClicksWhatLiesOnTop) {
    Table table;
    Player player;
    // The hand reports to the manager's current game, so the player has to be set there before the
    // first stroke.
    MahjongClickEventManager::getInstance().currentGame = &player;
    auto& widgets = table.world.scene.add("UI");
    const auto addButton = [&](const char* name, double width) {
        // Both buttons have the same middle, but reach 150 and 50 to either side. At x = 120 only
        // the wider one is hit, at 0 both are, and the one added later lies on top.
        auto& button = widgets.add(name, {0, 100, 0}).addComponent<Button>(width, 60);
        button.onClick = [&player, name] { player.heard += name; };
    };
    addButton("below", 300);
    addButton("above", 100);
    // The panel reaches from y = -395 to -205 over nearly the whole width, and so lies over the
    // hand once it is active.
    auto& panel = widgets.add("panel", {0, -300, 0});
    panel.addComponent<Sprite>("panel", 1400, 190);
    panel.SetActive(false);
    table.drawn();

    Vector3 tile;
    ASSERT_TRUE(table.hand.GetIndex(3, tile));
    Finger finger(table.world, table.face);
    // Turns scene positions into those of the screen, which count from the top left with y going
    // down: (0, 100) becomes (711, 300). What was heard before is dropped, so each result belongs
    // to one stroke.
    const auto stroke = [&](const Vector3& from, const Vector3& to) {
        player.heard.clear();
        finger.down(711 + from.x, 400 - from.y);
        finger.move(711 + to.x, 400 - to.y);
        finger.up();
        return player.heard;
    };
    EXPECT_EQ(stroke(tile, tile), "press3 release3 tap3 ");
    // No time passes in the world between the strokes, so a second tap on the same tile also
    // counts as a double one.
    EXPECT_EQ(stroke(tile, tile), "press3 release3 tap3 double3 ");
    // Let go 150 above the tile, the press is still released but is no tap. The pointer's y counts
    // from the bottom edge, hence the added 400.
    EXPECT_EQ(stroke(tile, tile + Vector3{0, 150, 0}), "press3 release3 ");
    EXPECT_NEAR(table.world.pointer.y, tile.y + 150 + 400, 1e-6);
    EXPECT_EQ(stroke({0, 100, 0}, {0, 100, 0}), "above");
    EXPECT_EQ(stroke({120, 100, 0}, {120, 100, 0}), "below");
    // Pressed on one button and let go over the other, neither is clicked.
    EXPECT_EQ(stroke({0, 100, 0}, {120, 100, 0}), "");

    panel.SetActive(true);
    table.drawn();
    EXPECT_EQ(stroke(tile, tile), "") << "a panel covers the hand";
}

TEST(Face, WritesAPictureWithoutADisplay) {
    Table table;
    Vector3 tile;
    table.hand.SetCard(3, "BA", false);
    ASSERT_TRUE(table.hand.GetIndex(3, tile));
    table.hand.SetCard(4, "", false);

    // The file is removed as soon as it is loaded, ahead of the checks, so that a failing one
    // leaves nothing behind.
    const auto file = std::filesystem::temp_directory_path() / "table-components.png";
    table.face.save(table.world, file.string());
    const Surface loaded(IMG_Load(file.string().c_str()));
    std::filesystem::remove(file);
    ASSERT_TRUE(loaded) << IMG_GetError();
    EXPECT_EQ(loaded->w, 1422);

    // In this format a pixel is one 32-bit number with red in bits 16 to 23: 0xFFE0D0C0 gives
    // 0xE0, or 224. Rows are found by the pitch in bytes, as they may be longer than their pixels.
    const Surface picture(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    const auto redAt = [&](double x, double y) {
        const auto* row =
            static_cast<const Uint8*>(picture->pixels) + static_cast<int>(400 - y) * picture->pitch;
        return static_cast<int>(reinterpret_cast<const Uint32*>(row)[static_cast<int>(711 + x)] >> 16 & 255);
    };
    EXPECT_GT(redAt(tile.x, tile.y), 200) << "the white dragon is ivory";
    EXPECT_LT(redAt(tile.x + 58, tile.y), 100) << "the empty place beside it is felt";
}

TEST(Face, APictureThatWouldBeTheSameIsntDrawnAgain) {
    Table table;
    auto& object = table.world.scene.add("Word", {0, 100, 0});
    auto& word = object.addComponent<Label>("小雨");
    auto& played = object.addComponent<Animation>(2);
    const auto screen = table.drawn();
    EXPECT_FALSE(table.face.refresh(table.world, *screen));
    word.text = "小😀雨";
    // The animation hasn't been played yet, so the word is hidden and its new text makes no
    // difference to the picture.
    EXPECT_FALSE(table.face.refresh(table.world, *screen)) << "a word that isn't shown has changed";
    played.Play("word");
    table.world.advance(1);
    EXPECT_TRUE(table.face.refresh(table.world, *screen));
    EXPECT_TRUE(table.face.refresh(table.world, *screen)) << "it stands still, but is about to go";
    // A screen brought up to date by refresh must match, byte for byte, a picture drawn from
    // scratch.
    const auto whole = table.drawn();
    const auto bytes = static_cast<std::size_t>(whole->pitch) * static_cast<std::size_t>(whole->h);
    EXPECT_EQ(std::memcmp(screen->pixels, whole->pixels, bytes), 0);

    word.text = "小雨";
    table.face.refresh(table.world, *screen);
    // The whole picture was drawn with the emoji in the word. Without it the bytes are the same,
    // so a character the font lacks leaves neither a mark nor a gap.
    EXPECT_EQ(std::memcmp(screen->pixels, whole->pixels, bytes), 0) << "no font has every character";
}

}  // namespace

}  // namespace tables
