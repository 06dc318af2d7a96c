#include "Games/Table/registerTable.h"

#include "Games/Table/RecordPlayer.h"
#include "Games/Table/UIFXMJPanel.h"

namespace tables {

void registerTable(GlobalDataManager& data, int kind, const TableParts& table) {
    auto& world = World::current();
    GameEntry entry;
    entry.buildScene = table.buildScene;
    entry.createScreens = table.createScreens;
    entry.pieces = table.pieces;
    entry.onRelease = [&world, drop = table.dropScreens] {
        world.drop<TableLogic>();
        drop();
    };
    entry.Init = [&world, make = table.live] { world.set(make()).Init(); };
    data.setGameLogic(kind, entry);
    entry.Init = [&world, make = table.record] {
        enterRecordedRoom();
        world.set(make()).Init();
    };
    data.setGameLogicRecord(kind, entry);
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
