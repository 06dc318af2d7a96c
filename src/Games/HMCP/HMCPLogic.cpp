/*
 * Takes the server's messages for the live table and keeps track of whether the player may
 * discard. Each handler reads its fields in the order they are sent, checks the chair and passes
 * the change on to the table. The turn is held in canSendCard, the pending offer in Operater and
 * the raised card in selectedIndex. Whatever changes one of them ends in checkChuPai, which sets
 * the turn sign and the discard button anew.
 */
#include "Games/HMCP/HMCPLogic.h"

#include "Shell/GameMessage.h"
#include "Shell/GameSocketBase.h"

namespace tables::HMCP {

namespace {
// Numbers of this game's own messages, used as keys beside the shared ones in the table below.
enum OwnMessage : int {
    SUB_S_SEND_GANGBU_CARD = 114,
    SUB_S_SEND_BUY_ZHUANG = 115,
    SUB_S_SEND_BUY_RESULT = 116,
    SUB_S_SEND_MO_XIPAI = 117,
};
}  // namespace

// Between rounds only a deal means anything to the game. What is offered at its start may be told before.
HMCPLogic::HMCPLogic(const MahjongProfile& game) : HMCPTable(game, {0.05, 0.02, 1.2, 0.01}) {
    messages = {
        {SUB_S_GAME_START, {.handle = handler(&HMCPLogic::onGameStart), .waits = false, .always = true}},
        {SUB_S_OUT_CARD, {handler(&HMCPLogic::onUserOutCard)}},
        {SUB_S_SEND_CARD, {handler(&HMCPLogic::onSendCard)}},
        {SUB_S_OPERATE_NOTIFY, {handler(&HMCPLogic::onOperateNotify)}},
        {SUB_S_OPERATE_RESULT, {handler(&HMCPLogic::onUserOperated)}},
        {SUB_S_GAME_END, {.handle = handler(&HMCPLogic::onGameEnd), .waits = false}},
        {SUB_S_WAITOUTPAI, {handler(&HMCPLogic::onWaitOutPai)}},
        {SUB_S_GangPaiInfo, {.handle = handler(&HMCPLogic::onGangPaiInfo), .waits = false, .early = true}},
        {SUB_S_SEND_GANGBU_CARD, {handler(&HMCPLogic::onGangBuCard)}},
        {SUB_S_SEND_BUY_ZHUANG, {.handle = handler(&HMCPLogic::onBuyZhuang), .waits = false, .early = true}},
        {SUB_S_SEND_BUY_RESULT, {.handle = handler(&HMCPLogic::onBought), .waits = false}},
        {SUB_S_SEND_MO_XIPAI, {handler(&HMCPLogic::onMoXiPai)}},
    };
}

void HMCPLogic::onDealt() {
    lowerPoker();
    released();
}

void HMCPLogic::endSequences() {
    HMCPTable::endSequences();
    leaveTurn();
}

void HMCPLogic::clearTable() {
    HMCPTable::clearTable();
    // hasMaiZhuang is not reset here: once the deal has been offered, later rounds offer it too.
    gangPai.clear();
    isTianTing = discardsDraw = false;
    lowerPoker();
}

// The flag and the offer go first, because checkChuPai works out the button from both.
void HMCPLogic::leaveTurn() {
    canSendCard = false;
    screen().ShowMaiZhuangTip(false);
    dropOffer();
    checkChuPai();
}

void HMCPLogic::onGameStart(ZOzReader& reader) {
    // The start has to be in place before startDeal, which takes the hands from gameStart.
    openTable(readHMCPStart(reader, ownChair(), cards));
    startDeal();
}

void HMCPLogic::onBuyZhuang(ZOzReader&) {
    hasMaiZhuang = true;
    // The notice may come while the first five cards are still being dealt. Then only the flag is
    // kept, and Fa5PaiAnim makes the offer at its end.
    if (awaitsBuyer()) {
        offerDeal();
    }
}

void HMCPLogic::offerDeal() {
    // cbBuyOperation keeps an answered offer from showing again.
    screen().ShowMaiZhuangTip(hasMaiZhuang && !gameStart.cbBuyOperation && isSeat(ownChair()));
}

void HMCPLogic::sendMaiZhuangMsg(bool bBuy) {
    // A refusal counts as an answer too. If the message can't be sent, the offer stays open.
    if (sendGameMessage(SUB_C_BUYZHUANG_CARD, {bBuy})) {
        gameStart.cbBuyOperation = true;
        screen().ShowMaiZhuangTip(false);
    }
}

void HMCPLogic::onBought(ZOzReader& reader) {
    screen().ShowMaiZhuangTip(false);
    onBuyResult(reader);
}

void HMCPLogic::onMoXiPai(ZOzReader& reader) {
    const int wUser = reader.chair(GAME_PLAYER);
    const int uNum = reader.readByte();
    // The count changes even if the chair is no seat; cards, effect and voice need one.
    setLeftCardCount(uNum);
    if (isSeat(wUser)) {
        AddXiPaiPokers(wUser, uNum);
        screen().playEffect("UITeXiao_BuXi", seatSlot(wUser));
        PlayAudio(wUser, cards.m_cardAudio.at(xiCard));
    }
}

void HMCPLogic::onSendCard(ZOzReader& reader) {
    const int cbCardData = reader.tile(xiCard);
    const int cbActionMask = reader.readByte();
    const int wCurrentUser = reader.chair(GAME_PLAYER);
    // A new draw ends whatever was still offered for the last discard.
    dropOffer();
    setLeftCardCount(1);
    if (isSeat(wCurrentUser)) {
        currentCardUserChairId = wCurrentUser;
        CalculatePlayerHandCardCount(wCurrentUser, wCurrentUser);
        onGetCard(wCurrentUser, cbCardData, cbActionMask);
    }
}

void HMCPLogic::onGetCard(int chair, int card, int cbActionMask) {
    // Has to be read before the new card comes in. If the last place is taken, HMCPHand::draw
    // sorts the old card into the others, and the raised place would then mean another card.
    const bool drawnBefore = isOwn(chair) && seats[chair].hand[HMCPHand::drawn] != 0;
    HMCPTable::onGetCard(chair, card, cbActionMask);
    if (drawnBefore) {
        lowerPoker();
    }
    // Set before takeTurn, whose checkChuPai hides the discard button when the draw goes by
    // itself.
    discardsDraw = isTianTing && isOwn(chair);
    takeTurn(chair);
    // An offer comes before the automatic discard; once it is answered, sendOperateCard calls
    // startTianTing itself.
    if (cbActionMask != WIK_NULL) {
        onHandleOperate({chair, cbActionMask, card});
    } else {
        startTianTing();
    }
}

void HMCPLogic::takeTurn(int chair) {
    canSendCard = isOwn(chair);
    checkChuPai();
}

// A turn without a draw: the hand stays as it is, and discardsDraw keeps its value.
void HMCPLogic::onWaitOutPai(ZOzReader& reader) {
    const int wOutCardUser = reader.chair(GAME_PLAYER);
    dropOffer();
    if (isSeat(wOutCardUser)) {
        currentCardUserChairId = wOutCardUser;
        CalculatePlayerHandCardCount(wOutCardUser, wOutCardUser);
        showTurn(wOutCardUser);
        takeTurn(wOutCardUser);
        startTianTing();
    }
}

void HMCPLogic::onUserOutCard(ZOzReader& reader) {
    const int wOutCardUser = reader.chair(GAME_PLAYER);
    const int cbOutCardData = reader.tile(xiCard);
    if (isSeat(wOutCardUser) && cbOutCardData != 0) {
        ChuPai(wOutCardUser, cbOutCardData);
    }
}

// A xi card that the server hasn't replaced says that the table has missed something.
void HMCPLogic::ChuPai(int chair, int card) {
    HMCPTable::ChuPai(chair, card);
    canSendCard = false;
    if (isOwn(chair)) {
        dropOffer();
        lowerPoker();
        // Looked at after the base class has handled the discard, and only for the own hand.
        if (isGaming() && seats[chair].hand.holds(xiCard)) {
            auto& session = GameSocketBase::getInstance();
            session.doCloseConnect();
            session.initSocketBase();
            session.doStartConnect();
        }
    }
    checkChuPai();
}

void HMCPLogic::onUserOperated(ZOzReader& reader) {
    OperateResultInfo result;
    result.wOperateUser = reader.chair(GAME_PLAYER);
    result.wProvideUser = reader.chair(GAME_PLAYER);
    result.cbOperateCode = reader.readByte();
    result.cbOperateCard = reader.tile(xiCard);
    if (isSeat(result.wOperateUser)) {
        onOperateResult(result);
    }
}

// The discard that belongs to the declaration is the player's choice.
void HMCPLogic::onTianTing(int chair, bool declared) {
    if (isOwn(chair)) {
        if (declared) {
            // discardsDraw stays as it is until the next draw, so this discard is still chosen by
            // hand.
            isTianTing = true;
            dropOffer();
        }
        // Gives canSendCard back, which sendOperateCard cleared when the claim was sent.
        takeTurn(currentCardUserChairId);
    }
}

// After a meld of two the other cards tell who goes on.
void HMCPLogic::onMeld(int chair, int claim) {
    if (isOwn(chair)) {
        dropOffer();
        discardsDraw = false;
        // maySend also asks the hand. Two cards gone from 22 leave three empty places, so a
        // discard is due; four gone from 23 leave four, and the hand waits for a card.
        canSendCard = claim != WIK_GANG_BU;
        lowerPoker();
    }
}

void HMCPLogic::onGangBuCard(ZOzReader& reader) {
    if (const int chair = addGangBuCards(reader); isOwn(chair)) {
        // Only the player whose turn opened the round goes on to discard; the others are back to a
        // waiting hand.
        canSendCard = chair == gameStart.wCurrentUser;
        lowerPoker();
    }
}

}  // namespace tables::HMCP
