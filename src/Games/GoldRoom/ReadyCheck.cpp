#include "Games/GoldRoom/ReadyCheck.h"

#include "Common/ScriptUtils.h"
#include "Games/GoldRoom/seatedUsers.h"

namespace tables {

void ReadyCheck::onRoundStart() {
    ResetAll();
    move_.clear();
    changed_ = false;
}

void ReadyCheck::onRoundEnd(const std::vector<std::int64_t>&) {
    checkReadyPlayer();
}

void ReadyCheck::onNextRound() {
    onClickNext = true;
    checkReadyPlayer();
}

void ReadyCheck::ResetAll() {
    onClickNext = false;
    check_.clear();
}

void ReadyCheck::checkReadyPlayer() {
    const auto& room = GlobalDataManager::getInstance().goldenServerInfo;
    check_.clear();
    if (room && contains(baseScores_, room->difen) && !changed_) {
        check_.start(OnReawrdRemainTime());
    }
}

// Nobody is moved before he has seen the round's settlement, and never who only looks on.
bool ReadyCheck::seatLost() const {
    const auto& game = *TableLogic::getInstance();
    return (onClickNext || game.settlementShown()) && game.isSeat(game.heldChair()) &&
           seatedUsers() < game.GAME_PLAYER;
}

Coroutine ReadyCheck::OnReawrdRemainTime() {
    while (!seatLost()) {
        co_await WaitForSeconds(1);
    }
    changed_ = true;
    TableLogic::getInstance()->ChangeTable();
    arriving_ = move_.start(arrive());
}

// The settlement may be left on the way.
Coroutine ReadyCheck::arrive() {
    constexpr double betweenTables = 1.5;
    co_await WaitForSeconds(betweenTables);
    if (onClickNext) {
        screen_.OnClickStandby();
    }
}

}  // namespace tables
