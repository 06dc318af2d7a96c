#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerHBMJ(GlobalDataManager& data);

}  // namespace tables
