#include <algorithm>

#include "Games/Mahjong/DODALogic.h"

namespace tables {

// The table as it stood, after a lost connection.

struct DODALogic::GameSceneInfo {
    struct Seat {
        std::vector<int> discards;
        std::vector<WeaveItem> melds;
        int score = 0;
        int operateTypes = 0;
    };

    int wBankerUser = 0;
    int wCurrentUser = 0;  // nobody while an operation is pending
    int cbLeftCardCount = 0;
    int wOutCardUser = 0;
    int cbOutCardData = 0;
    std::vector<int> cbCardData;
    int cbSendCardData = 0;
    std::vector<int> MagicIndex;
    int cbOutCardTime = 0;
    int cbOperateTime = 0;
    std::vector<Seat> seats;  // by chair
    int ownOperateTypes = 0;
};

DODALogic::GameSceneInfo DODALogic::readGameScene(ZOzReader& reader) const {
    constexpr int mostDiscards = 60;
    constexpr int tingTiles = 34;
    const int highest = mahjong.MAX_INDEX();
    GameSceneInfo scene;
    scene.seats.resize(GAME_PLAYER);

    scene.wBankerUser = reader.chair(GAME_PLAYER);
    scene.wCurrentUser = reader.chair(GAME_PLAYER);
    scene.cbLeftCardCount = reader.count(mahjong.totalCard);
    reader.skip(GAME_PLAYER);  // trustee flags
    scene.wOutCardUser = reader.chair(GAME_PLAYER);
    scene.cbOutCardData = reader.tile(highest);
    std::vector<int> counts;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        counts.push_back(reader.count(mostDiscards));
    }
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        scene.seats[chair].discards = reader.tiles(mostDiscards, highest);
        scene.seats[chair].discards.resize(counts[chair]);
    }
    reader.readByte();  // the hand's size; its empty places say the same
    auto& cards = scene.cbCardData;
    cards = reader.tiles(mahjong.handSlots, highest);
    scene.cbSendCardData = reader.tile(highest);
    reader.skip(GAME_PLAYER);  // the melds' numbers; an empty one has no tile
    for (auto& seat : scene.seats) {
        for (int place = 0; place < 4; ++place) {
            const auto item = readWeaveItem(reader, GAME_PLAYER, highest);
            if (item.cbCenterCard || item.cbWeaveKind == WIK_AN_GANG) {
                seat.melds.push_back(item);
            }
        }
    }
    reader.skip(2 + tingTiles);  // what the server thinks of the ting tiles
    scene.MagicIndex = game->readMagicIndex(reader);
    scene.cbOutCardTime = reader.readByte();
    scene.cbOperateTime = reader.readByte();

    reader.skip(2 * GAME_PLAYER);  // wins so far
    const auto scores = reader.ints(GAME_PLAYER);
    bool pending = false;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        scene.seats[chair].score = scores[chair];
        scene.seats[chair].operateTypes = reader.readByte();
        pending = pending || scene.seats[chair].operateTypes != 0;
    }
    if (isSeat(ownChair())) {
        scene.ownOperateTypes = scene.seats[ownChair()].operateTypes;
    }
    const bool ownTurn = scene.wCurrentUser == ownChair();
    if (pending && !(ownTurn && scene.ownOperateTypes)) {
        scene.wCurrentUser = INVALID_CHAIR;
    }

    // The tile drawn last belongs to the draw's place. It lies in the hand, unless that is one short.
    int& drawn = scene.cbSendCardData;
    auto place = cards.rend();
    if (scene.wCurrentUser == ownChair() && drawn != 0) {
        const auto held = std::count_if(cards.begin(), cards.end(), [](int tile) { return tile != 0; });
        place = std::find(cards.rbegin(), cards.rend(), drawn);
        if (place == cards.rend() && held % 3 == 1) {
            place = std::find(cards.rbegin(), cards.rend(), 0);
        }
    }
    if (place == cards.rend()) {
        drawn = 0;
    } else {
        *place = drawn;
        std::rotate(place.base() - 1, place.base(), cards.end());
    }
    return scene;
}

