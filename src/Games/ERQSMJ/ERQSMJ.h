#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerERQSMJ(GlobalDataManager& data);

}  // namespace tables
