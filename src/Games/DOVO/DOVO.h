/*
 * Declares the entry point that registers this game.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::DOVO {

void registerGame(GlobalDataManager& data);

}  // namespace tables::DOVO
