#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Company shares that are won at the table, told by the winner's bubble.
class Shares : public TablePart {
  public:
    Shares(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {}

    void onUpdateSharesCallback(int wChairID, std::int64_t fLimitCell, int cbChangeType, int wStockMultiple,
                                std::int64_t wKindStock) override;

  private:
    std::string shareText(int wStockMultiple, std::int64_t wKindStock) const;

    UITable& screen_;
    const GoldRoomProfile& gold_;
};

}  // namespace tables
