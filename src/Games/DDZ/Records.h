#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "Common/GlobalDef.h"
#include "Games/Cards/Card.h"
#include "Shell/ZOzReader.h"

namespace tables::DDZ {

// The cards in a number of places. Empty places and what is no card are left out.
Cards readCards(ZOzReader& reader, int places);

// An answer to a call or a snatch, and who is asked next.
struct BidInfo {
    bool accepted = false;
    int wBidUser = INVALID_CHAIR;  // none before the first answer
    int wCurrentUser = INVALID_CHAIR;
    int lTotalMulti = 0;
};

BidInfo readBid(ZOzReader& reader);

// The end of a round.
struct DDZGameEndData {
    struct Seat {
        Cards cbHandCardData;  // left in the hand
        bool won = false;
        std::int64_t lGameScore = 0;
    };
    std::array<Seat, 3> seats;  // by chair
    int lTotalMulti = 0;
    bool fengDing = false;  // the multiple has reached its cap
    int wLordChairID = 0;
    bool chunTianWin = false;  // the losers never came to play

    bool isLord(int chair) const { return chair == wLordChairID; }
    // The lord plays for twice the multiple.
    std::int64_t multiple(int chair) const { return std::int64_t{lTotalMulti} * (isLord(chair) ? 2 : 1); }
};

DDZGameEndData readGameEnd(ZOzReader& reader, int wLordUser);

// A running round, as the server tells it to who comes back.
struct GameScene {
    enum State { calling = 2, snatching = 3, playing = 4 };
    struct Seat {
        int cbHandCardCount = 0;
        std::int64_t lTotalScore = 0;
        std::int64_t GoldScore = 0;
        std::int64_t userAddScore = 0;
        std::optional<Cards> bBrightCard;  // the hand, if it lies open
        int bDouble = 0;
        bool bTrustee = false;
    };

    std::array<Seat, 3> seats;  // by chair
    int wLordUser = 0;
    int wCurrentUser = 0;
    int Game_State = 0;
    bool bNewTurn = false;
    int lTotalMulti = 0;
    int wOutCardUser = 0;
    OutCard turn;
    Cards selfPokers;
    Cards cbBackCardData;
    std::array<int, 16> cardCount{};  // by rank: the cards out of sight
};

GameScene readGameScene(ZOzReader& reader);

}  // namespace tables::DDZ
