#pragma once

#include "Shell/GlobalDataManager.h"

namespace tables {

void registerGDTDH(GlobalDataManager& data);

}  // namespace tables
