#pragma once

#include <optional>

#include "Games/HMCP/HMCPTable.h"
#include "Games/Table/RecordPlayer.h"

namespace tables {

// The replayed table: all hands lie open, and nobody is asked for anything.
class HMCPRecordLogic : public HMCPTable {
  public:
    explicit HMCPRecordLogic(const MahjongProfile& game) : HMCPTable(game, {0.01, 0.01, 1, 0.005}) {}

    void onGameEventCallback(int, ZOzReader&) override {}
    void checkRoundData() override;

  protected:
    void connect() override {}
    void InitObj() override;
    bool knowsHand(int) const override { return true; }

  private:
    double onGameStart(ZOzReader& reader);
    double onBought(ZOzReader& reader);
    double onUserOutCard(ZOzReader& reader);
    double onSendCard(ZOzReader& reader);
    double onUserOperated(ZOzReader& reader);
    double onGangBuCard(ZOzReader& reader);
    double onRecordEnd(ZOzReader& reader);

    std::optional<RecordPlayer> player_;
};

}  // namespace tables
