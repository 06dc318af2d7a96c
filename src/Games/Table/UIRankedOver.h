#pragma once

#include <string>

#include "Games/Table/ResultScreen.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// A final summary with a row for each player, the best first. A game tells what a row says.
class UIRankedOver : public UIOver {
  public:
    // The rows are named by this path and their place.
    UIRankedOver(const ScriptPanel& scriptPanel, std::string rowPath, const std::string& quitButton);

    void InitEnd(const RoomFinishData& roomFinishData) override;

  protected:
    virtual void showPlayer(const std::string& row, const RoomFinishData::Seat& player) = 0;

    const ScriptPanel panel_;

  private:
    const std::string rowPath_;
};

}  // namespace tables
