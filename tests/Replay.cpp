/*
 * Runs replays in simulated time and compares labels, seats, sounds and tips at exact moments. The
 * fixture holds the sample's records, and Table opens a replay of them as soon as it is made, so
 * that a test just advances the world and clicks. Some tests put a failing or late connection or a
 * cut file in the way. The last ones turn to the writer of such records and check, with refusal,
 * which descriptions it rejects and in what words.
 */
#include <fstream>

#include "Common/GameKindDefine.h"
#include "Samples.h"

namespace tables {

namespace {

constexpr auto settlement = "UI_Settlement";
constexpr auto settlementNext = "UI_Settlement/frame_03/Next";
constexpr auto previous = "UI_RePlay/Previous";
constexpr auto play = "UI_RePlay/Play";
constexpr auto next = "UI_RePlay/Next";

class Replay : public testing::Test, protected SampleRecords {
  protected:
    // googletest makes the fixture anew for each test, and the records with it.
    Replay() : SampleRecords("doda-rounds.txt") {}
};

class Table : public Client {
  public:
    explicit Table(const std::shared_ptr<const RecordFolder>& records)
        : Table(records, records->playRecord()) {}
    Table(const std::shared_ptr<const RecordFolder>& records, const std::shared_ptr<PlayRecord>& playRecord) {
        openReplay(DODA_GAME_KIND_ID, records, playRecord);
    }

