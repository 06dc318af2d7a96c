/*
 * Plays small table scripts against BareTable, a game with just enough behaviour to answer them,
 * and compares the printed lines or the error. A script's line reaches the table as a message, a
 * click or a drag; the table changes its scene or sends something through the socket, and later
 * lines can show or reuse that. World holds the scene, the pointer and the table itself, so all
 * steps of a test share it. Further tests cover the fields of messages and the folder of recorded
 * rounds.
 */
#include "App/TableScript.h"
#include "App/Games.h"

#include <gtest/gtest.h>

#include <fstream>
#include <memory>
#include <sstream>

#include "App/MessageFields.h"
#include "App/RecordFolder.h"
#include "App/ScriptWords.h"
#include "Engine/Widgets.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/ScriptHelper.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/UITipManager.h"
#include "Shell/WebRequest.h"

namespace tables {

namespace {

// The scripts' "table 1" has to name this number. Kind 2 stays unregistered, and one test relies
// on that.
constexpr int bareKind = 1;

// The least that a table needs: what it is told it shows, and a tile that is dragged up it discards.
class BareTable : public GameLogic, public MahjongInput {
  public:
    // The table becomes the current game and the panels are set up before the connection starts,
    // so that whatever arrives finds a receiver. Old users are dropped first.
    static void Init() {
        auto& table = World::current().single<BareTable>();
        GlobalDataManager::getInstance().users.clear();
        GameSocketBase::getInstance().currentGame = &table;
        MahjongClickEventManager::getInstance().currentGame = &table;
        ScriptHelper::InitAllPanel();
        GameSocketBase::getInstance().doStartConnect();
    }

    // Hidden itself is switched off, Inside is not, so a script that shows Inside tests whether
    // the parent counts. The hand and the discards belong to seat 0.
    static void buildScene(SceneObject& scene) {
        scene.add("UI/Label", {0, 370, 0}).addComponent<Label>("new");
        scene.add("UI/Ready", {12.5, -3, 0}).addComponent<Button>();
        scene.add("UI/Hidden").SetActive(false);
        scene.add("UI/Hidden/Inside");
        scene.add("Hand").addComponent<MahjongCardController>(0);
        scene.add("Sea").addComponent<MahjongSeaController>(0);
    }

    static void createScreens(ScriptPanel& panel) {
        ScriptHelper::AddClick(panel.need("Ready"),
                               [] { GameSocketBase::getInstance().sendRequestReadyRoom(); });
    }

    // Message 101 carries a tile counted from 1, while sprite names count from 0: byte 28 becomes
    // index 27, the east wind EA. Any other message is read as a slot and a name of four bytes, so
    // a body of two bytes ends too early.
    void onGameEventCallback(int message, ZOzReader& reader) override {
        if (message == 101) {
            component<MahjongSeaController>("Sea").ChuPai(tileSpriteName(reader.readByte() - 1), 0);
        } else {
            const int slot = reader.readByte();
            component<MahjongCardController>("Hand").SetCard(slot, reader.readGString(4), false);
        }
    }

    void onUserComeCallback(const User& user) override {
        component<Label>("UI/Label").text = user.szNickName;
    }

    // Pressing only remembers the height. Letting go sends the slot as message 1 if the pointer
    // has risen by more than 0.13 of the screen: a drag of 0.1 sends nothing, one of 0.2 does.
    // Without a socket nothing is sent.
    void OnMahjongPress(int slot, bool pressed) override {
        const auto& pointer = World::current().pointer;
        if (pressed) {
            pressedAt_ = pointer.y;
        } else if (auto* socket = GameSocketBase::getInstance().gameSocketMgr();
                   socket && pointer.y - pressedAt_ > 0.13 * pointer.screenHeight) {
            ZOzWriter writer;
            writer.writeByte(slot);
            socket->sendSocketData(100, 1, writer);
        }
    }
    void OnMahjongClick(int slot) override { component<MahjongCardController>("Hand").SetSelectCard(slot); }

  private:
    // Does no checking: the path must be one that buildScene has made, with a T on it.
    template <class T>
    static T& component(const std::string& path) {
        return *World::current().scene.find(path)->get<T>();
    }

