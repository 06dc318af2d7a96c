#pragma once

#include <optional>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/Asked.h"

namespace tables {

// Bets on the round: one that is open to the table, joined once or tenfold, and its result.
class Bets : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    explicit Bets(UITable& screen);

    void OnRevReqBetTableDataCallback(const BetTableData& data) override;
    void OnRevReqBetUserDataCallback(const BetTableData& data) override;
    void OnRevReqBetCheckCallback(const BetCheck& check) override;

  private:
    void OnClickBetBtn();
    void OnSendReqBetData();
    void join(int multiple);

    UITable& screen_;
    std::optional<BetTableData> open_, joined_;
    Asked join_;
};

}  // namespace tables
