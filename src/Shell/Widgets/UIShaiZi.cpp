/*
 * Shows and hides the dice, and derives the rolling time from the moment of Show: 0.3 seconds
 * later, 0.5 are left.
 */
#include "Shell/Widgets/UIShaiZi.h"

#include <algorithm>

#include "Engine/World.h"

namespace tables {

void UIShaiZi::Show() {
    shown_ = World::current().scheduler.now();
    object().SetActive(true);
}

void UIShaiZi::Close() {
    object().SetActive(false);
}

double UIShaiZi::rolling() const {
    constexpr double seconds = 0.8;
    return std::max(0.0, shown_ + seconds - World::current().scheduler.now());
}

}  // namespace tables
