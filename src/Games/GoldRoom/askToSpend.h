#pragma once

#include <string>

#include "Shell/UITipManager.h"

namespace tables {

// Asks before something is spent. The second tap of the double tap that brought the question is no answer.
void askToSpend(const std::string& text, const std::string& okText, const std::string& cancelText,
                const UITipManager::Answer& onOk, const UITipManager::Answer& onCancel = {});

// Asks whether the player wants these goods for that many ingots.
void askToBuy(const std::string& goods, int price, const UITipManager::Answer& onConfirm);

}  // namespace tables
