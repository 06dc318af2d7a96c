/*
 * Judges whether a Changchun hand may win and which win it is, through overrides of the rules in
 * BaoHuLogic. The sets laid from the hand come in as two numbers that CCMJSets::describeHand
 * appends to besides: the kinds at 0 and their count at 1. Both must be there, as at() throws
 * without them.
 */
#include "Games/CCMJ/CCMJHuLogic.h"

#include <algorithm>
#include <set>

#include "Games/CCMJ/CCMJSets.h"

namespace tables::CCMJ {

CCMJHuLogic::CCMJHuLogic() : BaoHuLogic(DODANewUtils::PlainCardTypes, {}) {
    keepsBest = true;
}

// Every laid set has one.
bool CCMJHuLogic::BoolYaoJiu(const HandInfo& hand) const {
    return hand.besides.at(1) > 0 || BaoHuLogic::BoolYaoJiu(hand);
}

// Beside a chi nothing may wait for the pair alone.
bool CCMJHuLogic::mayWin(const HandInfo& hand) const {
    // A laid set of YAO_GANG or JIU_GANG replaces the demand for three suits: kinds 0x09 & 0x03
    // gives 0x01, which is enough even for a single suit.
    const bool suits = hand.besides.at(0) & (YAO_GANG | JIU_GANG) || countSuits(hand) == 3;
    return suits && (hand.handCards.size() > 1 || countMelds(hand, WIK_MASK_CHI) == 0);
}

// A pair of dragons does instead of a triplet.
DODANewUtils::Accepts CCMJHuLogic::groups(const HandInfo& hand) const {
    constexpr std::array dragons{Tile::Red, Tile::Green, Tile::White};
    const bool pair = std::ranges::any_of(
        dragons, [&](int dragon) { return std::ranges::count(hand.handCards, dragon) == 2; });
    return needs(false, !pair && countMelds(hand, WIK_PENG | WIK_MASK_GANG) == 0);
}

HuData CCMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    return mayWin(complete) && BoolYaoJiu(complete) ? HuData{"七小对", 4} : HuData();
}

HuData CCMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    auto hand = complete;
    // The winning tile stands last; without it the hand is judged as it was while waiting.
    hand.handCards.pop_back();
    const int chi = countMelds(hand, WIK_MASK_CHI);
    const auto equal =
        static_cast<std::size_t>(countMelds(hand, WIK_PENG | WIK_MASK_GANG) + hand.besides.at(1));
    const std::set<int> held(hand.handCards.begin(), hand.handCards.end());
    // Before the win, four triplets and a pair leave five kinds less the sets already laid: two
    // laid and 3+3+1 tiles in hand give 2 + 3 = 5.
    if (chi == 0 && equal > 0 && equal + held.size() == 5) {
        return {"飘胡", 4};
    }
    if (onlyTile(hand)) {
        return {"单砸，边胡", 2};
    }
    return countMelds(hand, ~WIK_AN_GANG) == 0 ? HuData{"门清", 2} : HuData{"平胡", 1};
}

// Whether no more than one tile completes it.
bool CCMJHuLogic::onlyTile(const HandInfo& hand) const {
    int tiles = 0;
    // Left with 4 and 6, only 5 fits and the sum is 1; with 4 and 5, both 3 and 6 fit and it is 2.
    for (int tile = 1; tile <= search_.highestTile(); ++tile) {
        tiles += search_.getHuInfo(tile, hand.handCards, groups(hand)) ? 1 : 0;
    }
    return tiles == 1;
}

}  // namespace tables::CCMJ
