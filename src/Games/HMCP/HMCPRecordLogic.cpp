/*
 * Plays a recorded round back on the shared table. items() ties message numbers to handlers, which
 * read the fields in their stored order and pass them on to the table's own steps. The start
 * message has to come first, because openTable sets up the round that later draws, discards and
 * claims change.
 */
#include "Games/HMCP/HMCPRecordLogic.h"

namespace tables::HMCP {

HMCPRecordLogic::Items HMCPRecordLogic::items() {
    return {
        {200, item(&HMCPRecordLogic::onGameStart, 2)}, {202, item(&HMCPRecordLogic::onBuyResult)},
        {204, item(&HMCPRecordLogic::onUserOutCard)},  {205, item(&HMCPRecordLogic::onSendCard)},
        {206, item(&HMCPRecordLogic::onUserOperated)}, {213, item(&HMCPRecordLogic::onGangBuCard)},
        {214, item(&HMCPRecordLogic::onRecordEnd)},
    };
}

void HMCPRecordLogic::onGameStart(ZOzReader& reader) {
    openTable(readHMCPRecordStart(reader, cards));
    player_->showListRound();
    startDeal();
}

void HMCPRecordLogic::onUserOutCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int card = reader.tile(xiCard);
    // A card of 0 stands for none, and ChuPai would lay it among the discards.
    if (isSeat(chair) && card != 0) {
        ChuPai(chair, card);
    }
}

void HMCPRecordLogic::onSendCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int card = reader.tile(xiCard);
    reader.skip(1);  // bTail
    // The wall has lost a card whether or not the chair is a seat, so the count drops before the
    // check.
    setLeftCardCount(1);
    if (isSeat(chair)) {
        currentCardUserChairId = chair;
        CalculatePlayerHandCardCount(chair, chair);
        onGetCard(chair, card, WIK_NULL);
    }
}

void HMCPRecordLogic::onUserOperated(ZOzReader& reader) {
    OperateResultInfo result;
    result.wOperateUser = reader.chairByte(GAME_PLAYER);
    result.wProvideUser = reader.chairByte(GAME_PLAYER);
    result.cbOperateCard = reader.tile(xiCard);
    result.cbOperateCode = reader.readByte();
    if (isSeat(result.wOperateUser)) {
        onOperateResult(result);
        if (result.cbOperateCode == WIK_NULL) {
            screen().playEffect("UITeXiao_GuoAnim", seatSlot(result.wOperateUser));
        }
    }
}

}  // namespace tables::HMCP
