/*
 * Declares the part that keeps the leading chair and shows it as a crown, fed by a game message
 * and by changes of the own user's state.
 */
#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// Marks the seat that leads the match.
class Crown : public TablePart {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile);

    Crown(UITable& screen, const GoldRoomProfile& gold);

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    // The new part starts without a leader, and its constructor hides the old crown.
    std::unique_ptr<TablePart> anew() override { return std::make_unique<Crown>(screen_, gold_); }

  private:
    void onScoreChange(ZOzReader& reader);
    void ShowCrown();

    UITable& screen_;
    const GoldRoomProfile& gold_;
    std::optional<int> currentRank1User;  // a chair
};

}  // namespace tables
