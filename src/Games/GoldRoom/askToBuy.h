#pragma once

#include <string>

#include "Shell/Asked.h"
#include "Shell/UITipManager.h"

namespace tables {

// Asks whether the player wants these goods for that many ingots, unless a purchase is on its way.
void askToBuy(Asked& purchase, const std::string& goods, int price, UITipManager::Answer onConfirm);

}  // namespace tables
