/*
 * Replays a round with the table's shared steps: all hands count as known, the deal runs at a
 * short pace, and the recorded messages go to private handlers that items() lists.
 */
#pragma once

#include "Games/HMCP/HMCPTable.h"
#include "Games/Table/RecordTable.h"

namespace tables::HMCP {

class HMCPRecordLogic : public RecordTable<HMCPTable> {
  public:
    explicit HMCPRecordLogic(const MahjongProfile& game)
        : RecordTable(game, DealPace{0.01, 0.01, 1, 0.005}) {}

  protected:
    Items items() override;
    bool knowsHand(int) const override { return true; }

  private:
    void onGameStart(ZOzReader& reader);
    void onUserOutCard(ZOzReader& reader);
    void onSendCard(ZOzReader& reader);
    void onUserOperated(ZOzReader& reader);
    void onGangBuCard(ZOzReader& reader) { addGangBuCards(reader); }
};

}  // namespace tables::HMCP
