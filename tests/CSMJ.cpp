/*
 * Plays CSMJ as a client sees it, through a recorded room, single server messages and replays. The
 * table fixture deals the own user a hand with two kongs, and its helpers build the long messages
 * for a round's end and for a restored connection. Tests feed these in the order a server would,
 * let the world's clock run where something is animated, and read the sent lines, the buttons and
 * the settlement. What the kong with the dice leaves behind, within a round and beyond it, gets
 * the closest look.
 */
#include "Common/GameKindDefine.h"
#include "Games/Mahjong/DODALogic.h"
#include "Samples.h"
#include "Settlement.h"
#include "Shell/UIJQRoomListItem.h"

namespace tables {

namespace {

TEST(CSMJ, aRoomIsPlayedWithSmallWinsBirdsAndTheLastTile) {
    expectInOrder(play("csmj-room.txt"),
                  {
                      "UITeXiao_DaSiXi shown \"大四喜\" at 0,251",
                      "seat 2 open W2 W7 W8 B1 B1 B9 T3 T3 T3 T3 T5 T6 T9",
                      "seat 0 hand W1 W2 W3 W4 W5 W6 B2 B3 B4 B5 B6 B8 B8, drawn W9",
                      "SurplusCardNum shown \"55\" at -576,321",
                      "tips B1 x1 4, B4 x1 3, B7 x1 4",
                      // After the reconnect.
                      "SurplusCardNum shown \"1\" at -576,321",
                      "8.25 sent 6 01",
                      "8.25 sent 3 80 10 00",
                      "UI_ZhaNiao/TOP/MJ/1 shown \"W5\" at -26,0",
                      "UI_Settlement/frame_03/1/play_Panel/Grid/ (3) shown \"大胡：海底捞月\" at 0,-60",
                      "15.85 session sendReadyMsg",
                      "19.05 sent 3 20 05 01",
                      "BuZhang_DragMahjong/1 shown \"T1\" at -50,40",
                      "seat 0 hand B2 B2 B2 B2 B3 B4 T6 T7 T8 T8, melds W5.W5.W5.W5, discards T1 W8",
                      "21.90 sent 3 80 17 00",
                      "UI_Settlement/frame_03/1/totalScore shown \"+8\" at 135,0",
                      "UI_Over/frame_03/1/totalScore shown \"+23\" at 70,-248",
                  });
}

// The own user sits on chair 1.
class CSMJTable : public testing::Test, protected Client {
  protected:
    CSMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 8};
        openTable(CSMJ_GAME_KIND_ID, 4);
        start();
    }
    // The own user deals, and holds two kongs.
    void start() {
        // Thirteen tiles, an empty place and the drawn T8, which is slot 14. Double-clicking that
        // slot therefore sends 1a, the tile number 26. The 55 is the count of tiles left, from
        // which later tests go on.
        receive(
            100,
            "B:3,5 W:1,1 B:48 B:W5,W5,W5,W5,B2,B2,B2,B2,B3,B4,T6,T7,T8,0 B:55,15,10,T8 B:0*4 I:0*4 B:0*56");
        world.advance(4);
        heard();
    }
    // What the birds are worth between two players, the small wins, the birds that hit each chair, and those
    // that each has turned up.
    void end(const std::string& rights, const std::string& discarder, const std::string& uNiaoBeiShu = "0*16",
             const std::string& uXiaoHuKind = "0*4", const std::string& hits = "0*20",
             const std::string& turned = "0*20") {
        // The lists must keep their full length, or whatever follows them shifts. Hits and turned
        // birds are 20 bytes each: four counts, one for each chair, then four tiles for each
        // chair. The sixteen uNiaoBeiShu are four rows of four, and chair 1 owns the second row.
        receive(106, "B:0*60 I:" + rights + ",0*4 W:" + discarder + " B:W5 I:0*4 B:0*84 B:" + hits +
                         " B:" + turned + " I:0*12 I:" + uNiaoBeiShu + " B:" + uXiaoHuKind + " I:0*8");
    }
    // The own player's tiles with the one drawn last, then what kongs with the dice and the last tile's offer
    // have left.
    void restore(const std::string& hand, const std::string& offers) {
        data.gameStatus = 101;
        // The hand is sixteen bytes: a count, fourteen places and the drawn tile. Chair 1 also has
        // one meld, a kong of W5. A meld takes five bytes, so the 20 zeros before it are the four
        // melds of chair 0.
        auto scene =
            body("W:0,1 B:40 T:0*4 W:65535 B:0 B:0*4 B:0*240 B:" + hand +
                 " B:0,1,0,0 B:0*20,32,W5,W5 W:1 B:0*15 B:0*40 B:0*29 B:15,10 W:0*4 I:0*4 B:0*4 T:" + offers +
                 " I:0*4");
        game().onFrameGameSceneCallback(scene);
        // A body that is too short would be read past its end, and the test would go on with wrong
        // values.
        EXPECT_FALSE(scene.overrun());
    }
    // Valid because the fixture opens the table with the CSMJ kind, whose logic is a DODALogic.
    static DODALogic& table() { return static_cast<DODALogic&>(game()); }
    static bool offered(const std::string& button) { return at(button).localPosition.x < 1000; }
    // Returns everything sent since the log was last read, so a caller that has clicked before
    // looks at the last line alone.
    Lines discarded(int slot) {
        table().OnMahjongDoubleClick(slot);
        return heard("sent");
    }
};

