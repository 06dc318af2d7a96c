#pragma once

#include "Games/Table/TableLogic.h"
#include "Games/Table/UITable.h"

namespace tables {

// What a live table has besides the game, by the kind of its room.
void addParts(TableLogic& table, UITable& screen);

void buildPartsScene(SceneObject& panel, const TableProfile& profile);

}  // namespace tables
