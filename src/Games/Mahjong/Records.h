#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Common/GlobalDef.h"
#include "Engine/Slots.h"
#include "Games/Mahjong/MahjongProfile.h"
#include "Games/Table/UIFXMJSettlement.h"
#include "Shell/ZOzReader.h"

namespace tables {

// A round as it was dealt. The hands change with the round: the last place is the drawn tile's, the others
// stand, 0 is an empty place. The live table knows the own hand alone.
struct GameStart {
    int dice_1 = 0;
    int dice_2 = 0;
    int wbankerUser = INVALID_CHAIR;
    int wCurrentUser = INVALID_CHAIR;
    int cbUserAction = 0;
    int cbMagicIndex = 0;                   // of games whose start tells one
    std::map<int, Slots<int>> cbCardDatas;  // by chair
    int cbOutCardTime = 0;
    int cbOperateTime = 0;
};

// An operation offered to the own player.
struct Operation {
    int wResumeUser = 0;
    int cbActionMask = 0;
    int cbActionCard = 0;
};

// A claim that the server has settled.
struct OperateResultInfo {
    int wOperateUser = 0;
    int wProvideUser = 0;
    int cbOperateCode = 0;
    int cbOperateCard = 0;
};

// The table as it stands when the connection comes back.
struct GameSceneInfo {
    struct Seat {
        bool trustee = false;
        std::vector<int> discards;
        std::vector<WeaveItem> melds;
        std::int64_t score = 0;
        int operateTypes = 0;
    };

    int wBankerUser = 0;
    int wCurrentUser = 0;          // nobody while an operation is pending
    bool awaitsFirstTurn = false;  // the round is still before it
    int cbMagicIndex = 0;          // of games whose scene tells one
    int cbLeftCardCount = 0;
    int wOutCardUser = 0;
    int cbOutCardData = 0;
    std::vector<int> cbCardData;
    int cbSendCardData = 0;
    std::vector<int> MagicIndex;
    int cbOutCardTime = 0;
    int cbOperateTime = 0;
    std::vector<Seat> seats;  // by chair
};

// How a round ended. The games read their own records into this; what they need besides stays with them.
struct GameEndData {
    struct Seat {
        std::vector<int> cbCardData;
        // What won, in bits of the game's own; 0 in both for no win.
        int cbHuRight1 = 0;
        int cbHuRight2 = 0;
        std::vector<WeaveItem> WeaveItemArray;
        std::int64_t lGameScore = 0;
        bool hasHu = false;
        std::vector<int> effects;  // the winner's, if not that of every win
        int fourteenthCard = 0;
    };

    std::vector<Seat> seats;            // by chair
    int wPointGunUser = INVALID_CHAIR;  // nobody for a self-drawn win
    int cbChiHuCard = 0;
    int huCount = 0;
    std::vector<DetailScoreInfo> selfScoreInfos;
};

// A value of hu rights that says that nobody won reads as 0.
int readHuRight(ZOzReader& reader, int bytes = 1);

// The melds of one seat, without the empty places.
std::vector<WeaveItem> readMelds(ZOzReader& reader, int seats, const MahjongProfile& profile);

// What a kong has earned or cost a player: from 4 on the types are payments.
struct GangRecord {
    int gangType = 0;
    int jiaXianshi = 0;  // the other player, counted from this one in the order of play
    int fanNum = 0;
};
// Those of one chair, of a list that has sixteen places for each.
std::vector<GangRecord> readGangRecords(ZOzReader& reader, int players, int ownChair);

// The beginning of some games' round ends: hands, what won in two parts, on whose tile, the scores. Most have
// their melds there: see MahjongGame::readGameEndHead.
GameEndData readGameEnd(ZOzReader& reader, int seats, const MahjongProfile& profile, int rightBytes = 1);

// The tiles of a meld in the order shown. A chi names the claimed tile and its place; the winds run in a
// circle. The steps lead from that tile to the first one, for WIK_LEFT, WIK_CENTER and WIK_RIGHT.
std::vector<int> meldTiles(int kind, int tile, const std::array<int, 3>& chiSteps);

}  // namespace tables
