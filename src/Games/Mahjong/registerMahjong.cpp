/*
 * Makes a mahjong game available at the shared table. It gathers scene builders, screens, live and
 * replay logic and the tile codes in one TableParts, notes the profile under its kinds, and hands
 * the parts to registerTable. The callbacks keep a reference to the profile but copies of the
 * extras.
 */
#include "Games/Mahjong/registerMahjong.h"

#include "Games/Mahjong/DODARecordLogic.h"
#include "Games/Mahjong/MahjongScene.h"
#include "Games/Mahjong/UIFXMJ.h"
#include "Games/Table/UIFXMJOver.h"
#include "Games/Table/UIFXMJSettlement.h"
#include "Games/Table/registerTable.h"

namespace tables {

void registerMahjongTable(GlobalDataManager& data, const MahjongProfile& profile,
                          const std::function<std::unique_ptr<MahjongGame>()>& makeGame,
                          const std::vector<ExtraScreens>& extras) {
    auto& world = World::current();
    TableParts table;
    // extras is copied because the caller's list may be a default argument that ends with the
    // call.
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
        // Set under the shared base type; UIFXMJ::getInstance() casts back from it.
        world.set<UITable>(std::make_unique<UIFXMJ>(scriptPanel, profile));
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
    // makeGame runs anew for each logic, so no two share a game object.
    table.live = [makeGame] { return std::make_unique<DODALogic>(makeGame()); };
    table.record = [makeGame] { return std::make_unique<DODARecordLogic>(makeGame()); };
    // Turns the profile's array around, from card code to tile index; index 0 is left out.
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
