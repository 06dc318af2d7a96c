/*
 * Puts together what a Guandan table has around the game: the settings of its gold room, the scene
 * objects and the parts that work on them. makeGoldRoom adapts the card games' common settings
 * once for live tables and once for replays. buildHAGDParts uses them to build the scene, and
 * addHAGDParts fills the table's list of parts, with a different last part in gold rooms than
 * elsewhere.
 */
#include "Games/HAGD/HAGDParts.h"

#include "Games/GoldRoom/Bets.h"
#include "Games/GoldRoom/Broadcasts.h"
#include "Games/GoldRoom/ReadyCheck.h"
#include "Games/GoldRoom/RedEnvelopes.h"
#include "Games/GoldRoom/Shares.h"
#include "Games/GoldRoom/Trustee.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/HAGD/HAGDHand.h"
#include "Games/HAGD/TeamBoard.h"

namespace tables::HAGD {

static GoldRoomProfile makeGoldRoom() {
    auto gold = cardGoldRoom();
    gold.SUB_S_ADDSCORE = 119;
    gold.SUB_C_TRUSTEE = 13;
    gold.trusteePlace = {468, 365, 0};
    gold.coverTop = HAGDHand::top;
    gold.refusePlace = {465, -110, 0};  // over the tools, of no use meanwhile
    gold.refuseWidth = 260;
    gold.pointsPlace = {-600, 348, 0};  // where card rooms show their rounds
    return gold;
}

const GoldRoomProfile& hagdGoldRoom() {
    // Made at the first call and kept until the program ends, so parts may hold on to the
    // reference.
    static const auto gold = makeGoldRoom();
    return gold;
}

const GoldRoomProfile& hagdRecordRoom() {
    static const auto gold = [] {
        const GoldRoomProfile usual;
        auto room = makeGoldRoom();
        // These two go back to the values of a plain profile; all else stays as at a live table.
        room.beforeBaseScore = usual.beforeBaseScore;
        room.shortScore = usual.shortScore;
        return room;
    }();
    return gold;
}

void buildHAGDParts(SceneObject& panel, const TableProfile& profile) {
    Broadcasts::buildScene(panel, false);
    RedEnvelopes::buildScene(panel);
    buildGoldRoomScene(panel, profile, hagdGoldRoom());
    panel.find(profile.seats.front().name + "/ticket_TeXiao_Anim")->localPosition.y = 190;  // above the tools
    Bets::buildScene(panel);
}

void addHAGDParts(TableLogic& table, UICardTable& screen) {
    const auto& gold = hagdGoldRoom();
    const bool golden = GlobalDataManager::getInstance().isGoldenGame();
    // This assignment replaces the whole list, so it has to come before the additions below.
    table.parts = goldRoomParts(table.profile, gold, false);
    table.parts.push_back(std::make_unique<Shares>(screen, gold));
    table.parts.push_back(std::make_unique<Broadcasts>(screen, 6));
    table.parts.push_back(std::make_unique<RedEnvelopes>(screen));
    table.parts.push_back(std::make_unique<Bets>(screen));
    // Card rooms have these, too.
    for (const auto& button : {Trustee::button, std::string("taskBtn")}) {
        screen.show(button, true);
    }
    if (golden) {
        screen.scriptPanel.need("Lbl_Round")->localPosition.y = 321;  // below the points
        table.parts.push_back(std::make_unique<ReadyCheck>(screen, std::vector<int>{20000, 50000}));
    } else {
        // Gold rooms get no TeamBoard, so whoever asks the table for one must expect none.
        table.parts.push_back(std::make_unique<TeamBoard>(screen));
    }
}

}  // namespace tables::HAGD
