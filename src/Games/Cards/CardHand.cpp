/*
 * Shows the own cards in a row of places and turns taps and sweeps into raised cards. Whether a
 * card is picked is not stored apart: isUp reads it from the height of its place, so whatever
 * moves a place changes the selection. A sweep collects slots in dragStartIndex_ from its start to
 * its end, then flips them and may leave just a straight raised. Slots count from 1, selfPokers
 * from 0.
 */
#include "Games/Cards/CardHand.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "Engine/World.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables {

static constexpr double cardDistance = 58;
static constexpr double selfPokerStartY = 159;
static constexpr double selfPokerUpY = 179;

CardHand::CardHand(const CardRules& rules, const Slots<Ref<PokerCard>>& selfPokerUI,
                   std::function<void()> onPick)
    : rules_(rules), selfPokerUI_(selfPokerUI), onPick_(std::move(onPick)) {
    // The callbacks keep this, so the hand must live as long as the places can send input.
    for (int slot = 1; slot <= selfPokerUI_.size(); ++slot) {
        const auto place = selfPokerUI_[slot]->object().ref();
        ScriptHelper::AddClick(place, [this, slot] { OnSelectPoker(slot); });
        ScriptHelper::AddPress(place, [this, slot](bool pressed) { OnPress(slot, pressed); });
        ScriptHelper::AddDragStart(place, [this, slot] { OnDragSelectPokerStart(slot); });
        ScriptHelper::AddDrag(place, [this] { OnDragSelectPoker(); });
        ScriptHelper::AddDragEnd(place, [this] { OnDragSelectPokerEnd(); });
    }
}

double CardHand::leftOffset() {
    const auto& pointer = World::current().pointer;
    const double width = pointer.screenWidth;
    const double height = pointer.screenHeight;
    // Comes first, so a 16:9 screen of 2560 by 1440 gets 608 although it would meet the next test.
    // The order below matters as well: a width of 2400 is caught by 750 before the test that gives
    // 725.
    if (width * 9 == height * 16) {
        return 608;
    }
    if ((width >= 2300 && height >= 1080) || (width >= 1700 && width <= 1800 && height < 900)) {
        return 750;
    }
    if (width >= 2000 && height >= 1080) {
        return width >= 2200 ? 725 : 690;
    }
    return 608;
}

void CardHand::showPokers(bool isLord) {
    rules_.SortPoker(selfPokers);
    // The slots hold other cards after sorting, so a sweep that is still running can't go on.
    dragStartIndex_.clear();
    const int count = static_cast<int>(selfPokers.size());
    const double left = leftOffset();
    // Their group makes up for the offset: the hand lies in the middle of every screen.
    selfPokerUI_[1]->object().parent()->localPosition.x = left + cardDistance / 2;
    for (int slot = 1; slot <= selfPokerUI_.size(); ++slot) {
        auto& poker = *selfPokerUI_[slot];
        const bool held = slot <= count;
        poker.setCardToSprite(held ? selfPokers[slot - 1] : 0, isLord);
        poker.object().SetActive(held);
        // Together with the group's place the offset cancels out: three cards stand at -58, 0 and
        // 58. The half must not be rounded, or odd counts would lie off the middle. The fixed
        // height also lowers whatever was raised.
        poker.object().localPosition = {(slot - 1 - count / 2.0) * cardDistance - left, selfPokerStartY, 0};
    }
}

void CardHand::EnableTouch(bool enabled) {
    for (const auto& poker : selfPokerUI_) {
        poker->object().get<Button>()->enabled = enabled;
    }
}

void CardHand::SetMask(bool masked) {
    for (const auto& poker : selfPokerUI_) {
        poker->mask = masked;
    }
}

bool CardHand::isUp(int slot) const {
    // The limit of 169 lies midway between the two heights, 159 and 179.
    return selfPokerUI_[slot]->object().localPosition.y > selfPokerStartY + 10;
}

void CardHand::SetPokerUp(int slot, bool up) {
    constexpr double shadeTime = 0.05;
    const auto poker = selfPokerUI_[slot];
    poker->object().localPosition.y = up ? selfPokerUpY : selfPokerStartY;
    // The shade stays briefly so that the touch can be seen. The place may be gone by then, hence
    // the test.
    World::current().scheduler.after(shadeTime, [poker] {
        if (poker) {
            poker->mask = false;
        }
    });
}

