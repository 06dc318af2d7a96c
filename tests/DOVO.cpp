/*
 * Checks which tiles complete a hand and at what factor, then how a live table words the
 * settlement. The first test asks the hand logic directly. The second sends one round's end after
 * another to the same table, so the text must be written anew each time.
 */
#include "Common/GameKindDefine.h"
#include "Games/DOVO/DEZADOHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::DOVO {

namespace {

TEST(DOVO, winsByTripletsOneSuitAndSevenPairs) {
    WinTable<DEZADOHuLogic> table;
    // A row gives the hand, the melds laid down and the waits by name and factor. The last hand
    // takes W5 as 222 333 444 55, all triplets, for 6. With W6 it needs the run 456 and gets 2.
    table.expect({
        {"1111223344556c", {}, "清大七对 12: W6, 清一色 2: W2 W3 W5"},
        {"1122334455667c", {}, "清七小对 7: W7, 清一色 2: W1 W4"},
        {"1111d 4444d 7777b 9d", {}, "三七大对 24: B9"},
        {"44c 22d 667788b 555z", {}, "大七对 8: ZH, 平胡 1: W4 B2"},
        {"1122334455667z", {}, "七小对 2: BA"},
        {"111z 222z 333z 44z 55z", {}, "碰碰胡 2: NO ZH"},
        {"123456789c 1234z", {}, ""},
        {"3344556677d", {{WIK_AN_GANG, 20}}, "平胡 1: B3 B4 B6 B7"},
        {"1122334455c", {{WIK_LEFT, 8, 8, 0}}, "清一色 2: W1 W2 W4 W5"},
        // Triplets only where no run is needed.
        {"2223334445c", {{WIK_PENG, 1, 1, 0}}, "清一色 2: W2 W3 W4, 清碰 6: W5, 清一色 2: W6"},
    });
}

// The own user sits on chair 1.
class DOVOTable : public testing::Test, protected Client {
  protected:
    DOVOTable() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        openTable(ZERU_GAME_KIND_ID, 4);
        receive(100, "B:3,5 W:0,0 B:0,0 B:1,2,3,4,5,6,7,8,9,10,10,28,28,0 B:83,15,10");
        world.advance(5);
    }
};

TEST_F(DOVOTable, theSettlementTellsHowAHandWasWon) {
    const auto end = [](const std::string& rights, const std::string& discarder, const std::string& scores,
                        const std::string& how) {
        // The rights and scores go by chair. Discarder 65535 means a self-drawn win, and the last
        // of the six bytes is the chair that pays for all, or 255. Seen from chair 1, chair 0 is
        // 下家, 2 is 上家 and 3 is 对家.
        return "B:0*60 I:" + rights + " W:" + discarder + " B:5 B:0*84 I:0*4 I:" + scores +
               " I:0*4 B:" + how + " B:0*117";
    };
    const struct {
        std::string end;
        std::string expected;
    } cases[]{
        {end("0,16,0,0", "65535", "-6,18,-6,-6", "1,0,0,0,1,255"), "海底捞月\t\t 4倍 三家\n清碰 6倍 三家\n"},
        {end("0,3,0,0", "2", "0,2,-2,0", "0,1,1,0,0,255"),
         "海底炮\t\t 2倍 上家\n点炮\t\t 3倍 上家\n清一色 2倍 上家\n"},
        {end("0,0,0,256", "65535", "0,-48,0,48", "0,0,0,0,1,1"),
         "杠上开花包杠 2倍 对家\n双七大对 16倍 对家\n"},
        // Winners of the same kind come first.
        {end("1,0,2,2", "1", "1,-5,2,2", "0,0,0,0,0,255"),
         "一炮多响\t\t 3倍 三家\n清一色 2倍 上家、对家\n平胡 1倍 下家\n"},
        {end("1,0,2,0", "1", "1,-3,2,0", "0,0,0,1,0,255"),
         "杠上炮\t\t 2倍 下家、上家\n一炮双响\t\t 3倍 下家、上家\n平胡 1倍 下家\n清一色 2倍 上家\n"},
        {end("1,0,0,0", "2", "1,0,-1,0", "0,0,0,0,0,255"), ""},
        // Kongs change the scores of those, too, who don't pay.
        {end("1,0,0,0", "2", "3,-1,-2,0", "0,0,0,0,0,255"), ""},
        {end("1,0,0,0", "65535", "9,1,0,-10", "0,0,0,0,1,3"), ""},
        {end("0*4", "65535", "3,-3,0,0", "0,0,0,0,0,255"), "流局 0倍 无\n"},
    };
    for (const auto& [record, expected] : cases) {
        // The text is empty where the own user neither wins nor pays, even if his score has
        // changed.
        receive(106, record);
        EXPECT_EQ(settlementLines({"Text1", "Text3"}), expected);
    }
}

}  // namespace

}  // namespace tables::DOVO
