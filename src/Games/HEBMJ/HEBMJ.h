#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerHEBMJ(GlobalDataManager& data);

}  // namespace tables
