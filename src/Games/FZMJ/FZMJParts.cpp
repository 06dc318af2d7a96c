/*
 * Plays out the flowers, which are replaced in four rounds after the deal, and the gold tile.
 * Handlers store what the server tells, and the beforeFirstTurn coroutines wait until it is there,
 * so a message may come before the table is ready to show it. FZMJGold also queues draws to show
 * them 0.9 seconds apart, and empties the queue at once before a discard, a claim or the round's
 * end. Its tingKan is an offer still open, hasJinKan one that was taken. Records feed the same
 * methods through their items.
 */
#include "Games/FZMJ/FZMJParts.h"

#include <algorithm>
#include <utility>

#include "Games/Mahjong/DODALogic.h"
#include "Shell/GameMessage.h"

namespace tables::FZMJ {

namespace {

enum OwnMessage : int {
    SUB_S_FILL_CARD = 103,
    SUB_S_FIRST_FILL = 109,
    SUB_S_JiaoGold = 114,
    SUB_S_QiangGold = 115,
    SUB_S_TingKan = 117,
};
enum Item : int {
    PRC_JIAO_GOLD = 203,
    PRC_START_FLOWER = 206,
    PRC_CHANGE_FLOWER = 207,
    PRC_TING_KAN = 215,
};
constexpr int SUB_C_TINGKAN = 6;
constexpr int WIK_TING_JINKAN = 0x10;

constexpr std::size_t openingRounds = 4;
constexpr int mostTiles = 36;

// Zeros are empty slots and are dropped, so the size of the result is the number of real tiles.
// onRoundFillCard counts the flowers laid by it.
std::vector<int> readTiles(ZOzReader& reader, int highest) {
    auto tiles = reader.tiles(mostTiles, highest);
    std::erase(tiles, 0);
    return tiles;
}

}  // namespace

FZMJFlowers::FZMJFlowers(const FlowerRules& flowerRules) : Flowers(flowerRules) {
    // The rounds come while the tiles are being dealt, or even before.
    messages[SUB_S_FIRST_FILL] = {.handle = [this](ZOzReader& reader) { onRoundFillCard(reader, true); },
                                  .waits = false,
                                  .early = true};
    messages[SUB_S_FILL_CARD] = {[this](ZOzReader& reader) {
        const int chair = reader.chair(table->GAME_PLAYER);
        reader.readByte();  // claims
        onFillCard(chair, reader.tile(table->mahjong.MAX_INDEX()), reader);
    }};
    items[PRC_CHANGE_FLOWER] = [this](ZOzReader& reader) {
        const int chair = reader.chairByte(table->GAME_PLAYER);
        onFillCard(chair, reader.tile(table->mahjong.MAX_INDEX()), reader);
        return 0;
    };
    gathers = {PRC_START_FLOWER};
    items[PRC_START_FLOWER] = [this](ZOzReader& reader) {
        const bool own = reader.chair(table->GAME_PLAYER) == table->ownChair();
        reader.readByte();  // the round's number
        onRoundFillCard(reader, own);
        reader.readBoolean();
        return FZMJRecordAtOnce;
    };
}

// Reads one round: the flowers laid by each chair, one list of replacement tiles, and a
// four-flowers flag for each chair. The list is read in any case to keep the place, but kept only
// if it belongs to the own seat.
void FZMJFlowers::onRoundFillCard(ZOzReader& reader, bool own) {
    const int highest = table->mahjong.MAX_INDEX();
    Round round;
    reader.readUShort();
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        round.laid[chair] = static_cast<int>(readTiles(reader, highest).size());
    }
    const auto tiles = readTiles(reader, highest);
    if (own && table->isSeat(table->ownChair())) {
        round.cbFillCard[table->ownChair()] = tiles;
    }
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        if (reader.readBoolean()) {
            round.isSiHuaQiFang.push_back(chair);
        }
    }
    // A record tells the rounds once for every chair.
    if (rounds.size() == openingRounds) {
        // The front is the same round from an earlier telling, as four are kept and each chair's
        // four come in a row. The fifth telling thus replaces the first and takes over its tiles,
        // unless it brings the own ones itself.
        if (!own) {
            round.cbFillCard = std::move(rounds.front().cbFillCard);
        }
        rounds.erase(rounds.begin());
    }
    rounds.push_back(std::move(round));
}

