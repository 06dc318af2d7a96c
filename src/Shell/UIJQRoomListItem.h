#pragma once

#include <string>
#include <vector>

#include "Engine/World.h"

namespace tables {

// The rooms that the lobby lists: the one that the player has entered last, until it is dismissed.
struct UIJQRoomListItem {
    struct Room {
        std::string date;  // when it was entered
    };

    static UIJQRoomListItem& getInstance() { return World::current().single<UIJQRoomListItem>(); }

    std::vector<Room> roomList;
};

}  // namespace tables
