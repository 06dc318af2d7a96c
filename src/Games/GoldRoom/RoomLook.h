#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// A round's score for a multiple of 1, as the gold room tells it.
std::string baseScore(const GoldRoomProfile& gold);

// Outside card rooms a room is told by its name and base score, not by number and rounds.
void showRoomTexts(UITable& screen, const GoldRoomProfile& gold);

// How the table looks on entering: its texts, and who can be seen before the first round.
class RoomLook : public TablePart {
  public:
    RoomLook(UITable& screen, const TableProfile& profile, const GoldRoomProfile& gold);

    void onRoundStart() override;
    std::unique_ptr<TablePart> anew() override;
    void onGoldMatchInfoCallback() override;

  private:
    void showOthers(bool visible);

    UITable& screen_;
    const TableProfile& profile_;
    const GoldRoomProfile& gold_;
};

}  // namespace tables
