#include "Games/HAGD/HAGDParts.h"

#include "Games/GoldRoom/Bets.h"
#include "Games/GoldRoom/Broadcasts.h"
#include "Games/GoldRoom/ReadyCheck.h"
#include "Games/GoldRoom/RedEnvelopes.h"
#include "Games/GoldRoom/Shares.h"
#include "Games/GoldRoom/goldRoomParts.h"

namespace tables {

const GoldRoomProfile& hagdGoldRoom() {
    static const GoldRoomProfile gold{
        .SUB_S_TRUSTEE = 118,
        .SUB_S_GIVEUP = 0,
        .SUB_S_LESSGOLD = 0,
        .SUB_S_USERGOLDNOTIFY = 0,
        .SUB_S_ADDSCORE = 119,
        .SUB_S_SOCRECHANGE = 0,
        .SUB_C_TRUSTEE = 13,
        .SUB_C_GIVEUP = 0,
        .exchanges = {},
        .shownTickets = 1,
        .ticketsForGains = true,
        .idleSeconds = 20,
        .idleSecondsAtEnd = 20,
        .beforeBaseScore = " 底分:",
        .shortScore = formatScoreTextNotPoint,
        .hidesOthers = true,
        .tellsWait = true,
        .trusteePlace = {468, 365, 0},
        .trusteeSize = 1,
        .coverHeight = 250,
        .coverSwitches = true,
        .pointsPlace = {-600, 348, 0},
    };
    return gold;
}

void buildHAGDParts(SceneObject& panel, const TableProfile& profile) {
    Broadcasts::buildScene(panel);
    RedEnvelopes::buildScene(panel);
    buildGoldRoomScene(panel, profile, hagdGoldRoom());
    panel.find(profile.seats.front().name + "/ticket_TeXiao_Anim")->localPosition.y = 165;  // above the hand
    Bets::buildScene(panel);
}

void addHAGDParts(TableLogic& table, UITable& screen) {
    const auto& gold = hagdGoldRoom();
    const bool golden = GlobalDataManager::getInstance().isGoldenGame();
    table.parts = goldRoomParts(table.profile, gold, false);
    screen.show(gold.trusteeButton, golden);
    table.parts.push_back(std::make_unique<Shares>(screen, gold));
    table.parts.push_back(std::make_unique<Broadcasts>(screen, 6));
    table.parts.push_back(std::make_unique<RedEnvelopes>(screen));
    if (golden) {
        table.parts.push_back(std::make_unique<Bets>(screen));
        table.parts.push_back(std::make_unique<ReadyCheck>(screen, std::vector<int>{20000, 50000}));
    }
}

}  // namespace tables
