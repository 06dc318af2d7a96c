/*
 * Declares the replay table, which reuses the live game's rules and screen and replaces the setup,
 * the parts, the message list and the handling of turns.
 */
#pragma once

#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/HAGD/HAGDParts.h"
#include "Games/HAGD/HAGDTable.h"
#include "Games/Table/RecordTable.h"

namespace tables::HAGD {

class HAGDRecordLogic : public RecordTable<HAGDTable> {
  public:
    using RecordTable::RecordTable;

  protected:
    void InitObj() override;
    void makeParts() override { parts = goldRoomParts(profile, hagdRecordRoom(), true); }
    Items items() override;
    void showThinking(int chair, bool thinking) override;

  private:
    void arrange();
    void onGameStart(ZOzReader& reader);
};

}  // namespace tables::HAGD
