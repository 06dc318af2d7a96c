#pragma once

#include <optional>

#include "Games/HAGD/HAGDTable.h"
#include "Games/Table/RecordPlayer.h"

namespace tables {

// The replayed table: all hands lie open, and nobody is asked for anything.
class HAGDRecordLogic : public HAGDTable {
  public:
    using HAGDTable::HAGDTable;

    bool isRecordMode() const override { return true; }
    void onGameEventCallback(int, ZOzReader&) override {}
    // The settlement's Next leads to the next record.
    void checkRoundData() override;

  protected:
    void connect() override {}
    void InitObj() override;
    void showThinking(int chair, bool thinking) override;

  private:
    void arrange();
    void onGameStart(ZOzReader& reader);
    void onRecordEnd(ZOzReader& reader);

    std::optional<RecordPlayer> player_;
};

}  // namespace tables
