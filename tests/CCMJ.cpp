/*
 * Checks CCMJ from the tiles that win to the lines of the settlement. One test asks the win logic
 * alone and one replays a recorded room; the rest share a fixture that opens a table, deals, and
 * feeds it numbered server messages written as text, in which 0*4 stands for four zeros. They then
 * compare what was sent or shown. Sent bytes are hexadecimal, so 14, B5 and 0e are the same tile.
 */
#include "Common/GameKindDefine.h"
#include "Games/CCMJ/CCMJHuLogic.h"
#include "Games/CCMJ/CCMJSets.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::CCMJ {

namespace {

// The first row shows one hand waiting on three tiles: W2 makes 222 and 234, W5 makes 222 and 345,
// and T9 makes 999 the triplet while two of the W2 become the pair. An empty result means that no
// tile wins.
TEST(CCMJ, winsWithThreeSuitsAndATriplet) {
    const WeaveItem chi{WIK_LEFT, 11, 11, 1};
    WinTable<CCMJHuLogic> table;
    table.hand.besides = {0, 0};
    table.expect({
        // Every tile that completes the hand, wherever its triplet is.
        {"22234c 555d 12399b", {}, "门清 2: W2 W5 T9"},
        {"23c 555d 123b 99b", {peng(1)}, "平胡 1: W1 W4"},
        // Two suits, or three with a set of ones or nines.
        {"23c 555d 12399d", {peng(1)}, ""},
        {"23c 555d 99d", {peng(1)}, "平胡 1: W1 W4", {YAO_GANG, 1}},
        {"23c 555d 99d", {peng(1)}, "", {XI_GANG, 1}},
        // No triplet, a pair of dragons in its place, or one that a pair becomes.
        {"23c 456d 234b 99b", {chi}, ""},
        {"23c 456d 234b 55z", {chi}, "平胡 1: W1 W4"},
        {"22c 456d 234b 99b", {chi}, "平胡 1: W2 T9"},
        // No one, nine or honour but the last tile.
        {"2355c 222d 234567b", {}, "门清 2: W1"},
        {"4555c 222d 234678b", {}, ""},
        // Equal groups alone.
        {"22c 555d 333b 99b", {peng(1)}, "飘胡 4: W2 T9"},
        {"2c", {peng(1), peng(12), peng(22), peng(23)}, "飘胡 4: W2"},
        {"2c", {peng(1), peng(12), peng(22), chi}, ""},
        // The only tile.
        {"13c 555d 123b 99b", {peng(1)}, "单砸，边胡 2: W2"},
        // Seven pairs.
        {"112233c 4455d 66b 7b", {}, "七小对 4: T7"},
        {"1111c 2233c 4455d 7b", {}, "七小对 4: T7"},
        {"112233c 4455d 66d 7d", {}, ""},
    });
}

TEST(CCMJ, aRoundIsPlayedToTheRoomsResult) {
    expectInOrder(
        play("ccmj-room.txt"),
        {
            // Two sets, the first of them chosen.
            "3.70 sent 3 08 00 04 08 00 20 21 22 00",
            "4.70 sent 3 08 00 01 01 00 01 0a 13 00",
            "seat 3 hand back back back back back back back back back back, drawn back, melds EA.SO.T1.NO",
            // An added tile, and a declared ting.
            "12.25 sent 3 10 00 13 00 00 00 00 00 00",
            "seat 0 hand W2 W3 B5 B5 B5 T9 T9, drawn EA, melds ZH.FA.BA W1.B1.T1 T1, discards NO",
            "13.30 sent 13 00 00 02 1c",
            "tips W1 x2 3, W4 x2 4",
            "seat 0 hand W2 W3 B5 B5 B5 T9 T9, melds ZH.FA.BA W1.B1.T1 T1, discards NO EA",
            "Jing1 shown \"B6\" at -675,278",
            "17.80 sent 3 00 01 04 00 00 00 00 00 00",
            "UI_Settlement/frame_03/1/totalScore shown \"21\" at 135,0",
            "UI_Over/frame_03/1/totalScore shown \"15\" at 70,-248",
        });
}

// The own user sits on chair 1, and deals.
class CCMJTable : public testing::Test, protected Client {
  protected:
    CCMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        openTable(CCMJ_GAME_KIND_ID, 4);
        receive(100, "B:3,5 W:1,1 W:0 B:1,1,1,1,5,10,14,14,19,28,29,30,31,33 B:83,15,10 B:0*34");
        world.advance(5);
        // Empties the log after the deal, so that a test hears only what it causes itself.
        heard();
    }
    static MahjongTable& table() { return *MahjongTable::getInstance(); }
    // Judged by place: an x of 1000 or more counts as not offered.
    static bool offered(const std::string& button) { return at(button).localPosition.x < 1000; }
};

