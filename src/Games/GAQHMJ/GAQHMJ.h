/*
 * Declares the call that adds this game to the shell's data.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::GAQHMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::GAQHMJ
