/*
 * Describes the two-player game to the shared mahjong and gold room code. makeProfile() starts
 * from the plain profile, cuts the tile set down and sets the rules, scene and record numbers.
 * buildTable() adds the gold room, flower and ting objects to the panel. registerGame() keeps both
 * profiles for the whole run and registers them with ERQSMJGame, which works with the same tile
 * numbers and scene names.
 */
#include "Games/ERQSMJ/ERQSMJ.h"

#include "Common/GameKindDefine.h"
#include "Games/ERQSMJ/ERQSMJGame.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/registerMahjong.h"
#include "Games/Table/SceneParts.h"

namespace tables::ERQSMJ {

namespace {

// Characters, honours and flowers.
void setTiles(TileSet& tiles) {
    // Entry 0 and the ranks of the first suit stay, and everything up to East goes. With nine
    // ranks East moves to 10, the number from which ERQSMJHuLogic counts honours.
    const auto take = [](std::vector<std::string>& names) {
        names.erase(names.begin() + Tile::ranks + 1, names.begin() + Tile::East);
    };
    take(tiles.m_cbCardDataArray);
    take(tiles.m_cardAudio);
    // Pictures and voices share one index, so a flower without a voice still needs its empty
    // entry. After seven honours from 10 on, the first flower gets 17, as flowerRules() expects.
    for (const auto* flower : {"H_C", "H_X", "H_Q", "H_D", "H_M", "H_L", "H_Z", "H_J"}) {
        tiles.m_cbCardDataArray.push_back(flower);
        tiles.m_cardAudio.push_back("");
    }
    // Sixteen kinds of four tiles and eight single flowers: 16 * 4 + 8 = 72.
    tiles.totalCard = 72;
}

MahjongProfile makeProfile() {
    auto profile = plainProfile(ERQSMJ_GAME_KIND_ID, "Create_ERQSMJ");
    // Relies on the kind numbers from the plain room to the last gold room being one unbroken run,
    // each with two players.
    for (int kind = ERQSMJ_GAME_KIND_ID; kind <= ERQSMJ_GOLD_GAME4_KIND_ID; ++kind) {
        profile.kinds[kind] = 2;
    }
    profile.ranksHideNames = true;
    profile.queuesVoices = false;
    profile.shortensScores = true;
    profile.scoreUnit = "";
    profile.leavesMatches = true;
    profile.recordLevelRoom = "LevelRoom";
    profile.resultRounds = profile.summaryRounds = 24;
    profile.resultSeatBytes = 4;
    profile.wideResults = true;
    profile.bestFirst = true;
    profile.room.rules = {{"40分", 0x08, 1}, {"80分", 0x10, 1}, {"120分", 0x20, 1}, {"无封顶", 0x40, 1}};
    profile.room.rounds = {{8, 4, 0x01, 2}, {16, 8, 0x02, 4}, {24, 12, 0x04, 6}, {200, 100, 0x80, 50}};
    profile.room.captionGap = 9;
    profile.room.lobbySetsCost = true;
    profile.room.players = 2;
    setTiles(profile);
    profile.turnHidesHint = true;
    profile.coversRestoredAnGang = true;

    profile.sceneTile = true;
    profile.sceneDiscards = 45;
    profile.sceneTingBytes = 26;
    profile.wideSceneScores = true;

    profile.effects[HuEffect] = {{"UITeXiao_Hu"}, "胡", ""};
    // Only the clip changes here, while the other effects around it are replaced as a whole.
    profile.effects[ZiMoEffect].clip = "hu_zimo";
    // The key must be the one that flowerRules() gives as its effect.
    profile.effects[ERQSMJFlowerEffect] = {
        {"UITeXiao_BuHua1", "UITeXiao_BuHua2", "UITeXiao_BuHua3", "UITeXiao_BuHua4"}, "补花", "buhua"};
    DeclaredTing::extend(profile);
    profile.floatsGangScores = false;
    profile.dice = RoundStyle::DiceWithDeal;
    profile.beforeSettlement = 0;
    // The record items 213 and 214 are handled by ERQSMJFlowers and ERQSMJGame, so a new item must
    // not take those numbers.
    profile.recordItems.pass = 212;

    return profile;
}

void buildTable(SceneObject& panel, const MahjongProfile& profile, const GoldRoomProfile& gold) {
    buildGoldRoomScene(panel, profile, gold);
    Flowers::buildScene(panel, profile, ERQSMJFlowers::flowerRules());
    DeclaredTing::buildScene(panel, profile);
    // Starts empty. In gold rooms ERQSMJGame::makeParts() writes the room's name and base score
    // into it, by this object name.
    addLabel(panel, "JuZi_3DTxt", {-300, 80, 0}, "", 22).addComponent<SwitchFontController>().Switch(3);
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    static const auto profile = makeProfile();
    // Both profiles are static because the lambda below uses them without a capture and ERQSMJGame
    // keeps a reference to this one.
    static const GoldRoomProfile gold{.SUB_S_GIVEUP = 9999,
                                      .SUB_S_LESSGOLD = {},
                                      .SUB_S_USERGOLDNOTIFY = {},
                                      .SUB_S_ADDSCORE = 116,
                                      .SUB_S_SOCRECHANGE = {},
                                      .shownTickets = 2,
                                      .namesTickets = false,
                                      .idleSecondsAtEnd = 30,
                                      .shortScore = formatScoreTextNotPoint,
                                      .hidesOthers = true,
                                      .tellsWait = true,
                                      .sharesInLimitCell = true};
    registerMahjong<ERQSMJGame>(
        data, profile, {{.buildTable = [](SceneObject& panel) { buildTable(panel, profile, gold); }}}, gold);
}

}  // namespace tables::ERQSMJ
