/*
 * Works out where the tiles left in the wall lie on the table. head_ and tail_ count the tiles
 * taken from either end, and places() lays out those in between, starting from the stack that
 * SetPlayerIndex chose.
 */
#include "Shell/Table/CardMountainController.h"

#include <array>

namespace tables {

void CardMountainController::SetPlayerIndex(int seat, int stack) {
    startSeat_ = seat;
    startStack_ = stack;
}

void CardMountainController::GetOne() {
    // Both ends draw on the same tiles: with a total of 136, 130 from the head and 6 from the tail
    // leave none to take.
    if (head_ + tail_ < total) {
        ++head_;
    }
}

void CardMountainController::GetTail() {
    if (head_ + tail_ < total) {
        ++tail_;
    }
}

void CardMountainController::ShowAllCard() {
    head_ = 0;
    tail_ = 0;
}

// The stacks run clockwise around the table and show their two tiles one behind the other.
std::vector<TilePlace> CardMountainController::places() const {
    constexpr double width = 21;
    constexpr double thickness = 7;
    constexpr double y = tableMiddle.y;
    static constexpr std::array<TileLine, 4> sides{{{{0, y - 220, 0}, {-1, 0, 0}, {0, 1, 0}, 0},
                                                    {{-400, y, 0}, {0, 1, 0}, {1, 0, 0}, 1},
                                                    {{0, y + 220, 0}, {1, 0, 0}, {0, 1, 0}, 0},
                                                    {{400, y, 0}, {0, -1, 0}, {1, 0, 0}, 1}}};
    const int stacks = (total + 1) / 2;
    // Rounded up, so the last side may be shorter: 136 tiles make 68 stacks, 17 a side, while 108
    // make 54, in sides of 14, 14, 14 and 12.
    const int longest = (stacks + 3) / 4;
    const int start = startSeat_ * longest + startStack_;

    std::vector<TilePlace> tiles;
    for (int next = head_; next < total - tail_; ++next) {
        // Wraps around behind the last stack. With 136 tiles, seat 1 and stack 3, the start is 20;
        // tile 5 is in stack 22, the sixth of side 1, and gets the offsets -63 and -3.5. A total
        // of 0 never gets here, so there is no division by zero.
        const int stack = (start + next / 2) % stacks;
        const auto& side = sides[stack / longest];
        TilePlace tile;
        tile.at = side.at((stack % longest - (longest - 1) / 2.0) * width, (0.5 - next % 2) * thickness);
        tile.width = width;
        tile.height = thickness;
        tile.turn = side.turn;
        tiles.push_back(tile);
    }
    return tiles;
}

}  // namespace tables
