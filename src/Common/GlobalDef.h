#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "Shell/PlayerPrefs.h"
#include "Shell/SessionCodes.h"

namespace tables {

inline constexpr int ALL_FACE_ID = 40;
inline constexpr int OPEN_ROOM_SET_DUTCH = 0x01;  // dwRoomSet: the players share the room's cost
inline constexpr int IP_LIMIT = 0x08;             // dwGameSet
inline constexpr std::int64_t INT64_ZERO = 0;
inline constexpr std::int64_t INT64_MAX_INT32 = 2100000000;
inline constexpr auto ROOM_CARD_ID = "267";

inline constexpr int RES_VERSION = 1;
inline constexpr int VERSION_CODE = 23;
inline constexpr int PLAZA_VERSION = 1;
inline constexpr int CHANNEL_CODE = 1;
inline constexpr auto SERVER_BUNDLE_ID = "QZ0001";
inline constexpr auto ORDERNUM = SERVER_BUNDLE_ID;
inline constexpr int SERVER_PORT = 80;

// By number, from 1.
inline constexpr const char* RoomTypeEnum[] = {"", "积分赛", "连胜赛"};
inline constexpr const char* TicketSpriteEnum[] = {"", "img_contest_ticket", "btn_lobby_currency_diamond",
                                                   "btn_lobby_currency_orange", "btn_lobby_currency_card"};

// Where the services are: scheme and host, without a port or a slash at the end.
struct ServiceSettings {
    std::string SERVER_IP;
    std::string VEMO_SERVER_IP;
    std::string PAY_SERVER_IP;
    std::string CENTER_SERVER_IP;  // a whole address, path included
    std::string APPKEY;
};

// Reads lines of the form NAME=value, with the names above; other lines don't matter.
ServiceSettings parseServiceSettings(std::string_view text);
// The running World's: what the app has set there, else the environment's variables of these names.
const ServiceSettings& serviceSettings();

// Addresses on the lobby host, empty while that is not set.
std::string ASSETBUNDLE_SERVER(const ServiceSettings& settings);
std::string ROOM_URL(const ServiceSettings& settings);
std::string DOWNLOAD_SERVER_URL(const ServiceSettings& settings);

}  // namespace tables
