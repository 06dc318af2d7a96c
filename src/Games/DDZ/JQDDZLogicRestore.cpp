/*
 * Rebuilds a running round from the scene the server sends. The scores and seats come first, then
 * a fresh round with its lord, the three seats and the own hand, and last the phase, which puts
 * the open question again or resumes the play. The phase comes last because it works on the hands
 * and the lord set before it.
 */
#include "Games/DDZ/JQDDZLogic.h"
#include "Games/GoldRoom/CardCounter.h"
#include "Games/GoldRoom/Trustee.h"

namespace tables::DDZ {

// The table as it stood, after a lost connection.

void JQDDZLogic::restore(ZOzReader& pszData) {
    const auto scene = readGameScene(pszData);
    // Taken before the round is set up anew, because asksForBid reads it from the buttons that are
    // on the screen.
    const bool asked = screen().asksForBid();
    auto& data = GlobalDataManager::getInstance();
    for (auto& [id, user] : data.users) {
        if (sits(user)) {
            const auto& seat = scene.seats[user.wChairID];
            user.lScore = data.isGoldenGame() ? seat.GoldScore : seat.lTotalScore;
        }
    }
    if (isSeat(ownChair())) {
        data.userAccount.AllAddScore = scene.seats[ownChair()].userAddScore;
    }
    refreshSeats();
    openRound();
    // While the bidding runs the lord stays unset, as restorePhase and openPlay take a set
    // wLordUser to mean that he is known.
    if (isSeat(scene.wLordUser)) {
        wLordUser = scene.wLordUser;
    }
    screen().SetPlayerIconFram(false);
    screen().SetDiZhuDiPai(scene.cbBackCardData);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        restoreSeat(chair, scene.seats[chair]);
    }
    hand->selfPokers = scene.selfPokers;
    hand->showPokers(isLord(ownChair()));
    hand->EnableTouch(true);
    restorePhase(scene, asked);
}

void JQDDZLogic::restoreSeat(int chair, const GameScene::Seat& seat) {
    setCardCount(chair, seat.cbHandCardCount);
    showFigure(chair, "stand");
    screen().ShowDoubleCard(seatSlot(chair), seat.bDouble);
    if (seat.bBrightCard) {
        showBrightCard(chair, *seat.bBrightCard);
    }
    if (auto* trustee = part<Trustee>()) {
        trustee->UserTrustee(seat.bTrustee, chair);
    }
}

// Of the doubling the scene tells nothing: who was still asked is asked again.
void JQDDZLogic::restorePhase(const GameScene& scene, bool asked) {
    auto* counter = part<CardCounter>();
    if (counter) {
        counter->setCounts(scene.cardCount);
    }
    UpdateRoomBeiShu(scene.lTotalMulti);
    // No bidder is named, so no answer is shown or spoken again and only wCurrentUser is asked.
    const BidInfo bid{.wCurrentUser = scene.wCurrentUser, .lTotalMulti = scene.lTotalMulti};
    if (scene.Game_State == GameScene::calling) {
        userCallLord(bid);
    } else if (scene.Game_State == GameScene::snatching) {
        userSnagLord(bid);
    } else if (scene.Game_State == GameScene::playing) {
        playCards({scene.turn, scene.wOutCardUser, scene.wCurrentUser, scene.bNewTurn}, scene.lTotalMulti,
                  true);
        if (counter) {
            counter->show();
        }
    } else if (asked && wLordUser) {
        askForDoubles();
    }
}

}  // namespace tables::DDZ
