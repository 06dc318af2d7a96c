/*
 * Estimates how much each winning tile is worth by adding up fans. GetHuData() lets the base class
 * collect the wins, which call Get7DuiFan() or GetFanXingInfo() for a complete hand, and then
 * corrects the wait for the pair once all winning tiles are known. Both sums start with
 * commonFans(). The checks on the wait take the last tile of a complete hand as the won one, so
 * that tile must stay at the end. Tiles 1 to 9 are characters, and from 10 on they are honours.
 */
#include "Games/ERQSMJ/ERQSMJHuLogic.h"

#include <algorithm>
#include <set>
#include <utility>

#include "Common/ACommonFunc.h"

namespace tables::ERQSMJ {

namespace {

constexpr int firstHonour = 10;

int countOf(const std::vector<int>& tiles, int tile) {
    return static_cast<int>(std::ranges::count(tiles, tile));
}

// The tiles held so often or more, ascending.
std::vector<int> heldAtLeast(int copies, const std::vector<int>& tiles) {
    // The set visits each kind once and in rising order, which Check3LK() relies on. A four is
    // listed once, like a triplet.
    std::vector<int> held;
    for (const int tile : std::set<int>(tiles.begin(), tiles.end())) {
        if (countOf(tiles, tile) >= copies) {
            held.push_back(tile);
        }
    }
    return held;
}

// Takes the tiles by value, so the caller's hand stays whole. The copies are removed for each tile
// in the list.
std::vector<int> without(std::vector<int> tiles, const std::vector<int>& gone, int copies) {
    for (const int tile : gone) {
        RemoveItem(tiles, tile, copies);
    }
    return tiles;
}

constexpr int qingYiSe = 16, hunYiSe = 6, ziYiSe = 48;

// Melds count by their centre tile. Characters alone give 16, both sorts 6 and honours alone 48.
int colourFan(const HandInfo& complete) {
    bool characters = false;
    bool honours = false;
    const auto see = [&](int tile) { (tile < firstHonour ? characters : honours) = true; };
    std::ranges::for_each(complete.handCards, see);
    std::ranges::for_each(complete.cbOperateCards, see, &WeaveItem::cbCenterCard);
    return !honours ? qingYiSe : characters ? hunYiSe : ziYiSe;
}

// What every win counts: fours that are no kong, the colour, the flowers, a declared ting.
int commonFans(const HandInfo& complete) {
    const int fours = static_cast<int>(heldAtLeast(4, complete.handCards).size());
    const int flowers = complete.besides.at(0);
    return 2 * std::min(fours, 3) +                                   // 四归一
           colourFan(complete) + (flowers == 8 ? 16 : 0) + flowers +  // 全花, 花牌
           (complete.besides.at(1) != 0 ? 2 : 0);                     // 报听
}

// Two or more count together, and each beyond them by itself.
constexpr int kongFans(int kongs, int one, int two) {
    return kongs >= 2 ? two + (kongs - 2) * one : kongs * one;
}

}  // namespace

ERQSMJHuLogic::ERQSMJHuLogic()
    : HuLogic(
          {
              101, 102, 103, 104, 105, 106, 107, 108, 109,  // characters
              401, 501, 601, 701,                           // winds
              801, 901, 1001,                               // dragons
          },
          {}) {
    keepsBest = true;
}

// With one tile less, whichever it is, they are ready.
bool ERQSMJHuLogic::isCanTing(const Tiles& tiles) const {
    return std::ranges::all_of(tiles,
                               [&](int tile) { return search_.convertIsTingPai(without(tiles, {tile}, 1)); });
}

// Whether one more tile makes groups of them all: beside a pair that is none of them, they are ready.
bool ERQSMJHuLogic::CheckTingPai(const Tiles& tiles) const {
    // The added pair only fills the place of the pair. Splits that use another pair are refused,
    // or tiles that need their own pair would pass as groups.
    const int pair = search_.highestTile();
    auto withPair = tiles;
    withPair.insert(withPair.end(), {pair, pair});
    return search_.convertIsTingPai(withPair,
                                    [pair](const DODANewUtils::Split& split) { return split.pair == pair; });
}

// The won tile must make the pair and all others must be groups. Holding 1 2 3 10 and winning on
// 10 leaves 1 2 3, and each two of them wait for the third. If the melds hold all groups, nothing
// is left to test and the answer is yes.
bool ERQSMJHuLogic::CheckDanDiaoJiang(const Tiles& winning, const Tiles& complete) const {
    const int won = complete.back();
    const int held = countOf(complete, won);
    // With one winning tile only, a third copy of it rules this wait out.
    if (held < 2 || (winning.size() == 1 && held > 2)) {
        return false;
    }
    const auto rest = without(complete, {won}, 2);
    return std::ranges::all_of(rest, [&](int tile) { return CheckTingPai(without(rest, {tile}, 1)); });
}

// Triplets of three characters that follow each other.
bool ERQSMJHuLogic::Check3LK(const Tiles& complete) const {
    auto triplets = heldAtLeast(3, complete);
    std::erase_if(triplets, [](int tile) { return tile >= firstHonour; });
    for (std::size_t first = 0; first + 3 <= triplets.size() && first < 2; ++first) {
        if (triplets[first + 2] - triplets[first] == 2) {
            return isCanTing(
                without(complete, {triplets[first], triplets[first] + 1, triplets[first] + 2}, 3));
        }
        if (triplets.size() != 4) {
            break;
        }
    }
    return false;
}

// Takes the won tile away once, then needs both neighbours in the hand and a full hand from what
// remains beside them.
bool ERQSMJHuLogic::waitsBetween(const Tiles& complete, int first, int second) const {
    const auto hand = without(complete, {complete.back()}, 1);
    return countOf(hand, first) > 0 && countOf(hand, second) > 0 &&
           isCanTing(without(hand, {first, second}, 1));
}

// The edge waits: 1 2 won by 3, or 8 9 won by 7.
bool ERQSMJHuLogic::CheckIsBianZhang(const Tiles& complete) const {
    const int won = complete.back();
    return (won == 3 && waitsBetween(complete, 1, 2)) || (won == 7 && waitsBetween(complete, 8, 9));
}

// The won tile fills a gap, as 5 does between 4 and 6. The bounds keep out the ends and the
// honours, which have no such neighbours.
bool ERQSMJHuLogic::CheckIsJiahu(const Tiles& complete) const {
    const int won = complete.back();
    return won > 1 && won < 9 && waitsBetween(complete, won - 1, won + 1);
}

// Without flowers, fours or a ting, a hand of characters gives 24 + 16 = 40.
HuData ERQSMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    return {"", 24 + commonFans(complete)};
}

