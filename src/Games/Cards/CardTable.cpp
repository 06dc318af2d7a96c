/*
 * Runs the course of play from the deal to the hands left at the end, asking the profile's rules
 * what may be played and leaving the drawing to UICardTable. Plays and passes go through
 * showOutCard() or onPassCard(), which show them and end in giveTurn(); that opens the own turn or
 * starts another seat's countdown. On the own turn the screen's buttons call back into
 * TryToOutCard(), sendBuChuPai() and ShowTiShiPoker(). Both sides share lastOutCard, the play to
 * beat, and canSendCard, which lets one answer out per turn. InitObj() has to come first, because
 * it creates the hand that the rest works on.
 */
#include "Games/Cards/CardTable.h"

#include <algorithm>
#include <random>
#include <utility>

#include "Games/Cards/CardHand.h"
#include "Games/Cards/UICardTable.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"

namespace tables {

UICardTable& CardTable::cardScreen() const {
    return *UICardTable::getInstance();
}

std::unique_ptr<OwnHand> CardTable::makeHand(std::function<void()> onPick) {
    return std::make_unique<CardHand>(rules, cardScreen().selfPokerUI, std::move(onPick));
}

// makeParts() comes last so that a game's override finds the hand, the slots and audioCtrl in
// place. The callback given to the hand zeroes pokerResultIndex, so the hints start again from the
// first.
void CardTable::InitObj() {
    auto& screen = cardScreen();
    hand = makeHand([this] { pokerResultIndex = 0; });
    totalCardNumCached = Slots<int>(GAME_PLAYER);
    mingPaiCard = Slots<Cards>(GAME_PLAYER);
    audioCtrl = needInScene<AudioDictionaries>(AudioDictionaries::local);
    screen.audioCtrl = audioCtrl;
    ChangeBGM("MusicEx_Welcome");
    UpdateRoomBeiShu(1);
    makeParts();
}

void CardTable::endSequences() {
    TableLogic::endSequences();
    canSendCard = false;
    cardScreen().StopWaiting();
}

void CardTable::clearTable() {
    lastOutCard = {};
    hand->selfPokers.clear();
    hand->ClearPokersUp();
    hand->showPokers(false);
    auto& screen = cardScreen();
    for (int slot = 1; slot <= GAME_PLAYER; ++slot) {
        totalCardNumCached[slot] = 0;
        mingPaiCard[slot].clear();
        screen.showOutPokers(slot, {}, false);
        screen.ShowCardObj(slot, false);
    }
    screen.ResetAll();
}

void CardTable::checkRoundData() {
    if (GlobalDataManager::getInstance().isGoldenGame()) {
        cardScreen().SetPlayerIconVisiable(false);
    }
    TableLogic::checkRoundData();
}

// The cards are kept in dealt_ because the coroutine reads them across its waits and finishDeal()
// needs the whole hand.
void CardTable::deal(const Cards& dealt) {
    dealt_ = dealt;
    dealing_ = round.start(FaPaiAnim());
}

Coroutine CardTable::FaPaiAnim() {
    for (const int card : dealt_) {
        hand->selfPokers.push_back(card);
        hand->showPokers(false);
        PlayAudio(cards.dealSound);
        co_await WaitForSeconds(dealTime());
        onCardDealt();
    }
}

// Assigns the whole hand instead of adding the rest: with 17 cards dealt and 5 shown, the result
// is 17. The coroutine is stopped first, or it would go on appending cards. Once the deal has
// ended this does nothing, so cards already played don't come back.
void CardTable::finishDeal() {
    if (World::current().scheduler.running(dealing_)) {
        StopCoroutine(dealing_);
        hand->selfPokers = dealt_;
        hand->showPokers(false);
    }
}

// The count is made visible before the number is set, because ShowCardNum() hides it again at 0.
void CardTable::setCardCount(int chair, int count) {
    const int slot = seatSlot(chair);
    totalCardNumCached[slot] = count;
    cardScreen().ShowCardObj(slot, true);
    cardScreen().ShowCardNum(slot, count);
}

// The exchange makes a second call do nothing, so the mask and the countdowns are touched only if
// a turn was open.
void CardTable::leaveTurn() {
    if (std::exchange(canSendCard, false)) {
        hand->SetMask(false);
        cardScreen().StopWaiting();
    }
}

// Asking for the music that was last set changes nothing, so it doesn't start over.
void CardTable::ChangeBGM(const std::string& newBgm) {
    if (newBgm != lastBgm) {
        if (!lastBgm.empty()) {
            audioCtrl->Stop(lastBgm);
        }
        lastBgm = newBgm;
        PlayAudio(newBgm);
    }
}

// Both ends are included: random(1, 4) gives 1, 2, 3 or 4. min must not exceed max.
int CardTable::random(int min, int max) const {
    return std::uniform_int_distribution(min, max)(World::current().random);
}

// Nothing is sent unless the turn is open. canSendCard falls only after a successful send, so a
// failed one can be tried again, while a second click after success sends nothing.
bool CardTable::endTurn(int message, const std::vector<int>& bytes) {
    if (!canSendCard || !sendGameMessage(message, bytes)) {
        return false;
    }
    canSendCard = false;
    showThinking(ownChair(), false);
    return true;
}

// Type, number of cards, then the cards: type 2 with cards 5 and 21 becomes {2, 2, 5, 21}.
std::vector<int> CardTable::outCardBytes(const OutCard& play) const {
    std::vector<int> bytes{play.cbCardType, static_cast<int>(play.cbCardData.size())};
    bytes.insert(bytes.end(), play.cbCardData.begin(), play.cbCardData.end());
    return bytes;
}

bool CardTable::sendOutCardMsg(const OutCard& play) {
    return endTurn(cards.SUB_C_OUT_CARD, outCardBytes(play));
}

bool CardTable::sendBuChuPai() {
    const bool passed = endTurn(cards.SUB_C_PASS_CARD, {});
    if (passed) {
        hand->ResetPokersUp();
    }
    return passed;
}

CardTable::TryResult CardTable::TryToOutCard() {
    const Cards raised = hand->selectedPokers();
    if (raised.empty()) {
        return nothingRaised;
    }
    // The type is found with the play to beat in view, since the same cards may count as more than
    // one type. On a lead lastOutCard is empty.
    const OutCard play = rules.GetSelectedCardType(raised, lastOutCard);
    if (!rules.ContrastPokers(lastOutCard, play)) {
        return againstRules;
    }
    return sendOutCardMsg(play) ? sent : notSent;
}

void CardTable::ShowTiShiPoker() {
    const auto pokerResult = rules.CalculatePoker(hand->freePokers(), lastOutCard);
    if (pokerResult.empty()) {
        hand->ResetPokersUp();
    } else {
        // The modulo starts the hints over after the last: with three of them, indexes 0, 1, 2, 3
        // raise the first, second, third and first again.
        hand->ShowSelectedPoker(pokerResult[pokerResultIndex % pokerResult.size()]);
        ++pokerResultIndex;
    }
}

void CardTable::playCardTypeAudio(const OutCard& play, int wOutCardUser) {
    PlayAudio("Special_give");
    const auto found = cards.plays.find(play.cbCardType);
    if (found != cards.plays.end()) {
        const auto& look = found->second;
        // back() needs at least one card, so this is called only for plays, not for passes.
        PlayAudio(wOutCardUser, look.voice + (look.namesCard ? cardAudio(play.cbCardData.back()) : ""));
        PlayAudio(look.sound);
    }
}

// Who has stood up goes on looking into the hand at the bottom.
Cards& CardTable::knownHand(int chair) {
    // Returns a reference into the table's own state, so what setHand() and takeFromHand() write
    // through it lasts.
    return seatSlot(chair) == 1 ? hand->selfPokers : mingPaiCard[seatSlot(chair)];
}

void CardTable::setHand(int chair, const Cards& held) {
    knownHand(chair) = held;
    rules.SortPoker(knownHand(chair));
    showHand(chair);
}

void CardTable::showHand(int chair) {
    if (seatSlot(chair) == 1) {
        hand->showPokers(isLord(chair));
    } else {
        cardScreen().showMingPai(seatSlot(chair), knownHand(chair), isLord(chair));
    }
}

void CardTable::takeFromHand(int chair, const Cards& played) {
    const int slot = seatSlot(chair);
    int& count = totalCardNumCached[slot];
    // The size is cast so that the subtraction stays signed: 2 - 5 gives -3, which max() lifts to
    // 0.
    count = std::max(0, count - static_cast<int>(played.size()));
    if (slot != 1) {
        countCards(played);
        cardScreen().ShowCardNum(slot, count);
    }
    Cards& held = knownHand(chair);
    // An empty known hand means hidden cards, so only the count changes and there is nothing to
    // compare it with.
    if (held.empty()) {
        return;
    }
    if (slot == 1) {
        hand->remove(played);
    } else {
        RemovePoker(held, played);
    }
    showHand(chair);
    // held refers to the hand itself and so has its new size here. After 5 of 17 cards both should
    // say 12; if a card wasn't found in the hand, they differ.
    if (static_cast<int>(held.size()) != count) {
        recoverHand(chair);
    }
}

void CardTable::showHandLeft(int chair, Cards left) {
    const int slot = seatSlot(chair);
    // With no cards left, the row keeps showing the seat's last play.
    if (!left.empty()) {
        rules.SortPoker(left);
        cardScreen().showOutPokers(slot, left, isLord(chair));
    }
    cardScreen().showMingPai(slot, {}, false);
    cardScreen().ShowCardObj(slot, false);
}

void CardTable::showOutCard(const OutCardInfo& info, bool reconnect) {
    const auto& [play, wOutCardUser, wCurrentUser, bNewTurn] = info;
    auto& screen = cardScreen();
    canSendCard = false;
    screen.StopWaiting();
    screen.ClearUIText();
    if (isSeat(wOutCardUser) && !(reconnect && play.cbCardData.empty())) {
        const int slot = seatSlot(wOutCardUser);
        showThinking(wOutCardUser, false);
        screen.showOutPokers(slot, play.cbCardData, isLord(wOutCardUser));
        if (play.cbCardData.empty()) {
            screen.ShowUIText(slot, UICardTable::passText);
        } else {
            // The own play leaves nothing to beat, so if the turn comes round without another
            // play, it is a lead.
            lastOutCard = wOutCardUser == ownChair() ? OutCard() : play;
            playCardTypeAudio(play, wOutCardUser);
            screen.PlayCardTypeAnim(play.cbCardType, slot);
            if (!reconnect) {
                takeFromHand(wOutCardUser, play.cbCardData);
            }
        }
    }
    giveTurn(wCurrentUser, bNewTurn);
}

void CardTable::onPassCard(int wPassUser, int wCurrentUser, bool bNewTurn) {
    auto& screen = cardScreen();
    // The rows are cleared before the pass is marked, so the new turn begins with no played cards
    // on the table.
    if (bNewTurn) {
        for (int slot = 1; slot <= GAME_PLAYER; ++slot) {
            screen.showOutPokers(slot, {}, false);
        }
    }
    if (isSeat(wPassUser)) {
        const int slot = seatSlot(wPassUser);
        canSendCard = false;
        if (wPassUser == ownChair()) {
            hand->SetMask(false);
        }
        screen.StopWaiting();
        screen.showOutPokers(slot, {}, false);
        screen.ShowUIText(slot, UICardTable::passText);
        PlayAudio(wPassUser, "buyao" + std::to_string(random(1, 4)));
        showThinking(wPassUser, false);
    }
    giveTurn(wCurrentUser, bNewTurn);
}

void CardTable::giveTurn(int chair, bool bNewTurn) {
    // Without a valid chair nobody acts next, and neither buttons nor a countdown appear.
    if (!isSeat(chair)) {
        return;
    }
    if (chair == ownChair()) {
        showMyTurn(bNewTurn ? OutCard() : lastOutCard);
    } else {
        waitFor(chair);
    }
}

void CardTable::waitFor(int chair) {
    const int slot = seatSlot(chair);
    cardScreen().showOutPokers(slot, {}, false);
    cardScreen().UserStartCountdown(slot, UICardTable::sendCardCountdownTime);
    showThinking(chair, true);
}

void CardTable::showMyTurn(const OutCard& last) {
    auto& screen = cardScreen();
    // Stored before the buttons appear, because TryToOutCard() and the hints compare with
    // lastOutCard; on a lead this empties it.
    lastOutCard = last;
    canSendCard = true;
    pokerResultIndex = 0;
    screen.showOutPokers(seatSlot(ownChair()), {}, false);
    if (last.cbCardData.empty()) {
        screen.ShowSendCardButton1();
    } else if (rules.CalculatePoker(hand->selfPokers, last).empty()) {
        screen.ShowYaoBuQiButton();
        hand->SetMask(!isRecordMode());
    } else {
        screen.ShowSendCardButton();
    }
    showThinking(ownChair(), true);
}

}  // namespace tables
