#pragma once

#include "Common/GameDefines.h"

namespace tables {

// The lobby of the gold-coin rooms.
const LobbyGames& GoldenGameDefine();

}  // namespace tables
