#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TableLogic.h"
#include "Games/Table/UITable.h"

namespace tables {

const GoldRoomProfile& hagdGoldRoom();

// What a Guandan table has besides the game.
void buildHAGDParts(SceneObject& panel, const TableProfile& profile);
void addHAGDParts(TableLogic& table, UITable& screen);

}  // namespace tables
