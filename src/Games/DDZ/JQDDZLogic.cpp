#include "Games/DDZ/JQDDZLogic.h"

#include <map>

#include "Games/DDZ/DDZParts.h"

namespace tables {

namespace {

enum ServerMessage : int {
    SUB_S_SEND_CARD = 101,
    SUB_S_LORD_CONFIRMED = 103,
    SUB_S_CALL_LORD = 104,
    SUB_S_SNAG_LORD = 105,
    SUB_S_LORD_BRIGHT_CARD = 106,
    SUB_S_USER_DOUBLE_SCORE = 108,
    SUB_S_GAME_START = 109,
    SUB_S_OUT_CARD = 110,
    SUB_S_PASS_CARD = 111,
    SUB_S_GAME_END = 112,
    SUB_S_RECOVER_CARD = 121,
};

}  // namespace

void JQDDZLogic::InitObj() {
    DDZTable::InitObj();
    addParts(*this, screen(), playedKind);
}

void JQDDZLogic::initRoom() {
    struct {
        std::uint32_t bit;
        std::optional<int> cap;
    } const caps[]{{0x08, 32}, {0x10, 64}, {0x20, 128}, {0x40, {}}};
    for (const auto& [bit, cap] : caps) {
        if (GlobalDataManager::getInstance().getOpenGameSet() & bit) {
            fengDingBeiShu = cap;
            break;
        }
    }
    UpdateRoomBeiShu(isGaming ? lTotalMulti_ : std::nullopt);
}

// Between rounds only a deal means anything to the game.
void JQDDZLogic::onGameEventCallback(int wSubCmdID, ZOzReader& pszData) {
    static const std::map<int, void (JQDDZLogic::*)(ZOzReader&)> handlers{
        {SUB_S_SEND_CARD, &JQDDZLogic::onSendCard},
        {SUB_S_LORD_CONFIRMED, &JQDDZLogic::onLordConfirmed},
        {SUB_S_CALL_LORD, &JQDDZLogic::onCallLord},
        {SUB_S_SNAG_LORD, &JQDDZLogic::onSnagLord},
        {SUB_S_LORD_BRIGHT_CARD, &JQDDZLogic::onBrightCard},
        {SUB_S_USER_DOUBLE_SCORE, &JQDDZLogic::onDoubleScore},
        {SUB_S_GAME_START, &JQDDZLogic::onGameStart},
        {SUB_S_OUT_CARD, &JQDDZLogic::onOutCard},
        {SUB_S_PASS_CARD, &JQDDZLogic::onPassCard},
        {SUB_S_GAME_END, &JQDDZLogic::onGameEnd},
        {SUB_S_RECOVER_CARD, &JQDDZLogic::onRecoverCard},
    };
    const auto found = handlers.find(wSubCmdID);
    if (found == handlers.end()) {
        DDZTable::onGameEventCallback(wSubCmdID, pszData);
    } else if (isGaming || wSubCmdID == SUB_S_SEND_CARD) {
        pszData.reset();
        (this->*found->second)(pszData);
    }
}

// In a card room arrivals and departures after the last round leave the seats as they were.
void JQDDZLogic::onUserComeCallback(const User& user) {
    auto& data = GlobalDataManager::getInstance();
    if (data.isRankGame() && isSeat(ownChair())) {
        for (auto& [id, each] : data.users) {
            if (isSeat(each.wChairID) && each.wChairID != ownChair()) {
                each.szNickName = ConvertUserChair(each.wChairID) == 1 ? "下家" : "上家";
            }
        }
    }
    if (!roomOver()) {
        DDZTable::onUserComeCallback(user);
    }
}

void JQDDZLogic::onUserStatusCallback(std::uint32_t dwUserID, int wTableID, int wChairID, int cbUserStatus) {
    if (!roomOver()) {
        DDZTable::onUserStatusCallback(dwUserID, wTableID, wChairID, cbUserStatus);
    }
    if (!isSeat(ownChair())) {
        leaveTurn();
    }
}

void JQDDZLogic::leaveTurn() {
    screen().ShowMingPaiButton({});
    if (screen().asksForBid()) {
        screen().StopWaiting();
    }
    DDZTable::leaveTurn();
}

// A room without a finished round has no result to tell. Whatever the game still sends comes too late.
void JQDDZLogic::onOpenRoomDismissResultCallback(ZOzReader* pSocketData) {
    constexpr std::size_t withoutData = 9;
    if (pSocketData) {
        isGaming = false;
        ZOzReader zeros(Bytes(static_cast<std::size_t>(GAME_PLAYER) * (2 + 4)));
        DDZTable::onOpenRoomDismissResultCallback(pSocketData->size() > withoutData ? pSocketData : &zeros);
    }
}

void JQDDZLogic::onSendCard(ZOzReader& reader) {
    reader.readInt();  // lBaseScore
    const Cards cbHandCardData = readCards(reader, cards.handSlots);
    beginRound(cbHandCardData, reader.readInt());
    showRound();
}

// The play is open: the lord needn't wait for the doubling any longer.
void JQDDZLogic::onGameStart(ZOzReader& reader) {
    reader.skip(2);  // wild cards
    UpdateRoomBeiShu(reader.readInt());
    hand->ResetPokersUp();
    if (isLord(ownChair())) {
        openPlay();
    }
}

// The server's answer to a hand that disagreed with its count.
void JQDDZLogic::onRecoverCard(ZOzReader& reader) {
    const int wUserChairID = reader.chair(GAME_PLAYER);
    const Cards held = readCards(reader, cards.handSlots);
    if (!isSeat(wUserChairID)) {
        return;
    }
    finishDeal();
    setCardCount(wUserChairID, static_cast<int>(held.size()));
    setHand(wUserChairID, held);
    if (canSendCard) {
        showMyTurn(lastOutCard);
    }
}

}  // namespace tables
