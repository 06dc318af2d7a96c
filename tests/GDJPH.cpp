/*
 * Checks how one mahjong game values hands, sounds its wind effect and words its settlement. The
 * first test asks the hand logic alone. The others use a fixture that opens a table and starts a
 * round in its constructor, so each test begins with the dealing done and sends further messages
 * to the same client. Cases within a test share that table and follow one another on it. What the
 * client did is read back from its log of sounds and sent messages, or from the settlement's text
 * fields.
 */
#include "Common/GameKindDefine.h"
#include "Games/GDJPH/GDJPHMJHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::GDJPH {

namespace {

TEST(GDJPH, namesTheBestOfAHandsPatterns) {
    const std::vector<WeaveItem> kongs{
        {WIK_AN_GANG, 1}, {WIK_BU_GANG, 12}, {WIK_BU_GANG, 22}, {WIK_BU_GANG, 28}};
    WinTable<GDJPHMJHuLogic> table;
    // Where several patterns fit, the one with the highest multiple is named: 1122334455667c with
    // W7 is also seven pairs, worth 2, but counts as 清一色 for 16. The winning tile can decide as
    // well: 111z 222z 333z 44z 55d is worth 32 with B5, where NO stays a pair, and 64 with NO,
    // which makes the fourth triplet. A run of winds among the melds keeps an all-honours hand at
    // 混一色.
    table.expect({
        {"123c 456d 789b 55d 23b", {}, "平胡 2: T1 T4"},
        {"123c 456d 111z 55d 23b", {}, "鸡胡 1: T1 T4"},
        {"111c 555d 99b 11z", {peng(3)}, "碰碰胡 4: T9 EA"},
        {"123c 456c 11z 22c", {peng(9)}, "混一色 4: W2 EA"},
        {"111c 555c 33c 11z", {peng(9)}, "混碰 16: W3 EA"},
        {"1222345556789c", {}, "清一色 16: W2 W5"},
        {"111c 555c 33c 77c", {peng(9)}, "清碰 32: W3 W7"},
        // Honours and terminals.
        {"111z 222z 333z 44z 55d", {}, "小四喜 32: B5, 大四喜 64: NO"},
        {"555z 666z 77z 123c 55d", {}, "小三元 32: B5, 大三元 64: BA"},
        {"55z 123c 55d 234b", {peng(33)}, "鸡胡 1: B5 ZH"},
        {"111c 999d 11b 11z", {peng(9)}, "混幺九 32: T1 EA"},
        {"111c 999d 11b 99b", {peng(9)}, "清幺九 64: T1 T9"},
        {"111z 222z 55z 66z", {peng(34)}, "字一色 64: ZH FA"},
        {"111z 222z 444z 5z", {{WIK_LEFT, 28}}, "混一色 4: ZH"},
        // Of the whole hand.
        {"5d", kongs, "十八罗汉 64: B5"},
        {"1112345678999c", {}, "九莲宝灯 64: W1 W2 W3 W4 W5 W6 W7 W8 W9"},
        {"19c 19d 19b 1234567z", {}, "十三幺 64: W1 W9 B1 B9 T1 T9 EA SO WE NO ZH FA BA"},
        {"19c 19d 19b 1134567z", {}, "十三幺 64: SO"},
        {"1133c 4499d 55b 11z 5z", {}, "小七对 2: ZH"},
        {"1122334455667c", {}, "清一色 16: W7 W1 W4"},
    });
}

// The own user sits on chair 1.
class GDJPHTable : public testing::Test, protected Client {
  protected:
    GDJPHTable() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        openTable(GDJPH_GAME_KIND_ID, 4);
        // The last byte is the wind of the round, counted from 0 for EA, so 3 is NO, tile 31.
        receive(100, "B:3,5 W:0,0 B:0,0 B:1,2,3,4,5,6,7,8,9,10,10,28,28,0 B:83,15,10,3");
        world.advance(5);
    }
};

TEST_F(GDJPHTable, theWindBlowsForPengsOfTheRoundsAndTheOwnWind) {
    // Seat winds run against the chair numbers: chair 0 has EA, chair 2 WE and chair 1 NO. A
    // triplet or kong sounds once for each wind it matches, so tile 31 gives two on chair 1 and
    // one on chair 2. A run, code 1, gives none.
    const struct {
        int operate;
        std::string meld;
        int blows;
    } cases[]{
        {1, "B:8,31", 2},  // the north's round, and seat
        {2, "B:16,31", 1}, {2, "B:64,30", 1}, {0, "B:8,28", 1}, {0, "B:8,29", 0}, {1, "B:1,31", 0},
    };
    for (const auto& [chair, meld, blows] : cases) {
        // Empties the log, so that the count below covers this meld alone.
        heard();
        receive(105, "W:" + std::to_string(chair) + ",3 " + meld);
        EXPECT_EQ(count("sound eff_guafeng"), blows) << chair << " " << meld;
    }
}

// The server then names nobody as the one who is to answer.
TEST_F(GDJPHTable, anOwnKongOfferedAfterAReconnectIsAnsweredAsOne) {
    data.gameStatus = 101;
    // Chair 1 has a peng of 28 and holds the fourth copy, so the kong is its own. The answer
    // carries the code 0x40 and the tile 0x1c, which is 28. The final 3 restores the wind of the
    // round, without which chair 2's peng of 31 would be silent.
    auto scene = body(
        "W:0,65535 B:0,70 T:0*4 W:65535 B:0 B:0*244 B:11 B:1,2,3,4,5,6,7,8,9,10,28,0*3 B:0*5 "
        "B:0*20 B:8,28,28 W:0 B:0*15 B:0*40 B:0*36 B:15,10 W:0*4 I:0*4 B:0,64,0,0 B:3");
    game().onFrameGameSceneCallback(scene);
    EXPECT_FALSE(scene.overrun());
    heard();
    click("Gang");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 40 1c"});
    heard();
    receive(105, "W:2,3 B:8,31");
    EXPECT_EQ(count("sound eff_guafeng"), 1);
}

