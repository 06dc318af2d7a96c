#include <gtest/gtest.h>

#include <algorithm>

#include "Samples.h"

namespace {

TEST(Rounds, AWholeRoomIsPlayedFromItsDoorToItsResult) {
    expectInOrder(
        play("doda-room.txt"),
        {
            "0.00 session sendRequestSitRoom 0",
            "0.00 session sendRequestReadyRoom",
            "1/StandBy shown \"准备\" at 80,22",

            // The first draw comes 7.1 s after the start.
            "SurplusCardNum shown \"84\" at -576,321",
            "7.10 vibrate",
            "SurplusCardNum shown \"83\" at -576,321",
            "seat 0 hand W2 W2 W2 W2 W6 W6 B4 B4 T7 T7 T7 EA EA, drawn NO",
            // Concealed kong, peng, kong on a discard, fourth tile for the peng.
            "7.10 sent 3 20 02",
            "seat 0 hand W6 W6 B4 B4 T7 T7 T7 EA EA NO, drawn SO, melds W2.W2.W2.W2",
            "7.15 sent 1 1d",
            "11.15 sent 3 08 0d",
            "seat 0 hand W6 W6 T7 T7 T7 EA EA NO, melds W2.W2.W2.W2 B4.B4.B4, discards SO",
            "11.27 sent 1 1f",
            "seat 0 hand T7 T7 T7 EA EA, raised EA, melds W2.W2.W2.W2 B4.B4.B4 W6.W6.W6, discards SO NO",
            "tips B8 x2 4, B9 x2 4, EA x2 2",
            "17.80 sent 1 1c",
            "19.80 sent 3 40 19",
            "20.80 sent 3 40 0d",
            "seat 0 hand EA, drawn WE, melds W2.W2.W2.W2 B4.B4.B4.B4 W6.W6.W6 T7.T7.T7.T7, "
            "discards SO NO EA",
            // The settlement of a win on a discard opens after 6.5 s.
            "26.83 sent 3 80 1c",
            "UI_Settlement hidden at 0,0",
            "UI_Settlement shown at 0,0",
            "UI_Settlement/frame_03/1/totalScore shown \"+20\" at 135,0",
            "seat 3 discards W9 ZH ZH, open B8 B9 W3 W5 W7 B2 B5 T1 T4 T6 NO BA BA",
            "33.33 session sendReadyMsg",

            // With a third comparison the first draw comes after 10.1 s.
            "SurplusCardNum shown \"84\" at -576,321",
            "43.43 vibrate",
            "SurplusCardNum shown \"83\" at -576,321",
            "seat 0 hand BA W3 W4 W6 W7 B2 B3 B4 T5 T5 T6 T7 SO, drawn NO",
            "47.55 sent 3 00 17",
            "seat 1 hand back back back back back back back back back back, drawn back, "
            "melds back.back.back.back",
            "49.55 sent 3 04 05",
            "seat 0 hand BA W6 W7 B2 B3 B4 T5 T5 T6 T7 SO, melds W3.W4.W5",
            "tips W5 x1 3, W8 x1 4, T5 x1 1, T8 x1 4, FA x1 4, BA x1 3",
            // The settlement of a self-drawn win opens after 5.5 s, and the room's result behind it.
            "56.58 sent 3 80 08",
            "UI_Settlement hidden at 0,0",
            "UI_Settlement shown at 0,0",
            "UI_Over hidden at 0,0",
            "UI_Over shown at 0,0",
            "UI_Over/frame_03/1/totalScore shown \"+26\" at 70,-248",
            "62.08 session backToMainMenu",
        });
}

TEST(Rounds, ALostConnectionChangesNothing) {
    auto lines = play("doda-reconnect.txt");
    constexpr int shown = 6;
    const auto before = std::find(lines.begin(), lines.end(),
                                  "seat 0 hand W2 W3 W4 T2 T2 T2 T8 T8 WE FA, drawn W7, melds B5.B6.B7, "
                                  "discards EA");
    ASSERT_GE(lines.end() - before, 2 * shown);
    EXPECT_EQ(Lines(before, before + shown), Lines(before + shown, before + 2 * shown));
    expectInOrder(lines, {
                             "25.15 sent 1 07",
                             "Peng shown at 301,-186",
                             "32.15 sent 3 08 1a",
                             "seat 0 hand W2 W3 W4 T2 T2 T2 WE FA, melds B5.B6.B7 T8.T8.T8, discards EA W7",
                             "tips B1 x1 4, B2 x1 4, WE x1 3",
                             "39.20 sent 3 80 1e",
                             "UI_Settlement shown at 0,0",
                         });
}

}  // namespace
