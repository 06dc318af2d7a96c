/*
 * Starts the layer and hands the session's data to the registering function of each listed game.
 */
#include "App/Games.h"

#include <vector>

#include "Common/StartInit.h"
#include "End/GPSController.h"
#include "Games/AHHFMJ/AHHFMJ.h"
#include "Games/CCMJ/CCMJ.h"
#include "Games/CSMJ/CSMJ.h"
#include "Games/DDZ/DDZ.h"
#include "Games/DODA/DODA.h"
#include "Games/DOVO/DOVO.h"
#include "Games/ERQSMJ/ERQSMJ.h"
#include "Games/FZMJ/FZMJ.h"
#include "Games/GAQHMJ/GAQHMJ.h"
#include "Games/GCMJ/GCMJ.h"
#include "Games/GDJPH/GDJPH.h"
#include "Games/GDTDH/GDTDH.h"
#include "Games/GYZJMJ/GYZJMJ.h"
#include "Games/HAGD/HAGD.h"
#include "Games/HBMJ/HBMJ.h"
#include "Games/HEBMJ/HEBMJ.h"
#include "Games/HMCP/HMCP.h"
#include "Shell/GlobalDataManager.h"

namespace tables {

void startLayer() {
    // StartInit runs before the games register. The controller is asked for last and the result
    // dropped, so the call counts only for what it sets off.
    StartInit();
    registerGames(GlobalDataManager::getInstance());
    GPSController::getInstance();
}

void registerGames(GlobalDataManager& data) {
    // Games register in this order, all through the same signature. A new game needs its include
    // above and an entry here, or this function passes it by.
    const std::vector<void (*)(GlobalDataManager&)> games = {
        DODA::registerGame,   GCMJ::registerGame,   GAQHMJ::registerGame, GDTDH::registerGame,
        GDJPH::registerGame,  DOVO::registerGame,   ERQSMJ::registerGame, FZMJ::registerGame,
        GYZJMJ::registerGame, AHHFMJ::registerGame, HEBMJ::registerGame,  HBMJ::registerGame,
        CCMJ::registerGame,   CSMJ::registerGame,   DDZ::registerGame,    HMCP::registerGame,
        HAGD::registerGame};
    for (const auto registerGame : games) {
        registerGame(data);
    }
}

}  // namespace tables
