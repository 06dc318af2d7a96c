/*
 * Sets up a gold-room mahjong game by filling in a profile and handing it to registerMahjong with
 * GYZJMJGame as the table's class. makeProfile starts from goldProfile and changes rules, buttons,
 * effects and replay settings. buildTable lays out the gold room first and then adds the
 * UIChaBaoJi scene to the same panel.
 */
#include "Games/GYZJMJ/GYZJMJ.h"

#include "Common/GameKindDefine.h"
#include "Games/GYZJMJ/GYZJMJGame.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::GYZJMJ {

namespace {

MahjongProfile makeProfile() {
    auto profile = goldProfile(GYZJMJ_GAME_KIND_ID, "Create_GYZJMJ");
    profile.kinds = {{GYZJMJ_GAME_KIND_ID, 4}};
    profile.ranksHideNames = true;
    profile.keepsLastSeats = true;
    profile.invitesInOpenRoomOnly = false;
    profile.shortensScores = true;
    profile.scoreUnit = "豆";
    profile.room.rules = {{"满堂鸡", 0x01},
                          {"乌骨鸡", 0x02},
                          {"上下鸡", 0x04},
                          {"本鸡", 0x08},
                          {"吹风鸡", 0x10},
                          {"豆全包", 0x20},
                          {.caption = "自摸加分", .bit = 0x200, .row = 3},
                          {.caption = "连庄加分", .bit = 0x400, .row = 3},
                          {.caption = "流局查鸡", .bit = 0x800, .row = 3}};
    // The round choices take the bits 0x40 to 0x100, which the rules above leave free between 0x20
    // and 0x200. A new rule must not reuse them.
    profile.room.rounds = {{4, 4, 0x40}, {8, 8, 0x80}, {16, 16, 0x100}};

    profile.keepSuits();
    profile.codes = {.claims = {{0x10, WIK_BU_GANG}}, .discardGang = 0x10};
    profile.namesGangs = true;
    profile.discardsEndOffers = true;
    profile.serverShowsHint = true;
    profile.coversRestoredAnGang = true;
    profile.dropButton(ChoiceChi);
    profile.sceneTingBytes = 30;
    profile.wideSceneScores = true;

    profile.effects.merge(RoundStyle::specialWins());
    // Has to follow the merge, which could otherwise bring this entry in again.
    profile.effects.erase(HaiDiPaoEffect);
    profile.effects[ZeRenJiEffect] = {{"UITeXiao_ZeRenJi"}, "责任鸡", ""};
    profile.effects[WuGuZeRenJiEffect] = {{"UITeXiao_WuGuZeRenJi"}, "乌骨责任鸡", ""};
    profile.effects[ChongFengJiEffect] = {{"UITeXiao_ChongFengJi"}, "冲锋鸡", ""};
    profile.effects[WuGuChongFengJiEffect] = {{"UITeXiao_WuGuChongFengJi"}, "乌骨冲锋鸡", ""};
    profile.groupsGangScores = true;
    profile.draggedTile = "DragMahjong (1)";
    profile.takesWonDiscard = true;

    profile.recordItems.end = 212;
    profile.recordItems.pass = 220;
    profile.recordChairBytes = false;
    profile.recordStartPadding = 1;
    profile.recordOpening = 5;
    profile.recordOpenHand = 0.1;
    return profile;
}

void buildTable(SceneObject& panel, const MahjongProfile& profile, const GoldRoomProfile& gold) {
    buildGoldRoomScene(panel, profile, gold);
    UIChaBaoJi::buildScene(panel, profile);
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    static const auto profile = makeProfile();
    // Both profiles are static, so the lambda below can use them without a capture and they
    // outlive the registration.
    static const GoldRoomProfile gold{};
    registerMahjong<GYZJMJGame>(
        data, profile, {{.buildTable = [](SceneObject& panel) { buildTable(panel, profile, gold); }}}, gold);
}

}  // namespace tables::GYZJMJ
