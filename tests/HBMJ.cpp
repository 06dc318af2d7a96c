/*
 * Tests a mahjong game at three levels: lists of hands with the wins they wait for, a whole room
 * played from a sample, and a client fed with single table messages. In the table tests a message
 * goes in as a number and a text of typed fields, taps go in by slot, and the checks read what is
 * shown and which lines were sent. Reading those lines uses them up, so each check sees what came
 * since the one before. A round runs from the deal (100) through the covering choice, answered by
 * 114 and closed by 115, to discards, claims and the settlement (106).
 */
#include "Common/GameKindDefine.h"
#include "Games/HBMJ/HBMJHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::HBMJ {

namespace {

TEST(HBMJ, winsByPatternAndColour) {
    WinTable<HBMJHuLogic> table;
    table.hand.besides = {0};
    // A row holds the concealed tiles, the melds beside them and the expected text: the win's
    // name, its number and, after the colon, the tiles that complete it. The suits c, d and b come
    // back as W, B and T, and z as the honours. An empty text means that no tile completes the
    // hand. So 9c beside four melds waits for its own pair, W9.
    table.expect({
        // A tile that wins in two ways is listed with both.
        {"112233c 112233d 1z", {}, "七对 2: EA, 门清 平胡 2: EA"},
        {"1111223344668c", {}, "清一色豪华七对 11: W8"},
        {"11335577z 22446c", {}, "七对 2: W6"},
        {"1122334455667z", {}, "清风 6: BA"},
        {"19c 19d 19b 1234567z", {}, "十三幺 10: W1 W9 B1 B9 T1 T9 EA SO WE NO ZH FA BA"},
        {"19c 19d 19b 1123456z", {}, "十三幺 10: BA"},
        // A single tile, and other triplets.
        {"9c", {peng(1), peng(3), peng(5), peng(7)}, "清金钩钓 5: W9"},
        {"1z", {peng(1), peng(13), peng(5), peng(7)}, "金钩钓 2: EA"},
        {"111c 555d 999b 1155z", {}, "门清 对对胡 5: EA ZH"},
        {"111c 555d 1155z", {peng(27)}, "对对胡 3: EA ZH"},
        {"111c 555c 1155z", {anGang(9)}, "门清 混一色+对对胡 7: EA ZH"},
        {"111z 1155z", {peng(30), peng(31)}, "清风 6: EA ZH"},
        // Straights, of one suit or of three.
        {"123456789c 2256d", {}, "门清 一条龙 4: B4 B7"},
        {"123456789c 1b", {peng(28)}, "一条龙 2: T1"},
        {"1234567899c", {peng(2)}, "清一条龙 5: W3 W6 W9"},
        {"123c 456d 789b 22z 67d", {}, "门清 花龙 7: B5 B8"},
        // Won with the 5 of characters between its neighbours; without them the hand must be complete.
        {"46c 123d 456d 999d 22b", {}, "门清 捉五 7: W5"},
        {"46d 123c 456b 999b 22b", {}, "门清 平胡 2: B5"},
        {"1112223334467c", {}, "门清 清一色 5: W5 W8"},
        // Melds open the hand, but concealed kongs don't.
        {"123c 456b 5z", {peng(10), anGang(18)}, "平胡 1: ZH"},
        {"123c 456b 5z", {anGang(10), anGang(18)}, "门清 平胡 2: ZH"},
        {"1357c 2468d 13579b", {}, ""},
    });
}

TEST(HBMJ, someRoomsNeedEightTilesOfOneSuit) {
    WinTable<HBMJHuLogic> table;
    // This value selects the rule. With 0, in the test above, 112233c 112233d 1z wins with EA;
    // with 1 the same tiles win nothing, since neither suit gets past six.
    table.hand.besides = {1};
    // The winning tile counts towards the eight. In 234c 678c 33d 89d with a triplet of tile 10
    // the second suit has four tiles in the hand and three in the meld, and B7 makes the eighth.
    table.expect({
        {"123456c 111d 11b 23b", {}, ""},
        // Seven: only the suit's own tiles complete it. A kong counts four.
        {"1234c 567c 111d 222b", {}, "门清 平胡 2: W1 W4 W7"},
        {"123c 11d 55b", {anGang(9)}, ""},
        {"234c 678c 33d 89d", {peng(10)}, "平胡 1: B7"},
        {"1c 555d", {anGang(9), anGang(8), peng(20)}, "对对胡 3: W1"},
        // The second suit may be the one.
        {"456c 1112345d", {anGang(1)}, "门清 平胡 2: B2 B3 B5 B6"},
        {"112233c 112233d 1z", {}, ""},
        {"11223344c 11223d", {}, "七对 2: B3, 门清 平胡 2: B3"},
        {"19c 19d 19b 1234567z", {}, ""},
    });
}

TEST(HBMJ, aRoomIsPlayedToItsResult) {
    // A covering message has a count, four slots and then the tiles from those slots in the same
    // order. The first line therefore covers slots 1, 2, 10 and 9, which hold tiles 1, 2, 11 and
    // 9. Unused places are zero, as in the later one that covers tile 5 in slot 2 alone.
    expectInOrder(
        play("hbmj-room.txt"),
        {
            "3.30 sent 6 04 01 02 0a 09 01 02 0b 09",
            "4.50 sent 1 1f",
            "tips B4 x4 4, B7 x4 4",
            "11.50 sent 3 80 0d",
            "UI_Settlement/frame_03/1/totalScore shown \"+21\" at 135,0",
            // After the reconnect the choice is still open, and later the covered tile is known.
            "KouPai shown at -110,-186",
            "22.33 sent 6 01 02 00 00 00 05 00 00 00",
            "seat 3 hand back back back back back back back back back back back back back, drawn back",
            "tips W5 x4 2, T1 x4 1, T4 x4 3, T7 x4 3",
            "34.95 sent 1 20",
            "UI_Settlement/frame_03/1/totalScore shown \"-7\" at 135,0",
            "44.35 sent 1 21",
            "UI_Over/frame_03/1/totalScore shown \"+8\" at 70,-248",
            "UI_Over/frame_03/1/Panel/Grid/Left2/Text shown \"+21\" at 140,0",
        });
}

// Reads covering from the shading the player sees, not from the message that asked for it. The
// slots come in the order of places(), and the expected lists rely on that order.
std::vector<int> coveredSlots() {
    std::vector<int> slots;
    for (const auto& tile : MahjongTable::getInstance()->handAt(1).places()) {
        if (tile.shaded) {
            slots.push_back(tile.slot);
        }
    }
    return slots;
}

TEST(HBMJ, aReplayShowsWhatEverybodyCovers) {
    const SampleRecords sample("hbmj-rounds.txt");
    Client client;
    client.openReplay(HBMJ_GAME_KIND_ID, sample.records, sample.records->playRecord());
    client.world.advance(5);
    EXPECT_EQ(client.text("Lbl_Round"), "局数:1/2");  // those that were recorded
    EXPECT_EQ(coveredSlots(), std::vector<int>{});
    // Nothing is shaded at 5 seconds and four tiles are at 5.5, so the two checks enclose the
    // moment at which the replay shows the covering.
    client.world.advance(0.5);
    EXPECT_EQ(coveredSlots(), (std::vector{4, 5, 12, 13}));
    EXPECT_EQ(MahjongTable::getInstance()->cbLeftCardCount, 83);
}

TEST(HBMJ, aReplayGoesOnWithoutTheEndOfThePhase) {
    constexpr int endOfPhase = 214;
    constexpr int unknown = 255;
    const SampleRecords sample("hbmj-rounds.txt");
    auto file = sample.records->file("round1").value();
    ZOzReader items(file);
    ReadRecordHeader(items);
    while (!items.atEnd()) {
        // The position is taken before the head is read, because the identifier stands at the
        // head's start and is overwritten there.
        const auto place = items.position();
        const auto head = ReadPR_DataHead(items);
        if (head.wIdentifier == endOfPhase) {
            // Both identifiers fit in one byte, so the record keeps its length, and the size in
            // its head still leads to the next one.
            file.at(place) = unknown;
        }
        items.skip(head.wDataSize);
    }
    const auto record = sample.records->playRecord();
    record->pConverData = ZOzReader(file);
    // The new reader starts at the beginning of the file, so the header has to be read past again
    // before the replay can take the first record.
    ReadRecordHeader(record->pConverData);
    Client client;
    client.openReplay(HBMJ_GAME_KIND_ID, sample.records, record);
    client.world.advance(10);
    // A discard on the table proves that the replay got beyond the covering phase, though nothing
    // told it that the phase was over.
    EXPECT_EQ(MahjongTable::getInstance()->seaAt(0).lastTile(), "SO");
}

TEST(HBMJ, aRecordFromAnotherRoomHasNoRoomNumber) {
    const SampleRecords sample("hbmj-rounds.txt");
    // A ranked room takes its title from the record's name, without the leading 河北 and with 场
    // added: 河北8连胜 becomes 8连胜场. The other type gets an empty title and no round label.
    for (const auto& [serverType, title] :
         {std::pair{SERVER_TYPE_RANK, "8连胜场"}, {SERVER_TYPE_GOLDEN, ""}}) {
        Client client;
        const auto record = sample.records->playRecord();
        record->name = "河北8连胜";
        record->header.baseInfo.wServerType = serverType;
        // Set before the replay opens, so that an owner left over from an earlier table would show
        // up as a housekeeper mark if the replay used it.
        client.data.roomData = RoomData{.nOwnerID = 1001};  // of the table before
        client.openReplay(HBMJ_GAME_KIND_ID, sample.records, record);
        EXPECT_FALSE(client.shown("1/Housekeeper"));
        client.world.advance(1);
        EXPECT_EQ(client.text("Lbl_Room"), title);
        EXPECT_EQ(client.shown("Lbl_Round"), serverType == SERVER_TYPE_RANK);
    }
}

// The own user sits on chair 1 and has the first turn; chair 0 deals.
class HBMJTable : public testing::Test, protected Client {
  protected:
    // The four rounds set here are the second number of the round label, as in 局数:2/4.
    HBMJTable() {
        data.roomData = RoomData{.wTotalPlayNum = 4};
        openTable(HBMJ_GAME_KIND_ID, 4);
    }

