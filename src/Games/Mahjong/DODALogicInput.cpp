#include <algorithm>

#include "Common/GlobalDef.h"
#include "Games/Mahjong/DODALogic.h"
#include "Shell/ScriptHelper.h"

namespace tables {

// The player's touches on the own hand, and the countdown that urges on.

namespace {

constexpr double discardRise = 0.13;  // of the screen's height
constexpr double canvasHeight = 800;

}  // namespace

bool DODALogic::IsDoubleClickMode() const {
    return World::current().preferences.GetFloat(sendCardModePrefs, mahjong.tapsDiscard ? 1 : 0) <= 0.5;
}

double DODALogic::dragRise() const {
    const auto& pointer = World::current().pointer;
    constexpr double rounding = 1e-9;
    return (pointer.y - *pressPositionY) / pointer.screenHeight + rounding;
}

bool DODALogic::mayTouch(int slot) {
    return isGaming() && isSeat(ownChair()) && cbCardData().has(slot) &&
           std::ranges::all_of(mahjongParts(), [slot](auto* part) { return part->mayTouch(slot); });
}

bool DODALogic::mayPlay(int slot) {
    return mayTouch(slot) &&
           std::ranges::all_of(mahjongParts(), [slot](auto* part) { return part->mayPlay(slot); });
}

// A touch means the hand as it was when that began, and what was offered then.
void DODALogic::beginTouch() {
    touches_ = {touches_[1], {cardControllers[0]->object().appearance(), World::current().scheduler.now()}};
}

bool DODALogic::lasts(const HandTouch& touch) const {
    return touch.hand == cardControllers[0]->object().appearance();
}

void DODALogic::OnMahjongPress(int slot, bool pressed) {
    if (pressed) {
        beginTouch();
    }
    pressTold_ = true;
    touches_[1].time = World::current().scheduler.now();
    if (!mayPlay(slot)) {
        return;
    }
    if (pressed) {
        pressPositionY = World::current().pointer.y;
        moveCardIndex = slot;
        if (screen().dragMahjongSprite) {
            screen().dragMahjongSprite->tileName = tileName(cbCardData()[slot]);
            StopCoroutine(dragMahjongCoroutine);
            dragMahjongCoroutine = round.start(DragMahjong());
        }
        return;
    }
    if (pressPositionY && lasts(touches_[1]) && dragRise() >= discardRise) {
        UserSendCard(slot);
    }
    StopDragMahjong();
}

// The tile's picture follows the finger once it has left the hand.
Coroutine DODALogic::DragMahjong() {
    const auto& pointer = World::current().pointer;
    auto& picture = *screen().dragMahjong;
    while (pointer.held > 0 && lasts(touches_[1])) {
        const bool away = dragRise() >= discardRise;
        if (!away && picture.activeSelf()) {
            cardControllers[0]->SetSelectCard(0);
            hints.HideTingPai();
        }
        picture.SetActive(away);
        cardControllers[0]->HideTile(away ? moveCardIndex : 0);
        const double canvasWidth = canvasHeight * pointer.screenWidth / pointer.screenHeight;
        picture.localPosition = {(pointer.x / pointer.screenWidth - 0.5) * canvasWidth,
                                 (pointer.y / pointer.screenHeight - 0.5) * canvasHeight, 0};
        co_await Yield();
    }
    picture.SetActive(false);
    cardControllers[0]->HideTile(0);
}

void DODALogic::StopDragMahjong() {
    StopCoroutine(std::exchange(dragMahjongCoroutine, {}));
    cardControllers[0]->HideTile(0);
    ChangeGameObjectActive(screen().dragMahjong, false);
    pressPositionY.reset();
}

// Some apps tell of taps alone.
void DODALogic::OnMahjongClick(int slot) {
    if (!std::exchange(pressTold_, false)) {
        beginTouch();
    }
    touches_[1].time = World::current().scheduler.now();
    if (lasts(touches_[1])) {
        OnPressMahjong(slot);
    }
}

void DODALogic::OnPressMahjong(int slot) {
    if (!mayTouch(slot) || anyPart(&MahjongPart::takesClick, slot)) {
        return;
    }
    auto& own = *cardControllers[0];
    const bool discards = canSendCard && !IsDoubleClickMode();
    if (std::exchange(raisedBefore_, false) && discards) {
        own.SetSelectCard(0);  // this is the first tap, too
    }
    own.SetSelectCard(slot);
    if (own.GetSelectIndex() != 0) {
        ShowPlayedCards(cbCardData()[slot], true);
        if (canSendCard) {
            hints.preview(slot);
        }
    } else if (discards) {
        UserSendCard(slot);
    } else {
        ShowPlayedCards(lastHighlightCard, false);
        hints.HideTingPai();
    }
}

// Neither of its taps may have begun on something else.
void DODALogic::OnMahjongDoubleClick(int slot) {
    constexpr double longest = 0.5;
    const double since = World::current().scheduler.now() - longest;
    const bool same = std::ranges::all_of(
        touches_, [&](const HandTouch& touch) { return touch.time < since || lasts(touch); });
    if (same && mayPlay(slot) && IsDoubleClickMode()) {
        UserSendCard(slot);
    }
}

void DODALogic::UserSendCard(int slot) {
    const int tile = cbCardData()[slot];
    HideUIByCardSended();
    if (tile != 0 && !(canSendCard && anyPart(&MahjongPart::takesDiscard, slot))) {
        sendOutCardMsg(tile);
    }
    StopVibrateCountdown();
}

// A discard passes whatever is still offered.
void DODALogic::HideUIByCardSended() {
    if (isGaming() && Operater && Operater->cbActionMask != WIK_NULL) {
        sendOperateCard(WIK_NULL, Operater->cbActionCard);
    }
    endOffer();
    screen().HideTingHuArrows();
    ShowPlayedCards(lastHighlightCard, false);
    hints.HideTingPai();
    cardControllers[0]->SetSelectCard(0);
}

void DODALogic::ShowPlayedCards(int tile, bool isHighlight) {
    const auto paint = [this](int painted, int material) {
        for (std::size_t view = 0; painted != 0 && view < 4; ++view) {
            cardControllers[view]->ChangeOperateCardsMaterial(tileName(painted), material);
            mahjongSeas[view]->ChangeCardsMaterial(tileName(painted), material);
        }
    };
    paint(isHighlight ? lastHighlightCard : tile, 0);
    if (isHighlight) {
        paint(tile, 1);
    }
    lastHighlightCard = isHighlight ? tile : 0;
}

void DODALogic::ShowChuPaiTextAnim(bool visible) {
    ChangeGameObjectActive(screen().chuPaiTextAnim, visible);
}

void DODALogic::StartVibrateCountdown() {
    StopVibrateCountdown();
    countdownCoroutine = round.start(Countdown());
}

void DODALogic::StopVibrateCountdown() {
    StopCoroutine(std::exchange(countdownCoroutine, {}));
}

Coroutine DODALogic::Countdown() {
    for (int remaining = gameStart->cbOutCardTime - 1; remaining > 0; --remaining) {
        co_await WaitForSeconds(1);
        if (remaining <= 3) {
            Vibrate();
        }
    }
}

void DODALogic::Vibrate() {
    if (World::current().preferences.GetFloat(vibratePlayerPrefs, 1) >= 0.5) {
        PlayAudio(mahjong.urgeClip);
        ScriptHelper::Vibrate();
    }
}

}  // namespace tables
