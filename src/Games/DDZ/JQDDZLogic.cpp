/*
 * Connects the live table to the server. The constructor maps message numbers to handlers, most of
 * them inherited from DDZTable, and the rest is what the live game adds: taking the own hand at
 * the deal, opening the play on the server's word and replacing a hand that had gone wrong. The
 * room's cap on the multiple is set here too, and the bid buttons on the screen decide whether a
 * turn or question may be cut short.
 */
#include "Games/DDZ/JQDDZLogic.h"

namespace tables::DDZ {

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

// Between rounds only a deal means anything to the game.
JQDDZLogic::JQDDZLogic(const CardProfile& cardProfile) : DDZTable(cardProfile) {
    messages = {
        {SUB_S_SEND_CARD, {.handle = handler(&JQDDZLogic::onSendCard), .always = true}},
        {SUB_S_LORD_CONFIRMED, {handler(&JQDDZLogic::onLordConfirmed)}},
        {SUB_S_CALL_LORD, {handler(&JQDDZLogic::onCallLord)}},
        {SUB_S_SNAG_LORD, {handler(&JQDDZLogic::onSnagLord)}},
        {SUB_S_LORD_BRIGHT_CARD, {handler(&JQDDZLogic::onBrightCard)}},
        {SUB_S_USER_DOUBLE_SCORE, {handler(&JQDDZLogic::onDoubleScore)}},
        {SUB_S_GAME_START, {handler(&JQDDZLogic::onGameStart)}},
        {SUB_S_OUT_CARD, {handler(&JQDDZLogic::onOutCard)}},
        {SUB_S_PASS_CARD, {handler(&JQDDZLogic::onPassCard)}},
        {SUB_S_GAME_END, {handler(&JQDDZLogic::onGameEnd)}},
        {SUB_S_RECOVER_CARD, {handler(&JQDDZLogic::onRecoverCard)}},
    };
}

void JQDDZLogic::initRoom() {
    // Tested from the top, and the first bit set wins: 0x30 holds both 0x10 and 0x20 and gives 64.
    // 0x40 means no cap, and with none of the bits the present cap stays.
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
    // Shown anew because the cap has just been settled. Outside a round there is no multiple to
    // pass.
    UpdateRoomBeiShu(isGaming() ? lTotalMulti_ : std::nullopt);
}

void JQDDZLogic::leaveTurn() {
    screen().ShowMingPaiButton({});
    // Only a question about calling, snatching or doubling is stopped here. Any other countdown is
    // left to the base class.
    if (screen().asksForBid()) {
        screen().StopWaiting();
    }
    DDZTable::leaveTurn();
}

void JQDDZLogic::onSendCard(ZOzReader& reader) {
    reader.readInt();  // lBaseScore
    // Read in a statement of its own, because the multiple follows the cards in the message.
    const Cards cbHandCardData = readCards(reader, cards.handSlots);
    beginRound(cbHandCardData, reader.readInt());
    showRound();
}

// The play is open, though a farmer may still be asked to double. What the lord has led before didn't count.
void JQDDZLogic::onGameStart(ZOzReader& reader) {
    reader.skip(2);  // wild cards
    UpdateRoomBeiShu(reader.readInt());
    // openPlay would take the buttons from a farmer who is still choosing. For him the play opens
    // when waitForDoubles ends.
    if (isLord(ownChair()) || !screen().asksForBid()) {
        openPlay();
    }
    // openPlay does nothing the second time, so a lord whose play had already begun gets his turn
    // here, provided he can't play now and his full hand shows that no card has left it.
    if (isLord(ownChair()) && !canSendCard && std::ssize(hand->selfPokers) == dealtCards + bottomCards) {
        showMyTurn({});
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
    // A turn in progress is shown again, against the last play, so that it rests on the corrected
    // hand.
    if (canSendCard) {
        showMyTurn(lastOutCard);
    }
}

}  // namespace tables::DDZ
