#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <type_traits>

#include "Games/Table/ResultScreen.h"
#include "Games/Table/TableLogic.h"
#include "Games/Table/UITable.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// What a game's table is made of: its scene, its screens (UITable, UISettlement, UIOver and the game's own),
// and who controls it live and in a replay.
struct TableParts {
    std::function<void(SceneObject& scene)> buildScene;
    std::function<void(ScriptPanel& scriptPanel)> createScreens;
    std::function<std::unique_ptr<TableLogic>()> live;
    std::function<std::unique_ptr<TableLogic>()> record;
    std::map<std::string, int> pieces{};        // its tiles or cards by name
    std::function<void()> dropScreens = [] {};  // those that not every table has
};

// The table of a game with screens of its own. buildParts adds what lies below the results. The summary may
// be the common one, which takes the profile.
template <class Screen, class Settlement, class Over, class Live, class Record, class Profile>
TableParts tableOf(const Profile& profile, std::function<void(SceneObject& panel)> buildParts) {
    return {.buildScene =
                [&profile, buildParts](SceneObject& scene) {
                    scene.add(AudioDictionaries::local).addComponent<AudioDictionaries>();
                    auto& panel = scene.add("UI");
                    Screen::buildScene(panel, profile);
                    buildParts(panel);
                    Settlement::buildScene(panel);
                    if constexpr (requires { Over::buildScene(panel, profile); }) {
                        Over::buildScene(panel, profile);
                    } else {
                        Over::buildScene(panel);
                    }
                },
            .createScreens =
                [&profile](ScriptPanel& scriptPanel) {
                    auto& world = World::current();
                    world.set<UITable>(std::make_unique<Screen>(scriptPanel, profile));
                    world.set<UISettlement>(std::make_unique<Settlement>(scriptPanel));
                    if constexpr (std::is_constructible_v<Over, ScriptPanel&, const Profile&>) {
                        world.set<UIOver>(std::make_unique<Over>(scriptPanel, profile));
                    } else {
                        world.set<UIOver>(std::make_unique<Over>(scriptPanel));
                    }
                },
            .live = [&profile] { return std::make_unique<Live>(profile); },
            .record = [&profile] { return std::make_unique<Record>(profile); }};
}

void registerTable(GlobalDataManager& data, int kind, const TableParts& table);
// For every kind of the game.
void registerTable(GlobalDataManager& data, const TableProfile& profile, const TableParts& table);

// The lobby's page that opens a room of the profile's kind. The profile must outlive the data.
void registerRoomPanel(GlobalDataManager& data, const TableProfile& profile);

}  // namespace tables
