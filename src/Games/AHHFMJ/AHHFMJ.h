#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerAHHFMJ(GlobalDataManager& data);

}  // namespace tables
