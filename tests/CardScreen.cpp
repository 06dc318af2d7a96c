/*
 * Checks the screen of the card games and the panel that creates a room, without a server. The
 * fixture builds a three-player table from a profile, puts eight cards in the own hand and gathers
 * the details of the world's events as text. Touches go through the drawn picture, other calls
 * straight to the screen, and the tests read back positions, buttons and raised cards. The last
 * test has a world of its own.
 */
#include <gtest/gtest.h>

#include "App/Face/Finger.h"
#include "Games/Cards/CardTable.h"
#include "Games/Cards/UICardTable.h"
#include "Games/DDZ/DDZCards.h"
#include "Games/Table/UIFXMJPanel.h"

namespace {

// Makes InitObj callable for the fixture, and fixes three players and live play.
class Game : public CardTable {
  public:
    explicit Game(const CardProfile& cardProfile) : CardTable(cardProfile) { GAME_PLAYER = 3; }
    using CardTable::InitObj;
    bool isRecordMode() const override { return false; }
};

class CardScreen : public testing::Test {
  protected:
    CardScreen() {
        world.output.listen([this](const Event& event) { said += event.detail + " "; });
        game.InitObj();
        game.hand->selfPokers = {0x0A, 0x09, 0x08, 0x07, 0x06, 0x05, 0x04, 0x03};
        game.hand->showPokers(false);
    }

    static CardProfile cardProfile() {
        CardProfile profile;
        profile.seats = {{"play3", {-650, -150, 0}}, {"play2", {650, 264, 0}}, {"play1", {-650, 264, 0}}};
        profile.rules = {SortPoker, GetSelectedCardType, ContrastPokers, CalculatePoker, straightAmong};
        return profile;
    }
    SceneObject& build() {
        world.scene.add("AudioDictionaries").addComponent<AudioDictionaries>();
        auto& ui = world.scene.add("UI");
        UICardTable::buildScene(ui, profile);
        return ui;
    }
    bool shown(const std::string& path) { return panel.need(path)->activeInHierarchy(); }

