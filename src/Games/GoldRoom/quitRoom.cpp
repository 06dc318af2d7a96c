/*
 * Leaves a golden game for the main menu if showLeaveRoom agrees, and opens the dismiss menu in
 * any other room.
 */
#include "Games/GoldRoom/quitRoom.h"

#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"

namespace tables {

void quitRoom() {
    auto& session = GameSocketBase::getInstance();
    if (!GlobalDataManager::getInstance().isGoldenGame()) {
        session.showOpenRoomDismissMenu();
    } else if (session.showLeaveRoom()) {
        session.backToMainMenu();
    }
}

}  // namespace tables
