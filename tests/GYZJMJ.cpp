/*
 * Plays whole sessions and single rounds of one mahjong table and compares what the player would
 * see and what the client sends. The first tests run scripts, sample files or a written replay,
 * and look at the lines that come out. The fixture's tests open a four-seat table with a deal
 * already made, feed it numbered server messages as text, and then read widgets, sent lines or the
 * table's own state. Messages build on each other, so their order within a test matters. Time
 * moves only where a test advances the world.
 */
#include <fstream>
#include <sstream>

#include "Common/GameKindDefine.h"
#include "Games/Mahjong/DODALogic.h"
#include "Samples.h"

namespace tables {

namespace {

// The marks of seats 1 and 2 are listed again after the reconnect, so a restored table that lacks
// them fails. The last number sent is the tile in hexadecimal: 0x1b is 27, T9, and 0x18 is 24, T6,
// the two tiles of the tips line.
TEST(GYZJMJ, aRoomIsPlayedWithChickens) {
    expectInOrder(play("gyzjmj-room.txt"), {
                                               "seat 0 hand W1 W2 W3 W5 W6 W7 B2 B3 B4 T3 T3 T7 T8, drawn T1",
                                               "1/Ze_Ico/Ze_Ico0 shown \"img_game_chong\" at 0,0",
                                               "tips T6 x1 4, T9 x1 4",
                                               "2/Ze_Ico/Ze_Ico0 shown \"img_game_ze\" at 0,0",
                                               "8.03 sent 3 00 1b",
                                               // After the reconnect.
                                               "SurplusCardNum shown \"52\" at -576,321",
                                               "1/Ze_Ico/Ze_Ico0 shown \"img_game_chong\" at 0,0",
                                               "2/Ze_Ico/Ze_Ico0 shown \"img_game_ze\" at 0,0",
                                               "9.03 sent 3 80 18",
                                               "DragMahjong shown at 0,60",
                                               "UI_ChaBaoJi shown at 0,0",
                                               "UI_Settlement hidden at 0,0",
                                               "UI_Settlement shown at 0,0",
                                               "UI_Settlement/frame_03/1/totalScore shown \"+12\" at 135,0",
                                               "UI_Over/frame_03/1/totalScore shown \"+6\" at 70,-248",
                                           });
}

TEST(GYZJMJ, inAGoldRoomADrawnRoundIsPaidForToo) {
    expectInOrder(play("gyzjmj-gold.txt"),
                  {
                      "Lbl_Room shown \"贵阳初级场  底分:200\" at -580,375",
                      "SurplusCardNum shown \"108\" at -576,321",
                      "5.00 sent 3 20 01",
                      "seat 0 hand W5 W6 B3 B4 B5 T4 T4 T6 T7 T9, drawn T5, melds W1.W1.W1.W1",
                      "6.00 sent 4 01",
                      "game_trusteeship/Text shown \"取消托管\" at 0,0",
                      "10.00 session sendBuyGoldMsg 60",
                      "4/UITeXiao_txt1 shown at 150,20",
                      "1/Score shown \"5.0万\" at 0,-46",
                      "UI_ChaBaoJi shown at 0,0",
                      "UI_Settlement shown at 0,0",
                  });
}

TEST(GYZJMJ, aRoomsBonusesAreTheThirdRowOfItsPage) {
    const std::string page = "Create_GYZJMJ/PanelBg1/";
    std::string script = "self 1001\npanel 760\nshow " + page + "ModeBg1/Mode1/Label\n";
    // Each entry becomes one click below the page, in this order. CreateRoom has to be last,
    // because the request is made from what was chosen before it.
    for (const auto* chosen : {"ModeBg1/Mode2", "ModeBg2/Mode1", "ModeBg2/Mode3", "ModeBg2/Mode4",
                               "ModeBg3/Mode1", "CreateRoom"}) {
        script += "click " + page + chosen + "\n";
    }
    expectInOrder(play("page", std::istringstream(script)),
                  {
                      page + "ModeBg1/Mode1/Label shown \"4局(       4)\" at 24,0",
                      "0.00 request createWXOpenRoom 760 8 4 653 4 8 0",
                  });
}

// Who isn't ready pays; the table shows that on its own, too.
TEST(GYZJMJ, aReplayedDrawnRoundCountsItsScoresOnce) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "aDrawnRound";
    std::filesystem::create_directories(folder);
    std::ifstream sample("samples/gyzjmj-rounds.txt");
    std::ofstream round(folder / "round.txt");
    // The line that ends the copying is read but not written, so the ending below takes the place
    // of that discard and of all that follows it.
    for (std::string line; std::getline(sample, line) && line != "0 discard B1";) {
        round << line << "\n";
    }
    // The stream stays open while writeRecords reads the same file, so without the flush the
    // ending could still be in its buffer.
    round
        << "item 219 B:1,0,0,0\n"
           "item 217 L:3,-1,-1,-1\n"
           "end W:65535 L:0*4 B:13*4 hands I:2,0,0,0 W:65535 B:0*196 B:0 L:3,-1,-1,-1 B:0*4 melds L:0*4 T:1 "
           "B:0*144\n"
        << std::flush;
    writeRecords(folder / "round.txt", folder / "records");
    const auto records = std::make_shared<RecordFolder>(folder / "records");
    Client client;
    client.openReplay(GYZJMJ_GAME_KIND_ID, records, records->playRecord());
    client.world.advance(30);
    EXPECT_TRUE(client.shown("UI_Settlement"));
    // Both item 217 and the end carry 3,-1,-1,-1. Adding both would show 6 and -2.
    EXPECT_EQ(client.text("1/Score"), "3");
    EXPECT_EQ(client.text("2/Score"), "-1");
    std::filesystem::remove_all(folder);
}

// The own user sits on chair 1, and chair 0 deals.
class GYZJMJTable : public testing::Test, protected Client {
  protected:
    GYZJMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 8};
        openTable(GYZJMJ_GAME_KIND_ID, 4);
        receive(117, "T:0*9");
        start();
    }
    void start() {
        // The own hand has thirteen tiles, hence the 0 in the last place. T7 and T8 wait for T6 or
        // T9, and the three W5 allow a kong, which the tests rely on.
        receive(100, "B:3,5 W:0,0 B:0 B:W1,W2,W3,W5,W5,W5,B2,B3,B4,T3,T3,T7,T8,0 B:55,15,10,0");
        world.advance(5);
        // Drops what the deal itself caused, so that a test hears only its own lines.
        heard();
    }
    // Chair 0 or nobody gives the tile that the own user wins with.
    void end(const std::string& rights, const std::string& discarder, const std::string& tile) {
        // The rights are one number for each chair. 65535 as the discarder stands for nobody,
        // which fits a drawn round as well as a win by the player's own tile.
        receive(106, "W:65535 L:0*12 I:" + rights + " W:" + discarder + " B:0*196 B:" + tile +
                         " B:0*4 B:0*56 B:0*4 B:0*80 T:0 B:0*144");
    }
    static DODALogic& table() { return static_cast<DODALogic&>(game()); }
    static std::string firstLine() {
        auto& line = *at("UI_Settlement/frame_03/1/play_Panel/Grid").children().front();
        // A hidden row may still hold the text of an earlier round, so it counts as empty.
        return line.activeSelf() ? line.get<Label>()->text : "";
    }
};

