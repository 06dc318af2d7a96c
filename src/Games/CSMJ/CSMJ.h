#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerCSMJ(GlobalDataManager& data);

}  // namespace tables
