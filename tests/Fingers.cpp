/*
 * Touches are played against messages of the server to find out which of them count. A touch meant
 * for what lay in a place before must do nothing to what has come there since, but one that can't
 * be mistaken should count at once. Player joins a client with a face that draws and a finger that
 * touches the picture, and its pass moves the clock and then draws. The tests vary the fractions
 * of a second between a message and a tap, and judge by what was sent or by whether something has
 * moved. heard() takes those lines away, so it is called before a part that looks at them.
 */
#include <gtest/gtest.h>

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <sstream>

#include "App/Face/Finger.h"
#include "App/TableScript.h"
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Common/GlobalDef.h"
#include "Games/Cards/CardTable.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/UITipManager.h"

// What the player touches while the server goes on.

namespace tables {

namespace {

using Steps = std::vector<std::function<void()>>;

// A plain mahjong table in a round that another player begins, or what a text file says, in a window.
class Player : public Client {
  public:
    explicit Player(const std::string& text) { play(text); }
    Player() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        data.selfUserID = 10;
        openTable(GAQHMJ_GAME_KIND_ID, 4);
        // Thirteen sorted tiles and a free place: slot 4 holds the tile 4, and a drawn tile comes
        // into slot 14. The cases below count on this.
        receive(100, "B:3,5 W:0,1 B:0 B:2,2,3,4,5,6,7,8,9,10,10,12,34,0 B:84,15,10");
        pass(6);
        heard();
    }

    void play(const std::string& text) {
        // Runs the text to its end; the draw after it lets no time pass, so what the text brought
        // is on the picture but still new.
        TableScript(world, "text", std::istringstream(text), [](const std::string&) {}).run();
        pass(0);
        heard();
    }
    void pass(double seconds) {
        world.advance(seconds);
        face.draw(world, *picture);
    }
    // The scene counts from its middle with y upwards, the finger from the upper left corner of
    // the 1422 by 800 picture: 336,-156 is touched at 1047,556.
    void down(const Vector3& place) { finger.down(711 + place.x, 400 - place.y); }
    // Moves the finger that is down; the touch itself goes on until up or cancel.
    void lift(const Vector3& place) { finger.move(711 + place.x, 400 - place.y); }
    void tap(const Vector3& place) {
        down(place);
        finger.up();
    }
    Vector3 tile(int slot) const {
        Vector3 place;
        EXPECT_TRUE(handAt(0)->GetIndex(slot, place));
        return place;
    }
    // Of a tile, a card or a widget that is shown.
    std::optional<Vector3> placeOf(const std::string& target) const {
        // Digits alone name a slot, of a card if there is one and otherwise of a tile; all else
        // names a widget. What isn't shown has no place, and value() on that throws.
        const bool slot = target.find_first_not_of("0123456789") == target.npos;
        if (const auto object = slot ? cardAt(std::stoi(target)) : widgetAt(target)) {
            return object->activeInHierarchy() ? std::optional(object->position()) : std::nullopt;
        }
        return slot ? std::optional(tile(std::stoi(target))) : std::nullopt;
    }

