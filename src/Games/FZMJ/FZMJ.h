/*
 * Declares the call that registers this game with the data manager.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::FZMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::FZMJ
