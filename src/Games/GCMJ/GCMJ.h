/*
 * Declares the call that puts this jing game into the shell's data.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::GCMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::GCMJ
