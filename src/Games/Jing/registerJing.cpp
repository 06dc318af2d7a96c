#include "Games/Jing/registerJing.h"

#include "Games/Jing/JingGame.h"
#include "Games/Jing/UIFXMJCardEffect.h"
#include "Games/Mahjong/registerMahjong.h"

void registerJing(GlobalDataManager& data, const MahjongProfile& profile, bool recordNamesMaker) {
    const ExtraScreens overlay{
        .buildScene = UIFXMJCardEffect::buildScene,
        .create = [](ScriptPanel& panel) { World::current().set(std::make_unique<UIFXMJCardEffect>(panel)); },
        .drop = [] { World::current().drop<UIFXMJCardEffect>(); }};
    registerMahjong(
        data, profile,
        [&profile, recordNamesMaker] { return std::make_unique<JingGame>(profile, recordNamesMaker); },
        overlay);
}
