#pragma once

#include <vector>

namespace tables {

// Seven pairs, for a hand of thirteen tiles; four equal tiles are two pairs.

// The tiles that complete it: every tile where wild tiles pair all others, else those without a partner,
// ascending, and the wild ones.
std::vector<int> Get7DuiHuMap(const std::vector<int>& hand, const std::vector<int>& LaiZiCards,
                              int highestTile = 34);

inline bool Check7Dui(const std::vector<int>& hand, const std::vector<int>& LaiZiCards) {
    return !Get7DuiHuMap(hand, LaiZiCards).empty();
}

}  // namespace tables
