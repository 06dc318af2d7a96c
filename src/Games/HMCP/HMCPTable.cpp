/*
 * Keeps the state of a round for live play and replay alike and redraws what each step changes. A
 * round runs from openTable through the deal, then draws, discards and claims in turn, to
 * onGameEnd, and clearTable empties it. The state is kept by chair, while the screen counts slots
 * from 1 as the player sees them, so seatSlot or ConvertUserChair stands between the two. Hands
 * change just where the seat is known; for the others, card counts, discards and melds are all
 * there is to show.
 */
#include "Games/HMCP/HMCPTable.h"

#include <algorithm>

#include "Games/HMCP/UIHMCPSettlement.h"
#include "Games/Table/SceneParts.h"

namespace tables::HMCP {

// The profile is kept by reference and has to outlive the table.
HMCPTable::HMCPTable(const MahjongProfile& game, const DealPace& pace)
    : TableLogic(game), cards(game), pace_(pace) {
    GAME_PLAYER = static_cast<int>(seats.size());
}

void HMCPTable::InitObj() {
    audioCtrl = needInScene<AudioDictionaries>(AudioDictionaries::local);
    screen().audioCtrl = audioCtrl;
    ResetAll();
}

// The highest of the room's rules counts.
void HMCPTable::initRoom() {
    // A later match replaces an earlier one, so the pairs must stay in rising order: with 0x40 and
    // 0x100 both set the room shows 345. With no bit set this first text stays.
    const char* rule = "无买庄";
    for (const auto& [bit, name] : {std::pair{0x40U, "123"}, {0x80U, "234"}, {0x100U, "345"}}) {
        rule = GlobalDataManager::getInstance().getOpenGameSet() & bit ? name : rule;
    }
    screen().ShowDifen(rule);
}

void HMCPTable::endSequences() {
    TableLogic::endSequences();
    // holds() and awaitsBuyer() read these flags. Left standing after a deal that was cut short,
    // they would keep the table waiting.
    dealing_ = buying_ = false;
}

// The dealer is marked until the next round begins, which another record may not do at once.
void HMCPTable::clearTable() {
    wbankerUser = isRecordMode() ? INVALID_CHAIR : wbankerUser;
    // This also clears known, which openTable sets again for the next round.
    seats = {};
    gameStart = {};
    currentCardUserChairId = INVALID_CHAIR;
    auto& table = screen();
    for (int slot = 1; slot <= GAME_PLAYER; ++slot) {
        table.showHand(slot, {});
        table.ShowOutCards(slot, {});
        table.ShowXiPaiPokers(slot, 0);
        table.showMelds(slot, {});
        table.SetMaiZhuangTip(slot, false);
        table.SetHandCardNum(slot, 0);
    }
    table.HideAllChuPaiAnim();
    table.SetLeftCardCount(0);
    table.ShowJiangCard({});
    table.ShowChuPaiZhong(0);
    table.ShowYourTurn(false);
}

void HMCPTable::openTable(const HMCPGameStart& start) {
    openRound();
    gameStart = start;
    wbankerUser = start.wbankerUser;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        // Decides for the whole round whether draws, claims and discards change this chair's hand.
        seats[chair].known = knowsHand(chair);
    }
    showRound();
    screen().SetLeftCardCount(start.cbLeftCardCount);
    screen().SetZhuangIcon(ConvertUserChair(wbankerUser));
}

SeatWords HMCPTable::seatInWords(int viewSeat) const {
    // There is no way back from view seat to chair, so the chairs are tried in turn. If none fits,
    // chair ends at GAME_PLAYER and the answer is empty.
    int chair = 0;
    while (chair < GAME_PLAYER && ConvertUserChair(chair) != viewSeat) {
        ++chair;
    }
    if (!isSeat(chair)) {
        return {};
    }
    const auto& seat = seats[chair];
    std::vector<int> standing(seat.hand.places().begin(), seat.hand.places().end());
    // The last place is the drawn card, which is told on its own below.
    standing.pop_back();
    std::string melds;
    for (const auto& meld : seat.melds) {
        melds += (melds.empty() ? "" : " ") + hmcpInWords(hmcpMeldCards(meld), ".");
    }
    return {{"hand", hmcpInWords(standing)},
            {"drawn", hmcpInWords({seat.hand[HMCPHand::drawn]})},
            {"melds", melds},
            {"discards", hmcpInWords(seat.discards)},
            {"xi", seat.xiCards ? std::to_string(seat.xiCards) : ""}};
}

