/*
 * Turns presses, drags, taps and double taps on the own hand into a discard, and runs the
 * countdown beside it. A press stores touch_ and starts the loop that moves the tile's picture;
 * the release, a tap or a double tap then weighs its touch with discards before it calls
 * UserSendCard. That one answers an open offer with a pass first, and lets the parts take the
 * discard over before the tile is sent.
 */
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
    // The preference is a number used as a switch: 0.5 or less asks for a double tap, more lets
    // single taps discard.
    return World::current().preferences.GetFloat(sendCardModePrefs, mahjong.tapsDiscard ? 1 : 0) <= 0.5;
}

double DODALogic::dragRise() const {
    const auto& pointer = World::current().pointer;
    // Without it a drag of exactly the needed height could fail by a rounding error: from 100 to
    // 230 on a screen 1000 high has to reach 0.13.
    constexpr double rounding = 1e-9;
    return (pointer.y - *pressPositionY) / pointer.screenHeight + rounding;
}

bool DODALogic::mayTouch(int slot) {
    return isGaming() && isSeat(ownChair()) && cbCardData().has(slot) && cbCardData()[slot] != 0 &&
           std::ranges::all_of(mahjongParts(), [slot](auto* part) { return part->mayTouch(slot); });
}

bool DODALogic::mayPlay(int slot) {
    return mayTouch(slot) &&
           std::ranges::all_of(mahjongParts(), [slot](auto* part) { return part->mayPlay(slot); });
}

Touch DODALogic::touchHand() const {
    return Touch(cardControllers[0]->object().ref());
}

// It passes whatever is still offered.
bool DODALogic::discards(const Touch& touch) const {
    return touch.counts(Operater && Operater->cbActionMask != WIK_NULL ? Touch::moment : 0);
}

void DODALogic::OnMahjongPress(int slot, bool pressed) {
    if (pressed) {
        touch_ = touchHand();
    }
    if (!mayPlay(slot)) {
        return;
    }
    if (pressed) {
        pressPositionY = World::current().pointer.y;
        moveCardIndex = slot;
        screen().dragMahjongSprite->tileName = tileName(cbCardData()[slot]);
        StopCoroutine(dragMahjongCoroutine);
        dragMahjongCoroutine = round.start(DragMahjong());
        return;
    }
    if (pressPositionY && touch_ && discards(*touch_) && dragRise() >= discardRise) {
        UserSendCard(slot);
    }
    StopDragMahjong();
}

// The tile's picture follows the finger once it has left the hand.
Coroutine DODALogic::DragMahjong() {
    const auto& pointer = World::current().pointer;
    auto& picture = *screen().dragMahjong;
    // A copy of its own, because OnMahjongClick empties touch_ while this loop may still run.
    const auto touch = *touch_;
    while (pointer.held > 0 && touch.lasts()) {
        const bool away = dragRise() >= discardRise;
        // The picture still has the last frame's state here, so this runs once, when the tile
        // comes back into the hand.
        if (!away && picture.activeSelf()) {
            cardControllers[0]->SetSelectCard(0);
            hints.HideTingPai();
        }
        picture.SetActive(away);
        cardControllers[0]->HideTile(away ? moveCardIndex : 0);
        // Positions count from the screen's centre, on a canvas 800 high. At 1600 by 1000 it is
        // 1280 wide, and a pointer at x 1200 gives (0.75 - 0.5) * 1280 = 320.
        const double canvasWidth = canvasHeight * pointer.screenWidth / pointer.screenHeight;
        picture.localPosition = {(pointer.x / pointer.screenWidth - 0.5) * canvasWidth,
                                 (pointer.y / pointer.screenHeight - 0.5) * canvasHeight, 0};
        co_await Yield();
    }
    picture.SetActive(false);
    cardControllers[0]->HideTile(0);
}

void DODALogic::StopDragMahjong() {
    // A stopped loop doesn't reach its own clearing up, so that is done here. It has to stop
    // before pressPositionY is emptied, which dragRise reads.
    StopCoroutine(std::exchange(dragMahjongCoroutine, {}));
    cardControllers[0]->HideTile(0);
    screen().dragMahjong->SetActive(false);
    pressPositionY.reset();
}

// Some apps tell of taps alone.
void DODALogic::OnMahjongClick(int slot) {
    taps_ = {taps_[1], std::exchange(touch_, {}).value_or(touchHand())};
    if (taps_[1].lasts()) {
        OnPressMahjong(slot);
    }
}

void DODALogic::OnPressMahjong(int slot) {
    if (!mayTouch(slot) || anyPart(&MahjongPart::takesClick, slot)) {
        return;
    }
    auto& own = *cardControllers[0];
    // With single taps the first one selects a tile and the second on the same slot discards it.
    // If that second tap doesn't count, the tile stays selected.
    if (canSendCard && !IsDoubleClickMode() && own.GetSelectIndex() == slot) {
        if (discards(taps_[1])) {
            UserSendCard(slot);
        }
        return;
    }
    own.SetSelectCard(slot);
    if (own.GetSelectIndex() != 0) {
        ShowPlayedCards(cbCardData()[slot], true);
        if (canSendCard) {
            hints.preview(slot);
        }
    } else {
        ShowPlayedCards(lastHighlightCard, false);
        hints.HideTingPai();
    }
}

// Each of its taps has to count. Some apps don't tell of them: those of long ago are others.
void DODALogic::OnMahjongDoubleClick(int slot) {
    constexpr double longest = 0.5;
    const auto now = touchHand();
    // With now at 10.0, a tap at 9.7 has to pass discards, while one at 9.2 is left out of
    // account.
    const bool counts = std::ranges::all_of(
        taps_, [&](const Touch& tap) { return tap.time < now.time - longest || discards(tap); });
    if (counts && discards(now) && mayPlay(slot) && IsDoubleClickMode()) {
        UserSendCard(slot);
    }
}

void DODALogic::UserSendCard(int slot) {
    const int tile = cbCardData()[slot];
    HideUIByCardSended();
    // An empty slot sends nothing, yet the offer is passed and the countdown stopped all the same.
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
    // One tile at most is highlighted. Going from tile 5 to tile 8 gives 5 its material 0 back,
    // then paints 8 with 1; tile 0 paints nothing.
    paint(isHighlight ? lastHighlightCard : tile, 0);
    if (isHighlight) {
        paint(tile, 1);
    }
    lastHighlightCard = isHighlight ? tile : 0;
}

void DODALogic::ShowChuPaiTextAnim(bool visible) {
    screen().chuPaiTextAnim->SetActive(visible);
}

void DODALogic::StartVibrateCountdown() {
    StopVibrateCountdown();
    countdownCoroutine = round.start(Countdown());
}

void DODALogic::StopVibrateCountdown() {
    StopCoroutine(std::exchange(countdownCoroutine, {}));
}

Coroutine DODALogic::Countdown() {
    // With 15 seconds to discard, the urging comes after 12, 13 and 14 of them.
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
