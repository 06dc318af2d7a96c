#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Mahjong/DODARecordLogic.h"
#include "Games/Mahjong/MahjongScene.h"
#include "Games/Table/UIFXMJOver.h"
#include "Games/Table/registerTable.h"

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

// Registers a game for its kind: live table, replay and room panel. The screen is the shared one or what a
// game derives from it. The profile must outlive the data.
template <class Screen = UIFXMJ>
void registerMahjong(GlobalDataManager& data, const MahjongProfile& profile,
                     std::function<std::unique_ptr<MahjongGame>()> makeGame,
                     const std::vector<ExtraScreens>& extras = {}) {
    auto& world = World::current();
    TableParts table;
    table.buildScene = [&profile, extras](SceneObject& scene) {
        buildMahjongScene(scene, profile, [&extras](SceneObject& panel) {
            for (const auto& extra : extras) {
                extra.buildTable(panel);
            }
        });
        for (const auto& extra : extras) {
            extra.buildScene(*scene.find("UI"));
        }
    };
    table.createScreens = [&world, &profile, extras](ScriptPanel& scriptPanel) {
        world.set<UITable>(std::make_unique<Screen>(scriptPanel, profile));
        world.set<UISettlement>(std::make_unique<UIFXMJSettlement>(scriptPanel));
        world.set<UIOver>(std::make_unique<UIFXMJOver>(scriptPanel, profile));
        for (const auto& extra : extras) {
            extra.create(scriptPanel);
        }
    };
    table.dropScreens = [extras] {
        for (const auto& extra : extras) {
            extra.drop();
        }
    };
    table.live = [makeGame] { return std::make_unique<DODALogic>(makeGame()); };
    table.record = [makeGame] { return std::make_unique<DODARecordLogic>(makeGame()); };
    for (int tile = 1; tile <= profile.MAX_INDEX(); ++tile) {
        table.pieces[profile.m_cbCardDataArray[tile]] = tile;
    }
    auto& profiles = world.single<MahjongProfiles>().byKind;
    profiles[profile.kind] = &profile;
    for (const auto& [kind, players] : profile.kinds) {
        profiles[kind] = &profile;
    }
    registerTable(data, profile, table);
    registerRoomPanel(data, profile);
}

}  // namespace tables
