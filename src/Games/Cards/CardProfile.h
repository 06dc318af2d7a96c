#pragma once

#include <map>
#include <string>
#include <vector>

#include "Games/Cards/Card.h"
#include "Games/Table/TableProfile.h"

namespace tables {

// How a game orders, recognises and compares its cards.
struct CardRules {
    void (*SortPoker)(Cards& pokers) = nullptr;
    OutCard (*GetSelectedCardType)(Cards selected, const OutCard& last) = nullptr;
    bool (*ContrastPokers)(const OutCard& last, const OutCard& play) = nullptr;
    // Empty only if nothing beats the last play.
    std::vector<Cards> (*CalculatePoker)(const Cards& hand, const OutCard& last) = nullptr;
    Cards (*straightAmong)(const Cards& swept) = nullptr;
};

// What is heard and seen of a play of some type.
struct PlayLook {
    std::string voice;
    bool namesCard = false;  // the voice goes on with the name of the first card
    std::string sound{};
    std::string effect{};  // the picture that plays at the cards
};

// What a game's card table differs in, as data.
struct CardProfile : TableProfile {
    CardRules rules;
    std::map<int, PlayLook> plays;  // by type
    int handSlots = 20;
    int SUB_C_OUT_CARD = 5;
    int SUB_C_PASS_CARD = 6;
};

}  // namespace tables
