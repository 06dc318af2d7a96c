#include "Common/GameKindDefine.h"
#include "Games/Mahjong/DODALogic.h"
#include "Samples.h"

namespace tables {

namespace {

TEST(AHHFMJ, aRoomTellsTheWinBeforeTheRoundsEnd) {
    expectInOrder(
        play("ahhfmj-room.txt"),
        {
            "tips W3 x16 3, W6 x16 3",
            "seat 3 hand back back back back back back back back back back, drawn back, melds T7.T7.T7.T7",
            // After the reconnect.
            "seat 3 hand back back back back back back back back back back, "
            "melds back.back.back.back, discards B2",
            "SurplusCardNum shown \"28\" at -576,321",
            // The won discard is gone, and the score told.
            "9.03 sent 3 80 06",
            "seat 2 hand back back back back back back back back back back back back back",
            "1/Score shown \"8\" at 0,-46",
            "UI_Settlement hidden at 0,0",
            "UI_Settlement shown at 0,0",
            "UI_Settlement/frame_03/1/totalScore shown \"+14\" at 135,0",
            "UI_Over/frame_03/1/totalScore shown \"+6\" at 70,-248",
        });
}

TEST(AHHFMJ, inAGoldRoomTheLastTilesAreOfferedToAll) {
    expectInOrder(play("ahhfmj-gold.txt"),
                  {
                      "3 hidden at 330,330",
                      "3 shown at 330,330",
                      "5.00 sent 3 20 0b",
                      "1/ticket_TeXiao_Anim/Text shown \"+2\" at 30,0",
                      "SurplusCardNum shown \"25\" at -576,321",
                      "Hu shown at 336,-156",
                      "9.03 sent 3 80 11",
                      "seat 0 hand W4 W4 B3 B4 B5 B6 B7 T3 T4 T5, melds B2.B2.B2.B2, discards T8, open B8",
                      "UI_Settlement shown at 0,0",
                  });
}

// The own user sits on chair 1, and chair 0 deals.
class AHHFMJTable : public testing::Test, protected Client {
  protected:
    AHHFMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 8};
        openTable(AHHFMJ_GAME_KIND_ID, 4);
        start();
    }
    void start() {
        receive(100, "B:3,5 W:0,0 B:0 B:W2,W3,W4,W4,W5,W6,W7,W8,B3,B4,B5,T6,T6,0 B:31,15,10");
        world.advance(5);
        receive(101, "W:0 B:W6");
        receive(101, "W:0 B:W6");
    }
    void end(const std::string& discarder) {
        receive(106, "B:0*4 B:0*56 I:0,1,0,0 W:" + discarder +
                         " B:W6 B:0*4 B:0*80 L:0*12 T:0 B:0*196 L:0*36 T:0 B:0");
    }
    static DODALogic& table() { return static_cast<DODALogic&>(game()); }
};

TEST_F(AHHFMJTable, theWonDiscardLeavesTheTableOnce) {
    receive(121, "T:0 I:0,1,0,0 B:W6 W:0*4 W:0 I:0*8 I:0,16,0,0");
    EXPECT_EQ(table().seaAt(0).tiles().size(), 1u);
    end("0");
    EXPECT_EQ(table().seaAt(0).tiles().size(), 1u);
    world.advance(5);
    EXPECT_EQ(table().cardControllers[0]->huCards(), (std::vector<std::string>{"W6"}));
}

TEST_F(AHHFMJTable, aRobbedKongsTileLeavesTheHand) {
    receive(102, "B:W9,0 W:1 T:0");
    receive(121, "T:0 I:0,0,256,0 B:W2 W:0*4 W:1 I:0*8 I:0,0,16,0");
    EXPECT_EQ(std::ranges::count(table().cbCardData(), 2), 0);
    EXPECT_EQ(std::ranges::count(table().cbCardData(), 0), 1);
}

TEST_F(AHHFMJTable, anothersRobbedKongIsAPengWhetherItWasToldOrNot) {
    for (const bool told : {true, false}) {
        start();
        receive(105, "W:2,0 B:8,W6");
        receive(101, "W:2 B:W9");
        receive(102, "B:0,0 W:2 T:0");
        if (told) {
            receive(105, "W:2,2 B:64,W6");
        }
        receive(121, "T:0 I:0,256,0,0 B:W6 W:0*4 W:2 I:0*8 I:0,16,0,0");
        const auto& hand = table().handAt(2);
        EXPECT_EQ(hand.melds().back().tiles.size(), 3u) << told;
        EXPECT_EQ(hand.slots()[hand.drawSlot()], "") << told;
    }
}

TEST_F(AHHFMJTable, aRoundsEndAloneShowsTheWinToo) {
    end("0");
    EXPECT_EQ(table().seaAt(0).tiles().size(), 1u);
    world.advance(5);
    EXPECT_EQ(table().cardControllers[0]->huCards(), (std::vector<std::string>{"W6"}));
}

TEST_F(AHHFMJTable, theEnhancedWinIsNotReplayed) {
    world.preferences.SetFloat(qiangHuaModePrefs, 1);
    const auto plays = [this] {
        for (int second = 0; second < 200 && !shown("UI_Settlement"); ++second) {
            if (!at("UI_HuPai").get<ParticleSystem>()->playing().empty()) {
                return true;
            }
            world.advance(0.5);
        }
        EXPECT_TRUE(shown("UI_Settlement"));
        return false;
    };
    receive(121, "T:0 I:0,1,0,0 B:W6 W:0*4 W:0 I:0*8 I:0,16,0,0");
    EXPECT_TRUE(plays());
    const SampleRecords sample("ahhfmj-rounds.txt");
    openReplay(AHHFMJ_GAME_KIND_ID, sample.records, sample.records->playRecord());
    EXPECT_FALSE(plays());
}

TEST_F(AHHFMJTable, aWinWithTheLastTilesTakesNothingFromTheHand) {
    const auto hand = table().cbCardData();
    const int left = table().cbLeftCardCount;
    receive(102, "B:W6,128 W:65535 T:0");
    EXPECT_EQ(table().cbLeftCardCount, left - 4);
    receive(121, "T:1 I:0,2049,0,0 B:W6 W:0*4 W:65535 I:0*8 I:0,16,0,0");
    end("65535");
    EXPECT_EQ(table().cbCardData(), hand);
}

TEST_F(AHHFMJTable, aHandMayWinWithATileThatItHeldBefore) {
    const auto hand = table().cbCardData();
    receive(102, "B:W6,128 W:1 T:0");
    receive(121, "T:1 I:0,2048,0,0 B:W4 W:0*4 W:65535 I:0*8 I:0,16,0,0");
    auto left = hand;
    left[4] = 5;
    left[5] = left[6] = 6;
    EXPECT_EQ(table().cbCardData(), left);
    end("65535");
    EXPECT_EQ(table().cbCardData(), left);
}

}  // namespace

}  // namespace tables
