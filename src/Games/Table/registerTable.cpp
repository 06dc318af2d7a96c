/*
 * Turns the parts of a table into entries of the global data, one for live play and one for
 * replays. Both share scene, screens, pieces and release, and differ only in the Init that makes
 * the controller. Another overload repeats this for the kinds of a profile, and the last function
 * enters the lobby's room page.
 */
#include "Games/Table/registerTable.h"

#include <stdexcept>

#include "Common/GameKindDefine.h"
#include "Games/Table/RecordPlayer.h"
#include "Games/Table/ResultScreen.h"
#include "Games/Table/UIFXMJPanel.h"
#include "Games/Table/UITable.h"

namespace tables {

void registerTable(GlobalDataManager& data, int kind, const TableParts& table) {
    const auto game = "the game kind " + std::to_string(kind);
    if (!GetKindInfoByKindID(kind)) {
        throw std::logic_error(game + " has no row in src/Common/GameKindDefine.cpp");
    }
    if (data.gameLogics().contains(kind)) {
        throw std::logic_error(game + " is registered twice");
    }
    auto& world = World::current();
    GameEntry entry;
    entry.buildScene = table.buildScene;
    entry.createScreens = table.createScreens;
    entry.pieces = table.pieces;
    // The controller goes first, while the screens it may use still exist, then the game's own
    // screens, then the common ones in the reverse of the order in which tableOf creates them.
    entry.onRelease = [&world, drop = table.dropScreens] {
        world.drop<TableLogic>();
        drop();
        world.drop<UIOver>();
        world.drop<UISettlement>();
        world.drop<UITable>();
    };
    // The controller is in the world and knows its kind before Init runs, so Init can rely on
    // both.
    const auto open = [&world, kind](std::unique_ptr<TableLogic> made) {
        auto& opened = world.set(std::move(made));
        opened.playedKind = kind;
        opened.Init();
    };
    entry.Init = [open, make = table.live] { open(make()); };
    data.setGameLogic(kind, entry);
    entry.Init = [open, make = table.record] {
        enterRecordedRoom();
        open(make());
    };
    data.setGameLogicRecord(kind, entry);
}

void registerTable(GlobalDataManager& data, const TableProfile& profile, const TableParts& table) {
    auto kinds = profile.kinds;
    // Adds the profile's own kind if the map lacks it, so an empty map still registers one table.
    kinds.try_emplace(profile.kind);
    for (const auto& [kind, players] : kinds) {
        registerTable(data, kind, table);
    }
}

void registerRoomPanel(GlobalDataManager& data, const TableProfile& profile) {
    auto& world = World::current();
    GameEntry panel;
    panel.buildScene = [&profile](SceneObject& scene) { UIFXMJPanel::buildScene(scene, profile); };
    panel.createScreens = [&world, &profile](ScriptPanel& scriptPanel) {
        world.set(std::make_unique<UIFXMJPanel>(scriptPanel, profile)).Open();
    };
    panel.onRelease = [&world] { world.drop<UIFXMJPanel>(); };
    data.setRoomPanel(profile.kind, panel);
}

}  // namespace tables
