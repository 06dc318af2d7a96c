#pragma once

#include <memory>
#include <vector>

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/TableProfile.h"

namespace tables {

// What the gold rooms of every game have besides the game. Both profiles must outlive the table.

// The widgets. They lie over the table's, and under its settlement.
void buildGoldRoomScene(SceneObject& panel, const TableProfile& profile, const GoldRoomProfile& gold);

// The parts, by the kind of the room; the table's screen stands already. A replay has few of them.
std::vector<std::unique_ptr<TablePart>> goldRoomParts(const TableProfile& profile,
                                                      const GoldRoomProfile& gold, bool isRecordMode);

}  // namespace tables
