/*
 * Turns the messages of a round into table state and screen changes. beginRound deals, onOutCard
 * and onPassCard carry the play, and onGameEnd closes the round and hands endAnim to settleRound.
 * The lord, the shown multiple and the round's flags are kept in members that clearTable resets,
 * whereas the cap in fengDingBeiShu outlasts it.
 */
#include "Games/DDZ/DDZTable.h"

#include "Games/DDZ/UIJQDDZSettlement.h"
#include "Games/GoldRoom/CardCounter.h"

namespace tables::DDZ {

// The chair loops and the reading of chairs from messages below all go by this number.
DDZTable::DDZTable(const CardProfile& cardProfile) : CardTable(cardProfile) {
    GAME_PLAYER = 3;
}

void DDZTable::clearTable() {
    CardTable::clearTable();
    wLordUser.reset();
    canBrightCard = false;
    jiabeiCount = 0;
    playBegun_ = false;
    raised_.clear();
    UpdateRoomBeiShu(1);
}

// With a cap of 64, a multiple of 6 shows as "6/64" and no multiple as "64". Without a cap these
// become "6" and the words for no cap.
void DDZTable::UpdateRoomBeiShu(std::optional<int> lTotalMulti) {
    lTotalMulti_ = lTotalMulti;
    const std::string cap = fengDingBeiShu ? std::to_string(*fengDingBeiShu) : "";
    if (lTotalMulti) {
        screen().ShowTotalBeiShu(std::to_string(*lTotalMulti) + (cap.empty() ? "" : "/" + cap));
    } else {
        screen().ShowTotalBeiShu(cap.empty() ? "不封顶" : cap);
    }
}

void DDZTable::countCards(const Cards& seen) {
    if (auto* counter = part<CardCounter>()) {
        for (const int card : seen) {
            counter->see(rankOf(card));
        }
    }
}

// While wLordUser is empty, isLord is false for every chair, so all figures are farmers until the
// lord is known.
void DDZTable::showFigure(int chair, const std::string& pose) {
    using Figures = SpineAnimController;
    const auto state = isLord(chair) ? (IsMale(chair) ? Figures::maleLord : Figures::femaleLord)
                                     : (IsMale(chair) ? Figures::maleFarmer : Figures::femaleFarmer);
    screen().figures->ChangeAnim(ConvertUserChair(chair), state, pose);
}

void DDZTable::showThinking(int chair, bool thinking) {
    if (isSeat(chair)) {  // the own player may have stood up
        showFigure(chair, thinking ? "thinking" : "stand");
    }
}

void DDZTable::beginRound(const Cards& dealt, int lTotalMulti) {
    openRound();
    UpdateRoomBeiShu(lTotalMulti);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        setCardCount(chair, dealtCards);
    }
    countCards(dealt);
    // Touch goes off before the deal starts, so that no card can be picked while the hand is still
    // being filled.
    hand->EnableTouch(false);
    deal(dealt);
}

void DDZTable::onOutCard(ZOzReader& reader) {
    OutCardInfo info;
    info.play.cbCardType = reader.readByte();
    const int cbCardCount = reader.count(cards.handSlots);
    // Fields must be read in message order. The card count comes before the chairs and the
    // multiple, but the cards themselves come last, so the count is kept until then.
    info.wOutCardUser = reader.chair(GAME_PLAYER);
    info.wCurrentUser = reader.chair(GAME_PLAYER);
    const int lTotalMulti = reader.readInt();
    info.play.cbCardData = readCards(reader, cbCardCount);
    playCards(info, lTotalMulti);
}

void DDZTable::playCards(const OutCardInfo& info, int lTotalMulti, bool reconnect) {
    playBegun_ = true;
    // A play can arrive while cards are still being dealt, so the deal is completed before cards
    // leave a hand.
    finishDeal();
    screen().ShowMingPaiButton({});
    showOutCard(info, reconnect);
    UpdateRoomBeiShu(lTotalMulti);
}

void DDZTable::onPassCard(ZOzReader& reader) {
    // The chairs are read in statements of their own because C++ does not fix the order in which
    // arguments are evaluated; as arguments of one call they could be swapped.
    const int wPassUser = reader.chair(GAME_PLAYER);
    const int wCurrentUser = reader.chair(GAME_PLAYER);
    CardTable::onPassCard(wPassUser, wCurrentUser, reader.readBoolean());
}

void DDZTable::onGameEnd(ZOzReader& reader) {
    closeRound();
    // INVALID_CHAIR stands in if the round ends before there is a lord.
    const auto gameEndData = readGameEnd(reader, wLordUser.value_or(INVALID_CHAIR));
    std::vector<std::int64_t> scores;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& seat = gameEndData.seats[chair];
        scores.push_back(seat.lGameScore);
        showFigure(chair, seat.won ? "win" : "fail");
    }
    UpdateRoomBeiShu(gameEndData.lTotalMulti);
    screen().ShowMingPaiButton({});
    screen().ShowMingPaiTip(false);
    screen().show("PropMenu", false);
    showScores();
    UIJQDDZSettlement::getInstance()->Init(gameEndData, *users);
    settleRound(scores, endAnim(gameEndData));
}

// Takes the data by value: the coroutine keeps its own copy across its waits, while the caller's
// local is gone once onGameEnd returns.
Coroutine DDZTable::endAnim(DDZGameEndData gameEndData) {
    co_await showParts();
    co_await WaitForSeconds(1);
    screen().ClearUIText();
    showHandsLeft(gameEndData.seats);
    if (gameEndData.chunTianWin) {
        screen().ShowChunTian(true);
        PlayAudio("Special_Chuntian");
        co_await WaitForSeconds(2.3);
        screen().ShowChunTian(false);
    }
    const int own = bottomChair();
    const bool won = gameEndData.seats[own].won;
    // The second argument is true if the lord's side won: for a lord who won, and equally for a
    // farmer who lost.
    screen().ShowGameOver(isLord(own), isLord(own) == won);
    PlayAudio(won ? "MusicEx_Win" : "MusicEx_Lose");
    co_await WaitForSeconds(1.5);
    screen().HideGameOver();
}

// A room without a finished round has no result to tell.
RoomFinishData DDZTable::readRoomResult(ZOzReader* reader) {
    // Zeros take the place of the message, 3 * (2 + 4) = 18 bytes for three players. The size has
    // to match what CardTable::readRoomResult reads for each of them.
    ZOzReader zeros(Bytes(static_cast<std::size_t>(GAME_PLAYER) * (2 + 4)));
    return CardTable::readRoomResult(reader ? reader : &zeros);
}

}  // namespace tables::DDZ
