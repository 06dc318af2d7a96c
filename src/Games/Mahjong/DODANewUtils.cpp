#include "Games/Mahjong/DODANewUtils.h"

#include <algorithm>
#include <utility>

namespace tables {

const std::vector<int> DODANewUtils::CardTypes = {
    101, 102, 103, 104, 105, 106, 107, 108, 109,  // characters
    201, 202, 203, 204, 205, 206, 207, 208, 209,  // dots
    301, 302, 303, 304, 305, 306, 307, 308, 309,  // bamboos
    401, 402, 403, 404,                           // east, south, west, north
    801, 802, 803,                                // red, green, white
};

const std::vector<int> DODANewUtils::PlainCardTypes = {
    101, 102, 103,  104, 105, 106, 107, 108, 109,  //
    201, 202, 203,  204, 205, 206, 207, 208, 209,  //
    301, 302, 303,  304, 305, 306, 307, 308, 309,  //
    401, 501, 601,  701,                           //
    801, 901, 1001,
};

const std::vector<int> DODANewUtils::SuitCardTypes = {PlainCardTypes.begin(),
                                                      PlainCardTypes.begin() + Tile::lastOfSuits};

const std::vector<std::array<int, 3>> DODANewUtils::FengShunzi = {{401, 402, 404}, {401, 403, 404}};

DODANewUtils::DODANewUtils(const std::vector<int>& cardTypes,
                           const std::vector<std::array<int, 3>>& fengShunzi)
    : tiles_(static_cast<int>(cardTypes.size())) {
    // Tile 0 stands for a code without a tile: nobody holds it, so a wild tile takes its place.
    const auto tileOf = [&](int code) {
        const auto found = std::ranges::find(cardTypes, code);
        return found == cardTypes.end() ? 0 : static_cast<int>(found - cardTypes.begin()) + 1;
    };
    for (int tile = 1; tile <= tiles_; ++tile) {
        const int code = cardTypes[tile - 1];
        groups_[tile] = {{tile, tile, tile}, {tile, tileOf(code + 1), tileOf(code + 2)}};
    }
    for (const auto& [first, second, third] : fengShunzi) {
        groups_[tileOf(first)].push_back({tileOf(first), tileOf(second), tileOf(third)});
    }
}

bool DODANewUtils::IsLaiZi(int tile) const {
    return tile == anyTile || std::ranges::find(LaiZiCards, tile) != LaiZiCards.end();
}

std::vector<int> DODANewUtils::getHuCardList(const std::vector<int>& hand) const {
    std::vector<int> list;
    for (int tile = 1; tile <= tiles_; ++tile) {
        if (getHuInfo(tile, hand)) {
            list.push_back(tile);
        }
    }
    return list;
}

void DODANewUtils::convertGetHuCardList(const std::vector<int>& hand, EndFunc endFunc, Accepts accepts) {
    tasks_.start(search(hand, std::move(endFunc), std::move(accepts)));
}

Coroutine DODANewUtils::search(std::vector<int> hand, EndFunc endFunc, Accepts accepts) {
    std::vector<int> list;
    for (int tile = 1; tile <= tiles_; ++tile) {
        if (getHuInfo(tile, hand, accepts)) {
            list.push_back(tile);
        }
        if (tile % 5 == 0) {
            co_await Yield();
        }
    }
    endFunc(list);
}

bool DODANewUtils::getHuInfo(int tile, const std::vector<int>& hand, const Accepts& accepts) const {
    if (tile == anyTile && accepts) {  // what a game asks depends on the tile
        int real = getHuInfo(anyTile, hand) ? tiles_ : 0;
        while (real > 0 && !getHuInfo(real, hand, accepts)) {
            --real;
        }
        return real > 0;
    }
    const auto known = [this](int held) { return IsLaiZi(held) || (held > 0 && held <= tiles_); };
    if (hand.size() % 3 != 1 || !known(tile) || !std::ranges::all_of(hand, known)) {
        return false;
    }
    Counts held{};
    int wilds = 0;
    const auto add = [&](int added) { IsLaiZi(added) ? ++wilds : ++held[added]; };
    std::ranges::for_each(hand, add);
    add(tile);
    Split split;
    return calHuInfo(held, wilds, 1, split, accepts);
}

// Whether the tiles held, all from this one on, split into groups and the pair. The lowest tile must be in
// one of them; a member that isn't held is a wild tile. Wild tiles left over at the end are groups (and the
// pair) of their own, as the number of tiles is right.
bool DODANewUtils::calHuInfo(const Counts& held, int wilds, int tile, Split& split,
                             const Accepts& accepts) const {
    while (tile <= tiles_ && held[tile] == 0) {
        ++tile;
    }
    if (tile > tiles_) {
        return !accepts || accepts(split);
    }
    const auto splitsWithout = [&](const auto& group) {
        Counts rest = held;
        int left = wilds;
        for (const int member : group) {
            rest[member] > 0 ? --rest[member] : --left;
        }
        return left >= 0 && calHuInfo(rest, left, tile, split, accepts);
    };
    if (split.pair == 0) {
        split.pair = tile;
        if (splitsWithout(std::array{tile, tile})) {
            return true;
        }
        split.pair = 0;
    }
    return std::ranges::any_of(groups_[tile], [&](const Group& group) {
        split.groups.push_back(group);
        const bool splits = splitsWithout(group);
        split.groups.pop_back();
        return splits;
    });
}

}  // namespace tables
