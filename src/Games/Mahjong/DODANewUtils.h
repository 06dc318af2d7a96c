#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "Engine/Coroutine.h"
#include "Games/Mahjong/Tile.h"

namespace tables {

// Which tiles complete a hand to one pair and groups of three: equal tiles, or runs. Any number of copies of
// a tile counts, and a wild tile stands for any tile.
class DODANewUtils {
  public:
    // A code for each tile, in the order of the tiles. Three codes that follow each other are a run.
    static const std::vector<int> CardTypes;
    // Runs beyond those: with them, any three different winds make a group.
    static const std::vector<std::array<int, 3>> FengShunzi;
    // The codes of games whose honours make no runs.
    static const std::vector<int> PlainCardTypes;
    // Those of games without honours.
    static const std::vector<int> SuitCardTypes;

    // A complete hand taken apart: the pair's tile, and each group by its tiles, whether held or stood for by
    // a wild one. What consists of wild tiles alone isn't among them.
    using Group = std::array<int, 3>;
    struct Split {
        int pair = 0;
        std::vector<Group> groups;

        bool onlyTriplets() const {
            return std::ranges::all_of(groups, [](const Group& group) { return group[0] == group[1]; });
        }
    };
    // What a game asks of a complete hand besides; nothing asks for no more.
    using Accepts = std::function<bool(const Split&)>;

    using EndFunc = std::function<void(const std::vector<int>& tiles)>;

    explicit DODANewUtils(const std::vector<int>& cardTypes = CardTypes,
                          const std::vector<std::array<int, 3>>& fengShunzi = FengShunzi);

    bool IsLaiZi(int tile) const;
    int highestTile() const { return tiles_; }

    // Whether some tile completes the hand.
    bool convertIsTingPai(const std::vector<int>& hand, const Accepts& accepts = {}) const {
        return getHuInfo(anyTile, hand, accepts);
    }

    // Whether this tile completes the hand.
    bool getHuInfo(int tile, const std::vector<int>& hand, const Accepts& accepts = {}) const;

    // The tiles that complete the hand, ascending; the second way takes seven frames and then calls back.
    std::vector<int> getHuCardList(const std::vector<int>& hand) const;
    void convertGetHuCardList(const std::vector<int>& hand, EndFunc endFunc, Accepts accepts = {});

    // The wild tiles. A change reaches the tiles that a running search hasn't tried yet.
    std::vector<int> LaiZiCards;

  private:
    // A tile that may be any tile; no hand of a game holds it.
    static constexpr int anyTile = 9999;

    static constexpr int mostTiles = Tile::last;
    using Counts = std::array<std::uint8_t, mostTiles + 1>;

    bool calHuInfo(const Counts& held, int wilds, int tile, Split& split, const Accepts& accepts) const;
    Coroutine search(std::vector<int> hand, EndFunc endFunc, Accepts accepts);

    int tiles_;
    std::array<std::vector<Group>, mostTiles + 1> groups_;  // by their first tile
    Tasks tasks_;
};

using GAMJNewUtils = DODANewUtils;

}  // namespace tables
