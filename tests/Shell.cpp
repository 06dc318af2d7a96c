/*
 * Checks what lies around a table: packets and records, scenes, the connection, web requests,
 * tips, settings, voice, location and coroutines. The Shell fixture keeps each event of its World
 * as a line in said, and many tests compare these lines in order. Scenes adds two registered
 * games, of which one loads and the other fails. SlowConnection holds answers back until a test
 * gives them, which allows replies that come late. Time passes only through advance, so delays are
 * exact and cost nothing.
 */
#include <gtest/gtest.h>

#include "Common/ScriptCoroutineExtend.h"
#include "Common/StartInit.h"
#include "End/AssetManager.h"
#include "End/GPSController.h"
#include "Engine/Widgets.h"
#include "Shell/ApplicationEventManager.h"
#include "Shell/Connection.h"
#include "Shell/GameSocketBase.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/PlayRecord.h"
#include "Shell/ScriptHelper.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/UITipManager.h"
#include "Shell/WebRequest.h"
#include "Shell/Widgets/Panels.h"
#include "Shell/Widgets/ScriptMicrophoneController.h"

namespace tables {

namespace {

// A World whose output is kept as lines.
class Shell : public testing::Test {
  protected:
    Shell() {
        // An event without detail still gets the space, which is why "vibrate " ends in one
        // further down.
        world.output.listen([this](const Event& event) { said.push_back(event.what + " " + event.detail); });
    }
    void click(const std::string& path) { world.scene.find(path)->get<Button>()->click(); }

