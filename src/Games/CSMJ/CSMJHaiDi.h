#pragma once

#include "Games/Mahjong/MahjongPart.h"

namespace tables::CSMJ {

// The wall's last tile is offered to one player, who takes or leaves it.
class CSMJHaiDi : public MahjongPart {
  public:
    static constexpr int choice = ChoiceOwn + 1;  // of the button that takes it
    static constexpr int claim = WIK_OWN;

    CSMJHaiDi();

    bool restored = false;  // what a restore tells

    int standingClaims() override { return bHaiDiManYou ? claim : WIK_NULL; }
    bool takesChoice(int typeName, int tile, int type) override;
    void onRestored(const GameSceneInfo& scene) override;
    void endSequences() override { bHaiDiManYou = false; }

  private:
    void offer(bool open);

    bool bHaiDiManYou = false;
};

}  // namespace tables::CSMJ
