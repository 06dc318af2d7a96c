#pragma once

#include <vector>

namespace tables {

// Sends the game server a message whose fields are bytes. While it can't take one, nothing is sent: false.
bool sendGameMessage(int message, const std::vector<int>& bytes);

}  // namespace tables
