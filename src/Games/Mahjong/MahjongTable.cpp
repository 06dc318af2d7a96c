/*
 * Runs a mahjong round on the table's components, from the deal to the settlement. Tiles are kept
 * as numbers in gameStart, per chair, and shown by name on components that are indexed by view
 * seat, so chairs are converted on the way to the screen. beginRound starts the opening as a held
 * sequence; while one runs, holds() is true. Draws, discards and melds change the number hand
 * first and then redraw it, or just move tile backs if the hand isn't known. onGameEnd fills
 * gameEndData, which the winners' display reads, and clearTable drops both records.
 */
#include "Games/Mahjong/MahjongTable.h"

#include <algorithm>

#include "Common/ACommonFunc.h"
#include "Common/GlobalDef.h"
#include "Common/localTime.h"
#include "Games/Mahjong/MahjongScene.h"
#include "Games/Mahjong/UIFXMJ.h"
#include "Games/Table/SceneParts.h"
#include "Shell/UIJQRoomListItem.h"

namespace tables {

namespace {

// Where the discard arrow rests while there is no round.
constexpr Vector3 awayFromTable{-1, 0, 0};

}  // namespace

// The game is owned by parts, while game and mahjong only refer to it, so they are taken before
// the pointer is moved. As the first entry of mahjongParts_ the game hears each moment before the
// mechanisms do.
MahjongTable::MahjongTable(std::unique_ptr<MahjongGame> mahjongGame)
    : TableLogic(mahjongGame->profile), game(mahjongGame.get()), mahjong(game->profile) {
    game->table = this;
    mahjongParts_.push_back(game);
    parts.push_back(std::move(mahjongGame));
}

UIFXMJ& MahjongTable::screen() const {
    return *UIFXMJ::getInstance();
}

// The own hand lies at the bottom even when nobody sits there.
MahjongCardController& MahjongTable::handAt(int chair) const {
    return *cardControllers.at(chair == ownChair() ? 0 : ConvertUserChair(chair));
}

MahjongSeaController& MahjongTable::seaAt(int chair) const {
    return *mahjongSeas.at(ConvertUserChair(chair));
}

// The view seats in play whose hands aren't the own one.
std::vector<std::size_t> MahjongTable::otherSeats() const {
    // Sorted, so the other hands are dealt in the order of the view seats, whatever chair the
    // player has.
    std::vector<std::size_t> views;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (chair != ownChair()) {
            views.push_back(static_cast<std::size_t>(ConvertUserChair(chair)));
        }
    }
    std::sort(views.begin(), views.end());
    return views;
}

std::string MahjongTable::preferredSoundSet() const {
    constexpr auto mandarin = AudioDictionaries::mandarin;
    auto& world = World::current();
    // Mandarin needs three things: a profile that offers it, the player's setting above 0.5, and
    // the object in the scene. Otherwise the profile's own sound set is used.
    const bool wanted = mahjong.offersMandarin && world.preferences.GetFloat("feifangyan", 0) > 0.5;
    return wanted && world.scene.find(mandarin) ? mandarin : mahjong.soundSet;
}

void MahjongTable::InitObj() {
    mahjongCentralController = needInScene<MahjongCentralController>(MahjongCentralController::sceneObject);
    for (std::size_t view = 0; view < 4; ++view) {
        cardControllers[view] = needInScene<MahjongCardController>(MahjongObjects::hands[view]);
        cardsAnim[view] = needInScene<Animation>(MahjongObjects::hands[view]);
        mahjongSeas[view] = needInScene<MahjongSeaController>(MahjongObjects::seas[view]);
    }
    MahjongJianTou = World::current().scene.find(MahjongObjects::lastDiscard);
    StartGameAnim = needInScene<Animation>("UI/StartGame");
    shaiZi = needInScene<UIShaiZi>(MahjongObjects::dice);
    huPaiEffect = needInScene<ParticleSystem>(MahjongObjects::win);
    audioCtrl = needInScene<AudioDictionaries>(soundSet());
    if (!isRecordMode() || mahjong.recordPlaysMusic) {
        PlayAudio(mahjong.musicClip);
    }
    screen().audioCtrl = audioCtrl;
    // mahjongParts_ keeps plain pointers and parts owns the objects, so the cast has to come
    // before the move. A part that is no MahjongPart is still kept in parts but isn't told the
    // round's moments.
    for (auto& made : game->makeParts()) {
        if (auto* mechanism = dynamic_cast<MahjongPart*>(made.get())) {
            mechanism->table = this;
            mahjongParts_.push_back(mechanism);
        }
        parts.push_back(std::move(made));
    }
    if (kindTellsPlayers()) {
        enterRoom();  // gold rooms aren't told
    }
}

