#pragma once

#include "Games/Mahjong/MahjongProfile.h"
#include "Shell/GlobalDataManager.h"

// Registers a game with jing tiles, which is its profile and no more. The profile must outlive the data.
// recordNamesMaker: a replay names the maker of a concealed kong in the line of those who pay for it.
void registerJing(GlobalDataManager& data, const MahjongProfile& profile, bool recordNamesMaker = false);