HuData ERQSMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const auto& tiles = complete.handCards;
    const auto melds = [&complete](int kinds) {
        return static_cast<int>(std::ranges::count_if(
            complete.cbOperateCards, [kinds](const auto& meld) { return (meld.cbWeaveKind & kinds) != 0; }));
    };
    const int anGang = melds(WIK_AN_GANG);
    const int buGang = melds(WIK_BU_GANG);
    const int equalMelds = melds(WIK_PENG | WIK_AN_GANG | WIK_BU_GANG);
    const bool fourKongs = anGang + buGang == 4;
    // The won tile is taken off again to see what the hand was waiting for.
    const auto winning = search_.getHuCardList(without(tiles, {tiles.back()}, 1));

    int times = commonFans(complete);
    // Four kongs give a flat 64 instead of the count for each sort.
    times += fourKongs ? 64 : kongFans(anGang, 2, 6) + kongFans(buGang, 1, 4);
    // Three triplets and a pair need 11 tiles, so smaller hands are not searched.
    if (tiles.size() > 10 && Check3LK(tiles)) {
        times += 24;  // 三连刻
    }
    const auto triplets = heldAtLeast(3, tiles);
    const auto pair = without(tiles, triplets, 3);
    // Once three of each triplet are gone, exactly one pair may be left. The fourth tile of a four
    // would remain and spoil this.
    const bool allTriplets = !triplets.empty() && pair.size() == 2 && pair[0] == pair[1];
    // Two melds of equal tiles and two triplets in the hand make the four. If all four are melds,
    // there is no triplet to find, hence the second way in. A hand of honours alone does not get
    // these 6.
    if (colourFan(complete) != ziYiSe && equalMelds + static_cast<int>(triplets.size()) == 4 &&
        (allTriplets || equalMelds == 4)) {
        times += 6;  // 碰碰胡
    }
    // Counts 1 when exactly one of the two waits fits and no other tile would have won.
    if (winning.size() == 1 && CheckIsBianZhang(tiles) != CheckIsJiahu(tiles)) {
        times += 1;  // 边张, 坎张
    }
    if (!fourKongs && CheckDanDiaoJiang(winning, tiles)) {
        times += 1;  // 单钓将
    }
    return {"", times};
}

// To wait for the pair alone counts only if no other tile wins that way.
void ERQSMJHuLogic::GetHuData(const HandInfo& hand, EndFunc endFunc) {
    // The hand is copied into the callback, which also uses this object, so the object must still
    // exist when the base class calls back.
    HuLogic::GetHuData(hand, [this, hand, endFunc = std::move(endFunc)](std::vector<HuData> huData) {
        const auto winning = search_.getHuCardList(hand.handCards);
        const auto forPair = [&](int tile) {
            auto complete = hand.handCards;
            complete.push_back(tile);
            return CheckDanDiaoJiang(winning, complete);
        };
        // Holding 1 2 3 4, both 1 and 4 win as the pair, so each loses the 1 that GetFanXingInfo()
        // gave it.
        if (std::ranges::count_if(winning, forPair) >= 2) {
            // With seven pairs the first entry is passed over, because Get7DuiFan() never added
            // that 1.
            for (std::size_t i = Check7Dui(hand) ? 1 : 0; i < huData.size(); ++i) {
                huData[i].times -= forPair(huData[i].cbCenterCard) ? 1 : 0;
            }
        }
        endFunc(huData);
    });
}

}  // namespace tables::ERQSMJ
