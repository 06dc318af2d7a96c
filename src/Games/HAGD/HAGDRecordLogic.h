#pragma once

#include "Games/HAGD/HAGDTable.h"

namespace tables {

// The replayed table: all hands lie open, and nobody is asked for anything.
class HAGDRecordLogic : public HAGDTable {
  public:
    using HAGDTable::HAGDTable;

    bool isRecordMode() const override { return true; }
    void onGameEventCallback(int, ZOzReader&) override {}

  protected:
    void connect() override {}
};

}  // namespace tables
