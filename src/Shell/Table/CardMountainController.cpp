#include "Shell/Table/CardMountainController.h"

#include <array>

void CardMountainController::SetPlayerIndex(int seat, int stack) {
    startSeat_ = seat;
    startStack_ = stack;
}

void CardMountainController::GetOne() {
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

// The stacks run clockwise around the table and show their two tiles one behind the other. The upper one goes
// first, at the head as at the tail.
std::vector<TilePlace> CardMountainController::places() const {
    constexpr double width = 21;
    constexpr double thickness = 6;
    constexpr double y = tableMiddle.y;
    static constexpr std::array<TileLine, 4> sides{{{{0, y - 219, 0}, {-1, 0, 0}, {0, 1, 0}, 0},
                                                    {{-400, y, 0}, {0, 1, 0}, {1, 0, 0}, 1},
                                                    {{0, y + 219, 0}, {1, 0, 0}, {0, 1, 0}, 0},
                                                    {{400, y, 0}, {0, -1, 0}, {1, 0, 0}, 1}}};
    const int stacks = (total + 1) / 2;
    const int longest = (stacks + 3) / 4;
    const int start = startSeat_ * longest + startStack_;

    std::vector<TilePlace> tiles;
    for (int stack = 0; stack < stacks; ++stack) {
        const int place = (start + stack) % stacks;
        const auto& side = sides[static_cast<std::size_t>(place / longest)];
        const double x = (place % longest - (longest - 1) / 2.0) * width;
        for (int layer = 0; layer < 2; ++layer) {
            const int fromHead = 2 * stack + layer;
            const int fromTail = 2 * (stacks - 1 - stack) + layer;
            if (fromHead >= head_ && fromTail >= tail_) {
                TilePlace tile;
                tile.at = side.at(x, (0.5 - layer) * thickness);
                tile.width = width;
                tile.height = thickness;
                tile.turn = side.turn;
                tiles.push_back(tile);
            }
        }
    }
    return tiles;
}
