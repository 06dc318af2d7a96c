/*
 * Declares the call that registers this game with the data it is given.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::GYZJMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::GYZJMJ