    // Declared before the World and therefore destroyed after it: what a table says while the
    // World goes down still finds this list.
    std::vector<std::string> said;
    World world;
};

// Reader and writer

TEST(Packets, FieldsComeBackAsTheyWereWritten) {
    ZOzWriter writer;
    writer.writeByte(255);
    writer.writeBoolean(true);
    writer.writeUShort(65535);
    // There is one writer for both signs. The bits of -2 are 0xFFFE, which readShort turns back
    // into -2.
    writer.writeUShort(-2);
    writer.writeInt(-3);
    // This value is too large for a signed field of 32 bits, and the next is too large for 32 bits
    // altogether, so a wrong width or sign would show.
    writer.writeUInt(4000000000);
    writer.writeLong(-5000000000);
    // A byte, a boolean and a short take the first four places, so index 4 is the low byte of
    // 0xFFFE.
    EXPECT_EQ(writer.bytes()[4], 0xFE);  // little-endian

    ZOzReader reader(writer.bytes());
    EXPECT_EQ(reader.readByte(), 255);
    EXPECT_TRUE(reader.readBoolean());
    EXPECT_EQ(reader.readUShort(), 65535);
    EXPECT_EQ(reader.readShort(), -2);
    EXPECT_EQ(reader.readInt(), -3);
    EXPECT_EQ(reader.readUInt(), 4000000000);
    EXPECT_EQ(reader.readLong(), -5000000000);
    EXPECT_TRUE(reader.atEnd());
    EXPECT_FALSE(reader.overrun());
}

TEST(Packets, TextsFillTheirFieldAndNoMore) {
    struct Case {
        std::string written;
        int units;
        std::string read;
    };
    // Units are those of UTF-16, and the last one is kept for the end: of three characters in
    // three units two remain. 😀 takes two units, so "a😀" needs four, and with three only "a" is
    // left. In the last case each malformed sequence becomes one replacement mark, and the valid x
    // between them survives.
    const std::vector<Case> cases{
        {"甲é1", 8, "甲é1"},
        {"", 4, ""},
        {"大家好", 3, "大家"},
        {"a😀", 4, "a😀"},
        {"a😀", 3, "a"},  // half a character is none
        {"\xFF\xE5x\xC0\x80\xED\xA0\x80\xF5\x80\x80\x80\xE5", 16, "��x����"},
    };
    for (const auto& [written, units, read] : cases) {
        ZOzWriter writer;
        writer.writeGString(written, units);
        // The field has its full size whatever the text, or the fields behind it would shift.
        ASSERT_EQ(writer.bytes().size(), static_cast<std::size_t>(2 * units));
        EXPECT_EQ(ZOzReader(writer.bytes()).readGString(units), read);
    }
    // 0xD800 and 0xDC00 are the halves of a pair, but the A stands between them, so each becomes a
    // mark of its own. The text fills all three units and has no end mark, and reading stops at
    // the field's edge.
    EXPECT_EQ(ZOzReader({0x00, 0xD8, 0x41, 0, 0x00, 0xDC}).readGString(3), "�A�");
}

TEST(Packets, CheckedFieldsGiveNoneOrTheBound) {
    // Each check makes a new reader and so starts at the 3 again. A chair has to be below its
    // bound, and 65535 means none. A tile may equal its bound, and 0 means none. A count is cut to
    // its bound instead.
    const Bytes three{3, 0};
    EXPECT_EQ(ZOzReader(three).chair(4), 3);
    EXPECT_EQ(ZOzReader(three).chair(3), 65535);
    EXPECT_EQ(ZOzReader(three).chairByte(3), 65535);
    EXPECT_EQ(ZOzReader(three).tile(3), 3);
    EXPECT_EQ(ZOzReader(three).tile(2), 0);
    EXPECT_EQ(ZOzReader(three).count(2), 2);
    // 40 is above 34 and becomes 0, and the fourth place lies past the end and is 0 as well.
    EXPECT_EQ(ZOzReader({1, 40, 2}).tiles(4, 34), (std::vector<int>{1, 0, 2, 0}));
}

TEST(Packets, PastTheEndEverythingIsZeroAndSaid) {
    ZOzReader reader({1, 2, 3});
    // Three bytes aren't enough for an integer. The result is 0 and not a part of the number, and
    // the reader then stands at the end.
    EXPECT_EQ(reader.readInt(), 0);
    EXPECT_TRUE(reader.overrun());
    EXPECT_TRUE(reader.atEnd());
    EXPECT_EQ(reader.readByte(), 0);
    EXPECT_EQ(reader.readGString(32), "");
    EXPECT_EQ(reader.ints(2), (std::vector<int>{0, 0}));
    reader.reset();
    // However far the skip goes, the position stops at the size.
    reader.skip(SIZE_MAX);
    EXPECT_EQ(reader.position(), 3u);
}

RecordHeader sampleHeader() {
    RecordHeader header;
    header.version = {1, 2};
    header.baseInfo.wKindID = 740;
    header.baseInfo.users = {{0, "甲", 0, 3, 1001, -50}, {2, "😀", 1, 100, 1002, 50}};
    return header;
}

TEST(Packets, ARecordsHeaderIsWholeOrNothing) {
    ZOzWriter writer;
    WriteRecordHeader(writer, sampleHeader());
    // Every shorter piece is tried, from nothing up to one byte less than the whole, and each must
    // be refused. The piece is copied, so the reader can't find the rest behind it.
    for (std::size_t size = 0; size < writer.bytes().size(); ++size) {
        ZOzReader reader(Bytes(writer.bytes().begin(), writer.bytes().begin() + static_cast<int>(size)));
        EXPECT_FALSE(ReadRecordHeader(reader)) << size;
    }
    RoomData room;
    room.wPlayCount = 3;
    room.password = 815;
    // The size in the head has to match the room data behind it, as a reader relies on it to find
    // the next block. Below, it is compared with what is left in the reader.
    WritePR_DataHead(writer, {7, 32, 0});
    WritePR_OpenRoomInfo(writer, room);

    ZOzReader reader(writer.bytes());
    const auto header = ReadRecordHeader(reader);
    ASSERT_TRUE(header);
    EXPECT_EQ(header->baseInfo.wKindID, 740);
    ASSERT_EQ(header->baseInfo.users.size(), 2u);
    EXPECT_EQ(header->baseInfo.users[1].szAccounts, "😀");
    EXPECT_EQ(header->baseInfo.users[0].llUserScore, -50);
    const auto head = ReadPR_DataHead(reader);
    EXPECT_EQ(head.wIdentifier, 7);
    EXPECT_EQ(reader.size() - reader.position(), static_cast<std::size_t>(head.wDataSize));
    EXPECT_EQ(ReadPR_OpenRoomInfo(reader).password, 815u);
    EXPECT_TRUE(reader.atEnd());
}

TEST(Packets, RandomBytesStayWithinBounds) {
    // The fixed seed gives the same bytes in each run, so a failure can be repeated.
    std::mt19937 random(7);
    for (int round = 0; round < 20000; ++round) {
        Bytes bytes(random() % 200);
        for (auto& byte : bytes) {
            // About one byte in four is forced to 255, which brings up counts and chairs far out
            // of range more often than chance would.
            byte = static_cast<std::uint8_t>(random() % 4 ? random() : 255);
        }
        ZOzReader reader(bytes);
        // A read that goes past the end leaves the reader at the end, and that finishes the loop.
        while (!reader.atEnd()) {
            switch (random() % 7) {
                case 0: {
                    const int chair = reader.chair(4);
                    ASSERT_TRUE((chair >= 0 && chair < 4) || chair == 65535);
                    break;
                }
                case 1:
                    ASSERT_LE(reader.tile(34), 34);
                    break;
                case 2:
                    ASSERT_LE(reader.count(14), 14);
                    break;
                case 3:
                    reader.readGString(static_cast<int>(random() % 40));
                    break;
                case 4:
                    reader.skip(random() % 50);
                    break;
                case 5: {
                    // The number of seats is kept within 2 to 4 even where the bytes say otherwise
                    // or have run out, so callers may use it as it is.
                    const int seats = ReadPR_OpenRoomInfo(reader).wUserNum;
                    ASSERT_TRUE(seats >= 2 && seats <= 4);
                    break;
                }
                default:
                    if (const auto header = ReadRecordHeader(reader)) {
                        ASSERT_LE(header->baseInfo.users.size(), 2u);
                    }
            }
        }
    }
}

// Scenes

class TestGame : public GameLogic, public MahjongInput {
  public:
    // The game leaves its own table one second after it was made. A test that wants to keep the
    // table must not let that much time pass.
    TestGame() { tasks_.start(leave()); }
    ~TestGame() override { World::current().output.say("game", "gone"); }
    void onGameEventCallback(int, ZOzReader&) override {}