// The rights are sums of bits: 262192 is 262144 plus 48, which gives two big wins of 4 each. Small
// wins add up likewise, 3 being two of them and 12 two others. In the second case the own row
// -2,0,0,3 becomes -2 against chair 0 and 3 against chair 3. In the last case a right of 255 is no
// win, and the bird worth 1 isn't listed either.
TEST_F(CSMJTable, theSettlementTellsWhatConcernsTheOwnPlayer) {
    const struct {
        std::string rights, discarder, uNiaoBeiShu, uXiaoHuKind, expected;
    } cases[]{
        {"0,262145,0,0", "65535", "0*16", "0*4", "自摸平胡 1番 本家\n"},
        {"262145,0,0,0", "65535", "0*4,-2,0,0,3,0*8", "0*4",
         "自摸平胡 -1番 下家\n扎鸟 -2番 下家\n扎鸟 3番 对家\n"},
        {"0,262192,0,0", "3", "0*16", "0*4", "大胡：清一色 4番 对家\n大胡：七对 4番 对家\n"},
        {"0,0,262146,0", "1", "0*16", "0*4", "大胡：抢杠胡 -4番 上家\n平胡 -1番 上家\n"},
        {"262144,0,0,512", "1", "0*16", "0*4", "平胡 -1番 下家\n大胡：将将胡 -4番 对家\n"},
        {"262144,0,0,0", "3", "0*16", "0,0,3,0", "小胡：大四喜 -1番 上家\n小胡：六六顺 -1番 上家\n"},
        {"255,0,0,0", "65535", "0*4,1,0*11", "0,12,0,0", "小胡：板板胡 3番 本家\n小胡：缺一色 3番 本家\n"},
    };
    for (const auto& [rights, discarder, uNiaoBeiShu, uXiaoHuKind, expected] : cases) {
        end(rights, discarder, uNiaoBeiShu, uXiaoHuKind);
        EXPECT_EQ(settlementLines({"Text1", "Text3"}), expected);
    }
}

// Chair 0 wins from chair 3. The birds W5 and W9 hit those two and leave the middle, while B2 hits
// chair 1, which neither won nor paid, so the second tile stays with the frame. The settlement
// waits until this is over. In the second round the one bird leaves, and the frame goes with it.
TEST_F(CSMJTable, aBirdHitsOnlyWhoWonOrPaid) {
    end("262144,0,0,0", "3", "0*16", "0*4", "1,1,0,1,W5,0*3,B2,0*7,W9,0*3", "3,0*3,W5,B2,W9,0*13");
    world.advance(3.6);
    EXPECT_TRUE(shown("UI_ZhaNiao/TOP/MJ/1"));
    world.advance(3);
    EXPECT_FALSE(shown("UI_ZhaNiao/TOP/MJ/1"));
    EXPECT_TRUE(shown("UI_ZhaNiao/TOP/MJ/2"));
    EXPECT_TRUE(shown("UI_ZhaNiao/TOP/frame"));
    EXPECT_FALSE(shown("UI_ZhaNiao/TOP/MJ/3"));
    EXPECT_FALSE(shown("UI_Settlement"));
    world.advance(2);
    EXPECT_TRUE(shown("UI_Settlement"));

    end("262144,0,0,0", "3", "0*16", "0*4", "1,0*3,W5,0*15", "1,0*3,W5,0*15");
    world.advance(6.6);
    EXPECT_TRUE(shown("UI_ZhaNiao/TOP"));
    EXPECT_FALSE(shown("UI_ZhaNiao/TOP/frame"));  // its last tile has gone
}

