/*
 * Fills in the profile shared by the jing games, including the two room rules, whose values are
 * separate bits and can be combined.
 */
#include "Games/Jing/registerJing.h"

namespace tables {

MahjongProfile jingProfile(int kind, const std::string& panelRoot) {
    enum Rule { HAVEDZD = 0x01, HaveHTYX = 0x02 };
    MahjongProfile profile;
    profile.kind = kind;
    profile.room.root = panelRoot;
    profile.recordHands = 4;
    profile.wildCorner = 2;
    profile.room.rules = {{"德中德", HAVEDZD}, {"回头一笑", HaveHTYX}};
    return profile;
}

}  // namespace tables
