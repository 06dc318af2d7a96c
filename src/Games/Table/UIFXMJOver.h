#pragma once

#include "Engine/Slots.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/ResultScreen.h"
#include "Games/Table/TableProfile.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The final summary of a room: every player's score by round, the totals and the big winner.
class UIFXMJOver : public UIOver {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile);

    UIFXMJOver(ScriptPanel& scriptPanel, const TableProfile& profile);

    void InitEnd(const RoomFinishData& roomFinishData) override;

  private:
    struct Round {
        Ref<SceneObject> object;
        ScorePart score;
    };
    struct Slot {
        Ref<SceneObject> object, bigWin, housekeeper, myHome;
        PlayerPart player;
        ScorePart totalScore;
        Slots<Round> rounds;
    };

    const TableProfile& profile_;
    Slots<Slot> slots_;
};

}  // namespace tables
