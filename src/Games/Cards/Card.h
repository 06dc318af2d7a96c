#pragma once

#include <string>
#include <vector>

namespace tables {

// A card is suit * 16 + rank. The suits are diamonds, clubs, hearts and spades; the ranks 1 to 13 run from
// the ace to the king. 0 is no card.
using Cards = std::vector<int>;

constexpr int smallJoker = 0x4E;
constexpr int bigJoker = 0x4F;

constexpr int rankOf(int card) {
    return card % 16;
}

constexpr bool isJoker(int card) {
    return card >= 0x40;
}

constexpr bool isCard(int value) {
    constexpr int king = 13;
    const int rank = rankOf(value);
    return value == smallJoker || value == bigJoker || (!isJoker(value) && rank >= 1 && rank <= king);
}

// Cards played together: the type is a number of the game, the cards stand in the order in which they are
// sent and shown. Without cards there is nothing to beat.
struct OutCard {
    int cbCardType = 0;
    Cards cbCardData;
};

// "D3", "CJ", "H10", "SA", "joker", "JOKER"; empty for no card.
std::string cardName(int card);
int cardNamed(const std::string& name);  // 0 if there is none

// The name of a card in the voice clips.
std::string cardAudio(int card);

// The sprites of a card: its rank, the suit below it and the suit in the corner. A joker has no color; that
// of the back is "0".
struct CardFace {
    std::string num;
    std::string color;
    std::string right_color;
};

CardFace Card_To_NormalSprite(int card);

// Removes each of these cards once, if it is there.
void RemovePoker(Cards& pokers, const Cards& removed);

// Sorts plays by what they cost the hand, the cheapest first: a card costs the more, the more of its rank the
// hand holds, and a joker costs most. Equal ones keep their order.
void SortMutiTable(std::vector<Cards>& plays, const Cards& hand);

}  // namespace tables
