#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "Games/Table/TableLogic.h"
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

void registerTable(GlobalDataManager& data, int kind, const TableParts& table);
// For every kind of the game.
void registerTable(GlobalDataManager& data, const TableProfile& profile, const TableParts& table);

// The lobby's page that opens a room of the profile's kind. The profile must outlive the data.
void registerRoomPanel(GlobalDataManager& data, const TableProfile& profile);

}  // namespace tables
