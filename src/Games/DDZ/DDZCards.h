#pragma once

#include <vector>

#include "Games/Cards/Card.h"

namespace tables::DDZ {

// The play types that can be made of one deck; the numbers between them belong to bombs with wild cards.
enum DDZCardType : int {
    CT_ERROR = 0,
    CT_SINGLE = 1,
    CT_DOUBLE = 2,
    CT_THREE = 3,
    CT_THREE_TAKE_ONE = 4,
    CT_THREE_TAKE_TWO = 5,
    CT_FOUR_TAKE_ONE = 6,  // with two cards
    CT_FOUR_TAKE_TWO = 7,  // with two pairs
    CT_SINGLE_LINE = 8,
    CT_DOUBLE_LINE = 9,
    CT_THREE_LINE = 10,
    CT_THREE_LINE_TAKE_ONE = 11,
    CT_THREE_LINE_TAKE_TWO = 12,
    CT_HARD_BOMB_CARD_FOUR = 14,
    CT_DOUBLELINE_HARD_BOMB = 20,
    CT_THREELINE_HARD_BOMB = 22,
    CT_FOURLINE_HARD_BOMB = 24,
    CT_FIVELINE_HARD_BOMB = 26,
    CT_ROCKET = 27,
};

// The order of a hand: jokers, 2, ace, king and so on down to 3, then the empty places.
void SortPoker(Cards& pokers);

// What these cards are as a play. Where they can be read in two ways, the play to beat decides.
OutCard GetSelectedCardType(Cards selected, const OutCard& last);

// May this play follow the last one?
bool ContrastPokers(const OutCard& last, const OutCard& play);

// The hints that beat the last play, in the order in which they are offered: the cheapest first, the bombs at
// the end. Not every play that beats is among them, but the list is empty only if there is none.
std::vector<Cards> CalculatePoker(const Cards& hand, const OutCard& last);

// The longest straight or pair straight among cards that a finger swept over, in that order. Empty if they
// should stay as they are: they form a play already, or hold no straight.
Cards straightAmong(const Cards& swept);

}  // namespace tables::DDZ
