/*
 * Judges wins of Harbin mahjong: mayWin looks at the whole hand, groups at what the concealed
 * tiles must still supply, and GetFanXingInfo grades the result.
 */
#include "Games/HEBMJ/HEBMJHuLogic.h"

#include <algorithm>

#include "Common/ACommonFunc.h"

namespace tables::HEBMJ {

HEBMJHuLogic::HEBMJHuLogic()
    : BaoHuLogic({DODANewUtils::PlainCardTypes.begin(), DODANewUtils::PlainCardTypes.begin() + red}, {}) {}

bool HEBMJHuLogic::mayWin(const HandInfo& hand) const {
    // A concealed kong alone doesn't open the hand.
    return countMelds(hand, ~WIK_AN_GANG) > 0 && countSuits(hand) >= 2;
}

DODANewUtils::Accepts HEBMJHuLogic::groups(const HandInfo& hand) const {
    // A melded chi already gives the run, and a peng or kong the triplet; only what is lacking is
    // asked of the hand.
    return needs(countMelds(hand, WIK_MASK_CHI) == 0, countMelds(hand, WIK_PENG | WIK_MASK_GANG) == 0);
}

HuData HEBMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    return CheckIsJiahu(complete.handCards) ? HuData{"夹胡", 2} : HuData{"平胡", 1};
}

// Won between two tiles, without which the rest is complete: with one tile less, whichever it is, it is
// ready.
bool HEBMJHuLogic::CheckIsJiahu(const std::vector<int>& complete) const {
    const int won = complete.back();
    const std::vector run{won - 1, won, won + 1};
    const bool held = std::ranges::all_of(run, [&](int tile) { return std::ranges::count(complete, tile); });
    auto rest = complete;
    for (const int tile : run) {
        RemoveItem(rest, tile, 1);
    }
    // Held is tested too, as a missing neighbour would leave the rest unsuited to the test. For a
    // 5 won between 4 and 6, these three go and the others must be ready whichever tile is taken
    // away.
    return held && !Tile::isTerminalOrHonour(won) && std::ranges::all_of(rest, [&](int tile) {
               auto hand = rest;
               RemoveItem(hand, tile, 1);
               return search_.convertIsTingPai(hand);
           });
}

}  // namespace tables::HEBMJ
