#include "Games/Jing/registerJing.h"

#include "Games/Jing/JingGame.h"
#include "Games/Jing/UIFXMJCardEffect.h"
#include "Games/Mahjong/registerMahjong.h"

MahjongProfile jingProfile(int kind, const std::string& title, const std::string& panelRoot) {
    enum Rule { HAVEDZD = 0x01, HaveHTYX = 0x02 };
    MahjongProfile profile;
    profile.kind = kind;
    profile.title = title;
    profile.room.root = panelRoot;
    profile.room.rules = {{"德中德", HAVEDZD}, {"回头一笑", HaveHTYX}};
    return profile;
}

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
