/*
 * Plays a recorded round on the table. The items map ties each number of the record to a handler,
 * which reads its fields in their fixed order and then moves tiles through the table's shared
 * steps. The start item has to come first: draws, discards and melds are ignored until gameStart
 * is set.
 */
#include "Games/Mahjong/DODARecordLogic.h"

#include <algorithm>
#include <numeric>

#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

DODARecordLogic::Items DODARecordLogic::items() {
    const auto& numbers = mahjong.recordItems;
    Items all;
    for (const auto* mechanism : mahjongParts()) {
        // The parts' items go in first, because insert leaves a number that is already there
        // alone. So a part can replace one of the common handlers below.
        all.insert(mechanism->items.begin(), mechanism->items.end());
    }
    all.insert({{numbers.start, item(&DODARecordLogic::onGameStart, mahjong.recordOpening)},
                {numbers.outCard, item(&DODARecordLogic::onUserOutCard, mahjong.recordTurn)},
                {numbers.sendCard, item(&DODARecordLogic::onSendCard, mahjong.recordTurn)},
                {numbers.operate, item(&DODARecordLogic::onOperateResult, mahjong.recordTurn)},
                {numbers.gangScore, item(&DODARecordLogic::onGangScore)},
                {numbers.end, item(&DODARecordLogic::onRecordEnd)},
                {numbers.pass, item(&DODARecordLogic::onOperatePass)}});
    return all;
}

bool DODARecordLogic::holdsItem(int identifier) const {
    // While the playback is held, an item still gets through if some part gathers its number.
    return holds() && std::ranges::none_of(mahjongParts(), [identifier](const auto* part) {
               return part->gathers.contains(identifier);
           });
}

void DODARecordLogic::onGameStart(ZOzReader& reader) {
    openRound();
    // A recordHands of 0 stands for the hands of all chairs; 4 gives the chairs 0, 1, 2 and 3.
    std::vector<int> chairs(mahjong.recordHands ? mahjong.recordHands : GAME_PLAYER);
    std::iota(chairs.begin(), chairs.end(), 0);
    auto start = game->readGameStart(reader, chairs);
    // Has to come before beginRound, into which start is moved.
    SetMagicCard({start.cbMagicIndex});  // some games know one only here
    beginRound(std::move(start));
    if (mahjong.recordListRounds) {
        player_->showListRound();
    }
}

Coroutine DODARecordLogic::showHands() {
    co_await WaitForSeconds(1.2);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (chair == ownChair()) {
            continue;
        }
        // The other hands are blanked, then shown face up after a pause, one player after the
        // other. The slot of the draw, handSlots itself, isn't blanked.
        for (int slot = 1; slot < mahjong.handSlots; ++slot) {
            handAt(chair).SetCard(slot, "", false);
        }
        co_await WaitForSeconds(mahjong.recordOpenHand);
        handAt(chair).faceUp = true;
        ResetAllCardByChair(chair);
    }
}

void DODARecordLogic::onUserOutCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int tile = reader.tile(mahjong.MAX_INDEX());
    if (gameStart && isSeat(chair)) {
        ChuPai(chair, tile);
    }
}

void DODARecordLogic::onSendCard(ZOzReader& reader) {
    const int chair = reader.chairByte(GAME_PLAYER);
    const int tile = reader.tile(mahjong.MAX_INDEX());
    const bool bTail = reader.readBoolean();
    if (gameStart && isSeat(chair)) {
        onGetCard(chair, tile, WIK_NULL, bTail);
    }
}

void DODARecordLogic::onGetCard(int chair, int tile, int, bool bTail) {
    takeFromWall(bTail);
    int& drawn = hand(chair)[mahjong.handSlots];
    // A filled draw slot keeps its tile, and the hand is only laid anew. A tile of 0 still leaves
    // the wall and passes the light on, but adds nothing to the hand.
    if (drawn != 0) {
        ResetAllCardByChair(chair);
    } else if (tile != 0) {
        drawn = tile;
        handAt(chair).GetCard(tileName(tile));
    }
    lightTurn(chair);
}

void DODARecordLogic::onOperateResult(ZOzReader& reader) {
    OperateResultInfo result;
    result.wOperateUser = reader.chairByte(GAME_PLAYER);
    result.wProvideUser = reader.chairByte(GAME_PLAYER);
    result.cbOperateCard = reader.tile(mahjong.MAX_INDEX());
    result.cbOperateCode = mahjong.codes.read(reader);
    if (gameStart && isSeat(result.wOperateUser)) {
        // Without a valid provider the meld counts as made from the player's own tiles.
        if (!isSeat(result.wProvideUser)) {
            result.wProvideUser = result.wOperateUser;
        }
        layMeld(result);
        // True for a code with no bits outside WIK_MING_GANG, which includes a code of 0. Any
        // other claim shows no pass.
        if (mahjong.recordClaimsPass && !(result.cbOperateCode & ~WIK_MING_GANG)) {
            screen().ShowUIAnim(GuoEffect, ConvertUserChair(result.wOperateUser), result.wOperateUser);
        }
    }
}

void DODARecordLogic::onOperatePass(ZOzReader& reader) {
    if (const int chair = reader.chairByte(GAME_PLAYER); isSeat(chair)) {
        screen().ShowUIAnim(GuoEffect, ConvertUserChair(chair), chair);
    }
}

void DODARecordLogic::onGangScore(ZOzReader& reader) {
    // Read just to step past it; the scores follow, one for each chair.
    reader.readByte();
    showGangScores(reader.ints(GAME_PLAYER));
}

}  // namespace tables