    Face face;
    Finger finger{world, face};
    Surface picture = Picture(1422, 800).take();
};

struct Gesture {
    const char* what;
    // Separate steps let a message come between any two of them.
    std::function<Steps(Player&)> steps;
};

constexpr int touched = 4;

// By the finger, and as an app does it that knows touches itself.
const Gesture gestures[]{
    {"a drag",
     [](Player& player) -> Steps {
         // The place is taken once, before the first step, so if the hand moves meanwhile the
         // finger may find another tile there.
         const auto place = player.tile(touched);
         return {[&player, place] { player.down(place); },
                 [&player, place] {
                     player.lift(place + Vector3{0, 200, 0});
                 },
                 [&player] { player.finger.up(); }};
     }},
    {"a double tap",
     [](Player& player) -> Steps {
         const auto place = player.tile(touched);
         const auto down = [&player, place] { player.down(place); };
         const auto up = [&player] { player.finger.up(); };
         return {down, up, down, up};
     }},
    {"an app's drag",
     [](Player& player) -> Steps {
         return {[] { Client::game().OnMahjongPress(touched, true); },
                 [&player] { player.world.pointer.y += 200; },
                 [] { Client::game().OnMahjongPress(touched, false); }};
     }},
    {"an app's double tap",
     [](Player&) -> Steps {
         const auto click = [] { Client::game().OnMahjongClick(touched); };
         return {click, click, [] { Client::game().OnMahjongDoubleClick(touched); }};
     }},
};

struct Message {
    int number;
    std::string fields;
};

TEST(Fingers, discardWhatTheyHaveTouchedOrNothing) {
    // The first case takes the pair of 2s out of the hand, so its tiles move. The others bring an
    // offer that a discard would give up.
    const struct {
        const char* what;
        std::vector<Message> before;
        Message during;
    } cases[]{
        {"the hand moves up", {{101, "W:1 B:2"}, {104, "W:1 B:8,2"}}, {105, "W:0,1 B:8,2"}},
        {"the own draw, which wins", {}, {102, "B:9,128 W:0 T:0"}},
        {"a win that is told later", {{102, "B:9,0 W:0 T:0"}}, {104, "W:0 B:128,9"}},
        {"an offer of another's discard", {{101, "W:1 B:10"}}, {104, "W:1 B:8,10"}},
    };
    for (const auto& [gesture, steps] : gestures) {
        for (const auto& [what, before, during] : cases) {
            // The message comes just before the step with this number, counted from 0, so a touch
            // has always begun by then. A drag of three steps is tried at 1 and 2. The steps need
            // a player of their own, so their count is known only inside the loop.
            for (std::size_t moment = 1;; ++moment) {
                Player player;
                for (const auto& [number, fields] : before) {
                    player.receive(number, fields);
                }
                player.pass(1);
                player.heard();
                const auto all = steps(player);
                if (moment == all.size()) {
                    break;
                }
                for (std::size_t step = 0; step < all.size(); ++step) {
                    if (step == moment) {
                        player.receive(during.number, during.fields);
                    }
                    player.pass(0.05);
                    all[step]();
                }
                EXPECT_EQ(player.heard("sent"), Lines{}) << gesture << ", " << what << ", " << moment;
                // Another touch means what is there now.
                player.pass(1);
                // The same gesture must now send something, or the check above would also hold for
                // a table that ignores touches.
                for (const auto& step : steps(player)) {
                    step();
                }
                EXPECT_FALSE(player.heard("sent").empty()) << gesture << ", " << what << ", " << moment;
            }
        }
    }
}

TEST(Fingers, anOfferEndsTheCountOfTaps) {
    for (const double mode : {0, 1}) {
        Player player;
        player.world.preferences.SetFloat(sendCardModePrefs, mode);
        player.receive(102, "B:9,0 W:0 T:0");
        player.pass(1);
        player.heard();
        const auto place = player.tile(touched);
        player.tap(place);
        // The offer comes between two taps, so the second doesn't complete a double tap. Half a
        // second later two new taps pass the win on 9 and discard the 4, in both modes.
        player.receive(104, "W:0 B:128,9");
        player.pass(0.05);
        player.tap(place);
        EXPECT_EQ(player.heard("sent"), Lines{}) << mode;
        player.pass(0.5);
        player.tap(place);
        player.tap(place);
        EXPECT_EQ(player.heard("sent"), (Lines{"sent 3 00 09", "sent 1 04"})) << mode;
    }
}

TEST(Fingers, answerNothingThatHasJustCome) {
    const std::string offer = "W:1 B:8,10";
    Player player;
    player.receive(104, offer);
    // A tap 0.1 seconds after the offer is too early, and one after 0.6 counts; 00 is the pass and
    // 0a the tile 10.
    player.pass(0.1);
    const auto pass = Client::at("Cancel").position();
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{});
    player.pass(0.5);
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{"sent 3 00 0a"});

    // The second tap finds the next offer, or one that has taken the place of the first.
    player.receive(104, offer);
    // The finger has just tapped this place, so 0.2 seconds aren't enough for the next offer.
    // Later an offer replaces another under the same button, and the waiting begins again.
    player.pass(0.2);
    player.tap(pass);
    player.pass(0.5);
    player.receive(104, offer);
    player.pass(0.1);
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{});

    player.pass(0.5);
    // A touch that begins on one offer and ends on the next answers neither.
    player.down(pass);
    player.receive(104, offer);
    player.finger.up();
    EXPECT_EQ(player.heard("sent"), Lines{});

    // What comes over the table, and what lies there again when that has gone.
    player.pass(0.5);
    int answers = 0;
    UITipManager::ShowConfirm("?", [&answers] { ++answers; });
    player.pass(0.1);
    const auto ok = Client::at("UITip/OK").position();
    player.tap(ok);
    EXPECT_EQ(answers, 0);
    // click goes around the finger, so it answers at once where the tap didn't. The offer below
    // comes to light again and has to wait anew, although it is an old one.
    Client::click("UITip/OK");
    EXPECT_EQ(answers, 1);
    player.pass(0.1);
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{});
    Client::click("Cancel");
    EXPECT_EQ(player.heard("sent"), Lines{"sent 3 00 0a"});
}

