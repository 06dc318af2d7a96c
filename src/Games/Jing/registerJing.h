#pragma once

#include <string>

#include "Games/Mahjong/MahjongProfile.h"
#include "Shell/GlobalDataManager.h"

// The profile of a game with jing tiles: only its kind, the title of its rooms and its creation panel's root
// differ.
MahjongProfile jingProfile(int kind, const std::string& title, const std::string& panelRoot);

// Registers a game with jing tiles, which is its profile and no more. The profile must outlive the data.
// recordNamesMaker: a replay names the maker of a concealed kong in the line of those who pay for it.
void registerJing(GlobalDataManager& data, const MahjongProfile& profile, bool recordNamesMaker = false);
