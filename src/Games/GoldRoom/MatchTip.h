#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables {

// The tip "Match_Tip" while a player waits outside card rooms for the others: for how long, and who is ready.
class MatchTip : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    explicit MatchTip(UITable& screen);

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onRoundStart() override { HideMatchTipView(); }

  private:
    bool shown() const;
    void ShowMatchTipView();
    void RefreshTipView();
    void HideMatchTipView();
    Coroutine MatchTipIEnumerator();

    UITable& screen_;
    Tasks time_;
};

}  // namespace tables