// The second tap of a double tap isn't meant for it.
TEST(Fingers, expectWhatTheyHaveBroughtButNotUnderThem) {
    // At 0 and 60 the OK button comes under the finger that has opened the tip, or close to it, so
    // a tap 0.2 seconds later may be the second of a double tap. At 200 the finger has had to
    // travel, and the same tap counts.
    for (const double distance : {0, 60, 200}) {
        Player player;
        int answers = 0;
        // This first tip only tells where OK will lie.
        UITipManager::ShowConfirm("?", {});
        const auto ok = Client::at("UITip/OK").position();
        Client::click("UITip/OK");
        auto& opener = World::current().scene.add("UI/Opener", ok + Vector3{distance, 0, 0});
        opener.addComponent<Button>(50, 50).onClick = [&answers] {
            UITipManager::ShowConfirm("?", [&answers] { ++answers; });
        };
        // Draws the opener once, so that it has been on the picture for half a second when it is
        // tapped.
        player.pass(0);
        player.pass(0.5);
        player.tap(opener.position());
        player.pass(0.2);
        player.tap(ok);
        EXPECT_EQ(answers, distance > 100 ? 1 : 0) << distance;
    }
}

TEST(Fingers, ofATextFileStayDownWhileMessagesCome) {
    Player player;
    // The second tap after the offer and the release on a renewed offer both do nothing. After the
    // wait, the first tap passes the win and the second discards the 4.
    std::istringstream text(
        "send 102 B:9,0 W:0 T:0\n"
        "press 4\nrelease 4\nsend 104 W:0 B:128,9\npress 4\nrelease 4\n"
        "press Cancel\nsend 104 W:0 B:128,9\nrelease Cancel\n"
        "wait 1\npress 4\nrelease 4\npress 4\nrelease 4\n");
    TableScript(player.world, "held", std::move(text), [](const std::string&) {}).run();
    EXPECT_EQ(player.heard("sent"), (Lines{"sent 3 00 09", "sent 1 04"}));
}

// Seventeen cards and three free places, which the cards of message 103 can fill.
const std::string dealt =
    "user id=1 chair=0 status=3\nuser id=2 chair=1 status=3\nuser id=3 chair=2 status=3\nenter\n"
    "send 101 I:1 B:H2,S2,CA,SA,HK,HQ,DJ,CJ,SJ,H9,D8,C7,H7,S6,D5,H5,S5,0*3 I:1 T:0*3\nwait 4\n";
// Strings like this one are set up in the order in which they stand: dealt has to come before it,
// and lead, which is built from it, after it.
const std::string bidding = "room seats=3\nself 1\nplaying on\ntable 560\n" + dealt;

