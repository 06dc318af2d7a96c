#include "Common/GameKindDefine.h"
#include "Games/HEBMJ/HEBMJHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::HEBMJ {

namespace {

// The red dragon is called EA here, as the 28th tile of other games.
TEST(HEBMJ, winsWithAnOpenHandOfTwoSuits) {
    const WeaveItem chi{WIK_LEFT, 11, 11, 1};
    const WeaveItem gang{WIK_AN_GANG, 1, 1, 0};
    WinTable<HEBMJHuLogic> table;
    table.expect({
        // Closed hands, and one suit beside dragons.
        {"1123455678999c", {}, ""},
        {"2455678c 567d", {gang}, ""},
        {"2455678c 567c", {peng(28)}, ""},
        // Between two tiles, or at the end of them.
        {"2455678c 567d", {peng(1)}, "夹胡 2: W3"},
        {"2355678c 567d", {peng(1)}, "平胡 1: W1 W4"},
        {"1134c", {peng(1), peng(12), chi}, "夹胡 2: W2, 平胡 1: W5"},
        // A one, a nine or a dragon, if only as the last tile.
        {"2455678c 567d", {peng(12)}, ""},
        {"2355678c 567d", {peng(12)}, "平胡 1: W1"},
        // A triplet, which a pair may become.
        {"1235567899c", {chi}, "平胡 1: W5 W9"},
        {"1235678c 55d 1z", {chi}, ""},
        // A run.
        {"111c 555d 999b 1z", {peng(2)}, ""},
        {"111c 555d 1z", {chi, peng(2)}, "平胡 1: EA"},
        // The pair alone needs neither.
        {"5c", {peng(1), peng(12), peng(13), peng(14)}, "平胡 1: W5"},
        {"5c", {chi, chi, chi, {WIK_RIGHT, 9, 9, 1}}, "平胡 1: W5"},
    });
}

TEST(HEBMJ, aRoundIsPlayedToTheRoomsResult) {
    expectInOrder(play("hebmj-room.txt"),
                  {
                      // A chi that declares; the ting is declared with the discard.
                      "Chi_Ting shown at 126,-186",
                      "7.25 sent 3 80 00 05",
                      "Cancel2 shown at 3000,-186",
                      "7.80 sent 11 00 00 02 09",
                      "Jing1 shown \"T2\" at -675,278",
                      "tips W2 x1 2, T9 x1 2",
                      // After the reconnect the hand is still declared: the drawn tile alone goes.
                      "seat 0 hand W2 W2 B5 B5 B5 T6 T7 T8 T9 T9, melds W4.W5.W6, discards ZH W9",
                      "Jing1 shown \"T2\" at -675,278",
                      "12.90 sent 1 0a",
                      "14.90 sent 3 00 02 02",
                      "UI_Settlement/frame_03/1/totalScore shown \"6\" at 135,0",
                      "UI_Over/frame_03/1/totalScore shown \"9\" at 70,-248",
                  });
}

// The own user sits on chair 1, and chair 0 deals.
class HEBMJTable : public testing::Test, protected Client {
  protected:
    HEBMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        openTable(HEBMJ_GAME_KIND_ID, 4);
        receive(100, "B:3,5 W:0,1 W:0 B:1,1,2,3,11,12,14,15,20,21,22,23,28,28 B:59,15,10");
        world.advance(5);
        heard();
    }
    static bool offered(const std::string& button) { return at(button).localPosition.x < 1000; }

    // The own player declares with a chi: of the hand only W9, in slot 3, can go.
    void chiTing() {
        receive(100, "B:3,5 W:1,1 W:0 B:W2,W2,W4,W6,W9,B5,B5,B5,T6,T7,T8,28,28,W1 B:59,15,10");
        world.advance(5);
        receive(101, "W:1 B:W1");
        receive(101, "W:0 B:W5");
        receive(105, "W:1,0 W:128 B:W5");
    }
    // What a double tap sends.
    Lines play(int slot) {
        heard();
        game().OnMahjongDoubleClick(slot);
        return heard("sent");
    }
};

TEST_F(HEBMJTable, aDeclarationWithoutAnAnswerLocksNothing) {
    for (const std::string discarded : {"", "W9", "T6"}) {
        chiTing();
        EXPECT_EQ(play(3), Lines{"sent 11 01 00 02 09"});
        EXPECT_EQ(play(1), Lines{});
        if (discarded.empty()) {
            receive(114, "W:1 B:0 T:0 W:65535");  // a refusal
        } else {
            receive(101, "W:1 B:" + discarded);
            receive(102, "B:W1 W:0,1 T:0");
        }
        EXPECT_EQ(play(1), Lines{"sent 1 02"}) << discarded;
    }
}

TEST_F(HEBMJTable, aDeclaredHandThatDrewNothingPlaysWhatKeepsItReady) {
    chiTing();
    receive(114, "W:1 B:T2 T:1 W:1");
    EXPECT_EQ(play(1), Lines{});
    game().OnMahjongClick(3);
    world.advance(1);
    EXPECT_EQ(tipsText(), "tips W2 x1 2, ZH x1 2");
    EXPECT_EQ(play(3), Lines{"sent 11 01 00 02 09"});

    const std::string hand =
        " B:11 B:W2,W2,W9,B5,B5,B5,T6,T7,T8,28,28,0*3 B:0 B:0,1,0,0 B:0*24 W:128 B:W5,W5 W:0";
    const auto restore = [&](const std::string& turn, const std::string& offers,
                             const std::string& declared) {
        data.gameStatus = 101;
        auto scene = body("W:0," + turn + " B:T2,54 T:0*4 W:65535 B:0 B:0*244" + hand +
                          " B:0*66 B:15,10 W:0*4 L:0*4 W:" + offers + " B:" + declared + " W:1");
        game().onFrameGameSceneCallback(scene);
    };
    restore("1", "0*4", "0,2,0,0");
    EXPECT_EQ(play(1), Lines{});
    EXPECT_EQ(play(3), Lines{"sent 1 09"});

    // 255 is no offer, and takes no turn away.
    restore("1", "0,255,0,0", "0*4");
    EXPECT_FALSE(offered("Peng"));
    click("Ting");
    receive(112, "W:1");
    EXPECT_TRUE(offered("Cancel2"));
    restore("2", "0,255,0,0", "0*4");
    EXPECT_FALSE(offered("Cancel"));
}