  private:
    // Leaving is called from inside a coroutine that the game itself owns, so the game may not be
    // destroyed during the call: "left" must still be said. The game goes during the second wait
    // and takes the coroutine with it, so "never" isn't reached.
    Coroutine leave() {
        co_await WaitForSeconds(1);
        GameSocketBase::getInstance().backToScene("MainRank");
        World::current().output.say("game", "left");
        co_await WaitForSeconds(1);
        World::current().output.say("game", "never");
    }

    Tasks tasks_;
};

class Scenes : public Shell {
  protected:
    Scenes() {
        GameEntry entry;
        entry.buildScene = [](SceneObject& scene) { scene.add("UI/Start"); };
        entry.createScreens = [](ScriptPanel& panel) { panel.need("Start"); };
        // Does what a real game's start does, as far as the shell can tell: it opens the panels,
        // makes the game, starts the connection and enters the game in both places that point to
        // it. Leaving has to clear those pointers again, because onRelease only drops the game.
        entry.Init = [this] {
            ScriptHelper::InitAllPanel();
            auto& game = world.set(std::make_unique<TestGame>());
            GameSocketBase::getInstance().currentGame = &game;
            GameSocketBase::getInstance().doStartConnect();
            MahjongClickEventManager::getInstance().currentGame = &game;
        };
        entry.onRelease = [this] { world.drop<TestGame>(); };
        GlobalDataManager::getInstance().setGameLogic(740, entry);
        // Game 741 is the same but for its screens, which need an object that its scene lacks.
        // Loading it therefore fails halfway.
        entry.createScreens = [](ScriptPanel& panel) { panel.need("Missing:Label"); };
        GlobalDataManager::getInstance().setGameLogic(741, entry);
    }

