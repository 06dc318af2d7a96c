#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "Engine/Coroutine.h"
#include "Shell/GoldCallbacks.h"
#include "Shell/ZOzReader.h"

namespace tables {

// How the table or a part of it takes a message of the server. Without a handler it means nothing.
struct Message {
    std::function<void(ZOzReader&)> handle;
    bool waits = true;    // for what holds the table
    bool always = false;  // counts between the rounds, too
    bool early = false;   // may come before its round, and is handed over once that is open
};

// Something that a game has at its table besides the game itself: auto-play, bets, a card counter. The table
// tells its parts what happens; each does something at the moments that matter to it.
class TablePart : public GoldCallbacks {
  public:
    // By number; they come before the table's own.
    std::map<int, Message> messages;

    // A user's state was told; without a chair, too.
    virtual void UserStateChange(std::uint32_t /*dwUserID*/, int /*wChairID*/, int /*cbUserStatus*/) {}
    virtual void onRoundStart() {}
    // The round is over: what the part still holds back counts before its end.
    virtual void beforeRoundEnd() {}
    // The scores are by chair.
    virtual void onRoundEnd(const std::vector<std::int64_t>& /*scores*/) {}
    // What the table shows before the settlement.
    virtual Coroutine beforeSettlement() { co_return; }
    // The player has left the settlement and is ready.
    virtual void onNextRound() {}
    virtual void ResetAll() {}
    // At another table of the gold room a part that belongs to one begins anew, its marks at the seats, too.
    // The others go along with the player.
    virtual std::unique_ptr<TablePart> anew() { return nullptr; }
};

}  // namespace tables
