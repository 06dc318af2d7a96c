#pragma once

#include <array>
#include <functional>
#include <utility>
#include <vector>

#include "Engine/Slots.h"
#include "Games/Cards/OwnHand.h"
#include "Games/HAGD/HAGDRules.h"
#include "Shell/ScriptPanel.h"
#include "Shell/Table/PokerCard.h"

namespace tables::HAGD {

// The own hand in columns, one for each rank and then those that the player has made, with the tools to
// arrange it. Marked cards are shaded; they are what will be played.
class HAGDHand : public OwnHand {
  public:
    static constexpr double top = -139;  // of the highest columns
    static void buildScene(SceneObject& panel);

    // onRefuse is called when marked cards make no column.
    HAGDHand(const HAGDRules& rules, const ScriptPanel& panel, std::function<void()> onRefuse);

    const Cards& freePokers() const override { return NewHandPokers; }
    void remove(const Cards& played) override;

    void showPokers(bool isLord) override;
    // In the own hand's place, until that is drawn again.
    void showPartner(const Cards& pokers);
    const Cards& partner() const { return partner_; }
    void takeFromPartner(const Cards& played);
    void EnableTouch(bool enabled) override;
    void SetMask(bool) override {}  // the shade marks cards

    Cards selectedPokers() const override;
    void ShowSelectedPoker(const Cards& selected) override;
    void ResetPokersUp() override;
    void ClearPokersUp() override;

    // All cards lie free again.
    void dissolveColumns();

    // Moves the marked cards into a column of their own.
    void LiChengYiLie();
    // Marks the suit's next straight flush, and none after the last.
    void TongHuaShun(HAGDRules::Suit suit);

  private:
    using Place = std::pair<int, int>;  // column and row

    PokerCard& cardAt(Place place) const { return *selfPokerUI[place.first][place.second]; }
    void draw(const Cards& pokers);
    void drawColumn(int column, const Cards& pokers);
    void showTools();
    // The first shown card that fits, with the columns from left or right.
    template <class Fits>
    Place find(const Fits& fits, bool fromRight = false) const;
    void mark(const Cards& selected, bool fromRight);
    void takeFromColumns(const Cards& taken);

    void toggle(Place place);
    void OnDragSelectPoker();
    void ResetBtn(bool marked);

    const HAGDRules& rules_;
    const ScriptPanel& panel_;
    const std::function<void()> onRefuse_;
    Slots<Slots<Ref<PokerCard>>> selfPokerUI;
    Cards partner_;                          // shown in place of the own hand
    Cards NewHandPokers;                     // those in no column of the player's
    std::array<Cards, 12> myPokerList;       // the player's columns
    std::array<std::size_t, 4> shunCount{};  // by suit: the straight flushes marked so far
    std::vector<Place> dragStart;            // the places swept over so far
};

}  // namespace tables::HAGD