    // Loading leaves its traces in several places, and a pointer forgotten in one of them would
    // outlive the game. So the game, the scene, the panel, the socket and both current games are
    // checked one by one.
    void expectNoTable() {
        EXPECT_FALSE(world.find<TestGame>());
        EXPECT_EQ(world.scene.childCount(), 0);
        EXPECT_FALSE(scenes.panel());
        EXPECT_FALSE(GameSocketBase::getInstance().currentGame);
        EXPECT_FALSE(GameSocketBase::getInstance().gameSocketMgr());
        EXPECT_FALSE(MahjongClickEventManager::getInstance().currentGame);
    }

    ScriptSceneManager& scenes = ScriptSceneManager::getInstance();
};

TEST_F(Scenes, ATableIsLeftFromInsideItsOwnCoroutine) {
    ASSERT_TRUE(scenes.LoadTable(740));
    UITipManager::ShowConfirm("a question of the table");
    said.clear();
    // Long enough for the second wait to end, had the coroutine lived on. The order of the lines
    // shows that the game goes after its coroutine has returned control. The open question
    // disappears with the table too, as the scene must be empty.
    world.advance(10);
    EXPECT_EQ(said, (std::vector<std::string>{"session backToScene MainRank", "game left", "game gone"}));
    EXPECT_EQ(scenes.sceneName(), "MainRank");
    expectNoTable();
}

TEST_F(Scenes, ATableGivesWayToTheNext) {
    ASSERT_TRUE(scenes.LoadTable(740));
    GameSocketBase::getInstance().backToMainMenu();
    said.clear();
    ASSERT_TRUE(scenes.LoadTable(740));
    // The old game is gone before the new one connects, so the two never share a connection.
    EXPECT_EQ(said, (std::vector<std::string>{"game gone", "session doStartConnect"}));
    // Half a second is also less than the one after which the new game leaves by itself.
    world.advance(0.5);  // the first one's leaving doesn't touch the second
    EXPECT_TRUE(world.find<TestGame>());
    EXPECT_EQ(world.scene.childCount(), 1);
}

TEST_F(Scenes, WhatCannotBeLoadedLeavesNothingBehind) {
    EXPECT_FALSE(scenes.LoadTable(9999));
    EXPECT_FALSE(scenes.LoadReplay(740));
    // The failure comes after loading has begun, and it still has to clear away all that was made
    // until then.
    EXPECT_THROW(scenes.LoadTable(741), SceneError);
    expectNoTable();
}

// Keeps its answers until the test gives them.
class SlowConnection : public Connection {
  public:
    void send(int main, int sub, const Bytes& body) override {
        sent = {main, sub, static_cast<int>(body.size())};
    }
    void session(const std::string& call, const std::vector<std::string>&) override { lastCall = call; }
    void close() override { lastCall = "close"; }
    // Replies are collected, while a download keeps just its latest callback in answer.
    void request(const std::string&, const std::vector<std::string>&, OnReply onReply) override {
        replies.push_back(onReply);
    }
    void download(const std::string&, OnFile onFile) override { answer = onFile; }