TEST_F(GYZJMJTable, anyDiscardPassesAnOfferAndAKongHasItsOwnCode) {
    receive(101, "W:0 B:W5");
    receive(104, "W:0 B:24,W5");
    // Chair 3 discards while the offer for W5 is open. The client has to answer that offer with a
    // pass, code 00, for the old tile 05.
    receive(101, "W:3 B:T1");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 00 05"}));
    receive(104, "W:0 B:24,W5");
    click("Gang");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 10 05"}));
    receive(105, "W:1,0 B:16,W5");
    // The click sent 0x10, and the server's 16 is the same number. What the table stores is
    // compared with the constant instead.
    EXPECT_EQ(table().cbOperateCards.front().cbWeaveKind, WIK_BU_GANG);
}

// What a round's chickens were worth isn't counted again in the next one.
TEST_F(GYZJMJTable, chickensBelongToOneRound) {
    receive(101, "W:0 B:T6");
    receive(121, "B:0,2,0,0");
    receive(119, "B:4,1 L:2 B:0*270");
    end("0,0,0,0", "65535", "0");
    world.advance(15);
    EXPECT_EQ(firstLine(), "幺鸡 · 冲锋鸡(1张)");
    // It comes while the old settlement is still open, so closing that page mustn't be what
    // separates the rounds.
    receive(121, "B:0,2,0,0");  // of the next round
    click("UI_Settlement/frame_03/Next");
    start();
    end("0,2,0,0", "65535", "T6");
    EXPECT_EQ(firstLine(), "平胡");
    // The second row is checked too, since old chickens could also follow the line of the win.
    EXPECT_FALSE(at("UI_Settlement/frame_03/1/play_Panel/Grid").children()[1]->activeSelf());
}

