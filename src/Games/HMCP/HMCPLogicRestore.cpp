#include "Common/GlobalDef.h"
#include "Games/HMCP/HMCPLogic.h"

namespace tables::HMCP {

// The table as it stood, after a lost connection.

// The cards set aside come with the deal, if that isn't over.
void HMCPLogic::restore(ZOzReader& pszData) {
    const auto scene = readHMCPScene(pszData, ownChair(), cards);
    openTable(scene.start);
    gangPai = scene.gangs;
    if (scene.buying) {
        hasMaiZhuang = !scene.cbBuyOperation;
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
        AddXiPaiPokers(chair, stood.cbXiCard);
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
            const int held = drawn == 0 || hand.holds(drawn) ? drawn : hand.last();
            hand.take(held, held ? 1 : 0);
            hand.draw(held);
            showHand(chair);
        }
    }
    if (isSeat(wCurrentUser)) {
        showTurn(wCurrentUser);
        takeTurn(wCurrentUser);
    }
    if (offered & WIK_GANG_BU) {
        gangPai.push_back({scene.start.cbJiangCard.front(), WIK_GANG_BU});
    }
    const bool ownTurn = isOwn(wCurrentUser);
    onHandleOperate({ownTurn ? wCurrentUser : scene.wOutCardUser, offered,
                     ownTurn ? scene.cbSendCardData : scene.cbOutCardData});
    startTianTing();
}

}  // namespace tables::HMCP
