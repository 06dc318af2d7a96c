/*
 * Rebuilds the table from the scene that the server sends after a reconnection. An unfinished sale
 * simply starts the deal again. Otherwise restore fills every seat with its hand, discards and
 * melds, and restoreTurn then works out the drawn card, the turn and the offer. The offer comes
 * after the turn, because it decides together with canSendCard whether a discard is possible.
 */
#include <algorithm>

#include "Common/GlobalDef.h"
#include "Games/HMCP/HMCPLogic.h"

namespace tables::HMCP {

// The table as it stood, after a lost connection.

// The cards set aside come with the deal, if that isn't over.
void HMCPLogic::restore(ZOzReader& pszData) {
    const auto scene = readHMCPScene(pszData, ownChair(), cards);
    openTable(scene.start);
    // Set after openTable, since clearing the table empties this list.
    gangPai = scene.gangs;
    if (scene.buying) {
        // The notice isn't awaited again; with the flag set, Fa5PaiAnim makes the offer after five
        // cards, unless it has been answered.
        hasMaiZhuang = true;
        startDeal();
        return;
    }
    screen().ShowJiangCard(scene.start.cbJiangCard);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& stood = scene.seats[chair];
        auto& seat = seats[chair];
        const int slot = seatSlot(chair);
        seat.hand = scene.start.seats[chair].cashedCardData;
        seat.discards = stood.discards;
        seat.melds = stood.melds;
        isTianTing = isTianTing || (seat.known && stood.tianTing);
        AddXiPaiPokers(chair, scene.start.seats[chair].cbXiCard);
        screen().ShowOutCards(slot, seat.discards);
        screen().showMelds(slot, seat.melds);
        screen().SetMaiZhuangTip(slot, stood.bBuyZ);
        CalculatePlayerHandCardCount(chair, scene.start.wCurrentUser);
    }
    if (isSeat(scene.wOutCardUser) && scene.cbOutCardData != 0) {
        screen().PlayChuPaiAnim(seatSlot(scene.wOutCardUser), scene.cbOutCardData);
    }
    restoreTurn(scene);
}

// The card drawn last goes to its own place. Without one whose turn it is has claimed a card.
void HMCPLogic::restoreTurn(const HMCPGameScene& scene) {
    const int wCurrentUser = scene.start.wCurrentUser;
    const int offered = scene.start.cbUserAction;
    currentCardUserChairId = wCurrentUser;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (auto& hand = seats[chair].hand; seats[chair].known) {
            const int drawn = chair == wCurrentUser ? scene.cbSendCardData : 0;
            // A drawn card that the hand doesn't hold is replaced by the hand's last card.
            const int held = drawn == 0 || hand.holds(drawn) ? drawn : hand.last();
            // With 23 cards and a drawn 7, one 7 is taken out, lay leaves the last place empty and
            // draw puts the 7 there. With 0 nothing is taken, but the hand is still put in order:
            // 20 cards after a claim end with the highest in the last place.
            hand.take(held, held ? 1 : 0);
            hand.draw(held);
            showHand(chair);
        }
    }
    const bool ownTurn = isOwn(wCurrentUser);
    // The first turn and a turn after a claim are left to the player even after tianting.
    discardsDraw = isTianTing && ownTurn && scene.cbSendCardData != 0 && !scene.begins;
    if (isSeat(wCurrentUser)) {
        showTurn(wCurrentUser);
        takeTurn(wCurrentUser);
        // Has to follow takeTurn, which sets the flag. The button is brought up to date by
        // onHandleOperate below.
        canSendCard = canSendCard && !(scene.asking && offered == WIK_NULL);  // others are asked first
    }
    // The scene brings no jiangBuInfo, so the pair must stand in gangPai for gangOptions to find
    // it. The first jiang card held twice is taken, or else the first of them.
    if (offered & WIK_GANG_BU) {
        const auto& jiang = scene.start.cbJiangCard;
        const auto pair = std::ranges::find_if(jiang, [this](int card) { return ownHand().holds(card, 2); });
        gangPai.push_back({pair == jiang.end() ? jiang.front() : *pair, WIK_GANG_BU});
    }
    // At the own turn the offer concerns the drawn card, otherwise the last discard and the one
    // who made it.
    onHandleOperate({ownTurn ? wCurrentUser : scene.wOutCardUser, offered,
                     ownTurn ? scene.cbSendCardData : scene.cbOutCardData});
    // Comes last, since maySend needs the hand, the turn and the offer to be settled.
    startTianTing();
}

}  // namespace tables::HMCP