Coroutine FZMJFlowers::beforeFirstTurn() {
    // The base class starts only when all four rounds are in, as the effects and the final hands
    // below build on them. Until then this checks again after each yield.
    while (rounds.size() < openingRounds) {
        co_await Yield();
    }
    co_await Flowers::beforeFirstTurn();
    for (const auto& round : rounds) {
        std::ranges::for_each(round.isSiHuaQiFang, [this](int chair) { showSiHuaQiFang(chair); });
    }
    co_await WaitForSeconds(1);
    // The server's hands replace whatever the rounds have left on the table, so both agree before
    // the first turn.
    for (const auto& [chair, cards] : cbFillEndCardData) {
        table->hand(chair) = cards;
    }
}

void FZMJFlowers::onFillCard(int chair, int tile, ZOzReader& reader) {
    const bool bTail = reader.readBoolean();
    const bool bFourFlower = reader.readBoolean();
    draw(chair, tile, bTail);
    // Both flags were read before this, so a chair that is no seat doesn't upset the reading; it
    // only gets no effect.
    if (bFourFlower && table->isSeat(chair)) {
        showSiHuaQiFang(chair);
    }
}

void FZMJFlowers::showSiHuaQiFang(int chair) {
    // A chair is entered again each time. Two entries for the own chair make describeHand report
    // 2, which FZMJHuLogic turns into a bonus of 8.
    siHuaQiFang_.push_back(chair);
    auto& screen = table->screen();
    screen.ShowUIAnim(SiHuaQiFangEffect, table->ConvertUserChair(chair), chair);
    ChangeGameObjectActive(screen.seatItem(table->seatSlot(chair), "UITeXiao_SiHuaQiFang"), true);
}

void FZMJFlowers::describeHand(HandInfo& hand) const {
    // The base class goes first, so that its flower count is entry 0 and the count of four flowers
    // entry 1, as FZMJHuLogic reads them.
    Flowers::describeHand(hand);
    hand.besides.push_back(static_cast<int>(std::ranges::count(siHuaQiFang_, table->ownChair())));
}

void FZMJFlowers::ResetAll() {
    Flowers::ResetAll();
    cbFillEndCardData.clear();
    siHuaQiFang_.clear();
    table->screen().hideAtSeats("UITeXiao_SiHuaQiFang");
}

// A discard, an offer or a claim's result first shows the draws still queued, so that the live
// logic takes everything in the order it was sent.
FZMJGold::FZMJGold(FZMJFlowers& flowers) : flowers_(flowers) {
    messages[SUB_S_SEND_CARD] = {[this](ZOzReader& reader) { onSendCard(reader); }};
    messages[SUB_S_OUT_CARD] = {[this](ZOzReader& reader) {
        showDraws();
        onUserOutCard(reader);
    }};
    messages[SUB_S_OPERATE_NOTIFY] = {[this](ZOzReader& reader) {
        showDraws();
        live()->onOperateNotify(reader);
    }};
    messages[SUB_S_OPERATE_RESULT] = {[this](ZOzReader& reader) {
        showDraws();
        live()->onOperateResult(reader);
    }};
    messages[SUB_S_JiaoGold] = {
        .handle = [this](ZOzReader& reader) { onJiaoGold(reader); }, .waits = false, .early = true};
    messages[SUB_S_QiangGold] = {.handle = [this](ZOzReader& reader) { onQiangGold(reader); },
                                 .waits = false};
    messages[SUB_S_TingKan] = {[this](ZOzReader& reader) { onTingKan(reader.chair(table->GAME_PLAYER)); }};
    gathers = {PRC_JIAO_GOLD};
    items[PRC_JIAO_GOLD] = [this](ZOzReader& reader) {
        onJiaoGold(reader);
        return FZMJRecordAtOnce;
    };
    items[PRC_TING_KAN] = [this](ZOzReader& reader) {
        onTingKan(reader.chairByte(table->GAME_PLAYER));
        return 0;
    };
}

