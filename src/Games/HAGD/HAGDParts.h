#pragma once

#include "Games/Cards/UICardTable.h"
#include "Games/GoldRoom/GoldRoomProfile.h"

namespace tables::HAGD {

const GoldRoomProfile& hagdGoldRoom();
// The same in a replay, which writes the base score in its own way.
const GoldRoomProfile& hagdRecordRoom();

// What a Guandan table has besides the game.
void buildHAGDParts(SceneObject& panel, const TableProfile& profile);
void addHAGDParts(TableLogic& table, UICardTable& screen);

}  // namespace tables::HAGD
