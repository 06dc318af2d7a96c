#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Engine/Slots.h"

namespace tables {

// A room's result, as the final summary shows it. A seat without a user has no entry.
struct RoomFinishData {
    struct Seat {
        int zOzCount = 0;
        std::int64_t lTotalScore = 0;
        Slots<std::int64_t> EveryScore;
        std::uint32_t dwUserID = 0;
        std::string szNickName;
        int wFaceID = 0;
        int wChairID = 0;
        int totalRound = 0;
        bool isRoomOwner = false;
        std::int64_t dwStockvalue = 0;
        int dwNowVipType = 0;
        int dwFreeType = 0;
    };

    std::map<int, Seat> seats;  // by chair
    int uJuNum = 0;
    std::array<int, 2> series{};  // the levels that two teams have reached

    // By total score.
    std::vector<const Seat*> bestFirst() const;
};

}  // namespace tables
