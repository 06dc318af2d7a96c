/*
 * Plays whole recorded rounds and single situations of a two-player table and checks the tiles,
 * buttons, labels and messages that follow. The recorded ones go through a script whose output
 * must contain the expected lines in order. The others start from a fixture that stops in the own
 * first turn, with fourteen tiles in hand and one of them fit for declaring. From there a test
 * alternates discards and draws, since the table takes its state from these messages.
 */
#include <sstream>

#include "Common/GameKindDefine.h"
#include "Games/ERQSMJ/ERQSMJGame.h"
#include "Games/Mahjong/DODALogic.h"
#include "Samples.h"

namespace tables::ERQSMJ {

namespace {

TEST(ERQSMJ, aRoomIsPlayedWithFlowersAndADeclaredHand) {
    expectInOrder(play("erqsmj-room.txt"),
                  {
                      // Both flowers are laid aside, and the one that came for them.
                      "seat 0 hand W1 W2 W3 W4 W5 W6 W8 W9 EA EA NO ZH ZH, drawn BA",
                      "1/Hua_Ico1/Hua shown \"3\" at 11,0",
                      "3/Hua_Ico3/Hua shown \"1\" at 11,0",
                      "SurplusCardNum shown \"41\" at -576,321",
                      // A flower that is drawn shows before what follows it.
                      "seat 0 hand W1 W2 W3 W4 W5 W6 W8 W9 EA EA NO ZH ZH, drawn H_D, discards BA",
                      "seat 0 hand W1 W2 W3 W4 W5 W6 W8 W9 EA EA NO ZH ZH, drawn ZH, discards BA",
                      "Cancel2 shown at 501,-186",
                      "Ting shown at 301,-186",
                      "11.10 sent 11 00 00 02 0d",
                      "tips W7 x13 4",
                      // After the reconnect the covered hand takes no touch.
                      "seat 0 hand W1 W2 W3 W4 W5 W6 W8 W9 EA EA ZH ZH ZH, drawn WE, discards BA NO",
                      "SurplusCardNum shown \"35\" at -576,321",
                      "18.12 sent 3 80 07",
                      "UI_Settlement hidden at 0,0",
                      "UI_Settlement shown at 0,0",
                      "UI_Settlement/frame_03/1/totalScore shown \"+13\" at 135,0",
                      "UI_Over/frame_03/1/totalScore shown \"+1\" at 70,-248",
                      // Both players stand in the middle.
                      "UI_Over/frame_03/2 shown \"panel\" at 171,10",
                  });
}

TEST(ERQSMJ, inAGoldRoomAnAnswerEndsAutomaticPlay) {
    // Automatic play is switched on at 8.70 s. The answer at 10.70 s must first send the message
    // that ends it, then the answer itself, both at the same moment.
    expectInOrder(play("erqsmj-gold.txt"),
                  {
                      "0.00 session sendRequestReadyRoom",
                      "Lbl_Room shown \"二人初级场  底分:10万\" at -580,375",
                      "8.70 sent 4 01",
                      "10.70 sent 4 00",
                      "10.70 sent 3 08 0a",
                      "SurplusCardNum shown \"40\" at -576,321",
                      "seat 0 hand W1 W1 W3 W4 W5 W7 W8 ZH ZH ZH, drawn BA, melds EA.EA.EA, discards NO W1",
                      "SurplusCardNum shown \"39\" at -576,321",
                      // The tickets come before the settlement.
                      "UI_Settlement hidden at 0,0",
                      "UI_Settlement shown at 0,0",
                      "UI_Settlement/frame_03/1/totalScore shown \"+100.0万\" at 135,0",
                  });
}

TEST(ERQSMJ, whoSharesTheCostSeesTheOwnShareAndTheRequestTellsAll) {
    const std::string page = "Create_ERQSMJ/PanelBg1/";
    const auto longest = page + "ModeBg1/Mode4";
    // The label is read before and after the choice to share: 100 becomes 50 for each of two. The
    // request must still carry 100, not the share.
    std::istringstream script("self 1001\npanel 1220\nshow " + longest + "/Label\nclick " + page +
                              "ModeBg4/Mode2\nshow " + longest + "/Label\nclick " + longest + "\nclick " +
                              page + "CreateRoom\n");
    expectInOrder(play("page", std::move(script)),
                  {
                      longest + "/Label shown \"200局(         100)\" at 24,0",
                      longest + "/Label shown \"200局(         50)\" at 24,0",
                      "0.00 request createWXOpenRoom 1220 100 2 136 5 200 0",
                  });
}

TEST(ERQSMJ, aFanIsNamedByItsLowestBit) {
    // 0x03 has bits 1 and 2 and is named by 1; 0x0C has 4 and 8 and is named by 4. The top bit has
    // no name, though as an int it makes the value negative.
    EXPECT_EQ(GetFanXingName(0x03), "自摸");
    EXPECT_EQ(GetFanXingName(0x0C), "天胡");
    EXPECT_EQ(GetFanXingName(0x40000000), "字一色");
    EXPECT_EQ(GetFanXingName(0), "");
    EXPECT_EQ(GetFanXingName(static_cast<int>(0x80000000)), "");
}

// The own user sits on chair 1, and chair 0 deals.
class ERQSMJTable : public testing::Test, protected Client {
  protected:
    // Deals chair 1 thirteen tiles, lets chair 0 discard SO and draws NO. Without NO the hand is
    // 123 456 89, a pair of EA and three ZH, so it waits for W7.
    ERQSMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 8};
        openTable(ERQSMJ_GAME_KIND_ID, 2);
        receive(100, "B:3,5 W:0,0 B:0 B:W1,W2,W3,W4,W5,W6,W8,W9,EA,EA,ZH,ZH,ZH,0 B:46,15,10 B:0*234");
        world.advance(5);
        receive(101, "W:0 B:SO");
        draw("NO");
    }
    void draw(const std::string& tile) {
        receive(102, "B:" + tile + ",0 W:1 T:0");
        world.advance(1);
        // Drops what was recorded so far, so that a test sees just what its own steps send.
        heard();
    }
    static DODALogic& table() { return static_cast<DODALogic&>(game()); }
    // Goes by the place and not by visibility: a button at x 1000 or beyond counts as put away.
    static bool offered(const std::string& button) { return at(button).localPosition.x < 1000; }
};