void DODALogic::onFrameGameSceneCallback(ZOzReader& pszData) {
    constexpr int playing = 101;
    auto& data = GlobalDataManager::getInstance();
    if (data.getGameStatus() != playing) {
        return;
    }
    enterRoom();
    pszData.reset();
    const auto scene = readGameScene(pszData);

    ResetAll();
    SetMagicCard(scene.MagicIndex);
    isGaming = true;
    chiHuWaitTime = 0;
    screen().HideAllStandby();
    cbLeftCardCount = scene.cbLeftCardCount;
    setLeftCardCount(0);
    ChangeGameObjectActive(screen().RoomNum, false);
    selfChairID = ownChair();
    for (auto& [id, user] : data.users) {
        if (isSeat(user.wChairID)) {
            user.lScore = scene.seats[user.wChairID].score;
            screen().ShowScore(seatSlot(user.wChairID), *user.lScore);
        }
    }
    GetRoomUsers();

    gameStart = GameStart{.dice_1 = 4,
                          .dice_2 = 4,
                          .wbankerUser = scene.wBankerUser,
                          .wCurrentUser = scene.wCurrentUser,
                          .cbUserAction = scene.ownOperateTypes,
                          .cbCardDatas = {{ownChair(), Slots<int>(scene.cbCardData)}},
                          .cbOutCardTime = scene.cbOutCardTime,
                          .cbOperateTime = scene.cbOperateTime};
    initCompass();
    screen().SetZhuangIcon(ConvertUserChair(scene.wBankerUser));
    screen().SetGameState(1);
    restoreDiscards(scene);
    restoreMelds(scene);
    RecalculateGangCount(scene.ownOperateTypes);
    RebuildGame(scene);
    showRound();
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
            const int kind = meld.cbWeaveKind;
            const bool seen = seesAnGang(chair, meld.cbCenterCard);
            const int type = kind & WIK_BU_GANG   ? MahjongCardController::MingGang
                             : kind & WIK_PENG    ? MahjongCardController::Peng
                             : kind & WIK_AN_GANG ? (seen ? MahjongCardController::OwnAnGang
                                                          : MahjongCardController::HiddenAnGang)
                                                  : MahjongCardController::Chi;
            const auto tiles = meldTiles(kind, meld.cbCenterCard, mahjong.chiSteps);
            const int direction = kind & WIK_MASK_CHI ? 0 : meldDirection(chair, meld.wProvideUser);
            shown.ChangeLastCardIndex(3);
            showMeld(chair, tiles, direction, type, false);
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

// The kongs that the restored hand can make: four of a kind, or the fourth tile of an own peng where that is
// offered.
void DODALogic::RecalculateGangCount(int cbActionMask) {
    const auto& cards = cbCardData();
    const auto held = [&cards](int tile) { return std::count(cards.begin(), cards.end(), tile); };
    gangPaiCard.clear();
    for (const int tile : cards) {
        if (tile != 0 && held(tile) == 4 && !std::count(gangPaiCard.begin(), gangPaiCard.end(), tile)) {
            gangPaiCard.push_back(tile);
        }
    }
    for (const auto& meld : cbOperateCards) {
        if (cbActionMask & WIK_BU_GANG && meld.cbWeaveKind & WIK_PENG && held(meld.cbCenterCard) == 1) {
            gangPaiCard.push_back(meld.cbCenterCard);
        }
    }
}

void DODALogic::RebuildGame(const GameSceneInfo& scene) {
    const bool drawn = isSeat(scene.wCurrentUser);  // whose draw is played once more
    cardMountainController->SetPlayerIndex((4 + 4 + 3 + scene.wBankerUser) % 4, 4);
    cardMountainController->ShowAllCard();
    for (int taken = mahjong.totalCard - scene.cbLeftCardCount - drawn; taken > 0; --taken) {
        cardMountainController->GetOne();
    }
    int& drawSlot = cbCardData()[mahjong.handSlots];
    if (scene.cbSendCardData) {
        drawSlot = 0;
    }
    ResetAllCard();
    if (scene.cbSendCardData) {
        drawSlot = scene.cbSendCardData;
    }
    if (drawn) {
        setLeftCardCount(-1);
        firstTurn();
    } else {
        if (scene.ownOperateTypes != 0 && scene.ownOperateTypes != 255) {
            const bool onlyKong = scene.cbOutCardData == 0 && gangPaiCard.size() == 1;
            onHandleOperate({scene.wOutCardUser, scene.ownOperateTypes,
                             onlyKong ? gangPaiCard.front() : scene.cbOutCardData});
        }
        lightTurn(isSeat(scene.wOutCardUser) ? scene.wOutCardUser : 0);
    }
    hints_.StartCheckTingPaiData();
}

}  // namespace tables
