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
};

}  // namespace tables
