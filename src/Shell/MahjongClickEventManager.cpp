#include "Shell/MahjongClickEventManager.h"

#include <utility>

namespace tables {

void MahjongClickEventManager::tap(int slot) {
    constexpr double quick = 0.35;  // seconds between the taps of a double tap
    const double now = World::current().scheduler.now();
    const bool twice = std::exchange(tapped_, slot) == slot && now - tapTime_ < quick;
    tapTime_ = now;
    if (currentGame) {
        currentGame->OnMahjongClick(slot);
    }
    if (twice && currentGame) {
        currentGame->OnMahjongDoubleClick(slot);
    }
}

}  // namespace tables
