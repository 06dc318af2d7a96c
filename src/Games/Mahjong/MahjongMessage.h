#pragma once

namespace tables {

// The messages that the tile games have in common.

enum ServerMessage : int {
    SUB_S_GAME_START = 100,
    SUB_S_OUT_CARD = 101,
    SUB_S_SEND_CARD = 102,
    SUB_S_OPERATE_NOTIFY = 104,
    SUB_S_OPERATE_RESULT = 105,
    SUB_S_GAME_END = 106,
    SUB_S_GANG_SCORE = 110,
    SUB_S_TING_PAI = 111,
    SUB_S_WAITOUTPAI = 112,
    SUB_S_GangPaiInfo = 113,
};

enum ClientMessage : int { SUB_C_OUT_CARD = 1, SUB_C_OPERATE_CARD = 3 };

}  // namespace tables
