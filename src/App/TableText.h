#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

class MahjongCardController;

// The table in words.

// A widget by its path on the standing panel, on one of its screens, or else in the whole scene.
Ref<SceneObject> widgetAt(const std::string& path);
MahjongCardController* handAt(int viewSeat);
// A card in the own hand; none at a table of tiles. In a hand of columns the slot is 100 * column + row.
Ref<SceneObject> cardAt(int slot);

// Lbl_Round shown "局数:1/8" at 0,370
std::string widgetText(const std::string& path);
// seat 0 hand W1 W2, drawn B1, melds W9.W9.W9, discards W3 EA
// seat 0 hand JOKER H2 D3, raised D3, played H10 S10
// seat 0 hand 1:JOKER.JOKER 4:SA.DA, raised DA
std::string seatText(int viewSeat);
// tips W3 x2 4, W6 x1 2
std::string tipsText();

}  // namespace tables
