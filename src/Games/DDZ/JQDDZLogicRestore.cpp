#include "Games/DDZ/JQDDZLogic.h"
#include "Games/GoldRoom/CardCounter.h"
#include "Games/GoldRoom/Tickets.h"
#include "Games/GoldRoom/Trustee.h"

// The table as it stood, after a lost connection.

void JQDDZLogic::onFrameGameSceneCallback(ZOzReader& pszData) {
    constexpr int playing = 101;
    const auto& data = GlobalDataManager::getInstance();
    const auto* self = data.getSelfUser();
    if (!self) {
        return;
    }
    if (data.getGameStatus() == playing) {
        enterRoom();
        pszData.reset();
        restore(readGameScene(pszData));
    } else if (data.getGameStatus() == GS_FREE) {
        if (isGaming) {  // the round ended meanwhile
            isGaming = false;
            ResetAll();
        }
        if (self->cbUserStatus == US_SIT && !awaitsSettlement()) {
            ChangeGameObjectActive(screen().RoomNum, true);
        }
    }
}

void JQDDZLogic::restore(const GameScene& scene) {
    auto& data = GlobalDataManager::getInstance();
    ResetAll();
    isGaming = true;
    selfChairID = ownChair();
    for (auto& [id, user] : data.users) {
        if (isSeat(user.wChairID)) {
            const auto& seat = scene.seats[static_cast<std::size_t>(user.wChairID)];
            user.lScore = data.isGoldenGame() ? seat.GoldScore : seat.lTotalScore;
        }
    }
    GetRoomUsers();
    tellParts(&TablePart::onRoundStart);
    if (isSeat(scene.wLordUser)) {
        wLordUser = scene.wLordUser;
    }

    screen().HideAllStandby();
    screen().SetPlayerIconVisiable(true);
    screen().SetPlayerIconFram(false);
    ChangeGameObjectActive(screen().RoomNum, false);
    screen().SetDiZhuDiPai(scene.cbBackCardData);
    showRound();
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        restoreSeat(chair, scene.seats[static_cast<std::size_t>(chair)]);
    }
    hand->selfPokers = scene.selfPokers;
    hand->showPokers(isLord(ownChair()));
    hand->EnableTouch(true);
    restorePhase(scene);
    refreshSeats();
}

void JQDDZLogic::restoreSeat(int chair, const GameScene::Seat& seat) {
    setCardCount(chair, seat.cbHandCardCount);
    showFigure(chair, "stand");
    screen().ShowDoubleCard(seatSlot(chair), seat.bDouble);
    if (!seat.bBrightCard.empty()) {
        showBrightCard(chair, seat.bBrightCard);
    }
    if (auto* trustee = part<Trustee>()) {
        trustee->UserTrustee(seat.bTrustee, chair);
    }
    auto* tickets = part<Tickets>();
    if (tickets && chair == ownChair()) {
        GlobalDataManager::getInstance().userAccount.AllAddScore = seat.userAddScore;
        tickets->showUserAllAddScore();
    }
}

void JQDDZLogic::restorePhase(const GameScene& scene) {
    auto* counter = part<CardCounter>();
    if (counter) {
        counter->setCounts(scene.cardCount);
    }
    UpdateRoomBeiShu(scene.lTotalMulti);
    switch (scene.Game_State) {
        case GameScene::calling:
            return userCallLord(false, INVALID_CHAIR, scene.wCurrentUser, scene.lTotalMulti);
        case GameScene::snatching:
            return userSnagLord(false, INVALID_CHAIR, scene.wCurrentUser, scene.lTotalMulti);
        case GameScene::playing: {
            // Without cards the turn has only begun: nobody has passed.
            const bool begun = !scene.turn.cbCardData.empty();
            playCards(
                {scene.turn, begun ? scene.wOutCardUser : INVALID_CHAIR, scene.wCurrentUser, scene.bNewTurn},
                scene.lTotalMulti, true);
            if (counter) {
                counter->show();
            }
            return;
        }
        default:
            return;
    }
}