// A choice sends back a row of message 114. The second row is empty and gets no option, so option
// 2 is row 03, with 04 from 1,2,4,8, 01 from 0,0,1,2 and its tiles 28,29,0,31 as 1c 1d 00 1f. The
// offer 72 is 8 for sets plus 64 for kongs, the 08 and 40 of the answers.
TEST_F(CCMJTable, everyKongAndSetOnOfferCanBeChosen) {
    // Three sets, the winds with the one of bamboos for the west, and a kong.
    receive(114, "B:3 B:1,10,19,0 B:0*4 B:28,29,0,31 B:0,33,0,0 B:0,0,1,2 B:1,2,4,8 B:1,1,0*3 B:0*4");
    const struct {
        int option;
        std::string sent;
    } cases[]{
        {1, "sent 3 08 00 01 01 00 01 0a 13 00"},
        {2, "sent 3 08 00 03 04 01 1c 1d 00 1f"},
        {3, "sent 3 08 00 04 08 02 00 21 00 00"},
        {4, "sent 3 40 00 01 00 00 00 00 00 00"},
    };
    for (const auto& [option, sent] : cases) {
        receive(104, "W:1 W:72 B:0");
        click("Gang");
        EXPECT_FALSE(shown("GangChosePanel/5"));
        click("GangChosePanel/" + std::to_string(option));
        EXPECT_EQ(heard("sent"), Lines{sent});
        EXPECT_FALSE(shown("GangChosePanel"));
    }
}

// The filled entry is the fourteenth: tile 28 and word 5 go out as 1c and 05 00. With no addition
// but a kong listed, the same offer of 16 is answered with 40; with neither, nothing is sent and
// the button stays.
TEST_F(CCMJTable, anAdditionMayLieAnywhereInTheList) {
    receive(116, "W:0*13,5 B:0*13,28 B:0*9");
    receive(104, "W:1 W:16 B:0");
    click("Gang");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 10 00 1c 05 00 00 00 00 00"});

    receive(116, "W:0*14 B:0*14 B:1,1,0*3 B:0*4");
    receive(104, "W:1 W:16 B:0");
    click("Gang");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 40 00 01 00 00 00 00 00 00"});

    receive(116, "W:0*14 B:0*14 B:0*9");
    receive(104, "W:1 W:16 B:0");
    click("Gang");
    EXPECT_EQ(heard("sent"), Lines{});
    EXPECT_TRUE(offered("Gang"));
}

// 544 is 512 plus 32. With the 32 present the same button answers 20 00 instead of 00 02.
TEST_F(CCMJTable, aPengOfATileInTheHandHasAClaimOfItsOwn) {
    receive(101, "W:1 B:33");
    receive(104, "W:0 W:512 B:14");
    click("Peng");
    receive(104, "W:0 W:544 B:14");
    click("Peng");
    EXPECT_EQ(heard("sent"),
              (Lines{"sent 3 00 02 0e 00 00 00 00 00 00", "sent 3 20 00 0e 00 00 00 00 00 00"}));
}