// The second choice is the kong of B2, sent as 0b. Two opened tiles take the count from 55 to 53.
// From then on a double click discards nothing, though kongs with the dice may still be chosen.
// The end of the round has to lift this, or the next hand couldn't be played.
TEST_F(CSMJTable, aKongWithTheDiceGivesTheHandAwayForTheRound) {
    click("ShaiZi");
    click("GangChosePanel/2");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 20 0b 01"}));
    receive(105, "W:1,1 B:32,B2");
    receive(116, "B:T1,W8,0 W:1 T:0");
    EXPECT_TRUE(shown("TrusteePanel"));
    EXPECT_EQ(text("SurplusCardNum"), "53");

    receive(102, "B:W9,48 W:1 T:0");
    EXPECT_EQ(discarded(14), Lines{});
    EXPECT_TRUE(offered("Cancel"));
    EXPECT_TRUE(offered("ShaiZi"));
    EXPECT_FALSE(offered("Gang"));

    end("0*4", "65535");
    EXPECT_FALSE(shown("TrusteePanel"));
    world.advance(3);
    click("UI_Settlement/frame_03/Next");
    start();
    EXPECT_EQ(discarded(14).back(), "sent 1 1a");
}

// No message 105 comes back, so the request alone must not lock the hand.
TEST_F(CSMJTable, aKongThatTheServerRefusesLeavesTheHand) {
    click("ShaiZi");
    click("GangChosePanel/2");
    EXPECT_FALSE(shown("TrusteePanel"));
    EXPECT_EQ(discarded(14).back(), "sent 1 1a");
}

TEST_F(CSMJTable, anOpenedTileThatWinsComesFromTheTable) {
    click("ShaiZi");
    click("GangChosePanel/1");
    receive(105, "W:1,1 B:32,W5");
    receive(116, "B:T8,W8,0 W:1 T:0");
    receive(106,
            "B:0*4 B:0*14,B2,B2,B2,B2,B3,B4,T6,T7,T8,T8,T8,0*31 I:0,270337,0,0,0*4 W:65535 B:T8 "
            "I:0*4 B:0*84 B:0*40 I:0*28 B:0*4 I:0*8");
    // The server's hand has eleven tiles, the winning T8 among them. That one was opened on the
    // table, so ten remain here.
    EXPECT_EQ(std::ranges::count_if(table().cbCardData(), [](int tile) { return tile != 0; }), 10);
}

// Both kongs are listed, but the last group names W5 alone for the dice, so the button sends it at
// once without a choice.
TEST_F(CSMJTable, theServerSaysWhichKongTheDiceAllow) {
    receive(113, "B:2,W5,B2,0*2 B:32,32,0*2 B:1,W5,0*3");
    click("ShaiZi");
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 20 05 01"}));
}

// Message 113 comes ahead of the deal here, so starting a round must not clear it. The second pass
// shows that the next message replaces the first one's tile.
TEST_F(CSMJTable, kongsThatAreToldBeforeTheStartAreThoseOfTheRound) {
    for (const std::string tile : {"W5", "B2"}) {
        end("0*4", "65535");
        world.advance(6);
        receive(113, "B:2,W5,B2,0*2 B:32,32,0*2 B:1," + tile + ",0*3");
        start();
        click("ShaiZi");
        EXPECT_EQ(heard("sent"), (Lines{tile == "W5" ? "sent 3 20 05 01" : "sent 3 20 0b 01"}));
    }
}

