#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Engine/Scene.h"
#include "Shell/GoldCallbacks.h"
#include "Shell/ZOzReader.h"

namespace tables {

struct User;

// The distance data of a pair of seats.
struct GPSInfo {
    int wChairID_1 = 0;
    int wChairID_2 = 0;
    double distance = 0;
};

// What the shell calls on the game at the table. A reader stands at the start of the message's body.
class GameLogic {
  public:
    virtual ~GameLogic() = default;

    // Whether a round runs.
    virtual bool isGaming() const { return false; }

    virtual void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) = 0;
    virtual void onFrameGameSceneCallback(ZOzReader&) {}
    virtual void onUserComeCallback(const User&) {}
    virtual void onUserStatusCallback(std::uint32_t /*dwUserID*/, int /*wTableID*/, int /*wChairID*/,
                                      int /*cbUserStatus*/) {}
    virtual void onUserScoreCallback(std::uint32_t /*dwUserID*/) {}
    // Shows all that the player can ask for now: to get ready, a chair, another table.
    virtual void offer() {}
    virtual void onOpenRoomEnterCallbcak() {}
    virtual void onOpenRoomFinishCallback(ZOzReader&) {}
    // Without a reader the dismissal brings no result.
    virtual void onOpenRoomDismissResultCallback(ZOzReader*) {}
    virtual void onFrameUserChatCallback(std::uint32_t /*crFontColor*/, std::uint32_t /*dwSendUserID*/,
                                         const std::string& /*szChatMessage*/) {}
    virtual void onFrameUserVoiceCallback(std::uint32_t /*dwUserID*/, const std::string& /*szVoiceUrl*/) {}
    virtual void onUserGPSInfoCallback(std::vector<GPSInfo>) {}
    // Calls whatever at the table takes the callbacks of the gold rooms.
    virtual void onGoldRoom(const std::function<void(GoldCallbacks&)>&) {}
};

// What the tile-input router calls. A touched hand tile is named by its slot, from 1. Every touch is told as
// it goes on, so that the game knows whether it counts (`Touch`).
class MahjongInput {
  public:
    virtual ~MahjongInput() = default;

    virtual void OnMahjongPress(int /*slot*/, bool /*pressed*/) {}
    virtual void OnMahjongClick(int /*slot*/) {}
    virtual void OnMahjongDoubleClick(int /*slot*/) {}
    virtual void onUIControlCallback(int /*typeName*/, int /*cardData*/ = 0, int /*operaterType*/ = 0) {}
    // Offers the operation again that a closed chooser left unanswered.
    virtual void offerAgain() {}
    // Shows what the hand waits for, while the hint button is held.
    virtual void ShowTingData() {}
};

}  // namespace tables
