/*
 * Registers a game built wholly from the shared jing parts, with one profile setting changed for
 * open-room invitations.
 */
#include "Games/GCMJ/GCMJ.h"

#include "Common/GameKindDefine.h"
#include "Games/Jing/registerJing.h"

namespace tables::GCMJ {

void registerGame(GlobalDataManager& data) {
    static const auto profile = [] {
        auto own = jingProfile(GCMJ_GAME_KIND_ID, "Create_GCMJ");
        own.invitesInOpenRoomOnly = false;
        return own;
    }();
    registerJing(data, profile);
}

}  // namespace tables::GCMJ