void MahjongTable::initRoom() {
    cardMountainController = needInScene<CardMountainController>(mahjong.wallObject());
    mjTaiAnim = needInScene<Animation>(mahjong.wallObject());
    mjTaiAnim->object().SetActive(true);
    // If a round is already there, its count of wall tiles must not be reset to the full wall.
    if (!gameStart) {
        cbLeftCardCount = mahjong.totalCard;
        setLeftCardCount(0);
    }
    for (const auto& sea : mahjongSeas) {
        // With fewer than four players each one discards more tiles, so the rows are longer.
        sea->cloumn = GAME_PLAYER <= 3 ? 11 : 6;
    }
}

void MahjongTable::onOpenRoomEnterCallbcak() {
    TableLogic::onOpenRoomEnterCallbcak();
    // listed_ makes this happen once per table, even if the room is entered again.
    if (mahjong.listsRoom && !std::exchange(listed_, true)) {
        UIJQRoomListItem::getInstance().roomList = {{localTime("%m-%d %H:%M")}};
    }
}

void MahjongTable::onOpenRoomDismissResultCallback(ZOzReader* pSocketData) {
    if (mahjong.listsRoom) {
        UIJQRoomListItem::getInstance().roomList.clear();
    }
    TableLogic::onOpenRoomDismissResultCallback(pSocketData);
}

// Numbers outside 1 to MAX_INDEX fall back to entry 0, so a place without a tile can be passed in
// unchecked. The reference points into the profile's table.
const std::string& MahjongTable::tileName(int tile) const {
    const auto& names = mahjong.m_cbCardDataArray;
    const bool known = tile > 0 && tile <= mahjong.MAX_INDEX();
    return names[known ? tile : 0];
}

// The first access creates a hand with handSlots places. Slots count from 1; the last one is for
// the drawn tile and the others are for the standing tiles. Needs gameStart, which must not be
// empty here.
Slots<int>& MahjongTable::hand(int chair) {
    return gameStart->cbCardDatas.try_emplace(chair, mahjong.handSlots).first->second;
}

// count is the number of tiles that leave the wall, not the new total: with 60 left, 4 gives 56. 0
// just shows the present number again.
void MahjongTable::setLeftCardCount(int count) {
    cbLeftCardCount -= count;
    screen().SetLeftCardCount(cbLeftCardCount);
}

// A place without a tile is one that isn't known yet.
void MahjongTable::SetMagicCard(std::vector<int> tiles) {
    std::erase(tiles, 0);
    MagicIndex = tiles;
    screen().SetMagicCard(tiles);
    game->huLogic->SetMagicCard(tiles);
    // The marks are cleared first, so a new set replaces the old one and an empty set removes
    // them.
    cardControllers[0]->ClearSecondCardName();
    for (const int tile : tiles) {
        cardControllers[0]->AddSecondCardName(tileName(tile));
    }
}

void MahjongTable::PlayCardAudio(int chair, int tile) const {
    if (!tileName(tile).empty()) {
        PlayAudio(chair, mahjong.m_cardAudio[tile]);
    }
}

bool MahjongTable::SortCardFunction(int a, int b) const {
    // Wild tiles get negative ranks by their place in MagicIndex: of two, the first gets -2 and
    // the second -1. Place 0 ranks one above MAX_INDEX, behind every real tile.
    const auto rank = [this](int tile) {
        const auto wild = std::find(MagicIndex.begin(), MagicIndex.end(), tile);
        return wild != MagicIndex.end() ? static_cast<int>(wild - MagicIndex.end())
               : tile == 0              ? mahjong.MAX_INDEX() + 1
                                        : tile;
    };
    return rank(a) < rank(b);
}

