/*
 * Declares the function that adds this mahjong variant to the game data.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::HBMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::HBMJ
