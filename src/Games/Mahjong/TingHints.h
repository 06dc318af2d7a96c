#pragma once

#include <map>
#include <optional>
#include <set>
#include <tuple>
#include <vector>

#include "Games/Mahjong/HuLogic.h"
#include "Shell/Widgets/UIMJHuTip.h"

namespace tables {

class DODALogic;

// What helps a player towards a win: arrows over the tiles whose discard leaves a ready hand, the winning
// tiles of the hand without the raised tile, and behind the hint button those of the hand after a discard.
class TingHints {
  public:
    explicit TingHints(DODALogic& logic) : logic_(logic) {}

    // The own turn begins.
    void StartCheckHuCard();
    // Over the tiles that can be played.
    void ShowTingHuArrows();
    void preview(int slot);
    // The own turn is over.
    void StartCheckTingPaiData();
    void ShowTingData();
    // The own hand's slots whose discard leaves it ready.
    const std::set<int>& readySlots() const { return removeTingPaiIndex; }

    // Closes the tips if they belong to a raised tile; the other closes them and hides the arrows in any
    // case.
    void HideTingPai();
    void HideAllTingPaiControl();
    void reset();

  private:
    // What readiness depends on: the tiles, the melds, the wild tiles, and what else the game counts.
    using HandKey = std::tuple<std::vector<int>, std::vector<int>, std::vector<int>, std::vector<int>>;

    // The own hand, without one slot's tile.
    HandInfo handWithout(int slot) const;
    HandKey keyOf(const HandInfo& hand) const;
    void ShowTingPaiInfo(int slot, const HandKey& key, const std::vector<HuData>& records);
    void ShowHuPaiInfo(const HandKey& key, const std::vector<HuData>& records);
    std::vector<TingTile> calculateGuessTingPaiData(const std::vector<HuData>& records) const;
    int getCardCount(int tile) const;

    DODALogic& logic_;
    std::set<int> removeTingPaiIndex;                     // slots whose discard leaves a ready hand
    std::map<int, std::vector<TingTile>> guessTingTable;  // by the tile that would go
    int previewed = 0;                                    // the raised slot that the tips belong to
    std::optional<std::vector<HuData>> huPaiCardInfo;
};

}  // namespace tables
