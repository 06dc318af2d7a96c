/*
 * Holds the catalogue of game kinds and answers questions about a kind by its number, code or
 * name. A compact table with one row per run of consecutive kinds is expanded once into a KindInfo
 * for each kind, and the lookups search that list from the front. Their pointers lead into the
 * static list, so callers neither free them nor need to copy the entry. kindLists sorts any such
 * list by server type, and the golden rooms have a separate map by kind.
 */
#include "Common/GameKindDefine.h"

#include <algorithm>

namespace tables {

static std::vector<KindInfo> catalogue() {
    // Consecutive kinds of one game. Most games name their panel and their scene by their code.
    struct Kinds {
        int first;
        int count;
        int serverType;
        std::string code;
        std::string localeName;
        std::string name;
        // A row can leave out these last members. The defaults read code, so code has to be
        // declared above them. Since values are given by position, a row with another scene must
        // spell out record and panel too: XLMJ has the panel XLMJ and the scene QZMJ. DODA stops
        // after its panel FXMJ and keeps the scene DODA.
        bool record = true;
        std::string panel = code;
        std::string scene = code;
    };
    constexpr int ROOM = SERVER_TYPE_ROOM;
    constexpr int GOLD = SERVER_TYPE_GOLDEN;
    const Kinds games[] = {
        {XLMJ_GAME_KIND_ID, 1, ROOM, "XLMJ", "四川", "血流换三张", true, "XLMJ", "QZMJ"},
        {FZMJ_GAME_KIND_ID, 3, ROOM, "FZMJ", "福建", "福州麻将"},
        {GDJPH_GAME_KIND_ID, 1, ROOM, "GDJPHMJ", "广东", "广东鸡平胡"},
        {XZMJ_GAME_KIND_ID, 1, ROOM, "XZMJ", "四川", "血战换三张"},
        {HA_GD_KIND_ID, 1, ROOM, "HAGD", "纸牌", "淮安掼蛋"},
        {HAGD_GOLD_GAME1_KIND_ID, 4, GOLD, "HAGD", "纸牌", "淮安掼蛋"},
        {QZ_DZZ_KIND_ID, 1, ROOM, "DDZ", "纸牌", "斗地主", false},
        {QZ_DZZ_GOLD_GAME_KIND_ID, 8, GOLD, "DDZ", "纸牌", "斗地主"},
        {WHHZMJ_GAME_KIND_ID, 1, ROOM, "HZMJ", "湖南", "红中麻将"},
        {GDTDH_GAME_KIND_ID, 3, ROOM, "GDTDHMJ", "广东", "广东推倒胡"},
        {CSMJ_GAME_KIND_ID, 1, ROOM, "CSMJ", "湖南", "长沙麻将"},
        {GCMJ_GAME_KIND_ID, 1, ROOM, "GCMJ", "江西", "广昌麻将"},
        {DODA_GAME_KIND_ID, 1, ROOM, "DODA", "江西", "deva", true, "FXMJ"},
        {GYZJMJ_GAME_KIND_ID, 1, ROOM, "GYZJMJ", "贵州", "贵阳捉鸡"},
        {GAQHMJ_GAME_KIND_ID, 1, ROOM, "GAQHMJ", "江西", "高安麻将"},
        {CCMJ_GAME_KIND_ID, 1, ROOM, "CCMJ", "吉林", "长春麻将"},
        {ZERU_GAME_KIND_ID, 1, ROOM, "DEZADO", "广西", "贵港麻将"},
        {AHHFMJ_GAME_KIND_ID, 1, ROOM, "AHHFMJ", "安徽", "合肥麻将"},
        {HBMJ_GAME_KIND_ID, 1, ROOM, "HBMJ", "河北", "河北麻将"},
        {HEBMJ_GAME_KIND_ID, 1, ROOM, "HEBMJ", "黑龙江", "哈尔滨麻将"},
        {HMCP_GAME_KIND_ID, 1, ROOM, "HMCP", "纸牌", "海门长牌"},
        {ERQSMJ_GAME_KIND_ID, 1, ROOM, "ERQSMJ", "国际", "zeri"},
        {ERQSMJ_GOLD_GAME1_KIND_ID, 4, GOLD, "ERQSMJ", "国际", "zeri"},
    };
    std::vector<KindInfo> kinds;
    for (const Kinds& game : games) {
        const std::string scene = "MainGame_" + game.scene;
        // A row with first kind n and count 3 yields n, n + 1 and n + 2, alike in all but the
        // number. Rows must not overlap, or the lookup by number would find only the earlier one.
        for (int kind = game.first; kind < game.first + game.count; ++kind) {
            // The designators have to keep the order in which KindInfo declares its members. A
            // game without records gets no recordSceneName, though it still has a sceneName.
            kinds.push_back({.kind = kind,
                             .serverType = game.serverType,
                             .code = game.code,
                             .localeName = game.localeName,
                             .name = game.name,
                             .record = game.record,
                             .recordTimeStamp = {},
                             .roomPanelModelName = "UI" + game.panel + "Panel",
                             .sceneName = scene,
                             .recordSceneName = game.record ? std::optional(scene) : std::nullopt});
        }
    }
    return kinds;
}

// Built at the first call and constant from then on, which is what keeps the pointers from
// findKind valid.
const std::vector<KindInfo>& KIND_INFO_LIST() {
    static const std::vector<KindInfo> kinds = catalogue();
    return kinds;
}

// Names repeat between games: 384, 505, 565 and 585 are all 富豪场. A room can therefore be told only
// by its kind, not by its name.
const std::map<int, GoldenServerInfo>& GOlDEN_SERVER_INFOS() {
    static const std::map<int, GoldenServerInfo> infos = {
        {380, {"血流初级场", 15000}},   {381, {"血流高级场", 30000}},   {382, {"血流大师场", 200000}},
        {383, {"血流王者场", 400000}},  {384, {"富豪场", 45000}},       {385, {"尊爵场", 100000}},
        {386, {"雀王场", 200000}},      {387, {"雀圣场", 400000}},      {501, {"血战初级场", 1800}},
        {502, {"血战高级场", 40000}},   {503, {"血战大师场", 220000}},  {504, {"血战王者场", 450000}},
        {505, {"富豪场", 58000}},       {506, {"尊爵场", 130000}},      {507, {"雀王场", 260000}},
        {508, {"雀圣场", 520000}},      {550, {"掼蛋初级场", 100000}},  {551, {"掼蛋高级场", 400000}},
        {552, {"掼蛋大师场", 1000000}}, {553, {"掼蛋王者场", 2000000}}, {561, {"斗地主贫农场", 1500}},
        {562, {"斗地主富农场", 20000}}, {563, {"斗地主地主场", 50000}}, {564, {"斗地主豪绅场", 200000}},
        {565, {"富豪场", 420}},         {566, {"尊爵场", 800}},         {567, {"雀王场", 1200}},
        {568, {"雀圣场", 1500}},        {581, {"红中初级场", 2000}},    {582, {"红中高级场", 45000}},
        {583, {"红中大师场", 250000}},  {584, {"红中王者场", 500000}},  {585, {"富豪场", 54000}},
        {586, {"尊爵场", 120000}},      {587, {"雀王场", 240000}},      {588, {"雀圣场", 480000}},
        {1221, {"雀神初级场", 1500}},   {1222, {"雀神高级场", 30000}},  {1223, {"雀神大师场", 200000}},
        {1224, {"雀神王者场", 400000}},
    };
    return infos;
}

// Commas stand only between the numbers: 1, 2 and 3 give "1,2,3", and an empty list gives an empty
// string.
static std::string joined(const std::vector<int>& kinds) {
    std::string text;
    for (const int kind : kinds) {
        text += (text.empty() ? "" : ",") + std::to_string(kind);
    }
    return text;
}

// Kinds keep the order of the input within the room, golden and rank lists. A server type that the
// switch doesn't name ends up in no list. The catalogue above has only room and golden kinds, so
// for it the rank lists stay empty.
KindLists kindLists(const std::vector<KindInfo>& kinds) {
    KindLists lists;
    for (const KindInfo& info : kinds) {
        switch (info.serverType) {
            case SERVER_TYPE_ROOM:
                lists.ALL_ROOM_KIND_ID.push_back(info.kind);
                break;
            case SERVER_TYPE_GOLDEN:
                lists.ALL_GOLDEN_KIND_ID.push_back(info.kind);
                break;
            case SERVER_TYPE_RANK:
            case SERVER_TYPE_DDZRANK:
                lists.ALL_RANK_KIND_ID.push_back(info.kind);
                lists.RANK_GAME_LIST[info.kind] = info.rankIndex;
                break;
        }
    }
    // Turns the finished list around, from the index of a kind to the kinds of an index. It waits
    // for the first loop to end so that a kind given twice appears just under its last index.
    for (const auto& [kind, rankIndex] : lists.RANK_GAME_LIST) {
        lists.LIST_RANK_KIND_ID[rankIndex].push_back(kind);
    }
    lists.ALL_ROOM_KIND_ID_STRING = joined(lists.ALL_ROOM_KIND_ID);
    lists.ALL_GOLDEN_KIND_ID_STRING = joined(lists.ALL_GOLDEN_KIND_ID);
    lists.ALL_RANK_KIND_ID_STRING = joined(lists.ALL_RANK_KIND_ID);
    return lists;
}

// The first match in catalogue order wins; nullptr means there is none.
template <class Test>
static const KindInfo* findKind(Test test) {
    const auto found = std::find_if(KIND_INFO_LIST().begin(), KIND_INFO_LIST().end(), test);
    return found == KIND_INFO_LIST().end() ? nullptr : &*found;
}

// Looks for exactly this number, without the substitutions that GetKindInfoByKindID makes.
static const KindInfo* ownRow(int kind) {
    return findKind([&](const KindInfo& info) { return info.kind == kind; });
}

// An unknown kind shows as its number, so there is always something to display.
std::string GetGameNameByKindID(int kind) {
    const KindInfo* info = ownRow(kind);
    return info ? info->name : std::to_string(kind);
}

// False for an unknown kind as well as for one without records, such as 斗地主 in private rooms.
bool HasRecord(int kind) {
    const KindInfo* info = ownRow(kind);
    return info && info->record;
}

// An empty result can mean either an unknown kind or a known one without a start time.
std::optional<std::int64_t> GetRecordStartTimeStamp(int kind) {
    const KindInfo* info = ownRow(kind);
    return info ? info->recordTimeStamp : std::nullopt;
}

// The server type is needed because a code can serve both sides: HAGD has a room kind and four
// golden ones. For the golden side the result is the first of the four.
const KindInfo* GetKindInfoByCode(const std::string& code, int serverType) {
    return findKind([&](const KindInfo& info) { return info.serverType == serverType && info.code == code; });
}

// Like the lookup by code, this returns the lowest kind of a run and nullptr if the name isn't
// offered on that server type.
const KindInfo* GetKindRoomByName(const std::string& name, int serverType) {
    return findKind([&](const KindInfo& info) { return info.serverType == serverType && info.name == name; });
}

// Some kinds borrow the entry of another. Every number below 400 gets the XLMJ row, so the golden
// room 380 is described by it, and the returned kind may differ from the one asked for. The match
// kind of 斗地主 gets that game's first golden row. Other numbers need a row of their own, or the
// result is nullptr.
const KindInfo* GetKindInfoByKindID(int kind) {
    if (kind < 400) {
        return ownRow(XLMJ_GAME_KIND_ID);
    }
    return ownRow(kind == MATCH_QZ_DZZ_GOLD_GAME_KIND_ID ? QZ_DZZ_GOLD_GAME_KIND_ID : kind);
}

}  // namespace tables
