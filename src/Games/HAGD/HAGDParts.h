#pragma once

#include "Games/Cards/UICardTable.h"
#include "Games/GoldRoom/GoldRoomProfile.h"

namespace tables {

const GoldRoomProfile& hagdGoldRoom();

// What a Guandan table has besides the game.
void buildHAGDParts(SceneObject& panel, const TableProfile& profile);
void addHAGDParts(TableLogic& table, UICardTable& screen);

}  // namespace tables
