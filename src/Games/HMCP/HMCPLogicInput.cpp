#include <algorithm>
#include <array>

#include "Games/HMCP/HMCPLogic.h"
#include "Shell/GameMessage.h"

namespace tables::HMCP {

// The own hand: one raised card, and the ways to discard it.

HMCPHand HMCPLogic::ownHand() const {
    const auto own = std::ranges::find(seats, true, &Seat::known);
    return own == seats.end() ? HMCPHand() : own->hand;
}

// An offer at the own turn comes before the discard, and so does that of two jiang cards. A hand that waits
// for another card can't discard either.
bool HMCPLogic::maySend() const {
    const bool asked = Operater && (Operater->wResumeUser == ownChair() || jiangBuInfo);
    return canSendCard && isSeat(ownChair()) && !asked && ownHand().hasToDiscard();
}

void HMCPLogic::checkChuPai() {
    pressPositionY.reset();  // a drag means what was there before
    screen().ShowYourTurn(maySend());
    screen().ShowChuPaiButton(maySend() && mayPlaySelected());
}

void HMCPLogic::lowerPoker() {
    selectedIndex = 0;
    screen().SetPokerUp(0);
    screen().checkSelectedCard(0);
    checkChuPai();
}

void HMCPLogic::OnSelectPoker(int place) {
    selectedIndex = place == selectedIndex ? 0 : place;
    screen().SetPokerUp(selectedIndex);
    screen().checkSelectedCard(selectedPoker());
    checkChuPai();
}

// The raised card goes when it is drawn upwards.
void HMCPLogic::OnPressCard(int place, bool pressed) {
    constexpr double rise = 0.13;
    constexpr double halfPixel = 0.5;
    const auto& pointer = World::current().pointer;
    if (place != selectedIndex || discardsDraw) {
        return;
    }
    if (pressed) {
        pressPositionY = pointer.y;
    } else if (const auto pressedAt = std::exchange(pressPositionY, std::nullopt)) {
        if (pointer.y - *pressedAt >= rise * pointer.screenHeight - halfPixel) {
            sendOneCard();
        }
    }
}

void HMCPLogic::sendOneCard() {
    if (mayPlaySelected() && sendOutCardMsg(selectedPoker())) {
        lowerPoker();
    }
}

bool HMCPLogic::sendOutCardMsg(int card) {
    if (!maySend() || !sendGameMessage(SUB_C_OUT_CARD, {card})) {
        return false;
    }
    canSendCard = false;
    checkChuPai();
    return true;
}

// Who has declared tianting discards every later draw that brings nothing; a xi card waits for another one.
void HMCPLogic::startTianTing() {
    StopCoroutine(tianTing_);
    if (discardsDraw && maySend()) {
        tianTing_ = round.start(TianTingSendCard());
    }
}

Coroutine HMCPLogic::TianTingSendCard() {
    co_await WaitForSeconds(1);
    if (const int card = ownHand()[HMCPHand::drawn]; card != xiCard) {
        sendOutCardMsg(card);
    }
}

// What is offered to the player, and the answers.

void HMCPLogic::onOperateNotify(ZOzReader& reader) {
    constexpr int twoJiangCards = 5;
    Operation offer;
    offer.wResumeUser = reader.chair(GAME_PLAYER);
    offer.cbActionMask = reader.readByte();
    offer.cbActionCard = reader.tile(xiCard);
    if (reader.readByte() != twoJiangCards) {
        onHandleOperate(offer);
        return;
    }
    // What the first turn has brought is still offered beside it.
    auto all = Operater.value_or(offer);
    all.cbActionMask |= offer.cbActionMask;
    onHandleOperate(all);
    jiangBuInfo = offer;
    canSendCard = canSendCard && offer.cbActionMask != WIK_NULL;  // others are asked first
    checkChuPai();
}

void HMCPLogic::onHandleOperate(const Operation& offer) {
    dropOffer();
    if (offer.cbActionMask != WIK_NULL) {
        Operater = offer;
        showOffer();
    }
    checkChuPai();
}

void HMCPLogic::dropOffer() {
    Operater.reset();
    jiangBuInfo.reset();
    screen().HideControl();
}

// Who watches can't answer.
void HMCPLogic::showOffer() {
    screen().ShowControl(Operater && isSeat(ownChair()) ? Operater->cbActionMask : WIK_NULL);
}

// A claim waits for its answer. An own offer that comes behind the discard says that the turn isn't over.
void HMCPLogic::sendOperateCard(int cbOperateCode, int cbOperateCard) {
    if (Operater && sendGameMessage(SUB_C_OPERATE_CARD, {cbOperateCode, cbOperateCard})) {
        const bool ownTurn = canSendCard || Operater->wResumeUser == ownChair();
        dropOffer();
        canSendCard = ownTurn && cbOperateCode == WIK_NULL;
        checkChuPai();
        startTianTing();
    }
}

void HMCPLogic::onUIControlCallback(int typeName, int, int claims) {
    if (!Operater) {
        return;
    }
    const int card = Operater->cbActionCard;
    if (typeName == ChoicePass) {
        sendOperateCard(WIK_NULL, card);
    } else if (typeName == ChoiceGang) {
        choseGang(claims);
    } else {
        sendOperateCard(claims, claims == WIK_TIANTING ? 0 : card);
    }
}

void HMCPLogic::choseGang(int claims) {
    const auto options = gangOptions(claims);
    if (options.size() > 1) {
        screen().OnShowGangChose(options);
    } else if (!options.empty()) {
        sendOperateCard(options.front().claim, options.front().card);
    }
}

void HMCPLogic::onGangPaiInfo(ZOzReader& reader) {
    gangPai = readHMCPGangs(reader, cards);
}

// Those of a button. The server's list may be older than the offer, and then the offer's own card counts. Two
// jiang cards have a card of their own.
std::vector<HMCPGang> HMCPLogic::gangOptions(int claims) const {
    constexpr std::array<int, 5> order{WIK_SANGZHANGAMING_GANG, WIK_SANGZHANGAN_GANG, WIK_AN_GANG,
                                       WIK_BU_GANG, WIK_GANG_BU};
    const bool exchanges = jiangBuInfo && Operater->cbActionMask & claims & WIK_GANG_BU;
    const int others = exchanges ? claims & ~WIK_GANG_BU : claims;
    const int offered = Operater->cbActionMask & others;
    std::vector<HMCPGang> options;
    std::ranges::copy_if(gangPai, std::back_inserter(options),
                         [others](const HMCPGang& gang) { return (gang.claim & others) != 0; });
    if (options.empty() || (options.size() == 1 && !(options.front().claim & offered))) {
        const auto claim = std::ranges::find_if(order, [offered](int each) { return (each & offered) != 0; });
        if (Operater->cbActionCard != 0 && claim != order.end()) {
            options = {{Operater->cbActionCard, *claim}};
        } else if (exchanges) {
            options.clear();
        }
    }
    if (exchanges) {
        options.push_back({jiangBuInfo->cbActionCard, WIK_GANG_BU});
    }
    return options;
}

}  // namespace tables::HMCP
