/*
 * Keeps one timer per request: its nonzero number marks the request as resting, and an answer
 * cancels it.
 */
#include "Shell/Asked.h"

#include <utility>

#include "Engine/World.h"

namespace tables {

bool Asked::ask(std::function<void()> onSilence) {
    constexpr double patience = 10;
    if (rests()) {
        return false;
    }
    timer_ = World::current().scheduler.after(patience, [this, onSilence = std::move(onSilence)] {
        // Cleared first, so onSilence can ask again at once.
        timer_ = 0;
        if (onSilence) {
            onSilence();
        }
    });
    return true;
}

void Asked::answered() {
    if (rests()) {
        World::current().scheduler.cancel(std::exchange(timer_, 0));
    }
}

}  // namespace tables
