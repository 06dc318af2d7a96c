#include <gtest/gtest.h>

#include "Engine/World.h"
#include "Games/ERQSMJ/ERQSMJHuLogic.h"

namespace tables {

namespace {

using Estimates = std::vector<std::pair<int, int>>;  // tile and multiple, in the order listed

constexpr int east = 10, south = 11, west = 12, north = 13, red = 14, green = 15;

TEST(ERQSMJHuLogic, addsUpTheFansOfAWin) {
    const struct {
        std::vector<int> hand;
        std::vector<WeaveItem> melds;
        std::vector<int> besides;
        Estimates expected;
    } cases[]{
        // Three tiles would complete the pair alone: none counts for it.
        {{1, 1, 1, 2, 3, 4, 5, 6, 7, 8, 9, 9, 9},
         {},
         {0, 0},
         {{1, 18}, {2, 16}, {3, 16}, {4, 16}, {5, 16}, {6, 16}, {7, 16}, {8, 16}, {9, 18}}},
        // Seven pairs come first, and give way to what counts more.
        {{1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 9}, {}, {0, 0}, {{9, 40}}},
        {{1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 5}, {}, {0, 0}, {{5, 47}, {4, 22}}},
        {{1, 1, 2, 2, 2, 2, 3, 3, 5, 5, red, red, green}, {}, {0, 0}, {{green, 32}}},
        {{1, 1, 2, 2, 2, 2, 3, 3, 5, 5, red, red, green}, {}, {3, 1}, {{green, 37}}},
        // The only tile at the end of a run, or within it.
        {{1, 2, 4, 5, 6, 7, 8, 9, east, east, east, green, green}, {}, {0, 0}, {{3, 7}}},
        {{1, 3, 4, 5, 6, 7, 8, 9, east, east, east, green, green}, {}, {0, 0}, {{2, 7}}},
        {{1, 2, 2, 3, 4, east, east, east, south, south, south, green, green}, {}, {0, 0}, {{3, 6}}},
        // Triplets.
        {{east, east, east, south, south, south, west, west, west, north, north, north, red},
         {},
         {0, 0},
         {{red, 49}}},
        {{1, 1, 1, 2, 2, 2, 3, 3, 3, 5, 5, 5, 9}, {}, {0, 0}, {{9, 47}}},
        // Melds.
        {{5}, {{WIK_AN_GANG, 1}, {WIK_AN_GANG, 2}, {WIK_BU_GANG, 3}, {WIK_BU_GANG, 4}}, {3, 0}, {{5, 89}}},
        {{5, 6, 7, red}, {{WIK_AN_GANG, 1}, {WIK_AN_GANG, 2}, {WIK_AN_GANG, 3}}, {8, 0}, {{red, 39}}},
        {{5}, {{WIK_PENG, 1}, {WIK_PENG, 2}, {WIK_LEFT, 6}, {WIK_BU_GANG, 4}}, {0, 0}, {{5, 18}}},
        {{5}, {{WIK_PENG, 1}, {WIK_PENG, 2}, {WIK_LEFT, 6}, {WIK_BU_GANG, 4}}, {0, 1}, {{5, 20}}},
        // Copies aren't counted; honours make no runs.
        {{5, 5, 5, 5, 6, 7, 8, 9, 9, 9, red, red, red}, {}, {0, 0}, {{4, 8}, {5, 8}, {7, 8}, {8, 8}}},
        {{east, south, red, red}, {}, {0, 0}, {}},
    };
    for (const auto& [hand, melds, besides, expected] : cases) {
        World world;
        const World::Scope scope(world);
        ERQSMJHuLogic logic;
        HandInfo info{hand, melds};
        info.besides = besides;
        Estimates listed;
        logic.GetHuData(info, [&listed](const std::vector<HuData>& huData) {
            for (const auto& record : huData) {
                listed.emplace_back(record.cbCenterCard, record.times);
            }
        });
        world.advance(1);
        EXPECT_EQ(listed, expected) << testing::PrintToString(hand);
        EXPECT_EQ(logic.IsTingPai(info), !expected.empty()) << testing::PrintToString(hand);
    }
}

}  // namespace

}  // namespace tables
