#pragma once

#include <array>
#include <functional>

#include "Engine/Scene.h"
#include "Games/Mahjong/MahjongProfile.h"

namespace tables {

// Its objects. Those of the seats are by view seat.
struct MahjongObjects {
    static constexpr std::array hands{"UserCardController1", "OtherCards/3", "OtherCards/2", "OtherCards/1"};
    static constexpr std::array seas{"DownSea", "LeftSea", "TopSea", "RightSea"};
    static constexpr auto lastDiscard = "MaJiang_JianTou";
    static constexpr auto win = "hupai_01";
    static constexpr auto dice = "MJTai/Cube";
};

// The scene of a mahjong table: the table's components, and the panel "UI" with the widgets of its screens.
// What is added to the table's screen lies below the results.
void buildMahjongScene(SceneObject& scene, const MahjongProfile& profile,
                       const std::function<void(SceneObject& panel)>& addToTable);

}  // namespace tables
