/*
 * Rebuilds the table from the scene that the server sends. The scene's turn and drawn tile are
 * settled first, because gameStart, the wall and the offer all build on them. Then discards and
 * melds are laid, the possible kongs are worked out from hand and melds, and RebuildGame takes the
 * wall down to its size and either plays the current draw again or shows the pending claim. The
 * parts are told once before the tiles are laid and once when all is done.
 */
#include <algorithm>

#include "Games/GoldRoom/Trustee.h"
#include "Games/Mahjong/DODALogic.h"

namespace tables {

// The table as it stood, after a lost connection.

// Whose turn it is: nobody's while a discard can be claimed, but still the current player's who is offered
// something of his own. And the tile drawn last: it belongs to the draw's place, and lies in the hand unless
// that is one short.
void DODALogic::settleTurn(GameSceneInfo& scene) const {
    const auto pending = [](const auto& seat) { return seat.operateTypes != 0; };
    const auto offered = [&](int chair) { return isSeat(chair) && pending(scene.seats[chair]); };
    int& current = scene.wCurrentUser;
    // Where both another current player and this one are offered something, the turn becomes
    // nobody's, so that RebuildGame takes the way that shows the own offer as a claim.
    const bool keepsTurn = offered(current) && (current == ownChair() || !offered(ownChair()));
    if (!keepsTurn && std::ranges::any_of(scene.seats, pending)) {
        current = INVALID_CHAIR;
    }

    auto& cards = scene.cbCardData;
    int& drawn = scene.cbSendCardData;
    auto place = cards.rend();
    if (isSeat(scene.wCurrentUser) && scene.wCurrentUser == ownChair() && drawn != 0) {
        const auto held = std::count_if(cards.begin(), cards.end(), [](int tile) { return tile != 0; });
        place = std::find(cards.rbegin(), cards.rend(), drawn);
        // A hand waiting for its draw holds 13, 10, 7, 4 or 1 tiles, each one more than a multiple
        // of three. Then the drawn tile is missing and goes into an empty place; with 14 held and
        // no such tile among them, the draw is dropped.
        if (place == cards.rend() && held % 3 == 1) {
            place = std::find(cards.rbegin(), cards.rend(), 0);
        }
    }
    if (place == cards.rend()) {
        drawn = 0;
    } else {
        *place = drawn;
        // Moves the drawn tile to the last place and keeps the order of the rest: 7, 9, 12 with 7
        // drawn becomes 9, 12, 7. The base of a reverse iterator lies one past its element, hence
        // the - 1.
        std::rotate(place.base() - 1, place.base(), cards.end());
    }
}

int DODALogic::ownOffer(const GameSceneInfo& scene) const {
    // A raw 255 means that nothing is offered, so it is compared in the form that claimOf gives
    // it. Who has no seat is offered nothing.
    constexpr int noOperation = 255;
    const int offered = isSeat(ownChair()) ? scene.seats[ownChair()].operateTypes : WIK_NULL;
    return offered == mahjong.codes.claimOf(noOperation) ? WIK_NULL : offered;
}

void DODALogic::restore(ZOzReader& pszData) {
    // Copied before gameStart is replaced, to be compared with the new hand when the give-ups are
    // looked at.
    const auto held = gameStart ? cbCardData() : Slots<int>();
    openRound();
    auto scene = game->readGameScene(pszData);
    settleTurn(scene);
    SetMagicCard(scene.MagicIndex);
    cbLeftCardCount = scene.cbLeftCardCount;
    setLeftCardCount(0);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (auto* user = GlobalDataManager::getInstance().getUserByChair(chair)) {
            user->lScore = scene.seats[chair].score;
            screen().ShowScore(seatSlot(chair), *user->lScore);
        }
    }
    GetRoomUsers();

    // The two fours for the dice come back in RebuildGame, where they help to find the place at
    // which the wall is opened.
    gameStart = GameStart{.dice_1 = 4,
                          .dice_2 = 4,
                          .wbankerUser = scene.wBankerUser,
                          .wCurrentUser = scene.wCurrentUser,
                          .cbUserAction = ownOffer(scene),
                          .cbMagicIndex = scene.cbMagicIndex,
                          .cbCardDatas = {{ownChair(), Slots<int>(scene.cbCardData)}},
                          .cbOutCardTime = scene.cbOutCardTime,
                          .cbOperateTime = scene.cbOperateTime};
    cardControllers[0]->faceUp = isSeat(ownChair());
    initCompass();
    screen().SetZhuangIcon(ConvertUserChair(scene.wBankerUser));
    screen().SetGameState(1);
    tell(&MahjongPart::onRestore, scene);
    restoreDiscards(scene);
    restoreMelds(scene);
    // Has to follow restoreMelds, which fills the cbOperateCards searched for pengs, and precede
    // RebuildGame, which may name the only kong in the offer.
    gangPaiCard = RecalculateGangCount(ownOffer(scene));
    RebuildGame(scene);
    if (auto* trustee = part<Trustee>()) {
        // The tiles of who has given up stay as they are: with others it is another round.
        if (trustee->isGiveUp && held.size() > 0 && !std::ranges::is_permutation(held, scene.cbCardData)) {
            trustee->clearGiveUps();
        }
        for (int chair = 0; chair < GAME_PLAYER; ++chair) {
            trustee->UserTrustee(scene.seats[chair].trustee, chair);
        }
    }
    tell(&MahjongPart::onRestored, scene);
}

