/*
 * Declares the ranked room summary with three rows, whose layout is built apart from its filling
 * by player.
 */
#pragma once

#include "Games/Table/UIRankedOver.h"

namespace tables::DDZ {

class UIJQDDZOver : public UIRankedOver {
  public:
    static void buildScene(SceneObject& panel);

    explicit UIJQDDZOver(const ScriptPanel& scriptPanel);

  protected:
    void showPlayer(const std::string& row, const RoomFinishData::Seat& player) override;
};

}  // namespace tables::DDZ