    // All that a round puts on the table.
    std::string seen() const {
        std::string all;
        for (int view = 0; view < 4; ++view) {
            all += seatText(view) + "\n" + text(std::to_string(view + 1) + "/Score") + "\n";
        }
        for (const auto* part : {"Lbl_Round", "SurplusCardNum", "Jing1", "UI_CardEffect", "MJTai/Cube",
                                 "StartGame", "MaJiang_JianTou", settlement}) {
            // A hidden part adds nothing, so a part that wrongly stays open makes the text longer
            // and a comparison fail.
            all += shown(part) ? widgetText(part) + "\n" : "";
        }
        return all;
    }
};

TEST_F(Replay, PlaysARoundFromTheDealToTheSettlement) {
    Table table(records);
    // Until the round's file is read the label gives the place among the 3 recorded rounds, after
    // that the round among the 8 of the room.
    EXPECT_EQ(table.text("Lbl_Round"), "局数:1/3");
    table.world.advance(0.1);
    EXPECT_EQ(table.text("Lbl_Round"), "局数:1/8");
    EXPECT_EQ(table.text("Lbl_Room"), "房号:815");

    // The start takes 22 s, every other item 2 s.
    table.world.advance(21.99);
    // The clock stands at 22.09 s, and the start counts from 0.1 s. Moments are checked 0.01 s
    // before they are due and again when they are, which pins them from both sides.
    EXPECT_EQ(seatText(0), "seat 0 hand W1 W1 W7 W8 W9 B3 B5 B9 T3 T9 EA EA SO, drawn WE");
    EXPECT_EQ(seatText(1), "seat 1 hand W6 W6 W6 B7 B8 T2 T5 T8 T9 T9 EA WE FA");
    table.world.advance(0.01);
    EXPECT_EQ(table.said.back(), "sound g_9tiao");
    table.world.advance(1.99);
    EXPECT_EQ(table.count("sound peng"), 0);
    table.world.advance(0.01);
    EXPECT_EQ(table.count("sound peng"), 1);
    EXPECT_EQ(seatText(1), "seat 1 hand W6 W6 W6 B7 B8 T2 T5 T8 EA WE FA, melds T9.T9.T9");

    // The end is the 26th item; a win on a discard takes 6.5 s to its settlement.
    table.world.advance(2 * 24 - 0.01);
    // The clock stands at 72.09 s. The peng was the 2nd item after the start, at 24.1 s, and the
    // 26th follows 24 steps of 2 s later, at 72.1 s. The settlement is then due at 78.6 s.
    EXPECT_EQ(table.count("sound g_hupai"), 0);
    table.world.advance(0.01);
    EXPECT_EQ(table.count("sound g_hupai"), 1);
    table.world.advance(6.49);
    EXPECT_FALSE(table.shown(settlement));
    table.world.advance(0.01);
    EXPECT_TRUE(table.shown(settlement));
    EXPECT_EQ(table.text("UI_Settlement/frame_03/1/totalScore"), "-10");
    EXPECT_EQ(table.text("1/Score"), "-10");

    table.click(settlementNext);
    table.world.advance(0.1);
    EXPECT_FALSE(table.shown(settlement));
    EXPECT_EQ(table.text("Lbl_Round"), "局数:2/8");
    EXPECT_EQ(table.text("1/Score"), "-10");
}

TEST_F(Replay, StepsThroughTheRoundsAndStopsAtBothEnds) {
    constexpr auto firstTip = "tip \"已经是第一局的战绩。\"";
    constexpr auto lastTip = "tip \"战绩已全部回放完毕，返回主菜单。\"";
    constexpr auto failure = "tip \"获取战绩回放失败，请检查网络或稍后再试。\"";
    Table table(records);
    const auto clickAndWait = [&table](const char* button) {
        table.click(button);
        table.world.advance(0.2);
        return table.text("Lbl_Round");
    };
    EXPECT_EQ(clickAndWait(next), "局数:2/8");

    // Paused, the round's file waits for play, with its place in the list and the scores before it.
    clickAndWait(play);
    EXPECT_EQ(clickAndWait(next), "局数:3/3");
    EXPECT_EQ(table.text("1/Score"), "-29");
    EXPECT_EQ(clickAndWait(play), "局数:3/8");

    // Round 3 is the last one recorded, so the step ends in a tip and the label falls back to the
    // place in the list.
    EXPECT_EQ(clickAndWait(next), "局数:3/3");
    EXPECT_EQ(table.count(lastTip), 1);
    clickAndWait("UITip/Cancel");
    clickAndWait(play);

    // While a file is on its way the last press counts.
    table.click(previous);
    table.click(previous);
    // From round 3 the presses lead to 2, to 1 and to 2 again. A round started by a press that was
    // passed over would add to the count of sounds below.
    EXPECT_EQ(clickAndWait(next), "局数:2/8");
    EXPECT_EQ(table.count("sound duijukaishi"), 4);

    ScriptConnection::current().records = nullptr;
    clickAndWait(previous);
    EXPECT_EQ(table.count(failure), 1);
    clickAndWait("UITip/OK");
    ScriptConnection::current().records = records;
    // Round 1 shows that the failed step didn't move the place: it is still round 2 that this
    // press leaves.
    EXPECT_EQ(clickAndWait(previous), "局数:1/8");
    EXPECT_EQ(clickAndWait(previous), "局数:1/3");
    EXPECT_EQ(table.count(firstTip), 1);
}

TEST_F(Replay, AStepLeavesNothingOfTheRoundBehind) {
    const auto secondRound = [this](double seconds) {
        Table table(records);
        table.world.advance(seconds);
        table.click(next);
        std::string seen;
        // These are waits, not times: the table is looked at 0.2, 1.2, 9.2 and 39.2 s after the
        // step.
        for (const double moment : {0.2, 1.0, 8.0, 30.0}) {
            table.world.advance(moment);
            seen += table.seen();
        }
        return seen;
    };
    // Here the first round is left before it had any time, so it can have put nothing on the way;
    // this is the measure for the others.
    const auto expected = secondRound(0);
    // During the first dice, the deal, the comparison, play, the kong's scores, the win and its comparison,
    // and over the open settlement.
    for (const double seconds : {0.7, 4.5, 9.0, 30.0, 62.5, 72.2, 76.0, 79.0}) {
        EXPECT_EQ(secondRound(seconds), expected) << "left after " << seconds << " s";
    }
}

// The kind of these games doesn't tell the room.
TEST(GoldReplay, namesItsRoomAndBaseScore) {
    const std::pair<int, const char*> games[]{{GYZJMJ_GAME_KIND_ID, "gyzjmj-rounds.txt"},
                                              {FZMJ_GAME_KIND_ID, "fzmj-rounds.txt"},
                                              {AHHFMJ_GAME_KIND_ID, "ahhfmj-rounds.txt"}};
    for (const auto& [kind, rounds] : games) {
        const SampleRecords sample(rounds, "roomset=4", "\nroom gold=初级场");
        const auto record = sample.records->playRecord();
        // The label counts in 万, which is 10000, so 100000 is shown as 10.0万.
        record->goldenServerInfo = {"初级场", 100000};
        Client client;
        client.openReplay(kind, sample.records, record);
        client.world.advance(12);
        EXPECT_EQ(client.text("Lbl_Room"), "初级场  底分:10.0万") << rounds;
        EXPECT_FALSE(client.shown("Lbl_Round")) << rounds;
        EXPECT_FALSE(client.shown("Lbl_point")) << rounds;
    }
}

// Answers nothing by itself: it keeps the callbacks, so that the test can reply when and in what
// order it likes, and notes the files asked for.
class LateConnection : public Connection {
  public:
    std::vector<OnReply> replies;
    std::vector<std::string> files;