// The river's, or the hand's as long as its discard hasn't been told.
TEST_F(CCMJTable, aTakenTileGoesOnce) {
    const auto expectLeft = [this](int inHand, std::size_t inRiver) {
        receive(105, "W:2,1 W:512 B:14");
        EXPECT_EQ(table().handAt(2).melds().back().tiles, (std::vector<std::string>{"B5", "B5", "B5"}));
        EXPECT_EQ(std::ranges::count(table().cbCardData(), 14), inHand);
        EXPECT_EQ(std::ranges::count(table().cbCardData(), 0), 1);
        EXPECT_EQ(table().seaAt(1).tiles().size(), inRiver);
    };
    // Two B5 are dealt and one is discarded, so the claim empties the river and leaves one in the
    // hand. After the second discard a draw comes in between, and the claim then takes the hand's
    // last B5 and leaves the river's.
    receive(101, "W:1 B:14");
    expectLeft(1, 0);
    receive(102, "B:14 W:0,1 T:0");
    receive(101, "W:1 B:14");
    receive(102, "B:W2 W:0,1 T:0");
    expectLeft(0, 1);
}

TEST_F(CCMJTable, theTurnEndsWithTheFourWindsAndWithATakenTile) {
    const auto expectTurn = [this](bool own) {
        EXPECT_EQ(shown("Text_Anim_UILabel"), own);
        heard();
        game().OnMahjongDoubleClick(1);
        EXPECT_EQ(heard("sent").size(), own ? 1u : 0u);
    };
    receive(115, "W:1,1 B:4 B:EA,SO,WE,NO");
    expectTurn(false);
    receive(102, "B:W2 W:0,1 T:1");
    receive(105, "W:2,1 W:512 B:W5");
    expectTurn(false);
    receive(102, "B:W2 W:0,1 T:0");
    expectTurn(true);
}

TEST_F(CCMJTable, theSecondWordOfASetKeepsClearOfThePrompt) {
    receive(115, "W:1,1 B:9 B:W1,B1,T1,0");
    EXPECT_GT(at("UITeXiao_YaoGang").localPosition.y, at("UITeXiao_XiGang").localPosition.y);
}

TEST_F(CCMJTable, theSettlementListsWinsKongsAndSets) {
    const std::string hands = "B:0*4 B:0*56 ";
    const std::string melds = " B:0*4 B:0*96 ";
    const std::string noGangs = " B:0*564";
    const std::string noSets = " B:0*516";
    // Each chair has 141 bytes: a count, then 20 words, 20 bytes and 20 ints (1 + 40 + 20 + 80).
    // The leading 141 zeros skip chair 0, so the entries belong to chair 1. The sets work alike
    // with 129 bytes a chair and their count at the end.
    const std::string ownGangs = " B:0*141 B:2 W:65535,0,0*18 B:1,10,0*18 I:6,-2,0*18 B:0*282";
    const std::string ownSets = " B:0*129 W:2,0*15 B:2,0*15 I:-1,0*15 B:3,0*15 B:1 B:0*258";
    const struct {
        std::string end;
        std::string expected;
    } cases[]{
        {"I:0,1026,0,0 W:0 B:5" + melds + "I:0,3,0,0 L:-8,11,0,0 L:0*4 T:0" + ownGangs + ownSets,
         "被放炮(平胡) 8倍 下家\n暗大蛋 6倍 三家\n旋风杠(3次) -1倍 上家\n明蛋 -2倍 下家\n"},
        {"I:33,0,255,0 W:65535 B:5" + melds + "I:0*4 L:12,-4,-4,-4 L:0*4 T:0" + noGangs + noSets,
         "被自摸(飘胡) -4倍 下家\n"},
        // Two winners, and a win that doesn't concern the player.
        {"I:1026,0,1280,0 W:1 B:5" + melds + "I:0*4 L:3,-10,7,0 L:0*4 T:0" + noGangs + noSets,
         "放炮(平胡) -3倍 下家\n放炮(夹胡) -7倍 上家\n"},
        {"I:1026,0,0,0 W:2 B:5" + melds + "I:0*4 L:3,0,-3,0 L:0*4 T:0" + noGangs + noSets, ""},
        {"I:0*4 W:65535 B:0" + melds + "I:0*4 L:0*4 L:0*4 T:1" + ownGangs + ownSets, ""},
    };
    // What counts is the other side's score, not the player's total: the -10 of the third case is
    // told as -3 and -7, after the winners' 3 and 7.
    for (const auto& [end, expected] : cases) {
        receive(106, hands + end);
        EXPECT_EQ(settlementLines(), expected);
    }
}

}  // namespace

}  // namespace tables::CCMJ
