/*
 * Rates seven pairs by how many tiles are held four times: none 2, one 4, two 8, three 16.
 */
#include "Games/GDTDH/GDTDHMJHuLogic.h"

#include <algorithm>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::GDTDH {

HuData GDTDHMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    static const std::vector<HuData> grades{
        {"小七对", 2}, {"豪华七对", 4}, {"双豪华七对", 8}, {"三豪华七对", 16}};
    return grades[std::min(foursIn(complete.handCards), 3)];
}

}  // namespace tables::GDTDH
