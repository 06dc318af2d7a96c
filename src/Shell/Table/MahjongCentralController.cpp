/*
 * Keeps a countdown as its end on the scheduler's clock, so that the seconds left are worked out
 * on demand.
 */
#include "Shell/Table/MahjongCentralController.h"

#include <algorithm>
#include <cmath>

#include "Engine/World.h"

namespace tables {

void MahjongCentralController::StartCountdown(int seconds) {
    end_ = World::current().scheduler.now() + seconds;
}

void MahjongCentralController::StopAll() {
    lit_ = -1;
    end_ = -1;
}

int MahjongCentralController::remaining() const {
    // Keeps a tiny excess, such as 5.0000000001 seconds, from being rounded up to 6.
    constexpr double rounding = 1e-6;
    const double left = end_ - World::current().scheduler.now() - rounding;
    return end_ < 0 ? -1 : std::max(0, static_cast<int>(std::ceil(left)));
}

}  // namespace tables
