#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Games/Cards/Card.h"
#include "Games/Table/TableProfile.h"

namespace tables {

// How a game orders, recognises and compares its cards.
struct CardRules {
    std::function<void(Cards& pokers)> SortPoker;
    std::function<OutCard(Cards selected, const OutCard& last)> GetSelectedCardType;
    std::function<bool(const OutCard& last, const OutCard& play)> ContrastPokers;
    // Empty only if nothing beats the last play.
    std::function<std::vector<Cards>(const Cards& hand, const OutCard& last)> CalculatePoker;
    std::function<Cards(const Cards& swept)> straightAmong;
};

// What is heard and seen of a play of some type.
struct PlayLook {
    std::string voice;
    bool namesCard = false;  // the voice goes on with the name of the last card
    std::string sound{};
    std::string effect{};  // the picture that plays at the cards
};

// A word that stands at a seat.
struct SeatMark {
    std::string name;
    std::string text;
};

// What a game's card table differs in, as data.
struct CardProfile : TableProfile {
    CardProfile() { queuesVoices = false; }

    CardRules rules;
    std::map<int, PlayLook> plays;  // by type
    std::vector<SeatMark> marks;    // besides that of a pass
    std::string dealSound = "Playing_cards";
    int handSlots = 20;         // places in a row of cards
    bool handInRow = true;      // else the game lays out the own hand
    int fewCards = 3;           // from here on a seat's count warns
    bool choosesSeats = false;  // players take their chairs themselves
    int SUB_C_OUT_CARD = 5;
    int SUB_C_PASS_CARD = 6;
};

}  // namespace tables
