#pragma once

#include "Games/Table/UITable.h"

namespace tables {

// Where the waiting area tells nothing but the room's number.
void showRoomNumber(UITable& screen);

}  // namespace tables
