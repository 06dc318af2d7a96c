#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Outside card rooms a player who sits down is ready at once the first time. Later, one who doesn't get ready
// is stood up in a gold room, where who has no chair is offered another table, and made ready elsewhere.
class IdleCountdown : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    IdleCountdown(UITable& screen, const GoldRoomProfile& gold);

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundStart() override { firstGame = false; }
    void ResetAll() override;

  private:
    void stop();
    void offerTable();
    Coroutine TuiChuCountdown();

    UITable& screen_;
    const GoldRoomProfile& gold_;
    bool firstGame = true;
    int tuiChucbUserStatus = 0;  // the own status acted on last
    CoroutineHandle tuiChuCoroutine;
    Tasks countdown_;
};

}  // namespace tables
