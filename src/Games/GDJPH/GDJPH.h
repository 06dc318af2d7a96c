/*
 * Declares the call that enters the chicken-ping game in the shell's data.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::GDJPH {

void registerGame(GlobalDataManager& data);

}  // namespace tables::GDJPH
