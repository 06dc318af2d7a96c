#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "Games/Mahjong/DODALogic.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// What a game adds to the screens of every mahjong table, or takes from their scene.
struct ExtraScreens {
    // On the table, below the results.
    std::function<void(SceneObject& panel)> buildTable = [](SceneObject&) {};
    std::function<void(SceneObject& panel)> buildScene = [](SceneObject&) {};
    std::function<void(ScriptPanel& scriptPanel)> create = [](ScriptPanel&) {};
    std::function<void()> drop = [] {};
};

// A screen of its own that a game has besides.
template <class Screen>
ExtraScreens extraScreen() {
    return {.buildTable = [](SceneObject&) {},
            .buildScene = Screen::buildScene,
            .create = [](ScriptPanel& panel) { World::current().set(std::make_unique<Screen>(panel)); },
            .drop = [] { World::current().drop<Screen>(); }};
}

void registerMahjongTable(GlobalDataManager& data, const MahjongProfile& profile,
                          const std::function<std::unique_ptr<MahjongGame>()>& makeGame,
                          const std::vector<ExtraScreens>& extras);

// Registers a game for its kinds: live table, replay and room panel. The game is made from its profile and
// the other settings, which must outlive the data.
template <class Game, class... Settings>
void registerMahjong(GlobalDataManager& data, const MahjongProfile& profile,
                     const std::vector<ExtraScreens>& extras = {}, const Settings&... settings) {
    registerMahjongTable(
        data, profile, [&profile, &settings...] { return std::make_unique<Game>(profile, settings...); },
        extras);
}

}  // namespace tables
