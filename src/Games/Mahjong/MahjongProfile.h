#pragma once

#include <string>
#include <vector>

#include "Games/Table/TableProfile.h"

// An effect at a seat: the object that plays it and the word that the player calls. With four objects each
// view seat has its own.
struct SeatEffect {
    int code = 0;
    std::vector<std::string> objects;
    std::string clip;
};

const std::vector<SeatEffect>& seatEffects();

struct MahjongProfile : TableProfile {
    int totalCard = 136;
    int handSlots = 14;
    // Names of the tile models and sprites, and the clips that name a discard, by tile index; 0 is no tile.
    std::vector<std::string> m_cbCardDataArray = tileNames();
    std::vector<std::string> m_cardAudio = tileClips();
    std::vector<SeatEffect> effects = seatEffects();

    int MAX_INDEX() const { return static_cast<int>(m_cbCardDataArray.size()) - 1; }

    static std::vector<std::string> tileNames();
    static std::vector<std::string> tileClips();
};
