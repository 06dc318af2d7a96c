/*
 * Declares the closing screen of the long-card game, which adds room, round and owner's mark to
 * the shared ranking screen.
 */
#pragma once

#include "Games/Table/UIRankedOver.h"

namespace tables::HMCP {

class UIHMCPOver : public UIRankedOver {
  public:
    static void buildScene(SceneObject& panel);

    explicit UIHMCPOver(const ScriptPanel& scriptPanel);

    void InitEnd(const RoomFinishData& roomFinishData) override;

  protected:
    void showPlayer(const std::string& row, const RoomFinishData::Seat& player) override;
};

}  // namespace tables::HMCP
