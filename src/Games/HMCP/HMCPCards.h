#pragma once

#include <map>
#include <string>
#include <vector>

#include "Games/Mahjong/WeaveItem.h"

namespace tables::HMCP {

// The long cards beside the three suits and the three cards without one. Their codes follow those.
enum HMCPCard : int { xiCard = 31, cardBack = 32 };

// The claims that mahjong tables don't know. They take the places of those that this game lacks.
constexpr int WIK_TIANTING = 0x01;
constexpr int WIK_SANGZHANGAMING_GANG = 0x02;  // three open cards
constexpr int WIK_GANG_BU = 0x04;              // two cards, for which two others come
constexpr int WIK_SANGZHANGAN_GANG = 0x10;     // three concealed cards

// What a claim lays on the table, and what is seen and heard of it. A voice without words names the card.
struct HMCPMeld {
    int claim = 0;
    int cards = 0;
    int fromHand = 0;
    bool lastFaceDown = false;
    const char* effect = "";
    const char* clip = "";
};

// None for a claim that lays nothing.
const HMCPMeld* hmcpMeldOf(int claims);

// The cards of a meld as they are seen. Another player's concealed ones may keep to themselves what they are.
std::vector<int> hmcpMeldCards(const WeaveItem& meld);

// The sprites' names and the voices by code.
std::vector<std::string> hmcpCardNames();
std::vector<std::string> hmcpCardClips();

// How texts call the cards.
std::map<std::string, int> hmcpCardWords();
std::string hmcpInWords(const std::vector<int>& cards, const std::string& separator = " ");

}  // namespace tables::HMCP