// Sorts just the first places; one less than the size leaves the drawn tile where it is.
void MahjongTable::sortHand(Slots<int>& cards, int places) {
    std::sort(cards.begin(), cards.begin() + places, [this](int a, int b) { return SortCardFunction(a, b); });
}

void MahjongTable::ResetAllCardByChair(int chair) {
    if (!isSeat(chair)) {
        return;  // a spectator has no hand
    }
    auto& cards = hand(chair);
    // Sorts the drawn place too. A full hand ends with its highest tile there, while a hand with a
    // gap gets the 0 there, which is then shown as no drawn tile.
    sortHand(cards, cards.size());
    auto& shown = handAt(chair);
    for (int slot = 1; slot < cards.size(); ++slot) {
        shown.SetCard(slot, tileName(cards[slot]), true);
    }
    if (const int drawn = cards[cards.size()]) {
        shown.GetCard(tileName(drawn));
    } else {
        shown.SetCard(cards.size(), "", true);
    }
    if (knowsHand(chair)) {
        tell(&MahjongPart::onHandShown);
    }
}

// Counted before the start, so the number is right even if the sequence ends at once. Sequences
// may overlap, and the table is released only when the last of them ends.
void MahjongTable::hold(Coroutine sequence) {
    ++held_;
    holding_.start(held(std::move(sequence)));
}

Coroutine MahjongTable::held(Coroutine sequence) {
    co_await sequence;
    if (--held_ == 0) {
        released();
    }
}

void MahjongTable::finishDeal() {
    holding_.finish();
}

// gameStart has to be set before the parts are told and the opening runs, as both the icon and the
// deal read from it.
void MahjongTable::beginRound(GameStart start) {
    showRound();
    gameStart = std::move(start);
    cardControllers[0]->faceUp = isSeat(ownChair());
    screen().SetGameState(1);
    if (mahjong.marksDealerAtStart) {
        screen().SetZhuangIcon(ConvertUserChair(gameStart->wbankerUser));
    }
    StartGameAnim->object().SetActive(true);
    StartGameAnim->Play("StartGame");
    tell(&MahjongPart::onGameStart);
    hold(OpeningAnim());
}

// Turned so that the first chair's wind lies at its seat.
void MahjongTable::initCompass() {
    // The outer remainder keeps the result within 0 to 3: view seat 1 gives 3, and view seat 0
    // gives 4 % 4 = 0.
    mahjongCentralController->Init((4 - ConvertUserChair(0)) % 4);
}

// Called at several points of the opening; it does something only at the one the profile names.
void MahjongTable::showDice(RoundStyle::Dice moment) {
    if (mahjong.dice == moment) {
        shaiZi->Init(gameStart->dice_1, gameStart->dice_2);
        shaiZi->Show();
        PlayAudio(mahjong.diceClip);
    }
}

Coroutine MahjongTable::OpeningAnim() {
    const auto& recorded = mahjong.recordStartClip;
    PlayAudio(isRecordMode() && !recorded.empty() ? recorded : mahjong.startClip);
    // Waits for the start animation before the game's own dice roll, which must end before the
    // dealer is marked.
    co_await WaitForSeconds(0.5);
    co_await game->rollDice();
    screen().SetZhuangIcon(ConvertUserChair(gameStart->wbankerUser));
    showDice(RoundStyle::DiceWithWall);
    mjTaiAnim->Rewind();
    mjTaiAnim->Play("MJ_Tuo");
    co_await WaitForSeconds(1.2);
    showDice(RoundStyle::DiceWithDeal);

    const bool seated = isSeat(ownChair());
    // Fills every place but the last. With 14 slots these are 1 to 13; the drawn tile comes with
    // firstTurn.
    for (int slot = 1; slot < mahjong.handSlots; ++slot) {
        if (seated) {
            cardControllers[0]->SetCard(slot, tileName(cbCardData()[slot]), false);
        }
        for (const std::size_t view : otherSeats()) {
            cardControllers[view]->SetCard(slot, "W1", false);  // whatever they are, their backs show
        }
    }
    if (seated) {
        cardsAnim[0]->Play("UserCardController1_" + mahjong.dealClips);
        // Sorting and the wall run beside this sequence. Both are held before it ends, so held_
        // doesn't drop to 0 between them and the table isn't released too early.
        hold(SortCard());
    }
    hold(MountainAnim());
    // Their tiles are already set above, so the hands would be visible before their animation.
    // They are hidden and then come up one by one, 0.15 seconds apart.
    for (const std::size_t view : otherSeats()) {
        cardsAnim[view]->object().SetActive(false);  // until its deal
    }
    for (const std::size_t view : otherSeats()) {
        co_await WaitForSeconds(0.15);
        cardsAnim[view]->object().SetActive(true);
        cardsAnim[view]->Play("Game_" + mahjong.dealClips);
    }
    co_await showHands();
}