// The round ends once with its result and once unseen, with a scene in the free state. Either way
// the dice must ask again, so the first click sends nothing and the choice of W5 does.
TEST_F(CSMJTable, whatTheDiceAllowedEndsWithTheRound) {
    for (const bool missed : {false, true}) {
        receive(113, "B:2,W5,B2,0*2 B:32,32,0*2 B:1,B2,0*3");
        if (missed) {
            data.gameStatus = GS_FREE;
            ZOzReader scene;
            game().onFrameGameSceneCallback(scene);
        } else {
            end("0*4", "65535");
        }
        start();
        click("ShaiZi");
        EXPECT_EQ(heard("sent"), Lines{}) << missed;
        click("GangChosePanel/1");
        EXPECT_EQ(heard("sent"), (Lines{"sent 3 20 05 01"}));
    }
}

// The same round is restored first, and B2 is still the one kong for the dice. A changed
// wPlayCount then marks another round, in which the old answer must not be used.
TEST_F(CSMJTable, whatTheDiceAllowOutlastsALostConnectionButNotTheRound) {
    receive(113, "B:2,B2,T8,0*2 B:32,32,0*2 B:1,B2,0*3");
    for (const auto& sent : {Lines{"sent 3 20 0b 01"}, Lines{}}) {
        restore("11,B2,B2,B2,B2,B3,T7,T8,T8,T8,T8,W9,0*3,W9", "0*4 T:0 B:0,0 T:0");
        receive(104, "W:1 B:48,0");
        click("ShaiZi");
        EXPECT_EQ(heard("sent"), sent);
        ++data.roomData->wPlayCount;  // the next connection finds another round, with both to choose from
    }
}

// The claimed tile may be the first of the two opened, so taking the river's last one blindly
// would leave the wrong tile.
TEST_F(CSMJTable, eitherOpenedTileCanBeClaimed) {
    for (const std::string claimed : {"T1", "W8"}) {
        receive(116, "B:T1,W8,0 W:0 T:0");
        receive(105, "W:2,0 B:8," + claimed);
        EXPECT_EQ(table().seaAt(0).lastTile(), claimed == "T1" ? "W8" : "T1");
        table().seaAt(0).ClearAll();
    }
}

// One Cancel button answers two kinds of offer: the last tile is declined with 6 00, an ordinary
// claim with 3 00 and the tile. A last tile's offer left open would make the second answer the
// wrong one.
TEST_F(CSMJTable, theLastTilesOfferEndsWithItsAnswerOrWithTheNextOne) {
    discarded(14);
    receive(101, "W:1 B:T8");
    receive(117, "W:1");
    EXPECT_TRUE(offered("Yao"));
    receive(117, "W:0");
    EXPECT_FALSE(offered("Yao"));
    receive(117, "W:1");
    click("Cancel");
    receive(104, "W:0 B:8,W5");
    EXPECT_FALSE(offered("Yao"));
    click("Cancel");
    EXPECT_EQ(heard("sent"), (Lines{"sent 6 00", "sent 3 00 05 00"}));
}

TEST_F(CSMJTable, theKongWithTheDiceOutlastsALostConnection) {
    restore("11,B2,B2,B2,B3,B4,T6,T7,T8,T8,T8,W9,0*3,W9", "0,1,0,0 T:1 B:T1,W8 T:0");
    EXPECT_TRUE(shown("TrusteePanel"));
    EXPECT_TRUE(shown("BuZhang_DragMahjong/2"));
    EXPECT_EQ(table().seaAt(1).lastTile(), "W8");
    EXPECT_EQ(discarded(14), Lines{});

    data.gameStatus = 0;
    ZOzReader nothing;
    game().onFrameGameSceneCallback(nothing);
    EXPECT_FALSE(shown("TrusteePanel"));
}

TEST_F(CSMJTable, whoWatchesIsOfferedNothing) {
    data.users.at(11).wChairID = INVALID_CHAIR;
    restore("0*16", "0*4 T:0 B:0,0 T:1");
    world.advance(1);
    EXPECT_FALSE(offered("Yao"));
    EXPECT_FALSE(shown("game_Hint"));
}

TEST_F(CSMJTable, theHintGoesWithTheOwnDraw) {
    discarded(14);
    receive(101, "W:1 B:T8");
    world.advance(1);
    EXPECT_TRUE(shown("game_Hint"));
    receive(102, "B:W9,0 W:1 T:0");
    EXPECT_FALSE(shown("game_Hint"));
}

