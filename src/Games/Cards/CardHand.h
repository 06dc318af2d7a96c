#pragma once

#include <functional>
#include <vector>

#include "Engine/Coroutine.h"
#include "Engine/Slots.h"
#include "Games/Cards/CardProfile.h"
#include "Shell/Table/PokerCard.h"

namespace tables {

// The own hand. The player raises cards by taps and sweeps; what stands raised is what will be played.
class CardHand {
  public:
    // The places take input from here on. onPick is called whenever the player picks cards.
    CardHand(const CardRules& rules, const Slots<Ref<PokerCard>>& selfPokerUI, std::function<void()> onPick);

    Cards selfPokers;  // in hand order

    // How far left of its group's place the row lies, which depends on the screen.
    static double leftOffset();

    // Sorts and draws the hand, all cards lowered.
    void showPokers(bool isLord);
    void EnableTouch(bool enabled);
    void SetMask(bool masked);

    // The raised cards, in hand order.
    Cards selectedPokers() const;
    // Raises exactly these.
    void ShowSelectedPoker(const Cards& selected);
    void ResetPokersUp();
    // The same by the player's will, with a sound.
    void ClearPokersUp();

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
