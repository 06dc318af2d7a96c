#pragma once

#include <string>
#include <vector>

namespace tables {

// "123c 55d 1z": characters 1, 2 and 3, two dots 5, the east wind. Suits: c, d, b; z counts the honours from
// east to the white dragon.
inline std::vector<int> tiles(const std::string& text) {
    std::vector<int> hand;
    std::string ranks;
    for (const char sign : text) {
        if (sign >= '1' && sign <= '9') {
            ranks += sign;
        } else if (sign != ' ') {
            for (const char rank : ranks) {
                hand.push_back(static_cast<int>(std::string("cdbz").find(sign)) * 9 + rank - '0');
            }
            ranks.clear();
        }
    }
    return hand;
}

}  // namespace tables
