#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::HMCP {

// Registers the long-card game.
void registerGame(GlobalDataManager& data);

}  // namespace tables::HMCP
