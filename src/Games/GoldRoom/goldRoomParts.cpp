/*
 * Puts together what a gold room adds to a table: first the widgets, then the parts that work on
 * them. The conditions in both functions belong together, since a part finds its widgets by name;
 * Crown and MatchTip have the same switch in each.
 */
#include "Games/GoldRoom/goldRoomParts.h"

#include "Games/GoldRoom/Crown.h"
#include "Games/GoldRoom/IdleCountdown.h"
#include "Games/GoldRoom/LessGold.h"
#include "Games/GoldRoom/MatchTip.h"
#include "Games/GoldRoom/RoomLook.h"
#include "Games/GoldRoom/Tickets.h"
#include "Games/GoldRoom/Trustee.h"

namespace tables {

void buildGoldRoomScene(SceneObject& panel, const TableProfile& profile, const GoldRoomProfile& gold) {
    if (gold.SUB_S_SOCRECHANGE) {
        Crown::buildScene(panel, profile);
    }
    Tickets::buildScene(panel, profile, gold);
    Trustee::buildScene(panel, profile, gold);
    IdleCountdown::buildScene(panel);
    if (gold.tellsWait) {
        MatchTip::buildScene(panel);
    }
}

std::vector<std::unique_ptr<TablePart>> goldRoomParts(const TableProfile& profile,
                                                      const GoldRoomProfile& gold, bool isRecordMode) {
    auto& screen = *UITable::getInstance();
    std::vector<std::unique_ptr<TablePart>> parts;
    parts.push_back(std::make_unique<RoomLook>(screen, profile, gold));
    parts.push_back(std::make_unique<Trustee>(screen, gold));
    // A replay gets the look and the auto-play marks, and nothing that asks, counts down or books
    // points.
    if (isRecordMode) {
        return parts;
    }
    parts.push_back(std::make_unique<LessGold>(screen, gold));
    parts.push_back(std::make_unique<Tickets>(screen, gold));
    if (gold.SUB_S_SOCRECHANGE) {
        parts.push_back(std::make_unique<Crown>(screen, gold));
    }
    // The auto-play button is built hidden and appears here, so in an opened room it stays away,
    // as do the idle countdown and the match tip.
    if (!GlobalDataManager::getInstance().isOpenRoom()) {
        screen.show(Trustee::button, true);
        parts.push_back(std::make_unique<IdleCountdown>(screen, gold));
        if (gold.tellsWait) {
            parts.push_back(std::make_unique<MatchTip>(screen));
        }
    }
    return parts;
}

}  // namespace tables
