#pragma once

#include "Engine/World.h"
#include "Shell/ZOzWriter.h"

namespace tables {

// What every game reaches by one short name.
struct RT {
    // The World's one writer.
    struct ConvertData {
        static ZOzWriter& getInstance() { return World::current().single<ZOzWriter>(); }
    };
    struct AppUtility {
        static int getVersionCode() { return 1; }
        static int getChannelCode() { return 1; }
    };
};

// Comes first in a World, before any game.
void StartInit();

}  // namespace tables
