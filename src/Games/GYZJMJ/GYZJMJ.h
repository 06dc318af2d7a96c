#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerGYZJMJ(GlobalDataManager& data);

}  // namespace tables
