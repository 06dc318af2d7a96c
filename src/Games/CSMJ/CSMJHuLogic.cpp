#include "Games/CSMJ/CSMJHuLogic.h"

#include <algorithm>
#include <map>

#include "Games/Mahjong/SevenPairs.h"

namespace tables {

namespace {

constexpr int tileKinds = 27;

bool is258(int tile) {
    return tile % 3 == 2;
}

bool hasChi(const HandInfo& hand) {
    return std::ranges::any_of(hand.cbOperateCards,
                               [](const auto& meld) { return (meld.cbWeaveKind & WIK_MASK_CHI) != 0; });
}

bool TeShuJiangTingPai(const HandInfo& hand) {
    return !hasChi(hand) && std::ranges::all_of(hand.handCards, is258) &&
           std::ranges::all_of(hand.cbOperateCards, is258, &WeaveItem::cbCenterCard);
}

// Whether a hand that is complete, or one tile short of it, has only equal groups: it has five kinds of tiles
// then, and none in the hand more than three times.
bool CheckPengPengHu(const HandInfo& hand) {
    std::map<int, int> held;
    for (const int tile : hand.handCards) {
        ++held[tile];
    }
    return !hasChi(hand) && held.size() + hand.cbOperateCards.size() == 5 &&
           std::ranges::none_of(held, [](const auto& kind) { return kind.second > 3; });
}

bool CheckQingYiSe(const HandInfo& hand) {
    return colourOf(hand) == Qing;
}

HandInfo completed(HandInfo hand, int tile) {
    hand.handCards.push_back(tile);
    return hand;
}

}  // namespace

CSMJHuLogic::CSMJHuLogic()
    : HuLogic({DODANewUtils::PlainCardTypes.begin(), DODANewUtils::PlainCardTypes.begin() + tileKinds}, {}) {}

DODANewUtils::Accepts CSMJHuLogic::accepts(const HandInfo& hand) const {
    if (CheckPengPengHu(hand) || (CheckQingYiSe(hand) && search_.convertIsTingPai(hand.handCards))) {
        return {};
    }
    return [](const DODANewUtils::Split& split) { return is258(split.pair); };
}

bool CSMJHuLogic::IsTingPai(const HandInfo& hand) const {
    const bool waits = hand.handCards.size() % 3 == 1;  // who watches has no tiles
    return (waits && TeShuJiangTingPai(hand)) || HuLogic::IsTingPai(hand);
}

// Seven pairs and the hands of 2, 5 and 8 come first. A tile that wins as a plain hand too keeps its name
// there, with the higher multiple.
void CSMJHuLogic::GetHuData(const HandInfo& hand, EndFunc endFunc) {
    std::vector<HuData> huData;
    if (TeShuJiangTingPai(hand)) {
        const auto pairs = Get7DuiHuMap(hand.handCards, {}, tileKinds);
        for (int tile = 1; tile <= tileKinds; ++tile) {
            const bool paired = std::ranges::count(pairs, tile) > 0;
            if (!is258(tile)) {
                continue;
            }
            huData.push_back(!paired ? HuData{"将一色", 4, tile}
                             : foursIn(completed(hand, tile).handCards) > 0
                                 ? HuData{"将一色·豪华七对", 20, tile}
                                 : HuData{"将一色·七对", 8, tile});
        }
    } else {
        huData = Get7DuiHuData(hand);
    }
    const auto pairRule = accepts(hand);
    search_.convertGetHuCardList(
        hand.handCards,
        [this, hand, endFunc = std::move(endFunc), huData = std::move(huData),
         anyPair = !pairRule](const std::vector<int>& tiles) mutable {
            for (const int tile : tiles) {
                const auto complete = completed(hand, tile);
                if (anyPair && !(CheckPengPengHu(hand) && CheckPengPengHu(complete)) &&
                    !CheckQingYiSe(complete)) {
                    continue;
                }
                auto fan = GetFanXingInfo(complete);
                fan.cbCenterCard = tile;
                const auto listed = std::ranges::find(huData, tile, &HuData::cbCenterCard);
                if (listed == huData.end()) {
                    huData.push_back(std::move(fan));
                } else {
                    listed->times = std::max(listed->times, fan.times);
                }
            }
            endFunc(huData);
        },
        pairRule);
}

HuData CSMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    const bool qing = CheckQingYiSe(complete);
    if (foursIn(complete.handCards) == 1) {
        return qing ? HuData{"清一色 + 豪华七对", 20} : HuData{"豪华七对", 16};
    }
    return qing ? HuData{"清一色 + 七对", 8} : HuData{"七对", 4};
}

HuData CSMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const bool qing = CheckQingYiSe(complete);
    if (CheckPengPengHu(complete)) {
        return qing                          ? HuData{"清一色+碰碰胡", 8}
               : TeShuJiangTingPai(complete) ? HuData{"碰碰胡+将将胡", 8}
                                             : HuData{"碰碰胡", 4};
    }
    return qing ? HuData{"清一色", 4} : HuData{"平胡", 1};
}

}  // namespace tables
