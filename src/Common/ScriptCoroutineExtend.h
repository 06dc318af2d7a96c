#pragma once

#include "Engine/World.h"

namespace tables {

// The engine's coroutines by the names of the shared base. A step of fixed rate is a frame.
struct ScriptCoroutine {
    using WaitForSeconds = tables::WaitForSeconds;
    using WaitForFixedUpdate = tables::Yield;
    using WaitForEndOfFrame = tables::Yield;
    using Yield = tables::Yield;

    static CoroutineHandle StartCoroutine(Coroutine coroutine, Place place = Place::current()) {
        return tables::StartCoroutine(std::move(coroutine), place);
    }

    // Only a waiting coroutine is stopped; one that runs goes on.
    static void StopCoroutine(CoroutineHandle handle) {
        if (World::current().scheduler.waiting(handle)) {
            tables::StopCoroutine(handle);
        }
    }
};

}  // namespace tables
