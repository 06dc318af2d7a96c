/*
 * A whole table is driven by the messages of its server and judged by what it then shows, counts
 * and sends. Two tests play sample files and look for lines in their order, and another compares
 * two replays. The others use the fixture, where start deals, layNoFlowers and message 114
 * complete the opening, and open does all of that. Messages may wait for the world's time, so the
 * pauses between them belong to what is tested. An offer is put away by moving its button beyond x
 * 1000, and answers are sent in hexadecimal.
 */
#include "Common/GameKindDefine.h"
#include "Games/Mahjong/DODALogic.h"
#include "Samples.h"

namespace tables {

namespace {

TEST(FZMJ, aRoomIsPlayedWithFlowersInOpeningAndPlay) {
    // The flower H_J is drawn and replaced by W8. It raises the own flowers from 5 to 6 and the
    // tips by one each, W4 from x6 to x7 and W7 from x7 to x8. After the reconnect the same values
    // must come out again.
    expectInOrder(play("fzmj-room.txt"),
                  {
                      "seat 0 hand W1 W2 W3 W5 W6 B2 B3 B4 B7 T1 T2 T3 T5 T5 EA H_M",
                      "seat 0 hand W1 W2 W3 W5 W6 B2 B3 B4 B7 T1 T2 T3 T5 T5 T5 H_C, drawn W9",
                      "seat 0 hand W1 W2 W3 W5 W6 B2 B3 B4 B7 B7 T1 T2 T3 T5 T5 T5, drawn W9",
                      // The own flowers, and the one before the gold tile.
                      "1/Hua_Ico1/Hua shown \"5\" at 11,0",
                      "3/Hua_Ico3/Hua shown \"1\" at 11,0",
                      "SurplusCardNum shown \"72\" at -576,321",
                      "tips W4 x6 4, W7 x7 3",
                      "seat 0 hand W1 W2 W3 W5 W6 B2 B3 B4 B7 B7 T1 T2 T3 T5 T5 T5, drawn H_J, discards W9",
                      "seat 0 hand W1 W2 W3 W5 W6 B2 B3 B4 B7 B7 T1 T2 T3 T5 T5 T5, drawn W8, discards W9",
                      "1/Hua_Ico1/Hua shown \"6\" at 11,0",
                      // After the reconnect.
                      "seat 0 hand W1 W2 W3 W5 W6 B2 B3 B4 B7 B7 T1 T2 T3 T5 T5 T5, drawn W8, discards W9",
                      "1/Hua_Ico1/Hua shown \"6\" at 11,0",
                      "SurplusCardNum shown \"64\" at -576,321",
                      "tips W4 x7 4, W7 x8 3",
                      "UI_Settlement hidden at 0,0",
                      "UI_Settlement shown at 0,0",
                      "UI_Settlement/frame_03/1/totalScore shown \"+7\" at 135,0",
                      "UI_Over/frame_03/1/totalScore shown \"+1\" at 70,-248",
                  });
}

TEST(FZMJ, aGoldRoomOffersTheGoldTileAndJinKan) {
    expectInOrder(play("fzmj-gold.txt"), {
                                             "Lbl_Room shown \"福州初级场  底分:200\" at -580,375",
                                             "Hu shown at 336,-156",
                                             "7.00 sent 3 00 05",
                                             "Ting shown at 336,-156",
                                             "Cancel shown at 500,-156",
                                             "Ting shown at 336,-156",
                                             "14.03 sent 6 01",
                                             "15.03 sent 4 01",
                                             "29.08 sent 3 80 05",
                                             "UI_Settlement shown at 0,0",
                                         });
}

class FZMJTable : public testing::Test, protected Client {
  protected:
    FZMJTable() { data.roomData = RoomData{.wTotalPlayNum = 4}; }

