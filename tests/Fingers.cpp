#include <gtest/gtest.h>

#include <functional>

#include "App/Face/Finger.h"
#include "App/TableScript.h"
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Common/GlobalDef.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/UITipManager.h"

// What the player touches while the server goes on.

namespace tables {

namespace {

using Steps = std::vector<std::function<void()>>;

// A plain mahjong table in a round that another player begins, in a window.
class Player : public Client {
  public:
    Player() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        data.selfUserID = 10;
        openTable(GAQHMJ_GAME_KIND_ID, 4);
        receive(100, "B:3,5 W:0,1 B:0 B:2,2,3,4,5,6,7,8,9,10,10,12,34,0 B:84,15,10");
        pass(6);
        heard();
    }

    void pass(double seconds) {
        world.advance(seconds);
        face.draw(world, *picture);
    }
    void down(const Vector3& place) { finger.down(711 + place.x, 400 - place.y); }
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

    Face face;
    Finger finger{world, face};
    Surface picture = Picture(1422, 800).take();
};

struct Gesture {
    const char* what;
    std::function<Steps(Player&)> steps;
};

constexpr int touched = 4;

// By the finger, and as an app does it that knows touches itself.
const Gesture gestures[]{
    {"a drag",
     [](Player& player) -> Steps {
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
        player.receive(104, "W:0 B:128,9");
        player.pass(0.05);
        player.tap(place);
        EXPECT_EQ(player.heard("sent"), Lines{}) << mode;
        player.pass(0.05);
        player.tap(place);
        EXPECT_EQ(player.heard("sent"), (Lines{"sent 3 00 09", "sent 1 04"})) << mode;
    }
}

TEST(Fingers, answerNothingThatHasJustCome) {
    const std::string offer = "W:1 B:8,10";
    Player player;
    player.receive(104, offer);
    player.pass(0.1);
    const auto pass = Client::at("Cancel").position();
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{});
    player.pass(0.5);
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{"sent 3 00 0a"});

    // The second tap finds the next offer, or one that has taken the place of the first.
    player.receive(104, offer);
    player.pass(0.2);
    player.tap(pass);
    player.pass(0.5);
    player.receive(104, offer);
    player.pass(0.1);
    player.tap(pass);
    EXPECT_EQ(player.heard("sent"), Lines{});

    player.pass(0.5);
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
    for (const double distance : {0, 60, 200}) {
        Player player;
        int answers = 0;
        UITipManager::ShowConfirm("?", {});
        const auto ok = Client::at("UITip/OK").position();
        Client::click("UITip/OK");
        auto& opener = World::current().scene.add("UI/Opener", ok + Vector3{distance, 0, 0});
        opener.addComponent<Button>(50, 50).onClick = [&answers] {
            UITipManager::ShowConfirm("?", [&answers] { ++answers; });
        };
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
    std::istringstream text(
        "send 102 B:9,0 W:0 T:0\n"
        "press 4\nrelease 4\nsend 104 W:0 B:128,9\npress 4\nrelease 4\n"
        "press Cancel\nsend 104 W:0 B:128,9\nrelease Cancel\n"
        "wait 1\npress 4\nrelease 4\npress 4\nrelease 4\n");
    TableScript(player.world, "held", std::move(text), [](const std::string&) {}).run();
    EXPECT_EQ(player.heard("sent"), (Lines{"sent 3 00 09", "sent 1 04"}));
}

}  // namespace

}  // namespace tables
