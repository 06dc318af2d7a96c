/*
 * Checks what a table of the long-card game shows and sends once it has been brought to a known
 * state. A scene message put together from a few fields is read over whatever the table held,
 * recorded rounds are played back, and a scripted room runs through to the final scores. Time
 * passes in steps the tests choose, and heard() drops the log up to that point so that later
 * messages stand alone.
 */
#include "HMCPTableTest.h"
#include "Samples.h"

namespace tables::HMCP {

namespace {

// The table after a lost connection

class HMCPRestore : public HMCPTableTest {
  protected:
    explicit HMCPRestore(std::uint32_t rules = 0x21) : HMCPTableTest(rules) { data.gameStatus = 101; }

    // An own hand of 19 cards beside a peng of the own chair.
    struct Scene {
        // Chairs, not views: the player sits on chair 1, chair 0 appears in view 2 and chair 2 in
        // view 1.
        int dealer = 0;
        int current = INVALID_CHAIR;
        std::string hand = "W2,W3,W4,W5,W5,W6,B2,B2,B2,B3,B4,B5,T1,T4,T4,T4,T5,T6,T7,0*4";
        // A tile number: W1 to W9 are 1 to 9, B1 to B9 are 10 to 18, T1 to T9 are 19 to 27.
        int drawn = 0;
        // Action code for the own chair: 8 brings up Peng, 4 the jiang cards, 0 nothing.
        int offered = 0;
        int phase = 2;
        std::string xiCards = "0,2,0";
        bool chosen = true;  // whether the player has said to buy the deal or not
        bool tianTing = false;
        std::string gangs = "B:0*9";
        // Three rows of 58 places, one for each chair, so 0*174 is a table without discards.
        std::string discards = "W9,B9,0*56 B:RED,0*57 B:W5,0*57";
    };
    void restore(const Scene& scene) {
        auto reader = body("W:" + std::to_string(scene.dealer) + "," + std::to_string(scene.current) +
                           " B:30 T:0*3 W:2 B:W5 B:2,1,1 B:" + scene.discards + " B:20 B:" + scene.hand +
                           " B:" + std::to_string(scene.drawn) +
                           " B:0,1,0 B:0*40 B:8,W1,W1 W:0 B:0*35 B:0*40 B:" + std::to_string(scene.phase) +
                           " B:" + scene.xiCards + " B:0*5 B:W5,T9 T:" + std::to_string(scene.chosen) +
                           " T:0,1,0 T:0," + std::to_string(scene.tianTing) + ",0 B:15,10 W:0*3 I:0*3 B:0," +
                           std::to_string(scene.offered) + ",0 " + scene.gangs);
        game().onFrameGameSceneCallback(reader);
        // Stopping exactly at the end shows that the callback reads as much as the message holds;
        // a field of another width would shift all that follow.
        EXPECT_TRUE(reader.atEnd());
        EXPECT_FALSE(reader.overrun());
        heard();
    }
};

TEST_F(HMCPRestore, ShowsTheTableAsItStood) {
    deal(0, waitingHand);
    start(0, waitingHand);  // the deal that was lost
    // deal() allows four seconds for dealing, so steps of the lost deal can still be pending when
    // the scene arrives; the five seconds after it let them come due.
    world.advance(0.1);
    restore({.current = 0});
    world.advance(5);
    EXPECT_EQ(seat(0),
              "seat 0 hand W2 W3 W4 W5 W5 W6 B2 B2 B2 B3 B4 B5 T1 T4 T4 T4 T5 T6 T7, melds W1.W1.W1, "
              "discards RED, xi 2");
    EXPECT_EQ(seat(2), "seat 2 discards W9 B9");
    EXPECT_EQ(seat(1), "seat 1 discards W5");
    EXPECT_EQ(text("3/CardNum/Text"), "19");
    EXPECT_EQ(text("2/CardNum/Text"), "23");
    EXPECT_TRUE(shown("2/Zhuang") && shown("3/MaiZhuang"));
    EXPECT_EQ(text("JiFenBan/LeftCard"), "30");
}

TEST_F(HMCPRestore, FindsTheDrawnCard) {
    struct {
        const char* hand;
        int drawn;
        const char* shown;
    } constexpr cases[]{{"W2,W3,T1,W3,T2,0*18", 3, "hand W2 W3 T1 T2, drawn W3"},
                        {"W2,W3,T1,W4,T2,0*18", 5, "hand W2 W3 W4 T1, drawn T2"},    // the hand lacks it
                        {"W2,W3,T1,W4,T2,0*18", 31, "hand W2 W3 W4 T1, drawn T2"}};  // none was drawn
    // 5 is W5, so nothing in the second hand matches; its last card, T2, then stands apart as the
    // drawn one.
    for (const auto& [hand, drawn, result] : cases) {
        restore({.current = 1, .hand = hand, .drawn = drawn});
        EXPECT_NE(seat(0).find(result), std::string::npos) << seat(0);
        tap(23);
        EXPECT_TRUE(shown("ChuPai"));
    }
}

TEST_F(HMCPRestore, OffersWhatWasPending) {
    restore({.offered = 8});
    click("Peng");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 08 05"});
    restore({.offered = 255});
    EXPECT_FALSE(offered("Cancel"));
    // B2 from the list and the jiang card W5 are both possible, so Gang opens a panel instead of
    // sending.
    restore({.current = 1, .offered = 4, .gangs = "B:1 B:B2,0*7 B:16"});
    click("Gang");
    EXPECT_TRUE(shown("GangChosePanel/2"));  // the first jiang card is the other one
    click("GangChosePanel/2");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 04 05"});
    restore({.current = 1, .hand = "W2,W3,T1,W3,T2,0*18", .drawn = 3, .tianTing = true});
    world.advance(1.1);
    EXPECT_EQ(heard("sent"), Lines{"sent 1 03"});
}

// Action 4 doesn't say which of W5 and T9 is meant, so the one held twice decides: W5 T9 T9 sends
// 1b, which is 27 or T9. If both are held twice, W5 comes first.
TEST_F(HMCPRestore, TheHandTellsWhichJiangCardsAreMeant) {
    struct {
        const char* hand;
        const char* sent;
    } constexpr cases[]{{"W5,W5,T9,0*20", "sent 3 04 05"},
                        {"W5,T9,T9,0*20", "sent 3 04 1b"},
                        {"W5,W5,T9,T9,0*19", "sent 3 04 05"}};
    for (const auto& [hand, sent] : cases) {
        restore({.hand = hand, .offered = 4});
        click("Gang");
        EXPECT_EQ(heard("sent"), Lines{sent});
    }
}

TEST_F(HMCPRestore, TianTingLeavesTheDealersFirstDiscardToHim) {
    restore(
        {.dealer = 1, .current = 1, .hand = dealersHand, .drawn = 28, .tianTing = true, .discards = "0*174"});
    // Longer than the 1.1 seconds within which tian ting discards by itself elsewhere, so silence
    // here means that the dealer may still choose.
    world.advance(2);
    EXPECT_EQ(heard("sent"), Lines{});
    tap(5);
    EXPECT_TRUE(shown("ChuPai"));
}

// While the jiang cards are asked about it is nobody's turn.
TEST_F(HMCPRestore, DealerKeepsTheFirstTurn) {
    restore({.dealer = 1, .hand = dealersHand, .offered = 4, .discards = "0*174"});
    tap(5);
    EXPECT_FALSE(shown("ChuPai"));
    click("Cancel");
    EXPECT_TRUE(shown("ChuPai"));

    restore({.dealer = 1, .hand = dealersHand, .discards = "0*174"});  // another one is asked
    tap(5);
    EXPECT_FALSE(shown("ChuPai") || shown("YourTurn"));
    // The client can't see another player's answer; this message, naming chair 1, ends the wait.
    receive(112, "W:1");
    EXPECT_TRUE(shown("ChuPai"));
}

TEST_F(HMCPRestore, ClearsARoundThatEndedMeanwhile) {
    deal(0, waitingHand);
    data.gameStatus = 0;
    // Status 0 clears the table without a scene, so an empty reader will do.
    ZOzReader nothing;
    game().onFrameGameSceneCallback(nothing);
    EXPECT_EQ(seat(0), "seat 0 empty");
}

class HMCPRestoreSoldDeal : public HMCPRestore {
  protected:
    HMCPRestoreSoldDeal() : HMCPRestore(0x41) {}
};

TEST_F(HMCPRestoreSoldDeal, GoesOnWithTheDeal) {
    for (const bool chosen : {true, false}) {
        // In phase 0 the question may still be open, and MaiZhuang returns only for a player who
        // hasn't answered. Message 116 lets the round go on, and the two xi cards already in the
        // scene must not be counted again.
        restore({.current = 0, .phase = 0, .chosen = chosen});
        world.advance(1);
        EXPECT_EQ(shown("MaiZhuang"), !chosen);
        EXPECT_FALSE(shown("3_Cards/3_Card1/Card6"));
        receive(116, "B:1 T:0,0,0");
        world.advance(4);
        EXPECT_NE(seat(0).find("xi 2"), std::string::npos) << seat(0);  // once
    }
}

// Recorded rounds

class HMCPReplay : public testing::Test, protected SampleRecords, protected Client {
  protected:
    HMCPReplay() : SampleRecords("hmcp-rounds.txt") {
        openReplay(HMCP_GAME_KIND_ID, records, records->playRecord());
    }
};

TEST_F(HMCPReplay, ShowsAllHands) {
    world.advance(3.9);
    EXPECT_EQ(text("Lbl_Round"), "局数:1/2");
    EXPECT_EQ(text("Lbl_Room"), "房号:6120");
    world.advance(7);
    cardAt(23)->get<Button>()->click();
    EXPECT_EQ(cardAt(23)->localPosition.y, 0);  // the hand only shows
    EXPECT_EQ(seatText(0),
              "seat 0 hand W1 W2 W3 W7 W9 W9 B4 B5 B6 B7 B7 T1 T1 T6 T7 T8 QIAN RED RED, "
              "drawn WHITE, melds W5.BACK B2.B2.BACK, xi 2");
    EXPECT_EQ(seatText(2),
              "seat 2 hand W2 W3 W4 W7 W7 W8 W8 B1 B1 B5 B6 B7 B8 B9 T2 T3 T5 T5 T7 T8 T9 QIAN, xi 1");
    EXPECT_EQ(text("JiFenBan/LeftCard"), "47");
}

TEST_F(HMCPReplay, PlaysToTheEndWithTheScores) {
    world.advance(70);
    EXPECT_TRUE(shown("UI_Settlement"));
    EXPECT_EQ(text("UI_Settlement/frame/1/HuName"), "塌胡,无喜牌");
    EXPECT_EQ(text("3/Score"), "40");
    // Next moves a replay to its second round without sending anything, which the last check can
    // tell from the emptied log.
    heard();
    click("UI_Settlement/frame/Next");
    world.advance(5);
    EXPECT_EQ(text("Lbl_Round"), "局数:2/2");
    EXPECT_EQ(text("1/Score"), "-20");
    EXPECT_TRUE(heard("sent").empty());
}

TEST_F(HMCPReplay, AStepDuringAPauseMarksNoDealer) {
    const auto marked = [] { return shown("1/Zhuang") || shown("2/Zhuang") || shown("3/Zhuang"); };
    world.advance(12);
    EXPECT_TRUE(marked());
    click("UI_RePlay/Play");
    click("UI_RePlay/Next");
    world.advance(1);
    EXPECT_FALSE(marked());
}

// A whole room

TEST(HMCPSample, PlaysARoom) {
    // Numbers in front are seconds, and a claim or discard ends in its tile in hex: 3 04 05 takes
    // W5, 3 10 0b takes B2, 1 12 discards B9.
    const auto lines = play("hmcp-room.txt");
    expectInOrder(lines, {"1.00 sent 5 01", "5.00 sent 3 04 05", "5.00 sent 3 10 0b", "5.00 sent 3 20 16",
                          "7.17 sent 3 02 10", "9.18 sent 3 08 01", "19.20 sent 3 40 01",
                          "21.22 sent 3 80 07", "UI_Settlement shown at 0,0", "23.22 session sendReadyMsg",
                          "24.22 sent 5 00", "26.22 sent 3 01 00", "31.22 sent 1 12", "UI_Over shown at 0,0",
                          "UI_Over/frame/1/totalScore shown \"128\" at 340,0"});
}

}  // namespace

}  // namespace tables::HMCP
