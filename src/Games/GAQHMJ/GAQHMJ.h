#pragma once

#include "Shell/GlobalDataManager.h"

void registerGAQHMJ(GlobalDataManager& data);