Coroutine MahjongTable::MountainAnim() {
    const auto& start = *gameStart;
    // Picks the wall side and the offset where taking starts. With dice 3 and 4 and dealer 1 the
    // side is (3 + 4 + 3 + 1) % 4 = 3, and the offset is the higher die, 4.
    cardMountainController->SetPlayerIndex((start.dice_1 + start.dice_2 + 3 + start.wbankerUser) % 4,
                                           std::max(start.dice_1, start.dice_2));
    PlayAudio("fapai");
    // Starting at 2 leaves one round for the slower loop below. With 14 slots and four players, 12
    // rounds take 48 tiles and the last round 4, so 52 leave the wall, 13 for each player.
    for (int dealt = 2; dealt < mahjong.handSlots; ++dealt) {
        for (int tile = 0; tile < GAME_PLAYER; ++tile) {
            cardMountainController->GetOne();
        }
        setLeftCardCount(GAME_PLAYER);
        co_await WaitForSeconds(0.1);
    }
    for (int tile = 0; tile < GAME_PLAYER; ++tile) {
        cardMountainController->GetOne();
        setLeftCardCount(1);
        co_await WaitForSeconds(0.05);
    }
    // Part of the wall's sequence, so the first turn can't come before the last dealt tile has
    // left the wall.
    co_await beginTurns();
}

Coroutine MahjongTable::beginTurns() {
    // One part after another, each waited for, so what they show before the first turn doesn't
    // overlap.
    for (auto* part : mahjongParts_) {
        co_await part->beforeFirstTurn();
    }
    if (mahjong.beforeFirstTurn > 0 && !isRecordMode()) {
        co_await WaitForSeconds(mahjong.beforeFirstTurn);
    }
    firstTurn();
    if (mahjong.dice != RoundStyle::NoDice) {
        shaiZi->Close();
    }
}

Coroutine MahjongTable::SortCard() {
    auto& own = cbCardData();
    // The drawn tile stays out of the sorting because firstTurn reads it from the last slot. The
    // numbers are sorted at once, but the picture follows only after sortTime(). own refers into
    // gameStart across that wait, so gameStart must outlast the sequence.
    sortHand(own, own.size() - 1);
    co_await WaitForSeconds(sortTime());
    for (int slot = 1; slot < own.size(); ++slot) {
        cardControllers[0]->SetCard(slot, tileName(own[slot]), false);
    }
}

void MahjongTable::firstTurn() {
    const int chair = gameStart->wCurrentUser;
    if (!isSeat(chair)) {
        return;
    }
    const bool own = chair == ownChair();
    // Another player's drawn tile and choices aren't known here, so 0 and WIK_NULL are passed on.
    onGetCard(chair, own ? cbCardData()[mahjong.handSlots] : 0, own ? gameStart->cbUserAction : WIK_NULL,
              false);
}

void MahjongTable::takeFromWall(bool bTail) {
    if (bTail) {
        cardMountainController->GetTail();
    } else {
        cardMountainController->GetOne();
    }
    setLeftCardCount(1);
}

void MahjongTable::lightTurn(int chair) {
    mahjongCentralController->StartLighting(ConvertUserChair(chair));
    mahjongCentralController->StartCountdown(gameStart->cbOutCardTime);
}

