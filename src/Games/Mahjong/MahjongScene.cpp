/*
 * Builds the objects of a mahjong table's scene and hangs the components on them.
 * MahjongTable::InitObj and initRoom look these components up again by the same names and profile,
 * so the scene must be built before the table starts.
 */
#include "Games/Mahjong/MahjongScene.h"

#include "Games/Mahjong/UIFXMJ.h"
#include "Games/Table/SceneParts.h"
#include "Games/Table/UIFXMJOver.h"
#include "Games/Table/UIFXMJSettlement.h"
#include "Shell/Table/CardMountainController.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongCentralController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Widgets/UIShaiZi.h"

namespace tables {

void buildMahjongScene(SceneObject& scene, const MahjongProfile& profile,
                       const std::function<void(SceneObject& panel)>& addToTable) {
    scene.add(AudioDictionaries::local).addComponent<AudioDictionaries>();
    scene.add(AudioDictionaries::mandarin).addComponent<AudioDictionaries>();

    scene.add(MahjongCentralController::sceneObject).addComponent<MahjongCentralController>();
    auto& wall = scene.add(profile.wallObject());
    wall.addComponent<CardMountainController>(profile.totalCard);
    wall.addComponent<Animation>();
    // Off until initRoom has found the wall's components and switches the object on.
    wall.SetActive(false);

    for (int viewSeat = 0; viewSeat < 4; ++viewSeat) {
        // MahjongObjects lists hands and discard areas in the same order, index 0 being the bottom
        // seat in both. Reordering just one list would part a hand from its discards.
        const auto object = static_cast<std::size_t>(viewSeat);
        scene.add(MahjongObjects::seas[object]).addComponent<MahjongSeaController>(viewSeat);
        auto& hand = scene.add(MahjongObjects::hands[object]);
        hand.addComponent<MahjongCardController>(viewSeat, profile.handSlots);
        hand.addComponent<Animation>();
    }
    addLabel(hidden(scene.add(MahjongObjects::lastDiscard)), "Arrow", {0, 30, 0}, "▼", 30)
        .addComponent<SwitchFontController>()
        .Switch(0);
    scene.add(MahjongObjects::win).addComponent<ParticleSystem>();
    scene.add(MahjongObjects::dice).addComponent<UIShaiZi>();
    // The dice are found by name while inactive; a round shows them through showDice.
    scene.find(MahjongObjects::dice)->SetActive(false);

    auto& panel = scene.add("UI");
    UIFXMJ::buildScene(panel, profile);
    addToTable(panel);
    UIFXMJSettlement::buildScene(panel);
    UIFXMJOver::buildScene(panel, profile);
}

}  // namespace tables
