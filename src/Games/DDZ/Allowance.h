#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/Asked.h"
#include "Shell/WebRequest.h"

namespace tables::DDZ {

// Gold offered for sale to a player who has lost heavily in a gold room ("UI_BuChang").
class Allowance : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    Allowance(UITable& screen, int kind);

    // Asks for the offers, and shows them if there are any.
    void offer();
    void onRoundStart() override { OnCloseBuChangPanel(); }
    void onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) override;

  private:
    void OnGetLoseInFo(const WebRequest::Reply& reply);
    void OnBuyOrange(int price, std::int64_t score);
    void OnGetBuySpecialInfo(const WebRequest::Reply& reply);
    void OnCloseBuChangPanel();

    UITable& screen_;
    const int kind_;  // of the game
    Asked purchase_;
};

}  // namespace tables::DDZ
