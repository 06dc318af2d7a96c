#include "Games/HMCP/HMCPRecordLogic.h"

namespace tables {

void HMCPRecordLogic::InitObj() {
    HMCPTable::InitObj();
    const auto handler = [this](double (HMCPRecordLogic::*handle)(ZOzReader&)) {
        return [this, handle](ZOzReader& reader) { return (this->*handle)(reader); };
    };
    screen().hideLiveControls();
    player_.emplace(*this, screen().scriptPanel,
                    std::map<int, RecordPlayer::Handler>{
                        {200, handler(&HMCPRecordLogic::onGameStart)},
                        {202, handler(&HMCPRecordLogic::onBought)},
                        {204, handler(&HMCPRecordLogic::onUserOutCard)},
                        {205, handler(&HMCPRecordLogic::onSendCard)},
                        {206, handler(&HMCPRecordLogic::onUserOperated)},
                        {213, handler(&HMCPRecordLogic::onGangBuCard)},
                        {214, handler(&HMCPRecordLogic::onRecordEnd)},
                    });
    // The hand and the settlement leave them no room below.
    screen().scriptPanel.need("UI_RePlay")->localPosition = {420, 365, 0};
    screen().scriptPanel.need("RecordLevelRoom")->localPosition = {662, 365, 0};
    player_->start();
}

double HMCPRecordLogic::onGameStart(ZOzReader& reader) {
    openTable(readHMCPRecordStart(reader, cards));
    player_->showListRound();
    startDeal();
    return 2;
}

double HMCPRecordLogic::onBought(ZOzReader& reader) {
    onBuyResult(reader);
    return 0;
}

double HMCPRecordLogic::onUserOutCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int card = reader.tile(xiCard);
    if (isSeat(chair) && card != 0) {
        ChuPai(chair, card);
    }
    return 0;
}

double HMCPRecordLogic::onSendCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int card = reader.tile(xiCard);
    reader.skip(1);  // bTail
    setLeftCardCount(1);
    if (isSeat(chair)) {
        currentCardUserChairId = chair;
        CalculatePlayerHandCardCount(chair, chair);
        onGetCard(chair, card, WIK_NULL);
    }
    return 0;
}

double HMCPRecordLogic::onUserOperated(ZOzReader& reader) {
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
    return 0;
}

double HMCPRecordLogic::onGangBuCard(ZOzReader& reader) {
    addGangBuCards(reader);
    return 0;
}

double HMCPRecordLogic::onRecordEnd(ZOzReader& reader) {
    onGameEnd(reader);
    player_->showEndScores([this](int chair) { return gameEndData->seats[chair].lGameScore; });
    return 0;
}

void HMCPRecordLogic::checkRoundData() {
    ResetAll();
    player_->getNextRecord();
}

}  // namespace tables
