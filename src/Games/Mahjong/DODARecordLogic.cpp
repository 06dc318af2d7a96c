#include "Games/Mahjong/DODARecordLogic.h"

#include <algorithm>
#include <numeric>

#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

void DODARecordLogic::InitObj() {
    MahjongTable::InitObj();
    const auto handler = [this](double (DODARecordLogic::*handle)(ZOzReader&)) {
        return [this, handle](ZOzReader& reader) { return (this->*handle)(reader); };
    };
    screen().hideLiveControls();
    const auto& numbers = mahjong.recordItems;
    std::map<int, RecordPlayer::Handler> items;
    for (const auto* mechanism : mahjongParts()) {
        items.insert(mechanism->items.begin(), mechanism->items.end());
    }
    items.insert({{numbers.start, handler(&DODARecordLogic::onGameStart)},
                  {numbers.outCard, handler(&DODARecordLogic::onUserOutCard)},
                  {numbers.sendCard, handler(&DODARecordLogic::onSendCard)},
                  {numbers.operate, handler(&DODARecordLogic::onOperateResult)},
                  {numbers.gangScore, handler(&DODARecordLogic::onGangScore)},
                  {numbers.end, handler(&DODARecordLogic::onRecordEnd)},
                  {numbers.pass, handler(&DODARecordLogic::onOperatePass)}});
    player_.emplace(*this, screen().scriptPanel, std::move(items));
    player_->start();
}

bool DODARecordLogic::holdsItem(int identifier) const {
    return holds() && std::ranges::none_of(mahjongParts(), [identifier](const auto* part) {
               return part->gathers.contains(identifier);
           });
}

double DODARecordLogic::onGameStart(ZOzReader& reader) {
    enterRoom();
    std::vector<int> chairs(mahjong.recordHands ? mahjong.recordHands : GAME_PLAYER);
    std::iota(chairs.begin(), chairs.end(), 0);
    beginRound(game->readGameStart(reader, chairs));
    if (mahjong.recordListRounds) {
        player_->showListRound();
    }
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
        co_await WaitForSeconds(mahjong.recordOpenHand);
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
    return mahjong.recordTurn;
}

double DODARecordLogic::onSendCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int tile = reader.tile(mahjong.MAX_INDEX());
    const bool bTail = reader.readBoolean();
    if (gameStart && isSeat(chair)) {
        onGetCard(chair, tile, WIK_NULL, bTail);
    }
    return mahjong.recordTurn;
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
    OperateResultInfo result;
    result.wOperateUser = reader.chairByte(GAME_PLAYER);
    result.wProvideUser = reader.chairByte(GAME_PLAYER);
    result.cbOperateCard = reader.tile(mahjong.MAX_INDEX());
    result.cbOperateCode = mahjong.codes.read(reader);
    if (gameStart && isSeat(result.wOperateUser)) {
        if (!isSeat(result.wProvideUser)) {
            result.wProvideUser = result.wOperateUser;
        }
        layMeld(result);
        if (!(result.cbOperateCode & ~WIK_MING_GANG)) {
            screen().ShowUIAnim(GuoEffect, ConvertUserChair(result.wOperateUser), result.wOperateUser);
        }
    }
    return mahjong.recordTurn;
}

double DODARecordLogic::onOperatePass(ZOzReader& reader) {
    if (const int chair = reader.chairByte(GAME_PLAYER); isSeat(chair)) {
        screen().ShowUIAnim(GuoEffect, ConvertUserChair(chair), chair);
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
    player_->showEndScores([this](int chair) { return gameEndData->seats[chair].lGameScore; });
    return 0;
}

void DODARecordLogic::checkRoundData() {
    ResetAll();
    player_->getNextRecord();
}

}  // namespace tables
