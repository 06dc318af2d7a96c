/*
 * Judges the hands of the jing games and names their wins with a value. GetHuData first looks for
 * thirteen-lan and leaves all other hands to HuLogic, which gets its kinds of win from
 * GetFanXingInfo. Check13Lan is the test under everything that concerns thirteen-lan. Wild tiles
 * are recognised through the base class's search_, which must know them beforehand.
 */
#include "Games/Jing/DODAHuLogic.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

namespace tables {

namespace {

std::vector<int> with(std::vector<int> hand, int tile) {
    hand.push_back(tile);
    return hand;
}

}  // namespace

// Equal groups and a single suit count.
HuData DODAHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    std::map<int, int> held;
    std::set<int> suits;
    for (const int tile : complete.handCards) {
        if (!search_.IsLaiZi(tile)) {
            ++held[tile];
            suits.insert(Tile::suit(tile));
        }
    }
    // Wild tiles fill up what is short of three, so it is enough that there are no more kinds than groups.
    std::size_t groups = 0;
    for (const auto& [tile, count] : held) {
        // One to three equal tiles make one group, four make two. With 14 tiles up to 5 groups
        // pass: kinds held 3, 3, 3, 2 and 1 times and two wild tiles fit.
        groups += (count + 2) / 3;
    }
    bool equalGroups = groups <= complete.handCards.size() / 3 + 1;
    for (const auto& meld : complete.cbOperateCards) {
        equalGroups = equalGroups && !(meld.cbWeaveKind & WIK_MASK_CHI);
        suits.insert(Tile::suit(meld.cbCenterCard));
    }
    // A hand of wild tiles alone has no suit and still passes.
    const bool oneSuit = complete.qingyiseSuanFan && suits.size() <= 1 && !suits.contains(Tile::Honours);

    if (equalGroups) {
        return oneSuit ? HuData{"清一色碰碰胡", 8} : HuData{"碰碰胡", 2};
    }
    return oneSuit ? HuData{"清一色", 4} : HuData{"平胡", 1};
}

// Melds rule out thirteen-lan. Otherwise a hand that already keeps the distances is waiting.
bool DODAHuLogic::IsTingPai(const HandInfo& hand) const {
    return (hand.cbOperateCards.empty() && Check13Lan(hand.handCards)) || HuLogic::IsTingPai(hand);
}

void DODAHuLogic::GetHuData(const HandInfo& hand, EndFunc endFunc) {
    const auto lan = hand.cbOperateCards.empty() ? Get13LanHuMap(hand.handCards) : std::vector<int>();
    if (lan.empty()) {
        HuLogic::GetHuData(hand, std::move(endFunc));
        return;
    }
    // Seven pairs is still asked for here, because the base class's search is skipped.
    auto huData = Get7DuiHuData(hand);
    for (const int tile : lan) {
        huData.push_back(Get13LanFan(with(hand.handCards, tile)));
    }
    endFunc(huData);
}

bool DODAHuLogic::Check13Lan(std::vector<int> hand, bool disableLaiZi) const {
    if (!disableLaiZi) {
        std::erase_if(hand, [this](int tile) { return search_.IsLaiZi(tile); });
    }
    std::ranges::sort(hand);
    // After sorting, comparing neighbours is enough. In a suit 1 and 4 pass, 2 and 4 don't;
    // honours need only differ.
    const auto tooNear = [](int tile, int next) {
        return tile == next ||
               (Tile::suit(tile) == Tile::suit(next) && Tile::suit(tile) != Tile::Honours && next - tile < 3);
    };
    return std::ranges::adjacent_find(hand, tooNear) == hand.end();
}

// Tries every tile. With 1, 4, 7 in all suits and four honours, the three missing honours win, and
// so do the wild tiles, which Check13Lan drops.
std::vector<int> DODAHuLogic::Get13LanHuMap(const std::vector<int>& hand) const {
    std::vector<int> tiles;
    for (int tile = 1; tile <= Tile::last; ++tile) {
        if (Check13Lan(with(hand, tile))) {
            tiles.push_back(tile);
        }
    }
    return tiles;
}

// The fourteenth tile is the winning one.
HuData DODAHuLogic::Get13LanFan(const std::vector<int>& hand) const {
    // Natural means that the wild tiles fit as what they show; only then do they count as honours
    // below.
    const bool natural = Check13Lan(hand, true);
    const bool sevenStars =
        std::ranges::count_if(hand, [&](int tile) {
            return Tile::suit(tile) == Tile::Honours && (natural || !search_.IsLaiZi(tile));
        }) >= 7;
    const int winning = hand.back();
    if (natural) {
        return sevenStars ? HuData{"德星十三烂", 8, winning} : HuData{"德国十三烂", 4, winning};
    }
    return sevenStars ? HuData{"七星十三烂", 4, winning} : HuData{"十三烂", 2, winning};
}

}  // namespace tables