// What the server asks next lies where the player has just answered, or where an offer has vanished.
TEST(Fingers, meanWhatLayThereBeforeTheGround) {
    const std::string begin;
    // In each case asked brings an offer, answer takes it if there is one, ended clears it away,
    // and next lays target in the same place.
    const struct {
        const char* what;
        const std::string& table;
        const char* asked;
        const char* answer;  // none where the offer vanishes
        const char* ended;
        const char* next;
        const char* target;
    } cases[]{
        {"a bid and the doubling", bidding, "send 104 B:0 W:65535,0 I:1", "JiaoDiZhu",
         "send 104 B:1 W:0,65535 I:1", "send 103 B:D3,C3,H3 W:0 I:1", "jiabei"},
        {"a kong and its tile, which wins", begin,
         "send 101 W:1 B:10\nsend 104 W:1 B:8,10\nsend 105 W:0,1 B:8,10\nsend 101 W:0 B:12\nsend 102 B:10,64 "
         "W:0 T:0",
         "Gang", "send 105 W:0,0 B:64,10", "send 102 B:9,128 W:0 T:1", "Hu"},
        {"a claim that another has made", begin, "send 101 W:1 B:10\nsend 104 W:1 B:8,10", "",
         "send 105 W:2,1 B:8,10", "send 101 W:2 B:2\nsend 104 W:2 B:8,2", "Peng"},
    };
    for (const auto& [what, table, asked, answer, ended, next, target] : cases) {
        const auto player = table.empty() ? std::make_unique<Player>() : std::make_unique<Player>(table);
        player->play(asked);
        player->pass(1);
        // Without an answer, the touch is meant for the offer that vanishes, whose button is the
        // target itself.
        const auto place = Client::at(*answer ? answer : target).position();
        if (*answer) {
            player->tap(place);
            EXPECT_EQ(player->heard("sent").size(), 1) << what;
        }
        player->play(ended);
        player->pass(0.1);
        player->play(next);
        player->pass(0.05);
        ASSERT_TRUE(Client::shown(target)) << what;
        // If the target lay elsewhere the tap would miss it, and the test would prove nothing.
        ASSERT_EQ(Client::at(target).position(), place) << what;
        player->tap(place);
        EXPECT_EQ(player->heard("sent"), Lines{}) << what;
        player->pass(0.5);
        player->tap(place);
        EXPECT_EQ(player->heard("sent").size(), 1) << what;
    }
}

// Who has passed an offer means what comes next.
TEST(Fingers, meanNothingThatTheyHaveEndedElsewhere) {
    for (const std::string passes : {"Cancel", "14"}) {
        Player player;
        player.play("send 102 B:9,64 W:0 T:0");
        player.pass(1);
        const auto gang = Client::at("Gang").position();
        const auto place = player.placeOf(passes).value();
        player.tap(place);
        player.tap(place);
        player.pass(0.05);
        player.play("send 101 W:0 B:9\nsend 101 W:1 B:10\nsend 104 W:0 B:8,10");
        player.pass(0.25);
        player.heard();
        // Peng lies just where Gang lay, but the player ended that offer by touching another
        // place, so 0.25 seconds are enough.
        ASSERT_EQ(Client::at("Peng").position(), gang);
        player.tap(gang);
        EXPECT_EQ(player.heard("sent"), Lines{"sent 3 08 0a"}) << passes;
    }
}

// The lead of a round of Dou Di Zhu, which the player has after the others' passes.
const std::string lead =
    bidding +
    "send 104 B:0 W:1,2 I:1\nsend 104 B:0 W:2,65535 I:1\nsend 103 B:D3,C3,H3 W:0 I:1\nsend 109 B:0,0 I:1\n"
    "tap 1\nclick ChuPai2\nsend 110 B:1,1 W:0,1 I:1 B:H2\nwait 1\nsend 111 W:1,2 T:0\ntap 1\nwait 1\n";

// The player, who has raised a card again, can't follow.
const std::string beaten = lead + "send 110 B:1,1 W:2,0 I:1 B:JOKER\nwait 1\n";

// In gold rooms of cards and of tiles the server may play for him.
const std::string golden = "room gold=G base=1 type=1\nself 1\nplaying on\ntable 561\n" + dealt +
                           "send 103 B:D3,C3,H3 W:0 I:1\nsend 109 B:0,0 I:1\n";
const std::string trustee = golden + "send 118 T:1 W:0\n";
// Fourteen tiles make it the player's turn to discard; slot 4 holds a W5.
const std::string mahjongTrustee =
    "room gold=G base=1 type=1\nself 1\nplaying on\ntable 760\nuser id=1 chair=0 status=3\n"
    "user id=2 chair=1 status=3\nuser id=3 chair=2 status=3\nuser id=4 chair=3 status=3\n"
    "send 100 B:2,6 W:0,0 B:0 B:W1,W2,W3,W5,W5,W6,B3,B4,B5,T4,T4,T6,T7,T9 B:55,15,10,0\nwait 8\n"
    "send 107 T:1 W:0\n";

// Three players in a room for four.
const std::string seated =
    "room number=7 seats=4\nself 1\ntable 820\nuser id=1 chair=0 status=2\n"
    "user id=2 chair=1 status=2\nuser id=3 chair=2 status=2\nenter\n";

