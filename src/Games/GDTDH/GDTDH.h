/*
 * Declares the call that enters the push-down game in the shell's data.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::GDTDH {

void registerGame(GlobalDataManager& data);

}  // namespace tables::GDTDH
