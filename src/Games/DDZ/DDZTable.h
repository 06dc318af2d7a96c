#pragma once

#include <optional>

#include "Games/Cards/CardTable.h"
#include "Games/DDZ/Records.h"
#include "Games/DDZ/UIJQDDZ.h"
#include "Shell/GameMessage.h"

namespace tables::DDZ {

// What live table and replay do alike: the deal, bids, the lord, doubling, open hands, plays, the round's
// end. The messages of the one are the record items of the other.
class DDZTable : public CardTable {
  public:
    static DDZTable* getInstance() { return static_cast<DDZTable*>(TableLogic::getInstance()); }

    explicit DDZTable(const CardProfile& cardProfile);

    std::optional<int> wLordUser;  // a chair
    std::optional<int> fengDingBeiShu;

    UIJQDDZ& screen() const { return *UIJQDDZ::getInstance(); }
    bool isLord(int chair) const override { return wLordUser == chair; }

    bool sendCallLord(bool lord) { return sendGameMessage(SUB_C_USER_CALL_LORD, {lord}); }
    bool sendSnagLord(bool snag) { return sendGameMessage(SUB_C_USER_SNAG_LORD, {snag}); }
    bool sendDoubleCard(bool twice) { return sendGameMessage(SUB_C_USER_DOUBLE, {twice}); }
    // Shows the own cards for this multiple.
    bool sendMingPai(int multiple) { return sendGameMessage(SUB_C_LORD_BRIGHT_CARD, {multiple}); }

  protected:
    enum ClientMessage {
        SUB_C_USER_CALL_LORD = 2,
        SUB_C_USER_SNAG_LORD = 3,
        SUB_C_LORD_BRIGHT_CARD = 4,
        SUB_C_USER_DOUBLE = 10,
        SUB_C_RECOVER_CARD = 11,
    };
    static constexpr int dealtCards = 17;
    static constexpr int bottomCards = 3;

    // Whether the room's players can double, and are offered to open their hands.
    virtual bool offersDoubles() const = 0;

    void onBrightCard(ZOzReader& reader);
    void onCallLord(ZOzReader& reader);
    void onSnagLord(ZOzReader& reader);
    void onLordConfirmed(ZOzReader& reader);
    void onDoubleScore(ZOzReader& reader);
    void onOutCard(ZOzReader& reader);
    void onPassCard(ZOzReader& reader);
    void onGameEnd(ZOzReader& reader);

    void beginRound(const Cards& dealt, int lTotalMulti);
    void userCallLord(const BidInfo& bid);
    void userSnagLord(const BidInfo& bid);
    void askForDoubles();
    // The lord's lead, unless it has begun. It waits for the doubling no longer.
    void openPlay();
    void playCards(const OutCardInfo& info, int lTotalMulti, bool reconnect = false);
    // Without a multiple it shows the cap.
    void UpdateRoomBeiShu(std::optional<int> lTotalMulti) override;
    std::optional<int> lTotalMulti_;  // shown last

    // Opens a chair's hand to all.
    void showBrightCard(int chair, const Cards& held);
    void showFigure(int chair, const std::string& pose);

    RoomFinishData readRoomResult(ZOzReader* reader) override;
    void clearTable() override;
    void countCards(const Cards& seen) override;
    void showThinking(int chair, bool thinking) override;

  private:
    Coroutine waitForDoubles();
    Coroutine endAnim(DDZGameEndData gameEndData);

    void offerMingPai();
    void onCardDealt() override { offerMingPai(); }
    void showBid(int chair, int bid, const std::string& voice);
    void askForBid(int chair, UIJQDDZ::Bid bid);
    void takeBottomCards(const Cards& bottom);
    void lowerBottomCards();

    bool canBrightCard = false;  // the own hand lies open
    int jiabeiCount = 0;
    bool playBegun_ = false;
    Cards raised_;  // the own bottom cards, as they came
};

}  // namespace tables::DDZ
