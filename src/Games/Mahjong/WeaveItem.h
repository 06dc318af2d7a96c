#pragma once

#include <map>
#include <vector>

#include "Shell/ZOzReader.h"

namespace tables {

// Claims as the table knows them: bits of an offered mask, codes of an answer, kinds of a meld. A game's own
// claims are bits from WIK_OWN on.
enum Wik : int {
    WIK_NULL = 0x00,
    WIK_LEFT = 0x01,
    WIK_CENTER = 0x02,
    WIK_RIGHT = 0x04,
    WIK_PENG = 0x08,
    WIK_MING_GANG = 0x10,  // a kong on another player's discard, as an answer
    WIK_AN_GANG = 0x20,
    WIK_BU_GANG = 0x40,  // an added kong, and as a result also one on a discard
    WIK_CHI_HU = 0x80,
    WIK_MASK_CHI = 0x07,
    WIK_MASK_GANG = 0x70,
    WIK_OWN = 0x100,
};

// How a game's messages write the claims.
struct ClaimCodes {
    int bytes = 1;
    // The table's claim for each of the game's bits that means another one there.
    std::map<int, int> claims;
    // The common meld that a game's own claim lays down.
    std::map<int, int> melds{};
    // What a kong on another player's discard is answered with, if not with the code of an added one.
    int discardGang = 0;
    int answerPadding = 0;  // bytes of 0 behind an answer

    int claimOf(int code) const;
    int codeOf(int claim) const;
    int meldOf(int claim) const {
        const auto meld = melds.find(claim);
        return meld == melds.end() ? claim : meld->second;
    }
    int read(ZOzReader& reader) const {
        return claimOf(bytes == 1 ? reader.readByte() : reader.readUShort());
    }
    // A claim of a tile, as it is answered.
    std::vector<int> answer(int code, int tile) const;
};

struct WeaveItem {
    int cbWeaveKind = 0;
    int cbCenterCard = 0;
    int cbPublicCard = 0;
    int wProvideUser = 0;
};

}  // namespace tables
