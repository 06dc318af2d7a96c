#pragma once

#include <functional>

#include "Engine/Scene.h"
#include "Games/Mahjong/MahjongProfile.h"

namespace tables {

// The scene of a mahjong table: the table's components, and the panel "UI" with the widgets of its screens.
// What is added to the table's screen lies below the results.
void buildMahjongScene(SceneObject& scene, const MahjongProfile& profile,
                       const std::function<void(SceneObject& panel)>& addToTable);

}  // namespace tables
