#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerGCMJ(GlobalDataManager& data);

}  // namespace tables
