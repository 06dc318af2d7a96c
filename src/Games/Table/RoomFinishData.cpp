/*
 * Ranks a room's seats by total, highest first and equals in chair order; the pointers last only
 * while the result's seats do.
 */
#include "Games/Table/RoomFinishData.h"

#include <algorithm>
#include <functional>

namespace tables {

std::vector<const RoomFinishData::Seat*> RoomFinishData::bestFirst() const {
    std::vector<const Seat*> ranked;
    for (const auto& [chair, seat] : seats) {
        ranked.push_back(&seat);
    }
    std::ranges::stable_sort(ranked, std::greater(), &Seat::lTotalScore);
    return ranked;
}

}  // namespace tables
