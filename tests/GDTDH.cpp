/*
 * Checks a mahjong game in which one tile, the ghost, stands for others and in which horses are
 * turned after a round. The hand logic is tested alone, and a script asks the page of room choices
 * for its layout. The other tests open a table for two, three or four players, end a round with a
 * composed message and look at the text or at what is visible after a given time. Opening a table
 * does not wait for the dealing, so a test that needs a running round has to advance the clock
 * itself.
 */
#include <sstream>

#include "Common/GameKindDefine.h"
#include "Games/GDTDH/GDTDHMJHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Samples.h"
#include "Settlement.h"
#include "Wins.h"

namespace tables::GDTDH {

namespace {

TEST(GDTDH, winsInAnySuitsAndWithTheGhost) {
    // Built with a space before each name, so that it can follow the colon of an expected result
    // directly.
    std::string everyTile;
    for (int tile = 1; tile <= Tile::last; ++tile) {
        everyTile += " " + MahjongProfile::tileNames().at(static_cast<std::size_t>(tile));
    }
    WinTable<GDTDHMJHuLogic> table;
    // Has to come before the hands are tried: the white dragon, 7z or BA, is the ghost in all of
    // them.
    table.logic.SetMagicCard({Tile::White});
    // Winds form no runs here, so 123z wins with nothing. A ghost completes a pair but does not
    // count as a fourth copy: 1133c 4499d 555b 11z is worth 4 with T5 and 2 with BA. Held in hand
    // beside six pairs, it pairs with whatever is drawn, even a fifth W1. One meld rules out seven
    // pairs.
    table.expect({
        {"123c 456d 789b 111z 5z", {}, "平胡 1: ZH BA"},
        {"123c 55d 11z", {{WIK_AN_GANG, 1}, {WIK_PENG, 12}}, "平胡 1: B5 EA BA"},
        {"123c 456d 789b 123z 5z", {}, ""},
        // Seven pairs, by the tiles held four times.
        {"1133c 4499d 55b 11z 5z", {}, "小七对 2: ZH BA"},
        {"1133c 4499d 555b 11z", {}, "豪华七对 4: T5, 小七对 2: BA"},
        {"1111c 4444d 55b 11z 5z", {}, "双豪华七对 8: ZH BA"},
        {"1111c 4444d 555b 11z", {}, "三豪华七对 16: T5, 双豪华七对 8: BA"},
        {"1133c 4499d 5z", {{WIK_PENG, 12}}, ""},
        // A fifth copy takes nothing away.
        {"1111c 4499d 55b 11z 7z", {}, "豪华七对 4:" + everyTile},
        // The white dragon stands for any tile, and completes what any other does.
        {"1133c 4499d 55b 15z 7z", {}, "小七对 2: EA ZH BA"},
        {"123c 456d 789b 15z 7z 1z", {}, "平胡 1: EA ZH BA"},
    });
}

// The own user sits on chair 1.
class GDTDHTable : public testing::Test, protected Client {
  protected:
    GDTDHTable() { data.roomData = RoomData{.wTotalPlayNum = 4}; }