void HMCPTable::setLeftCardCount(int number) {
    constexpr int few = 5;
    int& cbLeftCardCount = gameStart.cbLeftCardCount;
    // The number is what was taken, not what is left: from 6 with 2 taken, 4 remain and the
    // warning sounds. It sounds again at each later draw, while a call with 0 just writes the
    // count.
    cbLeftCardCount = std::max(0, cbLeftCardCount - number);
    screen().SetLeftCardCount(cbLeftCardCount);
    if (number > 0 && cbLeftCardCount <= few) {
        round.start(DelayShowPaiBuDuoLe());
    }
}

Coroutine HMCPTable::DelayShowPaiBuDuoLe() {
    co_await WaitForSeconds(0.5);
    PlayAudio("注意了啊 牌不多了");
}

void HMCPTable::CalculatePlayerHandCardCount(int chair, int wCurrentUser) {
    // A chair holds 22 cards, and one more with the turn. With two triplets and a pair it holds 22
    // + 1 - 6 = 17 in its turn, as the two cards of the pair are replaced. A kong also counts 3,
    // because its fourth card is made up for by the next draw.
    int count = 22 + (chair == wCurrentUser ? 1 : 0);
    for (const auto& meld : seats[chair].melds) {
        count -= meld.cbWeaveKind & WIK_GANG_BU ? 0 : 3;
    }
    screen().SetHandCardNum(seatSlot(chair), count);
}

void HMCPTable::showHand(int chair) {
    screen().showHand(seatSlot(chair), seats[chair].hand);
}

void HMCPTable::showTurn(int chair) {
    screen().ShowChuPaiZhong(seatSlot(chair));
    screen().ShowYourTurn(chair == ownChair());
}

void HMCPTable::AddXiPaiPokers(int chair, int number) {
    seats[chair].xiCards += number;
    screen().ShowXiPaiPokers(seatSlot(chair), seats[chair].xiCards);
}

void HMCPTable::onGetCard(int chair, int card, int) {
    if (auto& hand = seats[chair].hand; seats[chair].known) {
        // The card that follows a xi card replaces it.
        if (hand[HMCPHand::drawn] == xiCard) {
            hand.takeDrawn();
        }
        hand.draw(card);
        showHand(chair);
    }
    showTurn(chair);
}

void HMCPTable::ChuPai(int chair, int card) {
    auto& seat = seats[chair];
    CalculatePlayerHandCardCount(chair, INVALID_CHAIR);
    if (seat.known) {
        seat.hand.discard(card);
        showHand(chair);
    }
    PlayAudio(chair, cards.m_cardAudio.at(static_cast<std::size_t>(card)));
    screen().PlayChuPaiAnim(seatSlot(chair), card);
    // The mark has to change before AddOutCards, which draws the row with whatever mark is kept.
    screen().checkSelectedCard(0);
    AddOutCards(chair, card);
}

void HMCPTable::AddOutCards(int chair, int card) {
    seats[chair].discards.push_back(card);
    screen().ShowOutCards(seatSlot(chair), seats[chair].discards);
}

void HMCPTable::RemoveOutCard(int chair) {
    if (auto& discards = seats[chair].discards; !discards.empty()) {
        discards.pop_back();
        screen().ShowOutCards(seatSlot(chair), discards);
    }
}

