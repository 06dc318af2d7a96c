/*
 * Takes the declaration of a ready hand from the offer to the server's answer. onOwnTurn renews
 * the offer, the button opens the choice, and takesDiscard sends the declaring discard and keeps
 * its tile in asked_. OnReceiveTingPai settles it: the chair enters or leaves declared_, and a
 * refusal that comes before the tile is discarded starts the own turn again. While asked_ has a
 * value or the own chair is declared the hand is covered, and mayTouch decides which of its tiles
 * can still be played.
 */
#include "Games/Mahjong/Parts/DeclaredTing.h"

#include <algorithm>
#include <utility>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"

namespace tables {

static constexpr auto tingIcon = "TingIcon";

void DeclaredTing::extend(MahjongProfile& profile) {
    auto& buttons = profile.buttons;
    // The profile must have a pass button by now. Its claims are changed before the insert, which
    // may invalidate the iterator.
    const auto pass = std::ranges::find(buttons, ChoicePass, &ActionButton::choice);
    pass->claims &= ~WIK_CANCEL_TING;
    buttons.insert(pass + 1, {{"Ting", "听", ChoiceTing, WIK_TING},
                              {"Cancel2", "取消", ChoiceCancelTing, WIK_CANCEL_TING}});
    const auto& last = profile.buttonPlaces.back();
    profile.buttonPlaces.push_back({last.x - 175, last.y, last.z});
    profile.effects[TingEffect] = {{"UITeXiao_Ting"}, "听", ""};
}

void DeclaredTing::buildScene(SceneObject& panel, const MahjongProfile& profile) {
    for (const auto& seat : profile.seats) {
        // The mark sits on the side of the seat that faces the middle: 66 to the right for a seat
        // on the left, else 66 to the left.
        const double inward = seat.place.x < 0 ? 1 : -1;
        auto& mark =
            hidden(addSprite(panel, seat.name + "/" + tingIcon, {inward * 66, 18, 0}, "toast", 28, 26));
        addLabel(mark, "Text", {}, "听", 18);
    }
}

bool DeclaredTing::isCovered() const {
    return asked_ || isDeclared(table->ownChair());
}

int DeclaredTing::standingClaims() {
    if (!live()->canSendCard) {
        return WIK_NULL;
    }
    if (showTingPai) {
        return canCancel_ ? WIK_CANCEL_TING : WIK_NULL;
    }
    // A pass, a covered hand, a refusal that counts for the round, or no discard that keeps the
    // hand ready: each one takes the offer away.
    const bool offered = offered_ && !isCovered() && !refused_ && !live()->hints.readySlots().empty();
    return offered ? WIK_TING : WIK_NULL;
}

// While it is open the choice stands alone.
int DeclaredTing::closedClaims() {
    return showTingPai ? ~WIK_NULL : WIK_NULL;
}

// To pass gives up the ting of this turn, too.
bool DeclaredTing::takesChoice(int choice, int, int) {
    // A pass is only noted here. The result stays false for it, so it isn't claimed as a choice of
    // this part.
    if (choice == ChoicePass) {
        offered_ = false;
    } else if (choice == ChoiceTing) {
        OnClickTing();
    } else if (choice == ChoiceCancelTing) {
        closeChoice();
        live()->showOffer();
    }
    return choice == ChoiceTing || choice == ChoiceCancelTing;
}

void DeclaredTing::OnClickTing(bool canCancel) {
    if (!live()->canSendCard) {
        return;
    }
    showTingPai = true;
    canCancel_ = canCancel;
    table->cardControllers[0]->SetSelectCard(0);
    live()->hints.HideTingPai();
    live()->showOffer();
    onHandShown();
}

void DeclaredTing::closeChoice() {
    // The exchange makes a second call do nothing, so the hand is coloured anew only if a choice
    // was open.
    if (std::exchange(showTingPai, false)) {
        onHandShown();
    }
}

void DeclaredTing::endChoice() {
    offered_ = false;
    closeChoice();
}

void DeclaredTing::endSequences() {
    asked_.reset();
    endChoice();
}

// In the choice the tiles are grey that don't declare, and a covered hand is grey but for what it plays.
void DeclaredTing::onHandShown() {
    constexpr int plain = 0;
    constexpr int grey = 2;
    // Without live() the loop doesn't run and the colours stay as they are.
    for (int slot = 1; live() && slot <= table->mahjong.handSlots; ++slot) {
        const bool open = showTingPai ? live()->hints.readySlots().contains(slot) : mayTouch(slot);
        table->cardControllers[0]->SetMaterial(slot, open || !table->isGaming() ? plain : grey);
    }
}

// Where nothing was drawn, the hand plays what keeps it ready.
bool DeclaredTing::mayTouch(int slot) {
    const int drawn = table->mahjong.handSlots;
    if (!isCovered()) {
        return true;
    }
    // The last slot is the drawn one. With a tile in it, or out of turn, a covered hand frees at
    // most that slot, and this only with playsDrawn. With 0 in it the ready slots are free, or all
    // while none are known.
    if (!live()->canSendCard || table->cbCardData()[drawn] != 0) {
        return rules_.playsDrawn && slot == drawn;
    }
    const auto& ready = live()->hints.readySlots();
    return ready.empty() || ready.contains(slot);
}

// Any discard ends the choice.
bool DeclaredTing::takesDiscard(int slot) {
    constexpr int withDiscard = 2;
    // Must be worked out before endChoice, which clears showTingPai.
    const bool declares = showTingPai && live()->hints.readySlots().contains(slot);
    endChoice();
    live()->showOffer();
    const int chair = table->ownChair();
    const int tile = table->cbCardData()[slot];
    // The chair goes out as two bytes, the low one first: chair 3 as 3, 0. If nothing is declared
    // or the sending fails, false leaves the discard untaken, with the choice closed already.
    if (!declares || !sendGameMessage(rules_.SUB_C_TingPai, {chair & 0xFF, chair >> 8, withDiscard, tile})) {
        return false;
    }
    asked_ = tile;
    live()->endOwnTurn();
    onHandShown();
    return true;
}

void DeclaredTing::onDiscard(int chair, int tile) {
    endChoice();
    // If asked_ is 5, the own discard of 5 makes it 0, which still covers the hand until the
    // answer. A discard of 7 empties it and uncovers the hand. Once it is 0 or empty, discards
    // don't change it.
    if (asked_.value_or(0) != 0 && chair == table->ownChair()) {
        asked_ = tile == asked_ ? std::optional(0) : std::nullopt;
        onHandShown();
    }
}

// Another player may take the tile before it is discarded.
void DeclaredTing::onMeld(const OperateResultInfo& result) {
    onDiscard(result.wProvideUser, result.cbOperateCard);
}

// A declaration without an answer was none.
void DeclaredTing::onOwnTurn() {
    offered_ = true;
    asked_.reset();
    onHandShown();
    const bool serverPlays = isCovered() && !rules_.playsDrawn;
    if (serverPlays && table->cbCardData()[table->mahjong.handSlots] != 0) {
        live()->ShowChuPaiTextAnim(false);
    }
}

void DeclaredTing::OnReceiveTingPai(int chair, bool BoolTing) {
    if (!table->isSeat(chair)) {
        return;
    }
    if (BoolTing) {
        declared_.insert(chair);
        table->screen().ShowUIAnim(TingEffect, table->ConvertUserChair(chair), chair);
    } else {
        declared_.erase(chair);
    }
    show(chair, BoolTing);
    if (chair != table->ownChair()) {
        return;
    }
    // Emptied before onHandShown, so that the colours follow the answer and no longer the
    // question. What is left over is nonzero only while the tile hasn't been discarded, and then a
    // refusal gives the turn back.
    const int undiscarded = std::exchange(asked_, {}).value_or(0);
    refused_ = !BoolTing && rules_.asksOnce;
    onHandShown();
    if (BoolTing && live()) {
        live()->hints.StartCheckTingPaiData();  // the declaration counts
    } else if (undiscarded != 0) {
        live()->beginOwnTurn();
    }
}

void DeclaredTing::show(int chair, bool declared) {
    SetTingIcon(chair, declared);
    // Only a hand whose tiles aren't known is told to change; at a known one the icon alone tells
    // it.
    if (!table->knowsHand(chair)) {
        table->handAt(chair).TingPaiChange(declared);
    }
}

void DeclaredTing::SetTingIcon(int chair, bool visible) {
    ChangeGameObjectActive(table->screen().seatItem(table->seatSlot(chair), tingIcon), visible);
}

void DeclaredTing::describeHand(HandInfo& hand) const {
    hand.besides.push_back(isDeclared(table->ownChair()));
}

void DeclaredTing::onRestore(const GameSceneInfo&) {
    declared_ = restored;
}

void DeclaredTing::onRestored(const GameSceneInfo&) {
    // Goes through show and not OnReceiveTingPai, so that old declarations don't play their effect
    // again.
    for (const int chair : declared_) {
        show(chair, true);
    }
}

void DeclaredTing::ResetAll() {
    declared_.clear();
    table->screen().hideAtSeats(tingIcon);  // whoever sits there by now
    refused_ = false;
}

}  // namespace tables
