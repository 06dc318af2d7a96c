#include "Games/CSMJ/CSMJBuZhang.h"

#include <algorithm>
#include <set>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"

namespace tables {

namespace {

constexpr auto cover = "TrusteePanel";
constexpr auto openedTiles = "BuZhang_DragMahjong";
constexpr int openedPlaces = 3;  // two beside each other, and one in the middle

constexpr int SUB_S_BuZhangInfo = 116;
constexpr int recordItem = 221;

// An offer that has nothing left but to pass.
constexpr int onlyPass = WIK_OWN << 1;

}  // namespace

void CSMJBuZhang::buildScene(SceneObject& panel) {
    constexpr double height = 130;
    constexpr double bottom = -400;
    hidden(addSprite(panel, cover, {0, bottom + height / 2, 0}, "shade", 1422, height));
    constexpr double places[openedPlaces]{-50, 50, 0};
    for (int place = 0; place < openedPlaces; ++place) {
        hidden(panel.add(openedTiles + ("/" + std::to_string(place + 1)), {places[place], 40, 0}))
            .addComponent<MahjongCardSprite>(84, 118);
    }
}

CSMJBuZhang::CSMJBuZhang() {
    messages[SUB_S_GangPaiInfo] = [this](ZOzReader& reader) { onGangPaiInfo(reader); };
    messages[SUB_S_BuZhangInfo] = [this](ZOzReader& reader) {
        const auto tiles = reader.tiles(2, table->mahjong.MAX_INDEX());
        reader.readByte();  // what may be claimed of them comes as an offer
        onBuZhang(reader.chair(table->GAME_PLAYER), tiles);
        reader.readBoolean();
    };
    items[recordItem] = [this](ZOzReader& reader) {
        const int chair = reader.chair(table->GAME_PLAYER);
        onBuZhang(chair, reader.tiles(2, table->mahjong.MAX_INDEX()));
        return 0;
    };
}

void CSMJBuZhang::lockHand(bool locked) {
    bIsBuZhang = locked;
    table->screen().show(cover, locked);
}

void CSMJBuZhang::onOwnTurn() {
    if (bIsBuZhang) {
        live()->endOwnTurn();
        live()->hints.HideAllTingPaiControl();
    }
}

int CSMJBuZhang::closedClaims() {
    return bIsBuZhang ? WIK_AN_GANG | WIK_BU_GANG : WIK_NULL;
}

int CSMJBuZhang::standingClaims() {
    const auto& offer = live()->Operater;
    return bIsBuZhang && offer && offer->cbActionMask ? onlyPass : WIK_NULL;
}

// The common candidates, and behind them those of this kong.
void CSMJBuZhang::onGangPaiInfo(ZOzReader& reader) {
    constexpr int most = 4;
    auto common = reader;
    live()->onGangPaiInfo(common);
    reader.skip(1 + 2 * most);
    const int number = reader.count(most);
    shaiZiCard = reader.tiles(most, table->mahjong.MAX_INDEX());
    shaiZiCard.resize(static_cast<std::size_t>(number));
    std::erase(shaiZiCard, 0);
}

// Another's discard is the only choice. At the own turn the server's candidates decide, or the hand's own
// where it told none.
std::vector<int> CSMJBuZhang::candidates() const {
    auto& logic = *live();
    const auto& offer = *logic.Operater;
    if (offer.wResumeUser != logic.ownChair()) {
        return {offer.cbActionCard};
    }
    const auto& cards = logic.cbCardData();
    const auto held = [&cards](int tile) { return std::ranges::count(cards, tile); };
    auto tiles = shaiZiCard;
    std::erase_if(tiles, [&held](int tile) { return held(tile) == 0; });
    if (!tiles.empty()) {
        return tiles;
    }
    std::set<int> found;
    for (const int tile : cards) {
        if (tile != 0 && held(tile) == 4) {
            found.insert(tile);
        }
    }
    for (const auto& meld : logic.cbOperateCards) {
        if (meld.cbWeaveKind == WIK_PENG && held(meld.cbCenterCard) == 1) {
            found.insert(meld.cbCenterCard);
        }
    }
    return found.empty() ? std::vector{offer.cbActionCard} : std::vector(found.begin(), found.end());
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
    std::vector<GangOption> options;
    for (const int each : candidates()) {
        options.push_back({each, WIK_MING_GANG});
    }
    live()->choose(options);
    return true;
}

void CSMJBuZhang::sendBuZhang(int tile) {
    const auto& cards = table->cbCardData();
    const int code = std::ranges::count(cards, tile) == 4 ? WIK_AN_GANG : WIK_BU_GANG;
    live()->endOffer();
    if (sendGameMessage(SUB_C_OPERATE_CARD, {code, tile, true})) {
        live()->endOwnTurn();
        live()->hints.HideAllTingPaiControl();
        lockHand(true);
    }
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
    table->lightTurn(chair);
    if (auto* logic = live()) {
        shown_.start(BuZhangCards(tiles));
        logic->endOwnTurn();
        logic->hints.StartCheckTingPaiData();
    }
}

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

Coroutine CSMJBuZhang::BuZhangCards(std::vector<int> tiles) {
    std::erase(tiles, 0);
    const auto place = [](std::size_t number) { return openedTiles + ("/" + std::to_string(number)); };
    const std::size_t first = tiles.size() == 1 ? openedPlaces : 1;
    for (std::size_t i = 0; i < tiles.size(); ++i) {
        const auto sprite = table->screen().scriptPanel.need<MahjongCardSprite>(place(first + i));
        sprite->tileName = table->tileName(tiles[i]);
        sprite->object().SetActive(true);
    }
    co_await WaitForSeconds(2);
    for (std::size_t number = 1; number <= openedPlaces; ++number) {
        table->screen().show(place(number), false);
    }
}

void CSMJBuZhang::onRestore(const GameSceneInfo&) {
    shaiZiCard.clear();
    const int own = table->ownChair();
    lockHand(table->isSeat(own) && restored.bHasBuZhang[own]);
}

void CSMJBuZhang::onRestored(const GameSceneInfo&) {
    const auto& made = restored.bHasBuZhang;
    const auto last = std::find(made.rbegin(), made.rend(), true);
    if (last != made.rend()) {
        layOpened(static_cast<int>(made.rend() - last) - 1, restored.cbBuZhangCardData);
    }
    if (restored.bBuZhang) {
        shown_.start(BuZhangCards(restored.cbBuZhangCardData));
    }
}

void CSMJBuZhang::onRoundEnd(const std::vector<std::int64_t>&) {
    shaiZiCard.clear();
    lockHand(false);
}

void CSMJBuZhang::endSequences() {
    shown_.clear();
    for (int place = 1; place <= openedPlaces; ++place) {
        table->screen().show(openedTiles + ("/" + std::to_string(place)), false);
    }
}

}  // namespace tables
