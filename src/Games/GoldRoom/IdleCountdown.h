#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Outside card rooms a player who sits down is ready at once the first time. Later, one who doesn't get ready
// is stood up in a gold room and made ready elsewhere.
class IdleCountdown : public TablePart {
  public:
    IdleCountdown(UITable& screen, int seconds) : screen_(screen), seconds_(seconds) {}

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundStart() override { firstGame = false; }
    void ResetAll() override;

  private:
    Coroutine TuiChuCountdown();

    UITable& screen_;
    const int seconds_;
    bool firstGame = true;
    int tuiChucbUserStatus = 0;  // the own status acted on last
    Tasks countdown_;
};

}  // namespace tables
