#include "Games/GoldRoom/IdleCountdown.h"

#include "Common/GlobalDef.h"
#include "Games/GoldRoom/countOnCompass.h"
#include "Shell/GameSocketBase.h"

namespace tables {

void IdleCountdown::UserStateChange(std::uint32_t dwUserID, int, int cbUserStatus) {
    const auto& data = GlobalDataManager::getInstance();
    if (dwUserID != data.getSelfUserID() || cbUserStatus == tuiChucbUserStatus) {
        return;
    }
    tuiChucbUserStatus = cbUserStatus;
    stop();
    if (cbUserStatus == US_SIT && (gold_.makesReady || data.isGoldenGame())) {
        tuiChuCoroutine = countdown_.start(TuiChuCountdown());
        if (std::exchange(firstGame, false) && gold_.makesReady) {
            screen_.OnClickStandby();
        }
    }
}

void IdleCountdown::stop() {
    if (World::current().scheduler.running(tuiChuCoroutine)) {
        countdown_.clear();
        countOnCompass(0);
    }
}

void IdleCountdown::ResetAll() {
    tuiChucbUserStatus = US_NULL;
}

Coroutine IdleCountdown::TuiChuCountdown() {
    const bool roundEnds = TableLogic::getInstance()->gameEndAniming();
    const int seconds = roundEnds ? gold_.idleSecondsAtEnd : gold_.idleSeconds;
    countOnCompass(seconds);
    co_await WaitForSeconds(seconds);
    tuiChucbUserStatus = US_NULL;
    const auto& data = GlobalDataManager::getInstance();
    // Who has stood up since is told to no seat.
    if (const auto* self = data.getSelfUser(); !self || self->cbUserStatus != US_SIT) {
        co_return;
    }
    if (data.isGoldenGame()) {
        GameSocketBase::getInstance().AutoStandup();
    } else {
        screen_.OnClickStandby();
    }
}

}  // namespace tables
