#include "Games/DDZ/JQDDZLogic.h"

#include "Games/DDZ/DDZParts.h"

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

// In a card room arrivals and departures after the last round leave the seats as they were.
bool roomOver() {
    const auto& data = GlobalDataManager::getInstance();
    const int rounds = data.getOpenTotalCount();
    return !data.isGoldenGame() && rounds > 0 && data.getOpenPlayCount() >= rounds;
}

}  // namespace

JQDDZLogic::JQDDZLogic(const CardProfile& cardProfile)
    : DDZTable(cardProfile),
      messages_{
          {SUB_S_SEND_CARD, [this](ZOzReader& reader) { onSendCard(reader); }},
          {SUB_S_LORD_CONFIRMED, [this](ZOzReader& reader) { onLordConfirmed(reader); }},
          {SUB_S_CALL_LORD, [this](ZOzReader& reader) { onCallLord(reader); }},
          {SUB_S_SNAG_LORD, [this](ZOzReader& reader) { onSnagLord(reader); }},
          {SUB_S_LORD_BRIGHT_CARD, [this](ZOzReader& reader) { onBrightCard(reader); }},
          {SUB_S_USER_DOUBLE_SCORE, [this](ZOzReader& reader) { onDoubleScore(reader); }},
          {SUB_S_GAME_START, [this](ZOzReader& reader) { onGameStart(reader); }},
          {SUB_S_OUT_CARD, [this](ZOzReader& reader) { onOutCard(reader); }},
          {SUB_S_PASS_CARD, [this](ZOzReader& reader) { onPassCard(reader); }},
          {SUB_S_GAME_END, [this](ZOzReader& reader) { onGameEnd(reader); }},
          {SUB_S_RECOVER_CARD, [this](ZOzReader& reader) { onRecoverCard(reader); }},
      } {}

void JQDDZLogic::InitObj() {
    DDZTable::InitObj();
    addParts(*this, screen());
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
    UpdateRoomBeiShu({});
}

// Between rounds only a deal means anything to the game.
void JQDDZLogic::onGameEventCallback(int wSubCmdID, ZOzReader& pszData) {
    const auto message = messages_.find(wSubCmdID);
    if (message == messages_.end()) {
        DDZTable::onGameEventCallback(wSubCmdID, pszData);
    } else if (isGaming || wSubCmdID == SUB_S_SEND_CARD) {
        pszData.reset();
        message->second(pszData);
    }
}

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

// A gold room counts no rounds.
void JQDDZLogic::checkRoundData() {
    auto& data = GlobalDataManager::getInstance();
    if (data.isGoldenGame()) {
        data.setOpenPlayCount(0);
    }
    DDZTable::checkRoundData();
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
    Cards& shown = wUserChairID == ownChair() ? hand->selfPokers : mingPaiCard[seatSlot(wUserChairID)];
    shown = held;
    cards.rules.SortPoker(shown);
    showHand(wUserChairID);
    if (canSendCard) {
        showMyTurn(lastOutCard);
    }
}
