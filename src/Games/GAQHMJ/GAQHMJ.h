#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerGAQHMJ(GlobalDataManager& data);

}  // namespace tables
