#pragma once

#include <array>
#include <vector>

#include "Games/HMCP/HMCPRecords.h"
#include "Games/HMCP/UIHMCP.h"
#include "Games/Table/TableLogic.h"

namespace tables::HMCP {

// What live table and replay do alike: the deal with its xi cards, draws, discards, melds, the round's end.
class HMCPTable : public TableLogic {
  public:
    static HMCPTable* getInstance() { return static_cast<HMCPTable*>(TableLogic::getInstance()); }

    // Seconds of the deal: from one card to the next, and until the xi cards are set aside.
    struct DealPace {
        double firstFive = 0;
        double others = 0;
        double xiCards = 0;
        double sorted = 0;
    };
    HMCPTable(const MahjongProfile& game, const DealPace& pace);

    int wbankerUser = INVALID_CHAIR;  // until the next round begins

    UIHMCP& screen() const { return *UIHMCP::getInstance(); }

    // What the player does; a replay takes none of it.
    virtual void OnSelectPoker(int /*place*/) {}
    virtual void OnPressCard(int /*place*/, bool /*pressed*/) {}
    virtual void sendOneCard() {}
    virtual void sendOperateCard(int /*cbOperateCode*/, int /*cbOperateCard*/) {}
    virtual void sendMaiZhuangMsg(bool /*bBuy*/) {}

    SeatWords seatInWords(int viewSeat) const override;

  protected:
    struct Seat {
        bool known = false;  // whether the hand is
        HMCPHand hand;
        std::vector<int> discards;
        std::vector<WeaveItem> melds;
        int xiCards = 0;
    };

    void InitObj() override;
    void initRoom() override;
    void endSequences() override;
    void clearTable() override;
    virtual bool knowsHand(int chair) const = 0;

    // The table of a round that begins or comes back.
    void openTable(const HMCPGameStart& start);
    // Where the deal can be bought it stops after five cards, until it is known who buys.
    void startDeal();
    void finishDeal() override;
    bool holds() const override { return dealing_; }
    // The first five lie there.
    bool awaitsBuyer() const { return buying_ && !World::current().scheduler.running(deal_); }
    virtual void offerDeal() {}
    void onBuyResult(ZOzReader& reader);
    virtual void onDealt() {}

    virtual void onGetCard(int chair, int card, int cbActionMask);
    virtual void ChuPai(int chair, int card);
    void onOperateResult(const OperateResultInfo& result);
    virtual void onTianTing(int /*chair*/, bool /*declared*/) {}
    virtual void onMeld(int /*chair*/, int /*claim*/) {}
    // Gives the chair that they went to.
    int addGangBuCards(ZOzReader& reader);
    void onGameEnd(ZOzReader& reader);

    void AddOutCards(int chair, int card);
    void RemoveOutCard(int chair);
    void ShowHuPaiAnimation(int chair);
    void AddXiPaiPokers(int chair, int number);
    void setLeftCardCount(int number);
    void showHand(int chair);
    void showTurn(int chair);
    // With the turn a chair holds one card more.
    void CalculatePlayerHandCardCount(int chair, int wCurrentUser);

    const MahjongProfile& cards;
    HMCPGameStart gameStart;
    std::array<Seat, 3> seats;  // by chair
    int currentCardUserChairId = INVALID_CHAIR;

  private:
    void dealRest();
    Coroutine Fa5PaiAnim();
    Coroutine FaLeftPaiAnim();
    Coroutine FaQuanPaiAnim();
    Coroutine showDealt(int from, int to, double pause);
    Coroutine ShowXiPaiAnim();
    Coroutine ShowSortedPoker();
    Coroutine DelayShowPaiBuDuoLe();
    Coroutine ShowGameEndAnim();
    void SetOperateCard(const OperateResultInfo& result, const HMCPMeld& look);

    const DealPace pace_;
    bool dealing_ = false;
    bool buying_ = false;
    CoroutineHandle deal_;
};

}  // namespace tables::HMCP
