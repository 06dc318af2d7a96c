#include "Games/AHHFMJ/AHHFMJHuLogic.h"

#include <gtest/gtest.h>

#include "Wins.h"

namespace tables::AHHFMJ {

namespace {

TEST(AHHFMJHuLogic, wins) {
    const std::vector<WeaveItem> kong{{WIK_AN_GANG, 11, 11, 0}};
    WinTable<AHHFMJHuLogic> table;
    table.expect({
        // One more for each tile beyond eight of a suit.
        {"2344 5678c 345d 66b", {}, "平胡 16: W3 W6"},
        {"2345678c 234d 234b", {}, "平胡 15: W2 W5 W8"},
        {"2345678c 345d 66b 5b", {}, ""},
        // Ones are no tiles, so that one wins alone.
        {"234567 88c 23d 666b", {}, "平胡 20: B4"},
        // Two suits that hold as many: the kong counts as four.
        {"345d 2345678b", kong, "平胡 18: T2 T5 T8"},
        {"3 555 666 777 888c", {}, "四暗刻 · 三连坎 306: W3, 三连坎 206: W4"},
        {"2233445566 77 8c", {}, "清一色 106: W2, 清一色 114: W5, 双暗双铺子 206: W8"},
        // A triplet beside tiles that make both triplets and runs.
        {"22 777 33 444 555c", {}, "四暗刻 206: W2, 四暗刻 · 三连坎 306: W3, 清一色 116: W4, 清一色 107: W6"},
        {"22446688c 2266 4b", {}, "七对 22: T4"},
        // Ten of a number, whatever the rest is.
        {"4444c 444d 44b 2358c", {}, "十同 108: B4, 十同 106: T4"},
    });
}

}  // namespace

}  // namespace tables::AHHFMJ
