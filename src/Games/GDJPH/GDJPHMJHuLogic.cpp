/*
 * Finds the name and multiple of a complete hand. GetFanXingInfo first tries the nine gates, then
 * collects the open melds into a Taken, adds the groups of each split of the concealed tiles to a
 * copy of it, and keeps the best answer of fanOf. GetOtherHuData adds the thirteen orphans, which
 * do not divide into groups and a pair.
 */
#include "Games/GDJPH/GDJPHMJHuLogic.h"

#include <algorithm>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::GDJPH {

namespace {

// A hand as its pair, the tiles of its equal groups, and whether it has runs.
struct Taken {
    int pair = 0;
    std::vector<int> triplets;
    bool hasRuns = false;
    int kongs = 0;

    template <class Kind>
    int tripletsOf(const Kind& kind) const {
        return static_cast<int>(std::ranges::count_if(triplets, kind));
    }
    template <class Kind>
    bool consistsOf(const Kind& kind) const {
        return !hasRuns && kind(pair) && std::ranges::all_of(triplets, kind);
    }
};

// 1, 1, 1, 2 to 8, 9, 9, 9 of a suit before the last tile came.
bool isNineGates(const HandInfo& complete) {
    auto tiles = complete.handCards;
    // The winning tile has to be the last of handCards, and must go before sorting hides which one
    // it was. The remaining tiles are then compared as distances from the lowest.
    tiles.pop_back();
    std::ranges::sort(tiles);
    const int first = tiles.front();
    const std::vector steps{0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8, 8, 8};
    return Tile::rank(first) == 1 &&
           std::ranges::equal(tiles, steps, {}, [first](int tile) { return tile - first; });
}

// The rows run from the highest multiple to the lowest and the first that holds is taken, so a
// one-suit hand of triplets is 清碰 at 32, not 清一色 at 16. The last row holds for any hand, so the
// search cannot run off the end.
HuData fanOf(const Taken& hand, HandColour colour) {
    const bool equal = !hand.hasRuns;
    const struct {
        bool holds;
        HuData fan;
    } fans[]{
        {hand.kongs == 4, {"十八罗汉", 64}},
        {hand.tripletsOf(Tile::isWind) == 4, {"大四喜", 64}},
        {hand.tripletsOf(Tile::isDragon) == 3, {"大三元", 64}},
        {hand.consistsOf(Tile::isTerminal), {"清幺九", 64}},
        {colour == Zi && equal, {"字一色", 64}},
        {hand.tripletsOf(Tile::isWind) == 3 && Tile::isWind(hand.pair), {"小四喜", 32}},
        {hand.tripletsOf(Tile::isDragon) == 2 && Tile::isDragon(hand.pair), {"小三元", 32}},
        {hand.consistsOf(Tile::isTerminalOrHonour), {"混幺九", 32}},
        {equal && colour == Qing, {"清碰", 32}},
        {equal && colour == Hun, {"混碰", 16}},
        {colour == Qing, {"清一色", 16}},
        {colour == Hun || colour == Zi, {"混一色", 4}},
        {equal, {"碰碰胡", 4}},
        {hand.triplets.empty(), {"平胡", 2}},
        {true, {"鸡胡", 1}},
    };
    return std::ranges::find_if(fans, [](const auto& row) { return row.holds; })->fan;
}

}  // namespace

std::vector<HuData> GDJPHMJHuLogic::GetOtherHuData(const HandInfo& hand) const {
    std::vector<HuData> wins;
    // An open meld rules the orphans out. Each tile that would complete them becomes a win of its
    // own.
    if (hand.cbOperateCards.empty()) {
        for (const int tile : Get13YaoHuMap(hand.handCards)) {
            wins.push_back({"十三幺", 64, tile});
        }
    }
    return wins;
}

// The best way to take the hand apart.
HuData GDJPHMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    if (complete.cbOperateCards.empty() && isNineGates(complete)) {
        return {"九莲宝灯", 64};
    }
    Taken melds;
    for (const auto& meld : complete.cbOperateCards) {
        melds.hasRuns = melds.hasRuns || meld.cbWeaveKind & WIK_MASK_CHI;
        melds.kongs += (meld.cbWeaveKind & WIK_MASK_GANG) != 0;
        // A kong counts twice over: as a triplet here and as a kong for 十八罗汉.
        if (!(meld.cbWeaveKind & WIK_MASK_CHI)) {
            melds.triplets.push_back(meld.cbCenterCard);
        }
    }
    HuData best;
    splitsInto(complete, [&](const DODANewUtils::Split& split) {
        // Starts afresh from the open melds, so that groups of one split do not leak into the
        // next.
        auto hand = melds;
        hand.pair = split.pair;
        for (const auto& group : split.groups) {
            if (group[0] == group[1]) {
                hand.triplets.push_back(group[0]);
            } else {
                hand.hasRuns = true;
            }
        }
        const auto fan = fanOf(hand, colourOf(complete));
        // The split matters: 111222333 of one suit can be three triplets or three runs, worth 32
        // or 16 in a hand otherwise of triplets. On a tie the earlier split stays.
        best = fan.times > best.times ? fan : best;
        return false;
    });
    return best;
}

}  // namespace tables::GDJPH
