#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerGDJPH(GlobalDataManager& data);

}  // namespace tables
