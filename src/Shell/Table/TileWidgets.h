#pragma once

#include <string>

#include "Engine/Widgets.h"

namespace tables {

// The name of a tile's picture, counted from 0: the tile's index less one. No name for any other number.
const std::string& tileSpriteName(int spriteIndex);

// A tile's picture on the 2D layer.
class MahjongCardSprite : public Widget {
  public:
    explicit MahjongCardSprite(double w = 44, double h = 62) {
        width = w;
        height = h;
    }
    std::string_view typeName() const override { return "MahjongCardSprite"; }
    std::string tileName;
    bool grey = false;

    void ChangeSprite(int index) { tileName = tileSpriteName(index); }
};

// Switches a label between the styles of gains (0) and losses (1), or to that of words on the table's cloth
// (3).
class SwitchFontController : public Component {
  public:
    std::string_view typeName() const override { return "SwitchFontController"; }
    int font = -1;
    int color = -1;

    void Switch(int style) { font = style; }
    void SwitchColor(int style) { color = style; }
};

}  // namespace tables
