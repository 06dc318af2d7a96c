#include "Games/CSMJ/CSMJHuLogic.h"

#include <gtest/gtest.h>

#include "Wins.h"

namespace tables::CSMJ {

namespace {

TEST(CSMJHuLogic, wins) {
    WinTable<CSMJHuLogic> table;
    table.expect({
        // A plain hand has a pair of 2, 5 or 8.
        {"123c 456d 789b 55c 23c", {}, "平胡 1: W1 W4"},
        {"123c 456c 789d 33b 78b", {}, ""},
        {"2c", {{WIK_LEFT, 1}, {WIK_PENG, 13}, {WIK_AN_GANG, 20}, {WIK_BU_GANG, 9}}, "平胡 1: W2"},
        // Equal groups and one suit take any pair.
        {"111c 222d 333b 444b 9c", {}, "碰碰胡 4: W9"},
        {"111c 222d 333b 44b 55b", {}, "碰碰胡 4: T4 T5"},
        {"444c 555c 666c 7d 888d", {}, "平胡 1: B6, 碰碰胡 4: B7, 平胡 1: B9"},
        {"1111c 2c 33c 444d 999d", {}, ""},
        {"1111c 333b 444d 999d", {}, ""},
        {"1112345678999c", {}, "清一色 4: W1 W2 W3 W4 W5 W6 W7 W8 W9"},
        {"111222333444c 9c", {}, "清一色+碰碰胡 8: W9"},
        {"34c 33c", {{WIK_PENG, 1}, {WIK_LEFT, 5}, {WIK_PENG, 9}}, "清一色 4: W2 W4 W5"},
        // 2, 5 and 8 alone win in any shape, unless with a chi.
        {"225588c 225588d 2b", {}, "将一色 4: W2 W5 W8 B2 B5 B8, 将一色·七对 8: T2, 将一色 4: T5 T8"},
        {"2222c 5588c 2255d 8d", {}, "将一色 4: W2 W5 W8 B2 B5, 将一色·豪华七对 20: B8, 将一色 4: T2 T5 T8"},
        {"222555888c 222d 5d", {}, "将一色 4: W2 W5 W8 B2, 将一色 8: B5, 将一色 4: B8 T2 T5 T8"},
        {"258c 258d 258b 2c", {{WIK_PENG, 5}}, "将一色 4: W2 W5 W8 B2 B5 B8 T2 T5 T8"},
        {"258c 258d 258b 2c", {{WIK_LEFT, 5}}, ""},
        // Seven pairs, of which one may be double.
        {"1133c 4499d 6677b 1b", {}, "七对 4: T1"},
        {"1111c 4499d 6677b 1b", {}, "豪华七对 16: T1"},
        {"1111c 4444d 6677b 1b", {}, "七对 4: T1"},
        {"113344667799c 2c", {}, "清一色 + 七对 8: W2"},
        {"111133446677c 9c", {}, "清一色 + 豪华七对 20: W9"},
        {"112233c 445566d 8b", {}, "七对 4: T8"},
    });
}

}  // namespace

}  // namespace tables::CSMJ
