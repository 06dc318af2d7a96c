#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// A seat's gold: its changes, and the way out for a player who has too little to go on, which is to exchange
// diamonds or to give up.
class LessGold : public TablePart {
  public:
    LessGold(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {}

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) override;
    void onRoundStart() override { ++round_; }
    void onRoundEnd(const std::vector<std::int64_t>&) override { ++round_; }

  private:
    void onLessGold(ZOzReader& reader);
    void onGoldNotfy(ZOzReader& reader);
    void offerGold();
    void sendGiveUp();
    // An answer means nothing once the round is over.
    std::function<void()> thisRound(std::function<void()> answer) const;

    UITable& screen_;
    const GoldRoomProfile& gold_;
    int round_ = 0;
};

}  // namespace tables
