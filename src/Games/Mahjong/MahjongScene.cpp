#include "Games/Mahjong/MahjongScene.h"

#include <array>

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
    scene.add("AudioDictionaries").addComponent<AudioDictionaries>();
    scene.add("AudioDictionariesPTH").addComponent<AudioDictionaries>();

    scene.add("MJTai/ZhuangJia").addComponent<MahjongCentralController>();
    auto& wall = scene.add(profile.wallObject());
    wall.addComponent<CardMountainController>(profile.totalCard);
    wall.addComponent<Animation>();
    wall.SetActive(false);

    // By view seat.
    constexpr std::array hands{"UserCardController1", "OtherCards/3", "OtherCards/2", "OtherCards/1"};
    constexpr std::array seas{"DownSea", "LeftSea", "TopSea", "RightSea"};
    for (int seat = 0; seat < 4; ++seat) {
        const auto view = static_cast<std::size_t>(seat);
        scene.add(seas[view]).addComponent<MahjongSeaController>(seat);
        auto& hand = scene.add(hands[view]);
        hand.addComponent<MahjongCardController>(seat, profile.handSlots);
        hand.addComponent<Animation>();
    }
    addLabel(hidden(scene.add("MaJiang_JianTou")), "Arrow", {0, 30, 0}, "▼", 30)
        .addComponent<SwitchFontController>()
        .Switch(0);
    scene.add("hupai_01").addComponent<ParticleSystem>();
    scene.add("MJTai/Cube").addComponent<UIShaiZi>();
    scene.find("MJTai/Cube")->SetActive(false);

    auto& panel = scene.add("UI");
    UIFXMJ::buildScene(panel, profile);
    addToTable(panel);
    UIFXMJSettlement::buildScene(panel);
    UIFXMJOver::buildScene(panel, profile);
}

}  // namespace tables
