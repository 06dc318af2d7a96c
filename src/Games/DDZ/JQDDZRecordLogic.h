#pragma once

#include <optional>

#include "Games/DDZ/DDZTable.h"
#include "Games/Table/RecordPlayer.h"

namespace tables {

// The replayed table: all hands lie open, and nobody is asked for anything.
class JQDDZRecordLogic : public DDZTable {
  public:
    using DDZTable::DDZTable;

    bool isRecordMode() const override { return true; }
    void onGameEventCallback(int, ZOzReader&) override {}

  protected:
    void connect() override {}
    void InitObj() override;
    bool offersDoubles() const override { return GlobalDataManager::getInstance().isGoldenGame(); }

  private:
    void onSendCard(ZOzReader& reader);

    std::optional<RecordPlayer> player_;
};

}  // namespace tables