// A tianting is no meld; its card says whether it is declared.
void HMCPTable::onOperateResult(const OperateResultInfo& result) {
    // The chair is used as an index unchecked, so callers test it with isSeat first.
    const int chair = result.wOperateUser;
    if (result.cbOperateCode & WIK_TIANTING && result.cbOperateCard <= 1) {
        onTianTing(chair, result.cbOperateCard == 1);
    } else if (const auto* look = hmcpMeldOf(result.cbOperateCode); look && result.cbOperateCard != 0) {
        const auto& card = cards.m_cardAudio.at(static_cast<std::size_t>(result.cbOperateCard));
        SetOperateCard(result, *look);
        // A meld with an empty clip is announced by the card's own clip name with an ending.
        PlayAudio(chair, *look->clip ? look->clip : card + "没了");
        screen().playEffect(look->effect, seatSlot(chair));
        onMeld(chair, look->claim);
    }
}

// A fourth card joins the meld that lies there, and comes from the hand.
void HMCPTable::SetOperateCard(const OperateResultInfo& result, const HMCPMeld& look) {
    // The names bind in the order in which OperateResultInfo declares its members, so reordering
    // those would swap values here without an error.
    const auto [chair, provider, code, card] = result;
    auto& seat = seats[chair];
    const auto laid = std::ranges::find(seat.melds, card, &WeaveItem::cbCenterCard);
    // Without a meld of this card on the table, even a WIK_BU_GANG is laid as a new one and takes
    // look.fromHand cards.
    const bool joins = look.claim == WIK_BU_GANG && laid != seat.melds.end();
    const WeaveItem meld{code, card, card, provider};
    if (joins) {
        *laid = meld;
    } else if (std::ssize(seat.melds) < cards.meldPlaces) {
        seat.melds.push_back(meld);
    }
    // The claimed card was the provider's last discard. A meld from the own hand, or a joining
    // card, took none.
    if (!joins && isSeat(provider) && provider != chair) {
        RemoveOutCard(provider);
    }
    if (seat.known) {
        seat.hand.take(card, joins ? 1 : look.fromHand);
        showHand(chair);
    }
    screen().showMelds(seatSlot(chair), seat.melds);
    // A pair leaves the turn as it is; its two replacements come with addGangBuCards.
    if (look.claim != WIK_GANG_BU) {
        showTurn(chair);
        // Four cards leave the hand one short, until it draws.
        currentCardUserChairId = look.cards == 4 ? INVALID_CHAIR : chair;
    }
    CalculatePlayerHandCardCount(chair, currentCardUserChairId);
}

// The cards that replace a meld of two.
int HMCPTable::addGangBuCards(ZOzReader& reader) {
    const auto cbBuCardData = reader.tiles(2, xiCard);
    const int chair = reader.chair(GAME_PLAYER);
    reader.skip(1);  // bTail
    // Both cards leave the wall even if the chair turns out to be no seat.
    setLeftCardCount(2);
    if (isSeat(chair)) {
        if (seats[chair].known) {
            seats[chair].hand.add(cbBuCardData);
            showHand(chair);
        }
        CalculatePlayerHandCardCount(chair, currentCardUserChairId);
    }
    return chair;
}

void HMCPTable::ShowHuPaiAnimation(int chair) {
    PlayAudio(chair, "胡1");
    screen().playEffect("UITeXiao_Hu", seatSlot(chair));
}

void HMCPTable::onGameEnd(ZOzReader& reader) {
    closeRound();
    auto gameEndData = readHMCPEnd(reader, cards);
    // A single 0 makes the whole list unusable, and the cards from the start of the round are
    // shown instead.
    if (std::ranges::count(gameEndData.cbJiangCard, 0)) {
        gameEndData.cbJiangCard = gameStart.cbJiangCard;
    }
    std::vector<std::int64_t> scores;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& seat = gameEndData.seats[chair];
        scores.push_back(seat.lGameScore);
        if (seat.won) {
            ShowHuPaiAnimation(chair);
        }
    }
    if (std::ranges::none_of(gameEndData.seats, &HMCPGameEnd::Seat::won)) {
        screen().playEffect("UITeXiao_DuiJuJieShuAnim");
    }
    screen().ShowChuPaiZhong(0);
    screen().ShowYourTurn(false);
    UIHMCPSettlement::getInstance()->Init(gameEndData);
    settleRound(scores, ShowGameEndAnim());
}

Coroutine HMCPTable::ShowGameEndAnim() {
    co_await WaitForSeconds(2);
}

}  // namespace tables::HMCP
