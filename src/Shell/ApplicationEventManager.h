#pragma once

#include <functional>
#include <vector>

#include "Engine/World.h"

namespace tables {

// What the phone tells the app, and how the app wants to be treated by it.
class ApplicationEventManager {
  public:
    static ApplicationEventManager& getInstance() {
        return World::current().single<ApplicationEventManager>();
    }

    bool keepScreenOn = false;
    std::vector<std::function<void()>> OnApplicationPauseFunc;

    // The app was paused or resumed.
    void applicationPause() const {
        for (const auto& call : OnApplicationPauseFunc) {
            call();
        }
    }
};

}  // namespace tables
