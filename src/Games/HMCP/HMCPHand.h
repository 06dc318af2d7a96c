#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "Engine/Slots.h"

namespace tables::HMCP {

// A hand in its places: in order, the empty ones first. The last place is the drawn card's; who has to
// discard without having drawn has the highest card there.
class HMCPHand {
  public:
    static constexpr int drawn = 23;

    HMCPHand() = default;
    // The cards as they are dealt; the places lack nothing.
    explicit HMCPHand(std::vector<int> cards);

    int operator[](int place) const { return cards_[place]; }
    const Slots<int>& places() const { return cards_; }
    bool holds(int card, int copies = 1) const;
    // The last card in the places, 0 for an empty hand.
    int last() const;
    // Every meld costs three places; with one more left empty the hand waits for a card.
    bool hasToDiscard() const { return emptyPlaces() % 3 == 0; }

    void put(int place, int card) { cards_[place] = card; }
    // Gives the drawn card, which leaves the hand.
    int takeDrawn() { return std::exchange(cards_[drawn], 0); }
    // All but the drawn card.
    void sortStanding() { std::sort(cards_.begin(), cards_.end() - 1); }
    void draw(int card);
    // The drawn card takes the place of a standing one that goes.
    void discard(int card);
    void take(int card, int copies);
    void add(const std::vector<int>& more);
    // Puts the hand in order.
    void lay();

  private:
    int emptyPlaces() const;

    Slots<int> cards_ = Slots<int>(drawn);
};

}  // namespace tables::HMCP