TEST_F(ERQSMJTable, anyDiscardEndsTheChoiceOfTheDeclaringTile) {
    click("Ting");
    EXPECT_TRUE(offered("Cancel2"));
    // Without W1 the hand waits for nothing. The tile goes out as a plain discard, and the choice
    // is over all the same.
    table().OnMahjongDoubleClick(1);
    EXPECT_EQ(heard("sent"), (Lines{"sent 1 01"}));
    EXPECT_FALSE(offered("Cancel2"));

    receive(101, "W:1 B:W1");
    draw("W1");
    click("Ting");
    // Here the server reports the discard and no tile was touched. If the choice stayed open, the
    // next tile would go out as a declaration instead of the plain message expected below.
    receive(101, "W:1 B:NO");
    EXPECT_FALSE(offered("Cancel2"));
    draw("SO");
    table().OnMahjongDoubleClick(14);
    EXPECT_EQ(heard("sent"), (Lines{"sent 1 0b"}));
}

TEST_F(ERQSMJTable, whatTheHandWaitsForIsToldBetweenTheOwnTurns) {
    receive(101, "W:1 B:NO");
    world.advance(1);
    EXPECT_TRUE(shown("game_Hint"));
    // In the own turn the hand has fourteen tiles and the wait depends on the discard, so the hint
    // goes.
    draw("W1");
    EXPECT_FALSE(shown("game_Hint"));
}

