/*
 * Decides which splits of a hand may win. The derived game answers mayWin for the hand as a whole
 * and groups for its splits, and accepts joins both with the need for a one, nine or honour. needs
 * is a ready-made test that a game can use for its groups.
 */
#include "Games/Bao/BaoHuLogic.h"

#include <algorithm>

#include "Games/Mahjong/Records.h"
#include "Games/Mahjong/Tile.h"

namespace tables {

bool BaoHuLogic::BoolYaoJiu(const HandInfo& hand) const {
    return std::ranges::any_of(hand.handCards, Tile::isTerminalOrHonour) ||
           std::ranges::any_of(hand.cbOperateCards, [](const WeaveItem& meld) {
               // A meld keeps one tile and its kind, so a run must be spelled out before its one
               // or nine can be found.
               return std::ranges::any_of(
                   meldTiles(meld.cbWeaveKind, meld.cbCenterCard, ClaimRules().chiSteps),
                   Tile::isTerminalOrHonour);
           });
}

// The one, nine or honour may be the last tile.
DODANewUtils::Accepts BaoHuLogic::accepts(const HandInfo& hand) const {
    if (!mayWin(hand)) {
        return [](const DODANewUtils::Split&) { return false; };
    }
    // The hand is examined once and the results are captured by value, since the test is used
    // after this call has ended.
    return [fits = groups(hand), held = BoolYaoJiu(hand)](const DODANewUtils::Split& split) {
        const auto hasYaoJiu = [](const auto& group) {
            return std::ranges::any_of(group, Tile::isTerminalOrHonour);
        };
        return fits(split) &&
               (held || Tile::isTerminalOrHonour(split.pair) || std::ranges::any_of(split.groups, hasYaoJiu));
    };
}

int BaoHuLogic::countMelds(const HandInfo& hand, int kinds) {
    // kinds is a mask, and sharing one bit with it is enough.
    return static_cast<int>(std::ranges::count_if(
        hand.cbOperateCards, [kinds](const WeaveItem& meld) { return (meld.cbWeaveKind & kinds) != 0; }));
}

int BaoHuLogic::countSuits(const HandInfo& hand) {
    auto suits = suitsOf(hand);
    suits.erase(Tile::Honours);
    return static_cast<int>(suits.size());
}

DODANewUtils::Accepts BaoHuLogic::needs(bool run, bool triplet) {
    return [run, triplet](const DODANewUtils::Split& split) {
        const auto groups = static_cast<int>(split.groups.size());
        const auto triplets = static_cast<int>(
            std::ranges::count_if(split.groups, [](const auto& group) { return group[0] == group[1]; }));
        // A hand without groups passes. With one group and both asked for, it has to be a run, and
        // the triplet is waived; from two groups on both must be there.
        return (!run || groups == 0 || triplets < groups) &&
               (!triplet || groups <= (run ? 1 : 0) || triplets > 0);
    };
}

}  // namespace tables