// A hand that waits for a tile has 13, 10, 7, 4 or 1, since a meld takes three away; one more
// makes the remainder 2. So 14 and 11 tiles count as holding a drawn one, 13 and 10 don't. Empty
// places aren't counted.
static bool holdsDrawn(const auto& tiles) {
    return std::ranges::count_if(tiles, [](int tile) { return tile != 0; }) % 3 == 2;
}

bool MahjongTable::takeGiven(int provider, int tile) {
    // The order of the tries matters. A known hand that still holds an extra tile hasn't discarded
    // yet, so the tile is there; otherwise it is sought among the discards and then in a kong.
    const bool known = knowsHand(provider);
    if (known && holdsDrawn(hand(provider))) {
        takeFromHand(provider, tile);
        return true;
    }
    if (seaAt(provider).RemoveClaimed(tileName(tile))) {
        MahjongJianTou->SetActive(false);
        return false;
    }
    // RobGang comes first in the condition, so it is tried for known hands as well. A known hand
    // ends here in either case, since it has no extra tile to give.
    if (handAt(provider).RobGang(tileName(tile)) || known) {
        return false;
    }
    // The tile of an unknown hand can't be found by name, so its drawn place is emptied instead.
    handAt(provider).SetCard(mahjong.handSlots, "", false);
    return true;
}

void MahjongTable::takeWonDiscard(int discarder, int tile) {
    // On a self-drawn win the discarder is no seat, and the mark stays unset. clearTable resets it
    // for the next round.
    if (isSeat(discarder) && !std::exchange(wonDiscardTaken_, true)) {
        takeGiven(discarder, tile);
    }
}

// The drawn tile takes the place of a standing one that goes.
void MahjongTable::takeFromHand(int chair, int tile) {
    auto& cards = hand(chair);
    int& drawn = cards[cards.size()];
    // Tested first, so that throwing the drawn tile leaves the standing ones untouched, even if
    // one of them is the same.
    if (drawn == tile) {
        drawn = 0;
        handAt(chair).SetCard(cards.size(), "", false);
        return;
    }
    // With 3, 5, 9 standing and 7 drawn, discarding 5 gives 3, 7, 9 and an empty drawn place; the
    // redraw below sorts them. If the tile isn't found, the drawn one stays.
    if (const auto gone = std::find(cards.begin(), cards.end(), tile); gone != cards.end()) {
        *gone = std::exchange(drawn, 0);
    }
    ResetAllCardByChair(chair);
}

void MahjongTable::ChuPai(int chair, int tile) {
    if (knowsHand(chair)) {
        takeFromHand(chair, tile);
    } else {
        handAt(chair).SendCard(1.4);
    }
    PlayCardAudio(chair, tile);
    // The tile must lie among the discards before the arrow is set, as markLastDiscard asks for
    // the place of the last one. The parts are told when all of this is done.
    seaAt(chair).ChuPai(tileName(tile), 0);
    markLastDiscard(chair);
    tell(&MahjongPart::onDiscard, chair, tile);
}

void MahjongTable::markLastDiscard(int chair) {
    // GetLastCard writes the place straight into the arrow's position, and its result decides
    // whether the arrow shows.
    MahjongJianTou->SetActive(seaAt(chair).GetLastCard(MahjongJianTou->localPosition));
}

// 1 when the next player gave the tile, -1 when the previous one did, 0 for the player opposite and for
// oneself.
int MahjongTable::meldDirection(int chair, int provider) const {
    constexpr std::array directions{0, -1, 0, 1};
    const int viewSeat = ConvertUserChairByChair(chair, provider);
    return isSeat(provider) ? directions.at(viewSeat) : 0;
}

