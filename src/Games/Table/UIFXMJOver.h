#pragma once

#include "Engine/Slots.h"
#include "Engine/World.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/RoomFinishData.h"
#include "Games/Table/TableProfile.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The final summary of a room: every player's score by round, the totals and the big winner.
class UIFXMJOver {
  public:
    static UIFXMJOver* getInstance() { return World::current().find<UIFXMJOver>(); }

    static void buildScene(SceneObject& panel, const TableProfile& profile);

    UIFXMJOver(ScriptPanel& scriptPanel, const TableProfile& profile);

    // Fills the screen without opening it.
    void InitEnd(const RoomFinishData& roomFinishData);
    void OnClickNext();
    void Open() { root_->SetActive(true); }
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }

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
    Ref<SceneObject> root_;
    Slots<Slot> slots_;
};

}  // namespace tables
