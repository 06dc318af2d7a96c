#pragma once

#include <optional>
#include <vector>

#include "Games/HMCP/HMCPTable.h"
#include "Games/Mahjong/MahjongMessage.h"

namespace tables::HMCP {

// The live table: the server's messages, the own hand and its claims, and the table's return after a lost
// connection.
class HMCPLogic : public HMCPTable {
  public:
    explicit HMCPLogic(const MahjongProfile& game);

    void OnSelectPoker(int place) override;
    void OnPressCard(int place, bool pressed) override;
    void sendOneCard() override;
    void onUIControlCallback(int typeName, int cardData, int claims) override;
    void sendOperateCard(int cbOperateCode, int cbOperateCard) override;
    void offerAgain() override { showOffer(); }
    void sendMaiZhuangMsg(bool bBuy) override;

  protected:
    bool knowsHand(int chair) const override { return isSeat(chair) && chair == ownChair(); }
    void restore(ZOzReader& pszData) override;
    void endSequences() override;
    void clearTable() override;
    void leaveTurn() override;
    void offerDeal() override;
    void onDealt() override;
    void onGetCard(int chair, int card, int cbActionMask) override;
    void ChuPai(int chair, int card) override;
    void onTianTing(int chair, bool declared) override;
    void onMeld(int chair, int claim) override;

  private:
    static constexpr int SUB_C_BUYZHUANG_CARD = 5;

    void onGameStart(ZOzReader& reader);
    void onUserOutCard(ZOzReader& reader);
    void onSendCard(ZOzReader& reader);
    void onOperateNotify(ZOzReader& reader);
    void onUserOperated(ZOzReader& reader);
    void onWaitOutPai(ZOzReader& reader);
    void onGangPaiInfo(ZOzReader& reader);
    void onGangBuCard(ZOzReader& reader);
    void onBuyZhuang(ZOzReader& reader);
    void onBought(ZOzReader& reader);
    void onMoXiPai(ZOzReader& reader);

    void restoreTurn(const HMCPGameScene& scene);

    bool isOwn(int chair) const { return isSeat(chair) && seats[chair].known; }
    // Empty for who only looks on.
    HMCPHand ownHand() const;
    int selectedPoker() const { return selectedIndex ? ownHand()[selectedIndex] : 0; }
    // A xi card is the server's to replace.
    bool mayPlaySelected() const {
        return !discardsDraw && selectedPoker() != 0 && selectedPoker() != xiCard;
    }
    bool maySend() const;
    bool sendOutCardMsg(int card);
    void takeTurn(int chair);
    // After every change of the turn, the offer or the hand.
    void checkChuPai();
    void lowerPoker();

    void onHandleOperate(const Operation& offer);
    void showOffer();
    void dropOffer();
    void choseGang(int claims);
    std::vector<HMCPGang> gangOptions(int claims) const;
    void startTianTing();
    Coroutine TianTingSendCard();

    std::optional<Operation> Operater;     // the pending offer
    std::optional<Operation> jiangBuInfo;  // a meld of two jiang cards that is part of it
    std::vector<HMCPGang> gangPai;
    bool canSendCard = false;
    bool isTianTing = false;
    bool discardsDraw = false;  // a card drawn since then goes by itself
    bool hasMaiZhuang = false;  // the deal is offered, from the first notice on
    int selectedIndex = 0;      // the raised card's place
    std::optional<double> pressPositionY;
    CoroutineHandle tianTing_;
};

}  // namespace tables::HMCP
