#pragma once

#include <map>
#include <string>
#include <vector>

namespace tables {

// What a lobby lists: groups of games by name, in display order.
struct LobbyGames {
    struct Group {
        std::string name;
        std::vector<std::string> games;
    };

    std::vector<Group> GAME_LOCATION_LIST;
    std::map<std::string, int> GAME_STATE_INFO;    // by group: 0x01 hot, 0x02 new
    std::map<std::string, std::string> GAME_INFO;  // a sentence on each game
};

// A %s stands for the task's count.
struct LobbyTask {
    std::string TaskName;
    std::string Description;  // with its colour
};

struct LobbyItem {
    std::string name;
    std::string icon;
};

// What the lobby asks of a game that answers for itself. Such a game shares no invitations.
struct LobbyOperations {
    int kind = 0;  // stands for all kinds of the game

    void ShareRoom(int kindID, int password, int dwRoomSet, int dwGameSet, int playedRound,
                   int userNum) const;
    void ShowRank(int kindID) const;
};

// The lobby of the private rooms. Tasks and items are found by their number's text, operations by the game's
// first kind.
struct RoomLobby : LobbyGames {
    std::map<int, LobbyOperations> operations;
    std::map<std::string, LobbyTask> GAME_TASK;
    std::map<std::string, LobbyItem> GAME_ITEM;
};

const RoomLobby& GameDefines();

}  // namespace tables
