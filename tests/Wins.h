#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

#include "Engine/World.h"
#include "Games/Mahjong/HuLogic.h"
#include "Games/Mahjong/MahjongProfile.h"
#include "Tiles.h"

namespace tables {

constexpr WeaveItem peng(int tile) {
    return {WIK_PENG, tile, tile, 1};
}
constexpr WeaveItem anGang(int tile) {
    return {WIK_AN_GANG, tile, tile, 0};
}

// The winning tiles as they are listed, by name and multiple: "清一色 8: W1 W4, 清龙 16: W7".
inline std::string wins(HuLogic& logic, const HandInfo& hand) {
    std::string text;
    std::string kind;
    int calls = 0;
    logic.GetHuData(hand, [&](const std::vector<HuData>& huData) {
        ++calls;
        for (const auto& [name, times, tile] : huData) {
            const auto next = name + (name.empty() ? "" : " ") + std::to_string(times) + ":";
            text += next == kind ? "" : (kind.empty() ? "" : ", ") + next;
            text += " " + MahjongProfile::tileNames().at(static_cast<std::size_t>(tile));
            kind = next;
        }
    });
    World::current().advance(1);
    EXPECT_EQ(calls, 1);
    return text;
}

struct HandCase {
    std::string hand;  // as in Tiles.h: "123c 55d 1z"
    std::vector<WeaveItem> melds;
    std::string wins;            // by the tiles' names: W, B and T; none where the hand isn't ready
    std::vector<int> besides{};  // if they aren't the same for all hands
};

// Hands of a game, each with its wins, and ready if it has any.
template <class Logic>
struct WinTable {
    World world;
    Logic logic;
    HandInfo hand;  // what all of them have beside tiles and melds

    void expect(const std::vector<HandCase>& cases) {
        for (const auto& [text, melds, listed, besides] : cases) {
            auto asked = hand;
            asked.handCards = tiles(text);
            asked.cbOperateCards = melds;
            asked.besides = besides.empty() ? hand.besides : besides;
            EXPECT_EQ(wins(logic, asked), listed) << text;
            EXPECT_EQ(logic.IsTingPai(asked), !listed.empty()) << text;
        }
    }
};

}  // namespace tables
