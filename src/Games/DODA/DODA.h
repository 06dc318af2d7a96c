#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerDODA(GlobalDataManager& data);

}  // namespace tables
