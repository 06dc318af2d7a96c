/*
 * Keeps one state, bHaiDiManYou: whether the last tile is on offer to the own player. A server
 * message or a restore opens the offer; the next drawn tile, the player's answer or endSequences
 * closes it.
 */
#include "Games/CSMJ/CSMJHaiDi.h"

#include <utility>

#include "Games/Mahjong/DODALogic.h"
#include "Shell/GameMessage.h"

namespace tables::CSMJ {

static constexpr int SUB_S_HAIDIMANYOU = 117;
static constexpr int SUB_C_HAIDIMANYOU = 6;
static constexpr int recordItem = 222;

CSMJHaiDi::CSMJHaiDi() {
    messages[SUB_S_HAIDIMANYOU] = {[this](ZOzReader& reader) {
        const int chair = reader.chair(table->GAME_PLAYER);
        const bool own = table->isSeat(chair) && chair == table->ownChair();
        if (own) {
            live()->endOffer();
        }
        offer(own);
    }};
    // A drawn tile settles the offer, so it is closed before the message, still unread, goes on to
    // the common handling.
    messages[SUB_S_SEND_CARD] = {[this](ZOzReader& reader) {
        offer(false);
        live()->onSendCard(reader);
    }};
    items[recordItem] = [this](ZOzReader& reader) {
        const int chair = reader.chair(table->GAME_PLAYER);
        const bool takes = reader.readBoolean();
        if (!takes && table->isSeat(chair)) {
            table->screen().ShowUIAnim(GuoEffect, table->ConvertUserChair(chair), chair);
        }
        return 0;
    };
    gathers = {recordItem};
}

void CSMJHaiDi::offer(bool open) {
    // The new state is stored before showOffer runs, so standingClaims already answers with it. An
    // unchanged state redraws nothing.
    if (std::exchange(bHaiDiManYou, open) != open) {
        live()->showOffer();
    }
}

bool CSMJHaiDi::takesChoice(int typeName, int, int) {
    if (!bHaiDiManYou || (typeName != choice && typeName != ChoicePass)) {
        return false;
    }
    sendGameMessage(SUB_C_HAIDIMANYOU, {typeName == choice});
    offer(false);
    return true;
}

void CSMJHaiDi::onRestored(const GameSceneInfo&) {
    offer(restored);
}

}  // namespace tables::CSMJ
