#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerFZMJ(GlobalDataManager& data);

}  // namespace tables
