/*
 * Builds the data of the private-room lobby: its groups of games, their descriptions, tasks, items
 * and the operations of a few games. roomLobby puts it together from literal tables, the generated
 * task list and the descriptions of the golden lobby. GameDefines hands out one shared, constant
 * copy. Games are joined across these tables by their name, so a name has to be spelled alike
 * wherever it appears.
 */
#include "Common/GameDefines.h"

#include "Common/GameKindDefine.h"
#include "Common/GlobalDef.h"
#include "Common/GoldenGameDefine.h"
#include "Shell/WebRequest.h"

namespace tables {

// Tasks are numbered by the order in which they are added, starting at "1". The amounts 5 to 100
// take "1" to "20", and the first game's first task, 今天在斗地主桔子场累积赢桔子%s, is "21". Putting an entry
// anywhere but at the end renumbers those after it. The keys are text, so the map walks them as
// "1", "10", "100" and not by value.
static std::map<std::string, LobbyTask> tasks() {
    std::map<std::string, LobbyTask> list;
    const auto add = [&](const std::string& text) {
        list[std::to_string(list.size() + 1)] = {text, "[563811FF]" + text};
    };
    for (int amount = 5; amount <= 100; amount += 5) {
        add("累积赢桔子" + std::to_string(amount) + "万");
    }
    for (const std::string game : {"斗地主", "淮安掼蛋", "红中麻将", "雀神麻将", "血战麻将", "血流麻将"}) {
        // The empty last entry gives tasks without a time limit in their text, which then start
        // with 在.
        for (const std::string when : {"今天", "周末", "本周", "本月", ""}) {
            for (const std::string task : {"累积赢桔子%s", "连胜%s局", "赢%s局游戏", "进行%s局游戏"}) {
                add(when + "在" + game + "桔子场" + task);
            }
        }
    }
    return list;
}

static RoomLobby roomLobby() {
    RoomLobby lobby;
    // A game may stand in several groups, as 红中麻将 does in 广东 and 湖南. The vector keeps the order
    // written here.
    lobby.GAME_LOCATION_LIST = {
        {"热门", {"血流换三张", "南京麻将", "zeri", "斗地主"}},
        {"纸牌", {"斗地主", "淮安掼蛋", "四人斗地主", "海门长牌", "南通长牌"}},
        {"江苏", {"南京麻将", "徐州麻将", "无番推倒胡", "海门长牌", "南通长牌"}},
        {"浙江", {"杭州麻将"}},
        {"四川", {"血流换三张", "血战换三张", "血流换四张", "血流换两次"}},
        {"广东", {"广东推倒胡", "广东鸡平胡", "红中麻将"}},
        {"山东", {"山东麻将"}},
        {"福建", {"福州麻将", "龙岩麻将"}},
        {"湖南", {"长沙麻将", "红中麻将"}},
        {"江西",
         {"南昌麻将", "高安麻将", "deva", "广昌麻将", "万载麻将", "宜春麻将", "万年清混麻将",
          "万年硬胡麻将"}},
        {"河南", {"河南推倒胡", "郑州麻将", "红中麻将"}},
        {"河北", {"红中麻将", "河北麻将", "石家庄麻将"}},
        {"安徽", {"合肥麻将", "红中麻将"}},
        {"广西", {"南宁麻将", "贵港麻将"}},
        {"湖北", {"武汉麻将"}},
        {"贵州", {"贵阳捉鸡"}},
        {"辽宁", {"新沈阳麻将"}},
        {"吉林", {"长春麻将"}},
        {"黑龙江", {"哈尔滨麻将"}},
        {"山西", {"太原立四麻将"}},
        {"陕西", {"陕西麻将"}},
        {"国际", {"国标麻将", "zeri", "大众麻将"}},
    };
    lobby.GAME_STATE_INFO = {{"热门", 0x01}};
    lobby.GAME_INFO = {
        {"南京麻将", "以花计分，带有进园子玩法的南京本地麻将。"},
        {"四人斗地主", "两副牌四人对战，一家地主对三家农民。"},
        {"海门长牌", "三人长牌，碰牌开杠，比胡数大小。"},
        {"南通长牌", "南通本地的长牌玩法，碰牌开杠，比胡数大小。"},
        {"徐州麻将", "徐州本地玩法，可碰可杠，节奏明快。"},
        {"无番推倒胡", "没有番数要求，凑成牌型就能胡。"},
        {"杭州麻将", "白板做财神，爆头、财飘都能加番。"},
        {"血流换四张", "开局换四张牌，胡了还能胡，直到摸完所有牌。"},
        {"血流换两次", "开局换两次牌，胡了还能胡，直到摸完所有牌。"},
        {"广东推倒胡", "不能吃牌，有鬼牌做赖子，胡牌后买马加分。"},
        {"广东鸡平胡", "可吃可碰可杠，从鸡胡、平胡到大牌，番数逐级递增。"},
        {"山东麻将", "山东本地玩法，可吃可碰可杠，简单易学。"},
        {"福州麻将", "十六张手牌，带有花牌，金牌可以当任意牌。"},
        {"龙岩麻将", "龙岩本地玩法，金牌可以当任意牌。"},
        {"长沙麻将", "拥有起手胡和扎鸟的特色玩法。"},
        {"南昌麻将", "拥有精牌的南昌本地玩法，精牌可以当任意牌。"},
        {"高安麻将", "清一色或全是字牌才能胡，庄家输赢加倍。"},
        {"deva", "拥有精牌、风顺的具有地方特色的玩法。"},
        {"广昌麻将", "拥有两张精牌，精牌可以当任意牌。"},
        {"万载麻将", "万载本地玩法，可吃可碰可杠。"},
        {"宜春麻将", "宜春本地玩法，可吃可碰可杠。"},
        {"万年清混麻将", "做成清一色或混一色才能胡。"},
        {"万年硬胡麻将", "没有赖子，全凭手牌硬胡。"},
        {"河南推倒胡", "有赖子，可胡七对，庄家输赢加倍。"},
        {"郑州麻将", "郑州本地玩法，带混儿，可下跑。"},
        {"河北麻将", "开局可以扣牌，不能吃牌，同一花色满八张才能胡。"},
        {"石家庄麻将", "石家庄本地玩法，可碰可杠，节奏明快。"},
        {"合肥麻将", "只有万、条、筒，同一花色满八张才能胡。"},
        {"南宁麻将", "南宁本地玩法，可碰可杠，节奏明快。"},
        {"贵港麻将", "贵港本地的鸡平胡玩法，杠牌也能加分。"},
        {"武汉麻将", "有赖子，开口才能胡，番数翻倍增长。"},
        {"贵阳捉鸡", "幺鸡就是鸡牌，牌局结束时翻牌捉鸡算分。"},
        {"新沈阳麻将", "沈阳本地玩法，开门、有幺九、花色齐全才能胡。"},
        {"长春麻将", "听牌后看宝，摸到宝牌就能胡。"},
        {"哈尔滨麻将", "开门才能听牌，听牌后摸到宝牌就能胡。"},
        {"太原立四麻将", "最先摸到的四张牌立在一旁，听牌后才能动。"},
        {"陕西麻将", "陕西本地玩法，可碰可杠，节奏明快。"},
        {"国标麻将", "番型最全的标准玩法，八番起胡。"},
        {"大众麻将", "规则简单，凑成牌型就能胡。"},
    };
    // Games of both lobbies are described alike.
    lobby.GAME_INFO.insert(GoldenGameDefine().GAME_INFO.begin(), GoldenGameDefine().GAME_INFO.end());
    lobby.GAME_TASK = tasks();
    lobby.GAME_ITEM = {{ROOM_CARD_ID, {"房卡", TicketSpriteEnum[4]}}};
    // The key and the kind inside are the same number, so an operation knows its game without
    // being told.
    for (const int kind : {FZMJ_GAME_KIND_ID, GDJPH_GAME_KIND_ID, GDTDH_GAME_KIND_ID, ZERU_GAME_KIND_ID}) {
        lobby.operations[kind] = {kind};
    }
    return lobby;
}

// Does nothing, whatever the arguments: these games share no invitations.
void LobbyOperations::ShareRoom(int, int, int, int, int, int) const {}

// Ignores the kind passed in and asks with the stored one. A game with several kinds is therefore
// always looked up under its first. The request covers private rooms and up to 20 entries.
void LobbyOperations::ShowRank(int) const {
    constexpr int entries = 20;
    WebRequest::getInstance().g_SendGetUserPlayRecord(kind, SERVER_TYPE_ROOM, entries);
}

// The lobby is built at the first call, and later calls return the same object, so references to
// it stay good until the program ends.
const RoomLobby& GameDefines() {
    static const RoomLobby lobby = roomLobby();
    return lobby;
}

}  // namespace tables
