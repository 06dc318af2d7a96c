#pragma once

#include "Shell/GlobalDataManager.h"

void registerGCMJ(GlobalDataManager& data);
