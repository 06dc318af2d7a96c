/*
 * Describes Guandan to the shared card table code and registers it. makeProfile fills in the room
 * choices, seats, widgets and card plays once, and both the table and the room panel are
 * registered with that profile. Replays run on a changed copy of it, so their sounds can differ
 * without touching live play.
 */
#include "Games/HAGD/HAGD.h"

#include "Common/GameKindDefine.h"
#include "Games/HAGD/HAGDLogic.h"
#include "Games/HAGD/HAGDParts.h"
#include "Games/HAGD/HAGDRecordLogic.h"
#include "Games/HAGD/TeamBoard.h"
#include "Games/HAGD/UIHAGD.h"
#include "Games/HAGD/UIHAGDOver.h"
#include "Games/HAGD/UIHAGDSettlement.h"
#include "Games/Table/registerTable.h"

namespace tables::HAGD {

namespace {

CardProfile makeProfile() {
    CardProfile profile;
    profile.kind = HA_GD_KIND_ID;
    // One profile serves the card room and the four gold rooms.
    for (const int kind : {HA_GD_KIND_ID, HAGD_GOLD_GAME1_KIND_ID, HAGD_GOLD_GAME2_KIND_ID,
                           HAGD_GOLD_GAME3_KIND_ID, HAGD_GOLD_GAME4_KIND_ID}) {
        profile.kinds[kind] = 4;
    }
    profile.room = {.root = "Create_HAGD",
                    .rules = {},
                    .rounds = {{8, 4, 0x01}, {16, 8, 0x02}, {32, 16, 0x04}},
                    .passes = {{500, 8, 0x08}, {510, 16, 0x10}, {520, 24, 0x20}},
                    .captionGap = 7};
    profile.seats = {{"play1", {-650, -215, 0}},
                     {"play4", {-650, 220, 0}},
                     {"play3", {330, 330, 0}},
                     {"play2", {650, 220, 0}}};
    profile.widgets = {.dealers = true, .props = true, .propMenu = true};
    profile.voices = {"Man_", "Woman_"};
    profile.titlesRoom = false;
    profile.roomCaption = "房间号:";
    profile.keepsLastSeats = true;
    profile.returnsToRanks = false;
    profile.settlementOutlastsRoom = true;

    profile.plays = HAGDRules::playLooks();
    profile.marks = {{"JinGong", "进贡"}, {"HuanGong", "还贡"}};
    profile.dealSound = "";
    // Two packs of 54 cards dealt to four players make 27 each.
    profile.handSlots = 27;
    profile.handInRow = false;
    profile.fewCards = 0;
    profile.choosesSeats = true;
    profile.SUB_C_OUT_CARD = 2;
    profile.SUB_C_PASS_CARD = 3;
    return profile;
}

const CardProfile& profile() {
    // Made on the first call and kept until the program ends, so references to it stay valid.
    static const auto profile = makeProfile();
    return profile;
}

// A replay doesn't make a bomb of a straight flush.
const CardProfile& recordProfile() {
    static const auto recorded = [] {
        // A copy, as auto drops the reference; changing the live profile here would change the
        // sounds of real games too.
        auto live = profile();
        auto& flush = live.plays[HAGDRules::CT_TONG_HUA_SHUN];
        // The straight flush is announced with the voice of a plain straight and loses its own
        // sound.
        flush.voice = live.plays[HAGDRules::CT_SHUN_ZI].voice;
        flush.sound.clear();
        return live;
    }();
    return recorded;
}

void buildParts(SceneObject& panel) {
    TeamBoard::buildScene(panel);  // which moves the ready button
    buildHAGDParts(panel, profile());
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    auto table =
        tableOf<UIHAGD, UIHAGDSettlement, UIHAGDOver, HAGDLogic, HAGDRecordLogic>(profile(), buildParts);
    // Replaces the replay logic that tableOf set up with the live profile, and so has to happen
    // before the table is registered.
    table.record = [] { return std::make_unique<HAGDRecordLogic>(recordProfile()); };
    // The two names differ only in case: small letters for the small joker, capitals for the big
    // one. The codes are turned into the server's form.
    table.pieces = {{"joker", HAGDRules::toServer(smallJoker)}, {"JOKER", HAGDRules::toServer(bigJoker)}};
    registerTable(data, profile(), table);
    registerRoomPanel(data, profile());
}

}  // namespace tables::HAGD
