#pragma once

#include <functional>

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/Asked.h"

namespace tables {

// A seat's gold: its changes, and the way out for a player who has too little to go on, which is to exchange
// diamonds or to give up.
class LessGold : public TablePart {
  public:
    LessGold(UITable& screen, const GoldRoomProfile& gold);

    void onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) override;
    // The question ends with its round and with the seat, but not with the connection.
    void onRoundStart() override { ResetAll(); }
    void onRoundEnd(const std::vector<std::int64_t>&) override { close(); }
    void ResetAll() override;
    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    std::unique_ptr<TablePart> anew() override;
    // There is nothing left to decide.
    void close();

  private:
    void onLessGold(ZOzReader& reader);
    void onGoldNotfy(ZOzReader& reader);
    void offerGold();
    // Sends what the player has decided.
    void answer(const std::function<void()>& send);
    void sendGiveUp();

    UITable& screen_;
    const GoldRoomProfile& gold_;
    std::uint64_t question_ = 0;
    Asked answer_;
    std::int64_t before_ = 0;  // the own gold when he was asked, or as told since
    bool toldAgain_ = false;   // while the answer was on its way
};

}  // namespace tables