TEST_F(HEBMJTable, onlyWhoHasDeclaredSeesTheBaoTile) {
    receive(114, "W:2 B:20 T:1 W:2");
    EXPECT_FALSE(shown("Jing1"));
    EXPECT_TRUE(shown("Jing2"));
    EXPECT_TRUE(MahjongTable::getInstance()->handAt(2).laidDown());
    receive(114, "W:1 B:20 T:1 W:2");
    EXPECT_TRUE(shown("Jing1"));
    EXPECT_FALSE(shown("Jing2"));
    // A refusal concerns the named player alone.
    receive(114, "W:3 B:0 T:0 W:2");
    EXPECT_TRUE(shown("Jing1"));
    // One that is withdrawn leaves no mark.
    EXPECT_TRUE(shown("4/TingIcon"));
    receive(114, "W:2 B:20 T:0 W:2");
    EXPECT_FALSE(shown("4/TingIcon"));
    EXPECT_FALSE(MahjongTable::getInstance()->handAt(2).laidDown());
}

TEST_F(HEBMJTable, aDeclarationEndsWithItsRoundWhoeverSitsThereByThen) {
    receive(114, "W:2 B:20 T:1 W:2");
    std::swap(data.getUserByID(11)->wChairID, data.getUserByID(13)->wChairID);
    game().onUserStatusCallback(11, 0, 3, US_SIT);
    game().ResetAll();
    for (const std::string place : {"1", "2", "3", "4"}) {
        EXPECT_FALSE(shown(place + "/TingIcon")) << place;
    }
}

TEST_F(HEBMJTable, aRoundEndThatWasMissedLeavesAFreeTable) {
    receive(114, "W:2 B:20 T:1 W:2");
    receive(114, "W:1 B:20 T:1 W:2");
    data.gameStatus = 0;
    auto nothing = body("B:0");
    game().onFrameGameSceneCallback(nothing);
    EXPECT_TRUE(shown("Jing2"));
    EXPECT_FALSE(shown("1/TingIcon"));
    EXPECT_FALSE(MahjongTable::getInstance()->handAt(2).laidDown());
    // The own status may come behind.
    data.getUserByID(11)->cbUserStatus = US_SIT;
    game().onUserStatusCallback(11, 0, 1, US_SIT);
    EXPECT_TRUE(shown("RoomNum/Start"));
}

TEST_F(HEBMJTable, aChiIsOneThatServerAndHandAllow) {
    receive(101, "W:1 B:28");
    receive(101, "W:0 B:13");
    receive(104, "W:0 W:323 B:13");  // all but the right one, and with ting all but the centre one
    click("Chi");
    EXPECT_TRUE(shown("ChiPanel"));
    EXPECT_FALSE(shown("ChiPanel/3"));
    click("ChiPanel/2");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 01 00 0d"});
    receive(104, "W:0 W:320 B:13");
    EXPECT_FALSE(offered("Chi"));
    click("Chi_Ting");
    click("ChiPanel/2");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 00 01 0d"});
    receive(104, "W:0 W:64 B:15");
    click("Chi_Ting");
    EXPECT_EQ(heard("sent"), Lines{});
    EXPECT_TRUE(offered("Chi_Ting"));
}

TEST_F(HEBMJTable, theSettlementTellsHowAHandWasWon) {
    const std::string none = "B:0*4 B:0*56 ";
    const std::string melds = " B:0*4 B:0*96 ";
    const struct {
        std::string end;
        std::string expected;
    } cases[]{
        {"I:0,3,0,0 W:65535 B:5" + melds + "I:-2,6,-2,-2 L:-6,18,-6,-6 L:0*4 T:0 W:64,0,0,64",
         "自摸(平胡) 12倍 三家\n"},
        {"I:24,0,0,0 W:1 B:5" + melds + "I:0*4 L:8,-8,0,0 L:0*4 T:0 W:0,128,0,0",
         "放炮(对宝·摸宝·未听牌) 8倍 下家\n"},
        // Two winners, and two that haven't won.
        {"I:2,255,4,0 W:1 B:5" + melds + "I:0*4 L:3,-10,7,0 L:0*4 T:0 W:0*4",
         "放炮(平胡) 3倍 下家\n放炮(夹胡) 7倍 上家\n"},
        {"I:0*4 W:65535 B:0" + melds + "I:0*4 L:0*4 L:0*4 T:1 W:0*4", ""},
    };
    for (const auto& [end, expected] : cases) {
        receive(106, none + end);
        EXPECT_EQ(settlementLines(), expected);
    }
}

TEST(HEBMJReplay, isSilentAndLeftWithTheTablesButton) {
    const SampleRecords sample("hebmj-rounds.txt");
    Client client;
    client.openReplay(HEBMJ_GAME_KIND_ID, sample.records, sample.records->playRecord());
    EXPECT_EQ(client.count("sound playingInGame"), 0);
    client.click("LevelRoom");
    EXPECT_EQ(client.heard("session"), Lines{"session backToMainMenu"});
}

}  // namespace

}  // namespace tables::HEBMJ
