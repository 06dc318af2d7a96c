#pragma once

#include <array>
#include <vector>

#include "Games/Cards/UICardTable.h"

namespace tables::HAGD {

// The Guandan screen: on the card table's screen a hand in columns, the tribute with its flying cards, the
// teams' levels, the multiple and the finishing places.
class UIHAGD : public UICardTable {
  public:
    static UIHAGD* getInstance() { return static_cast<UIHAGD*>(UITable::getInstance()); }

    static void buildScene(SceneObject& panel, const CardProfile& profile);

    UIHAGD(ScriptPanel& scriptPanel, const CardProfile& profile);

    // By chair: who pays tribute, and who returns one. The own player gets a button to confirm the card.
    using PayTypes = std::array<int, 4>;
    void SetUserPay(const PayTypes& bPayType);
    void SetUserPay1(const PayTypes& bPayType);
    void ResetUserPay();
    // The round's tribute: what is asked of each chair, and what of the own one it has given.
    struct Tribute {
        PayTypes bPayType{};
        int given = 0;
    };
    Tribute tribute;
    // The own tribute has been given.
    void HideSureButton();
    // The time that the first tribute takes.
    void ShowJinGong();

    // A card that is given waits at its seat, or for the flight to another.
    void ShowFlyCard(int slot, int card);
    void PlayFlyCard(int fromSlot, int toSlot, int card);
    void ShowFlyEffect();
    void ShowKangGong();

    // The levels and the banker's team are by the chairs' parity.
    void SetSeries(const std::array<int, 2>& levels, int ownTeam, int bankerTeam);
    void HideSeries();
    void ShowTotalBeiShu(const std::string& text) { write("Top/BeiShu", text); }
    // A place from 1 to 4; any other leaves the mark as it is.
    void SetUserRank(int slot, int Rank);

    // Covers the partner's cards in the own hand's place, and tells whose they are.
    void ShowMengBan();

    void ShowBuFuHeGuiZei(bool visible) override;
    // The owner alone starts the first round of a card room. Each round takes four players.
    void SetStandbyButtonState(bool visible) override;
    void OnClickStandby() override;
    void ResetAll() override;
    void hideLiveControls() override;

  private:
    // The marks of the tribute.
    enum PayText { payText = passText + 1, returnText };

    struct Flight {
        Ref<SceneObject> card;
        Vector3 from;
        Vector3 to;
    };

    void OnClickSureButton();
    Coroutine sendClean();
    static Coroutine fly(std::vector<Flight> flying);

    int ownPayType() const;
    std::vector<Flight> flights_;
};

}  // namespace tables::HAGD