// None for what is no meld.
int MahjongTable::meldType(int chair, int provider, int kind, int tile) const {
    // A concealed kong is shown open to those who know the hand, or to everyone if the profile
    // opens it and the tile was told.
    const bool seen = knowsHand(chair) || (mahjong.opensAnGang && tile != 0);
    // The first kind that matches wins. The same kong code means two things: given by oneself it
    // is the fourth tile added to an own pung, given by another it is a kong claimed from a
    // discard.
    return kind & WIK_MASK_CHI ? MahjongCardController::Chi
           : kind & WIK_PENG   ? MahjongCardController::Peng
           : kind & WIK_BU_GANG
               ? (chair == provider ? MahjongCardController::BuGang : MahjongCardController::MingGang)
           : kind & WIK_AN_GANG
               ? (seen ? MahjongCardController::OwnAnGang : MahjongCardController::HiddenAnGang)
               : 0;
}

void MahjongTable::showMeld(int chair, const std::vector<int>& tiles, int direction, int type, bool animate) {
    // A hidden kong needs no tile names, so tiles isn't read for it. Otherwise tiles must hold at
    // least three.
    const bool faceDown = type == MahjongCardController::HiddenAnGang;
    const auto name = [&](std::size_t place) { return faceDown ? "W1" : tileName(tiles[place]); };
    handAt(chair).ShowOperateAnimation(name(0), name(1), name(2), direction, type, animate);
}

// Works in a fixed order: find out what the meld is, take the claimed tile from its giver, show
// the meld, then clear the claimer's own tiles and tell the parts. A claim that is no meld returns
// before anything has changed.
std::vector<int> MahjongTable::layMeld(const OperateResultInfo& result) {
    using Hand = MahjongCardController;
    const auto& [chair, provider, claim, tile] = result;
    const int code = mahjong.codes.meldOf(claim);
    const int type = meldType(chair, provider, code, tile);
    if (type == 0) {
        return {};
    }
    const bool gang = type != Hand::Chi && type != Hand::Peng;
    const bool added = type == Hand::BuGang;
    const bool claimed = !gang || type == Hand::MingGang;
    bool untold = false;  // the claimed tile, as a discard

    // What leaves the hand: the meld without the claimed tile, of an added kong only the fourth.
    auto fromHand = added ? std::vector<int>{tile} : meldTiles(code, tile, mahjong.chiSteps);
    // Copied while the claimed tile is still in the list: a claimed pung of 5 shows 5, 5, 5, but
    // only 5, 5 leave the hand. A kong is passed as three equal tiles too, because showMeld reads
    // three names.
    const auto meld = gang ? std::vector<int>(3, tile) : fromHand;
    if (claimed) {
        RemoveItem(fromHand, tile, 1);
        // True when the tile came out of the giver's hand and was thus never told as a discard.
        untold = isSeat(provider) && takeGiven(provider, tile);
    }

    screen().ShowUIAnim(gang                 ? GangEffect
                        : type == Hand::Peng ? PengEffect
                                             : ChiEffect,
                        ConvertUserChair(chair), chair);
    auto& shown = handAt(chair);
    // An added kong joins a pung that is already laid, so no new meld is counted.
    if (!added) {
        shown.ChangeLastCardIndex(3);
    }
    showMeld(chair, meld, type == Hand::Chi ? 0 : meldDirection(chair, provider), type, true);

    if (knowsHand(chair)) {
        auto& cards = hand(chair);
        // Each pass empties one copy. For 5, 5 the first one has become 0 when the second is
        // sought, so two different places are cleared.
        for (const int gone : fromHand) {
            if (const auto found = std::find(cards.begin(), cards.end(), gone); found != cards.end()) {
                *found = 0;
            }
        }
        ResetAllCardByChair(chair);
    } else if (added) {
        shown.SetCard(mahjong.handSlots, "", true);
    } else {
        shown.ResetCard();
        // After a chow or pung the player discards without drawing, so an unknown hand gets an
        // extra tile back in the drawn place. After a kong the extra tile comes with a draw, which
        // is also why the turn isn't lit below.
        if (!gang) {
            shown.GetCard("T1");
        }
    }
    if (!gang) {
        lightTurn(chair);
    }
    tell(&MahjongPart::onMeld, result);
    // Nobody saw this tile as a discard, so it is reported along with those from the claimer's
    // hand.
    if (untold) {
        fromHand.push_back(tile);
    }
    // The tiles of a hidden kong weren't seen, so none are given.
    return type == Hand::HiddenAnGang ? std::vector<int>() : fromHand;
}

