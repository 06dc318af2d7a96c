#include "Games/GoldRoom/ReadyCheck.h"

#include "Common/ScriptUtils.h"
#include "Games/GoldRoom/seatedUsers.h"
#include "Shell/GameSocketBase.h"

namespace tables {

void ReadyCheck::onRoundStart() {
    ResetAll();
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

// Nobody is moved before he has seen the round's settlement, and never who only looks on, whichever chair his
// record names.
bool ReadyCheck::seatLost() const {
    const auto& game = *TableLogic::getInstance();
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    return (onClickNext || game.settlementShown()) && game.isSeat(game.heldChair()) &&
           self->wChairID == game.ownChair() && seatedUsers() < game.GAME_PLAYER;
}

Coroutine ReadyCheck::OnReawrdRemainTime() {
    while (!seatLost()) {
        co_await WaitForSeconds(1);
    }
    changed_ = true;
    TableLogic::getInstance()->ChangeTable();
}

// The settlement may be left on the way. What is lost there is asked for again, until he is ready.
void ReadyCheck::UserStateChange(std::uint32_t dwUserID, int, int cbUserStatus) {
    const bool own = dwUserID == GlobalDataManager::getInstance().getSelfUserID();
    if (!own || !onClickNext || !changed_ || GameSocketBase::getInstance().table.rests()) {
        return;
    }
    if (cbUserStatus == US_SIT) {
        screen_.OnClickStandby();
    } else if (cbUserStatus == US_READY) {
        onClickNext = false;
    }
}

}  // namespace tables
