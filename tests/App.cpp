#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "App/Face/Finger.h"
#include "App/Games.h"
#include "Common/GameKindDefine.h"
#include "Samples.h"
#include "Shell/Connection.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/WebRequest.h"
#include "Shell/shownText.h"

namespace tables {

namespace {

// What an app does with the layer.
class App : public testing::Test {
  protected:
    App() { startLayer(); }

    World world;
    GlobalDataManager& data = GlobalDataManager::getInstance();
    ScriptSceneManager& scenes = ScriptSceneManager::getInstance();
};

// Answers within the call.
class HastyConnection : public Connection {
    void connect() override { GameSocketBase::getInstance().currentGame->onOpenRoomEnterCallbcak(); }
    void session(const std::string& call, const std::vector<std::string>&) override {
        if (call == "ChangeTable") {
            ScriptSceneManager::getInstance().LoadTable(DODA_GAME_KIND_ID);
        }
    }
    void downloadAudio(const std::string&, OnAudio onAudio) override { onAudio(1e9); }
};

TEST_F(App, MayAnswerWithinTheCall) {
    world.set<Connection>(std::make_unique<HastyConnection>());
    ASSERT_TRUE(scenes.LoadTable(DODA_GAME_KIND_ID));
    world.advance(1);
    const auto first = scenes.panel()->root().ref();
    GameSocketBase::getInstance().ChangeTable();
    EXPECT_TRUE(first);  // the call may come from the table
    world.advance(1);
    EXPECT_FALSE(first);
    EXPECT_TRUE(scenes.panel());
}

TEST_F(App, VoicesComeFromTheWebAndEnd) {
    world.set<Connection>(std::make_unique<HastyConnection>());
    std::vector<double> heard;
    for (const auto* url : {"https://voice", "file:///etc/passwd"}) {
        EngineWebRequest::g_GetUrlAudio(
            url, [&heard](const AudioClip& clip) { heard.push_back(clip.seconds); },
            [&heard] { heard.push_back(-1); });
        world.advance(0);
    }
    EXPECT_EQ(heard, (std::vector<double>{60, -1}));
}

TEST_F(App, AReplayGivesTheSessionBack) {
    const SampleRecords rounds("doda-rounds.txt");
    EXPECT_FALSE(scenes.LoadReplay(DODA_GAME_KIND_ID));
    data.selfUserID = 7;
    data.serverType = SERVER_TYPE_GOLDEN;
    data.roomData.emplace().password = 123;
    data.users[7].szNickName = "own";
    data.playRecord = rounds.records->playRecord();
    for (int again = 0; again < 2; ++again) {
        ASSERT_TRUE(scenes.LoadReplay(DODA_GAME_KIND_ID));
        world.advance(5);
        EXPECT_EQ(data.roomData->password, 815u);
    }
    scenes.LoadScene("MainMenu");
    world.advance(1);
    EXPECT_EQ(data.selfUserID, 7u);
    EXPECT_EQ(data.serverType, SERVER_TYPE_GOLDEN);
    EXPECT_EQ(data.roomData->password, 123u);
    ASSERT_EQ(data.users.size(), 1u);
    EXPECT_EQ(data.users[7].szNickName, "own");
}

TEST_F(App, AQuickSecondTapSparesWhatTheFirstBrought) {
    int paid = 0;
    const auto addButton = [this](const char* name, std::function<void()> onClick) {
        world.scene.add(name).addComponent<Button>(100, 60).onClick = std::move(onClick);
    };
    addButton("sure?", [&] {
        world.scene.find("sure?")->destroy();
        addButton("pay", [&paid] { ++paid; });
    });
    Face face;
    Finger finger(world, face);
    const auto screen = Picture(1422, 800).take();
    const auto tap = [&] {
        face.draw(world, *screen);
        finger.down(711, 400);
        finger.up();
        return paid;
    };
    tap();
    EXPECT_EQ(tap(), 0);
    world.advance(1);
    EXPECT_EQ(tap(), 1);
    EXPECT_EQ(tap(), 2);
}

TEST(ShownText, IsCleanedAndCut) {
    EXPECT_EQ(shownText("小雨", 2), "小雨");
    EXPECT_EQ(shownText("小雨天", 2), "小…");
    EXPECT_EQ(shownText("a\nb\x1b\x7f", 9), "a b  ");
    EXPECT_EQ(shownText("a\nb\t", 9, true), "a\nb ");
}

}  // namespace

}  // namespace tables
