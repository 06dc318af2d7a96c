#pragma once

#include "Games/HAGD/HAGDTable.h"

namespace tables {

// The live table: the server's messages, the table's return after a lost connection, and the gold rooms'
// parts.
class HAGDLogic : public HAGDTable {
  public:
    using HAGDTable::HAGDTable;

    bool isRecordMode() const override { return false; }

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void onFrameGameSceneCallback(ZOzReader& pszData) override;
    void onUserComeCallback(const User& user) override;
    void onUserStatusCallback(std::uint32_t dwUserID, int wTableID, int wChairID, int cbUserStatus) override;
    void onOpenRoomEnterCallbcak() override;
    void onOpenRoomDismissResultCallback(ZOzReader* pSocketData) override;

  protected:
    void InitObj() override;
    void leaveTurn() override;
    void recoverHand(int chair) override;
    RoomFinishData readRoomResult(ZOzReader* reader) override;

  private:
    void onGameStart(ZOzReader& reader);
    void onTribute(ZOzReader& reader);
    void onPartnerCards(ZOzReader& reader);
    void onCleanCard(ZOzReader& reader);
    void restore(const HAGDGameScene& scene);
    void noticeSitting();

    bool firstGame = true;  // the player hasn't sat here without playing
};

}  // namespace tables
