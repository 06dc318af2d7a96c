#pragma once

#include "Games/Table/ResultScreen.h"
#include "Shell/ScriptPanel.h"

namespace tables::HAGD {

// The final summary of a room: the winning team above the other, each with its total and its level.
class UIHAGDOver : public UIOver {
  public:
    static void buildScene(SceneObject& panel);

    explicit UIHAGDOver(const ScriptPanel& scriptPanel);

    void InitEnd(const RoomFinishData& roomFinishData) override;

  private:
    const ScriptPanel panel_;
};

}  // namespace tables::HAGD
