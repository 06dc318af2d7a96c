/*
 * Declares the entry point that adds this game to the shared data.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::DODA {

void registerGame(GlobalDataManager& data);

}  // namespace tables::DODA