void MahjongTable::showGangScores(const std::vector<int>& scores) {
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        // A score of 0 shows nothing. scores must have an entry for each chair in play.
        if (const int score = scores[chair]) {
            screen().ShowGangScoreAnim(seatSlot(chair), score);
        }
    }
}

void MahjongTable::onGameEnd(ZOzReader& reader) {
    enterRoom();
    // The end may come without a known start. The code below reads the dealer and hands from
    // gameStart, so an empty one is made.
    if (!gameStart) {
        gameStart.emplace();
    }
    closeRound();
    mahjongCentralController->StopAll();

    gameEndData = game->BuildGameEndData(reader);
    auto& end = *gameEndData;
    std::vector<std::int64_t> scores;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        auto& seat = end.seats[chair];
        scores.push_back(seat.lGameScore);
        if (seat.hasHu) {
            ++end.huCount;
            // Must come before the sorting: without a told winning tile, showWin takes the last
            // one of the list, and sorting could put another tile there.
            showWin(chair);
        }
        if (!isRecordMode() || mahjong.recordSortsEnd) {
            std::sort(seat.cbCardData.begin(), seat.cbCardData.end(),
                      [this](int a, int b) { return SortCardFunction(a, b); });
        }
    }
    // Only after the winners are shown, because showWin needs the discard still in place to put
    // its effect there.
    if (mahjong.takesWonDiscard && end.huCount > 0) {
        takeWonDiscard(end.wPointGunUser, end.cbChiHuCard);
    }
    // With an endEffect the sequence below plays the end animation itself, after its wait.
    if (end.huCount == 0 && mahjong.endEffect == 0) {
        screen().ShowGameEndAnim();
    }
    fillSettlement();
    // One second if a discard or robbed kong was won, none for a self-drawn win or a round without
    // winners.
    settleRound(scores, showChiHuAnim(end.huCount > 0 && isSeat(end.wPointGunUser) ? 1 : 0));
}

// The winning tile leaves the hand, to be shown beside it.
void MahjongTable::showWin(int chair) {
    const auto& end = *gameEndData;
    // No seat as the giver means the winner drew the tile.
    const bool zimo = !isSeat(end.wPointGunUser);
    auto& seat = gameEndData->seats[chair];
    seat.fourteenthCard = end.cbChiHuCard ? end.cbChiHuCard : seat.cbCardData.back();
    // Removed only if the list includes the winning tile: 14 become 13, while a list of 13 stays
    // as it is.
    if (holdsDrawn(seat.cbCardData)) {
        RemoveItem(seat.cbCardData, seat.fourteenthCard, 1);
    }
    if (zimo) {
        // A tile that was opened on the table wins without ever being in the hand.
        if (knowsHand(chair) && holdsDrawn(hand(chair))) {
            takeFromHand(chair, seat.fourteenthCard);
        }
    } else if (Vector3 place; !wonDiscardTaken_ && seaAt(end.wPointGunUser).GetLastCard(place)) {
        PlayHuPaiEffectAtPoint(place);
    }
    // Used only when the game has set no effects of its own for this winner.
    if (seat.effects.empty()) {
        seat.effects = {zimo ? ZiMoEffect : HuEffect};
    }
    for (const int effect : seat.effects) {
        screen().ShowUIAnim(effect, ConvertUserChair(chair), chair);
    }
}

void MahjongTable::fillSettlement() {
    const auto& end = *gameEndData;
    SettlementData settlement{
        .seats = {}, .wbankerUser = gameStart->wbankerUser, .selfScoreInfos = end.selfScoreInfos};
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        // A chair without a user keeps its empty entry.
        if (const auto* user = userAt(chair)) {
            settlement.seats[chair] = {*user, end.seats[chair].lGameScore, end.seats[chair].hasHu};
        }
    }
    UIFXMJSettlement::getInstance()->Init(settlement);
}

