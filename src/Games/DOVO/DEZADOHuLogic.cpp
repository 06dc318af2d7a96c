/*
 * Names a winning hand and its multiple: seven pairs come from a table chosen by colour, other
 * wins from triplets first and colour second.
 */
#include "Games/DOVO/DEZADOHuLogic.h"

#include <algorithm>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::DOVO {

HuData DEZADOHuLogic::Get7DuiFan(const HandInfo& complete) const {
    static const std::vector<HuData> mixed{{"七小对", 2}, {"大七对", 8}, {"双七大对", 16}, {"三七大对", 24}};
    static const std::vector<HuData> pure{
        {"清七小对", 7}, {"清大七对", 12}, {"双七大对", 16}, {"三七大对", 24}};
    // The index is the number of fours, capped at the last entry: two fours in mixed suits give
    // 双七大对, 16.
    return (colourOf(complete) == Qing ? pure : mixed)[std::min(foursIn(complete.handCards), 3)];
}

HuData DEZADOHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const bool pure = colourOf(complete) == Qing;
    if (onlyTriplets(complete)) {
        return pure ? HuData{"清碰", 6} : HuData{"碰碰胡", 2};
    }
    return pure ? HuData{"清一色", 2} : HuData{"平胡", 1};
}

}  // namespace tables::DOVO
