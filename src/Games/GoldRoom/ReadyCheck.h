#pragma once

#include <vector>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// In gold rooms of some base scores a player whose table has lost a seat after a round moves to another
// table, once a round, and gets ready there once he has left the settlement.
class ReadyCheck : public TablePart {
  public:
    ReadyCheck(UITable& screen, std::vector<int> baseScores)
        : screen_(screen), baseScores_(std::move(baseScores)) {}

    void onRoundStart() override;
    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    void onNextRound() override;
    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void ResetAll() override;

  private:
    void checkReadyPlayer();
    bool seatLost() const;
    Coroutine OnReawrdRemainTime();

    UITable& screen_;
    const std::vector<int> baseScores_;
    bool onClickNext = false;
    bool changed_ = false;  // the table, since the last deal
    Tasks check_;
};

}  // namespace tables
