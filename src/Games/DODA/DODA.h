#pragma once

#include "Shell/GlobalDataManager.h"

void registerDODA(GlobalDataManager& data);
