/*
 * Names and counts the wins of Changsha on top of the common HuLogic. accepts decides which splits
 * of a hand may win, GetOtherHuData lists the waits of a hand of 2, 5 and 8 only, and the two fan
 * methods name the remaining wins.
 */
#include "Games/CSMJ/CSMJHuLogic.h"

#include <algorithm>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::CSMJ {

namespace {

bool is258(int tile) {
    // Works across suits because each has nine tiles: 2, 5 and 8 continue as 11, 14 and 17.
    return tile % 3 == 2;
}

bool TeShuJiangTingPai(const HandInfo& hand) {
    return !hasChi(hand) && std::ranges::all_of(hand.handCards, is258) &&
           std::ranges::all_of(hand.cbOperateCards, is258, &WeaveItem::cbCenterCard);
}

bool CheckQingYiSe(const HandInfo& hand) {
    return colourOf(hand) == Qing;
}

// Equal groups alone. A fifth copy makes none beside them.
bool CheckPengPengHu(const DODANewUtils::Split& split) {
    return split.onlyTriplets() &&
           std::ranges::none_of(split.groups, [&split](const auto& group) { return group[0] == split.pair; });
}

}  // namespace

CSMJHuLogic::CSMJHuLogic() : HuLogic(DODANewUtils::SuitCardTypes, {}) {}

DODANewUtils::Accepts CSMJHuLogic::accepts(const HandInfo& hand) const {
    if (CheckQingYiSe(hand)) {
        return {};
    }
    // Takes chi by value, since the test is used after hand may be gone.
    return [chi = hasChi(hand)](const DODANewUtils::Split& split) {
        return is258(split.pair) || (!chi && CheckPengPengHu(split));
    };
}

std::vector<HuData> CSMJHuLogic::GetOtherHuData(const HandInfo& hand) const {
    std::vector<HuData> huData;
    if (hand.handCards.size() % 3 != 1 || !TeShuJiangTingPai(hand)) {  // who watches has no tiles
        return huData;
    }
    const auto pairs = Get7DuiHuMap(hand.handCards, {}, Tile::lastOfSuits);
    // Steps through the 2, 5 and 8 of each suit; any of them completes such a hand, whatever its
    // groups. 将一色 counts 4, and 4 more for equal groups or seven pairs; with four alike it is 4 +
    // 16 = 20.
    for (int tile = 2; tile <= Tile::lastOfSuits; tile += 3) {
        auto complete = hand;
        complete.handCards.push_back(tile);
        const bool paired = std::ranges::count(pairs, tile) > 0;
        huData.push_back(!paired ? HuData{"将一色", splitsInto(complete, CheckPengPengHu) ? 8 : 4, tile}
                         : foursIn(complete.handCards) > 0 ? HuData{"将一色·豪华七对", 20, tile}
                                                           : HuData{"将一色·七对", 8, tile});
    }
    return huData;
}

HuData CSMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    if (TeShuJiangTingPai(complete)) {
        return {};  // named above
    }
    const bool qing = CheckQingYiSe(complete);
    if (foursIn(complete.handCards) == 1) {
        return qing ? HuData{"清一色 + 豪华七对", 20} : HuData{"豪华七对", 16};
    }
    return qing ? HuData{"清一色 + 七对", 8} : HuData{"七对", 4};
}

HuData CSMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const bool qing = CheckQingYiSe(complete);
    // A sequence laid down rules out equal groups, which the split of the hand alone can't tell.
    if (!hasChi(complete) && splitsInto(complete, CheckPengPengHu)) {
        return qing ? HuData{"清一色+碰碰胡", 8} : HuData{"碰碰胡", 4};
    }
    return qing ? HuData{"清一色", 4} : HuData{"平胡", 1};
}

}  // namespace tables::CSMJ
