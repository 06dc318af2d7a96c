#include "Games/HAGD/HAGDLogic.h"

#include "Games/GoldRoom/Tickets.h"
#include "Games/GoldRoom/Trustee.h"
#include "Games/HAGD/TeamBoard.h"

namespace tables::HAGD {

namespace {

enum ServerMessage : int {
    SUB_S_GAME_START = 101,
    SUB_S_OUT_CARD = 102,
    SUB_S_PASS_CARD = 103,
    SUB_S_PAY_TRIBUTE = 104,
    SUB_S_GAME_END = 105,
    SUB_S_CARD = 109,
    SUB_S_SYSTEM_MESSAGE = 110,
    SUB_S_CLEAN = 112,
};

}  // namespace

// Between rounds only a deal means anything to the game.
HAGDLogic::HAGDLogic(const CardProfile& cardProfile) : HAGDTable(cardProfile) {
    messages = {
        {SUB_S_GAME_START, {.handle = handler(&HAGDLogic::onGameStart), .always = true}},
        {SUB_S_OUT_CARD, {handler(&HAGDLogic::onOutCard)}},
        {SUB_S_PASS_CARD, {handler(&HAGDLogic::onPassCard)}},
        {SUB_S_PAY_TRIBUTE, {handler(&HAGDLogic::onTribute)}},
        {SUB_S_GAME_END, {handler(&HAGDLogic::onGameEnd)}},
        {SUB_S_CARD, {handler(&HAGDLogic::onPartnerCards)}},
        {SUB_S_SYSTEM_MESSAGE, {handler(&HAGDLogic::onSystemMessage)}},
        {SUB_S_CLEAN, {handler(&HAGDLogic::onCleanCard)}},
    };
}

void HAGDLogic::onUserComeCallback(const User& user) {
    HAGDTable::onUserComeCallback(user);
    if (auto* board = part<TeamBoard>()) {
        board->refresh();
    }
    noticeSitting();
}

void HAGDLogic::onUserStatusCallback(std::uint32_t dwUserID, int wTableID, int wChairID, int cbUserStatus) {
    HAGDTable::onUserStatusCallback(dwUserID, wTableID, wChairID, cbUserStatus);
    noticeSitting();
}

void HAGDLogic::noticeSitting() {
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    firstGame = firstGame && !(self && self->cbUserStatus == US_SIT);
}

void HAGDLogic::leaveTurn() {
    screen().show("Sure", false);
    HAGDTable::leaveTurn();
}

RoomFinishData HAGDLogic::readRoomResult(ZOzReader* reader) {
    auto finish = seatsAtFinish();
    readRoomTotals(reader, finish);
    return finish;
}

void HAGDLogic::onGameStart(ZOzReader& reader) {
    beginRound(readHAGDStart(reader, {bottomChair()}, golden()));
}

// Other rooms than these two know no tribute. Who has come right into a gold room's round sees its time.
void HAGDLogic::onTribute(ZOzReader& reader) {
    if (golden() && std::exchange(firstGame, false)) {
        screen().ShowJinGong();
    }
    if (golden() || GlobalDataManager::getInstance().isOpenRoom()) {
        onPayTribute(reader);
    }
}

// Who has played all cards looks into the partner's hand.
void HAGDLogic::onPartnerCards(ZOzReader& reader) {
    reader.readUShort();  // wFromUser
    const int bCardCount = reader.count(cards.handSlots);
    finishDeal();
    showPartner(readHAGDCards(reader, bCardCount));
}

void HAGDLogic::showPartner(const Cards& held) {
    screen().ShowMengBan();
    columns().showPartner(held);
}

void HAGDLogic::onCleanCard(ZOzReader& reader) {
    const int bCardCount = reader.count(mostCards);
    if (bCardCount == 0) {
        return;  // the partner's hand lies there by now
    }
    finishDeal();
    hand->selfPokers = readHAGDCards(reader, bCardCount);
    totalCardNumCached[1] = static_cast<int>(hand->selfPokers.size());
    columns().dissolveColumns();
}

void HAGDLogic::recoverHand(int chair) {
    if (chair == ownChair()) {
        sendCleanCard();
    }
}

// Whether it is the round that stood here: who has reached a place holds no cards any more.
bool HAGDLogic::goesOn(const HAGDGameScene& scene) const {
    bool same = isGaming();
    for (std::size_t chair = 0; chair < reachedPlaces.size(); ++chair) {
        same = same && (reachedPlaces.at(chair) == 0 || scene.seats.at(chair).cbHandCardCount == 0);
    }
    return same;
}

void HAGDLogic::restore(ZOzReader& pszData) {
    const auto scene = readHAGDScene(pszData, golden());
    firstGame = false;
    const bool isTrustee = part<Trustee>()->isTrustee;  // card rooms don't tell
    const auto tribute = screen().tribute;
    const Cards held = hand->selfPokers;
    const Cards partner = columns().partner();
    if (!goesOn(scene)) {
        reachedPlaces = {};
    }
    openRound();
    showSeries(scene.series, scene.wBankerUser);
    UpdateRoomBeiShu(scene.lTotalMulti);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& seat = scene.seats.at(static_cast<std::size_t>(chair));
        setCardCount(chair, seat.cbHandCardCount);
        if (seat.cbHandCardCount == 0) {
            screen().SetUserRank(seatSlot(chair), reachedPlaces.at(static_cast<std::size_t>(chair)));
        }
        part<Trustee>()->UserTrustee(golden() ? seat.bTrustee : isTrustee, chair);
        if (chair == ownChair() && golden()) {
            GlobalDataManager::getInstance().userAccount.AllAddScore = seat.userAddScore;
            part<Tickets>()->showUserAllAddScore();
        }
    }
    hand->selfPokers = scene.selfPokers;
    hand->showPokers(false);
    playCards(scene.turn, true);
    if (scene.selfPokers.empty() && !partner.empty() && std::ssize(partner) == totalCardNumCached[3]) {
        showPartner(partner);
    }
    if (!isSeat(scene.turn.wCurrentUser)) {
        restoreTribute(tribute, held);
    }
}

// The scene doesn't tell of a tribute: what was due stays due, unless a card has left the hand meanwhile.
// With a card too many, one has to be returned. The scene has no room for that card.
void HAGDLogic::restoreTribute(UIHAGD::Tribute tribute, Cards held) {
    const bool returns = isSeat(ownChair()) && totalCardNumCached[1] > dealtCards;
    if (returns) {
        tribute.bPayType.at(static_cast<std::size_t>(ownChair())) = PayTributeInfo::returns;
        sendCleanCard();
    }
    screen().tribute.given = tribute.given;
    screen().SetUserPay(tribute.bPayType);
    RemovePoker(held, hand->selfPokers);
    if (!returns && !held.empty()) {
        screen().HideSureButton();
    }
}

}  // namespace tables::HAGD
