/*
 * Turns card numbers into names, clips and sprites, and removes or ranks cards for the hands. The
 * functions keep no state; they rest on the suit * 16 + rank numbering.
 */
#include "Games/Cards/Card.h"

#include <algorithm>
#include <array>

namespace tables {

std::string cardName(int card) {
    static const std::array<std::string, 16> ranks = {"",  "A", "2", "3",  "4", "5", "6",
                                                      "7", "8", "9", "10", "J", "Q", "K"};
    if (card == 0) {
        return "";
    }
    if (isJoker(card)) {
        return card == bigJoker ? "JOKER" : "joker";
    }
    // For 0x1B, 27 / 16 gives C and the rank 11 gives J: "CJ".
    return "DCHS"[card / 16] + ranks[rankOf(card)];
}

int cardNamed(const std::string& name) {
    for (int card = 1; card <= bigJoker; ++card) {
        // Without isCard, "joker" would already match 0x40, as cardName calls everything from
        // there up to the big one so.
        if (isCard(card) && cardName(card) == name) {
            return card;
        }
    }
    return 0;
}

std::string cardAudio(int card) {
    return std::to_string(rankOf(card));
}

CardFace Card_To_NormalSprite(int card) {
    if (card == 0) {
        return {"b_poker_back", "0", "0"};
    }
    if (isJoker(card)) {
        const std::string tag = card == bigJoker ? "5" : "4";
        return {"b_smalltag_" + tag, "", "b_bigtag_" + tag};
    }
    const int suit = card / 16;
    const std::string color = "b_bigtag_" + std::to_string(suit);
    return {(suit % 2 ? "b_black_" : "b_red_") + std::to_string(rankOf(card) - 1), color, color};
}

void RemovePoker(Cards& pokers, const Cards& removed) {
    for (const int card : removed) {
        if (const auto at = std::ranges::find(pokers, card); at != pokers.end()) {
            pokers.erase(at);
        }
    }
}

void SortMutiTable(std::vector<Cards>& plays, const Cards& hand) {
    std::array<int, 16> held{};
    for (const int card : hand) {
        ++held[rankOf(card)];
    }
    const auto cost = [&held](const Cards& play) {
        // Indexed by how many of the rank are held, four at most. A single card out of three costs
        // 201, a whole pair 2 * 11 = 22.
        static constexpr std::array costs = {1, 1, 11, 201, 1001};
        int sum = 0;
        for (const int card : play) {
            sum += isJoker(card) ? 9999 : costs[std::min(held[rankOf(card)], 4)];
        }
        return sum;
    };
    std::ranges::stable_sort(plays, {}, cost);
}

}  // namespace tables
