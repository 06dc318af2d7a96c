/*
 * Keeps a hand of 23 places in order through draws, discards and melds, with 0 for an empty place.
 * Zeros sort to the front, and lay moves one of them to the last place when the hand waits for a
 * card.
 */
#include "Games/HMCP/HMCPHand.h"

#include <algorithm>
#include <utility>

namespace tables::HMCP {

HMCPHand::HMCPHand(std::vector<int> cards) {
    // A shorter deal is filled up with zeros at its end, so 22 cards leave the drawn place empty.
    cards.resize(drawn);
    cards_ = Slots<int>(std::move(cards));
}

bool HMCPHand::holds(int card, int copies) const {
    return std::ranges::count(cards_, card) >= copies;
}

int HMCPHand::last() const {
    int last = 0;
    for (const int card : cards_) {
        last = card ? card : last;
    }
    return last;
}

int HMCPHand::emptyPlaces() const {
    return static_cast<int>(std::ranges::count(cards_, 0));
}

void HMCPHand::draw(int card) {
    // A second draw first sorts the earlier one in. The rotation brings the lowest place to the
    // end, where it is overwritten, so the hand needs an empty place.
    if (card != 0 && cards_[drawn] != 0) {
        std::ranges::sort(cards_);
        std::rotate(cards_.begin(), cards_.begin() + 1, cards_.end());
    }
    if (card != 0) {
        cards_[drawn] = card;
    }
}

void HMCPHand::discard(int card) {
    if (cards_[drawn] == card) {
        cards_[drawn] = 0;
        return;
    }
    if (const auto gone = std::ranges::find(cards_, card); gone != cards_.end()) {
        *gone = std::exchange(cards_[drawn], 0);
        lay();
    }
}

void HMCPHand::take(int card, int copies) {
    for (int& held : cards_) {
        if (held == card && copies > 0) {
            held = 0;
            --copies;
        }
    }
    lay();
}

void HMCPHand::add(const std::vector<int>& more) {
    for (const int card : more) {
        // Cards that find no empty place are left out.
        if (const auto place = std::ranges::find(cards_, 0); place != cards_.end()) {
            *place = card;
        }
    }
    lay();
}

void HMCPHand::lay() {
    // With 22 cards one place is empty, and the rotation puts it last. With 20, after a claimed
    // meld, three are empty, and the highest card stays last as the one to discard.
    std::ranges::sort(cards_);
    if (!hasToDiscard()) {
        std::rotate(cards_.begin(), cards_.begin() + 1, cards_.end());
    }
}

}  // namespace tables::HMCP
