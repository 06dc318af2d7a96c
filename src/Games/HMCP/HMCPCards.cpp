/*
 * Defines the card codes and what each meld looks like. Sprite names, voices and text words are
 * all put in one order by byCode, so a card's code is its index in each of these lists. Code 0 is
 * no card, 1 to 27 are the suits with nine ranks each, and 28 to 32 are the cards without a suit.
 * Melds have a table of their own, from which hmcpMeldCards builds the visible cards.
 */
#include "Games/HMCP/HMCPCards.h"

#include <algorithm>
#include <array>

namespace tables::HMCP {

namespace {

struct Suit {
    const char* name;
    const char* clip;
    const char* word;
};
constexpr std::array<Suit, 3> suits{{{"wan_", "万", "W"}, {"tong_", "饼", "B"}, {"tiao_", "条", "T"}}};
// The order fixes the codes: the fourth entry has to stay at 31 and the fifth at 32 to agree with
// xiCard and cardBack.
constexpr std::array<Suit, 5> others{{{"qianzi", "千字", "QIAN"},
                                      {"hua_red", "红花", "RED"},
                                      {"hua_white", "白花", "WHITE"},
                                      {"baida_lu", "喜", "XI"},
                                      {"back", "", "BACK"}}};

// By code, with nothing for no card.
template <class Numbered>
std::vector<std::string> byCode(const Numbered& numbered, const char* Suit::*other) {
    std::vector<std::string> all{""};
    // A code is nine times the suit's index plus the rank: rank 3 of the second suit is 9 + 3 =
    // 12.
    for (const auto& suit : suits) {
        for (int rank = 1; rank <= 9; ++rank) {
            all.push_back(numbered(suit, std::to_string(rank)));
        }
    }
    std::ranges::transform(others, std::back_inserter(all), other);
    return all;
}

const std::vector<std::string>& words() {
    static const auto all =
        byCode([](const Suit& suit, const std::string& rank) { return suit.word + rank; }, &Suit::word);
    return all;
}

}  // namespace

// With several bits set in claims the first matching row wins, so the order of the rows matters.
// The pointer leads into a static table and stays valid.
const HMCPMeld* hmcpMeldOf(int claims) {
    constexpr auto peng = "UITeXiao_Peng";
    constexpr auto gang = "UITeXiao_Gang";
    static constexpr std::array<HMCPMeld, 6> melds{{
        {WIK_PENG, 3, 2, false, peng, "碰"},
        {WIK_SANGZHANGAMING_GANG, 3, 2, false, peng, "碰"},
        {WIK_SANGZHANGAN_GANG, 3, 3, true, gang, ""},
        {WIK_GANG_BU, 2, 2, true, gang, "杠"},
        {WIK_AN_GANG, 4, 4, true, gang, ""},
        {WIK_BU_GANG, 4, 3, false, gang, "杠"},
    }};
    const auto* found =
        std::ranges::find_if(melds, [claims](const auto& meld) { return (meld.claim & claims) != 0; });
    return found == melds.end() ? nullptr : found;
}

std::vector<std::string> hmcpCardNames() {
    return byCode([](const Suit& suit, const std::string& rank) { return suit.name + rank; }, &Suit::name);
}

std::vector<std::string> hmcpCardClips() {
    return byCode([](const Suit& suit, const std::string& rank) { return rank + suit.clip; }, &Suit::clip);
}

std::vector<int> hmcpMeldCards(const WeaveItem& meld) {
    const auto* look = hmcpMeldOf(meld.cbWeaveKind);
    if (!look) {
        return {};
    }
    // WIK_AN_GANG with centre card 5 gives 5, 5, 5, 32; a centre card of 0 gives backs only.
    std::vector<int> cards(static_cast<std::size_t>(look->cards),
                           meld.cbCenterCard ? meld.cbCenterCard : cardBack);
    cards.back() = look->lastFaceDown ? cardBack : cards.back();
    return cards;
}

// Empty places leave no separator behind, and a code above 32 makes at() throw.
std::string hmcpInWords(const std::vector<int>& cards, const std::string& separator) {
    std::string text;
    for (const int card : cards) {
        if (card != 0) {
            text += (text.empty() ? "" : separator) + words().at(static_cast<std::size_t>(card));
        }
    }
    return text;
}

// The reverse of words(), from 1 on, so that the empty text doesn't become a card.
std::map<std::string, int> hmcpCardWords() {
    std::map<std::string, int> codes;
    for (std::size_t card = 1; card < words().size(); ++card) {
        codes[words()[card]] = static_cast<int>(card);
    }
    return codes;
}

}  // namespace tables::HMCP
