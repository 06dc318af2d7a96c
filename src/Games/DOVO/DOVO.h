#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerDOVO(GlobalDataManager& data);

}  // namespace tables
