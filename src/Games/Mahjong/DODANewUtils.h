#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "Engine/Coroutine.h"

namespace tables {

// Which tiles complete a hand to one pair and groups of three: equal tiles, or runs. Any number of copies of
// a tile counts, and a wild tile stands for any tile.
class DODANewUtils {
  public:
    // A code for each tile, in the order of the tiles. Three codes that follow each other are a run.
    static const std::vector<int> CardTypes;
    // Runs beyond those: with them, any three different winds make a group.
    static const std::vector<std::array<int, 3>> FengShunzi;

    using EndFunc = std::function<void(const std::vector<int>& tiles)>;

    explicit DODANewUtils(const std::vector<int>& cardTypes = CardTypes,
                          const std::vector<std::array<int, 3>>& fengShunzi = FengShunzi);

    bool IsLaiZi(int tile) const;

    // Whether some tile completes the hand.
    bool convertIsTingPai(const std::vector<int>& hand) const { return getHuInfo(anyTile, hand); }

    // Whether this tile completes the hand.
    bool getHuInfo(int tile, const std::vector<int>& hand) const;

    // The tiles that complete the hand, ascending; the second way takes seven frames and then calls back.
    std::vector<int> getHuCardList(const std::vector<int>& hand) const;
    void convertGetHuCardList(const std::vector<int>& hand, EndFunc endFunc);

    // The wild tiles. A change reaches the tiles that a running search hasn't tried yet.
    std::vector<int> LaiZiCards;

  private:
    // A tile that may be any tile; no hand of a game holds it.
    static constexpr int anyTile = 9999;

    using Group = std::array<int, 3>;
    using Counts = std::array<std::uint8_t, 35>;

    bool calHuInfo(const Counts& held, int wilds, int tile, bool hasPair) const;
    Coroutine search(std::vector<int> hand, EndFunc endFunc);

    int tiles_;
    std::array<std::vector<Group>, 35> groups_;  // by their first tile
    Tasks tasks_;
};

using GAMJNewUtils = DODANewUtils;

}  // namespace tables
