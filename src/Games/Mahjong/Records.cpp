#include "Games/Mahjong/Records.h"

WeaveItem readWeaveItem(ZOzReader& reader, int seats, int highestTile) {
    WeaveItem item;
    item.cbWeaveKind = reader.readByte();
    item.cbCenterCard = reader.tile(highestTile);
    item.cbPublicCard = reader.tile(highestTile);
    item.wProvideUser = reader.chair(seats);
    return item;
}

std::vector<int> meldTiles(int kind, int tile) {
    constexpr int east = 28;
    constexpr int north = 31;
    const auto at = [tile](int step) {
        const bool wind = tile >= east && tile <= north;
        return wind ? east + (tile - east + step + 4) % 4 : tile + step;
    };
    if (kind & WIK_RIGHT) {
        return {at(-2), at(-1), tile};
    }
    if (kind & WIK_CENTER) {
        return {at(-1), tile, at(1)};
    }
    if (kind & WIK_LEFT) {
        return {tile, at(1), at(2)};
    }
    return std::vector<int>(kind & WIK_MASK_GANG ? 4 : 3, tile);
}
