#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Games/Cards/CardProfile.h"
#include "Games/Table/UITable.h"
#include "Shell/Table/PokerCard.h"

namespace tables {

class CardTable;

// The screen of a card table: on the shared frame the own hand, played and open cards, card counts, the marks
// of what a seat did, the buttons of the own turn and all countdowns.
class UICardTable : public UITable {
  public:
    static constexpr int sendCardCountdownTime = 20;

    static UICardTable* getInstance() { return static_cast<UICardTable*>(UITable::getInstance()); }

    static void buildScene(SceneObject& panel, const CardProfile& profile);

    UICardTable(ScriptPanel& scriptPanel, const CardProfile& profile);

    Slots<Ref<PokerCard>> selfPokerUI;  // the places of a hand in one row

    // The other players' seats.
    void SetPlayerIconVisiable(bool visible);

    // Cards; an empty list clears the place.
    void showOutPokers(int slot, const Cards& pokers, bool isLord) {
        showCards("_Card2", slot, pokers, isLord);
    }
    void showMingPai(int slot, const Cards& pokers, bool isLord) {
        showCards("_Card_mingpai", slot, pokers, isLord);
    }
    void ShowCardObj(int slot, bool visible);
    // Warns of the last cards.
    void ShowCardNum(int slot, int count);
    void PlayCardTypeAnim(int cbCardType, int slot);

    // The profile's marks follow.
    enum SeatText { noText, passText };
    void ShowUIText(int slot, int state);
    void ClearUIText();

    // The own turn: to beat a play, to lead, or with nothing that beats.
    void ShowSendCardButton();
    void ShowSendCardButton1();
    void ShowYaoBuQiButton();
    virtual void ShowBuFuHeGuiZei(bool visible) { show("BuFuHeGuiZe", visible); }
    void HideAllButton();

    // Counts down at another seat.
    void UserStartCountdown(int slot, int seconds);
    void StopAndHideAllCountdown();
    // Nobody's answer is waited for: no buttons, no countdowns.
    void StopWaiting();

    virtual void ResetAll();

    void hideLiveControls() override;
    // Beside the hand and the settlement.
    void placeReplayMenu() override;

  protected:
    // Buttons that are offered together, at the place of their countdown. What happens when that ends is what
    // a player who doesn't answer does; without it the buttons stay.
    struct ButtonSet {
        std::vector<std::string> buttons;
        std::string countdown;
        int seconds = 0;
        std::function<void()> onEnd;
    };
    // In place of all others.
    void ShowButtons(const ButtonSet& set);
    // Cards of a seat in the group of this name.
    void showCards(const char* group, int slot, const Cards& pokers, bool isLord);

    // Where nobody chooses a seat, props are thrown in gold rooms only.
    void OnChoseChair(int slot) override;
    CardTable& table() const;

  private:
    // One at every seat.
    struct Countdown {
        Ref<SceneObject> object;
        CoroutineHandle running;
    };

    void startCountdown(int slot, const Ref<SceneObject>& object, int seconds, std::function<void()> onEnd);
    void stopCountdown(int slot);
    Coroutine CountdownAnim(Ref<Label> text, int seconds, std::function<void()> onEnd);
    void ShowWaring(int slot, bool visible);
    void OnClickChuPaiButton();
    void OnClickBuChuButton();

    const CardProfile& profile_;
    Slots<Countdown> countdowns_;
    std::vector<std::string> buttons_;  // those that are shown
    bool watched_ = false;              // a replay's buttons and countdowns only show
};

}  // namespace tables
