/*
 * Declares the call that registers Harbin mahjong with the shell.
 */
#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::HEBMJ {

void registerGame(GlobalDataManager& data);

}  // namespace tables::HEBMJ
