#pragma once

#include <functional>
#include <memory>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Mahjong/DODARecordLogic.h"
#include "Games/Mahjong/MahjongScene.h"
#include "Games/Table/UIFXMJOver.h"
#include "Games/Table/UIFXMJPanel.h"

// What a game adds to the screens of every mahjong table, or takes from their scene.
struct ExtraScreens {
    std::function<void(SceneObject& panel)> buildScene = [](SceneObject&) {};
    std::function<void(ScriptPanel& scriptPanel)> create = [](ScriptPanel&) {};
    std::function<void()> drop = [] {};
};

// Registers a game for its kind: live table, replay and room panel. Live and Record are the shared
// controllers or what a game derives from them. The profile must outlive the data.
template <class Live = DODALogic, class Record = DODARecordLogic>
void registerMahjong(GlobalDataManager& data, const MahjongProfile& profile,
                     std::function<std::unique_ptr<MahjongGame>()> makeGame, const ExtraScreens& extra = {}) {
    auto& world = World::current();
    GameEntry table;
    table.buildScene = [&profile, extra](SceneObject& scene) {
        buildMahjongScene(scene, profile);
        extra.buildScene(*scene.find("UI"));
    };
    table.createScreens = [&world, &profile, extra](ScriptPanel& scriptPanel) {
        world.set<UITable>(std::make_unique<UIFXMJ>(scriptPanel, profile));
        world.set(std::make_unique<UIFXMJSettlement>(scriptPanel));
        world.set(std::make_unique<UIFXMJOver>(scriptPanel));
        extra.create(scriptPanel);
    };
    table.onRelease = [&world, extra] {
        world.drop<TableLogic>();
        extra.drop();
        world.drop<UIFXMJOver>();
        world.drop<UIFXMJSettlement>();
        world.drop<UITable>();
    };
    table.Init = [&world, makeGame] { world.set<TableLogic>(std::make_unique<Live>(makeGame())).Init(); };
    data.setGameLogic(profile.kind, table);
    table.Init = [&world, makeGame] { world.set<TableLogic>(std::make_unique<Record>(makeGame())).Init(); };
    data.setGameLogicRecord(profile.kind, table);

    GameEntry panel;
    panel.buildScene = [&profile](SceneObject& scene) { UIFXMJPanel::buildScene(scene, profile); };
    panel.createScreens = [&world, &profile](ScriptPanel& scriptPanel) {
        world.set(std::make_unique<UIFXMJPanel>(scriptPanel, profile)).Open();
    };
    panel.onRelease = [&world] { world.drop<UIFXMJPanel>(); };
    data.setRoomPanel(profile.kind, panel);
}
