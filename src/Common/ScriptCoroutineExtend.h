#pragma once

#include "Engine/World.h"

// The engine's coroutines by the names of the shared base. A step of fixed rate is a frame.
struct ScriptCoroutine {
    using WaitForSeconds = ::WaitForSeconds;
    using WaitForFixedUpdate = ::Yield;
    using WaitForEndOfFrame = ::Yield;
    using Yield = ::Yield;

    static CoroutineHandle StartCoroutine(Coroutine coroutine,
                                          std::source_location place = std::source_location::current()) {
        return ::StartCoroutine(std::move(coroutine), place);
    }

    // Only a waiting coroutine is stopped; one that runs goes on.
    static void StopCoroutine(CoroutineHandle handle) {
        if (World::current().scheduler.waiting(handle)) {
            ::StopCoroutine(handle);
        }
    }
};
