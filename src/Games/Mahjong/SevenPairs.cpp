/*
 * Finds the tiles that complete two special hands by reducing the hand to its kinds of tile and
 * looking at which of them are missing or lack a partner.
 */
#include "Games/Mahjong/SevenPairs.h"

#include <algorithm>
#include <iterator>
#include <numeric>
#include <set>

namespace tables {

std::vector<int> Get13YaoHuMap(const std::vector<int>& hand) {
    std::vector<int> orphans;
    for (int tile = 1; tile <= Tile::last; ++tile) {
        if (Tile::isTerminalOrHonour(tile)) {
            orphans.push_back(tile);
        }
    }
    const std::set<int> held(hand.begin(), hand.end());
    if (hand.size() != orphans.size() || !std::ranges::includes(orphans, held)) {
        return {};
    }
    std::vector<int> missing;
    std::ranges::set_difference(orphans, held, std::back_inserter(missing));
    // Thirteen different orphans wait for any of the thirteen; with one pair, twelve kinds are
    // held and the one missing tile is left.
    return missing.empty() ? orphans : missing.size() == 1 ? missing : std::vector<int>();
}

int foursIn(const std::vector<int>& tiles) {
    const std::set<int> kinds(tiles.begin(), tiles.end());
    return static_cast<int>(
        std::ranges::count_if(kinds, [&](int tile) { return std::ranges::count(tiles, tile) >= 4; }));
}

std::vector<int> Get7DuiHuMap(const std::vector<int>& hand, const std::vector<int>& LaiZiCards,
                              int highestTile) {
    std::set<int> singles;
    std::size_t wilds = 0;
    for (const int tile : hand) {
        if (std::ranges::count(LaiZiCards, tile) > 0) {
            ++wilds;
        } else if (!singles.insert(tile).second) {
            // A third equal tile enters the set again, so what stays are the kinds held an odd
            // number of times.
            singles.erase(tile);
        }
    }
    if (hand.size() != 13 || singles.size() > wilds + 1) {
        return {};
    }
    // With five pairs, one single and two wild tiles, one wild pairs the single and the other
    // pairs whatever is drawn.
    if (singles.size() <= wilds) {
        std::vector<int> every(highestTile);
        std::iota(every.begin(), every.end(), 1);
        return every;
    }
    std::vector<int> tiles(singles.begin(), singles.end());
    tiles.insert(tiles.end(), LaiZiCards.begin(), LaiZiCards.end());
    return tiles;
}

}  // namespace tables
