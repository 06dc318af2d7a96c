#include "Games/Mahjong/Parts/DeclaredTing.h"

#include <algorithm>
#include <utility>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"

namespace tables {

static constexpr auto tingIcon = "/TingIcon";

void DeclaredTing::extend(MahjongProfile& profile) {
    auto& buttons = profile.buttons;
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
        const double inward = seat.place.x < 0 ? 1 : -1;
        auto& mark = hidden(addSprite(panel, seat.name + tingIcon, {inward * 66, 18, 0}, "toast", 28, 26));
        addLabel(mark, "Text", {}, "听", 18);
    }
}

int DeclaredTing::standingClaims() {
    const bool offered = offered_ && !showTingPai && live()->canSendCard && !BoolTingPaiZhuangTai &&
                         !refused_ && !live()->hints.readySlots().empty();
    return offered ? WIK_TING : WIK_NULL;
}

// To pass gives up the ting of this turn, too.
bool DeclaredTing::takesChoice(int choice, int, int) {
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
    table->cardControllers[0]->SetSelectCard(0);
    live()->hints.HideTingPai();
    table->screen().ShowControl(canCancel ? WIK_CANCEL_TING : WIK_NULL);
    onHandShown();
}

void DeclaredTing::closeChoice() {
    if (std::exchange(showTingPai, false)) {
        onHandShown();
    }
}

void DeclaredTing::endChoice() {
    offered_ = false;
    closeChoice();
}

// In the choice the tiles are grey that don't declare, and a covered hand is grey but for what is drawn.
void DeclaredTing::onHandShown() {
    constexpr int plain = 0;
    constexpr int grey = 2;
    const int drawn = table->mahjong.handSlots;
    for (int slot = 1; live() && slot <= drawn; ++slot) {
        const bool declares = live()->hints.readySlots().contains(slot);
        const bool shaded = (showTingPai && !declares) || (BoolTingPaiZhuangTai && slot != drawn);
        table->cardControllers[0]->SetMaterial(slot, shaded ? grey : plain);
    }
}

bool DeclaredTing::mayTouch(int slot) {
    return !BoolTingPaiZhuangTai || (rules_.playsDrawn && slot == table->mahjong.handSlots);
}

// Any discard ends the choice.
bool DeclaredTing::takesDiscard(int slot) {
    constexpr int withDiscard = 2;
    const bool declares = showTingPai && live()->hints.readySlots().contains(slot);
    endChoice();
    live()->showOffer();
    const int chair = table->ownChair();
    if (!declares || !sendGameMessage(rules_.SUB_C_TingPai,
                                      {chair & 0xFF, chair >> 8, withDiscard, table->cbCardData()[slot]})) {
        return false;
    }
    BoolTingPaiZhuangTai = true;
    live()->endOwnTurn();
    onHandShown();
    return true;
}

void DeclaredTing::OnReceiveTingPai(int chair, bool BoolTing) {
    if (!table->isSeat(chair)) {
        return;
    }
    const bool own = chair == table->ownChair();
    if (own) {
        BoolTingPaiZhuangTai = BoolTing;
        refused_ = !BoolTing && rules_.asksOnce;
        onHandShown();
    }
    if (!BoolTing) {
        declared_.erase(chair);
        show(chair, false);
        return;
    }
    declared_.insert(chair);
    table->screen().ShowUIAnim(TingEffect, table->ConvertUserChair(chair), chair);
    show(chair, true);
    if (own && live()) {
        live()->hints.StartCheckTingPaiData();  // the declaration counts
    }
}

void DeclaredTing::show(int chair, bool declared) {
    SetTingIcon(chair, declared);
    if (!table->knowsHand(chair)) {
        table->handAt(chair).TingPaiChange(declared);
    }
}

void DeclaredTing::SetTingIcon(int chair, bool visible) {
    const auto& seat = table->profile.seats.at(table->ConvertUserChair(chair));
    table->screen().show(seat.name + tingIcon, visible);
}

void DeclaredTing::describeHand(HandInfo& hand) const {
    hand.besides.push_back(isDeclared(table->ownChair()));
}

void DeclaredTing::onRestore(const GameSceneInfo&) {
    declared_ = restored;
    BoolTingPaiZhuangTai = isDeclared(table->ownChair());
}

void DeclaredTing::onRestored(const GameSceneInfo&) {
    for (const int chair : declared_) {
        show(chair, true);
    }
}

void DeclaredTing::ResetAll() {
    for (const int chair : std::exchange(declared_, {})) {
        SetTingIcon(chair, false);
    }
    BoolTingPaiZhuangTai = refused_ = false;
}

}  // namespace tables
