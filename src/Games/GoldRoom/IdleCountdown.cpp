#include "Games/GoldRoom/IdleCountdown.h"

#include "Common/GlobalDef.h"
#include "Shell/GameSocketBase.h"

namespace tables {

void IdleCountdown::UserStateChange(std::uint32_t dwUserID, int, int cbUserStatus) {
    if (dwUserID != GlobalDataManager::getInstance().getSelfUserID() || cbUserStatus == tuiChucbUserStatus) {
        return;
    }
    tuiChucbUserStatus = cbUserStatus;
    countdown_.clear();
    if (cbUserStatus == US_SIT) {
        countdown_.start(TuiChuCountdown());
        if (std::exchange(firstGame, false)) {
            screen_.OnClickStandby();
        }
    }
}

void IdleCountdown::ResetAll() {
    tuiChucbUserStatus = US_NULL;
}

Coroutine IdleCountdown::TuiChuCountdown() {
    co_await WaitForSeconds(seconds_);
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
