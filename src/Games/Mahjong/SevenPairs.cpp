#include "Games/Mahjong/SevenPairs.h"

#include <algorithm>
#include <numeric>
#include <set>

namespace tables {

std::vector<int> Get7DuiHuMap(const std::vector<int>& hand, const std::vector<int>& LaiZiCards,
                              int highestTile) {
    std::set<int> singles;
    std::size_t wilds = 0;
    for (const int tile : hand) {
        if (std::ranges::count(LaiZiCards, tile) > 0) {
            ++wilds;
        } else if (!singles.insert(tile).second) {
            singles.erase(tile);
        }
    }
    if (hand.size() != 13 || singles.size() > wilds + 1) {
        return {};
    }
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
