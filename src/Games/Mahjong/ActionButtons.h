#pragma once

#include <functional>

#include "Games/Mahjong/MahjongProfile.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The buttons of the offered claims, each in the next free place.
class ActionButtons {
  public:
    static void buildScene(SceneObject& panel, const ClaimRules& rules);

    ActionButtons(const ScriptPanel& panel, const ClaimRules& rules,
                  const std::function<void(const ActionButton&)>& onClick);

    // Those of these claims; none hides them all.
    void show(int claims) const;

  private:
    const ScriptPanel panel_;
    const ClaimRules& rules_;
};

}  // namespace tables
