#pragma once

#include <functional>
#include <vector>

#include "Engine/Coroutine.h"
#include "Engine/Slots.h"
#include "Games/Cards/CardProfile.h"
#include "Games/Cards/OwnHand.h"
#include "Shell/Table/PokerCard.h"

namespace tables {

// A hand in one row, in hand order. The player raises cards by taps and sweeps; what stands raised is what
// will be played.
class CardHand : public OwnHand {
  public:
    // The places take input from here on. onPick is called whenever the player picks cards.
    CardHand(const CardRules& rules, const Slots<Ref<PokerCard>>& selfPokerUI, std::function<void()> onPick);

    // How far left of its group's place the row lies, which depends on the screen.
    static double leftOffset();

    void showPokers(bool isLord) override;
    void EnableTouch(bool enabled) override;
    void SetMask(bool masked) override;

    Cards selectedPokers() const override;
    void ShowSelectedPoker(const Cards& selected) override;
    void ResetPokersUp() override;
    void ClearPokersUp() override;

    void OnSelectPoker(int slot);
    void OnPress(int slot, bool pressed);
    void OnDragSelectPokerStart(int slot);
    void OnDragSelectPoker();
    void OnDragSelectPokerEnd();

  private:
    void SetPokerUp(int slot, bool up);
    bool isUp(int slot) const;
    void AutoTiShi(const std::vector<int>& swept);

    const CardRules& rules_;
    const Slots<Ref<PokerCard>> selfPokerUI_;
    const std::function<void()> onPick_;
    std::vector<int> dragStartIndex_;  // the slots swept over so far; none outside a drag
};

}  // namespace tables
