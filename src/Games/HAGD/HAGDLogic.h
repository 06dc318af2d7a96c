#pragma once

#include "Games/HAGD/HAGDParts.h"
#include "Games/HAGD/HAGDTable.h"

namespace tables::HAGD {

// The live table: the server's messages, the table's return after a lost connection, and the gold rooms'
// parts.
class HAGDLogic : public HAGDTable {
  public:
    explicit HAGDLogic(const CardProfile& cardProfile);

    void onUserComeCallback(const User& user) override;
    void onUserStatusCallback(std::uint32_t dwUserID, int wTableID, int wChairID, int cbUserStatus) override;

  protected:
    void makeParts() override { addHAGDParts(*this, screen()); }
    void restore(ZOzReader& pszData) override;
    void leaveTurn() override;
    void recoverHand(int chair) override;
    RoomFinishData readRoomResult(ZOzReader* reader) override;

  private:
    void onGameStart(ZOzReader& reader);
    void onTribute(ZOzReader& reader);
    void onPartnerCards(ZOzReader& reader);
    void showPartner(const Cards& held);
    void onCleanCard(ZOzReader& reader);
    bool goesOn(const HAGDGameScene& scene) const;
    void restoreTribute(UIHAGD::Tribute tribute, Cards held);
    void noticeSitting();

    bool firstGame = true;  // the player hasn't sat here without playing
};

}  // namespace tables::HAGD
