/*
 * Handles the clicks on the round's settlement and on the room's summary. Each handler passes the
 * way on to TableLogic or to the session.
 */
#include "Games/Table/ResultScreen.h"

#include "Games/Table/TableLogic.h"
#include "Shell/GameSocketBase.h"

namespace tables {

void UISettlement::OnClickNext() {
    TableLogic::getInstance()->checkRoundData();
    Close();
}

void UISettlement::OnClickChangeTable() {
    auto& game = *TableLogic::getInstance();
    // ResetAll leaves the round cleared before ChangeTable asks for another table and offers the
    // ready button again.
    game.ResetAll();
    game.ChangeTable();
    Close();
}

void UISettlement::OnClickQuitRoom() {
    auto& session = GameSocketBase::getInstance();
    const auto& game = *TableLogic::getInstance();
    // A replay, or a game whose profile leaves matches, goes to the menu without quitRoom.
    if (game.isRecordMode() || game.profile.leavesMatches ||
        GlobalDataManager::getInstance().isGoldenGame()) {
        session.backToMainMenu();
    } else {
        session.quitRoom();
    }
}

void UIOver::OnClickNext() {
    auto& session = GameSocketBase::getInstance();
    Close();
    if (GlobalDataManager::getInstance().isRankGame() && TableLogic::getInstance()->profile.returnsToRanks) {
        session.backToScene("MainRank");
    } else {
        session.backToMainMenu();
    }
}

}  // namespace tables
