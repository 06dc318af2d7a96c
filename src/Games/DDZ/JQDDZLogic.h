#pragma once

#include "Games/DDZ/DDZTable.h"

namespace tables {

// The live table: the server's messages, the table's return after a lost connection, and the gold rooms'
// parts.
class JQDDZLogic : public DDZTable {
  public:
    // The kinds of the gold rooms share one profile.
    using DDZTable::DDZTable;

    bool isRecordMode() const override { return false; }

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void onFrameGameSceneCallback(ZOzReader& pszData) override;
    void onUserComeCallback(const User& user) override;
    void onUserStatusCallback(std::uint32_t dwUserID, int wTableID, int wChairID, int cbUserStatus) override;
    void onOpenRoomDismissResultCallback(ZOzReader* pSocketData) override;

  protected:
    void InitObj() override;
    void initRoom() override;
    bool offersDoubles() const override { return true; }
    double dealTime() const override { return 0.2; }
    void recoverHand(int chair) override { sendGameMessage(SUB_C_RECOVER_CARD, {chair}); }

    void leaveTurn() override;

  private:
    void onSendCard(ZOzReader& reader);
    void onGameStart(ZOzReader& reader);
    void onRecoverCard(ZOzReader& reader);
    void restore(const GameScene& scene);
    void restoreSeat(int chair, const GameScene::Seat& seat);
    void restorePhase(const GameScene& scene);
};

}  // namespace tables
