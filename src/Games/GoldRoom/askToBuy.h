#pragma once

#include <string>

#include "Shell/UITipManager.h"

namespace tables {

// Asks whether the player wants these goods for that many ingots.
void askToBuy(const std::string& goods, int price, UITipManager::Answer onConfirm);

}  // namespace tables
