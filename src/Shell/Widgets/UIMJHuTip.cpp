/*
 * Lays out the winning tiles in a grid of cells, each with the tile, its multiple and the copies
 * left, on a background fitted to them.
 */
#include "Shell/Widgets/UIMJHuTip.h"

#include <algorithm>

#include "Shell/Table/TileWidgets.h"

namespace tables {

// One line or two, the smaller the more there are: the panel keeps between the hands at the sides, and below
// the compass.
void UIMJHuTip::CreateTingPaiData(const std::vector<TingTile>& tiles) {
    constexpr int inOneLine = 16;
    constexpr double width = 868;
    constexpr double height = 76;
    constexpr double cellWidth = 98;
    constexpr double cellHeight = 70;
    constexpr double rim = 8;
    tiles_ = tiles;
    // Each call builds the tip anew; the old cells would otherwise stay beside new ones of the
    // same names.
    object().destroyChildren();

    const int number = static_cast<int>(tiles.size());
    const int rows = number > inOneLine ? 2 : 1;
    // At least 1, since an empty list would otherwise divide by zero below.
    const int columns = std::max(1, (number + rows - 1) / rows);
    // The tightest limit wins: 5 tiles keep size 1, 16 in one line get 868 / 1568, about 0.55, and
    // 20 in two lines get 76 / 140, about 0.54.
    const double size = std::min({1.0, width / (columns * cellWidth), height / (rows * cellHeight)});
    constexpr double middle = (height + rim) / 2;
    object()
        .add("Background", {0, middle, 0})
        .addComponent<Sprite>("panel", columns * cellWidth * size + 2 * rim, height + rim);
    for (int place = 0; place < number; ++place) {
        const auto& tile = tiles[place];
        const double x = (place % columns - (columns - 1) / 2.0) * cellWidth * size;
        // Integer division gives the row, and row 0 is the upper one.
        const double y = (rows / 2.0 - place / columns - 0.5) * cellHeight * size;
        auto& cell = object().add(std::to_string(place + 1), {x, middle + y, 0});
        auto& sprite =
            cell.add("Tile", {-24 * size, 0, 0}).addComponent<MahjongCardSprite>(44 * size, 62 * size);
        sprite.tileName = tile.name;
        sprite.grey = tile.left == 0;
        const auto write = [&](const std::string& name, double line, const std::string& text) {
            cell.add(name, {25 * size, line * size, 0}).addComponent<Label>(text, 22 * size);
        };
        write("Times", 15, std::to_string(tile.times) + unit_);
        write("Left", -15, std::to_string(tile.left) + "张");
    }
}

}  // namespace tables
