/*
 * Writes the room's texts when the table is entered and decides when the other seats can be seen.
 * The constructor does both; later onRoundStart shows the seats, and anew hides them again if the
 * profile has hidesOthers set. Seat 0 is left alone, as showOthers begins with 1.
 */
#include "Games/GoldRoom/RoomLook.h"

namespace tables {

std::string baseScore(const GoldRoomProfile& gold) {
    constexpr int inFull = 100000;
    const auto& data = GlobalDataManager::getInstance();
    // A gold room whose record isn't there yet also reads as 1.
    if (!data.isGoldenGame() || !data.goldenServerInfo) {
        return "1";
    }
    const int difen = data.goldenServerInfo->difen;
    return difen < inFull ? std::to_string(difen) : gold.shortScore(difen);
}

void showRoomTexts(UITable& screen, const GoldRoomProfile& gold) {
    const auto& data = GlobalDataManager::getInstance();
    if (data.isOpenRoom()) {
        screen.write("RoomNum/Start/Text", "开始游戏");
        return;
    }
    screen.write("RoomNum/Start/Text", "准    备");
    // Both are emptied first, so that no earlier text stays when there is no room record to write
    // a name from.
    screen.write("RoomNum", "");
    screen.write("Lbl_Room", "");
    if (data.isGoldenGame()) {
        screen.show("Lbl_Round", false);
        if (data.goldenServerInfo) {
            screen.scriptPanel.need("Lbl_Room")->localPosition.x = -580;  // it may be long
            screen.write("Lbl_Room", data.goldenServerInfo->name + gold.beforeBaseScore + baseScore(gold));
        }
    }
}

RoomLook::RoomLook(UITable& screen, const TableProfile& profile, const GoldRoomProfile& gold)
    : screen_(screen), profile_(profile), gold_(gold) {
    showRoomTexts(screen, gold);
    showOthers(GlobalDataManager::getInstance().isOpenRoom());
}

void RoomLook::onRoundStart() {
    showOthers(true);
}

// The room is the same.
std::unique_ptr<TablePart> RoomLook::anew() {
    showOthers(false);
    return nullptr;
}

// Gold rooms show no rounds otherwise.
void RoomLook::onGoldMatchInfoCallback() {
    screen_.show("Lbl_Round", true);
    TableLogic::getInstance()->showRound();
}

void RoomLook::showOthers(bool visible) {
    for (std::size_t seat = 1; seat < profile_.seats.size(); ++seat) {
        // A profile without hidesOthers shows the seats whichever value is passed.
        screen_.show(profile_.seats[seat].name, visible || !gold_.hidesOthers);
    }
}

}  // namespace tables
