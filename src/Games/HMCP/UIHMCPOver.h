#pragma once

#include "Engine/World.h"
#include "Games/Table/RoomFinishData.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The final summary of a room: the players by their total score.
class UIHMCPOver {
  public:
    static UIHMCPOver* getInstance() { return World::current().find<UIHMCPOver>(); }

    static void buildScene(SceneObject& panel);

    explicit UIHMCPOver(ScriptPanel& scriptPanel);

    // Fills the screen without opening it.
    void Init(const RoomFinishData& gameOverData);
    void Open() { root_->SetActive(true); }
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }
    void OnClickQuitRoom();

  private:
    const ScriptPanel panel_;
    const Ref<SceneObject> root_;
};

}  // namespace tables
