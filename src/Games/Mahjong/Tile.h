#pragma once

#include <array>

// The tiles by their codes: characters, dots and bamboos from 1 to 9, then the honours. 0 is no tile.
namespace tables::Tile {

enum Suit : int { Characters, Dots, Bamboos, Honours };
enum Honour : int { East = 28, South, West, North, Red, Green, White };

inline constexpr std::array<int, 3> suits{Characters, Dots, Bamboos};
constexpr int ranks = 9;
constexpr int lastOfSuits = East - 1;
constexpr int last = White;

constexpr int suit(int tile) {
    return (tile - 1) / ranks;
}
// From 1 on.
constexpr int rank(int tile) {
    return (tile - 1) % ranks + 1;
}
constexpr int of(int suit, int rank) {
    return suit * ranks + rank;
}

constexpr bool isHonour(int tile) {
    return tile >= East;
}
constexpr bool isWind(int tile) {
    return tile >= East && tile <= North;
}
constexpr bool isDragon(int tile) {
    return tile >= Red;
}
// A one or a nine.
constexpr bool isTerminal(int tile) {
    return !isHonour(tile) && (rank(tile) == 1 || rank(tile) == ranks);
}
constexpr bool isTerminalOrHonour(int tile) {
    return isHonour(tile) || isTerminal(tile);
}

}  // namespace tables::Tile
