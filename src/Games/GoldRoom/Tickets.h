#pragma once

#include <map>
#include <utility>

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Match tickets and points won at the table. The tickets of a round's winners are shown before its
// settlement.
class Tickets : public TablePart {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile);

    Tickets(UITable& screen, int SUB_S_ADDSCORE) : screen_(screen), SUB_S_ADDSCORE_(SUB_S_ADDSCORE) {}

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    Coroutine beforeSettlement() override;

    void showUserAllAddScore();

  private:
    void onAddScore(ZOzReader& reader);
    void ShowTicketAnim(int wChairID, int uTicket);

    UITable& screen_;
    const int SUB_S_ADDSCORE_;
    std::map<std::pair<int, int>, int> AddTicketCached;  // by chair and reason
    std::vector<int> winners_;
};

}  // namespace tables
