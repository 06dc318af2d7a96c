#pragma once

#include "Games/HAGD/HAGDTable.h"

namespace tables {

// The live table: the server's messages, the table's return after a lost connection, and the gold rooms'
// parts.
class HAGDLogic : public HAGDTable {
  public:
    using HAGDTable::HAGDTable;

    bool isRecordMode() const override { return false; }
};

}  // namespace tables