TEST_F(ERQSMJTable, arrowsPointAtNothingThatCantBeTouched) {
    EXPECT_TRUE(shown("TingHuArrows/14"));
    // Automatic play locks the hand, so the arrow over the drawn NO must go and come back with the
    // user's control.
    receive(107, "T:1 W:1");  // auto-play
    EXPECT_FALSE(shown("TingHuArrows/14"));
    receive(107, "T:0 W:1");
    EXPECT_TRUE(shown("TingHuArrows/14"));
    click("Ting");
    table().OnMahjongDoubleClick(14);
    receive(101, "W:1 B:NO");
    // The server accepts the declaration and the hand is covered from now on. W9 in slot 8 is the
    // twin of the one just drawn, and neither may get an arrow.
    receive(115, "W:1 T:1");
    draw("W9");  // another stands in the covered hand
    EXPECT_FALSE(shown("TingHuArrows/8") || shown("TingHuArrows/14"));
    EXPECT_FALSE(shown("Text_Anim_UILabel"));
}

TEST_F(ERQSMJTable, theDealersMarkGoesWithARoundThatEndedOffline) {
    EXPECT_TRUE(shown("3/Zhuang"));
    data.gameStatus = 0;
    // An empty reader is enough, since a scene without a round has nothing to tell. The mark must
    // go by the status alone.
    ZOzReader nothing;
    game().onFrameGameSceneCallback(nothing);
    EXPECT_FALSE(shown("3/Zhuang"));
}

TEST_F(ERQSMJTable, aRefusalOpensTheHandAndAsksNoMoreInTheRound) {
    click("Ting");
    table().OnMahjongDoubleClick(14);
    EXPECT_EQ(heard("sent"), (Lines{"sent 11 01 00 02 0d"}));
    receive(101, "W:1 B:NO");
    // The server refuses. The tiles must be free again, so the next double click sends a plain
    // discard.
    receive(115, "W:1 T:0");
    draw("SO");
    table().OnMahjongDoubleClick(14);
    EXPECT_EQ(heard("sent"), (Lines{"sent 1 0b"}));
    receive(101, "W:1 B:SO");
    draw("SO");
    // Throwing SO would leave the same wait as before, so only the refusal can keep the button
    // away.
    EXPECT_FALSE(offered("Ting"));
}

TEST_F(ERQSMJTable, aFlowerCountsThoughTheRoundEndsAtOnce) {
    receive(101, "W:1 B:NO");
    receive(114, "W:0 B:ZH,1");
    // No time passes between the flower and the end. The count must not depend on an animation
    // that the end cuts short.
    receive(106, "B:0*800");
    EXPECT_EQ(text("3/Hua_Ico3/Hua"), "1");
}

TEST_F(ERQSMJTable, theOwnWinningHandIsLaidAsTheServerTellsIt) {
    receive(101, "W:1 B:NO");
    receive(101, "W:0 B:W7");
    // The server tells three BA where the dealt hand had ZH, and its word counts. With W7 sorted
    // in at index 6, the three BA stand at 11 to 13, which is what the next lines compare.
    receive(106,
            "B:13,13 B:0*14 B:W1,W2,W3,W4,W5,W6,W8,W9,EA,EA,BA,BA,BA,0 I:0,131072 W:0 B:W7 B:0*42 I:0,0 "
            "L:-1,1 L:0*2 T:0 L:0*2 B:0*652");
    world.advance(1.5);
    EXPECT_EQ(table().cbCardData()[13], table().cbCardData()[11]);
    EXPECT_EQ(table().tileName(table().cbCardData()[13]), "BA");
}

TEST_F(ERQSMJTable, whoWinsSharesTellsHowMany) {
    game().onGoldRoom([](GoldCallbacks& part) { part.onUpdateSharesCallback(0, 50000, 2, 150, 800000); });
    // Looks for the amount inside the text, so the words around it may change.
    EXPECT_NE(text("3/chat/Text").find("0.5股权"), std::string::npos);
}

}  // namespace

}  // namespace tables::ERQSMJ
