#pragma once

#include <initializer_list>

// Sends the game server a message whose fields are bytes. Without a connection nothing is sent: false.
bool sendGameMessage(int message, std::initializer_list<int> bytes);
