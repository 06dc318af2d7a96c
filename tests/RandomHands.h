#pragma once

#include <algorithm>
#include <random>
#include <vector>

namespace tables {

// A hand and the wild tiles of its game.
struct RandomHand {
    std::vector<int> tiles;
    std::vector<int> LaiZiCards;
};

// Hands of up to 13 tiles with this many wild ones. The others are neighbours, the closer the fewer wild
// tiles there are, so that many hands are ready and many are not.
class RandomHands {
  public:
    RandomHand next(int wilds) {
        // The wild tiles are 0 and 1 until the whole hand is moved on to any place among the 34 tiles.
        const int moved = between(0, 33);
        const auto place = [&](int tile) { return (tile + moved) % 34 + 1; };
        const int width = std::min(5 + 6 * wilds, 32);
        const int size = 3 * between((wilds + 1) / 3, 4) + 1;

        RandomHand hand{{}, {place(0), place(1)}};
        for (int i = 0; i < size; ++i) {
            hand.tiles.push_back(place(i < wilds ? between(0, 1) : between(2, 1 + width)));
        }
        return hand;
    }

  private:
    int between(int low, int high) { return std::uniform_int_distribution(low, high)(random_); }

    std::mt19937 random_{1};
};

}  // namespace tables