    double pressedAt_ = 0;
};

class TableScriptTest : public testing::Test {
  protected:
    TableScriptTest() {
        GlobalDataManager::getInstance().setGameLogic(
            bareKind, {BareTable::buildScene, BareTable::createScreens, BareTable::Init,
                       [] { World::current().drop<BareTable>(); }});
    }

    // Runs the text to its end in the test's own world and returns all that it printed, each line
    // closed by a line break.
    std::string run(const std::string& text) {
        std::string printed;
        TableScript(world_, "t.txt", std::istringstream(text), [&printed](const std::string& line) {
            printed += line + "\n";
        }).run();
        return printed;
    }

    // An empty result means that nothing was thrown, so a missing error shows up as a plain
    // difference. Other exceptions pass through and fail the test.
    std::string errorOf(const std::string& text) {
        try {
            run(text);
        } catch (const ScriptError& error) {
            return error.what();
        }
        return "";
    }

    World world_;
};

TEST_F(TableScriptTest, PrintsWhatLeavesTheTableAndWhatIsAskedFor) {
    // The user comes before the table, yet the label must show the name. A missing object is
    // merely reported by show, and slot 14 appears as the drawn tile.
    EXPECT_EQ(run("# a table\n"
                  "user id=1001 chair=0 name=甲\n"
                  "table 1\n"
                  "show Label   # seated before the table stood\n"
                  "wait 7.1\n"
                  "click Ready\n"
                  "show Ready\n"
                  "show Hidden/Inside\n"
                  "show Nowhere\n"
                  "send 102 B:2 S4:W5\n"
                  "send 102 B:14 S4:B1\n"
                  "send 101 B:28\n"
                  "tap 2\n"
                  "seat 0\n"
                  "tips\n"),
              "0.00 session doStartConnect\n"
              "Label shown \"甲\" at 0,370\n"
              "7.10 session sendRequestReadyRoom\n"
              "Ready shown at 12.5,-3\n"
              "Hidden/Inside hidden at 0,0\n"
              "Nowhere missing\n"
              "seat 0 hand W5, raised W5, drawn B1, discards EA\n"
              "tips none\n");
}

TEST_F(TableScriptTest, AnswersTheTileThatThePlayerDiscards) {
    // Slot 29 leaves as the byte 1d and comes back through $1 as tile 29, whose name at index 28
    // is SO.
    EXPECT_EQ(run("table 1\n"
                  "drag 5 0.1\n"
                  "drag 29 0.2\n"
                  "await 2 1\n"
                  "send 101 B:$1\n"
                  "seat 0\n"),
              "0.00 session doStartConnect\n"
              "0.23 sent 1 1d\n"
              "seat 0 discards SO\n");
    EXPECT_EQ(errorOf("table 1\nawait 1\n"), "t.txt:2: the table never sent message 1");
}

TEST_F(TableScriptTest, TellsThatAMessageIsTooShortForTheTable) {
    EXPECT_EQ(run("table 1\nsend 102 B:5,0\n"),
              "0.00 session doStartConnect\n"
              "message 102 ends after 2 bytes, but the table reads on\n");
}

TEST(MessageFields, NameTilesAndCardsAndRepeatTheAnswer) {
    World world;
    const World::Scope scope(world);
    startLayer();
    // A letter for the suit and a rank give the suit times 16 plus the rank: H10 is 0x2A, SA 0x31.
    // 0*2 repeats the 0. $6 lies beyond the answer's four bytes and gives 0, $3- takes everything
    // from the third byte, and W writes two bytes, the lower first.
    const std::vector<std::string> fields{"B:W5,EA,H10,SA,joker,JOKER,0*2", "B:$1,$6,$3-", "W:$2"};
    EXPECT_EQ(messageBody(fields, {5, 2, 7, 8}),
              (Bytes{5, 28, 0x2A, 0x31, 0x4E, 0x4F, 0, 0, 5, 0, 7, 8, 2, 0}));
    EXPECT_THROW(checkFields({"B:H11"}), std::runtime_error);
}

TEST_F(TableScriptTest, WaitsForAPlayerWhileTimePasses) {
    TableScript script(world_, "t.txt", std::istringstream("table 1\nawait 1\nsend 101 B:$1\n"),
                       [](const std::string&) {});
    // Only started, not run, since run would end with an error when nobody answers. A thousand
    // seconds may pass and the script still waits.
    script.start();
    world_.advance(1000);
    EXPECT_FALSE(script.done());
    ZOzWriter tile;
    tile.writeByte(3);
    GameSocketBase::getInstance().gameSocketMgr()->sendSocketData(100, 1, tile);
    // The script goes on only as time moves, so a moment must pass before its last line puts down
    // W3.
    world_.advance(0.1);
    EXPECT_TRUE(script.done());
    EXPECT_EQ(world_.scene.find("Sea")->get<MahjongSeaController>()->tiles().back().name, "W3");
}

TEST_F(TableScriptTest, NamesTheWrongLineBeforeAnythingIsPlayed) {
    const std::pair<std::string, std::string> cases[] = {
        {"dance", "expected a command, not \"dance\""},
        {"wait", "expected wait SECONDS"},
        {"wait nan", "expected wait SECONDS"},
        {"tips now", "expected tips"},
        {"send 101 B:5 B:256", "expected a field like B:5,0 or S32:TEXT, not \"B:256\""},
        {"send 101 B:", "expected a field like B:5,0 or S32:TEXT, not \"B:\""},
        {"send 101 Q:1", "expected a field like B:5,0 or S32:TEXT, not \"Q:1\""},
        {"send x B:5", "expected send MESSAGE FIELDS"},
        {"self 1001x", "expected self USER"},
        {"table 2", "no game has a table of kind 2"},
        {"replay 1 nowhere", "no game has a replay of kind 1"},
    };
    for (const auto& [line, expected] : cases) {
        // "t.txt:3: " has nine characters. Only the beginning is compared, as a message may go on
        // after it.
        EXPECT_EQ(errorOf("table 1\n\n" + line + "\n").substr(0, 9 + expected.size()),
                  "t.txt:3: " + expected);
        // No panel means that even the valid first line wasn't played: the whole text is checked
        // beforehand.
        EXPECT_EQ(ScriptSceneManager::getInstance().panel(), nullptr);
    }
    // Which buttons exist is known only once the table stands, so this error comes while playing.
    EXPECT_EQ(errorOf("table 1\nclick Nowhere\n"),
              "t.txt:2: there is no button or toggle Nowhere, but: UI/Ready");
    EXPECT_THROW(TableScript(world_, "nowhere.txt", [](const std::string&) {}), ScriptError);
}

// Leaves two round files in a fresh folder, one with a header only and one with more behind it.
// The list that names them is up to each test.
class RecordFolderTest : public testing::Test {
  protected:
    RecordFolderTest() {
        std::filesystem::create_directories(folder_);
        ZOzWriter writer;
        WriteRecordHeader(writer, {});
        write("first", std::string(writer.bytes().begin(), writer.bytes().end()));
        write("second", std::string(writer.bytes().begin(), writer.bytes().end()) + "more");
    }
    ~RecordFolderTest() override { std::filesystem::remove_all(folder_); }

