/*
 * Checks, for hands one tile short of complete, which winning tiles the logic reports and under
 * which name and score. A wild tile set beforehand stands in for a missing one and also appears
 * among the answers. Melds and the options of the hand rule out or rename wins.
 */
#include <gtest/gtest.h>

#include "Games/Jing/DODAHuLogic.h"
#include "Wins.h"

namespace tables {

namespace {

// The east and the south wind stand for any tile.
class JingWins : public testing::Test, protected WinTable<DODAHuLogic> {
  protected:
    JingWins() { logic.SetMagicCard({Tile::East, Tile::South}); }
};

TEST_F(JingWins, SevenPairs) {
    // A wild tile mends one single, and of three wilds two pair up while the third takes whatever
    // comes. 1999c leaves W1, W9 and BA single, too many for one draw.
    expect({
        {"1199c 2255d 3388b 7z", {}, "小七对 2: BA EA SO"},
        {"11199c 2255d 3388b", {}, "小七对 2: W1 EA SO"},
        {"1111c 2255d 3388b 7z", {}, "小七对 2: BA EA SO"},
        {"499c 2255d 3388b 17z", {}, "小七对 2: W4 BA EA SO"},
        {"99c 2255d 3388b 112z",
         {},
         "小七对 2: W1 W2 W3 W4 W5 W6 W7 W8 W9 B1 B2 B3 B4 B5 B6 B7 B8 B9 T1 T2 T3 T4 T5 T6 T7 T8 T9 EA SO "
         "WE NO ZH FA BA"},
        {"1999c 2255d 3388b 7z", {}, ""},
    });
    hand.can7dui = false;
    expect({{"1199c 2255d 3388b 7z", {}, ""}});
}

TEST_F(JingWins, ThirteenLan) {
    logic.SetMagicCard(tiles("56c"));
    expect({
        {"147c 258d 3b 123456z", {}, "十三烂 2: W5 W6, 德国十三烂 4: T6 T7 T8 T9, 德星十三烂 8: BA"},
        {"147c 258d 1234567z", {}, "七星十三烂 4: W5 W6, 德星十三烂 8: T1 T2 T3 T4 T5 T6 T7 T8 T9"},
        {"14567c 258d 12345z", {}, "十三烂 2: W5 W6 T1 T2 T3 T4 T5 T6 T7 T8 T9 FA BA"},
        // A wild tile that fits as it is spoils nothing.
        {"15c 258d 3b 1234567z", {}, "七星十三烂 4: W4 W5 W6 W7, 德星十三烂 8: W8 W9 T6 T7 T8 T9"},
        {"13c 258d 3b 1234567z", {}, ""},
    });
    int answers = 0;
    // All the names arrive in a single call.
    logic.GetHuData({tiles("147c 258d 1234567z"), {}}, [&answers](const auto&) { ++answers; });
    EXPECT_EQ(answers, 1) << "at once";
}

TEST_F(JingWins, MeldsLeaveOnlyPairAndGroups) {
    expect({{"147c 258d 3b 123z", {peng(34)}, ""}});
}

TEST_F(JingWins, NamesPairAndGroups) {
    const WeaveItem chi{WIK_LEFT, 2};
    expect({
        {"5c", {peng(2), peng(2), peng(2), peng(2)}, "碰碰胡 2: W5 EA SO"},
        {"5c", {peng(2), peng(2), peng(2), chi}, "平胡 1: W5 EA SO"},
    });
    hand.qingyiseSuanFan = true;
    // In 2c 555d 133z, W1 makes a run with W2 and East, so 平胡; W2 makes three of a kind with them,
    // so 碰碰胡; WE completes its own three while East pairs W2.
    expect({
        {"5c", {peng(2), peng(2), peng(2), peng(2)}, "清一色碰碰胡 8: W5 EA SO"},
        {"5c", {peng(2), peng(2), peng(2), chi}, "清一色 4: W5 EA SO"},
        {"5d", {peng(2), peng(2), peng(2), chi}, "平胡 1: B5 EA SO"},
        {"2c 555d 133z", {peng(2), peng(2)}, "平胡 1: W1, 碰碰胡 2: W2, 平胡 1: W3 W4, 碰碰胡 2: EA SO WE"},
    });
}

TEST_F(JingWins, NoWildTileIsNoWinningTile) {
    // 9999 matches no tile, so EA and SO drop out of the answers.
    logic.SetMagicCard({9999, 9999});
    expect({{"1199c 2255d 3388b 7z", {}, "小七对 2: BA"}});
}

}  // namespace

}  // namespace tables
