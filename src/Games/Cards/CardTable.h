#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "Common/GlobalDef.h"
#include "Games/Cards/CardProfile.h"
#include "Games/Cards/OwnHand.h"
#include "Games/Table/TableLogic.h"

namespace tables {

class UICardTable;

// A play or, without cards, a pass, and who acts next.
struct OutCardInfo {
    OutCard play;
    int wOutCardUser = INVALID_CHAIR;
    int wCurrentUser = INVALID_CHAIR;
    bool bNewTurn = false;
};

// The table of every card game, live or replayed: the hands as far as they are known, plays and passes, and
// the own turn as a lead, as a follow with hints, or with nothing that beats.
class CardTable : public TableLogic {
  public:
    static CardTable* getInstance() { return static_cast<CardTable*>(TableLogic::getInstance()); }

    explicit CardTable(const CardProfile& cardProfile)
        : TableLogic(cardProfile), cards(cardProfile), rules(cardProfile.rules) {}

    const CardProfile& cards;
    CardRules rules;  // the profile's, unless the table's state decides

    std::unique_ptr<OwnHand> hand;  // once the table's objects are found
    // By seat slot.
    Slots<int> totalCardNumCached;
    Slots<Cards> mingPaiCard;  // the hands that others show
    // The play to beat; none when the own seat made the last one.
    OutCard lastOutCard;
    bool canSendCard = false;

    UICardTable& cardScreen() const;

    // Whether the cards of this chair carry the lord's mark.
    virtual bool isLord(int /*chair*/) const { return false; }
    // Whether this card stands for others.
    virtual bool isWild(int /*card*/) const { return false; }

    // Plays the raised cards. What isn't sent leaves the turn as it is.
    enum TryResult { nothingRaised, sent, againstRules, notSent };
    TryResult TryToOutCard();
    bool sendBuChuPai();
    // Raises the next hint.
    void ShowTiShiPoker();

    void checkRoundData() override;

  protected:
    void InitObj() override;
    void endSequences() override;
    void clearTable() override;

    // What the game has at its table besides, once its screen stands.
    virtual void makeParts() {}
    // Shows by what the scores are multiplied.
    virtual void UpdateRoomBeiShu(std::optional<int> /*lTotalMulti*/) {}
    virtual std::unique_ptr<OwnHand> makeHand(std::function<void()> onPick);
    bool sendOutCardMsg(const OutCard& play);
    virtual std::vector<int> outCardBytes(const OutCard& play) const;

    // Gives the own seat its cards one by one.
    void deal(const Cards& dealt);
    // What comes before the deal has ended finds the whole hand.
    void finishDeal() override;
    virtual double dealTime() const { return 0.05; }  // of one card
    virtual void onCardDealt() {}
    void setCardCount(int chair, int count);

    // The player goes on looking.
    void leaveTurn() override;

    void ChangeBGM(const std::string& newBgm);

    // A restored play has left the hands and was counted before. Without cards the turn has only begun then.
    void showOutCard(const OutCardInfo& info, bool reconnect = false);
    void onPassCard(int wPassUser, int wCurrentUser, bool bNewTurn);
    // Without a play to beat it is a lead.
    void showMyTurn(const OutCard& last);
    void waitFor(int chair);
    // Either of the two.
    void giveTurn(int chair, bool bNewTurn);
    // These cards leave the chair's hand.
    void takeFromHand(int chair, const Cards& played);

    // What a chair is known to hold; nothing while its cards are hidden.
    Cards& knownHand(int chair);
    void setHand(int chair, const Cards& held);
    // Draws a chair's known hand where it lies.
    void showHand(int chair);
    // Lays the hands open that are left at the round's end, by chair.
    template <class Seats>
    void showHandsLeft(const Seats& seats) {
        for (int chair = 0; chair < GAME_PLAYER; ++chair) {
            showHandLeft(chair, seats.at(static_cast<std::size_t>(chair)).cbHandCardData);
        }
        hand->selfPokers.clear();
        hand->showPokers(false);
    }
    // Cards have left a hand or were seen for the first time.
    virtual void countCards(const Cards& /*seen*/) {}
    // A hand and its count disagree.
    virtual void recoverHand(int /*chair*/) {}
    // A chair thinks about its play, or has played.
    virtual void showThinking(int /*chair*/, bool /*thinking*/) {}

    int random(int min, int max) const;

  private:
    Coroutine FaPaiAnim();
    void showHandLeft(int chair, Cards left);
    // Sends what ends the own turn.
    bool endTurn(int message, const std::vector<int>& bytes);
    void playCardTypeAudio(const OutCard& play, int wOutCardUser);

    Cards dealt_;
    CoroutineHandle dealing_;
    std::string lastBgm;
    std::size_t pokerResultIndex = 0;  // of the next hint
};

}  // namespace tables
