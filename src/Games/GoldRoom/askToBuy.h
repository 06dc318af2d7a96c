#pragma once

#include <functional>
#include <string>

namespace tables {

// Asks whether the player wants these goods for that many ingots.
void askToBuy(const std::string& goods, int price, std::function<void()> onConfirm);

}  // namespace tables