void FZMJGold::onJiaoGold(ZOzReader& reader) {
    // onRestore sets shown_ even if the scene had no gold tile yet. No beforeFirstTurn is waiting
    // for it then, so the tile is shown from here.
    const bool awaited = shown_ && goldCarData == 0;  // by a restored table
    if (std::exchange(goldCarData, 0) != 0) {
        serverData.clear();  // told again
    }
    for (const int tile : readTiles(reader, table->mahjong.MAX_INDEX())) {
        serverData.push_back(tile);
        // A flower leaves the value as it was, so East followed by a 5 makes 5 the gold tile. With
        // flowers alone it stays 0, and the next message adds to the same list.
        goldCarData = tile < flowers_.rules.first ? tile : goldCarData;
    }
    if (awaited && goldCarData != 0) {
        showJiaoGold();
    }
}

Coroutine FZMJGold::beforeFirstTurn() {
    while (goldCarData == 0) {
        co_await Yield();
    }
    showJiaoGold();
    shown_ = true;
    if (table->isRecordMode()) {
        table->hold(pause());
    }
}

// Flowers that are turned up before it are the dealer's.
void FZMJGold::showJiaoGold() {
    table->SetMagicCard({goldCarData});
    // live() may give null here, as a replay comes this way too.
    if (auto* logic = live()) {
        logic->calculatePlayedCards({goldCarData});
    }
    const auto isFlower = [this](int tile) { return tile >= flowers_.rules.first; };
    if (const auto number = std::ranges::count_if(serverData, isFlower); number > 0) {
        flowers_.changeHuaCount(table->gameStart->wbankerUser, static_cast<int>(number));
    }
    // Flowers count as well: East and a 5 take two tiles from the wall and give the dealer one
    // flower.
    for (std::size_t tile = 0; tile < serverData.size(); ++tile) {
        table->takeFromWall(true);
    }
    // Hands were sorted before the gold tile was known, so those whose tiles are known are sorted
    // again.
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        if (table->knowsHand(chair)) {
            flowers_.sortStanding(chair);
        }
    }
}

// A replay shows the first turn for as long as any other.
Coroutine FZMJGold::pause() {
    // The sign is turned round because the constant is negative: this waits 2 seconds.
    co_await WaitForSeconds(-FZMJRecordAtOnce);
}

void FZMJGold::onSendCard(const ZOzReader& reader) {
    tingKan = false;
    live()->endOffer();
    // A copy of the reader is queued, which keeps its place in the message until the draw is
    // shown.
    draws_.push_back(reader);
    // With more than one waiting, the coroutine is already running and will reach this draw in its
    // loop.
    if (draws_.size() == 1) {
        drawing_.start(showDrawsApart());
    }
}

// Each draw is seen before the next, and before the hand can be touched.
Coroutine FZMJGold::showDrawsApart() {
    while (!draws_.empty()) {
        // Draws that come at 10.0 and 10.2 are shown at 10.0 and 10.9: the first sets open_ to
        // 10.9, and the second waits the 0.7 seconds left.
        if (const double left = open_ - World::current().scheduler.now(); left > 0) {
            co_await WaitForSeconds(left);
        }
        showDraw();
    }
}

// Needs a queued draw, which both callers check. The new open_ holds back the next draw and,
// through mayTouch, the player's hand.
void FZMJGold::showDraw() {
    constexpr double drawTime = 0.9;
    auto reader = std::move(draws_.front());
    draws_.pop_front();
    live()->onSendCard(reader);
    open_ = World::current().scheduler.now() + drawTime;
}

// What somebody plays was drawn before, and what is offered came after the draw.
void FZMJGold::showDraws() {
    // Stops the coroutine first. It doesn't look at the queue again after its wait, and would
    // otherwise take a draw from an empty one.
    drawing_.clear();
    while (!draws_.empty()) {
        showDraw();
    }
}

// The hand is locked until the gold tile is up and the last draw has been seen. After jin-kan only
// the last slot, the drawn tile, may be played.
bool FZMJGold::mayTouch(int slot) {
    return shown_ && World::current().scheduler.now() >= open_ &&
           (!hasJinKan || slot == table->mahjong.handSlots);
}