// Whatever a touch does, its target moves or goes, or a message does.
TEST(Fingers, countAtOnceWhereNothingElseCanBeMeant) {
    const std::string begin;
    constexpr auto claim = "send 101 W:1 B:2\nsend 104 W:1 B:8,2\nsend 105 W:0,1 B:8,2";
    // Slot 1 held a 2. After the draw of 1 and the discard of 2 it holds the 1, so an early tap
    // may have meant the other tile.
    constexpr auto sorted = "send 102 B:1,0 W:0 T:0\nsend 101 W:0 B:2";
    constexpr auto passes = "send 111 W:0,1 T:0\nsend 111 W:1,0 T:1";
    const struct {
        const char* what;
        const std::string& table;
        const char* event;
        const char* target;
        // Two where a mahjong tile is to be discarded, one where a single tap already moves or
        // sends something.
        int taps;
        // Whether the taps count 0.03, 0.2 and 0.5 seconds after the event. With a win on offer,
        // Hu counts at once, the pass beside it from 0.2, and a tile that would give the win up
        // only from 0.5.
        std::array<bool, 3> counts;
    } cases[]{
        {"a drawn tile", begin, "send 102 B:9,0 W:0 T:0", "14", 2, {true, true, true}},
        {"a tile that passes a win", begin, "send 102 B:9,128 W:0 T:0", "14", 2, {false, false, true}},
        {"a tile that has moved a little", begin, claim, "4", 2, {true, true, true}},
        {"a tile in another's place", begin, sorted, "1", 1, {false, false, true}},
        {"a win", begin, "send 102 B:9,128 W:0 T:0", "Hu", 1, {true, true, true}},
        {"the pass beside it", begin, "send 102 B:9,128 W:0 T:0", "Cancel", 1, {false, true, true}},
        {"a play prepared before", lead, "send 111 W:2,0 T:1", "ChuPai2", 1, {true, true, true}},
        {"a lead where 要不起 lay", beaten, passes, "ChuPai2", 1, {false, false, true}},
        {"a card in another's place", lead, "send 110 B:1,1 W:0,1 I:1 B:S2", "9", 1, {false, false, true}},
        {"a doubling, which costs",
         bidding,
         "send 103 B:D3,C3,H3 W:0 I:1",
         "jiabei",
         1,
         {false, false, true}},
        {"a card under the cover of auto-play", trustee, "send 118 T:0 W:0", "9", 1, {true, true, true}},
        {"a tile under it", mahjongTrustee, "send 107 T:0 W:0", "4", 2, {true, true, true}},
        {"an end to auto-play", golden, "send 118 T:1 W:0", "game_trusteeship", 1, {true, true, true}},
        {"one that came by itself", trustee, "send 118 T:0 W:0", "game_trusteeship", 1, {false, false, true}},
        {"an unchanged 准备",
         seated,
         "user id=3 chair=65535 status=1",
         "RoomNum/Start",
         1,
         {true, true, true}},
        {"a settlement", begin, "open UI_Settlement", "UI_Settlement/frame_03/Next", 1, {false, false, true}},
        {"a tip", begin, "room number=7\nclick LevelRoom", "UITip/Cancel", 1, {false, false, true}},
    };
    constexpr std::array seconds{0.03, 0.2, 0.5};
    for (const auto& [what, table, event, target, taps, counts] : cases) {
        for (std::size_t i = 0; i < seconds.size(); ++i) {
            const auto player = table.empty() ? std::make_unique<Player>() : std::make_unique<Player>(table);
            // What lay there before has now been seen for a second, so only the event can make a
            // target new.
            player->pass(1);
            player->play(event);
            player->pass(seconds.at(i));
            const auto place = player->placeOf(target);
            for (int tap = 0; tap < taps; ++tap) {
                player->tap(place.value());
            }
            // A tap has counted if the target has moved, as a tile that rises, or has gone, which
            // leaves no place to compare, or if something was sent.
            const bool counted = player->placeOf(target) != place || !player->heard("sent").empty();
            EXPECT_EQ(counted, counts.at(i)) << what << ", " << seconds.at(i);
        }
    }
}

