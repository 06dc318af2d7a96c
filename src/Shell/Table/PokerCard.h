#pragma once

#include <utility>

#include "Engine/Widgets.h"

namespace tables {

// One playing card on the 2D layer.
class PokerCard : public Widget {
  public:
    explicit PokerCard(double w = 112, double h = 154) {
        width = w;
        height = h;
    }
    std::string_view typeName() const override { return "PokerCard"; }

    int card = 0;        // 0 is the back
    bool dizhu = false;  // the lord's
    bool wild = false;   // stands for others
    bool mask = false;   // darkened
    double seen = 0;     // of its height, from the top, while another card lies on it

    // Shows the card, unshaded.
    void setCardToSprite(int cardCode, bool isLord, bool isWild = false) {
        if (std::exchange(card, cardCode) != cardCode) {
            renew();
        }
        dizhu = isLord;
        wild = isWild;
        mask = false;
        object().SetActive(true);
    }
};

}  // namespace tables
