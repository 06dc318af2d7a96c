/*
 * Translates claims between the codes in a game's messages and the table's own bits, and lays out
 * the bytes of an answer.
 */
#include "Games/Mahjong/WeaveItem.h"

#include <algorithm>

namespace tables {

int ClaimCodes::claimOf(int code) const {
    int claim = 0;
    for (int bit = 1; bit <= code; bit <<= 1) {
        if (code & bit) {
            const auto renamed = claims.find(bit);
            claim |= renamed == claims.end() ? bit : renamed->second;
        }
    }
    return claim;
}

int ClaimCodes::codeOf(int claim) const {
    // Without a discardGang of its own, the game answers this kong with the code of an added one.
    if (claim == WIK_MING_GANG) {
        return discardGang ? discardGang : codeOf(WIK_BU_GANG);
    }
    if (claim < WIK_OWN && !claims.contains(claim)) {
        return claim;
    }
    // The map is sorted, so the lowest code wins if several mean this claim.
    const auto renamed = std::ranges::find(claims, claim, [](const auto& entry) { return entry.second; });
    return renamed == claims.end() ? WIK_NULL : renamed->first;
}

std::vector<int> ClaimCodes::answer(int code, int tile) const {
    std::vector<int> fields{code & 0xFF};
    // Low byte first: code 0x0180 goes out as 0x80, 0x01.
    if (bytes == 2) {
        fields.push_back(code >> 8);
    }
    fields.push_back(tile);
    fields.resize(fields.size() + static_cast<std::size_t>(answerPadding));
    return fields;
}

}  // namespace tables
