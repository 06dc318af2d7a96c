#pragma once

#include <array>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"
#include "Shell/Asked.h"
#include "Shell/WebRequest.h"

namespace tables {

// The card counter, which is bought for some days: how many cards of each rank the player hasn't seen.
class CardCounter : public TablePart {
  public:
    struct Goods {
        int price = 0;
        int days = 0;
        int id = 0;
    };
    // By rank: 1 the ace, 14 and 15 the jokers.
    using Counts = std::array<int, 16>;

    static void buildScene(SceneObject& panel, const std::vector<Goods>& goods);

    CardCounter(UITable& screen, const Counts& fullDeck, std::vector<Goods> goods);

    void onUserUpdateRecordToolCallback(std::int64_t iRecordToolTime) override;
    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    void ResetAll() override;

    void setCounts(const Counts& cardCount);
    void see(int rank);
    // Opens the counts, if the counter is paid for.
    void show();

  private:
    void restart();
    void OnClickRemember();
    void OnBuyCardTool(const Goods& goods);
    void UCionBuyData(const WebRequest::Reply& reply);
    void ShowCardCount(int rank);
    Coroutine OnChargeRemainTime();

    UITable& screen_;
    const Counts fullDeck_;
    const std::vector<Goods> goods_;
    Counts CradCountTb;
    bool canUseCardTool = false;
    Tasks remainTime_;
    Asked purchase_;
};

}  // namespace tables
