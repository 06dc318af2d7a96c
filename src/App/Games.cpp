#include "App/Games.h"

#include <vector>

#include "Shell/GlobalDataManager.h"

void registerGames(GlobalDataManager& data) {
    const std::vector<void (*)(GlobalDataManager&)> games = {};
    for (const auto registerGame : games) {
        registerGame(data);
    }
}
