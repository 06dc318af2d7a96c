#pragma once

#include <string>

#include "Games/Jing/JingGame.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables {

// The profile of a game with jing tiles: only its kind and its creation panel's root differ.
MahjongProfile jingProfile(int kind, const std::string& panelRoot);

// Registers a game with jing tiles, which can be its profile and no more. The profile must outlive the data.
template <class Game = JingGame>
void registerJing(GlobalDataManager& data, const MahjongProfile& profile,
                  std::vector<ExtraScreens> extras = {}) {
    extras.push_back(extraScreen<UIFXMJCardEffect>());
    registerMahjong<Game>(data, profile, extras);
}

}  // namespace tables
