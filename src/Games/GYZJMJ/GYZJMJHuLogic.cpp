/*
 * Decides whether a hand is ready and what a complete one is called and worth, with its own table
 * for seven pairs and another for the remaining shapes.
 */
#include "Games/GYZJMJ/GYZJMJHuLogic.h"

#include <algorithm>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::GYZJMJ {

namespace {

constexpr int copies = 4;

}  // namespace

GYZJMJHuLogic::GYZJMJHuLogic() : HuLogic(DODANewUtils::SuitCardTypes, {}) {
    keepsBest = true;
}

// A fifth copy completes no hand.
bool GYZJMJHuLogic::IsTingPai(const HandInfo& hand) const {
    // The search stops at the first suit tile that completes the hand. If tile runs past the last
    // one, only seven pairs can still make it ready.
    const auto& cards = hand.handCards;
    int tile = 1;
    while (tile <= Tile::lastOfSuits &&
           (std::ranges::count(cards, tile) == copies || !search_.getHuInfo(tile, cards))) {
        ++tile;
    }
    return tile <= Tile::lastOfSuits || Check7Dui(hand);
}

HuData GYZJMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    const bool pure = colourOf(complete) == Qing;
    const bool four = foursIn(complete.handCards) > 0;
    return pure   ? (four ? HuData{"青龙七对", 30} : HuData{"清七对", 20})
           : four ? HuData{"龙七对", 20}
                  : HuData{"七对", 10};
}

HuData GYZJMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const auto& cards = complete.handCards;
    // The last card counts as the one that completed the hand, so cards must not be empty.
    if (std::ranges::count(cards, cards.back()) > copies) {
        return {};
    }
    const bool pure = colourOf(complete) == Qing;
    if (!onlyTriplets(complete)) {
        return pure ? HuData{"清一色", 10} : HuData{"平胡", 1};
    }
    // Two cards are left when the rest is melded; that pair makes 15 instead of 5.
    if (cards.size() == 2) {
        return pure ? HuData{"清金钩钓", 25} : HuData{"金钩钓", 15};
    }
    return pure ? HuData{"清对", 15} : HuData{"对对胡", 5};
}

}  // namespace tables::GYZJMJ
