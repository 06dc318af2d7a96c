#pragma once

#include <map>
#include <utility>

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Match tickets and points won at the table.
class Tickets : public TablePart {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile, const GoldRoomProfile& gold);

    Tickets(UITable& screen, const GoldRoomProfile& gold);

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    Coroutine beforeSettlement() override;
    std::unique_ptr<TablePart> anew() override { return std::make_unique<Tickets>(screen_, gold_); }

    void showUserAllAddScore();
    // Shows the tickets that the chair has got for this reason since the last time, if any.
    bool ShowTicketAnim(int wChairID, int uType);

  private:
    void onAddScore(ZOzReader& reader);

    UITable& screen_;
    const GoldRoomProfile& gold_;
    std::map<std::pair<int, int>, int> AddTicketCached;  // by chair and reason
    std::vector<int> chairs_;                            // whose tickets the round's end shows
};

}  // namespace tables
