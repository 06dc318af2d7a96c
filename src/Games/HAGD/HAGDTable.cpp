/*
 * Carries a round for four chairs in two teams from the deal through the tribute and the plays to
 * the settlement, reading each message and passing its data on to the hands and the screen. The
 * level is shared by the rules, the hand and the wild cards, so it has to be set before cards are
 * dealt. Who leads first hangs on opening_, the delayed start for the banker, and opened_, which
 * notes that this start has happened. A tribute message without a leader, or a play, cancels both.
 */
#include "Games/HAGD/HAGDTable.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "Games/HAGD/UIHAGDSettlement.h"
#include "Shell/GameMessage.h"

namespace tables::HAGD {

HAGDTable::HAGDTable(const CardProfile& cardProfile) : CardTable(cardProfile) {
    rules = level.cardRules();
}

std::unique_ptr<OwnHand> HAGDTable::makeHand(std::function<void()> /*onPick*/) {
    return std::make_unique<HAGDHand>(level, screen().scriptPanel,
                                      [this] { screen().ShowBuFuHeGuiZei(true); });
}

std::vector<int> HAGDTable::outCardBytes(const OutCard& play) const {
    std::vector<int> bytes{static_cast<int>(play.cbCardData.size())};
    std::ranges::transform(play.cbCardData, std::back_inserter(bytes), &HAGDRules::toServer);
    return bytes;
}

bool HAGDTable::sendPayTribute(bool pays, int card) {
    constexpr int SUB_C_PAY_TRIBUTE = 4;
    return sendGameMessage(SUB_C_PAY_TRIBUTE, {pays ? 1 : 2, ownChair(), 0, HAGDRules::toServer(card)});
}

void HAGDTable::sendCleanCard() {
    constexpr int SUB_C_CLEAN_CARD = 12;
    // The columns are dissolved only after the request was sent; if sending fails, the player's
    // own arrangement stays.
    if (isGaming() && isSeat(ownChair()) && sendGameMessage(SUB_C_CLEAN_CARD, {})) {
        columns().dissolveColumns();
    }
}

void HAGDTable::clearTable() {
    CardTable::clearTable();
    opened_ = false;
}

// The next table tells its own levels and multiple.
void HAGDTable::enterTable() {
    CardTable::enterTable();
    series = {};
    screen().HideSeries();
    UpdateRoomBeiShu(1);
}

void HAGDTable::SetDuiJu() {
    constexpr int mostRounds = 100;
    if (keepsSeats()) {
        return;
    }
    if (GlobalDataManager::getInstance().getOpenTotalCount() <= mostRounds) {
        // CardTable's version is named outright, since showRound() here leads back to SetDuiJu()
        // and would never end.
        CardTable::showRound();
        return;
    }
    const int passes = series.CurrentUpACount;
    screen().ShowRoundText(passes > 0 ? "过A次数:" + std::to_string(passes) + "次" : "");
}

void HAGDTable::UpdateRoomBeiShu(Multiple lTotalMulti) {
    if (lTotalMulti) {
        screen().ShowTotalBeiShu(std::to_string(*lTotalMulti));
    }
}

void HAGDTable::showSeries(const Series& reached, int wBanKerUser) {
    series = reached;
    level.setLevel(reached.round);
    // Partners sit across from each other, so a chair's parity is its team: chairs 1 and 3 both
    // give 1.
    screen().SetSeries(reached.teams, bottomChair() % 2, wBanKerUser % 2);
    if (GlobalDataManager::getInstance().isOpenRoom()) {
        SetDuiJu();
    }
}

void HAGDTable::beginRound(const HAGDGameStart& start) {
    openRound();
    reachedPlaces = {};
    // Has to come before the deal, as the hand is ordered by the level that is set here.
    showSeries(start.series, start.wBanKerUser);
    UpdateRoomBeiShu(start.lTotalMulti);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& dealt = start.cbHandCardData.at(static_cast<std::size_t>(chair));
        setCardCount(chair, dealtCards);
        if (chair == bottomChair()) {
            deal(dealt);
        } else if (!dealt.empty()) {
            setHand(chair, dealt);
        }
    }
    opening_ = round.start(Send_MyCard(start.wBanKerUser));
}

