#pragma once

#include "Engine/World.h"
#include "Shell/GameLogic.h"

namespace tables {

// The tile-input router: touches of the own hand's tiles and the action buttons go to its current game.
class MahjongClickEventManager {
  public:
    static MahjongClickEventManager& getInstance() {
        return World::current().single<MahjongClickEventManager>();
    }
    MahjongInput* currentGame = nullptr;

    // A finger has touched the tile and left it. After another such tap that is a double tap, too.
    void tap(int slot);

  private:
    int tapped_ = 0;
    double tapTime_ = 0;
};

}  // namespace tables
