/*
 * Checks which tiles complete a hand, and the kind and points each of them gives.
 */
#include "Games/GYZJMJ/GYZJMJHuLogic.h"

#include <gtest/gtest.h>

#include "Wins.h"

namespace tables::GYZJMJ {

namespace {

TEST(GYZJMJHuLogic, wins) {
    // Four melds leave one tile in the hand, which waits for its own pair.
    const std::vector<WeaveItem> fourMelds{
        {WIK_PENG, 1, 1, 0}, {WIK_BU_GANG, 2, 2, 0}, {WIK_AN_GANG, 3, 3, 0}, {WIK_PENG, 4, 4, 0}};
    WinTable<GYZJMJHuLogic> table;
    // A row gives the hand, its melds and the expected wins.
    table.expect({
        {"112233445566 7c", {}, "清七对 20: W7, 清一色 10: W1 W4"},
        {"1111 22334455 9c", {}, "青龙七对 30: W9"},
        {"1111c 22d 334455 9c", {}, "龙七对 20: W9"},
        {"9b", fourMelds, "金钩钓 15: T9"},
        {"9c", fourMelds, "清金钩钓 25: W9"},
        {"111222333555 9c", {}, "清对 15: W9"},
        {"111222333555c 1b", {}, "对对胡 5: T1"},
        {"1111 23 555 777 9c", {}, "清一色 10: W8 W9"},
        // What waits for a fifth copy isn't ready.
        {"1111 456 77 88 99c", {}, ""},
        {"123c 456d 789b 23c 5d", {}, ""},
    });
}

}  // namespace

}  // namespace tables::GYZJMJ
