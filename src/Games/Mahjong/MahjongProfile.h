#pragma once

#include <array>
#include <string>
#include <vector>

#include "Engine/Scene.h"
#include "Games/Table/TableProfile.h"

namespace tables {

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
    // Several winners of one discard: an effect for two and one for three, or a single one at the discarder.
    std::vector<std::string> duoHuEffects{"UITeXiao_ShuangXiang", "UITeXiao_SanXiang"};
    // The places that offered action buttons fill, in this order.
    std::array<Vector3, 5> buttonPlaces{
        {{501, -186, -40}, {301, -186, -40}, {126, -186, -40}, {-49, -186, -40}, {-224, -186, -40}}};
    // The voices, unless the player prefers Mandarin.
    std::string soundSet = "AudioDictionaries";

    // Whether players may chi, and the first tile of the runs that WIK_LEFT, WIK_CENTER and WIK_RIGHT mean,
    // counted from the claimed one.
    bool hasChi = true;
    std::array<int, 3> chiSteps{0, -1, -2};
    // Another player's concealed kong lies open when the server tells its tile.
    bool opensAnGang = false;

    // Seconds of a replay's opening: in all, and until the own hand is sorted.
    double recordOpening = 20;
    double recordSort = 2.3;
    // Whether a replay sorts the hands that lie open at the round's end, as the live table does.
    bool recordSortsEnd = false;

    int MAX_INDEX() const { return static_cast<int>(m_cbCardDataArray.size()) - 1; }

    static std::vector<std::string> tileNames();
    static std::vector<std::string> tileClips();
};

}  // namespace tables
