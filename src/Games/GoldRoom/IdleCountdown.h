#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Outside card rooms a player who sits down is ready at once the first time. Later, one who doesn't get ready
// is stood up in a gold room and made ready elsewhere.
class IdleCountdown : public TablePart {
  public:
    IdleCountdown(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {}

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundStart() override { firstGame = false; }
    void ResetAll() override;

  private:
    void stop();
    Coroutine TuiChuCountdown();

    UITable& screen_;
    const GoldRoomProfile& gold_;
    bool firstGame = true;
    int tuiChucbUserStatus = 0;  // the own status acted on last
    CoroutineHandle tuiChuCoroutine;
    Tasks countdown_;
};

}  // namespace tables
