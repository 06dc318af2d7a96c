#include "Games/Bao/BaoHuLogic.h"

#include <algorithm>
#include <set>

#include "Games/Mahjong/Records.h"

namespace tables {

static constexpr int firstHonour = 28;

bool BaoHuLogic::BoolYaoJiu(const HandInfo& hand) const {
    const auto isYaoJiu = [](int tile) { return tile >= firstHonour || tile % 9 <= 1; };
    return std::ranges::any_of(hand.handCards, isYaoJiu) ||
           std::ranges::any_of(hand.cbOperateCards, [&](const WeaveItem& meld) {
               return std::ranges::any_of(
                   meldTiles(meld.cbWeaveKind, meld.cbCenterCard, ClaimRules().chiSteps), isYaoJiu);
           });
}

bool BaoHuLogic::IsTingPai(const HandInfo& hand) const {
    if (!mayWin(hand)) {
        return false;
    }
    if (BoolYaoJiu(hand)) {
        return HuLogic::IsTingPai(hand);
    }
    constexpr std::array yaoJiu{1, 9, 10, 18, 19, 27};
    return std::ranges::any_of(
        yaoJiu, [&](int tile) { return search_.getHuInfo(tile, hand.handCards, accepts(hand)); });
}

HuData BaoHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    return BoolYaoJiu(complete) ? nameWin(complete) : HuData();
}

int BaoHuLogic::countMelds(const HandInfo& hand, int kinds) {
    return static_cast<int>(std::ranges::count_if(
        hand.cbOperateCards, [kinds](const WeaveItem& meld) { return (meld.cbWeaveKind & kinds) != 0; }));
}

int BaoHuLogic::countSuits(const HandInfo& hand) {
    std::set<int> suits;
    const auto see = [&suits](int tile) {
        if (tile < firstHonour) {
            suits.insert((tile - 1) / 9);
        }
    };
    std::ranges::for_each(hand.handCards, see);
    std::ranges::for_each(hand.cbOperateCards, see, &WeaveItem::cbCenterCard);
    return static_cast<int>(suits.size());
}

DODANewUtils::Accepts BaoHuLogic::needs(bool run, bool triplet) {
    return [run, triplet](const DODANewUtils::Split& split) {
        const auto groups = static_cast<int>(split.groups.size());
        const auto triplets = static_cast<int>(
            std::ranges::count_if(split.groups, [](const auto& group) { return group[0] == group[1]; }));
        return (!run || groups == 0 || triplets < groups) &&
               (!triplet || groups <= (run ? 1 : 0) || triplets > 0);
    };
}

}  // namespace tables