// A tribute that begins meanwhile holds the play until it names who leads.
Coroutine HAGDTable::Send_MyCard(int wBanKerUser) {
    constexpr double untilLead = 2;
    co_await WaitForSeconds(untilLead);
    opened_ = true;
    openPlay(wBanKerUser);
}

void HAGDTable::holdPlay() {
    // Within the two seconds it is enough to stop the coroutine. After them the banker's turn has
    // already been given and has to be taken back. The exchange clears opened_, so a further
    // tribute message does not take it back again.
    StopCoroutine(opening_);
    if (std::exchange(opened_, false)) {
        canSendCard = false;
        screen().StopWaiting();
    }
}

void HAGDTable::openPlay(int leader) {
    screen().ResetUserPay();
    screen().tribute = {};
    screen().ShowFlyEffect();
    giveTurn(leader, true);
}

namespace {

// What a step of the tribute does, by its number.
struct PayStep {
    bool marks = false;  // who has to give
    bool takes = false;  // the card from its giver
    bool gives = false;  // it to its receiver
};
// The index is bPayStatus, and the same number differs by room: 2 takes the card from its giver in
// gold rooms, but marks and gives in the others.
constexpr std::array<PayStep, 4> goldSteps{{{}, {.marks = true}, {.takes = true}, {.gives = true}}};
constexpr std::array<PayStep, 4> roomSteps{
    {{.takes = true}, {.marks = true}, {.marks = true, .gives = true}, {.gives = true}}};
constexpr int over = 0;
constexpr int resisted = 4;

}  // namespace

void HAGDTable::onPayTribute(ZOzReader& reader) {
    const auto info = readPayTribute(reader);
    const bool leads = isSeat(info.wCurrentUser);
    if (!leads) {
        holdPlay();
    }
    payCard(info);
    if (info.bPayStatus == resisted) {
        if (golden()) {
            screen().StopWaiting();
        }
        // While the opening still runs it will give the lead itself; giving it here too would
        // start the turn twice.
        if (leads && !World::current().scheduler.running(opening_)) {
            giveTurn(info.wCurrentUser, true);
        }
        round.start(KangGongAnimation());
    } else if (info.bPayStatus == over && leads) {
        // Otherwise the banker's delayed opening could still hand the turn to another chair
        // afterwards.
        StopCoroutine(opening_);
        openPlay(info.wCurrentUser);
    } else if (info.bPayStatus == over && info.bCard == 0 && !isSeat(info.wFromUser) &&
               !isSeat(info.wToUser)) {
        screen().SetUserPay1(info.bPayType);
    }
}

void HAGDTable::payCard(const PayTributeInfo& info) {
    const auto& steps = golden() ? goldSteps : roomSteps;
    const auto number = static_cast<std::size_t>(info.bPayStatus);
    // A number outside the table, such as 4, yields an empty step; a negative one turns huge in
    // the cast and ends up here too.
    const auto step = number < steps.size() ? steps[number] : PayStep();
    if (step.marks) {
        screen().SetUserPay(info.bPayType);
    }
    if (info.bCard == 0) {
        return;
    }
    const bool given = isSeat(info.wFromUser);
    const bool received = isSeat(info.wToUser);
    if (given && received) {
        screen().PlayFlyCard(seatSlot(info.wFromUser), seatSlot(info.wToUser), info.bCard);
    } else if (given && golden()) {
        screen().ShowFlyCard(seatSlot(info.wFromUser), info.bCard);
    }
    const bool own = info.wFromUser == ownChair();
    if (given && own) {
        screen().HideSureButton();
    }
    // The step that names the leader tells again what the others gave.
    if (step.takes && given && (own || !isSeat(info.wCurrentUser))) {
        // With status 0 in a room and a leader named, a card given by chair 3 gets here only where
        // chair 3 is the own one.
        finishDeal();
        takeFromHand(info.wFromUser, {info.bCard});
    }
    if (step.gives && received) {
        finishDeal();
        giveCard(info.wToUser, info.bCard);
    }
}

