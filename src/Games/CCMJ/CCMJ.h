#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerCCMJ(GlobalDataManager& data);

}  // namespace tables
