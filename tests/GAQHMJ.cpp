/*
 * Checks one mahjong game from its rules up to its screen. Two tests ask the hand logic and the
 * naming of wins directly, one plays a recorded room to its result, and the last drives the table
 * from a replay. Between them, the fixture's tests feed a client with server messages and then
 * look at its widgets and text. A message is a string of typed numbers read in sequence, so the
 * order and width of its fields must be kept. Time is moved on with world.advance, and a check on
 * a delay depends on the advances before it.
 */
#include "Common/GameKindDefine.h"
#include "Games/GAQHMJ/GAQHMJHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::GAQHMJ {

namespace {

TEST(GAQHMJ, winsByColourAndPattern) {
    // A meld takes the place of three tiles, kongs included: two kongs leave 13 - 6 = 7 tiles in
    // hand, four pengs leave one. An empty result means that no tile wins.
    const std::vector<WeaveItem> pengs{peng(1), peng(3), peng(7), peng(9)};
    const std::vector<WeaveItem> kongs{{WIK_AN_GANG, 1}, {WIK_BU_GANG, 12}};
    WinTable<GAQHMJHuLogic> table;
    // Winds and dragons form runs here: with EA, 123z 1122z divides into 123z 111z 22z, and with
    // ZH, 555z 666z 7z into 567z 555z 66z. The name can depend on the winning tile. 1234567893345c
    // with W3 keeps W1 to W9 whole beside 345 33, but with W9 it divides into 123 345 345 678 99
    // and falls from 16 to 8.
    table.expect({
        // More suits than one: triplets or seven pairs.
        {"123c 456d 789b 111z 5z", {}, ""},
        {"111c 555d 999b 111z 5z", {}, "乱星 4: ZH"},
        {"555d 99b 11z", kongs, "乱星 4: T9 EA"},
        {"5d", pengs, "乱星 4: B5"},
        {"1133c 44d 55b 66b 777c", {}, "乱太空 8: W7"},
        {"1133c 44d 55b 66b 77c 5z", {}, "小七对 4: ZH"},
        // One suit, with honours or without, or honours alone.
        {"5c", pengs, "清星 16: W5"},
        {"1122334455667c", {}, "清一色小七对 16: W7, 清一色 8: W1 W4"},
        {"123c 456c 123z 1122z", {}, "混一色 2: EA SO WE NO"},
        {"1111c 3333c 4444c 1z", {}, "混太太太空 64: EA"},
        {"123z 555z 666z 7z", {peng(28)}, "字一色 16: ZH FA BA"},
        {"111z 222z 333z 5566z", {}, "字星 32: ZH FA"},
        // Straights.
        {"123456789c 55c 11z", {}, "混龙 8: W5 EA"},
        {"1234567893345c", {}, "清龙 16: W3 W6, 清一色 8: W9"},
    });
}

TEST(GAQHMJ, namesAWinByItsRights) {
    // Flags have to be read together: 0x0a, which is 0x08 and 0x02, is 混一色, while 0x02 alone reads
    // 清一色 in the settlement cases below. 0x01 by itself has no name.
    const struct {
        int first, second;
        std::string name;
    } cases[]{
        {0x09, 0x04, "混星全求人"}, {0x22, 0, "清一色小七对"},
        {0x40, 0, "乱太空"},        {0x84, 0, "字太太空"},
        {0, 0x02, "乱太太太空"},    {0x04, 0x08, "清龙"},
        {0x18, 0x08, "混龙"},       {0x10, 0, "乱星"},
        {0x0a, 0, "混一色"},        {0x01, 0, ""},
    };
    for (const auto& [first, second, name] : cases) {
        EXPECT_EQ(getHuData(first, second), name);
    }
}

TEST(GAQHMJ, aRoundIsPlayedToTheRoomsResult) {
    // The tile sent at 3.25 s is 0x1f, or 31, the NO just drawn. The last number of a tip is what
    // the own hand leaves of four copies: three W1 leave 1, one W2 leaves 3.
    expectInOrder(play("gaqhmj-room.txt"),
                  {
                      // The first draw comes 3.1 s after the start.
                      "seat 0 hand W1 W1 W1 W2 W3 W4 W5 W6 W7 W8 W9 W9 W9, drawn NO",
                      "3.25 sent 1 1f",
                      "tips W1 x32 1, W2 x16 3, W3 x16 3, W4 x16 3, W5 x16 3, W6 x16 3, W7 x16 3, W8 x16 3, "
                      "W9 x32 1",
                      "seat 3 hand back back back back back back back back back back, drawn back, "
                      "melds T7.T7.T7.T7",
                      "seat 2 hand back back back back back back back back back back, drawn back, "
                      "melds back.back.back.back",
                      "Hu shown at 336,-156",
                      "7.25 sent 3 80 05",
                      "UI_Settlement/frame_03/1/totalScore shown \"14\" at 135,0",
                      "UI_Over/frame_03/1/totalScore shown \"+8\" at 70,-248",
                      "UI_Over/frame_03/1/Panel/Grid/Left4/Text shown \"+14\" at 140,0",
                  });
}

// The own user sits on chair 0 and deals.
class GAQHMJTable : public testing::Test, protected Client {
  protected:
    GAQHMJTable() {
        // Set before open(), so that a test can still replace the user or the room's rules first.
        data.roomData = RoomData{.wTotalPlayNum = 4};
        data.selfUserID = 10;
    }