    // The order of these members matters, as they are initialised from top to bottom: build()
    // needs the world and the profile, and the screen needs the panel and the profile. The game
    // and the screen are references to what the world owns.
    World world;
    const CardProfile profile = cardProfile();
    ScriptPanel panel{build()};
    Game& game = static_cast<Game&>(world.set<TableLogic>(std::make_unique<Game>(profile)));
    UICardTable& screen =
        static_cast<UICardTable&>(world.set<UITable>(std::make_unique<UICardTable>(panel, profile)));
    std::string said;
};

// However fast the finger is, it passes over every card on its way.
TEST_F(CardScreen, aFingerTapsAndSweepsTheHandAsItLies) {
    // Slots count from 1, so slot 3 is 0x08. The finger jumps from one end to the other in a
    // single move, and the cards between must still rise. The small last move of the tap must not
    // put its card down again.
    struct {
        const char* what;
        int from, to;
        double dx, dy;  // where on the card it ends
        Cards raised;
    } const cases[]{
        {"a tap that shakes", 3, 3, 12, 9, {0x08}},
        {"a sweep", 2, 4, 0, 0, {0x09, 0x08, 0x07}},
        {"one that ends above the hand", 4, 2, 0, 300, {0x09, 0x08, 0x07}},
    };
    Face face;
    const auto picture = Picture(1422, 800).take();
    Finger finger(world, face);
    for (const auto& [what, from, to, dx, dy, raised] : cases) {
        game.hand->ResetPokersUp();
        face.draw(world, *picture);
        // The next card covers the right half of each.
        const auto place = [this](int slot) {
            return screen.selfPokerUI[slot]->object().position() + Vector3{-40, 0, 0};
        };
        // The scene has its origin in the middle with y upwards, the picture in its top left
        // corner with y downwards. Hence half of 1422 by 800 is added, and y is subtracted.
        finger.down(711 + place(from).x, 400 - place(from).y);
        finger.move(711 + place(to).x, 400 - place(to).y);
        finger.move(711 + place(to).x + dx, 400 - place(to).y - dy);
        finger.up();
        EXPECT_EQ(game.hand->selectedPokers(), raised) << what;
        EXPECT_FALSE(world.pointer.hovered) << what;
    }
}

// The alert sounds on reaching two cards and not again at one, though the sign stays. At none both
// the sign and the card go.
TEST_F(CardScreen, theLastCardsAreWarnedOfOnce) {
    const auto warnings = [this](int count) {
        said.clear();
        screen.ShowCardNum(2, count);
        return said;
    };
    screen.ShowCardObj(2, true);
    EXPECT_EQ(warnings(4), "");
    EXPECT_EQ(warnings(2), "Special_alert ");
    EXPECT_EQ(warnings(1), "");
    EXPECT_TRUE(shown("play2/Warning"));
    EXPECT_EQ(warnings(0), "");
    EXPECT_FALSE(shown("play2/Warning"));
    EXPECT_FALSE(shown("play2/card"));
}

TEST_F(CardScreen, aReplayShowsButtonsThatDoNothing) {
    screen.hideLiveControls();
    screen.ShowSendCardButton();
    EXPECT_TRUE(shown("TiShi"));
    EXPECT_FALSE(panel.need<Button>("BuChu")->enabled);
    game.canSendCard = true;
    // Time alone must not pass the turn in a replay: after 21 seconds it is still open.
    world.advance(21);
    EXPECT_TRUE(shown("BuChu"));
    EXPECT_TRUE(game.canSendCard);
}

TEST_F(CardScreen, playedCardsLieOnTheTableOnTheirSeatsSide) {
    const Cards twenty(20, 0x13);
    for (int slot = 1; slot <= 3; ++slot) {
        screen.showOutPokers(slot, twenty, false);
        for (const auto& card :
             panel.need(profile.seats[static_cast<std::size_t>(slot - 1)].name + "_Card2")->children()) {
            const double x = card->position().x;
            // The first seat's cards keep within 200 of the middle. The second's lie beyond 200 to
            // the right, the third's don't, and both stay within 620.
            EXPECT_TRUE(slot == 1 ? std::abs(x) < 200 : (slot == 2) == (x > 200) && std::abs(x) < 620) << x;
        }
    }
}

// The fourth number asked for joins the bits of the rounds and the rule: 0x01 and 0x08 give 9,
// then 0x02 and 0x10 give 18. Had the earlier toggles stayed on, it would be 27. The label shows
// twelve rounds at a price of 6, with nine spaces for the gap.
TEST(RoomPanel, oneOfAGroupsRulesIsOnAndRoundsHaveBits) {
    World world;
    TableProfile profile;
    profile.kind = 560;
    profile.room = {.root = "Create_DDZ",
                    .rules = {{"32", 0x08, 1}, {"64", 0x10, 1}, {"none", 0x40, 1}},
                    .rounds = {{6, 3, 0x01}, {12, 6, 0x02}},
                    .cardsWithoutRounds = 3,
                    .captionGap = 9,
                    .players = 3};
    std::vector<std::string> asked;
    world.output.listen([&asked](const Event& event) {
        if (event.what == "request") {
            asked.push_back(event.detail);
        }
    });
    UIFXMJPanel::buildScene(world.scene, profile);
    ScriptPanel panel(*world.scene.find("UI"));
    UIFXMJPanel room(panel, profile);
    const std::string modes = "Create_DDZ/PanelBg1/ModeBg";
    EXPECT_EQ(panel.need<Label>(modes + "1/Mode2/Label")->text, "12局(         6)");
    room.OnClickCreateRoom();
    panel.need<Toggle>(modes + "1/Mode2")->click();
    panel.need<Toggle>(modes + "2/Mode2")->click();
    room.OnClickCreateRoom();
    EXPECT_EQ(asked, (std::vector<std::string>{"createWXOpenRoom 560 3 3 9 4 6 0",
                                               "createWXOpenRoom 560 6 3 18 4 12 0"}));
}

}  // namespace
