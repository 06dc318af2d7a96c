#pragma once

#include <vector>

#include "Games/Mahjong/Tile.h"

namespace tables {

// Hands that are no groups.

// The thirteen orphans: ones, nines and honours, one of them twice. The tile that is missing completes them,
// or any of them where none is.
std::vector<int> Get13YaoHuMap(const std::vector<int>& hand);

// Seven pairs, for a hand of thirteen tiles; four equal tiles are two pairs.

// The tiles that complete it: every tile where wild tiles pair all others, else those without a partner,
// ascending, and the wild ones.
std::vector<int> Get7DuiHuMap(const std::vector<int>& hand, const std::vector<int>& LaiZiCards,
                              int highestTile = Tile::last);

// How many tiles are held four times: the grade of seven pairs in many games.
int foursIn(const std::vector<int>& tiles);

}  // namespace tables
