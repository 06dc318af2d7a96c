#pragma once

#include <functional>
#include <map>
#include <set>

#include "Games/Mahjong/HuLogic.h"
#include "Games/Mahjong/Records.h"
#include "Games/Table/RoomFinishData.h"
#include "Games/Table/TablePart.h"

namespace tables {

class DODALogic;
class MahjongTable;

// A mechanism that a game has at the mahjong table beside the common round: flowers, a declared ting, covered
// tiles. The table tells it the moments below, and those of every table part; each does something at the
// moments that matter to it. Moments of the own player's turn come at the live table alone.
class MahjongPart : public TablePart {
  public:
    MahjongTable* table = nullptr;  // where it is played
    DODALogic* live() const;        // the same at the live table, none in a replay

    // Replay items by number. One gives the seconds that it takes.
    std::map<int, std::function<double(ZOzReader&)>> items;
    // Items that come in also while a sequence holds the table.
    std::set<int> gathers;

    // The round's sequences are over, or given up: nothing of the part may go on.
    virtual void endSequences() {}

    // The round's start has been read; a restored one comes by onRestore.
    virtual void onGameStart() {}
    // Between the deal and the first draw.
    virtual Coroutine beforeFirstTurn() { co_return; }

    // Whether the own hand's slot can be touched, and whether it can be dragged and tapped twice as well;
    // whether a tap on it does something else than raise or play it, and whether its discard goes another
    // way than by the common message.
    virtual bool mayTouch(int /*slot*/) { return true; }
    virtual bool mayPlay(int /*slot*/) { return true; }
    virtual bool takesClick(int /*slot*/) { return false; }
    virtual bool takesDiscard(int /*slot*/) { return false; }

    // The own turn has begun, with its tips: the player may discard.
    virtual void onOwnTurn() {}
    // Claims that the player can't make any more, though the server offers them.
    virtual int closedClaims() { return WIK_NULL; }
    // Claims of the part that stand beside what the server offers.
    virtual int standingClaims() { return WIK_NULL; }
    // An action button or a chooser's entry; true when the part has answered it.
    virtual bool takesChoice(int /*choice*/, int /*tile*/, int /*type*/) { return false; }

    virtual void onDiscard(int /*chair*/, int /*tile*/) {}
    virtual void onMeld(const OperateResultInfo& /*result*/) {}
    // A known hand was laid anew: marks on its tiles are gone.
    virtual void onHandShown() {}
    // What the win analysis has to know of the own hand besides tiles and melds.
    virtual void describeHand(HandInfo& /*hand*/) const {}

    // Behind the effect that ends a round, before the winners' tiles are shown.
    virtual Coroutine beforeWinners() { co_return; }

    // The room is over, and its summary filled.
    virtual void onRoomResult(const RoomFinishData& /*roomFinishData*/) {}

    // A restored table: before the melds are laid, and when all stands.
    virtual void onRestore(const GameSceneInfo& /*scene*/) {}
    virtual void onRestored(const GameSceneInfo& /*scene*/) {}
};

}  // namespace tables
