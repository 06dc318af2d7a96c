#include "App/Games.h"

#include <vector>

#include "Games/DODA/DODA.h"
#include "Games/GCMJ/GCMJ.h"
#include "Shell/GlobalDataManager.h"

void registerGames(GlobalDataManager& data) {
    const std::vector<void (*)(GlobalDataManager&)> games = {registerDODA, registerGCMJ};
    for (const auto registerGame : games) {
        registerGame(data);
    }
}