TEST_F(GDJPHTable, whoWatchesHasNoScore) {
    // Without a chair of its own the client has no side to tell the result from, so even a round
    // with two winners leaves the lines empty.
    data.setSelfChair(INVALID_CHAIR);
    receive(106, "B:0*60 I:2,0,1,0 W:1 B:5 B:0*84 I:3,-5,2,0 I:0*4 B:0,0,0,255 B:255*12 B:0,255 B:0*12");
    EXPECT_EQ(settlementLines(), "");
}

TEST_F(GDJPHTable, theSettlementTellsWhoPaysForWhat) {
    // The field of liable chairs has three bytes for each winner, so chair 1's start at index 3. A
    // 0 there lets chair 0 pay for 十二张落地, and a 0 at index 5 for 大三元落地. 255 names nobody.
    const auto end = [](const std::string& rights, const std::string& discarder, const std::string& scores,
                        const std::string& how, const std::string& liable, const std::string& extras) {
        return "B:0*60 I:" + rights + " W:" + discarder + " B:5 B:0*84 I:" + scores + " I:0*4 B:" + how +
               " B:" + liable + " B:0 B:" + extras;
    };
    const std::string none = "255*12";
    const std::string plain = "0,0,0,255";
    const std::string bare = "255,0*12";
    // The own chair is 1, with chair 0 as 下家, chair 2 as 上家 and chair 3 as 对家. When one discard
    // serves two winners, their scores 6 and 3 become two lines of -6 and -3. Kongs can turn a
    // total round: a winner left with -1 still reads +2, and a discarder left with +1 still reads
    // -3. Without any rights the round is a draw, whatever the scores say.
    const struct {
        std::string end;
        std::string expected;
    } cases[]{
        {end("0,2,0,0", "65535", "-9,27,-9,-9", plain, none, bare),
         "自摸\t\t\t[平胡] 2倍 +9分 三家\n自摸翻倍 2倍  本家\n"},
        {end("0,1,0,0", "2", "0,2,-2,0", plain, none, bare), "点炮\t\t\t[鸡胡] 1倍 +2分 上家\n"},
        // The winner's dragons, its own and the round's wind, up to the highest multiple.
        {end("0,0,0,4", "65535", "-5,-5,-5,15", plain, none, "3,0,0,0,1,0,0,0,1,0,0,0,1"),
         "自摸\t\t\t[碰碰胡] 4倍 -5分 对家\n三元刻 2倍[爆胡]  对家\n风位刻 2倍[爆胡]  对家\n风圈刻 "
         "2倍[爆胡]  对家\n"},
        {end("0,48,0,0", "0", "-17,17,0,0", "0,1,0,255", none, "1,0,1,0,0,0,2,0,0,0*4"),
         "抢杠胡\t\t\t[混碰] 16倍 +17分 下家\n"},
        // Who gave the melds pays alone.
        {end("0,2,0,0", "65535", "-9,9,0,0", "1,0,0,255", "255*3,0,255,0,255*6", bare),
         "大三元落地·十二张落地·海底捞月\t\t\t[平胡] 2倍 +9分 三家\n自摸翻倍 2倍  本家\n"},
        {end("0,2,0,0", "65535", "-9,9,0,0", plain, "255*3,0,255*8", bare),
         "十二张落地\t[平胡] 2倍 +9分 三家\n自摸翻倍 2倍  本家\n"},
        {end("2,0,0,0", "65535", "9,-9,0,0", "0,0,1,1", none, bare),
         "杠上开花包杠\t[平胡] 2倍 -3分 下家\n自摸翻倍 2倍  下家\n"},
        // Several winners of one discard.
        {end("4,0,2,0", "1", "6,-9,3,0", plain, none, bare),
         "一炮双响\t\t\t[碰碰胡] 4倍 -6分 下家\n一炮双响\t\t\t[平胡] 2倍 -3分 上家\n"},
        // Kongs change the scores, but not who has won and who pays.
        {end("2,1,0,0", "2", "6,-1,-5,0", plain, none, bare), "一炮双响\t\t\t[鸡胡] 1倍 +2分 上家\n"},
        {end("2,0,0,0", "2", "3,-1,-2,0", plain, none, bare), ""},
        {end("2,0,1,0", "3", "6,-1,3,-8", plain, none, bare), ""},
        {end("0,0,0,2", "1", "-3,1,-1,3", plain, none, bare), "点炮\t\t\t[平胡] 2倍 -3分 对家\n"},
        {end("2,0,0,0", "65535", "9,-1,0,-8", "0,0,1,3", none, bare), ""},
        {end("2,0,1,0", "3", "6,2,3,-11", plain, none, bare), ""},
        {end("1,2,4,0", "3", "2,3,5,-10", plain, none, "1,0,1,0,0,0*4,0,0,0,0"),
         "一炮多响\t\t\t[平胡] 2倍 +3分 对家\n风位刻 2倍  本家\n风圈刻 2倍  本家\n"},
        {end("2,0,0,0", "2", "3,0,-3,0", plain, none, bare), ""},
        {end("0*4", "65535", "3,-3,0,0", plain, none, bare), "流局 0倍 0分 无\n"},
    };
    for (const auto& [record, expected] : cases) {
        receive(106, record);
        EXPECT_EQ(settlementLines({"Text1", "Text2", "Text3"}), expected);
    }
}

}  // namespace

}  // namespace tables::GDJPH