    std::vector<int> sent;
    std::string lastCall;
    OnFile answer;
    std::vector<OnReply> replies;
};

// The app has no Scope open when it answers, and may answer a World that is gone.
TEST_F(Shell, ALateAnswerBelongsToTheWorldThatAsked) {
    // A second World beside the one of the fixture. It can be destroyed in the middle of the test.
    auto other = std::make_unique<World>();
    std::vector<World*> answered;
    // Notes which World is current during the callback, which is what this test is about.
    const auto note = [&answered] { answered.push_back(&World::current()); };
    auto& connection =
        static_cast<SlowConnection&>(other->set<Connection>(std::make_unique<SlowConnection>()));
    ScriptHelper::GPSCallback place;
    other->single<LocationService>().provide([&place](auto callback) { place = std::move(callback); });
    {
        // Within this scope the singletons and the requests belong to the other World. It closes
        // before any answer is given.
        const World::Scope scope(*other);
        GPSController::getInstance();
        WebRequest::getInstance().AddCommand("getReplayData", [note](const auto&) { note(); });
        WebRequest::getInstance().g_SendGetReplayData("R1");
        EngineWebRequest::g_GetFileData(
            "file", [note](const Bytes&) { note(); }, note);
    }
    // Requests reach the connection only when time moves on, even by 0, so the callbacks can't be
    // picked up earlier.
    other->advance(0);
    // Copies are taken because the connection is destroyed together with its World, while these
    // are called once more after that.
    const auto file = connection.answer;
    const auto reply = connection.replies.front();
    const auto answerAll = [&] {
        file(Bytes{1});
        reply({true, ""});
        place(0, 0, 114.5, 28.7, 0, 0, 0);
    };
    answerAll();
    // The file and the reply each ran with the asking World as the current one. The place has no
    // note and is recognised by the latitude it left.
    EXPECT_EQ(answered, (std::vector<World*>{other.get(), other.get()}));
    EXPECT_EQ(other->find<GPSController>()->GetLatitude(), 28.7);
    // From here on the answers have no World to go to. They must do nothing, and the count stays
    // at two.
    other.reset();
    answerAll();
    EXPECT_EQ(answered.size(), 2u);
}

TEST_F(Scenes, LeavingATableEndsAConnectionThatIsStillMade) {
    auto& connection =
        static_cast<SlowConnection&>(world.set<Connection>(std::make_unique<SlowConnection>()));
    scenes.LoadTable(740);
    // Puts the session back to where the connection has been asked for but isn't there yet.
    // Leaving the table in that state must still close it.
    GameSocketBase::getInstance().setConnected(false);
    scenes.LoadScene("MainMenu");
    world.advance(1);
    EXPECT_EQ(connection.lastCall, "close");
}

TEST_F(Scenes, AnswersForATableThatWasLeftGoNowhere) {
    auto& connection =
        static_cast<SlowConnection&>(world.set<Connection>(std::make_unique<SlowConnection>()));
    int answers = 0;
    scenes.LoadTable(740);
    auto& web = WebRequest::getInstance();
    web.AddCommand("getReplayData", [&answers](const WebRequest::Reply&) { ++answers; });
    EngineWebRequest::g_GetFileData(
        "file", [&answers](const Bytes&) { ++answers; }, [&answers] { ++answers; });
    world.advance(0);
    // While the table stands, the file and the reply both arrive, which makes two.
    connection.answer(Bytes{1});
    web.onReply("getReplayData", {true, "file"});
    EXPECT_EQ(answers, 2);

    // By now the game has left its table, but the World lives on. Neither a file, an empty answer
    // nor a reply may reach the callbacks of the old table, so the count doesn't move.
    world.advance(2);
    connection.answer(Bytes{1});
    connection.answer({});
    web.onReply("getReplayData", {true, "file"});
    EXPECT_EQ(answers, 2);
}

TEST_F(Shell, ARoomIsAskedForOnceWhileItsReplyIsAwaited) {
    world.set<Connection>(std::make_unique<SlowConnection>());
    auto& web = WebRequest::getInstance();
    // The cover needn't exist before it is first used, and a missing one counts as hidden.
    const auto covered = [this] {
        const auto cover = world.scene.find("UIWaiting");
        return cover && cover->activeSelf();
    };
    // This request doesn't cover the screen. Opening a room does, and the reply to the other
    // request must not take that cover away: only its own may.
    web.g_SendGetGameMessage(0);
    EXPECT_FALSE(covered());
    web.g_SendCreateWXOpenRoomRequest(740, 4, 4, 0, 4, 4, 0);
    web.onReply("get_game_message", {true, ""});
    EXPECT_TRUE(covered());
    web.onReply("createWXOpenRoom", {false, "no cards"});
    EXPECT_FALSE(covered());
    EXPECT_EQ(said.back(), "tip \"no cards\"");

    // Without a reason, or without an answer, it has failed as well.
    for (const bool answers : {true, false}) {
        // Clears the tip and the cover of the pass before. A tip that is still open would hold
        // back the next one, and its line would be missing from said.
        world.scene.destroyChildren();
        said.clear();
        web.g_SendCreateWXOpenRoomRequest(740, 4, 4, 0, 4, 4, 0);
        if (answers) {
            web.onReply("createWXOpenRoom", {});
        }
        world.advance(60);
        EXPECT_FALSE(covered());
        // Exactly one tip in both passes: an empty reply is reported at once and not again when
        // the waiting time is over, and a reply that never comes is reported then.
        EXPECT_EQ(std::ranges::count(said, "tip \"请求失败，请稍后再试。\""), 1);
    }

    web.g_SendGetReplayData("R1");
    world.advance(60);  // the reply got lost
    EXPECT_FALSE(covered());
}

TEST_F(Shell, WhatLeavesTheTableIsSaidAndSent) {
    auto& connection =
        static_cast<SlowConnection&>(world.set<Connection>(std::make_unique<SlowConnection>()));
    auto& session = GameSocketBase::getInstance();
    EXPECT_FALSE(session.gameSocketMgr());
    session.doStartConnect();
    said.clear();

    auto& writer = RT::ConvertData::getInstance();
    // The writer is shared, so bytes of an earlier packet would be sent along without this.
    writer.reset();
    writer.writeByte(5);
    writer.writeUShort(0xAB);
    session.gameSocketMgr()->sendSocketData(100, 1, writer);
    session.sendRequestSitRoom(2);
    WebRequest::getInstance().g_SendGetReplayData("R1");
    ScriptHelper::Vibrate();
    // The lines are said at once, before time moves on. The bytes appear as they go out, with the
    // low byte of 0xAB first.
    EXPECT_EQ(said, (std::vector<std::string>{"sent 1 05 ab 00", "session sendRequestSitRoom 2",
                                              "request getReplayData R1", "vibrate "}));
    // Only now does the connection get its part: the two numbers of the command and a body of
    // three bytes.
    world.advance(0);
    EXPECT_EQ(connection.sent, (std::vector<int>{100, 1, 3}));
    EXPECT_EQ(connection.lastCall, "sendRequestSitRoom");
}

TEST_F(Shell, TheOwnUserMayNotLeaveARunningRound) {
    auto& data = GlobalDataManager::getInstance();
    auto& session = GameSocketBase::getInstance();
    data.selfUserID = 1001;
    data.gameStatus = 101;
    // The own user isn't known yet, so there is no chair, and without a seat a running round
    // doesn't hold anyone back.
    EXPECT_EQ(data.getSelfChair(), 65535);
    EXPECT_TRUE(session.showLeaveRoom());
    User self;
    self.dwUserID = 1001;
    self.wChairID = 2;
    data.addUser(self);
    EXPECT_EQ(data.getUserByChair(2), data.getSelfUser());
    EXPECT_FALSE(session.showLeaveRoom());
    // The seat is unchanged, and the status alone lifts the ban again.
    data.gameStatus = 0;
    EXPECT_TRUE(session.showLeaveRoom());
}

// Tips and panels

TEST_F(Shell, AQuestionWaitsForItsAnswer) {
    std::string chosen;
    const auto choose = [&chosen](const char* what) { return [&chosen, what] { chosen += what; }; };
    // Presses a button and returns the text of the question that comes up next, or an empty text
    // when none is left.
    const auto answer = [this](const std::string& button) {
        click("UITip/" + button);
        const auto tip = world.scene.find("UITip/Text");
        return tip ? tip->get<Label>()->text : "";
    };
    const auto leave = [] { UITipManager::ShowConfirm("sure?"); };
    // Questions queue up and one is shown at a time. Asking the same thing again returns the
    // waiting question instead of adding another, so a single tip is said and a single object
    // stands in the scene.
    const auto question = UITipManager::ShowTip("leave?", "yes", "no", leave, choose("stay "));
    UITipManager::ShowConfirm("news", choose("news "));
    const auto old = UITipManager::ShowConfirm("old", choose("old "));
    EXPECT_EQ(UITipManager::ShowTip("leave?", "yes", "no"), question);
    EXPECT_EQ(said, std::vector<std::string>{"tip \"leave?\""});
    EXPECT_EQ(world.scene.childCount(), 1);
    EXPECT_EQ(world.scene.find("UITip/Cancel/Text")->get<Label>()->text, "no");

    // What an answer asks comes first.
    UITipManager::Withdraw(old);
    // The yes asks "sure?", which goes ahead of "news" although that has waited longer. The
    // withdrawn "old" never comes up, so "news " is all that was chosen.
    EXPECT_EQ(answer("OK"), "sure?");
    EXPECT_FALSE(world.scene.find("UITip/Cancel"));
    EXPECT_EQ(answer("OK"), "news");
    EXPECT_EQ(answer("OK"), "");
    EXPECT_EQ(chosen, "news ");

    // A double tap spends nothing.
    const auto price = UITipManager::AskToSpend("60?", "yes", "no", choose("60 "));
    UITipManager::ShowConfirm("news");
    // The first press comes in the very moment the question appears and is ignored. After half a
    // second the same press counts, and "60 " is noted once.
    EXPECT_EQ(answer("OK"), "60?");
    world.advance(0.5);
    EXPECT_EQ(answer("OK"), "news");
    EXPECT_EQ(chosen, "news 60 ");
    // The question about the price has been answered already. Withdrawing it must leave the one
    // now on screen alone, which the next click needs.
    UITipManager::Withdraw(price);
    EXPECT_EQ(answer("OK"), "");

    UIToast::Show("short");
    EXPECT_TRUE(world.scene.find("UIToast")->activeSelf());
    world.advance(5);
    EXPECT_FALSE(world.scene.find("UIToast")->activeSelf());
}

TEST_F(Shell, ASoundSetStartsWithTheStoredVolumes) {
    auto& audio = world.scene.add("Audio").addComponent<AudioDictionaries>();
    // Only the music has a stored volume. It is announced before the first thing played, and the
    // other sounds get no volume line.
    world.preferences.SetFloat("BGMVolume", 0);
    audio.Play("music");
    audio.Play("sound");
    EXPECT_EQ(said, (std::vector<std::string>{"volume music 0", "sound music", "sound sound"}));
}

TEST_F(Shell, TheSettingsShowAndKeepThePreferences) {
    ScriptPanel panel(world.scene.add("UI"));
    auto& audio = world.scene.add("Audio").addComponent<AudioDictionaries>();
    UIXLMJSetting setting(panel, audio.object().get<AudioDictionaries>());
    const auto shown = [&panel](const std::string& name) {
        return panel.need("Setting/frame/" + name)->activeInHierarchy();
    };
    // Either side of the limit: 0.49 shows as off and 0.5 as on. Opening the page only shows this
    // and must not announce a volume.
    world.preferences.SetFloat("AudioVolume", 0.49);
    world.preferences.SetFloat("BGMVolume", 0.5);
    EXPECT_FALSE(setting.IsOpen());
    setting.Open();
    EXPECT_TRUE(said.empty());
    EXPECT_TRUE(shown("BGM_on") && !shown("BGM_off") && !shown("Audio_on") && shown("Audio_off"));

    click("UI/Setting/frame/BGM_on");
    EXPECT_TRUE(shown("BGM_off") && !shown("BGM_on"));
    // Switching off is stored as volume 0, so there is no separate setting that could disagree
    // with it.
    EXPECT_EQ(world.preferences.GetFloat("BGMVolume", 1), 0);
    EXPECT_EQ(said, std::vector<std::string>{"volume music 0"});
    click("UI/Setting/frame/Cancel");
    EXPECT_FALSE(setting.IsOpen());
}

TEST_F(Shell, AVoiceMessageReportsItsProgressToTheEnd) {
    auto& player = world.scene.add("voice").addComponent<ScriptMicrophoneController>();
    std::vector<double> ends;
    int reports = 0;
    player.RegisterPlayProgress([&](bool completed, double time, double totalTime) {
        ++reports;
        EXPECT_LE(time, totalTime);
        if (completed) {
            // Completion is collected in a list, so a second report of it would be noticed.
            ends.push_back(world.scheduler.now());
        }
    });
    // The clip starts away from time 0, which tells its end on the clock, 0.7 + 3 = 3.7, from its
    // length.
    world.advance(0.7);
    player.PlayAudioClip({"url", 3});
    world.advance(2.9);
    EXPECT_TRUE(player.IsPlaying());
    world.advance(5);
    EXPECT_FALSE(player.IsPlaying());
    ASSERT_EQ(ends.size(), 1u);
    EXPECT_NEAR(ends[0], 3.7, 1e-6);
    // Three seconds give about ten reports each and one for the end. The tolerance allows for a
    // step more or less through rounding.
    EXPECT_NEAR(reports, 31, 1);
}

// The shared base's start and end

TEST_F(Shell, ThePlaceIsReadAtMostTwiceAnHour) {
    int readings = 0;
    int code = 0;
    double latitude = 28.7;
    // The sampler exists for a minute before there is a service to ask, and has to cope with that.
    const auto& sampler = GPSController::getInstance();
    world.advance(60);
    world.single<LocationService>().provide([&](const ScriptHelper::GPSCallback& callback) {
        ++readings;
        callback(code, 0, 114.5, latitude, 0, 0, static_cast<double>(world.clock()));
    });
    const auto& app = ApplicationEventManager::getInstance();
    EXPECT_EQ(readings, 1);
    EXPECT_EQ(sampler.GetLatitude(), 28.7);
    EXPECT_EQ(sampler.GetLongitude(), 114.5);
    // One second short of half an hour since the reading, so the pause doesn't ask again.
    world.advance(1799);
    app.applicationPause();
    EXPECT_EQ(readings, 1);

    world.advance(1);
    // Any reading from here on fails. It counts as one, so the second pause asks for nothing, but
    // its latitude of 0 must not replace the last good 28.7.
    code = 1;
    latitude = 0;
    app.applicationPause();
    app.applicationPause();  // a failed reading isn't repeated at once
    EXPECT_EQ(readings, 2);
    EXPECT_EQ(sampler.GetLatitude(), 28.7);
}

TEST_F(Shell, BundlesAreDroppedByForceOnlyWhenAsked) {
    auto& assets = AssetManager::getInstance();
    assets.UnloadAssetBundle("a/b");
    // The flag also applies to scenes, and only to what is unloaded after it was set.
    assets.useForeUnload = true;
    assets.UnloadScene("Table");
    EXPECT_EQ(said, (std::vector<std::string>{"unload a/b", "forceUnload Table"}));
}

// Both parameters are references to variables of the caller, which have to outlive the coroutine.
// The handle must be one, as it receives its value only when StartCoroutine has returned, before
// the first wait is over.
Coroutine steps(int& step, CoroutineHandle& self) {
    co_await ScriptCoroutine::WaitForSeconds(1);
    ScriptCoroutine::StopCoroutine(self);  // it runs, so it goes on
    step = 1;
    co_await ScriptCoroutine::WaitForEndOfFrame();
    step = 2;
    co_await ScriptCoroutine::WaitForSeconds(1);
    step = 3;
}

TEST_F(Shell, OnlyAWaitingCoroutineIsStopped) {
    int step = 0;
    CoroutineHandle handle;
    handle = ScriptCoroutine::StartCoroutine(steps(step, handle));
    // Step 1 comes after a second and step 2 at the end of that frame. The last wait runs until
    // about 2 seconds, so the coroutine is waiting when it is stopped.
    world.advance(1.5);
    EXPECT_EQ(step, 2);
    ScriptCoroutine::StopCoroutine(handle);
    // Stopping it a second time has no effect.
    ScriptCoroutine::StopCoroutine(handle);
    world.advance(5);
    EXPECT_EQ(step, 2);
}

}  // namespace

}  // namespace tables
