#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "Engine/World.h"
#include "Shell/PlayRecord.h"
#include "Shell/SessionCodes.h"

namespace tables {

struct User {
    std::uint32_t dwUserID = 0;
    int wTableID = 0;
    int wChairID = INVALID_CHAIR;
    std::optional<int> lastwChairID;
    int cbUserStatus = 0;
    std::string szNickName;
    int cbGender = 0;
    int wFaceID = 1;
    std::optional<std::int64_t> lScore;
    std::int64_t dwStockvalue = 0;
    int dwNowVipType = 0;
    int dwFreeType = 0;
    std::int64_t Diamond = 0;
    std::int64_t wCardTool = 0;  // when the card counter runs out, 0 for never bought

    // On a chair. An onlooker's record may name the one that he watches.
    bool sits() const { return wChairID != INVALID_CHAIR && cbUserStatus != US_LOOKON; }
};

// What the player has beside the seat: bet cards, match tickets, points.
struct UserAccount {
    std::string phone;
    int BetCardNum = 0;
    int matchTicket = 0;
    std::int64_t AllAddScore = 0;
};

class ScriptPanel;

// What a game registers for a kind: how its scene is built, which screens its panel holds, its controller's
// entry and how its single instances are dropped; and how texts call its tiles or cards.
struct GameEntry {
    std::function<void(SceneObject& scene)> buildScene;
    std::function<void(ScriptPanel& scriptPanel)> createScreens;
    std::function<void()> Init;
    std::function<void()> onRelease;
    std::map<std::string, int> pieces{};
};

// Where the player is: the users at the table, and their room.
struct Session {
    std::map<std::uint32_t, User> users;
    std::optional<RoomData> roomData;
    std::optional<GoldenServerInfo> goldenServerInfo;
    int serverType = 0;
    int gameStatus = 0;
    std::uint32_t selfUserID = 0;
};

// The session's data: the own user, the users at the table, the room, and the games by kind.
class GlobalDataManager : public Session {
  public:
    static GlobalDataManager& getInstance() { return World::current().single<GlobalDataManager>(); }

    UserAccount userAccount;

    int getSelfChair() const;
    void setSelfChair(int chair);
    const User* getSelfUser() const { return getUserByID(selfUserID); }
    std::uint32_t getSelfUserID() const { return selfUserID; }
    const User* getUserByID(std::uint32_t id) const;
    User* getUserByID(std::uint32_t id);
    User* getUserByChair(int chair);
    void addUser(const User& user) { users[user.dwUserID] = user; }

    int getGameStatus() const { return gameStatus; }
    bool isPlaying() const { return gameStatus == GS_ROUND; }
    int getOpenPlayCount() const { return roomData ? roomData->wPlayCount : 0; }
    void addOpenPlayCount(int rounds);
    void setOpenPlayCount(int rounds) { addOpenPlayCount(rounds - getOpenPlayCount()); }
    int getOpenTotalCount() const { return roomData ? roomData->wTotalPlayNum : 0; }
    int getOpenUserNum() const { return roomData ? roomData->wUserNum : 0; }
    int getOpenCardNum() const { return roomData ? roomData->wRoomCardNum : 0; }
    std::uint32_t getOpenOwnerID() const { return roomData ? roomData->nOwnerID : 0; }
    std::uint32_t getOpenGameSet() const { return roomData ? roomData->dwGameSet : 0; }
    std::uint32_t getOpenRoomSet() const { return roomData ? roomData->dwRoomSet : 0; }
    const RoomData* getCurrentRoomInfo() const { return roomData ? &*roomData : nullptr; }

    bool isOpenRoom() const { return serverType == SERVER_TYPE_ROOM; }
    // Whether the player plays in a private room, and doesn't only look on.
    bool leavesTogether() const { return isOpenRoom() && getSelfChair() != INVALID_CHAIR; }
    bool isGoldenGame() const { return serverType == SERVER_TYPE_GOLDEN; }
    bool isRankGame() const { return serverType == SERVER_TYPE_RANK || serverType == SERVER_TYPE_DDZRANK; }

    void setGameLogic(int kind, GameEntry entry) { gameLogics_[kind] = std::move(entry); }
    void setGameLogicRecord(int kind, GameEntry entry) { gameLogicRecords_[kind] = std::move(entry); }
    // The room-creation panel of a kind, made in the lobby.
    void setRoomPanel(int kind, GameEntry entry) { roomPanels_[kind] = std::move(entry); }
    const std::map<int, GameEntry>& gameLogics() const { return gameLogics_; }
    const std::map<int, GameEntry>& gameLogicRecords() const { return gameLogicRecords_; }
    const std::map<int, GameEntry>& roomPanels() const { return roomPanels_; }

    // The recorded rounds to replay, with the first one's file read already.
    std::shared_ptr<PlayRecord> getPlayRecord() const { return playRecord; }
    std::shared_ptr<PlayRecord> playRecord;
    std::uint32_t GetCurrentRecodeLeadId() const { return playRecord ? playRecord->leadUserID : 0; }

  private:
    std::map<int, GameEntry> gameLogics_;
    std::map<int, GameEntry> gameLogicRecords_;
    std::map<int, GameEntry> roomPanels_;
};

}  // namespace tables
