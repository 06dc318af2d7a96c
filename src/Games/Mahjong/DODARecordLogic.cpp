#include "Games/Mahjong/DODARecordLogic.h"

#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

void DODARecordLogic::InitObj() {
    MahjongTable::InitObj();
    const auto handler = [this](double (DODARecordLogic::*handle)(ZOzReader&)) {
        return [this, handle](ZOzReader& reader) { return (this->*handle)(reader); };
    };
    screen().hideLiveControls();
    player_.emplace(*this, screen().scriptPanel,
                    std::map<int, RecordPlayer::Handler>{
                        {200, handler(&DODARecordLogic::onGameStart)},
                        {203, handler(&DODARecordLogic::onUserOutCard)},
                        {204, handler(&DODARecordLogic::onSendCard)},
                        {205, handler(&DODARecordLogic::onOperateResult)},
                        {206, handler(&DODARecordLogic::onGangScore)},
                        {211, handler(&DODARecordLogic::onRecordEnd)},
                    });
    player_->start();
}

double DODARecordLogic::onGameStart(ZOzReader& reader) {
    beginRound(readGameStart(reader, {0, 1, 2, 3}, false));
    return mahjong.recordOpening;
}

Coroutine DODARecordLogic::showHands() {
    co_await WaitForSeconds(1.2);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (chair == ownChair()) {
            continue;
        }
        for (int slot = 1; slot < mahjong.handSlots; ++slot) {
            handAt(chair).SetCard(slot, "", false);
        }
        co_await WaitForSeconds(0.1);
        handAt(chair).faceUp = true;
        ResetAllCardByChair(chair);
    }
}

double DODARecordLogic::onUserOutCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int tile = reader.tile(mahjong.MAX_INDEX());
    if (gameStart && isSeat(chair)) {
        ChuPai(chair, tile, 0);
    }
    return 0;
}

double DODARecordLogic::onSendCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int tile = reader.tile(mahjong.MAX_INDEX());
    const bool bTail = reader.readBoolean();
    if (gameStart && isSeat(chair)) {
        onGetCard(chair, tile, WIK_NULL, bTail);
    }
    return 0;
}

void DODARecordLogic::onGetCard(int chair, int tile, int, bool bTail) {
    takeFromWall(bTail);
    int& drawn = hand(chair)[mahjong.handSlots];
    if (drawn != 0) {
        ResetAllCardByChair(chair);
    } else if (tile != 0) {
        drawn = tile;
        handAt(chair).GetCard(tileName(tile));
    }
    lightTurn(chair);
}

double DODARecordLogic::onOperateResult(ZOzReader& reader) {
    constexpr int passed = 9;  // an effect that not every game has
    OperateResultInfo result;
    result.wOperateUser = reader.chairByte(GAME_PLAYER);
    result.wProvideUser = reader.chairByte(GAME_PLAYER);
    result.cbOperateCard = reader.tile(mahjong.MAX_INDEX());
    result.cbOperateCode = reader.readByte();
    if (gameStart && isSeat(result.wOperateUser) && isSeat(result.wProvideUser)) {
        layMeld(result);
        if (!(result.cbOperateCode & ~WIK_MING_GANG)) {
            screen().ShowUIAnim(passed, ConvertUserChair(result.wOperateUser), result.wOperateUser);
        }
    }
    return 0;
}

double DODARecordLogic::onGangScore(ZOzReader& reader) {
    reader.readByte();
    showGangScores(reader.ints(GAME_PLAYER));
    return 0;
}

double DODARecordLogic::onRecordEnd(ZOzReader& reader) {
    onGameEnd(reader);
    std::vector<int> scores;
    for (const auto& seat : gameEndData->seats) {
        scores.push_back(seat.lGameScore);
    }
    player_->showEndScores(scores);
    return 0;
}

void DODARecordLogic::checkRoundData() {
    ResetAll();
    player_->getNextRecord();
}

}  // namespace tables
