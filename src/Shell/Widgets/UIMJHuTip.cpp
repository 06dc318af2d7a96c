#include "Shell/Widgets/UIMJHuTip.h"

#include <algorithm>

#include "Shell/Table/TileWidgets.h"

namespace tables {

void UIMJHuTip::CreateTingPaiData(const std::vector<TingTile>& tiles) {
    constexpr double cellWidth = 116;
    constexpr double cellHeight = 76;
    tiles_ = tiles;
    object().destroyChildren();

    const int number = static_cast<int>(tiles.size());
    const int columns = std::max(1, std::min(number, entries > 14 ? 9 : 7));
    const int rows = (number + columns - 1) / columns;
    const double height = rows * cellHeight + 20;
    object()
        .add("Background", {0, height / 2, 0})
        .addComponent<Sprite>("panel", columns * cellWidth + 20, height);
    for (int place = 0; place < number; ++place) {
        const auto& tile = tiles[place];
        auto& cell =
            object().add(std::to_string(place + 1), {(place % columns - (columns - 1) / 2.0) * cellWidth,
                                                     (rows - place / columns - 0.5) * cellHeight + 10, 0});
        cell.add("Tile", {-28, 0, 0}).addComponent<MahjongCardSprite>().tileName = tile.name;
        cell.add("Times", {26, 15, 0}).addComponent<Label>(std::to_string(tile.times) + unit_, 22);
        cell.add("Left", {26, -15, 0}).addComponent<Label>(std::to_string(tile.left) + "张", 22);
    }
}

}  // namespace tables
