/*
 * Takes a round from the calls for lord to the lord's first lead. Server messages are decoded,
 * shown at the seat that answered and turned into the question to the next seat. Once the lord is
 * confirmed he gets the bottom cards, and the table either waits for the doubling or opens the
 * play at once. The lord's chair, the count of doubling answers and the flag that play has begun
 * are shared between these steps, so openPlay may be reached by several paths and still act once.
 */
#include <array>

#include "Games/DDZ/DDZCards.h"
#include "Games/DDZ/DDZTable.h"
#include "Games/GoldRoom/Broadcasts.h"
#include "Games/GoldRoom/CardCounter.h"

namespace tables::DDZ {

// From the deal to the lord's lead: open hands, calls and snatches, the bottom cards, the doubling.

// The fewer cards the player has seen, the more it brings to open the hand.
void DDZTable::offerMingPai() {
    // Up to 6 cards give 4, 7 to 14 give 3, and 15 or more give 2. askForBid comes through here
    // again, so the button follows the present size of the hand.
    const auto seen = hand->selfPokers.size();
    const int multiple = seen <= 6 ? 4 : seen <= 14 ? 3 : 2;
    // canBrightCard is set by showBrightCard once the own hand has been opened, so here it
    // withdraws the offer instead of allowing it.
    const bool offered = offersDoubles() && isSeat(ownChair()) && !canBrightCard;
    screen().ShowMingPaiButton(offered ? std::optional(multiple) : std::nullopt);
}

void DDZTable::onBrightCard(ZOzReader& reader) {
    const int wUserChairID = reader.chair(GAME_PLAYER);
    // Unused, but it has to be read, since the fields after it are found by position alone.
    reader.readByte();  // bType
    const Cards held = readCards(reader, cards.handSlots);
    UpdateRoomBeiShu(reader.readInt());
    if (isSeat(wUserChairID)) {
        showBrightCard(wUserChairID, held);
        PlayAudio(wUserChairID, "mingpai");
    }
}

void DDZTable::showBrightCard(int chair, const Cards& held) {
    const int slot = seatSlot(chair);
    screen().ShowMingPaiMark(slot, true);
    // For the own seat only the marks and the offer change. For another seat the cards sent become
    // its known hand.
    if (chair == ownChair()) {
        canBrightCard = true;
        screen().ShowMingPaiButton({});
        screen().ShowMingPaiTip(true);
    } else {
        setHand(chair, held);
    }
}

void DDZTable::onCallLord(ZOzReader& reader) {
    userCallLord(readBid(reader));
}

void DDZTable::onSnagLord(ZOzReader& reader) {
    userSnagLord(readBid(reader));
}

void DDZTable::userCallLord(const BidInfo& bid) {
    showBid(bid.wBidUser, bid.accepted ? UIJQDDZ::callText : UIJQDDZ::noCallText,
            bid.accepted ? "Order" : "NoOrder");
    // When restorePhase replays a question, the bid has no bidder: showBid then passes over it and
    // only the question is put.
    askForBid(bid.wCurrentUser, UIJQDDZ::call);
    UpdateRoomBeiShu(bid.lTotalMulti);
}

void DDZTable::userSnagLord(const BidInfo& bid) {
    showBid(bid.wBidUser, bid.accepted ? UIJQDDZ::snatchText : UIJQDDZ::noSnatchText,
            bid.accepted ? "Rob" + std::to_string(random(1, 3)) : "NoRob");
    askForBid(bid.wCurrentUser, UIJQDDZ::snatch);
    UpdateRoomBeiShu(bid.lTotalMulti);
}

void DDZTable::showBid(int chair, int bid, const std::string& voice) {
    if (isSeat(chair)) {
        screen().ShowUIText(seatSlot(chair), bid);
        PlayAudio(chair, voice);
    }
}

void DDZTable::askForBid(int chair, UIJQDDZ::Bid bid) {
    constexpr int seconds = 10;
    offerMingPai();
    // Whatever was awaited ends even when no seat is asked next, so the last answer leaves no
    // countdown behind.
    screen().StopWaiting();
    if (!isSeat(chair)) {
        return;
    }
    screen().ShowUIText(seatSlot(chair), UIJQDDZ::noText);
    if (chair != ownChair()) {
        screen().UserStartCountdown(seatSlot(chair), seconds);
    } else if (!isRecordMode()) {
        screen().ShowJiaoDiZhuButton(bid);
    }
}

void DDZTable::onLordConfirmed(ZOzReader& reader) {
    const Cards cbBackCardData = readCards(reader, bottomCards);
    const int lord = reader.chair(GAME_PLAYER);
    const int lTotalMulti = reader.readInt();
    if (!isSeat(lord)) {
        return;
    }
    // Must be set before the steps below: isLord decides who is counted with the bottom cards, and
    // takeBottomCards reads the chair without a check.
    wLordUser = lord;
    lastOutCard = {};
    finishDeal();
    screen().StopWaiting();
    screen().ClearUIText();
    screen().SetPlayerIconFram(false);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        setCardCount(chair, dealtCards + (isLord(chair) ? bottomCards : 0));
        showFigure(chair, "stand");
    }
    takeBottomCards(cbBackCardData);
    screen().SetDiZhuDiPai(cbBackCardData);
    UpdateRoomBeiShu(lTotalMulti);
    PlayAudio("Special_querendizhu");
    ChangeBGM("MusicEx_Normal");
    hand->EnableTouch(!isRecordMode());
    if (auto* broadcasts = part<Broadcasts>()) {
        broadcasts->ask();
    }
    // Without doubling the play opens here. With it, openPlay is called when waitForDoubles ends,
    // or at the live table from onGameStart.
    if (offersDoubles()) {
        askForDoubles();
    } else {
        openPlay();
    }
}