// The connection was lost before the end was told.
TEST_F(GYZJMJTable, aMissedEndLeavesNoChickensAndLetsThePlayerGetReady) {
    receive(121, "B:0,2,0,0");
    receive(119, "B:4,1 L:2 B:0*270");
    data.gameStatus = GS_FREE;
    auto scene = body("B:0");
    // No end message came before this scene, so the scene alone has to clear what 121 and 119 left
    // behind.
    game().onFrameGameSceneCallback(scene);
    data.getUserByID(data.selfUserID)->cbUserStatus = US_SIT;
    game().onUserStatusCallback(data.selfUserID, 0, 1, US_SIT);
    EXPECT_TRUE(at("RoomNum/Start").activeInHierarchy());
    start();
    end("0,0,0,0", "65535", "0");
    // Chickens that had survived would be named here, as they are in the first round of the test
    // above.
    EXPECT_EQ(firstLine(), "");
}

TEST_F(GYZJMJTable, aMarkStaysOnItsTile) {
    // The place is looked up at each call, and the mark is held by reference, so every comparison
    // uses the current positions.
    const auto tile = [] { return table().seaAt(2).places().front().at; };
    const auto& mark = at("kongPei/pei_chong").localPosition;
    receive(101, "W:2 B:T1");
    receive(114, "B:1 W:2,65535 B:T1");
    EXPECT_EQ(mark, tile());
    world.advance(1);
    EXPECT_EQ(mark, tile());
    const auto before = tile();
    for (int discards = 0; discards < 18; ++discards) {
        receive(101, "W:2 B:W9");
    }
    // Makes sure that the first tile really moved. Otherwise the last comparison would hold for a
    // mark that never follows.
    EXPECT_NE(tile(), before);  // there are more lines now
    EXPECT_EQ(mark, tile());
}

// A hand that is only ready has a kind, too.
TEST_F(GYZJMJTable, whoHasWonIsToldByTheStateAndTheKind) {
    receive(101, "W:0 B:T6");
    receive(121, "B:0,2,1,1");
    // Chairs 1 and 2 both have kind 2 here, but message 121 gave them the states 2 and 1. Only
    // state 2 is a win, so one winner is counted and chair 2 shows no winning tile.
    end("0,2,2,0", "0", "T6");
    world.advance(4);
    EXPECT_EQ(table().handAt(1).huCards(), (std::vector<std::string>{"T6"}));
    EXPECT_TRUE(table().handAt(2).huCards().empty());
    EXPECT_EQ(table().gameEndData->huCount, 1);
}

TEST_F(GYZJMJTable, aRobbedKongTakesNoDiscard) {
    receive(101, "W:0 B:T1");
    receive(121, "B:0,2,0,0");
    // 2050 is 0x802, the plain win 0x02 with the bit for a robbed kong. T6 was never discarded, so
    // taking the last discard away would wrongly remove T1.
    end("0,2050,0,0", "0", "T6");
    EXPECT_EQ(table().seaAt(0).tiles().size(), 1u);
}

TEST_F(GYZJMJTable, aRestoreWithoutScoresKeepsThem) {
    data.gameStatus = 101;
    // A score other than 0 is needed here, or a restore that overwrites it with 0 would go
    // unnoticed.
    data.getUserByID(11)->lScore = 7;
    auto scene = body(
        "W:0,1 B:50 T:0*4 W:65535 B:0 B:0*4 B:0*240 B:13 B:W1,W2,W3,W5,W5,W5,B2,B3,B4,T3,T3,T7,T8,0 B:0 "
        "B:0*84 B:0*30 B:15,10");
    game().onFrameGameSceneCallback(scene);
    EXPECT_EQ(text("1/Score"), "7");
}

TEST_F(GYZJMJTable, whoLeavesAfterTheLastRoundIsStillSeen) {
    // With one round in all, the round that ends next is the last one.
    data.roomData->wTotalPlayNum = 1;
    end("0,0,0,0", "65535", "0");
    data.getUserByID(12)->wChairID = INVALID_CHAIR;
    game().onUserStatusCallback(12, 0, INVALID_CHAIR, US_FREE);
    EXPECT_EQ(text("4/Text"), "12");
}

}  // namespace

}  // namespace tables
