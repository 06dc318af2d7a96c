/*
 * Numbers the game kinds and declares the table rows that describe them, with the lookups that go
 * from a number, a code or a name to a row. KIND_INFO_LIST is the common source: kindLists takes
 * it by default and returns its kinds grouped by sort of room and by rank group. A row carries its
 * number as a plain int, which is also what the lookups by number take, so enumerators can be
 * passed to them without a cast. The lookups that give a pointer can give null, so callers must
 * test it before use.
 */
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Shell/GlobalDataManager.h"

namespace tables {

// An enumerator without a value is one more than the line before it: XLMJ_GOLD_GAME_KIND_ID is
// 380, so XLMJ_GOLD_GAME8_KIND_ID is 387. A new name put inside a run therefore renumbers the rest
// of that run; add it at the end. The compiler accepts two names with one number, so a run must
// also stop short of the next explicit value.
enum GameKind : int {
    XLMJ_GAME_KIND_ID = 372,
    XLMJ_GOLD_GAME_KIND_ID = 380,
    XLMJ_GOLD_GAME2_KIND_ID,
    XLMJ_GOLD_GAME3_KIND_ID,
    XLMJ_GOLD_GAME4_KIND_ID,
    XLMJ_GOLD_GAME5_KIND_ID,
    XLMJ_GOLD_GAME6_KIND_ID,
    XLMJ_GOLD_GAME7_KIND_ID,
    XLMJ_GOLD_GAME8_KIND_ID,
    // Fifteen kinds in a row, 390 to 404; XLMJ_RANK_GAMES_KIND_ID below repeats these numbers.
    MATCH1_XLMJ_GAME_KIND_ID = 390,
    MATCH1_XLMJ_GAME2_KIND_ID,
    MATCH1_XLMJ_GAME3_KIND_ID,
    MATCH1_XLMJ_GAME4_KIND_ID,
    MATCH1_XLMJ_GAME5_KIND_ID,
    MATCH1_XLMJ_GAME6_KIND_ID,
    MATCH1_XLMJ_GAME7_KIND_ID,
    MATCH1_XLMJ_GAME8_KIND_ID,
    MATCH1_XLMJ_GAME9_KIND_ID,
    MATCH1_XLMJ_GAME10_KIND_ID,
    MATCH1_XLMJ_GAME11_KIND_ID,
    MATCH1_XLMJ_GAME12_KIND_ID,
    MATCH1_XLMJ_GAME13_KIND_ID,
    MATCH1_XLMJ_GAME14_KIND_ID,
    MATCH1_XLMJ_GAME15_KIND_ID,
    FZMJ_GAME_KIND_ID = 420,
    FZMJ2REN_GAME_KIND_ID,
    FZMJ3REN_GAME_KIND_ID,
    NJMJ_GAME_KIND_ID = 440,
    MATCH2_XLMJ_GAME_KIND_ID = 460,
    MATCH2_XLMJ_GAME2_KIND_ID,
    MATCH2_XLMJ_GAME3_KIND_ID,
    MATCH2_XLMJ_GAME4_KIND_ID,
    MATCH2_XLMJ_GAME5_KIND_ID,
    GDJPH_GAME_KIND_ID = 480,
    XZMJ_GAME_KIND_ID = 500,
    XZMJ_GOLD_GAME_KIND_ID,
    XZMJ_GOLD_GAME2_KIND_ID,
    XZMJ_GOLD_GAME3_KIND_ID,
    XZMJ_GOLD_GAME4_KIND_ID,
    XZMJ_GOLD_GAME5_KIND_ID,
    XZMJ_GOLD_GAME6_KIND_ID,
    XZMJ_GOLD_GAME7_KIND_ID,
    XZMJ_GOLD_GAME8_KIND_ID,
    HA_GD_KIND_ID = 540,
    HAGD_GOLD_GAME1_KIND_ID = 550,
    HAGD_GOLD_GAME2_KIND_ID,
    HAGD_GOLD_GAME3_KIND_ID,
    HAGD_GOLD_GAME4_KIND_ID,
    // This run ends at 568, which leaves only 569 free before the next explicit value, 570.
    QZ_DZZ_KIND_ID = 560,
    QZ_DZZ_GOLD_GAME_KIND_ID,
    QZ_DZZ_GOLD_GAME2_KIND_ID,
    QZ_DZZ_GOLD_GAME3_KIND_ID,
    QZ_DZZ_GOLD_GAME4_KIND_ID,
    QZ_DZZ_GOLD_GAME5_KIND_ID,
    QZ_DZZ_GOLD_GAME6_KIND_ID,
    QZ_DZZ_GOLD_GAME7_KIND_ID,
    QZ_DZZ_GOLD_GAME8_KIND_ID,
    MATCH_QZ_DZZ_GOLD_GAME_KIND_ID = 570,
    WHHZMJ_GAME_KIND_ID = 580,
    HZMJ_GOLD_GAME_KIND_ID,
    HZMJ_GOLD_GAME2_KIND_ID,
    HZMJ_GOLD_GAME3_KIND_ID,
    HZMJ_GOLD_GAME4_KIND_ID,
    HZMJ_GOLD_GAME5_KIND_ID,
    HZMJ_GOLD_GAME6_KIND_ID,
    HZMJ_GOLD_GAME7_KIND_ID,
    HZMJ_GOLD_GAME8_KIND_ID,
    GDTDH_GAME_KIND_ID = 600,
    GDTDH2REN_GAME_KIND_ID,
    GDTDH3REN_GAME_KIND_ID,
    NCMJ_GAME_KIND_ID = 620,
    WHMJ_GAME_KIND_ID = 640,
    CSMJ_GAME_KIND_ID = 660,
    NNMJ_GAME_KIND_ID = 680,
    SDMJ_GAME_KIND_ID = 700,
    GCMJ_GAME_KIND_ID = 720,
    DODA_GAME_KIND_ID = 740,
    GYZJMJ_GAME_KIND_ID = 760,
    WZMJ_GAME_KIND_ID = 780,
    YCMJ_GAME_KIND_ID = 800,
    GAQHMJ_GAME_KIND_ID = 820,
    JXWNQHMJ_GAME_KIND_ID = 840,
    JSWFTDHMJ_GAME_KIND_ID = 860,
    XSYMJ_GAME_KIND_ID = 880,
    CCMJ_GAME_KIND_ID = 900,
    ZERU_GAME_KIND_ID = 920,
    HNTDH_GAME_KIND_ID = 940,
    HNZZMJ_GAME_KIND_ID = 960,
    FOURDDZ_GAME_KIND_ID = 980,
    SXMJ_GAME_KIND_ID = 1000,
    AHHFMJ_GAME_KIND_ID = 1020,
    JXWNYHMJ_GAME_KIND_ID = 1040,
    HBMJ_GAME_KIND_ID = 1060,
    FJLYMJ_GAME_KIND_ID = 1080,
    SJZMJ_GAME_KIND_ID = 1100,
    HEBMJ_GAME_KIND_ID = 1120,
    ZJHZMJ_GAME_KIND_ID = 1140,
    SXTYLSMJ_GAME_KIND_ID = 1160,
    JSXZMJ_GAME_KIND_ID = 1180,
    HMCP_GAME_KIND_ID = 1200,
    NTCP_GAME_KIND_ID,
    MATCH_Score_GAME01_KIND_ID,
    ERQSMJ_GAME_KIND_ID = 1220,
    ERQSMJ_GOLD_GAME1_KIND_ID,
    ERQSMJ_GOLD_GAME2_KIND_ID,
    ERQSMJ_GOLD_GAME3_KIND_ID,
    ERQSMJ_GOLD_GAME4_KIND_ID,
    SCXLHSZ_GAME_KIND_ID = 1240,
    SCXLHLL_GAME_KIND_ID = 1260,
};

// The numbers of the 380 to 387 run again, as text. Nothing ties the two together, so a kind added
// to the enum must be added here by hand.
inline constexpr auto XLMJ_GOLD_GAME_ALL_KIND_ID = "380,381,382,383,384,385,386,387";
// Written out as numbers too, so it has to follow the MATCH1 run of the enum whenever that
// changes.
inline constexpr int XLMJ_RANK_GAMES_KIND_ID[] = {390, 391, 392, 393, 394, 395, 396, 397,
                                                  398, 399, 400, 401, 402, 403, 404};
inline constexpr int CURRENT_RANK_INDEX = 1;

struct KindInfo {
    int kind = 0;
    // A row that leaves this out counts as a room kind, matching the default of the lookups by
    // code and by name.
    int serverType = SERVER_TYPE_ROOM;
    std::string code;
    std::string localeName;  // the lobby group
    std::string name;
    bool record = false;
    // Optional, so that a kind without a start time differs from one whose time is 0.
    std::optional<std::int64_t> recordTimeStamp;
    std::string roomPanelModelName;
    std::string sceneName;
    std::optional<std::string> recordSceneName;
    int rankIndex = 0;  // the rank group, in rank games only
};

// Every known kind, ascending.
const std::vector<KindInfo>& KIND_INFO_LIST();

// The third letter of the name is a small l, and callers have to spell it that way.
const std::map<int, GoldenServerInfo>& GOlDEN_SERVER_INFOS();

// The kinds by the sort of room they are played in.
struct KindLists {
    std::vector<int> ALL_ROOM_KIND_ID;
    std::vector<int> ALL_GOLDEN_KIND_ID;
    std::vector<int> ALL_RANK_KIND_ID;
    std::map<int, int> RANK_GAME_LIST;                  // kind to rankIndex
    // Reading an absent rankIndex with [] would add an empty list, so look it up with find.
    std::map<int, std::vector<int>> LIST_RANK_KIND_ID;  // rankIndex to its kinds, ascending
    std::string ALL_ROOM_KIND_ID_STRING;
    std::string ALL_GOLDEN_KIND_ID_STRING;
    std::string ALL_RANK_KIND_ID_STRING;
};

// Returned by value, so a caller owns its result and should keep it rather than ask again inside a
// loop. The default table is fetched only when no list is passed.
KindLists kindLists(const std::vector<KindInfo>& kinds = KIND_INFO_LIST());

// A kind without a row is named by its number.
std::string GetGameNameByKindID(int kind);
bool HasRecord(int kind);
std::optional<std::int64_t> GetRecordStartTimeStamp(int kind);

// Null when there is none.
const KindInfo* GetKindInfoByCode(const std::string& code, int serverType = SERVER_TYPE_ROOM);
const KindInfo* GetKindRoomByName(const std::string& name, int serverType = SERVER_TYPE_ROOM);

// Kinds below 400 and the Dou Di Zhu match answer with the row of the game that they are played as.
const KindInfo* GetKindInfoByKindID(int kind);

}  // namespace tables
