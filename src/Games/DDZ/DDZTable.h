#pragma once

#include <optional>

#include "Games/Cards/CardTable.h"
#include "Games/DDZ/Records.h"

class UIJQDDZ;

// What live table and replay do alike: the deal, bids, the lord, doubling, open hands, plays, the round's
// end. The messages of the one are the record items of the other.
class DDZTable : public CardTable {
  public:
    static DDZTable* getInstance() { return static_cast<DDZTable*>(TableLogic::getInstance()); }

    explicit DDZTable(const CardProfile& cardProfile);

    std::optional<int> wLordUser;  // a chair
    std::optional<int> fengDingBeiShu;
    std::optional<GameEndData> gameEndData;

    UIJQDDZ& screen() const;
    bool isLord(int chair) const override { return wLordUser == chair; }

    bool sendCallLord(bool lord) { return send(SUB_C_USER_CALL_LORD, {lord}); }
    bool sendSnagLord(bool snag) { return send(SUB_C_USER_SNAG_LORD, {snag}); }
    bool sendDoubleCard(bool twice) { return send(SUB_C_USER_DOUBLE, {twice}); }
    // Shows the own cards for this multiple.
    bool sendMingPai(int multiple) { return send(SUB_C_LORD_BRIGHT_CARD, {multiple}); }

    void ResetAll() override;
    bool settlementShown() const override;
    void closeSettlement() override;
    void fillSummary(const RoomFinishData& roomFinishData) override;
    void openSummary() override;

  protected:
    enum ClientMessage {
        SUB_C_USER_CALL_LORD = 2,
        SUB_C_USER_SNAG_LORD = 3,
        SUB_C_LORD_BRIGHT_CARD = 4,
        SUB_C_USER_DOUBLE = 10,
        SUB_C_RECOVER_CARD = 11,
    };

    // Whether the room's players can double, and are offered to open their hands.
    virtual bool offersDoubles() const = 0;
    virtual double dealTime() const = 0;  // of one card

    void onBrightCard(ZOzReader& reader);
    void onCallLord(ZOzReader& reader);
    void onSnagLord(ZOzReader& reader);
    void onLordConfirmed(ZOzReader& reader);
    void onDoubleScore(ZOzReader& reader);
    void onOutCard(ZOzReader& reader);
    void onPassCard(ZOzReader& reader);
    void onGameEnd(ZOzReader& reader);

    void beginRound(const Cards& dealt, int lTotalMulti);
    void userCallLord(bool called, int wCallLordUser, int wCurrentUser, int lTotalMulti);
    void userSnagLord(bool snatched, int wSnagLordUser, int wCurrentUser, int lTotalMulti);
    // The lord's lead, once the doubling is over. The first play ends a doubling that still runs.
    void openPlay();
    // Without a multiple it shows the cap.
    void UpdateRoomBeiShu(std::optional<int> lTotalMulti);
    void ChangeBGM(const std::string& newBgm);

    Coroutine FaPaiAnim(Cards dealt);
    Coroutine waitForDoubles();
    Coroutine endAnim();

    void countCards(const Cards& seen) override;
    void showThinking(int chair, bool thinking) override;

  private:
    void showFigure(int chair, const std::string& pose);

    bool canBrightCard = false;  // the own hand lies open
    int jiabeiCount = 0;
    CoroutineHandle doubling_;
    std::string lastBgm;
};
