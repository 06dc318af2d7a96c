/*
 * Leads on from a finished round: to the next one, to another table, or out. In a replay or a gold
 * room leaving goes straight to the main menu; elsewhere it goes through doOpenRoomDismiss().
 */
#include "Games/Cards/UICardSettlement.h"

#include "Games/Cards/UICardTable.h"
#include "Shell/GameSocketBase.h"

namespace tables {

void UICardSettlement::OnClickNext() {
    if (GlobalDataManager::getInstance().isGoldenGame() && !isRecord) {
        UICardTable::getInstance()->SetPlayerIconVisiable(false);
    }
    TableLogic::getInstance()->checkRoundData();
    Close();
}

// The old table is reset before the change, and the panel closes last.
void UICardSettlement::OnClickChangeTable() {
    auto& game = *TableLogic::getInstance();
    game.ResetAll();
    game.ChangeTable();
    Close();
}

void UICardSettlement::OnClickQuitRoom() {
    auto& session = GameSocketBase::getInstance();
    if (isRecord || GlobalDataManager::getInstance().isGoldenGame()) {
        session.backToMainMenu();
    } else {
        session.doOpenRoomDismiss();
    }
}

}  // namespace tables
