#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables::HAGD {

// Registers Guandan for its card rooms and gold rooms.
void registerGame(GlobalDataManager& data);

}  // namespace tables::HAGD