    // The own user sits on chair 1, and chair 0 deals.
    void start(const std::string& hand) {
        openTable(FZMJ_GAME_KIND_ID, 4);
        // The hand has 16 tiles and a 0, as the own chair doesn't deal and its seventeenth place
        // stays free.
        receive(100, "B:3,5 W:0,0 B:0 B:" + hand + " B:79 B:" + hand + " B:15,10");
    }
    void layNoFlowers() {
        // The opening has four rounds of flowers with one message 109 each. Tests that send
        // flowers of their own keep to that number, as with one before the start and three after
        // it.
        for (int round = 0; round < 4; ++round) {
            receive(109, "W:0 B:0*180 T:0*4");
        }
    }
    void open(const std::string& hand, const std::string& gold) {
        start(hand);
        layNoFlowers();
        receive(114, "B:" + gold + ",0*35");
        // Eight seconds let the opening play out. Then heard() takes away what was said so far, so
        // that a test finds only its own lines.
        world.advance(8);
        heard();
    }
    static DODALogic& table() { return static_cast<DODALogic&>(game()); }
    static std::string settlementLines() {
        std::string lines;
        // Each active line gives its two texts and a blank, which is why the expected texts end
        // with one.
        for (const auto& line : at("UI_Settlement/frame_03/1/play_Panel/Grid").children()) {
            if (line->activeSelf()) {
                lines += line->get<Label>()->text + line->find("Text2")->get<Label>()->text + " ";
            }
        }
        return lines;
    }
};

const std::string hand = "W1,W2,W3,W4,W6,B2,B3,B4,B7,B7,T1,T2,T3,T5,T5,T5,0";

// What the server says meanwhile is shown afterwards, and no tile is lost.
TEST_F(FZMJTable, theOpeningWaitsForItsFlowersAndTheRoundForTheOpening) {
    start(hand);
    world.advance(20);
    EXPECT_EQ(table().cbLeftCardCount, 80);
    receive(101, "W:0 B:W9,0");
    receive(103, "W:3 B:0,EA T:1,0");
    receive(102, "B:0,0 W:3 T:1");
    layNoFlowers();
    world.advance(10);
    // Chair 0 discarded W9 long ago, but its river stays empty until the gold tile is known.
    EXPECT_EQ(table().mahjongSeas[1]->tiles().size(), 0u);
    receive(114, "B:ZH,W5,0*34");
    world.advance(1);
    EXPECT_EQ(table().MagicIndex, std::vector<int>{5});
    EXPECT_EQ(text("2/Hua_Ico2/Hua"), "1");
    // Message 114 turns up ZH, a flower that counts for chair 0, and then the gold tile W5: these
    // are the 2. With the three single tiles after them, 75 are left.
    EXPECT_EQ(table().cbLeftCardCount, 80 - 2 - 1 - 1 - 1);
}

// Also while the round before is still being settled.
TEST_F(FZMJTable, flowersAndGoldThatComeBeforeTheStartCount) {
    const std::string flowers = "W:0 B:EA,0*35,0*144 T:0*4";
    openTable(FZMJ_GAME_KIND_ID, 4);
    for (const int round : {1, 2}) {
        receive(109, flowers);
        receive(114, "B:W5,0*35");
        receive(100, "B:3,5 W:0,0 B:0 B:" + hand + " B:79 B:" + hand + " B:15,10");
        // Together with the early one, four messages 109 bring an EA each, so chair 0 has 4
        // flowers.
        for (int rest = 0; rest < 3; ++rest) {
            receive(109, flowers);
        }
        world.advance(12);
        EXPECT_EQ(table().MagicIndex, std::vector<int>{5}) << round;
        EXPECT_EQ(text("2/Hua_Ico2/Hua"), "4") << round;
        receive(102, "B:0,0 W:0 T:0");
        receive(102, "B:0,0 W:0 T:0");
        receive(106, "B:0*72 I:0*4 W:65535 B:0 B:0*4 B:0*180 L:0*8 W:0*11");
        // The two draws count although no time has passed since they came, so the end of the round
        // must take waiting draws along. Four flowers, the gold tile, these two and one more leave
        // 72.
        EXPECT_EQ(table().cbLeftCardCount, 80 - 4 - 1 - 1 - 2) << round;
        world.advance(6);
        EXPECT_TRUE(shown("UI_Settlement"));
    }
}

TEST_F(FZMJTable, aRoundThatEndsInTheOpeningIsSettledOnce) {
    start(hand);
    world.advance(2);
    // The end comes before the flowers and the gold tile, which then mustn't open the round again.
    // The twenty seconds after Next would bring out a second settlement.
    receive(106, "B:0*72 I:0*4 W:65535 B:0 B:0*4 B:0*180 L:0*8 W:0*11");
    layNoFlowers();
    receive(114, "B:W5,0*35");
    world.advance(5.2);
    EXPECT_TRUE(shown("UI_Settlement"));
    click("UI_Settlement/frame_03/Next");
    world.advance(20);
    EXPECT_FALSE(shown("UI_Settlement"));
    EXPECT_TRUE(table().MagicIndex.empty());
}

// A gold tile makes no run as what it is.
TEST_F(FZMJTable, claimsKnowTheGoldTileAndNameEachKong) {
    open(hand, "W6");
    receive(101, "W:0 B:W5,0");
    // The 7 offers all three runs with W5. Two of them would need the gold tile W6 as itself, so
    // only W3 W4 W5 is left, and one click sends 04 without a choice.
    receive(104, "W:0 B:7,W5,0");
    click("Chi");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 04 05"}));

    // Two kongs, B7 with 64 and T5 with 32. The second entry has to send its own code and tile: 20
    // is 32, and 17 is 23, the number of T5.
    receive(113, "B:2,B7,T5,0*3,64,32,0*3");
    receive(102, "B:T5,96 W:1 T:0");
    click("Gang");
    EXPECT_TRUE(shown("GangChosePanel"));
    click("GangChosePanel/2");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 20 17"}));
}

TEST_F(FZMJTable, jinKanLocksTheHandAndItsOfferEndsWithTheNextDraw) {
    open(hand, "W5");
    receive(102, "B:W9,0 W:1 T:0");
    world.advance(0.8);
    table().OnMahjongClick(17);
    EXPECT_EQ(table().cardControllers[0]->GetSelectIndex(), 0);
    receive(101, "W:1 B:W9,16");
    EXPECT_LT(at("Ting").localPosition.x, 1000);
    receive(102, "B:0,0 W:0 T:0");
    EXPECT_GT(at("Ting").localPosition.x, 1000);

    receive(117, "W:1");
    receive(102, "B:W9,0 W:1 T:0");
    world.advance(2);
    heard();
    // After message 117 the two clicks on slot 3 discard nothing; only the drawn W9 in slot 17 may
    // go.
    for (const int slot : {3, 3, 17, 17}) {
        table().OnMahjongClick(slot);
    }
    EXPECT_EQ(heard("sent"), (Lines{"sent 1 09"}));
}

// What is played and offered comes at once, and brings the draw before it along.
TEST_F(FZMJTable, onlyDrawsWaitForEachOther) {
    open(hand, "W5");
    const int left = table().cbLeftCardCount;
    receive(102, "B:0,0 W:2 T:0");
    receive(101, "W:2 B:W9,0");
    receive(102, "B:0,0 W:3 T:0");
    // The first draw has been counted by 0.85 seconds, the second only between 0.85 and 0.95.
    world.advance(0.85);
    EXPECT_EQ(table().cbLeftCardCount, left - 1);
    world.advance(0.1);
    EXPECT_EQ(table().cbLeftCardCount, left - 2);

    receive(101, "W:3 B:W9,0");
    receive(102, "B:0,0 W:0 T:0");
    receive(101, "W:0 B:B7,0");
    receive(104, "W:0 B:8,B7,0");
    // No time has passed since the draw of chair 0, yet it counts: the discard and the offer after
    // it can't wait, so they pull it forward.
    EXPECT_EQ(table().cbLeftCardCount, left - 3);
    click("Peng");
    receive(105, "W:1,0 B:8,B7");
    world.advance(2);
    EXPECT_TRUE(table().canSendCard);
}

TEST_F(FZMJTable, anOfferStandsUntilTheNextDrawOrDiscard) {
    open(hand, "W5");
    receive(102, "B:0,0 W:2 T:0");
    receive(102, "B:0,0 W:3 T:0");
    receive(104, "W:3 B:128,B7,0");
    world.advance(2);
    EXPECT_LT(at("Hu").localPosition.x, 1000);
    receive(101, "W:3 B:W9,0");
    EXPECT_GT(at("Hu").localPosition.x, 1000);
    // The new discard ends the offer, and exactly one pass is sent for it; 10 is 16, the number of
    // B7.
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 00 10"}));

    receive(104, "W:3 B:8,B7,0");
    receive(103, "W:1 B:0,H_J T:1,0");
    EXPECT_GT(at("Peng").localPosition.x, 1000);
    receive(102, "B:W8,128 W:1 T:1");
    world.advance(2);
    EXPECT_LT(at("Hu").localPosition.x, 1000);
}

TEST_F(FZMJTable, whoMayWinWithTheGoldTileIsAskedAtOnce) {
    start(hand);
    layNoFlowers();
    receive(114, "B:W5,0*35");
    world.advance(1);
    receive(115, "W:1 B:128");
    EXPECT_LT(at("Hu").localPosition.x, 1000);
    // The offer came while the opening was still running and has to stand when that is over. The
    // answer names the gold tile, W5, as 05.
    world.advance(10);
    heard();
    click("Hu");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 80 05"}));
}

TEST_F(FZMJTable, anOnlookerWhoSitsDownInTheOpeningPlaysOn) {
    openTable(FZMJ_GAME_KIND_ID, 4);
    auto& self = *data.getUserByID(11);
    const auto take = [&](int chair, int cbUserStatus) {
        self.wChairID = chair;
        self.cbUserStatus = cbUserStatus;
        game().onUserStatusCallback(11, 0, chair, cbUserStatus);
    };
    take(INVALID_CHAIR, US_LOOKON);
    const std::string flowers = "EA*16,0";
    receive(100, "B:3,5 W:0,0 B:0 B:" + flowers + " B:79 B:" + hand + " B:15,10");
    for (int round = 0; round < 4; ++round) {
        receive(109, "W:0 B:0*144 B:W1*16,0*20 T:0*4");
    }
    world.advance(2);
    // From here on the own chair is 1, in the middle of an opening that began without one. The
    // gold tile has to get through all the same.
    take(1, US_PLAYING);
    receive(114, "B:W5,0*35");
    world.advance(20);
    EXPECT_EQ(table().MagicIndex, std::vector<int>{5});
}

// The tile of a robbed kong comes from the hand.
TEST_F(FZMJTable, aWinTakesItsOwnTileOffTheRiver) {
    for (const auto& [tile, left] : {std::pair("W9", 0U), std::pair("B7", 1U)}) {
        open(hand, "W5");
        receive(101, "W:0 B:W9,0");
        receive(106, std::string("B:0*72 I:0,0,2,0 W:0 B:") + tile + " B:0*184 L:-2,0,2,0 L:0*4 W:0*11");
        EXPECT_EQ(table().seaAt(0).tiles().size(), left);
    }
}

TEST_F(FZMJTable, aTableRestoredBeforeTheGoldTileShowsItWhenItComes) {
    start(hand);
    world.advance(4);
    data.gameStatus = 101;
    auto scene = body("W:0,0 B:0,75 T:0*4 T:0 W:65535 B:0 B:0*4 B:0*240 W:0*4 B:16 B:" + hand +
                      " B:0 B:0*4 B:0*180 B:0*44 B:15,10 W:0*4 L:0,12000,0*2 B:0*4 T:0*8");
    game().onFrameGameSceneCallback(scene);
    EXPECT_EQ(text("1/Score"), "1.2万");
    // Before the gold tile is known the hand begins with W1. Once W4 is gold it goes to the front,
    // so the first tile changes from 1 to 4.
    EXPECT_EQ(table().cbCardData()[1], 1);
    receive(114, "B:W4,0*35");
    EXPECT_EQ(table().cbCardData()[1], 4);
    EXPECT_TRUE(shown("Jing1"));
}

// The flowers of a record are told for each chair, with what takes their places in that chair's hand.
TEST(FZMJ, aReplayShowsTheOwnFlowersWhoeverElsesAreTold) {
    const auto opening = [](const SampleRecords& sample) {
        Client client;
        client.openReplay(FZMJ_GAME_KIND_ID, sample.records, sample.records->playRecord());
        Lines hands;
        // The hand is noted every quarter of a second for ten seconds, so a tile that changes at
        // the wrong moment fails as well as a wrong tile.
        for (int moment = 0; moment < 40; ++moment) {
            client.world.advance(0.25);
            hands.push_back(seatText(0));
        }
        return hands;
    };
    const std::string none = " B:0*36 B:0*36 B:0*36 B:0*36 B:0*36 T:0*4 T:1\n";
    const std::string others =
        "item 206 W:1 B:1 W:1 B:H_M,BA,0*34 B:SO,NO,ZH,FA,BA,H_D,0*30 B:EA,EA,WE,FA,BA,0*31 B:ZH,0*35 "
        "B:W4,W5,W6,T6,T9,FA,0*30 T:0*4 T:1\n"
        "item 206 W:1 B:2 W:1 B:0*36 B:H_L,0*35 B:FA,0*35 B:EA,0*35 B:W7,0*35 T:0*4 T:1\n"
        "item 206 W:1 B:3 W:1" +
        none + "item 206 W:1 B:4 W:1" + none;
    const auto expected = opening(SampleRecords("fzmj-rounds.txt"));
    EXPECT_EQ(opening(SampleRecords("fzmj-rounds.txt", "item 206 W:0 B:4 W:0" + none, others)), expected);
}

TEST_F(FZMJTable, theSettlementCountsFlowers) {
    const auto end = [](const std::string& rights, const std::string& discarder, const std::string& scores,
                        const std::string& tallies) {
        return "B:0*4 B:0*68 I:" + rights + " W:" + discarder + " B:0 B:0*4 B:0*180 L:" + scores +
               " L:0*4 W:" + tallies;
    };
    // The own chair is 1. Where it wins 27 the lines have a plus, and where it loses 9 a minus.
    // The first tallies stand for kongs and flowers, the last two for the win and how it came: 1,2
    // at the end gives 平胡+1 and 自摸+2. A discarder of 65535 means there is none. If chair 0 alone
    // pays, or nobody wins, nothing is listed, whatever the tallies hold.
    const struct {
        std::string record;
        std::string expected;
    } cases[]{
        {end("0,3,0,0", "65535", "-9,27,-9,-9", "1,2,3,0,0,0,0,0,0,1,2"),
         "明杠+1花 暗杠+2花 花牌+3花 平胡+1花 自摸+2花 "},
        {end("0,0,384,0", "65535", "-9,-9,27,-9", "0,0,0,1,0,0,0,0,0,60,2"),
         "金牌-1花 金坎-60花 被自摸-2花 "},
        {end("255,0,5,0", "1", "0,-9,9,0", "0*9,30,0"), "天胡-30花 "},
        {end("0,0,4,0", "0", "-9,0,9,0", "0*9,30,0"), ""},
        {end("0*4", "65535", "0*4", "0,0,3,0*8"), ""},
    };
    for (const auto& [record, expected] : cases) {
        open(hand, "W5");
        receive(106, record);
        EXPECT_EQ(settlementLines(), expected);
    }
}

}  // namespace

}  // namespace tables
