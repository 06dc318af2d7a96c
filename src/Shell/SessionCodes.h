#pragma once

#include <cstdint>

namespace tables {

// What the servers' numbers say of users, tables and rooms.

// cbUserStatus of a user.
enum UserStatus : std::uint8_t {
    US_NULL,
    US_FREE,
    US_SIT,
    US_READY,
    US_LOOKON,
    US_PLAY,
    US_PLAYING = US_PLAY,
    US_OFFLINE,
    US_FORCE_LEAVE,
    US_GAME_LIVE,
    US_QUEUE,
};

inline constexpr int GS_FREE = 0;
inline constexpr int GS_PLAYING = 100;
inline constexpr int GS_ROUND = 101;  // what these games' servers send while a round runs

inline constexpr int INVALID_CHAIR = 65535;
inline constexpr int EMPTY_TABLE = 65535;

// serverType of a kind and of a recorded round.
inline constexpr int SERVER_TYPE_GOLDEN = 2;
inline constexpr int SERVER_TYPE_RACE = 4;
inline constexpr int SERVER_TYPE_RANK = 16;
inline constexpr int SERVER_TYPE_ROOM = 128;     // paid with room cards
inline constexpr int SERVER_TYPE_DDZRANK = 256;  // card games have rank games of their own

}  // namespace tables
