/*
 * Holds the fixed contents of the gold-coin lobby: which games each tab lists, tab states and game
 * descriptions. The game names tie the lists to the descriptions, so they must match exactly.
 */
#include "Common/GoldenGameDefine.h"

namespace tables {

const LobbyGames& GoldenGameDefine() {
    // Built once, on the first call; later calls share it.
    static const LobbyGames lobby = {
        .GAME_LOCATION_LIST =
            {
                {"热门", {"血流换三张", "斗地主", "淮安掼蛋"}},
                {"纸牌", {"斗地主", "淮安掼蛋"}},
                {"麻将", {"血流换三张"}},
            },
        .GAME_STATE_INFO = {{"热门", 0x03}},
        .GAME_INFO =
            {
                {"血流换三张", "开局定缺交换3张牌，胡了还能胡，直到摸完所有牌。"},
                {"血战换三张", "需要3家胡牌才能结束牌局。"},
                {"斗地主", "其中一方为地主，其余两家为另一方，双方对战，先出完牌的一方获胜。"},
                {"红中麻将", "只有平胡和七对两种牌型，红中做赖子以及拥有扎码特色玩法。"},
                {"zeri", "只有万、风字，节奏很快，番型种类众多。"},
                {"淮安掼蛋", "通俗地说就是集合“跑的快”和“八十分”的玩法。"},
            },
    };
    return lobby;
}

}  // namespace tables