Coroutine MahjongTable::showChiHuAnim(double chiHuWaitTime) {
    // The end effect takes precedence, so with one the word of several winners isn't played.
    if (mahjong.endEffect > 0) {
        co_await WaitForSeconds(mahjong.endEffect);
        screen().ShowGameEndAnim();
        co_await WaitForSeconds(1);
    } else if (chiHuWaitTime > 0) {
        screen().PlayDuoHu(gameEndData->huCount, ConvertUserChair(gameEndData->wPointGunUser));
        co_await WaitForSeconds(chiHuWaitTime);
    }
    for (auto* part : mahjongParts_) {
        co_await part->beforeWinners();
    }
    const auto& seats = gameEndData->seats;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const auto& seat = seats[chair];
        auto& shown = handAt(chair);
        const auto& won = tileName(seat.fourteenthCard);
        shown.SetCard(mahjong.handSlots, "", false);
        // A win that was already shown during the round has its tile in huCards, and it must not
        // be laid beside the hand twice.
        const bool toldAgain = std::ranges::count(shown.huCards(), won) > 0;
        if (seat.hasHu && seat.fourteenthCard && !toldAgain) {
            shown.ShowHuCard(won);
            screen().PlayQianghuaHupai();
        }
    }
    screen().ReSetReadyPlayQH();
    co_await WaitForSeconds(1);

    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        // Skips the own hand, which stays as it is; the others are turned over after the winning
        // tiles have been seen.
        if (chair != ownChair()) {
            layOpen(chair, seats[chair].cbCardData);
        }
    }
    co_await WaitForSeconds(mahjong.beforeSettlement);
    co_await showParts();
}

void MahjongTable::layOpen(int chair, const std::vector<int>& tiles) {
    auto& shown = handAt(chair);
    shown.ClearXiaoHuCard();
    int place = 0;
    for (const int tile : tiles) {
        // Empty places are skipped and the tiles move up, so 3, 0, 7 fill places 1 and 2. At most
        // handSlots - 1 are laid, as the last slot is the drawn one.
        if (tile != 0 && place < mahjong.handSlots - 1) {
            shown.SetXiaoHuCard(++place, tileName(tile));
        }
    }
    shown.ClearHandCard();
    shown.PlayXiaoHu();
}

void MahjongTable::fillSummary(const RoomFinishData& roomFinishData) {
    TableLogic::fillSummary(roomFinishData);
    tell(&MahjongPart::onRoomResult, roomFinishData);
}

void MahjongTable::PlayHuPaiEffectAtPoint(const Vector3& position) {
    // Placed before it plays, so the burst starts at the tile and not where the last one was.
    huPaiEffect->object().localPosition = position;
    huPaiEffect->Play("hupai");
}

void MahjongTable::endSequences() {
    TableLogic::endSequences();
    holding_.clear();
    // Sequences that are cleared never reach the countdown in held(), so the number must be reset
    // here; otherwise holds() would stay true and the table would go on waiting.
    held_ = 0;
    tell(&MahjongPart::endSequences);
    shaiZi->Close();
}

void MahjongTable::clearTable() {
    wonDiscardTaken_ = false;
    // Also empties the wild tiles of the game's huLogic and the marks on the own hand, not just
    // MagicIndex.
    SetMagicCard({});
    gameEndData.reset();
    gameStart.reset();
    // The wall's components are found in initRoom, later than the rest, so they may still be unset
    // here.
    if (mjTaiAnim) {
        mjTaiAnim->Stop();
        cardMountainController->ResetAll();
        cbLeftCardCount = mahjong.totalCard;
        setLeftCardCount(0);
    }
    for (std::size_t view = 0; view < 4; ++view) {
        cardsAnim[view]->Stop();
        // The opening may have been cut off while the other hands were hidden, so they are
        // switched on again.
        cardsAnim[view]->object().SetActive(true);
        cardControllers[view]->ResetAll();
        mahjongSeas[view]->ClearAll();
        // The icon's seats count from 1, the view seats from 0.
        screen().ShowFengHuIcon(static_cast<int>(view) + 1, false);
    }
    mahjongCentralController->StopAll();
    screen().dropGangScores();
    screen().HideZhuangIcon();
    StartGameAnim->object().SetActive(false);
    MahjongJianTou->localPosition = awayFromTable;
    MahjongJianTou->SetActive(false);
}

}  // namespace tables
