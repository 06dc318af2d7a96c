#include <gtest/gtest.h>

#include "Games/HNTDH/HNTDHHuLogic.h"
#include "Tiles.h"
#include "Wins.h"

namespace tables {

TEST(HNTDH, winsWithOneWildTile) {
    const struct {
        std::string hand;
        std::vector<int> wild;
        std::string expected;
    } cases[]{
        {"112233c 2233d 22b 3z", tiles("5c"), "|七对 4: WE W5"},
        {"112233c 2233d 22b 3z", {}, "|七对 4: WE"},
        {"123c 456d 789b 123z", {}, "|"},
        {"123c 456d 789b 12z 55c", {}, "|"},
        {"123c 456d 789b 1122z", {}, "|平胡 2: EA SO"},
    };
    for (const auto& [hand, wild, expected] : cases) {
        World world;
        HNTDHHuLogic logic;
        logic.SetMagicCard(wild);
        HandInfo info{tiles(hand), {}};
        info.ZhuangJiaFan = 2;
        EXPECT_EQ(wins(logic, info), expected) << hand;
        EXPECT_EQ(logic.IsTingPai(info), expected != "|") << hand;
    }
}

}  // namespace tables
