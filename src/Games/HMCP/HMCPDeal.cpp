/*
 * Runs the deal as a chain of coroutines, with deal_ as the handle of the current one. Without a
 * sale FaQuanPaiAnim shows all places at once; with one, Fa5PaiAnim stops after five cards and
 * makes the offer, and dealRest goes on with FaLeftPaiAnim when the result comes. Both ways meet
 * in ShowXiPaiAnim and end in ShowSortedPoker, which opens the first turn.
 */
#include <utility>

#include "Games/HMCP/HMCPTable.h"

namespace tables::HMCP {

// From the first card to the first turn.

void HMCPTable::startDeal() {
    constexpr std::uint32_t sold = 0x40 | 0x80 | 0x100;
    dealing_ = true;
    // Any one of the three bits is enough for the deal to stop at five cards.
    buying_ = (GlobalDataManager::getInstance().getOpenGameSet() & sold) != 0;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        seats[chair].hand = gameStart.seats[chair].cbCardData;
    }
    deal_ = round.start(buying_ ? Fa5PaiAnim() : FaQuanPaiAnim());
}

Coroutine HMCPTable::showDealt(int from, int to, double pause) {
    for (int place = from; place <= to; ++place) {
        for (int chair = 0; chair < GAME_PLAYER; ++chair) {
            if (seats[chair].known) {
                screen().showHandCard(seatSlot(chair), place, seats[chair].hand[place]);
            }
        }
        // The pause follows each place, not each chair, so all known hands grow together.
        co_await WaitForSeconds(pause);
    }
}

Coroutine HMCPTable::Fa5PaiAnim() {
    co_await showDealt(1, 5, pace_.firstFive);
    for (int slot = 1; slot <= GAME_PLAYER; ++slot) {
        screen().SetHandCardNum(slot, 5);
    }
    offerDeal();
}

Coroutine HMCPTable::FaLeftPaiAnim() {
    co_await showDealt(1, 5, 0);
    co_await showDealt(6, HMCPHand::drawn, pace_.others);
    co_await ShowXiPaiAnim();
}

Coroutine HMCPTable::FaQuanPaiAnim() {
    co_await showDealt(1, HMCPHand::drawn, pace_.others);
    co_await ShowXiPaiAnim();
}

void HMCPTable::onBuyResult(ZOzReader& reader) {
    reader.skip(1);  // cbBuyZhuang
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        screen().SetMaiZhuangTip(seatSlot(chair), reader.readBoolean());
    }
    dealRest();
}

void HMCPTable::dealRest() {
    // The exchange lets the rest start only once, whether the result or finishDeal comes first.
    // The old coroutine is stopped because it may still be showing the first five.
    if (std::exchange(buying_, false)) {
        StopCoroutine(deal_);
        deal_ = round.start(FaLeftPaiAnim());
    }
}

void HMCPTable::finishDeal() {
    // Fa5PaiAnim ends at the offer, so deal_ must first be switched to the coroutine that runs
    // through to the first turn.
    dealRest();
    World::current().scheduler.finish(deal_);
}

Coroutine HMCPTable::ShowXiPaiAnim() {
    screen().ShowJiangCard(gameStart.cbJiangCard);
    bool anyXiCard = false;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (gameStart.seats[chair].cbXiCard > 0) {
            anyXiCard = true;
            screen().playEffect("UITeXiao_BuXi", seatSlot(chair));
            AddXiPaiPokers(chair, gameStart.seats[chair].cbXiCard);
        }
    }
    // One wait serves all chairs, since their effects start in the same pass; without xi cards
    // there is none.
    if (anyXiCard) {
        co_await WaitForSeconds(pace_.xiCards);
    }
    co_await ShowSortedPoker();
}

// The 23rd card is its owner's draw.
Coroutine HMCPTable::ShowSortedPoker() {
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        // The second set of cards replaces the dealt one. Only places 1 to 22 are sorted and shown
        // here, so that place 23 keeps the draw.
        seats[chair].hand = gameStart.seats[chair].cashedCardData;
        seats[chair].hand.sortStanding();
    }
    co_await showDealt(1, HMCPHand::drawn - 1, pace_.sorted);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        CalculatePlayerHandCardCount(chair, wbankerUser);
    }
    currentCardUserChairId = gameStart.wCurrentUser;
    if (isSeat(gameStart.wCurrentUser)) {
        showTurn(gameStart.wCurrentUser);
    }
    dealing_ = false;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        // The draw leaves the hand before onGetCard brings it in as any other draw; chairs with an
        // empty last place are skipped.
        if (const int card = seats[chair].hand.takeDrawn()) {
            onGetCard(chair, card, gameStart.cbUserAction);
        }
    }
    onDealt();
}

}  // namespace tables::HMCP