void HAGDTable::giveCard(int chair, int card) {
    setCardCount(chair, totalCardNumCached[seatSlot(chair)] + 1);
    // Where knownHand() gives no cards, only the count grows, for instance from 27 to 28.
    if (Cards held = knownHand(chair); !held.empty()) {
        held.push_back(card);
        setHand(chair, held);
    }
}

Coroutine HAGDTable::KangGongAnimation() {
    constexpr double afterDeal = 2;
    co_await WaitForSeconds(afterDeal);
    screen().ShowKangGong();
}

void HAGDTable::onOutCard(ZOzReader& reader) {
    OutCardInfo info;
    info.play.cbCardType = reader.readByte();
    const int cbCardCount = reader.count(cards.handSlots);
    info.wCurrentUser = reader.chair(GAME_PLAYER);
    info.wOutCardUser = reader.chair(GAME_PLAYER);
    if (golden()) {
        // In gold and recorded rounds the multiple lies between the chairs and the cards; left
        // unread, it would be taken for cards.
        UpdateRoomBeiShu(reader.readInt());
    }
    info.play.cbCardData = readHAGDCards(reader, cbCardCount);
    playCards(info);
}

void HAGDTable::playCards(const OutCardInfo& info, bool reconnect) {
    // From the first play on the lead is no longer the opening's matter: with opened_ still set, a
    // later holdPlay() would stop a turn that the opening did not give.
    StopCoroutine(opening_);
    opened_ = false;
    finishDeal();
    showOutCard(info, reconnect);
    // The partner sits two chairs on: for a play of chair 3, (3 + 2) % 4 is chair 1.
    if (isSeat(info.wOutCardUser) && (info.wOutCardUser + 2) % 4 == ownChair()) {
        columns().takeFromPartner(info.play.cbCardData);
    }
}

void HAGDTable::onPassCard(ZOzReader& reader) {
    const bool bNewTurn = reader.readBoolean();
    const int wPassUser = reader.chair(GAME_PLAYER);
    const int wCurrentUser = reader.chair(GAME_PLAYER);
    CardTable::onPassCard(wPassUser, wCurrentUser, bNewTurn);
    if (bNewTurn && wCurrentUser == ownChair()) {
        screen().ClearUIText();
    }
}

void HAGDTable::onSystemMessage(ZOzReader& reader) {
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        int& place = reachedPlaces.at(static_cast<std::size_t>(chair));
        place = reader.readInt();
        screen().SetUserRank(seatSlot(chair), place);
    }
}

void HAGDTable::onGameEnd(ZOzReader& reader) {
    closeRound();
    const auto end = readHAGDGameEnd(reader, golden());
    series = end.series;
    if (GlobalDataManager::getInstance().isOpenRoom() && series.CurrentUpACount != 0) {
        SetDuiJu();
    }
    UpdateRoomBeiShu(end.lTotalMulti);
    std::vector<std::int64_t> scores;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& seat = end.seats.at(static_cast<std::size_t>(chair));
        scores.push_back(seat.lGameScore);
        screen().SetUserRank(seatSlot(chair), seat.Rank);
    }
    screen().show("PropMenu", false);
    auto& settlement = *UIHAGDSettlement::getInstance();
    if (golden()) {
        settlement.InitGolden(end, *users);
    } else {
        settlement.Init(end, *users);
    }
    settleRound(scores, endAnim(end));
}

// Takes the record by value, because the coroutine goes on after onGameEnd() has returned and its
// local end is gone.
Coroutine HAGDTable::endAnim(HAGDGameEnd end) {
    co_await showParts();
    co_await WaitForSeconds(0.5);
    showHandsLeft(end.seats);
}

}  // namespace tables::HAGD
