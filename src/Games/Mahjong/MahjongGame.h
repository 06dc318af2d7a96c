#pragma once

#include <functional>
#include <memory>

#include "Engine/Coroutine.h"
#include "Games/Mahjong/HuLogic.h"
#include "Games/Mahjong/MahjongProfile.h"
#include "Games/Mahjong/Records.h"

namespace tables {

class MahjongTable;

// What one game adds to the shared mahjong table, the same for live and replayed rounds. The table asks at
// the moments below; a game overrides those at which it does something of its own.
class MahjongGame {
  public:
    MahjongGame(const MahjongProfile& mahjongProfile, std::unique_ptr<HuLogic> winAnalysis)
        : profile(mahjongProfile), huLogic(std::move(winAnalysis)) {}
    virtual ~MahjongGame() = default;

    const MahjongProfile& profile;
    const std::unique_ptr<HuLogic> huLogic;
    MahjongTable* table = nullptr;  // where it is played

    // Round start: the fields behind the shared head of its record.
    virtual void readGameStart(ZOzReader&) {}
    // Before the dealer is marked, and between the deal and the first draw.
    virtual Coroutine rollDice() { co_return; }
    virtual Coroutine beforeFirstTurn() { co_return; }

    // Round end: the whole record, and whatever comes between the hands laid open and the settlement.
    virtual GameEndData BuildGameEndData(ZOzReader& reader) = 0;
    virtual void beforeSettlement(std::function<void()> showSettlement) { showSettlement(); }

    // Restore: the wild tiles that the table's record carries.
    virtual std::vector<int> readMagicIndex(ZOzReader&) { return {}; }

    // The round is over or given up: nothing of it may go on.
    virtual void endSequences() {}
};

}  // namespace tables