void DODALogic::restoreDiscards(const GameSceneInfo& scene) {
    const auto lay = [this](int chair, int tile) {
        seaAt(chair).AddNewCard(tileName(tile), 0);
        calculatePlayedCards({tile});
    };
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        for (const int tile : scene.seats[chair].discards) {
            lay(chair, tile);
        }
    }
    // The latest discard comes apart from the lists, so it is laid after them and ends up as the
    // newest in its sea.
    const bool hasLast = isSeat(scene.wOutCardUser) && scene.cbOutCardData != 0;
    if (hasLast) {
        lay(scene.wOutCardUser, scene.cbOutCardData);
    }
    for (const auto& sea : mahjongSeas) {
        sea->ResetAll();
    }
    if (hasLast) {
        markLastDiscard(scene.wOutCardUser);
    }
}

void DODALogic::restoreMelds(const GameSceneInfo& scene) {
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const bool own = chair == ownChair();
        auto& shown = handAt(chair);
        for (const auto& meld : scene.seats[chair].melds) {
            const auto tiles = meldTiles(meld.cbWeaveKind, meld.cbCenterCard, mahjong.chiSteps);
            const int direction =
                meld.cbWeaveKind & WIK_MASK_CHI ? 0 : meldDirection(chair, meld.wProvideUser);
            // A kong stands as one, wherever its fourth tile came from.
            const int made = meldType(chair, chair, meld.cbWeaveKind,
                                      mahjong.coversRestoredAnGang ? 0 : meld.cbCenterCard);
            const int type = made == MahjongCardController::BuGang ? MahjongCardController::MingGang : made;
            if (type == 0) {
                continue;
            }
            // A kong moves the index by three as well: its fourth tile is made up for by an extra
            // draw.
            shown.ChangeLastCardIndex(3);
            showMeld(chair, tiles, direction, type, false);
            // A kong that lies hidden doesn't count among the tiles in sight.
            if (type != MahjongCardController::HiddenAnGang) {
                calculatePlayedCards(tiles);
            }
            if (own) {
                cbOperateCards.push_back(meld);
            }
        }
        if (!own) {
            shown.ResetCard();
        }
    }
}

// The kongs that the hand can make: four of a kind, or the fourth tile of an own peng where that is offered.
std::vector<GangOption> DODALogic::RecalculateGangCount(int cbActionMask) {
    const auto& cards = cbCardData();
    const auto held = [&cards](int tile) { return std::count(cards.begin(), cards.end(), tile); };
    std::vector<GangOption> candidates;
    for (const int tile : cards) {
        // The search keeps four equal tiles from giving four entries. These kongs are listed
        // whatever the mask says.
        if (tile != 0 && held(tile) == 4 &&
            std::ranges::find(candidates, tile, &GangOption::tile) == candidates.end()) {
            candidates.push_back({tile, WIK_AN_GANG});
        }
    }
    for (const auto& meld : cbOperateCards) {
        // With a peng of 12 laid, one 12 in the hand and WIK_BU_GANG offered, this adds tile 12.
        if (cbActionMask & WIK_BU_GANG && meld.cbWeaveKind & WIK_PENG && held(meld.cbCenterCard) == 1) {
            candidates.push_back({meld.cbCenterCard, WIK_BU_GANG});
        }
    }
    return candidates;
}

void DODALogic::RebuildGame(const GameSceneInfo& scene) {
    const bool drawn = isSeat(scene.wCurrentUser);  // whose draw is played once more
    cardMountainController->SetPlayerIndex((4 + 4 + 3 + scene.wBankerUser) % 4, 4);
    cardMountainController->ShowAllCard();
    // The current draw is left in the wall to be taken again: of 136 tiles with 83 left and
    // somebody's turn, 136 - 83 - 1 = 52 are taken here.
    for (int taken = mahjong.totalCard - scene.cbLeftCardCount - drawn; taken > 0; --taken) {
        cardMountainController->GetOne();
    }
    int& drawSlot = cbCardData()[mahjong.handSlots];
    // The drawn tile is out of its slot while the hand is laid, so that it doesn't lie there
    // before its draw is shown, and is put back afterwards.
    if (scene.cbSendCardData) {
        drawSlot = 0;
    }
    ResetAllCard();
    if (scene.cbSendCardData) {
        drawSlot = scene.cbSendCardData;
    }
    if (drawn) {
        setLeftCardCount(-1);
        // Leaves at once, so the check of the hints at the end isn't started on this way.
        if (scene.awaitsFirstTurn) {
            return hold(beginTurns());
        }
        firstTurn();
    } else {
        if (const int offered = ownOffer(scene)) {
            // Without a discard the offer has no tile of its own. A single kong lends it one; with
            // several the tile stays 0.
            const bool onlyKong = scene.cbOutCardData == 0 && gangPaiCard.size() == 1;
            onHandleOperate(
                {scene.wOutCardUser, offered, onlyKong ? gangPaiCard.front().tile : scene.cbOutCardData});
        }
        lightTurn(isSeat(scene.wOutCardUser) ? scene.wOutCardUser : 0);
    }
    hints.StartCheckTingPaiData();
}

}  // namespace tables