    void open() {
        openTable(GAQHMJ_GAME_KIND_ID, 4);
        receive(100, "B:3,5 W:0,1 B:0 B:1,2,3,4,5,6,7,8,9,10,10,10,34,0 B:84,15,10");
        world.advance(5);
    }
    static MahjongTable& table() { return *MahjongTable::getInstance(); }
};

// The end of a round: rights, discarder, scores, kongs, scores of the wins.
std::string gameEnd(const std::string& rights, const std::string& discarder, const std::string& scores,
                    const std::string& kongs, const std::string& wins) {
    // The rights are eight bytes: the first flags of the four chairs, then their second flags. The
    // kongs must fill 352 bytes, or the scores behind them shift. One kong takes 22 (a byte, two
    // words, a byte, four ints), so two are followed by 308 zeros.
    return "B:0*4 B:0*56 B:" + rights + " W:" + discarder + " B:5 I:" + scores + " I:0*4 B:0*84 I:0*4 B:0 " +
           kongs + " I:" + wins;
}

TEST_F(GAQHMJTable, theSettlementTellsTheOwnScoreInLines) {
    const std::string none = "B:0*352";
    // Chair 3 is 下家 and chair 1 is 上家. A self-draw of 48 costs the own seat 16, and a discard with
    // two winners is split by their own scores, 32 and 8. In the last case the own seat has no
    // part in the win, so just the kongs are told.
    const struct {
        std::string end;
        std::string expected;
    } cases[]{
        {gameEnd("3,0*3,0*4", "65535", "48,-16,-16,-16", none, "48,0,0,0"), "自摸(清一色.庄家) +48 三家\n"},
        {gameEnd("3,0*3,0*4", "65535", "48000,-16000,-16000,-16000", none, "48000,0,0,0"),
         "自摸(清一色.庄家) +48000 三家\n"},
        {gameEnd("0,2,255,0,0,0,255,2", "0", "-40,8,0,32", none, "0,8,0,32"),
         "点炮(乱太太太空) -32 下家\n点炮(清一色) -8 上家\n"},
        {gameEnd("0,0,16,0,0*4", "65535", "-16,-16,48,-16", none, "0,0,48,0"), "被自摸(乱星) -16 对家\n"},
        {gameEnd("0,2,0*6", "2", "2,6,-8,0", "B:1 W:0,2 B:2 I:6,-2,-2,-2 B:2 W:3,3 B:1 I:0*4 B:0*308",
                 "0,8,0,0"),
         "直杠 +6 三家\n被补杠 -1 下家\n"},
    };
    for (const auto& [end, expected] : cases) {
        open();
        receive(106, end);
        EXPECT_EQ(settlementLines(), expected);
        world.advance(2.4);
        // The discarder 65535 is no seat and means a self-draw. The settlement then opens within
        // 2.6 s of the message, and within 3.6 s after a discard.
        const bool zimo = !table().isSeat(table().gameEndData->wPointGunUser);
        EXPECT_FALSE(shown("UI_Settlement"));
        world.advance(zimo ? 0.2 : 1.2);
        EXPECT_TRUE(shown("UI_Settlement"));
    }
}

TEST_F(GAQHMJTable, aSpectatorIsOfferedNothingAndReadsTheLinesOfTheSeatAtTheBottom) {
    // This id has no chair, so the client takes the view of chair 0 without its buttons: Peng
    // stays beyond x 1000.
    data.selfUserID = 99;
    open();
    receive(104, "W:1 B:8,6");
    EXPECT_GT(at("Peng").localPosition.x, 1000);
    receive(106, gameEnd("0,2,0*6", "0", "-8,8,0,0", "B:0*352", "0,8,0,0"));
    EXPECT_EQ(settlementLines(), "点炮(清一色) -8 上家\n");
}

TEST_F(GAQHMJTable, aRoomRuleHidesTheDealer) {
    for (const std::uint32_t rules : {0u, 0x40u}) {
        data.roomData->dwGameSet = rules;
        open();
        EXPECT_EQ(at("1/Zhuang").activeSelf(), rules == 0);
    }
}

TEST_F(GAQHMJTable, chiIsNeverOfferedButShown) {
    open();
    receive(104, "W:1 B:1,6");
    EXPECT_EQ(at("Cancel").localPosition, (Vector3{500, -156, -40}));
    EXPECT_FALSE(widgetAt("Chi"));
    // The tile sent with code 1 is the last of the run, so 6 gives W4 W5 W6.
    receive(105, "W:2,1 B:1,6");
    EXPECT_EQ(table().handAt(2).melds().back().tiles, (std::vector<std::string>{"W4", "W5", "W6"}));
}

TEST_F(GAQHMJTable, aRestoredKongIsHiddenWhereItsTileIs) {
    open();
    data.gameStatus = 101;
    // Both kongs have the code 32. Chair 2's has tile 0 and stays face down, while chair 3's has
    // 25, which is T7, and lies open.
    auto scene = body(
        "W:0,1 B:80 T:0*4 W:65535 B:0,0*4,0*240 B:13 B:1,2,3,4,5,6,7,8,9,10,10,10,34,0 B:0 B:0*4 "
        "B:0*40 B:32,0,0 W:2 B:0*15 B:32,25,25 W:3 B:0*15 B:0*36 B:15,10");
    EXPECT_EQ(scene.size(), 394u);
    table().onFrameGameSceneCallback(scene);
    EXPECT_TRUE(table().handAt(2).melds().at(0).faceDown());
    EXPECT_EQ(table().handAt(3).melds().at(0).tiles.front(), "T7");
    EXPECT_FALSE(table().handAt(3).melds().at(0).faceDown());
}

TEST(GAQHMJReplay, showsPassesAndDealsQuickly) {
    const SampleRecords rounds("gaqhmj-rounds.txt", "start B:3,5 W:0,0 hands B:84,15,10\n",
                               "item 205 B:1,0,5,0\n");
    Client client;
    client.openReplay(GAQHMJ_GAME_KIND_ID, rounds.records, rounds.records->playRecord());
    const auto passes = [] { return Client::at("UITeXiao_Guo").get<Animation>()->playing() != ""; };
    const auto& neighbour = MahjongTable::getInstance()->handAt(1);
    client.world.advance(2.5);
    EXPECT_FALSE(neighbour.faceUp);
    client.world.advance(4.5);
    EXPECT_TRUE(neighbour.faceUp);
    // One tile fewer than the 84 given at the start of the record.
    EXPECT_EQ(client.text("SurplusCardNum"), "83");
    EXPECT_FALSE(passes());
    client.world.advance(0.2);
    EXPECT_TRUE(passes());
}

}  // namespace

}  // namespace tables::GAQHMJ
