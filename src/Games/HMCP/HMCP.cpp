/*
 * Describes a three-player card table to the shared mahjong code and registers it. makeProfile
 * fills in the room's rules, the seats, the record's items and the claim buttons, while the cards'
 * names, clips and words come from the HMCPCards functions. registerGame lists the profile by
 * kind, then registers the table and the room panel with it.
 */
#include "Games/HMCP/HMCP.h"

#include "Common/GameKindDefine.h"
#include "Games/HMCP/HMCPCards.h"
#include "Games/HMCP/HMCPLogic.h"
#include "Games/HMCP/HMCPRecordLogic.h"
#include "Games/HMCP/UIHMCP.h"
#include "Games/HMCP/UIHMCPOver.h"
#include "Games/HMCP/UIHMCPSettlement.h"
#include "Games/Table/registerTable.h"

namespace tables::HMCP {

namespace {

MahjongProfile makeProfile() {
    MahjongProfile profile;
    profile.kind = HMCP_GAME_KIND_ID;
    profile.room = {.root = "Create_HMCP",
                    .rules = {{"有喜牌", 0x01, 1},
                              {"无喜牌", 0x02, 1},
                              {"无买庄", 0x20, 2},
                              {"买庄1-2-3", 0x40, 2},
                              {"买庄2-3-4", 0x80, 2},
                              {"买庄3-4-5", 0x100, 2},
                              {"60胡起胡", 0x200}},
                    .rounds = {{6, 6, 0x04}, {12, 12, 0x08}, {18, 18, 0x10}},
                    .cardsWithoutRounds = 1,
                    .captionGap = 9,
                    .players = 3};
    // One place for each of the three players that the room allows.
    profile.seats = {{"3", {-650, -90, 0}}, {"1", {-650, 165, 0}}, {"2", {650, 165, 0}}};
    profile.strangerTurn = 1;
    profile.widgets = {.dealers = true};
    profile.shortensScores = false;
    profile.invitesInOpenRoomOnly = false;
    profile.resultRounds = 0;
    profile.titlesRoom = false;
    profile.roomCaption = "房间号:";
    profile.returnsToRanks = false;
    profile.settlementOutlastsRoom = true;
    // The text of each phrase also names its sound clip.
    for (auto& phrase : profile.phrases) {
        phrase.clip = phrase.text;
    }

    profile.recordItems = {.start = 200, .outCard = 204, .sendCard = 205, .operate = 206, .end = 214};
    profile.codes.discardGang = WIK_SANGZHANGAN_GANG;  // here that bit means another kong

    profile.handSlots = HMCPHand::drawn;
    profile.meldPlaces = 8;
    profile.m_cbCardDataArray = hmcpCardNames();
    profile.m_cardAudio = hmcpCardClips();
    // Two buttons give ChoiceGang, and their separate masks decide which one a claim brings up. A
    // new kong bit must be added to one of them.
    profile.buttons = {
        {"Cancel", "过", ChoicePass, ~WIK_NULL},
        {"GangBu", "三杠", ChoiceGang, WIK_SANGZHANGAMING_GANG},
        {"Peng", "碰", ChoicePeng, WIK_PENG},
        {"Gang", "杠", ChoiceGang, WIK_SANGZHANGAN_GANG | WIK_AN_GANG | WIK_BU_GANG | WIK_GANG_BU},
        {"Hu", "胡", ChoiceHu, WIK_CHI_HU},
        {"TianTing", "天听", ChoiceOwn, WIK_TIANTING},
    };
    // Six places for the six buttons, from right to left in steps of 150; a further button needs a
    // further place.
    profile.buttonPlaces = {{460, -84, 0}, {310, -84, 0},  {160, -84, 0},
                            {10, -84, 0},  {-140, -84, 0}, {-290, -84, 0}};
    return profile;
}

// Built on the first call and kept until the program ends, so that its address can be handed out.
const MahjongProfile& profile() {
    static const auto profile = makeProfile();
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // The map holds a pointer, which stays valid because the profile is static.
    World::current().single<MahjongProfiles>().byKind[profile().kind] = &profile();
    auto table = tableOf<UIHMCP, UIHMCPSettlement, UIHMCPOver, HMCPLogic, HMCPRecordLogic>(
        profile(), [](SceneObject&) {});
    // Must be set before registerTable receives the table.
    table.pieces = hmcpCardWords();
    registerTable(data, profile().kind, table);
    registerRoomPanel(data, profile());
}

}  // namespace tables::HMCP
