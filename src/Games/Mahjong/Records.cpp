#include "Games/Mahjong/Records.h"

namespace tables {

WeaveItem readWeaveItem(ZOzReader& reader, int seats, int highestTile) {
    WeaveItem item;
    item.cbWeaveKind = reader.readByte();
    item.cbCenterCard = reader.tile(highestTile);
    item.cbPublicCard = reader.tile(highestTile);
    item.wProvideUser = reader.chair(seats);
    return item;
}

GameEndData readGameEnd(ZOzReader& reader, int seats, int handSlots, int highestTile) {
    constexpr int noWin = 255;
    const auto readRight = [&reader] {
        const int right = reader.readByte();
        return right == noWin ? 0 : right;
    };
    GameEndData data;
    data.seats.resize(seats);
    reader.skip(seats);  // the hands' sizes; their empty places say the same
    for (auto& seat : data.seats) {
        seat.cbCardData = reader.tiles(handSlots, highestTile);
    }
    for (auto& seat : data.seats) {
        seat.cbHuRight1 = readRight();
    }
    for (auto& seat : data.seats) {
        seat.cbHuRight2 = readRight();
        seat.hasHu = seat.cbHuRight1 != 0 || seat.cbHuRight2 != 0;
    }
    data.wPointGunUser = reader.chair(seats);
    data.cbChiHuCard = reader.tile(highestTile);
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readInt();
    }
    return data;
}

std::vector<int> meldTiles(int kind, int tile, const std::array<int, 3>& chiSteps) {
    if (!(kind & WIK_MASK_CHI)) {
        return std::vector<int>(kind & WIK_MASK_GANG ? 4 : 3, tile);
    }
    constexpr int east = 28;
    constexpr int north = 31;
    const int first = kind & WIK_RIGHT ? chiSteps[2] : kind & WIK_CENTER ? chiSteps[1] : chiSteps[0];
    const auto at = [tile](int step) {
        const bool wind = tile >= east && tile <= north;
        return wind ? east + (tile - east + step + 4) % 4 : tile + step;
    };
    return {at(first), at(first + 1), at(first + 2)};
}

}  // namespace tables