// The button is pressed and never released, so it is message 111 that has to close the tips.
TEST_F(CSMJTable, theTipsCloseWithTheirButton) {
    discarded(14);
    receive(101, "W:1 B:T8");
    world.advance(1);
    at("game_Hint").get<Button>()->press(true);
    EXPECT_NE(tipsText(), "tips none");
    receive(111, "B:T8,0");
    EXPECT_EQ(tipsText(), "tips none");
}

TEST_F(CSMJTable, everyWinnerOfADiscardIsCalled) {
    end("262144,262144,0,0", "3");
    for (const auto* word : {"UITeXiao_Hu", "UITeXiao_Hu4"}) {
        EXPECT_FALSE(at(word).get<Animation>()->playing().empty()) << word;
    }
}

TEST_F(CSMJTable, theLobbyListsTheRoomUntilItIsDismissed) {
    const auto& rooms = UIJQRoomListItem::getInstance().roomList;
    game().onOpenRoomEnterCallbcak();
    ASSERT_EQ(rooms.size(), 1);
    // Compares the length alone, eleven characters, as the time itself changes.
    EXPECT_EQ(rooms.front().date.size(), std::string("12-31 23:59").size());
    game().onOpenRoomDismissResultCallback(nullptr);
    EXPECT_TRUE(rooms.empty());
}

TEST_F(CSMJTable, whoDiscardsWithOneTapHasTheDrawnTileRaised) {
    world.preferences.SetFloat(sendCardModePrefs, 1);
    receive(101, "W:1 B:T8");
    receive(102, "B:W9,0 W:1 T:0");
    EXPECT_EQ(table().cardControllers[0]->GetSelectIndex(), 14);
    heard();
    table().OnMahjongClick(14);
    EXPECT_EQ(heard("sent"), (Lines{"sent 1 09"}));
}

class CSMJReplay : public testing::Test, protected Client {};

// Of the first round only what begins and ends it, and the small wins.
TEST_F(CSMJReplay, aQuickEndWaitsForTheSmallWins) {
    // Copies the wanted records whole, head included, since the replay reads them as it would the
    // full file. The header has to be read first to reach the first record. With the moves gone,
    // the end follows the small wins closely, and the winning sound must still wait for them.
    const SampleRecords sample("csmj-rounds.txt");
    const auto record = sample.records->playRecord();
    const auto whole = sample.records->file("round1").value();
    ZOzReader reader(whole);
    ReadRecordHeader(reader);
    Bytes items;
    while (!reader.atEnd()) {
        const auto from = whole.begin() + static_cast<std::ptrdiff_t>(reader.position());
        const auto head = ReadPR_DataHead(reader);
        reader.skip(static_cast<std::size_t>(head.wDataSize));
        if (head.wIdentifier < 203 || head.wIdentifier == 211 || head.wIdentifier == 212) {
            items.insert(items.end(), from, whole.begin() + static_cast<std::ptrdiff_t>(reader.position()));
        }
    }
    record->pConverData = ZOzReader(items);
    openReplay(CSMJ_GAME_KIND_ID, sample.records, record);
    world.advance(18);
    EXPECT_FALSE(at("UITeXiao_LiuLiuShun").get<Animation>()->playing().empty());
    EXPECT_EQ(count("sound hu"), 0);
    world.advance(2);
    EXPECT_EQ(count("sound hu"), 1);
}

TEST_F(CSMJReplay, tellsWhoLeftTheLastTile) {
    const SampleRecords sample("csmj-rounds.txt");
    world.preferences.SetFloat("feifangyan", 1);
    openReplay(CSMJ_GAME_KIND_ID, sample.records, sample.records->playRecord());
    EXPECT_EQ(game().audioCtrl->object().name, "AudioDictionariesPTH");
    click("UI_RePlay/Next");
    constexpr int patience = 300;
    bool left = false;
    // The word is gone again by the end, so it is looked for after each second. The limit makes a
    // replay that never settles fail instead of hanging.
    for (int second = 0; second < patience && !shown("UI_Settlement"); ++second) {
        world.advance(1);
        left = left || at("UITeXiao_Guo").localPosition.x < 0;
    }
    EXPECT_TRUE(left);
    EXPECT_EQ(settlementLines({"Text1", "Text3"}),
              "大胡：海底捞月 4番 本家\n大胡：七对 4番 本家\n"
              "扎鸟 1番 上家\n扎鸟 1番 对家\n扎鸟 1番 下家\n");
}

}  // namespace

}  // namespace tables