// The way out lies where the last settlement was left.
TEST(Fingers, leaveAResultThatTheyHaveSeen) {
    Player player("room seats=4\nself 1\ntable 540\nuser id=1 chair=0 status=2\nenter\n");
    player.play("open UI_Settlement/Room\nopen UI_Settlement");
    const auto next = Client::at("UI_Settlement/Room/Next").position();
    player.pass(1);
    // With the room finished, Next leads on to UI_Over, whose way out comes to lie under the
    // finger.
    Client::game().roomFinish = true;
    player.tap(next);
    player.pass(0);
    ASSERT_TRUE(Client::shown("UI_Over"));
    // The tap 0.6 seconds after the result has come mustn't leave yet, but the one 0.6 later must:
    // the count is 0 and then 1.
    for (const bool seen : {false, true}) {
        player.pass(0.6);
        player.heard();
        player.tap(next);
        EXPECT_EQ(player.count("session backToMainMenu"), seen);
    }
}

TEST(Fingers, thatAreNeverLiftedLetGo) {
    // Either the finger is told to let go, or nobody tells it and what follows has to end the
    // touch.
    for (const bool told : {true, false}) {
        Player player;
        player.receive(102, "B:9,0 W:0 T:0");
        player.pass(1);
        player.heard();
        const auto tile = player.tile(touched);
        player.down(tile);
        player.lift(tile + Vector3{0, 200, 0});
        player.pass(0.1);
        if (told) {
            player.finger.cancel();
            EXPECT_EQ(player.world.pointer.held, 0);
        }
        // Were the tile still held above the hand, this tap elsewhere could let it drop and
        // discard it.
        player.tap({0, 0, 0});
        player.pass(0.1);
        EXPECT_EQ(player.heard("sent"), Lines{});
        EXPECT_FALSE(Client::shown("DragMahjong"));

        player.down(Client::at("game_voice").position());
        if (told) {
            player.finger.cancel();
        } else {
            // Leaving the table with the finger still down has to end the recording too, and send
            // it just once.
            player.session.backToMainMenu();
            player.world.advance(0.1);
        }
        EXPECT_EQ(player.count("session sendUserVoice"), 1) << told;

        Player cards(lead);
        auto& hand = *CardTable::getInstance()->hand;
        const auto left = [&cards](int slot) {
            return *cards.placeOf(std::to_string(slot)) + Vector3{-40, 0, 0};
        };
        // Lowers what lead has raised, so that the count at the end starts from nothing.
        hand.ResetPokersUp();
        cards.pass(1);
        cards.down(left(3));
        // The finger sweeps from card 3 to card 8 and isn't lifted. The tap on card 12 must select
        // that card alone and not carry the sweep on.
        cards.lift(left(8));
        if (told) {
            cards.finger.cancel();
        }
        cards.pass(1);
        cards.tap(left(12));
        EXPECT_EQ(hand.selectedPokers().size(), 1) << told;
    }
}

TEST(Fingers, findTheWholeTileTwiceAndNothingInAnEmptyPlace) {
    for (const double mode : {0, 1}) {
        Player player;
        player.world.preferences.SetFloat(sendCardModePrefs, mode);
        player.receive(101, "W:1 B:2");
        player.receive(104, "W:1 B:8,2");
        player.receive(105, "W:0,1 B:8,2");
        player.receive(104, "W:0 B:128,9");
        player.pass(1);
        player.heard();
        const auto& slots = handAt(0)->slots();
        // Slots count from one and the vector from zero, hence the + 1.
        const auto empty = static_cast<int>(std::ranges::find(slots, "") - slots.begin()) + 1;
        for (int tap = 0; tap < 2; ++tap) {
            Client::game().OnMahjongClick(empty);
        }
        Client::game().OnMahjongDoubleClick(empty);
        EXPECT_EQ(player.heard("sent"), Lines{}) << mode;

        player.pass(1);
        // The first tap may raise the tile and take its lower edge away from the finger. The
        // second, 0.1 seconds later, must find it all the same, so that two answers go out, the
        // pass of the win and the discard.
        const auto edge = player.tile(touched) + Vector3{0, -50, 0};
        player.tap(edge);
        player.pass(0.1);
        player.tap(edge);
        EXPECT_EQ(player.heard("sent").size(), 2) << mode;
    }
}

}  // namespace

}  // namespace tables
