/*
 * Plays recorded rounds of a game of four as a replay and checks what the table shows of them. The
 * fixture loads the sample rounds and opens the first replay; from then on world.advance moves it
 * forward, and seatText, text and heard tell what has become visible or audible. Tests that need
 * another watcher or an altered record open a further Client.
 */
#include "Common/GameKindDefine.h"
#include "Games/HAGD/HAGDRules.h"
#include "Samples.h"

namespace tables::HAGD {

namespace {

// SampleRecords stands before Client among the bases, so the records are loaded before the replay
// opens and outlive the client.
class HAGDReplay : public testing::Test, protected SampleRecords, protected Client {
  protected:
    HAGDReplay() : SampleRecords("hagd-rounds.txt") {
        openReplay(HA_GD_KIND_ID, records, records->playRecord());
    }

    // All that a round puts on the table.
    static std::string seen() {
        std::string all = text("Lbl_Round");
        for (int view = 0; view < 4; ++view) {
            all += "\n" + seatText(view);
        }
        // An effect counts by its running animation or, lacking one, by the number of its
        // children, so anything left over from a flight makes a difference.
        for (const auto& effect : at("TeXiao").children()) {
            const auto animation = effect->get<Animation>();
            all += animation ? animation->playing() : std::to_string(effect->childCount());
        }
        return all;
    }
};

TEST_F(HAGDReplay, ShowsAllHandsAtOnce) {
    world.advance(0.2);
    EXPECT_EQ(seatText(0),
              "seat 0 hand 2:joker 3:S2.H2.C2.D2 4:CA 5:SK.HK.HK.DK 6:DQ 7:HJ.DJ 8:S10.D10 9:H9.H9.D9 "
              "10:S8.C8.D8 11:H7 12:H6 14:H4 15:H3.C3.D3");
    EXPECT_EQ(seatText(3),
              "seat 3 cards 27, open JOKER JOKER joker DA DA SA DK CK HQ SJ SJ H10 C9 H8 D8 D7 C7 D6 D6 C6 "
              "D5 C5 H5 H4 D4 S3 D3");
    EXPECT_EQ(text("Lbl_Round"), "局数:1/8");
    world.advance(9);  // the own turn
    EXPECT_TRUE(seatText(3).find("played") != std::string::npos);
    EXPECT_FALSE(shown("ChuPai"));
}

// Chair 1 pays chair 0 a joker for a 2, chair 3 pays chair 2 a 5 for another. The joker gives the lead.
TEST_F(HAGDReplay, PlaysOnThroughTheTributeToTheNextEnd) {
    world.advance(170);
    EXPECT_TRUE(shown("UI_Settlement/Golden"));
    EXPECT_EQ(text("play1/Score") + " " + text("play4/Score"), "3 -3");
    // Drops what has been heard, so the last check covers the next round: a replay may send
    // nothing.
    heard();
    click("UI_Settlement/Golden/Next");
    world.advance(5);
    EXPECT_EQ(text("Lbl_Round"), "局数:2/8");
    EXPECT_NE(seatText(0).find("2:joker "), std::string::npos);
    EXPECT_EQ(seatText(1),
              "seat 1 cards 22, open H5 HA DA CK SK CK DQ DQ SQ SQ CQ CQ DJ CJ D9 S9 C4 D4 S3 C3 S2 H2, "
              "played DJ H10 D9 D8 D7");
    EXPECT_TRUE(seatText(3).ends_with("C2 S2"));
    world.advance(200);
    EXPECT_EQ(text("play1/Score") + " " + text("play4/Score"), "2 -2");
    EXPECT_TRUE(heard("sent").empty());
}

TEST_F(HAGDReplay, AStrangerWatchesThroughTheEyesOfTheLeadUser) {
    for (const auto& [lead, own] : {std::pair{0U, "小雨"}, {1003U, "阿梅"}}) {
        const auto playRecord = records->playRecord();
        playRecord->leadUserID = lead;
        Client stranger;
        stranger.openReplay(HA_GD_KIND_ID, records, playRecord, 7);
        stranger.world.advance(1);
        EXPECT_EQ(text("play1/Text"), own);
        EXPECT_TRUE(seatText(0).starts_with("seat 0 hand")) << lead;
    }
}

TEST_F(HAGDReplay, AStraightFlushIsCalledAStraight) {
    auto file = records->file("round1").value();
    ZOzReader items(file);
    ReadRecordHeader(items);
    // Steps from item to item by the size in each head until 202 has been read. The reader then
    // stands on the first byte of its data, and that byte is overwritten with the other type; a
    // record without such an item would break the walk.
    for (auto head = ReadPR_DataHead(items); head.wIdentifier != 202; head = ReadPR_DataHead(items)) {
        items.seek(items.position() + static_cast<std::size_t>(head.wDataSize));
    }
    file.at(items.position()) = HAGDRules::CT_TONG_HUA_SHUN;
    const auto playRecord = records->playRecord();
    playRecord->pConverData = ZOzReader(std::move(file));
    // The new reader begins at the file's start, so its header is read over before the replay
    // takes the items.
    ReadRecordHeader(playRecord->pConverData);
    Client watcher;
    watcher.openReplay(HA_GD_KIND_ID, records, playRecord);
    watcher.world.advance(3);
    EXPECT_EQ(watcher.count("sound Woman_shunzi"), 1);
    EXPECT_EQ(watcher.count("sound Special_Bomb_（zhadan）"), 0);
}

TEST_F(HAGDReplay, TheHandTakesNoTouchAndAStepLeavesNothingBehind) {
    world.advance(1);
    const auto before = seen();
    click("play1_Card1/Card3/Card1");
    EXPECT_EQ(seen(), before);

    // During the flights of a tribute and the first play, and while one is resisted.
    const auto step = [this](const char* button, int rounds, double seconds) {
        while (rounds-- > 0) {
            click(button);
        }
        world.advance(seconds);
    };
    for (const auto& [rounds, seconds] : {std::pair{1, 4.5}, {2, 4.3}}) {
        step("UI_RePlay/Next", rounds, seconds);
        // Something must have changed here, or the comparison after stepping back would prove
        // nothing. The one second there matches the second before the first picture was taken.
        EXPECT_NE(seen(), before);
        step("UI_RePlay/Previous", rounds, 1);
        EXPECT_EQ(seen(), before);
    }
}

TEST(HAGDReplays, AutoPlayIsShownButCantBeEnded) {
    const SampleRecords sample("hagd-rounds.txt", "0 D10 H9 S8 H7 H6\n", "item 205 T:1 W:0\n");
    Client watcher;
    watcher.openReplay(HA_GD_KIND_ID, sample.records, sample.records->playRecord());
    watcher.world.advance(12);
    EXPECT_TRUE(watcher.shown("TrusteePanel"));
    EXPECT_FALSE(widgetAt("refuseTrust"));
}

}  // namespace

}  // namespace tables::HAGD