void DDZTable::askForDoubles() {
    // Someone without a seat gets no question, but the wait below still runs, because it is what
    // opens the play.
    if (isSeat(ownChair())) {
        screen().AutoDoubleCard();
    }
    round.start(waitForDoubles());
}

// The own ones stand raised, so that they are seen among the others.
void DDZTable::takeBottomCards(const Cards& bottom) {
    Cards held = knownHand(*wLordUser);
    // A hand that isn't known stays so. Its growth shows only in the card count that
    // onLordConfirmed has set.
    if (held.empty()) {
        return;
    }
    held.insert(held.end(), bottom.begin(), bottom.end());
    setHand(*wLordUser, held);
    if (isLord(ownChair())) {
        countCards(bottom);
        // Remembered so that lowerBottomCards can tell these cards from the player's own picks. A
        // replay raises none.
        raised_ = isRecordMode() ? Cards() : bottom;
        hand->ShowSelectedPoker(raised_);
    }
}

// What the player has picked meanwhile stays, and so do they if he has lowered one of them or they are part
// of his play.
void DDZTable::lowerBottomCards() {
    const Cards picked = hand->selectedPokers();
    Cards others = picked;
    RemovePoker(others, raised_);
    // With 5 picked, 3 of them raised, 2 others remain and 2 + 3 = 5: untouched. Had he lowered
    // one, 4 would be picked, and 2 + 3 no longer matches.
    const bool untouched = others.size() + raised_.size() == picked.size();
    // The raised cards alone are lowered in any case. With others picked too, they are lowered
    // only if the whole selection makes no valid lead.
    if (untouched && (others.empty() || rules.GetSelectedCardType(picked, {}).cbCardType == CT_ERROR)) {
        hand->ShowSelectedPoker(others);
    }
}

void DDZTable::onDoubleScore(ZOzReader& reader) {
    struct Answer {
        const char* text;
        const char* voice;
    };
    // Indexed by the answer's type, 0 to 2, so the order of the entries matters and has to fit the
    // bound given to reader.count.
    constexpr std::array<Answer, 3> answers{
        {{"不加倍", "bujiabei"}, {"加倍", "jiabei"}, {"超级加倍", "jiabei"}}};
    const int wUserChairID = reader.chair(GAME_PLAYER);
    const int bType = reader.count(2);
    // Counted for each message, even one without a valid seat, since waitForDoubles ends early on
    // this number.
    ++jiabeiCount;
    UpdateRoomBeiShu(reader.readInt());
    if (isSeat(wUserChairID)) {
        const int slot = seatSlot(wUserChairID);
        const auto& answer = answers.at(bType);
        screen().ShowUserChat(slot, answer.text, wUserChairID);
        PlayAudio(wUserChairID, answer.voice);
        if (bType > 0) {
            screen().ShowDoubleCard(slot, bType);
        }
    }
}

Coroutine DDZTable::waitForDoubles() {
    constexpr int seconds = 5;
    // Looks once a second, so the play opens within about a second of the last answer, and after
    // five waits even if answers are lacking.
    for (int waited = 0; waited < seconds && jiabeiCount < GAME_PLAYER; ++waited) {
        co_await WaitForSeconds(1);
    }
    openPlay();
}

void DDZTable::openPlay() {
    // The end of the wait and the server's start message can both lead here. The flag lets the
    // first through and turns the second away, and without a lord there is nobody to lead.
    if (!wLordUser || playBegun_) {
        return;
    }
    playBegun_ = true;
    screen().StopWaiting();
    if (auto* counter = part<CardCounter>()) {
        counter->show();
    }
    lowerBottomCards();
    if (isLord(ownChair())) {
        showMyTurn({});
    } else {
        waitFor(*wLordUser);
    }
}

}  // namespace tables::DDZ
