#include "Games/DODA/DODA.h"

#include "Common/GameKindDefine.h"
#include "Games/Jing/registerJing.h"

namespace {

MahjongProfile makeProfile() {
    enum Rule { HAVEDZD = 0x01, HaveHTYX = 0x02 };
    MahjongProfile profile;
    profile.kind = DODA_GAME_KIND_ID;
    profile.title = "deva";
    profile.room.root = "Create_DODA";
    profile.room.rules = {{"德中德", HAVEDZD}, {"回头一笑", HaveHTYX}};
    return profile;
}

}  // namespace

void registerDODA(GlobalDataManager& data) {
    static const MahjongProfile profile = makeProfile();
    registerJing(data, profile, true);
}
