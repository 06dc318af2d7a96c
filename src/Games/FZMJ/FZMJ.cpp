/*
 * Describes this mahjong, for two, three or four players, to the shared table code. makeProfile()
 * starts from the gold profile and changes tiles, hand size, buttons, effects and record numbers.
 * buildTable() adds the flower objects and two hidden labels for each seat to the gold room scene.
 * registerGame() keeps the profiles for the whole run and registers them with FZMJGame.
 */
#include "Games/FZMJ/FZMJ.h"

#include "Common/GameKindDefine.h"
#include "Games/FZMJ/FZMJGame.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/registerMahjong.h"
#include "Games/Table/SceneParts.h"

namespace tables::FZMJ {

namespace {

MahjongProfile makeProfile() {
    auto profile = goldProfile(FZMJ_GAME_KIND_ID, "Create_FZMJ");
    // Each number of players has a kind of its own. The seats offered in the room settings below
    // name the same pairs, so a change must be made in both.
    profile.kinds = {{FZMJ_GAME_KIND_ID, 4}, {FZMJ2REN_GAME_KIND_ID, 2}, {FZMJ3REN_GAME_KIND_ID, 3}};
    profile.shortensScores = true;
    profile.scoreUnit = "花";
    profile.recordLevelRoom = "LevelRoom";
    profile.room.rules = {{"清一色", 0x1000},     {"混一色", 0x2000},     {"金坎", 0x4000},
                          {"金龙", 0x8000},       {"放炮单倍", 0x200, 1}, {"放炮双倍", 0x400, 1},
                          {"放炮全包", 0x800, 1}, {"无封顶", 0x100, 2},   {"封顶40", 0x10, 2},
                          {"封顶80", 0x20, 2},    {"封顶120", 0x40, 2},   {"封顶240", 0x80, 2}};
    profile.room.rounds = {{4, 4, 0x01}, {8, 8, 0x02}, {16, 16, 0x04}};
    profile.room.seats = {{2, FZMJ2REN_GAME_KIND_ID}, {3, FZMJ3REN_GAME_KIND_ID}, {4, FZMJ_GAME_KIND_ID}};
    profile.room.showsFree = true;

    profile.wildCorner = 1;
    // Three suits of nine and seven honours, four of each, and eight flowers: 34 * 4 + 8 = 144.
    profile.totalCard = 144;
    profile.wall = "108";
    // Five groups of three and a pair fill 17 places, which is why there are five places for
    // melds, too.
    profile.handSlots = 17;
    profile.meldPlaces = 5;
    profile.meldPadding = 4;  // the tiles, which the table knows
    profile.sceneTile = true;
    profile.sceneTingBytes = 44;
    profile.wideSceneScores = true;
    // A flower's picture and voice are found by the same index, so both lists grow together. All
    // eight share one clip.
    for (const auto* flower : {"H_M", "H_L", "H_Z", "H_J", "H_C", "H_X", "H_Q", "H_D"}) {
        profile.m_cbCardDataArray.push_back(flower);
        profile.m_cardAudio.push_back("1wan");
    }

    profile.wildsInChi = false;
    profile.discardsEndOffers = true;
    profile.namesGangs = true;
    profile.gangPlaces = 5;
    profile.gangChoices = 4;
    // Goes in before the last button, which keeps its place at the end. The list must not be empty
    // here.
    profile.buttons.insert(profile.buttons.end() - 1, {"Ting", "听", ChoiceOwn, WIK_OWN});

    // The picture name here and for 抢金 is also the name of a label that buildTable() makes under
    // each seat, so they must be renamed together.
    profile.effects[SiHuaQiFangEffect] = {{"UITeXiao_SiHuaQiFang"}, "四花齐放", ""};
    profile.effects[QiangJinEffect] = {{"UITeXiao_QiangJin"}, "抢金", ""};
    profile.effects[TingJinKanEffect] = {{"UITeXiao_TingJinKan"}, "听金坎", ""};
    profile.dealClips = "1_17";
    profile.takesWonDiscard = true;

    // Replaces the whole set: a number not listed here falls back to its default, not to the one
    // from goldProfile().
    profile.recordItems = {.start = 200,
                           .outCard = 204,
                           .sendCard = 205,
                           .operate = 208,
                           .gangScore = 209,
                           .end = 214,
                           .pass = 220};
    profile.recordOpening = FZMJRecordAtOnce;  // what follows waits for the flowers
    profile.recordListRounds = true;
    return profile;
}

void buildTable(SceneObject& panel, const MahjongProfile& profile, const GoldRoomProfile& gold) {
    buildGoldRoomScene(panel, profile, gold);
    Flowers::buildScene(panel, profile, FZMJGame::flowerRules());
    for (const auto& seat : profile.seats) {
        // Moves the labels towards the middle: a seat left of the centre gets +90, any other, also
        // one at exactly 0, gets -90.
        const double inward = seat.place.x < 0 ? 1 : -1;
        // Both labels start hidden. They lie 24 apart in height, at -8 and -32, so they can show
        // at the same time.
        hidden(addLabel(panel, seat.name + "/UITeXiao_SiHuaQiFang", {inward * 90, -8, 0}, "四花", 20));
        hidden(addLabel(panel, seat.name + "/UITeXiao_QiangJin", {inward * 90, -32, 0}, "抢金", 20));
    }
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // The lambda below uses both statics without a capture, so they must not become plain locals.
    static const auto profile = makeProfile();
    static const GoldRoomProfile gold{.SUB_S_SOCRECHANGE = {}, .makesReady = false};
    registerMahjong<FZMJGame>(
        data, profile, {{.buildTable = [](SceneObject& panel) { buildTable(panel, profile, gold); }}}, gold);
}

}  // namespace tables::FZMJ