    // Binary, so that no byte of a record is changed. The stream closes at the end of the
    // statement, and the file is complete for the reader.
    void write(const std::string& name, const std::string& text) const {
        std::ofstream(folder_ / name, std::ios::binary) << text;
    }

    // Named after the running test, so tests don't meet in one folder.
    const std::filesystem::path folder_ =
        testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name();
};

TEST_F(RecordFolderTest, ListsTheLatestRoundFirstAndGivesOutItsFilesOnly) {
    // The list has the oldest round first, but the record counts from 1 with the newest, so
    // "second" is number 1.
    write("rounds.txt", "first 1001:-3 1002:3\nsecond 1001:8 1002:-8\n");
    const RecordFolder folder(folder_);
    const auto record = folder.playRecord();
    ASSERT_EQ(record->recordList.size(), 2);
    EXPECT_EQ(record->recordList[1].replaycode, "second");
    EXPECT_EQ(record->recordList[2].scoreDatas.at(1001), -3);
    EXPECT_TRUE(record->pConverData.atEnd());
    EXPECT_TRUE(folder.file("second"));
    EXPECT_FALSE(folder.file("rounds.txt"));
}

TEST_F(RecordFolderTest, RefusesWrongLists) {
    for (const std::string list :
         {"", "first 1001\n", "first 1001:x\n", "./first\n", "third\n", "rounds.txt\n"}) {
        write("rounds.txt", list);
        EXPECT_THROW(RecordFolder{folder_}, std::runtime_error) << list;
    }
}

}  // namespace

}  // namespace tables
