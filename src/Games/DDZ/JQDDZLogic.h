#pragma once

#include "Games/DDZ/DDZParts.h"
#include "Games/DDZ/DDZTable.h"

namespace tables::DDZ {

// The live table: the server's messages, the table's return after a lost connection, and the gold rooms'
// parts.
class JQDDZLogic : public DDZTable {
  public:
    explicit JQDDZLogic(const CardProfile& cardProfile);

  protected:
    void makeParts() override { addParts(*this, screen(), playedKind); }
    void initRoom() override;
    bool offersDoubles() const override { return true; }
    double dealTime() const override { return 0.2; }
    void recoverHand(int chair) override { sendGameMessage(SUB_C_RECOVER_CARD, {chair}); }
    void restore(ZOzReader& pszData) override;
    void leaveTurn() override;

  private:
    void onSendCard(ZOzReader& reader);
    void onGameStart(ZOzReader& reader);
    void onRecoverCard(ZOzReader& reader);
    void restoreSeat(int chair, const GameScene::Seat& seat);
    void restorePhase(const GameScene& scene, bool asked);
};

}  // namespace tables::DDZ
