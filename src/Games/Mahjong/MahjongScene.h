#pragma once

#include "Engine/Scene.h"
#include "Games/Mahjong/MahjongProfile.h"

namespace tables {

// The scene of a mahjong table: the table's components, and the panel "UI" with the widgets of its screens.
void buildMahjongScene(SceneObject& scene, const MahjongProfile& profile);

}  // namespace tables
