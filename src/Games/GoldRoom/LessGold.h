#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/UITipManager.h"

namespace tables {

// A seat's gold: its changes, and the way out for a player who has too little to go on, which is to exchange
// diamonds or to give up.
class LessGold : public TablePart {
  public:
    LessGold(UITable& screen, const GoldRoomProfile& gold);

    void onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) override;
    // The question ends with its round, but not with the connection.
    void onRoundStart() override;
    void onRoundEnd(const std::vector<std::int64_t>&) override { UITipManager::Withdraw(question_); }

  private:
    void onLessGold(ZOzReader& reader);
    void onGoldNotfy(ZOzReader& reader);
    void offerGold();
    void sendGiveUp();

    UITable& screen_;
    const GoldRoomProfile& gold_;
    std::uint64_t question_ = 0;
};

}  // namespace tables
