#pragma once

#include <optional>

#include "Games/Cards/UICardTable.h"
#include "Shell/Table/SpineAnimController.h"

namespace tables::DDZ {

// The Dou Di Zhu screen: on the card table's screen the bids, the bottom cards, doubled and open hands, the
// multiple, the players' figures and the effects of a round's end.
class UIJQDDZ : public UICardTable {
  public:
    static UIJQDDZ* getInstance() { return static_cast<UIJQDDZ*>(UITable::getInstance()); }

    static void buildScene(SceneObject& panel, const CardProfile& profile);

    UIJQDDZ(ScriptPanel& scriptPanel, const CardProfile& profile);

    Ref<SpineAnimController> figures;

    // The marks of bids.
    enum BidText { callText = passText + 1, noCallText, snatchText, noSnatchText };

    // The buttons of a bid; a player who doesn't answer declines.
    enum Bid { call, snatch, twice };
    void ShowJiaoDiZhuButton(Bid bid);
    bool asksForBid() const;
    void AutoDoubleCard() {
        ShowMingPaiButton({});
        ShowJiaoDiZhuButton(twice);
    }
    // Offers to open the own hand for a multiple of 4, 3 or 2.
    void ShowMingPaiButton(std::optional<int> multiple);
    void ShowMingPaiTip(bool visible) { show("mingpaitishi", visible); }

    // Marks at a seat: an open hand, and 0 for no, 1 for a double, 2 for a super double.
    void ShowMingPaiMark(int slot, bool visible);
    void ShowDoubleCard(int slot, int bType);

    void SetDiZhuDiPai(const Cards& bottom);
    void ShowTotalBeiShu(const std::string& text) { write("play3/BeiShu", text); }
    // The heads give way to the figures during a round.
    void SetPlayerIconFram(bool visible);

    // At a round's end; neither hides by itself.
    void ShowChunTian(bool visible) { show("TeXiao/ChunTian", visible); }
    void ShowGameOver(bool ownLord, bool lordWon);
    void HideGameOver();

    void SetUserInfo(const User* user, int viewSeat) override;
    void ResetAll() override;
    void hideLiveControls() override;

  private:
    void answer(Bid bid, bool yes);
    void OnClickMingPaiButton();
    void moveSideSeats();

    int mingPaiMultiple_ = 0;
};

}  // namespace tables::DDZ
