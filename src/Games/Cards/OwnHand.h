#pragma once

#include "Games/Cards/Card.h"

namespace tables {

// The own hand as the table deals with it. How it lies and how cards are picked is the game's.
class OwnHand {
  public:
    virtual ~OwnHand() = default;

    Cards selfPokers;

    // Those that the hints are made of.
    virtual const Cards& freePokers() const { return selfPokers; }
    // These cards have left the hand.
    virtual void remove(const Cards& played) { RemovePoker(selfPokers, played); }

    // Draws the hand, nothing picked.
    virtual void showPokers(bool isLord) = 0;
    virtual void EnableTouch(bool enabled) = 0;
    virtual void SetMask(bool masked) = 0;

    // The picked cards, in the order in which they lie.
    virtual Cards selectedPokers() const = 0;
    // Picks exactly these.
    virtual void ShowSelectedPoker(const Cards& selected) = 0;
    virtual void ResetPokersUp() = 0;
    // The same by the player's will.
    virtual void ClearPokersUp() = 0;
};

}  // namespace tables
