/*
 * Declares the single call that registers this game's profile and scene.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::AHHFMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::AHHFMJ
