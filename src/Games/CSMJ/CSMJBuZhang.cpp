/*
 * Runs the kong after which tiles are opened from the wall and the maker's hand is locked. Its
 * candidates arrive with the common ones, takesChoice lists them and sendBuZhang answers; the
 * result lays the opened tiles among the discards and shows them for a while. The flag bIsBuZhang
 * is the shared state: it ends own turns at once and changes which claims are open, until
 * endSequences clears it. A restored table gets the lock first and the opened tiles afterwards.
 */
#include "Games/CSMJ/CSMJBuZhang.h"

#include <algorithm>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"

namespace tables::CSMJ {

namespace {

constexpr double openedPlaces[]{-50, 50, 0};  // of two opened tiles, and of a single one

constexpr int SUB_S_BuZhangInfo = 116;
constexpr int recordItem = 221;

// An offer that has nothing left but to pass.
constexpr int onlyPass = WIK_OWN << 1;

std::string openedTile(std::size_t place) {
    return "BuZhang_DragMahjong/" + std::to_string(place + 1);
}

}  // namespace

void CSMJBuZhang::buildScene(SceneObject& panel) {
    hidden(addHandCover(panel, UITable::handCover, -270));
    for (std::size_t place = 0; place < std::size(openedPlaces); ++place) {
        hidden(panel.add(openedTile(place), {openedPlaces[place], 40, 0}))
            .addComponent<MahjongCardSprite>(84, 118);
    }
}

CSMJBuZhang::CSMJBuZhang() {
    messages[SUB_S_GangPaiInfo] = {.handle = [this](ZOzReader& reader) { onGangPaiInfo(reader); },
                                   .early = true};
    messages[SUB_S_BuZhangInfo] = {[this](ZOzReader& reader) {
        // The message has the tiles ahead of the chair, the record below the chair ahead of the
        // tiles.
        const auto tiles = reader.tiles(2, table->mahjong.MAX_INDEX());
        reader.readByte();  // what may be claimed of them comes as an offer
        onBuZhang(reader.chair(table->GAME_PLAYER), tiles);
    }};
    items[recordItem] = [this](ZOzReader& reader) {
        // Read in a statement of its own, because the order in which arguments are evaluated isn't
        // fixed.
        const int chair = reader.chair(table->GAME_PLAYER);
        onBuZhang(chair, reader.tiles(2, table->mahjong.MAX_INDEX()));
        return 0;
    };
    gathers = {recordItem};
}

void CSMJBuZhang::lockHand(bool locked) {
    bIsBuZhang = locked;
    table->screen().CoverHand(locked);
}

void CSMJBuZhang::onOwnTurn() {
    if (bIsBuZhang) {
        live()->endOwnTurn();
    }
}

void CSMJBuZhang::onDiscard(int chair, int) {
    if (bIsBuZhang && chair == table->ownChair()) {
        live()->hints.HideAllTingPaiControl();
    }
}

int CSMJBuZhang::closedClaims() {
    return bIsBuZhang ? WIK_AN_GANG | WIK_BU_GANG : WIK_NULL;
}

int CSMJBuZhang::standingClaims() {
    const auto& offer = live()->Operater;
    // Without a running offer nothing is added, so a locked hand doesn't get a lone pass button.
    return bIsBuZhang && offer && offer->cbActionMask ? onlyPass : WIK_NULL;
}

// The common candidates, and behind them those of this kong.
void CSMJBuZhang::onGangPaiInfo(ZOzReader& reader) {
    constexpr int most = 4;
    // The common handler reads from a copy, which leaves this reader at the start. The skip then
    // passes the common part: 1 + 2 * 4 = 9 bytes.
    auto common = reader;
    live()->onGangPaiInfo(common);
    reader.skip(1 + 2 * most);
    auto tiles = reader.tiles(reader.count(most), table->mahjong.MAX_INDEX());
    std::erase(tiles, 0);
    toldRound_ = GlobalDataManager::getInstance().getOpenPlayCount();
    shaiZiCard.clear();
    for (const int tile : tiles) {
        shaiZiCard.push_back({tile});
    }
}

// A restored table isn't told them again.
void CSMJBuZhang::ResetAll() {
    // The list survives only a restore within the round it was told in. In a new round, or without
    // a restore, it is out of date.
    if (!table->restoring() || toldRound_ != GlobalDataManager::getInstance().getOpenPlayCount()) {
        shaiZiCard.clear();
    }
}

// A chosen tile comes back as that of a kong, with the claim that it was offered for.
bool CSMJBuZhang::takesChoice(int typeName, int tile, int type) {
    if (!live()->Operater) {
        return false;
    }
    if (typeName == ChoiceGang && type == WIK_MING_GANG) {
        sendBuZhang(tile);
        return true;
    }
    if (typeName != choice) {
        return false;
    }
    // If none of the candidates remains, the tile of the offer itself is the only option.
    auto options = live()->gangCandidates(shaiZiCard, WIK_BU_GANG);
    if (options.empty()) {
        options.push_back({live()->Operater->cbActionCard});
    }
    for (auto& option : options) {
        // This claim brings the choice back to the first branch above; with another one it would
        // pass for an ordinary kong.
        option.claim = WIK_MING_GANG;
    }
    live()->choose(options);
    return true;
}

void CSMJBuZhang::sendBuZhang(int tile) {
    const auto& cards = table->cbCardData();
    // Four copies in the hand make it a concealed kong, fewer an added one. The button's own claim
    // isn't sent.
    const int code = std::ranges::count(cards, tile) == 4 ? WIK_AN_GANG : WIK_BU_GANG;
    live()->endOffer();
    sendGameMessage(SUB_C_OPERATE_CARD, {code, tile, true});
}

void CSMJBuZhang::onBuZhang(int chair, const std::vector<int>& tiles) {
    if (!table->gameStart || !table->isSeat(chair)) {
        return;
    }
    for (const int tile : tiles) {
        if (tile != 0) {
            table->takeFromWall(false);
        }
    }
    layOpened(chair, tiles);
    table->markLastDiscard(chair);
    table->lightTurn(chair);
    if (auto* logic = live()) {
        shown_.start(BuZhangCards(tiles));
        // Once locked, the hand stays locked when another player opens tiles.
        lockHand(bIsBuZhang || chair == table->ownChair());
        logic->endOwnTurn();
        logic->hints.StartCheckTingPaiData();
    }
}

// Also used for a restored table, so it leaves the wall alone; onBuZhang takes the tiles from
// there itself.
void CSMJBuZhang::layOpened(int chair, const std::vector<int>& tiles) {
    for (const int tile : tiles) {
        if (tile != 0) {
            table->seaAt(chair).ChuPai(table->tileName(tile), 0);
        }
    }
    if (auto* logic = live()) {
        logic->calculatePlayedCards(tiles);
    }
}

// Takes the tiles by value, as the coroutine goes on after its caller has returned.
Coroutine CSMJBuZhang::BuZhangCards(std::vector<int> tiles) {
    std::erase(tiles, 0);
    // A single tile goes to place 2, in the middle at 0; two go to places 0 and 1, at -50 and 50.
    std::size_t place = tiles.size() == 1 ? 2 : 0;
    for (const int tile : tiles) {
        const auto sprite = table->screen().scriptPanel.need<MahjongCardSprite>(openedTile(place++));
        sprite->tileName = table->tileName(tile);
        sprite->object().SetActive(true);
    }
    co_await WaitForSeconds(2);
    hideOpened();
}

void CSMJBuZhang::hideOpened() {
    for (std::size_t place = 0; place < std::size(openedPlaces); ++place) {
        table->screen().show(openedTile(place), false);
    }
}

void CSMJBuZhang::onRestore(const GameSceneInfo&) {
    const int own = table->ownChair();
    // The chair is checked first because it is used as an index, and a viewer may have none.
    lockHand(table->isSeat(own) && restored.bHasBuZhang[own]);
}

void CSMJBuZhang::onRestored(const GameSceneInfo&) {
    const auto& made = restored.bHasBuZhang;
    const auto last = std::find(made.rbegin(), made.rend(), true);
    if (last == made.rend()) {
        return;
    }
    // Counts back from the end: with four chairs and the last true at chair 1, rend() - last is 2,
    // less 1 gives 1.
    const int chair = static_cast<int>(made.rend() - last) - 1;
    layOpened(chair, restored.cbBuZhangCardData);
    if (restored.bBuZhang) {
        table->markLastDiscard(chair);
        shown_.start(BuZhangCards(restored.cbBuZhangCardData));
    }
}

void CSMJBuZhang::endSequences() {
    lockHand(false);
    // Stopping the coroutine also stops the hiding at its end, so the tiles are hidden here.
    shown_.clear();
    hideOpened();
}

}  // namespace tables::CSMJ
