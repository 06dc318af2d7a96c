#pragma once

#include <map>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// A seat's gold: its changes, and the way out for a player who has too little to go on, which is to exchange
// diamonds or to give up.
class LessGold : public TablePart {
  public:
    struct Offer {
        int diamonds = 0;
        int gold = 0;
    };
    struct Messages {
        int SUB_S_LESSGOLD = 0;
        int SUB_S_USERGOLDNOTIFY = 0;
        int SUB_C_GIVE_UP = 0;
    };

    // The offers are by the room's type.
    LessGold(UITable& screen, Messages messages, std::map<int, Offer> offers)
        : screen_(screen), messages_(messages), offers_(std::move(offers)) {}

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) override;

  private:
    void onLessGold(ZOzReader& reader);
    void onGoldNotfy(ZOzReader& reader);
    void offerGold();
    void sendGiveUp();

    UITable& screen_;
    const Messages messages_;
    const std::map<int, Offer> offers_;
};

}  // namespace tables