    void open(int kind, int players) {
        openTable(kind, players);
        // The ghost is named by the 34 after the first zero, and one copy of it is among the own
        // tiles.
        receive(100, "B:3,5 W:0,0 B:0,34 B:1,2,3,4,5,6,7,8,9,10,10,34,10,0 B:83,15,10");
    }
    // A round's end by its rights, discarder, horses that hit, whether the banker was followed, and scores.
    static std::string gameEnd(int players, const std::string& rights, const std::string& discarder,
                               const std::string& hits, bool followed, const std::string& scores,
                               int horses = 2, bool afterKong = false, const std::string& turned = "0*32") {
        const auto none = [players](int each) { return " B:0*" + std::to_string(players * each); };
        const auto number = [](int value) { return std::to_string(value); };
        // Fields kept for each player grow with the table, so a message for three players has 45
        // leading zeros where one for four has 60. The turned horses given by the caller are used
        // for four players alone; smaller tables get zeros of the matching length.
        return "B:0*" + number(players * 15) + " B:" + rights + " W:" + discarder + " B:5" + none(21) +
               " B:" + number(horses) + " B:" + (players == 4 ? turned : "0*" + number(players * 8)) +
               " B:" + hits + none(8) + " T:" + number(followed) + " I:0*" + number(players) +
               " I:" + scores + " I:0*" + number(players) + " B:" + number(afterKong);
    }
};

TEST_F(GDTDHTable, theSettlementNamesHandsHorsesAndTheFollowedBanker) {
    // The own chair is 1. At a table of four chair 0 is 下家, but with two or three players it is
    // 对家. When several chairs pay, a winner's score is divided among them: for a robbed kong with
    // scores 16,-12,-12,8 two chairs pay, so the own line reads -8 to the first winner and -4 to
    // the second. A followed banker adds a line of its own, even in a draw or where the own seat
    // had no part in the win.
    const struct {
        int kind, players;
        std::string end;
        std::string expected;
    } cases[]{
        {600, 4, gameEnd(4, "0,8,0,0", "65535", "0,3,0,0", false, "-4,12,-4,-4"),
         "自摸(豪华七小对·马数3) +12分 三家\n"},
        {600, 4, gameEnd(4, "0,1,0,0", "65535", "0*4", true, "-6,4,1,1", 2, true),
         "自摸(杠上开花) +4分 三家\n跟庄 +1分 下家\n"},
        {600, 4, gameEnd(4, "255,0,2,0", "65535", "0,0,1,0", false, "-4,-4,12,-4"),
         "被自摸(抢杠胡·马数1) -4分 上家\n"},
        // Two winners on one discard: each reads the own hand, who pays both.
        {600, 4, gameEnd(4, "1,33,0,0", "3", "1,0,0,0", false, "2,16,0,-18"),
         "胡牌(三豪华七小对) +16分 对家\n"},
        {600, 4, gameEnd(4, "1,0,0,4", "1", "1,0,0,0", false, "2,-4,0,2"),
         "点炮(平胡·马数1) -2分 下家\n点炮(小七对) -2分 对家\n"},
        // All pay for a robbed kong, and each of two robbers has his part.
        {600, 4, gameEnd(4, "2,0,0,0", "3", "0*4", false, "12,-4,-4,-4"), "被自摸(抢杠胡) -4分 下家\n"},
        {600, 4, gameEnd(4, "2,0,0,2", "2", "0*4", false, "8,-8,-8,8"),
         "被自摸(抢杠胡) -4分 下家\n被自摸(抢杠胡) -4分 对家\n"},
        {600, 4, gameEnd(4, "2,0,0,2", "1", "1,0,0,0", false, "16,-12,-12,8"),
         "点炮(抢杠胡·马数1) -8分 下家\n点炮(抢杠胡) -4分 对家\n"},
        // What the own horse alone has cost or brought.
        {600, 4, gameEnd(4, "1,0,0,0", "3", "0,1,0,0", false, "16,-4,0,-12"), ""},
        {600, 4, gameEnd(4, "2,0,0,0", "3", "0,1,0,0", false, "8,4,0,-12"), ""},
        {600, 4, gameEnd(4, "1,0,0,0", "2", "0*4", true, "-1,1,-1,1"), "跟庄 +1分 下家\n"},
        {600, 4, gameEnd(4, "0*4", "65535", "0*4", true, "-3,1,1,1"), "流局 0分 无\n跟庄 +1分 下家\n"},
        {602, 3, gameEnd(3, "0*3", "65535", "0*3", true, "-2,1,1"), "流局 0分 无\n跟庄 +1分 对家\n"},
        {601, 2, gameEnd(2, "0,4", "0", "0*2", true, "-1,1"), "胡牌(小七对) +1分 对家\n跟庄 +1分 对家\n"},
        {602, 3, gameEnd(3, "0,1,0", "65535", "0*3", false, "-1,2,-1"), "自摸(平胡) +2分 对家、上家\n"},
    };
    for (const auto& [kind, players, end, expected] : cases) {
        // Opened anew for each case, since the game kind and the number of players change.
        open(kind, players);
        world.advance(5);
        receive(106, end);
        EXPECT_EQ(settlementLines(), expected);
    }
}

TEST_F(GDTDHTable, theGhostIsShownBeforeItsCorner) {
    open(600, 4);
    // Nothing is advanced in open(), so the times count from the start message: the ghost is in
    // view at 2 s, and by 3.5 s it has given way to its corner mark.
    EXPECT_FALSE(shown("GuiPai"));
    world.advance(2);
    EXPECT_TRUE(shown("GuiPai"));
    EXPECT_FALSE(shown("Jing1"));
    world.advance(1.5);
    EXPECT_FALSE(shown("GuiPai"));
    EXPECT_TRUE(shown("Jing1"));
    EXPECT_EQ(MahjongTable::getInstance()->cbCardData()[1], 34);
}

TEST_F(GDTDHTable, theHorsesComeBeforeTheSettlementUnlessTheRoomEnds) {
    for (const bool dismissed : {false, true}) {
        open(600, 4);
        world.advance(5);
        // Five horses with one tile turned, 7. They are on view 2.6 s after the message, and the
        // settlement follows between 8.4 and 8.6 s.
        receive(106, gameEnd(4, "0*4", "65535", "0*4", false, "0*4", 5, false, "7,0*31"));
        world.advance(2.6);
        EXPECT_TRUE(shown("UI_ZhaMa_8"));
        if (dismissed) {
            ZOzReader nothing;
            // An empty message is enough to end the room. It takes the horses away at once, and
            // the settlement that was due does not open.
            game().onOpenRoomDismissResultCallback(&nothing);
            EXPECT_FALSE(shown("UI_ZhaMa_8"));
        }
        world.advance(5.8);
        EXPECT_FALSE(shown("UI_Settlement"));
        world.advance(0.2);
        EXPECT_EQ(shown("UI_Settlement"), !dismissed);
        EXPECT_FALSE(shown("UI_ZhaMa_8"));
    }
}

TEST_F(GDTDHTable, withoutHorsesTheTableIsNotShaded) {
    open(600, 4);
    world.advance(5);
    // Two horses are counted but no tile is turned, so their panel stays hidden and the settlement
    // comes about a second sooner, between 7.4 and 7.6 s.
    receive(106, gameEnd(4, "0*4", "65535", "0*4", false, "0*4"));
    world.advance(2.6);
    EXPECT_FALSE(shown("UI_ZhaMa_4"));
    world.advance(4.8);
    EXPECT_FALSE(shown("UI_Settlement"));
    world.advance(0.2);
    EXPECT_TRUE(shown("UI_Settlement"));
}

TEST(GDTDH, eachChoiceHasALineOfItsOwnOnTheRoomsPage) {
    const std::string rules = "Create_TDH/PanelBg1/ModeBg2/Mode";
    std::string script = "self 1001\npanel 600\n";
    // The four choices share x -290, and their lines lie 46 apart: 28, -18, -64, -110.
    for (const auto* first : {"1", "4", "6", "10"}) {
        script += "show " + rules + first + "\n";
    }
    EXPECT_EQ(play("page", std::istringstream(script)),
              (Lines{rules + "1 shown at -290,28", rules + "4 shown at -290,-18",
                     rules + "6 shown at -290,-64", rules + "10 shown at -290,-110"}));
}

}  // namespace

}  // namespace tables::GDTDH
