/*
 * Declares the entry point that registers the two-player game.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::ERQSMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::ERQSMJ
