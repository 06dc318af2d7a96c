#pragma once

#include <vector>

#include "Games/HMCP/HMCPHand.h"
#include "Games/HMCP/HMCPRecords.h"
#include "Games/Mahjong/ActionButtons.h"
#include "Games/Table/UITable.h"

namespace tables::HMCP {

class HMCPTable;

// The long-card screen: on the shared frame the cards of the three seats, the score board with the jiang
// cards, the buttons of claims, discard and bought deal.
class UIHMCP : public UITable {
  public:
    static UIHMCP* getInstance() { return static_cast<UIHMCP*>(UITable::getInstance()); }

    static void buildScene(SceneObject& panel, const MahjongProfile& profile);

    UIHMCP(ScriptPanel& scriptPanel, const MahjongProfile& profile);

    // Cards of a seat
    void showHandCard(int slot, int place, int card);
    void showHand(int slot, const HMCPHand& hand);
    void SetPokerUp(int place);  // lowers all others; 0 lowers all
    void ShowOutCards(int slot, const std::vector<int>& discards);
    void ShowXiPaiPokers(int slot, int xiCards);
    // They lie beside the hand, which makes room for them.
    void showMelds(int slot, const std::vector<WeaveItem>& melds);
    // Marks this card wherever it lies open; 0 marks none.
    void checkSelectedCard(int card);
    void PlayChuPaiAnim(int slot, int card);
    void HideAllChuPaiAnim();

    // At a seat, or for the whole table.
    void playEffect(const std::string& effect, int slot = 0);

    // Marks and labels
    void SetMaiZhuangTip(int slot, bool visible) {
        ChangeGameObjectActive(seatItem(slot, "MaiZhuang"), visible);
    }
    void SetHandCardNum(int slot, int number);
    void SetLeftCardCount(int cbLeftCardCount);
    void ShowJiangCard(const std::vector<int>& cards);
    void ShowDifen(const std::string& rule) { write("JiFenBan/DiFen", rule); }
    void ShowChuPaiZhong(int slot);  // this seat alone; 0 for none
    void ShowYourTurn(bool visible) { show("YourTurn", visible); }

    // Buttons
    void ShowMaiZhuangTip(bool visible);
    void ShowChuPaiButton(bool visible) { show("ChuPai", visible); }
    void ShowControl(int claims);  // none hides them all
    void HideControl() { ShowControl(WIK_NULL); }
    void OnShowGangChose(const std::vector<HMCPGang>& gangs);
    void HideGangChose() { show("GangChosePanel", false); }

    void SetUserInfo(const User* user, int viewSeat) override;
    void hideLiveControls() override;
    void placeReplayMenu() override;

  protected:
    void OnChoseChair(int) override {}

  private:
    HMCPTable& table() const;
    SceneObject& cardsAt(int slot, const std::string& sort) const;
    SceneObject& handAt(int slot) const;
    void bindButtons();
    Coroutine fly(SceneObject& card, Vector3 from);

    const MahjongProfile& profile_;
    const ActionButtons buttons_;
    std::vector<HMCPGang> gangs_;  // to choose from
    std::string marked_;           // the sprite of the marked card
    CoroutineHandle flight_;
};

}  // namespace tables::HMCP
