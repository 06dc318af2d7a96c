#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::DDZ {

// Registers Dou Di Zhu for its card rooms and gold rooms.
void registerGame(GlobalDataManager& data);

}  // namespace tables::DDZ
