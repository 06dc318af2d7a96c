#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TableLogic.h"
#include "Games/Table/UITable.h"

namespace tables::DDZ {

const GoldRoomProfile& ddzGoldRoom();

// What a table of this kind has besides the game, by its room.
void addParts(TableLogic& table, UITable& screen, int kind);
void addRecordParts(TableLogic& table);

void buildPartsScene(SceneObject& panel, const TableProfile& profile);

}  // namespace tables::DDZ
