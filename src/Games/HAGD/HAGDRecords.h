#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "Common/GlobalDef.h"
#include "Games/Cards/CardTable.h"
#include "Games/HAGD/HAGDResults.h"

namespace tables::HAGD {

// What only gold rooms and records tell.
using Multiple = std::optional<int>;

// Those dealt, and a tribute that isn't returned yet.
inline constexpr int mostCards = 28;

// The start of a round.
struct HAGDGameStart {
    int wBanKerUser = INVALID_CHAIR;
    std::array<Cards, 4> cbHandCardData;  // by chair; none while they are hidden
    Series series;
    Multiple lTotalMulti;
};

// With the hands of these chairs.
HAGDGameStart readHAGDStart(ZOzReader& reader, const std::vector<int>& chairs, bool golden);

// A step of the tribute.
struct PayTributeInfo {
    enum PayType { returns = 1, pays = 2 };

    int bPayStatus = 0;
    std::array<int, 4> bPayType{};  // by chair; any other number is neither
    int wFromUser = INVALID_CHAIR;
    int wToUser = INVALID_CHAIR;
    int wCurrentUser = INVALID_CHAIR;  // who leads, once the tribute is over
    int bCard = 0;                     // what is given
};

PayTributeInfo readPayTribute(ZOzReader& reader);

// A running round, as the server tells it to who comes back.
struct HAGDGameScene {
    struct Seat {
        int cbHandCardCount = 0;
        bool bTrustee = false;
        std::int64_t userAddScore = 0;
    };

    std::array<Seat, 4> seats;  // by chair
    int wBankerUser = INVALID_CHAIR;
    OutCardInfo turn;
    Cards selfPokers;
    Series series;
    Multiple lTotalMulti;
};

HAGDGameScene readHAGDScene(ZOzReader& reader, bool golden);

}  // namespace tables::HAGD