  private:
    void request(const std::string&, const std::vector<std::string>&, OnReply onReply) override {
        replies.push_back(onReply);
    }
    void download(const std::string& url, OnFile) override { files.push_back(url); }
};

TEST_F(Replay, ALateReplyIsntTakenForTheNext) {
    Table table(records);
    auto& web = static_cast<LateConnection&>(table.world.set<Connection>(std::make_unique<LateConnection>()));
    table.click(next);
    table.world.advance(20);  // given up
    table.click(previous);
    table.world.advance(0);
    // The first request was given up, so its reply has to be dropped although another request is
    // waiting. The two replies name different files to tell which one was taken.
    web.replies.at(0)({true, "round2"});
    web.replies.at(1)({true, "round1"});
    table.world.advance(0);
    EXPECT_EQ(web.files, std::vector<std::string>{"round1"});
}

// The file ends within the round's end, which is not shown by half.
TEST_F(Replay, AnItemThatIsCutOffIsNotShown) {
    auto playRecord = records->playRecord();
    Bytes file = records->file("round1").value();
    file.resize(file.size() - 1);
    // The cut file needs a reader of its own, and the header is read off it before the replay goes
    // on to the items.
    playRecord->pConverData = ZOzReader(std::move(file));
    ReadRecordHeader(playRecord->pConverData);
    Table table(records, playRecord);
    // Longer than the uncut round needs, whose settlement opens at 78.6 s.
    table.world.advance(90);
    EXPECT_EQ(table.count("tip \"获取战绩回放失败，请检查网络或稍后再试。\""), 1);
    EXPECT_EQ(table.count("sound g_hupai"), 0);
    EXPECT_FALSE(table.shown(settlement));
}

TEST(ReplayedStart, TellsWhatTheTableLeavesOfIt) {
    const SampleRecords rounds("gaqhmj-rounds.txt", "hands B:84,15,10", " B:1");
    Client client;
    client.openReplay(GAQHMJ_GAME_KIND_ID, rounds.records, rounds.records->playRecord());
    client.world.advance(1);
    EXPECT_EQ(client.count("start 65 of 66 bytes read"), 1);
}

// What is said against the last line.
std::string refusal(const std::string& rounds) {
    const auto folder = testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name();
    const auto description = folder + ".txt";
    std::ofstream(description) << rounds << '\n';
    // Stays if the writer accepts the round. No case expects it, so the test fails then.
    std::string what = "none";
    try {
        writeRecords(description, folder);
    } catch (const ScriptError& error) {
        what = error.what();
        // Keeps what follows the last colon with a space after it. A text with B:5,0 in it has no
        // space there and stays whole.
        what.erase(0, what.rfind(": ") + 2);
    }
    // A refusal has to leave no folder behind. The description is removed too, as the cases of one
    // test share both names.
    EXPECT_FALSE(std::filesystem::exists(folder));
    std::filesystem::remove(description);
    return what;
}

TEST(RecordWriter, RefusesARoundThatCantBePlayed) {
    // Chair 0 has 14 tiles and so the first discard, chair 1 has 13. The four W1 are all with
    // chair 0, so one more anywhere is the fifth.
    const std::string head =
        "kind 740\n"
        "room number=815\n"
        "user id=1 chair=0\n"
        "user id=2 chair=1\n"
        "round 1 -1\n"
        "hand 0 W1 W1 W1 W1 W2 W3 W4 B1 B2 B3 T1 T2 T3 EA\n"
        "hand 1 EA EA W5 W6 W7 W8 W9 B1 B1 T5 T6 T7 T8\n";
    // The lines are put after the head. Scores of 3 and -1 add up to 2, and 256 is one more than a
    // byte holds.
    const std::pair<std::string, std::string> cases[] = {
        {"0 discard SO", "there are too few SO in the hand"},
        {"0 draw W5", "chair 0 has to discard first"},
        {"1 discard EA", "it isn't the turn of chair 1"},
        {"0 gang W1 tail W1", "this would be the fifth W1"},
        {"0 gang W2", "there are too few W2 in the hand"},
        {"0 discard W4 1 peng", "expected 0 draw W5 discard EA, or tail W5, chi W4 W6, peng, gang W5"},
        {"0 discard W4\n1 chi W5 W7", "the last discard and these tiles are no sequence"},
        {"0 discard EA\n1 draw B1 discard B1 peng", "there is no discard to claim"},
        {"0 discard B1\n1 draw W5 peng", "there is no discard to claim"},
        {"score 3 -1", "the scores don't add up to 0"},
        {"end B:256", "expected a field like B:5,0 or S32:TEXT, not \"B:256\""},
        {"hand 1 W1 SO", "this would be the fifth W1"},
        {"hand 1 SO,SO", "expected hand CHAIR and its tiles, a drawn one last"},
        {"hand 1 $1-", "expected hand CHAIR and its tiles, a drawn one last"},
        {"user id=3 chair=2\nhand 2 SO", "the room and its users come before their rounds"},
    };
    for (const auto& [lines, expected] : cases) {
        EXPECT_EQ(refusal(head + lines), expected) << lines;
    }
}

TEST(RecordWriter, RefusesCardsThatCantBePlayed) {
    // The hands have 17 cards each, 51 together, which leaves S7 and the two jokers for the
    // bottom. Chair 1 is the one that bids yes, so it gets them and leads.
    const std::string head =
        "kind 560\n"
        "room number=815\n"
        "user id=1 chair=0\n"
        "user id=2 chair=1\n"
        "user id=3 chair=2\n"
        "round\n"
        "hand 0 D3 C3 H3 S3 D4 C4 H4 S4 D5 C5 H5 S5 D6 C6 H6 S6 D7\n"
        "hand 1 D8 C8 H8 S8 D9 C9 H9 S9 D10 C10 H10 S10 DJ CJ HJ SJ C7\n"
        "hand 2 DQ CQ HQ SQ DK CK HK SK DA CA HA SA D2 C2 H2 S2 H7\n"
        "bids 0 no 1 yes 2 no\n";
    // Chair 1 has C7 and also S7 from the bottom, so C7 S7 D8 is refused as a pair with an odd
    // card, not because one is lacking. D7 lies with chair 0.
    const std::pair<std::string, std::string> cases[] = {
        {"bottom D3 joker JOKER", "there is only one D3"},
        {"1 C7", "it isn't the turn of this chair"},
        {"bottom S7 joker JOKER\n0 D3", "it isn't the turn of this chair"},
        {"bottom S7 joker JOKER\n1 pass", "who leads can't pass"},
        {"bottom S7 joker JOKER\n1 D7", "the hand lacks some of these cards"},
        {"bottom S7 joker JOKER\n1 C7 S7 D8", "these cards can't be played now"},
        {"bottom S7 joker JOKER\n1 D8\n2 H7", "these cards can't be played now"},
        {"bottom S7 joker JOKER\n1 C7\nend", "nobody has played all cards"},
        {"bottom S7 joker JOKER\n1 W5", "expected 0 and the played cards, or pass"},
    };
    for (const auto& [lines, expected] : cases) {
        EXPECT_EQ(refusal(head + lines), expected) << lines;
    }
}

}  // namespace

}  // namespace tables
