#pragma once

#include "Common/GameDefines.h"

// The lobby of the gold-coin rooms.
const LobbyGames& GoldenGameDefine();
