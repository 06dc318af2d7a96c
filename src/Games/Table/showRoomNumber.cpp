/*
 * Writes the current room's password into two labels as its number; without a room neither is
 * touched.
 */
#include "Games/Table/showRoomNumber.h"

namespace tables {

void showRoomNumber(UITable& screen) {
    if (const auto* room = GlobalDataManager::getInstance().getCurrentRoomInfo()) {
        const auto number = std::to_string(room->password);
        screen.write("RoomNum", number);
        screen.write("Lbl_Room", "房间号:" + number);
    }
}

}  // namespace tables