    // Covering says whether the round begins with it, and how many tiles each chair may cover.
    void deal(const std::string& covering, const std::string& first = "1",
              const std::string& hand = "1,2,3,5,5,11,12,13,20,21,22,28,28,30") {
        // B, W, I, L and T stand for fields of different types, and 0*4 repeats a value four
        // times. The default hand has 14 tiles with two 5s in slots 4 and 5, which the covering
        // tests use.
        receive(100, "B:3,5 W:0," + first + " B:0 B:" + hand + " B:84,15,10 " + covering + " B:0");
    }
    void start(const std::string& covering) {
        deal(covering);
        // The deal is shown over time. Tests that need a message to arrive during it call deal()
        // and move the clock themselves.
        world.advance(4);
    }
    // What a double tap sends.
    Lines play(int slot) {
        // Drops earlier lines, so the result holds what this tap caused. An empty result means
        // that the tap was refused.
        heard();
        game().OnMahjongDoubleClick(slot);
        return heard("sent");
    }
};

TEST_F(HBMJTable, coveredTilesStayInTheHandForOneRound) {
    start("B:1 B:0,2,0,0");
    for (const int slot : {4, 14, 1}) {  // one too many
        game().OnMahjongClick(slot);
    }
    EXPECT_EQ(play(1), Lines{});
    click("KouPai");
    // Two tiles, from slots 4 and 14, with the values 5 and 30 (1e). The third tap, on slot 1,
    // left no trace because chair 1 may cover two.
    EXPECT_EQ(heard("sent"), Lines{"sent 6 02 04 0e 00 00 05 1e 00 00"});
    receive(114, "T:1 B:2,5,30");
    EXPECT_TRUE(shown("Tip2"));
    receive(115, "B:0");
    world.advance(0.1);
    EXPECT_FALSE(shown("Tip2"));
    EXPECT_EQ(coveredSlots(), (std::vector{4, 14}));
    EXPECT_FALSE(shown("TingHuArrows/14"));
    EXPECT_EQ(play(4), Lines{});
    EXPECT_EQ(play(14), Lines{});
    // Slots 4 and 5 both hold a 5, but covering belongs to the slot that was chosen: the one in
    // slot 4 stays and its twin can go.
    EXPECT_EQ(play(5), Lines{"sent 1 05"});
    receive(101, "W:1 B:5");
    // With slot 5 gone the tiles behind it move up, and the covered 30 takes its shading from slot
    // 14 to slot 13.
    EXPECT_EQ(coveredSlots(), (std::vector{4, 13}));

    start("B:2 B:0*4");
    EXPECT_EQ(coveredSlots(), std::vector<int>{});
    EXPECT_TRUE(shown("TingHuArrows/14"));
    EXPECT_EQ(play(14), Lines{"sent 1 1e"});
}

TEST_F(HBMJTable, aFourthPengFreesTheCoveredTilesForADiscard) {
    deal("B:1 B:0,2,0,0", "1", "1,1,2,2,3,3,4,4,10,11,12,13,28,30");
    receive(114, "T:1 B:2,28,30");
    receive(115, "B:0");
    world.advance(4);
    // Each pass discards one of the tiles 10 to 13 and claims a triplet with two from the hand.
    // After four passes 14 - 4 - 8 = 2 tiles are left, the covered 28 and 30, and one of them has
    // to be discarded.
    for (int peng = 1; peng <= 4; ++peng) {
        EXPECT_EQ(coveredSlots().size(), 2u);
        receive(101, "W:1 B:" + std::to_string(9 + peng));
        receive(105, "W:1,0 B:8," + std::to_string(peng));
    }
    EXPECT_EQ(coveredSlots(), std::vector<int>{});
    EXPECT_EQ(play(2), Lines{"sent 1 1e"});
    receive(101, "W:1 B:30");
    receive(102, "B:9,0 W:1 T:0");
    // The drawn 9 can be discarded, so the 28 that stayed behind is covered again and refuses the
    // tap.
    EXPECT_EQ(coveredSlots(), std::vector{1});
    EXPECT_EQ(play(1), Lines{});
    EXPECT_EQ(play(14), Lines{"sent 1 09"});
}

TEST_F(HBMJTable, aRefusedChoiceIsMadeAgain) {
    start("B:1 B:0,4,0,0");
    click("BuKouPai");
    // The count ff stands for covering nothing. A refusal (T:0) brings both buttons back and
    // shades nothing, although it names a tile; the acceptance (T:1 with 255) leads to waiting.
    EXPECT_EQ(heard("sent"), Lines{"sent 6 ff 00 00 00 00 00 00 00 00"});
    EXPECT_FALSE(shown("KouPai"));
    receive(114, "T:0 B:1,5");
    EXPECT_TRUE(shown("KouPai"));
    EXPECT_TRUE(shown("BuKouPai"));
    EXPECT_FALSE(shown("Tip2"));
    EXPECT_EQ(coveredSlots(), std::vector<int>{});
    receive(114, "T:1 B:255");
    EXPECT_FALSE(shown("KouPai"));
    EXPECT_TRUE(shown("Tip2"));
}

TEST_F(HBMJTable, aChoiceMadeBeforeTheDealIsShownCountsToo) {
    deal("B:1 B:0,2,0,0", "2");
    // No time has passed since the deal, so the answer meets a hand that isn't laid out yet. Tile
    // 5 must still end up covered, in the first of its two slots.
    receive(114, "T:1 B:1,5");
    receive(115, "B:0");
    world.advance(4);
    EXPECT_EQ(coveredSlots(), std::vector{4});
}

TEST_F(HBMJTable, aRoundEndThatWasMissedEndsTheChoice) {
    start("B:1 B:0,2,0,0");
    data.gameStatus = 0;
    data.roomData->wPlayCount = 1;
    ZOzReader nothing;
    // The reader is empty: that the round is over follows from the status 0, and the label counts
    // one more than the rounds played, so 1 gives 2/4.
    game().onFrameGameSceneCallback(nothing);
    EXPECT_FALSE(shown("KouPai"));
    EXPECT_EQ(text("Lbl_Round"), "局数:2/4");

    data.getUserByID(11)->wChairID = INVALID_CHAIR;
    game().onUserStatusCallback(11, 0, INVALID_CHAIR, US_FREE);
    EXPECT_FALSE(shown("Tip2"));
}

TEST_F(HBMJTable, whoStandsUpIsAskedForNothing) {
    // Standing up is tried in both phases, while the covering choice is open and in a round
    // without one. The chair is given back at the start of each pass, because the pass before took
    // it away.
    for (const auto* covering : {"B:1 B:0,2,0,0", "B:2 B:0*4"}) {
        auto& own = *data.getUserByID(data.selfUserID);
        own.wChairID = 1;
        start(covering);
        receive(104, "W:1 B:128,5");
        own.wChairID = INVALID_CHAIR;
        game().onUserStatusCallback(own.dwUserID, 0, INVALID_CHAIR, US_LOOKON);
        EXPECT_FALSE(shown("KouPai"));
        EXPECT_FALSE(shown("Text_Anim_UILabel"));
        click("Hu");
        EXPECT_EQ(heard("sent"), Lines{});
        receive(112, "W:65535");
        // Twenty seconds of silence show that no timer goes on acting for the player who left.
        EXPECT_EQ(heardAfter(20), Lines{});
    }
}

TEST_F(HBMJTable, whoMayCoverNothingWaitsForTheOthers) {
    start("B:1 B:1,0,1,1");
    EXPECT_TRUE(shown("Tip2"));
    EXPECT_FALSE(shown("KouPai"));
    EXPECT_EQ(play(14), Lines{});
    receive(115, "B:0");
    world.advance(0.1);
    // One fewer than the 84 of the deal message. Until 115 arrives the tap on slot 14 sends
    // nothing, even for a player who has no choice to make.
    EXPECT_EQ(MahjongTable::getInstance()->cbLeftCardCount, 83);
    EXPECT_EQ(play(14), Lines{"sent 1 1e"});
}

TEST_F(HBMJTable, theSettlementHasFourGroupsOfLines) {
    // Fills in the parts of a settlement that the cases vary. Of the four kong records of 113
    // bytes the second varies, that of the own chair 1; the others stay zero.
    const auto end = [](const std::string& won, const std::string& pattern, const std::string& gangs,
                        const std::string& covering, const std::string& base) {
        return "B:0*60 " + won + " B:0*84 I:0*4 L:0*8 T:0 L:" + pattern + " B:0*113 " + gangs +
               " B:0*226 B:0*4 L:" + covering + " " + base;
    };
    const std::string noGangs = "B:0*113";
    const std::string noBase = "B:0*36";
    // Chair 0 is called 下家, chair 2 上家 and chair 3 对家. With two winners the own losses are split
    // between them: base -4 into -1 and -3, pattern -6 into -2 and -4. Within a group gains come
    // first, then losses from the smallest to the largest.
    const struct {
        std::string end;
        std::string expected;
    } cases[]{
        {end("I:0,32771,0,0 W:65535 B:5", "-2,6,-2,-2", "B:1 W:1,0*15 B:32,0*15 I:6,0*15", "-1,3,-1,-1",
             "L:-2 B:2 L:6 B:1 L:-2 B:2 L:-2 B:2"),
         "闲家自摸 +6分 三家\n自摸(平胡·门清) +6分 三家\n暗杠 +6分 三家\n扣牌 +3分 三家\n"},
        {end("I:0,0,66,0 W:1 B:5", "0,-8,8,0", noGangs, "0*4", "L:0 B:0 L:-2 B:3 L:2 B:4 L:0 B:0"),
         "闲家放炮 -2分 上家\n点炮(清一色·平胡) -8分 上家\n"},
        // Two winners, the cheaper one first.
        {end("I:2,0,0,64 W:1 B:5", "4,-6,0,2", noGangs, "0*4", "L:1 B:4 L:-4 B:3 L:0 B:0 L:3 B:4"),
         "闲家放炮 -1分 下家\n闲家放炮 -3分 对家\n点炮(清一色) -2分 对家\n点炮(平胡) -4分 下家\n"},
        // Nothing but the way of winning is known.
        {end("I:1,0,0,0 W:65535 B:5", "3,-1,-1,-1", noGangs, "0,-2,1,1",
             "L:3 B:1 L:-1 B:2 L:-1 B:2 L:-1 B:2"),
         "闲家被自摸 -1分 下家\n被自摸 -1分 下家\n扣牌 -2分 对家\n"},
        // A bystander's kongs.
        {end("I:2,0,0,0 W:3 B:5", "1,0,0,-1",
             "B:6 W:1,2,3,0,2,0,0*10 B:64,64,64,64,32,64,0*10 I:3,3,-3,-1,-2,-6,0*10", "0*4", noBase),
         "补杠 +3分 三家\n直杠 +3分 上家\n被补杠 -1分 下家\n被暗杠 -2分 上家\n被直杠 -3分 对家\n"
         "被直杠 -6分 下家\n"},
    };
    for (const auto& [record, expected] : cases) {
        start("B:2 B:0*4");
        // Guards the text against a missing field, which would shift all that follow. One kong
        // record, for example, is 1 + 16*2 + 16 + 16*4 = 113 bytes, and base is 4*(8+1) = 36.
        EXPECT_EQ(body(record).size(), 800u);
        receive(106, record);
        EXPECT_EQ(settlementLines(), expected);
    }
}

}  // namespace

}  // namespace tables::HBMJ