// The own discard may leave a hand that waits for the gold tile.
void FZMJGold::onUserOutCard(ZOzReader& reader) {
    // Reads ahead on a copy, so that the live logic still gets the message from its start.
    auto fields = reader;
    const int chair = fields.chair(table->GAME_PLAYER);
    fields.readByte();
    tingKan = false;
    live()->onUserOutCard(reader);
    if (chair == table->ownChair() && fields.readByte() == WIK_TING_JINKAN) {
        // Set after the live logic has dealt with the discard, and before showOffer, so that
        // standingClaims already reports it.
        tingKan = true;
        live()->showOffer();
    }
}

void FZMJGold::onQiangGold(ZOzReader& reader) {
    const int chair = reader.chair(table->GAME_PLAYER);
    const int claims = table->mahjong.codes.read(reader);
    if (!table->isSeat(chair)) {
        return;
    }
    auto& screen = table->screen();
    screen.ShowUIAnim(QiangJinEffect, table->ConvertUserChair(chair), chair);
    ChangeGameObjectActive(screen.seatItem(table->seatSlot(chair), "UITeXiao_QiangJin"), true);
    if (chair == table->ownChair()) {
        live()->onHandleOperate({chair, claims, goldCarData});
    }
}

// Marks the own declaration and greys the hand at once, without waiting for it to be shown again.
void FZMJGold::onTingKan(int chair) {
    if (!table->isSeat(chair)) {
        return;
    }
    table->screen().ShowUIAnim(TingJinKanEffect, table->ConvertUserChair(chair), chair);
    if (chair == table->ownChair()) {
        hasJinKan = true;
        onHandShown();
    }
}

int FZMJGold::standingClaims() {
    return tingKan ? WIK_OWN : WIK_NULL;
}

// To pass means both offers.
bool FZMJGold::takesChoice(int choice, int, int) {
    if (choice != ChoiceOwn && choice != ChoicePass) {
        return false;
    }
    // The exchange closes the offer, so one answer is sent for it. A pass is sent as false and
    // still returns false, which leaves the other offer to be passed as well.
    if (std::exchange(tingKan, false)) {
        sendJinKan(choice == ChoiceOwn);
        live()->showOffer();
    }
    return choice == ChoiceOwn;
}

void FZMJGold::sendJinKan(bool isJinKan) {
    sendGameMessage(SUB_C_TINGKAN, {isJinKan});
}

// A meld ends an open offer. showOffer is called only if there was one to take away.
void FZMJGold::onMeld(const OperateResultInfo&) {
    if (std::exchange(tingKan, false)) {
        live()->showOffer();
    }
}

// Drops the draws not yet shown, unlike beforeRoundEnd, which shows them.
void FZMJGold::endSequences() {
    tingKan = false;
    draws_.clear();
    drawing_.clear();
}

void FZMJGold::onHandShown() {
    constexpr int grey = 2;
    // Stops short of the last slot, which mayTouch leaves open: with 17 slots, 1 to 16 turn grey.
    for (int slot = 1; hasJinKan && slot < table->mahjong.handSlots; ++slot) {
        table->cardControllers[0]->SetMaterial(slot, grey);
    }
}

void FZMJGold::onRestore(const GameSceneInfo& scene) {
    goldCarData = scene.cbMagicIndex;
    live()->calculatePlayedCards({goldCarData});
    // There is no opening to wait for on a restored table, so the hand is opened here.
    shown_ = true;
    tingKan = restored.bHaveTingKan;
    hasJinKan = restored.bUserTingKan;
}

void FZMJGold::onRestored(const GameSceneInfo& scene) {
    // A chance to win with the gold tile that was still open is offered again, as onQiangGold did.
    if (restored.bQiangGold && live()->Operater) {
        live()->onHandleOperate({scene.wOutCardUser, WIK_CHI_HU, goldCarData});
    }
    live()->showOffer();
}

// A gold tile of 0 makes the next beforeFirstTurn wait for a new one, and the lowered shown_ keeps
// the hand locked until then.
void FZMJGold::ResetAll() {
    serverData.clear();
    goldCarData = 0;
    open_ = 0;
    shown_ = tingKan = hasJinKan = false;
    table->screen().hideAtSeats("UITeXiao_QiangJin");
}

}  // namespace tables::FZMJ
