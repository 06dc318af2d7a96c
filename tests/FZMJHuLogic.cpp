#include <gtest/gtest.h>

#include "Games/FZMJ/FZMJHuLogic.h"
#include "Wins.h"

namespace tables::FZMJ {

namespace {

// The besides of a hand are its flowers, and the fours of them.
TEST(FZMJHuLogic, namesWinsByColourAndGold) {
    WinTable<FZMJHuLogic> table;
    table.hand.besides = {0, 0};
    table.expect({
        // Kongs and flowers, or that there are none.
        {"111c 234c 567c 234d 222b 9b", {}, "平胡 31: T9"},
        {"111c 234c 567c 234d 222b 9b", {}, "平胡 17: T9", {1, 0}},
        {"111c 234c 567c 234d 222b 9b", {}, "平胡 3: T9", {2, 0}},
        {"111c 234c 567c 234d 222b 9b", {}, "平胡 9: T9", {4, 1}},
        {"123c 234d 222b 9b", {{WIK_AN_GANG, 8}, {WIK_BU_GANG, 15}}, "平胡 4: T9"},
        {"123c 234d 222b 9b", {{WIK_PENG, 8}, {WIK_LEFT, 15}}, "平胡 31: T9"},
        // A flower is of no suit, should one lie in a meld.
        {"123c 234d 222b 9b", {{WIK_PENG, 42}, {WIK_LEFT, 15}}, "平胡 31: T9"},
        // A run ends with its suit.
        {"89d 123456789c 222d 22b", {}, "平胡 3: B7", {2, 0}},
        {"124578c 1357d 1357b 99b", {}, ""},
    });
    table.logic.SetMagicCard({5});
    table.expect({
        // Two golds as the pair; with a third they are a set, and the fourth lies on the table.
        {"123c 234d 345b 555d 89b 55c",
         {},
         "平胡 33: W1 W2 W3 W4, 金雀 93: W5, 平胡 33: W6 W7 W8 W9 B1 B2 B3 B4 B5 B6 B7 B8 B9 T1 T2 T3 T4 "
         "T5 T6, 金雀 92: T7, 平胡 33: T8 T9"},
        {"555c 9b 123c 234d 345b 555d",
         {},
         "三金倒 73: W1 W2 W3 W4 W6 W7 W8 W9 B1 B2 B3 B4 B5 B6 B7 B8 B9 T1 T2 T3 T4 T5 T6, 金雀 93: T7 "
         "T8, 金龙 153: T9"},
        {"46c 99b 123c 234d 345b 555d", {}, "金坎 91: W5"},
        // One suit, as long as the gold tile fits in as what it is.
        {"11b 234b 567b 888b 999b 23b", {}, "混一色 151: W5, 清一色 270: T1 T3 T4 T6 T7 T8 T9"},
        {"11b 234b 567b 888b 999b 3b 5c", {}, "混一色 152: W5, 混一色 151: T1 T2 T3 T4 T5 T6 T7 T8 T9"},
    });
    table.logic.SetMagicCard({23});
    table.expect({
        {"11b 234b 567b 888b 999b 23b",
         {},
         "清一色 271: T1, 混一色 151: T2 T3, 清一色 271: T4, 混一色 152: T5, 混一色 151: T6 T7 T8 T9"},
    });
}

}  // namespace

}  // namespace tables::FZMJ