Cards CardHand::selectedPokers() const {
    Cards selected;
    for (int slot = 1; slot <= selfPokerUI_.size(); ++slot) {
        const int card = selfPokerUI_[slot]->card;
        // A raised place whose card has left the hand no longer counts.
        if (isUp(slot) && std::ranges::count(selfPokers, card)) {
            selected.push_back(card);
        }
    }
    return selected;
}

void CardHand::ShowSelectedPoker(const Cards& selected) {
    ResetPokersUp();
    // A copy that is used up: each wanted card raises one place, so of two equal cards only as
    // many rise as were asked for.
    Cards lying = selected;
    for (int slot = 1; slot <= selfPokerUI_.size(); ++slot) {
        const auto found = std::ranges::find(lying, selfPokerUI_[slot]->card);
        if (found != lying.end()) {
            lying.erase(found);
            SetPokerUp(slot, true);
        }
    }
}

void CardHand::ResetPokersUp() {
    for (const auto& poker : selfPokerUI_) {
        poker->object().localPosition.y = selfPokerStartY;
        poker->mask = false;
    }
}

void CardHand::ClearPokersUp() {
    TableLogic::getInstance()->PlayAudio("setting_ui_out");
    ResetPokersUp();
}

void CardHand::OnSelectPoker(int slot) {
    onPick_();
    selfPokerUI_[slot]->mask = true;
    SetPokerUp(slot, !isUp(slot));
}

// The end of a sweep may never be told.
void CardHand::OnPress(int slot, bool pressed) {
    for (const int swept : dragStartIndex_) {
        selfPokerUI_[swept]->mask = false;
    }
    selfPokerUI_[slot]->mask = pressed;
}

void CardHand::OnDragSelectPokerStart(int slot) {
    onPick_();
    dragStartIndex_ = {slot};
    selfPokerUI_[slot]->mask = true;
}

// Back over the last card takes it out of the sweep again.
void CardHand::OnDragSelectPoker() {
    const auto hovered = ScriptHelper::GetUIHoveredObject();
    const auto place = std::ranges::find_if(
        selfPokerUI_, [&](const auto& poker) { return poker->object().ref() == hovered; });
    // Moves without a running sweep, or off the cards, change nothing.
    if (dragStartIndex_.empty() || place == selfPokerUI_.end()) {
        return;
    }
    const int slot = static_cast<int>(place - selfPokerUI_.begin()) + 1;
    const auto swept = std::ranges::find(dragStartIndex_, slot);
    // How far the slot lies from the end of the sweep; 0 means it is new. After 3, 4, 5 the
    // pointer on 5 gives 1 and nothing happens, on 4 it gives 2 and 5 is dropped, on 3 it gives 3
    // and the whole sweep is called off.
    const auto after = dragStartIndex_.end() - swept;
    if (after == 0) {
        dragStartIndex_.push_back(slot);
        selfPokerUI_[slot]->mask = true;
    } else if (after == 2) {
        selfPokerUI_[dragStartIndex_.back()]->mask = false;
        dragStartIndex_.pop_back();
    } else if (after > 2) {
        UIToast::Show("请勿频繁操作选牌！");
        // With the list empty, further moves and the end of this drag do nothing.
        dragStartIndex_.clear();
        ClearPokersUp();
    }
}

void CardHand::OnDragSelectPokerEnd() {
    // Empties the list before anything else, so no slot is left over for the next drag. A sweep
    // that covers only one card flips nothing.
    const auto swept = std::exchange(dragStartIndex_, {});
    if (swept.size() < 2) {
        return;
    }
    for (const int slot : swept) {
        // Flips each card, so those that were already raised go down.
        SetPokerUp(slot, !isUp(slot));
    }
    AutoTiShi(swept);
}

// A long sweep over part of the hand picks the straight in it.
void CardHand::AutoTiShi(const std::vector<int>& swept) {
    if (swept.size() < 5 || swept.size() == selfPokers.size()) {
        return;
    }
    Cards cards;
    std::ranges::transform(swept, std::back_inserter(cards),
                           [this](int slot) { return selfPokerUI_[slot]->card; });
    // Lowers everything first, so cards raised before the sweep go down too and only the straight
    // remains. If there is none, the flipped cards stay as they are.
    if (const Cards straight = rules_.straightAmong(cards); !straight.empty()) {
        ClearPokersUp();
        ShowSelectedPoker(straight);
    }
}

}  // namespace tables
