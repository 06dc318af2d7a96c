#include "Games/DODA/DODA.h"

#include "Common/GameKindDefine.h"
#include "Games/Jing/registerJing.h"

void registerDODA(GlobalDataManager& data) {
    static const auto profile = jingProfile(DODA_GAME_KIND_ID, "deva", "Create_DODA");
    registerJing(data, profile, true);
}
