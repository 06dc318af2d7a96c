/*
 * Declares the one function that adds this game to the shared data manager.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::CSMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::CSMJ
