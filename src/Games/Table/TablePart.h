#pragma once

#include <cstdint>
#include <vector>

#include "Engine/Coroutine.h"
#include "Shell/GoldCallbacks.h"
#include "Shell/ZOzReader.h"

namespace tables {

// Something that a game has at its table besides the game itself: auto-play, bets, a card counter. The table
// tells its parts what happens; each does something at the moments that matter to it.
class TablePart : public GoldCallbacks {
  public:
    // A message that the game doesn't know. The reader stands at its start.
    virtual void onGameEventCallback(int /*wSubCmdID*/, ZOzReader& /*pszData*/) {}
    // A user's state was shown at a seat.
    virtual void UserStateChange(std::uint32_t /*dwUserID*/, int /*wChairID*/, int /*cbUserStatus*/) {}
    virtual void onRoundStart() {}
    // The scores are by chair.
    virtual void onRoundEnd(const std::vector<std::int64_t>& /*scores*/) {}
    // What the table shows before the settlement.
    virtual Coroutine beforeSettlement() { co_return; }
    // The player has left the settlement and is ready.
    virtual void onNextRound() {}
    virtual void ResetAll() {}
    // The player goes on to another table of the gold room.
    virtual void onChangeTable() {}
};

}  // namespace tables
