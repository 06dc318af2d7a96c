#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Common/GlobalDef.h"
#include "Engine/Slots.h"
#include "Games/Mahjong/WeaveItem.h"
#include "Games/Table/UIFXMJSettlement.h"
#include "Shell/ZOzReader.h"

namespace tables {

// A round as it was dealt. The hands change with the round: places 1 to 13 stand, the last is the drawn tile,
// 0 is an empty place. The live table knows the own hand alone.
struct GameStart {
    int dice_1 = 0;
    int dice_2 = 0;
    int wbankerUser = INVALID_CHAIR;
    int wCurrentUser = INVALID_CHAIR;
    int cbUserAction = 0;
    std::map<int, Slots<int>> cbCardDatas;  // by chair
    int cbOutCardTime = 0;
    int cbOperateTime = 0;
};

// A claim that the server has settled.
struct OperateResultInfo {
    int wOperateUser = 0;
    int wProvideUser = 0;
    int cbOperateCode = 0;
    int cbOperateCard = 0;
};

// How a round ended. The games read their own records into this; what they need besides stays with them.
struct GameEndData {
    struct Seat {
        std::vector<int> cbCardData;
        // What won, in bits of the game's own; 0 in both for no win.
        int cbHuRight1 = 0;
        int cbHuRight2 = 0;
        std::vector<WeaveItem> WeaveItemArray;
        int lGameScore = 0;
        bool hasHu = false;
        int zimoEffect = 5;
        int fourteenthCard = 0;
    };

    std::vector<Seat> seats;            // by chair
    int wPointGunUser = INVALID_CHAIR;  // nobody for a self-drawn win
    int cbChiHuCard = 0;
    int huCount = 0;
    std::vector<DetailScoreInfo> selfScoreInfos;
};

WeaveItem readWeaveItem(ZOzReader& reader, int seats, int highestTile);

// The head that the games' records have in common: hands, what won, and the scores.
GameEndData readGameEnd(ZOzReader& reader, int seats, int handSlots, int highestTile);

// The tiles of a meld in the order shown. A chi names the claimed tile and its place; the winds run in a
// circle. The steps lead from that tile to the first one, for WIK_LEFT, WIK_CENTER and WIK_RIGHT.
std::vector<int> meldTiles(int kind, int tile, const std::array<int, 3>& chiSteps);

}  // namespace tables
