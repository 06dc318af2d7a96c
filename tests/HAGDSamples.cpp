/*
 * Plays two sample files, a card room's and a gold room's, and checks that the listed lines for
 * things shown, sent and asked of the session turn up in the given order.
 */
#include "Samples.h"

namespace tables {

namespace {

TEST(HAGDSamples, ThePrivateRoomHasTributeLevelsAndAReconnect) {
    // In "sent 4 01 00 00 1a" the 01 is the tribute's step, 00 00 the chair with its low byte
    // first, and 1a the card C10, its suit in the high digit.
    expectInOrder(
        play("hagd-room.txt"),
        {"Lbl_Room shown \"房间号:5417\" at -600,375", "Lbl_Round shown \"局数:6/8\" at -600,348",
         "2.52 sent 4 01 00 00 1a", "UI_Settlement/Room/Win/Text shown \"升三级\" at 260,70",
         "36.68 sent 4 02 00 00 06", "seat 0 hand 3:SJ.HJ.CJ.DJ 5:SK.HK.HK.CK.CK.DK.DK 11:S6.H6.H6.C6.C6",
         "seat 3 cards 13, played S2 H2 C2 D2", "UI_Settlement/Room/Win/Text shown \"升一级\" at 260,70",
         "UI_Over/frame/Win/Score shown \"+2\" at 130,0", "UI_Over/frame/Lose/Score shown \"-2\" at 130,0",
         "119.07 session backToMainMenu"});
}

TEST(HAGDSamples, TheGoldRoomGoesOnAfterAutoPlayAndALostConnection) {
    expectInOrder(play("hagd-gold.txt"),
                  {"Lbl_Room shown \"掼蛋初级场 底分:10万\" at -580,375", "8.18 sent 13 01",
                   "TrusteePanel shown \"shade\" at 0,-394.5", "TrusteePanel hidden \"shade\" at 0,-394.5",
                   "seat 0 hand 1:JOKER.JOKER 2:joker.joker 8:C10.D10 9:S9", "30.10 sent 2 04 42 42 41 41",
                   "UI_Settlement shown at 0,0", "Lbl_point shown \"积分: 2000\" at -600,348",
                   "51.55 session sendReadyMsg"});
}

}  // namespace

}  // namespace tables
