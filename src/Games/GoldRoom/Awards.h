#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// What the shell awards at the table: shares, told by the winner's bubble, and holiday medals. Also the round
// label of a gold match.
class Awards : public TablePart {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile);

    explicit Awards(UITable& screen) : screen_(screen) {}

    void onUpdateSharesCallback(int wChairID, int cbChangeType, int wStockMultiple,
                                std::int64_t wKindStock) override;
    void onUserGetWuYiInfo(const std::vector<MedalAward>& awards) override;
    void onGoldMatchInfoCallback() override;

  private:
    UITable& screen_;
};

}  // namespace tables
