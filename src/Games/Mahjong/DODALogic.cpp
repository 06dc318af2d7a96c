/*
 * Runs a Mahjong round from the server's messages: each handler reads its fields in the order
 * sent, then updates hands, melds and turn. Two states steer the player's input: canSendCard tells
 * whether a discard may be sent, and Operater holds the claims on offer. An own draw, chi or peng
 * opens the turn, onHandleOperate opens an offer, and onUIControlCallback turns a button press
 * into an answer. An old offer must be ended before a new one is set, because endOffer drops
 * whatever Operater holds.
 */
#include "Games/Mahjong/DODALogic.h"

#include <algorithm>

#include "Shell/GameMessage.h"
#include "Shell/GameSocketBase.h"

namespace tables {

// Between rounds only a round's start and end mean anything. The dealer's kongs may be told before.
DODALogic::DODALogic(std::unique_ptr<MahjongGame> mahjongGame)
    : MahjongTable(std::move(mahjongGame)), hints(*this) {
    messages = {
        {SUB_S_GAME_START, {.handle = handler(&DODALogic::onGameStart), .waits = false, .always = true}},
        {SUB_S_OUT_CARD, {handler(&DODALogic::onUserOutCard)}},
        {SUB_S_SEND_CARD, {handler(&DODALogic::onSendCard)}},
        {SUB_S_OPERATE_NOTIFY, {handler(&DODALogic::onOperateNotify)}},
        {SUB_S_OPERATE_RESULT, {handler(&DODALogic::onOperateResult)}},
        {SUB_S_GAME_END, {.handle = handler(&DODALogic::onGameEnd), .waits = false, .always = true}},
        {SUB_S_GANG_SCORE, {handler(&DODALogic::onGangScore)}},
        {SUB_S_TING_PAI, {handler(&DODALogic::onTingPai)}},
        {SUB_S_WAITOUTPAI, {handler(&DODALogic::onWaitOutPai)}},
        {SUB_S_GangPaiInfo, {.handle = handler(&DODALogic::onGangPaiInfo), .early = true}},
    };
    // Indexed by tile number, so the extra place makes the highest tile a valid index; index 0 is
    // not counted.
    playedCards.resize(mahjong.MAX_INDEX() + 1);
}

void DODALogic::initRoom() {
    canHu7Dui = true;
    qingyiseSuanFan = false;
    const int players = GlobalDataManager::getInstance().getOpenUserNum();
    if (!kindTellsPlayers()) {
        // Accepts two to four players and takes four for anything else: 3 stays 3, while 0 or 5
        // gives 4. It is set before the base prepares the room, and the handlers later use it to
        // read chairs and scores.
        GAME_PLAYER = players >= 2 && players <= 4 ? players : 4;
    }
    MahjongTable::initRoom();
}

void DODALogic::endSequences() {
    MahjongTable::endSequences();
    leaveTurn();
}

void DODALogic::clearTable() {
    MahjongTable::clearTable();
    cbOperateCards.clear();
    gangPaiCard.clear();
    std::fill(playedCards.begin(), playedCards.end(), 0);
    lastHighlightCard = 0;
    hints.reset();
}

void DODALogic::onGameStart(ZOzReader& reader) {
    openRound();
    beginRound(game->readGameStart(reader, {ownChair()}));
    screen().ShowRulePanel(false);
    initCompass();
}

void DODALogic::onSendCard(ZOzReader& reader) {
    const int cbCardData = reader.tile(mahjong.MAX_INDEX());
    const int cbActionMask = mahjong.codes.read(reader);
    const int wCurrentUser = reader.chair(GAME_PLAYER);
    const bool bTail = reader.readBoolean();
    // Must come before onGetCard, which may open a new offer for the drawn tile; afterwards it
    // would wipe that one.
    endOffer();
    onGetCard(wCurrentUser, cbCardData, cbActionMask, bTail);
}

void DODALogic::onGetCard(int chair, int tile, int cbActionMask, bool bTail) {
    if (!isSeat(chair)) {
        return;
    }
    const bool own = chair == ownChair();
    takeFromWall(bTail);
    if (own) {
        hints.HideAllTingPaiControl();
        // The drawn tile goes into the slot just behind the regular hand.
        cbCardData()[mahjong.handSlots] = tile;
    }
    canSendCard = own;
    auto& shown = handAt(chair);
    // The tile of another player may be unknown and come as 0; "T1" then stands in for it. An own
    // tile of 0 adds nothing to the shown hand.
    if (tile != 0 || !own) {
        shown.GetCard(tile ? tileName(tile) : "T1");
    }
    shown.SetSelectCard(0);
    if (own) {
        beginOwnTurn();
    }
    lightTurn(chair);
    // Follows beginOwnTurn, so that the claims on the drawn tile are the last thing shown and the
    // countdown is that of the offer.
    if (cbActionMask) {
        onHandleOperate({chair, cbActionMask, tile});
    }
    if (own) {
        CheckHandCard();
    }
}

// Reached after an own draw and also after an own chi or peng, where a discard is due without a
// draw.
void DODALogic::beginOwnTurn() {
    canSendCard = true;
    if (mahjong.turnHidesHint) {
        screen().ShowTingPaiButton(false);
    }
    hints.StartCheckHuCard();
    StartVibrateCountdown();
    tell(&MahjongPart::onOwnTurn);
    hints.ShowTingHuArrows();
    showOffer();
}

void DODALogic::endOwnTurn() {
    canSendCard = false;
    StopDragMahjong();
    StopVibrateCountdown();
    ShowChuPaiTextAnim(false);
    // Asks the parts again, since their standing or closed claims may depend on the turn.
    showOffer();
}

void DODALogic::leaveTurn() {
    endOwnTurn();
    hints.HideAllTingPaiControl();
    endOffer();
}

// A hand without tiles is a table gone wrong: a new connection brings it back.
void DODALogic::CheckHandCard() {
    // Checked just during a round, because an empty hand is normal between rounds.
    if (isGaming() && !cardControllers[0]->hasCards()) {
        GameSocketBase::getInstance().tryReconnectServer();
    }
}

void DODALogic::onUserOutCard(ZOzReader& reader) {
    const int wOutCardUser = reader.chair(GAME_PLAYER);
    const int cbOutCardData = reader.tile(mahjong.MAX_INDEX());
    if (!isSeat(wOutCardUser) || cbOutCardData == 0) {
        return;
    }
    calculatePlayedCards({cbOutCardData});
    ChuPai(wOutCardUser, cbOutCardData);
    StopVibrateCountdown();
    // sendOutCardMsg has already cleared canSendCard if the player sent this discard. If it is
    // still set, the turn was open when the discard arrived and has to be closed here.
    if (canSendCard || mahjong.discardsEndOffers) {
        endOwnTurn();
        HideUIByCardSended();
    }
    if (mahjong.discardsEndOffers) {
        gangPaiCard.clear();
    }
    endOffer();
    // The own hand has just lost a tile, so what it waits for must be worked out anew.
    if (wOutCardUser == ownChair()) {
        hints.StartCheckTingPaiData();
    }
}

void DODALogic::onWaitOutPai(ZOzReader& reader) {
    endOffer();
    // The seat test keeps a watcher, whose own chair is no seat, from matching a chair that is no
    // seat either.
    if (const int chair = reader.chair(GAME_PLAYER); isSeat(chair) && chair == ownChair()) {
        lightTurn(chair);
        StartVibrateCountdown();
    }
}

// What the server counts as winning tiles; which they are, the hand tells.
void DODALogic::onTingPai(ZOzReader& reader) {
    // Read although unused, to bring the reader to the count behind it.
    reader.readByte();  // the discard
    if (mahjong.serverShowsHint) {
        screen().ShowTingPaiButton(reader.readByte() > 0);
    }
}

void DODALogic::calculatePlayedCards(const std::vector<int>& tiles) {
    for (const int tile : tiles) {
        // Skips 0 and numbers beyond the table, which would index outside playedCards; a tile
        // listed three times counts three times.
        if (tile > 0 && tile <= mahjong.MAX_INDEX()) {
            ++playedCards[tile];
        }
    }
}

void DODALogic::onOperateNotify(ZOzReader& reader) {
    Operation operation;
    operation.wResumeUser = reader.chair(GAME_PLAYER);
    operation.cbActionMask = mahjong.codes.read(reader);
    operation.cbActionCard = reader.tile(mahjong.MAX_INDEX());
    onHandleOperate(operation);
}

void DODALogic::onHandleOperate(const Operation& operation) {
    Operater = operation;
    cardControllers[0]->object().renew();  // a discard passes the offer from now on
    screen().HideControl();                // its buttons are others than the last one's
    if (operation.cbActionMask & WIK_MASK_CHI) {
        chiTypes = calculateChiType(operation.cbActionCard);
        // Where the server names the sequences, those it did not name are dropped: with WIK_LEFT
        // and WIK_CENTER in the mask, a WIK_RIGHT that the hand could make is not offered.
        std::erase_if(chiTypes, [&](const ChiType& chi) {
            return mahjong.namesChi && !(operation.cbActionMask & chi.cbActionMask);
        });
    }
    showOffer();
    mahjongCentralController->StartCountdown(gameStart->cbOperateTime);
}

// Who watches can't answer.
void DODALogic::showOffer() {
    if (!isSeat(ownChair())) {
        return screen().HideControl();
    }
    int claims = Operater ? Operater->cbActionMask : WIK_NULL;
    // Two passes, so that one part's closed claims can't remove another part's standing ones.
    // Standing claims appear even without an offer.
    for (auto* mechanism : mahjongParts()) {
        claims &= ~mechanism->closedClaims();
    }
    for (auto* mechanism : mahjongParts()) {
        claims |= mechanism->standingClaims();
    }
    screen().ShowControl(claims);
}

void DODALogic::offerAgain() {
    if (Operater) {
        // Passes a copy because onHandleOperate assigns to Operater, the very object the reference
        // would point into.
        onHandleOperate(Operation(*Operater));
    } else {
        showOffer();
    }
}

void DODALogic::endOffer() {
    // Reset first, so that showOffer at the end finds just the standing claims left.
    Operater.reset();
    screen().OnHideChiChose();
    screen().OnHideGangChose();
    showOffer();
}

// The sequences that the hand makes with the tile, in the order in which they are offered.
std::vector<ChiType> DODALogic::calculateChiType(int tile) {
    const int rank = Tile::rank(tile);
    std::vector<int> kinds;
    // A dragon has one fixed position in its sequence, whereas a wind is tried in all three.
    if (Tile::isDragon(tile)) {
        kinds = {tile == Tile::Red ? WIK_LEFT : tile == Tile::Green ? WIK_CENTER : WIK_RIGHT};
    } else if (Tile::isWind(tile)) {
        kinds = {WIK_LEFT, WIK_RIGHT, WIK_CENTER};
    } else if (tile > 0) {
        // The kind tells where the tile stands in the sequence, and the rank must leave room for
        // the others: rank 2 can be centre (1-2-3) or left (2-3-4), but not right.
        const std::pair<int, bool> places[]{
            {WIK_RIGHT, rank >= 3}, {WIK_CENTER, rank >= 2 && rank <= 8}, {WIK_LEFT, rank <= 7}};
        for (const auto& [kind, fits] : places) {
            if (fits) {
                kinds.push_back(kind);
            }
        }
    }
    const auto& cards = cbCardData();
    std::vector<ChiType> types;
    for (const int kind : kinds) {
        const auto tiles = meldTiles(kind, tile, mahjong.chiSteps);
        const bool held = std::all_of(tiles.begin(), tiles.end(), [&](int needed) {
            const bool wild = std::ranges::count(MagicIndex, needed) > 0;
            // The offered tile itself need not be in the hand. A wild tile counts as held only
            // where wildsInChi allows it.
            return needed == tile || ((mahjong.wildsInChi || !wild) &&
                                      std::find(cards.begin(), cards.end(), needed) != cards.end());
        });
        if (held) {
            types.push_back({tile, kind, tiles[0], tiles[1], tiles[2]});
        }
    }
    return types;
}

void DODALogic::onUIControlCallback(int typeName, int cardData, int operaterType) {
    // The parts get the choice first and can take it even without an offer; the rest of the method
    // needs Operater.
    if (anyPart(&MahjongPart::takesChoice, typeName, cardData, operaterType) || !Operater) {
        return;
    }
    // A card of 0 means that the button was pressed but no tile chosen yet. choose then answers
    // directly, opens the selection or repeats the offer.
    if (cardData == 0 && typeName == ChoiceChi) {
        return choose(chiTypes);
    }
    if (cardData == 0 && typeName == ChoiceGang) {
        return choose(gangCandidates(gangPaiCard, Operater->cbActionMask));
    }
    // Both values are taken before endOffer resets Operater, which gangCode also reads.
    const int offered = Operater->cbActionCard;
    const int gang = operaterType ? operaterType : gangCode(cardData);
    endOffer();
    switch (typeName) {
        case ChoicePass:
            return sendOperateCard(WIK_NULL, offered);
        case ChoiceChi:
            return sendOperateCard(operaterType, cardData);
        case ChoicePeng:
            return sendOperateCard(WIK_PENG, offered);
        case ChoiceGang:
            return sendOperateCard(gang, cardData);
        case ChoiceHu:
            return sendOperateCard(WIK_CHI_HU, offered);
        default:
            return;
    }
}

void DODALogic::choose(const std::vector<ChiType>& types) {
    if (types.empty()) {
        offerAgain();
    } else if (types.size() == 1) {
        // Calls back with the tile filled in, so the second pass skips the selection and sends the
        // answer.
        onUIControlCallback(ChoiceChi, types.front().cbActionCard, types.front().cbActionMask);
    } else {
        screen().OnShowChiChose(types);
    }
}

void DODALogic::choose(const std::vector<GangOption>& options) {
    // A tile of 0 can come from an offer that names none. Passed on, it would look like a bare
    // button press and lead back here without end.
    if (options.empty() || options.front().tile == 0) {
        offerAgain();
    } else if (options.size() == 1) {
        onUIControlCallback(ChoiceGang, options.front().tile, options.front().claim);
    } else {
        screen().OnShowGangChose(options);
    }
}

// Offered after a reconnect, an own kong may name nobody.
int DODALogic::gangCode(int tile) {
    const auto& cards = cbCardData();
    // Four in the hand make a concealed kong. Otherwise an own offer, or an own peng of the tile,
    // makes it an added one: with one in hand and a peng on the table the result is WIK_BU_GANG.
    // Three in hand and another's discard give WIK_MING_GANG.
    const bool concealed = std::count(cards.begin(), cards.end(), tile) == 4;
    const bool own = Operater->wResumeUser == ownChair() || ownPeng(tile) != cbOperateCards.end();
    return concealed ? WIK_AN_GANG : own ? WIK_BU_GANG : WIK_MING_GANG;
}

// Gives the end iterator if there is no such peng. A peng already turned into a kong no longer
// matches, since its kind has changed.
std::vector<WeaveItem>::iterator DODALogic::ownPeng(int tile) {
    return std::ranges::find_if(cbOperateCards, [tile](const WeaveItem& meld) {
        return meld.cbWeaveKind == WIK_PENG && meld.cbCenterCard == tile;
    });
}

// A kong made since the server told them takes its tile from the list.
std::vector<GangOption> DODALogic::gangCandidates(std::vector<GangOption> told, int cbActionMask) {
    // Needs an open offer. On another player's tile the only kong possible is the one with that
    // tile.
    if (Operater->wResumeUser != ownChair()) {
        return {{Operater->cbActionCard}};
    }
    const auto& cards = cbCardData();
    // Works on its own copy, so the list told by the server stays whole in gangPaiCard. If nothing
    // is left, the hand itself is searched.
    std::erase_if(told, [&](const GangOption& option) {
        return std::find(cards.begin(), cards.end(), option.tile) == cards.end();
    });
    return told.empty() ? RecalculateGangCount(cbActionMask) : told;
}

void DODALogic::onGangPaiInfo(ZOzReader& reader) {
    const int number = reader.count(mahjong.gangPlaces);
    const auto tiles = reader.tiles(mahjong.gangPlaces, mahjong.MAX_INDEX());
    gangPaiCard.clear();
    for (int i = 0; i < number; ++i) {
        // The claim is read before the tile is tested, so that an empty place uses up its claim
        // too; otherwise the later claims would shift to wrong tiles.
        const int claim = mahjong.namesGangs ? mahjong.codes.read(reader) : WIK_NULL;
        if (tiles[i] != 0) {
            gangPaiCard.push_back({tiles[i], claim});
        }
    }
}

void DODALogic::onOperateResult(ZOzReader& reader) {
    OperateResultInfo result;
    result.wOperateUser = reader.chair(GAME_PLAYER);
    result.wProvideUser = reader.chair(GAME_PLAYER);
    result.cbOperateCode = mahjong.codes.read(reader);
    result.cbOperateCard = reader.tile(mahjong.MAX_INDEX());
    endOffer();
    if (!isSeat(result.wOperateUser)) {
        return;
    }
    // Done before layMeld and before the comparison of chair and provider below, which both rely
    // on a real seat.
    if (!isSeat(result.wProvideUser)) {
        result.wProvideUser = result.wOperateUser;  // an own tile
    }
    // Melds of all seats count towards the played tiles; what follows concerns the own hand alone.
    calculatePlayedCards(layMeld(result));
    if (result.wOperateUser != ownChair()) {
        return;
    }
    hints.HideAllTingPaiControl();
    screen().ShowTingPaiButton(false);
    ShowPlayedCards(lastHighlightCard, false);
    const auto& [chair, provider, claim, tile] = result;
    const int code = mahjong.codes.meldOf(claim);
    if (!(code & (WIK_MASK_CHI | WIK_PENG | WIK_AN_GANG | WIK_BU_GANG))) {
        return;
    }
    // An added kong changes the existing peng in place, as a new entry would list the same tiles
    // twice.
    if (code & WIK_BU_GANG && chair == provider) {
        if (const auto peng = ownPeng(tile); peng != cbOperateCards.end()) {
            peng->cbWeaveKind = WIK_BU_GANG;
        }
    } else {
        cbOperateCards.push_back({code, tile, tile, provider});
    }
    // Chi and peng draw nothing, so the discard is due at once. After a kong the turn begins with
    // the next tile, in onGetCard.
    if (code & (WIK_MASK_CHI | WIK_PENG)) {
        beginOwnTurn();
    }
}

void DODALogic::onGangScore(ZOzReader& reader) {
    // Skips the leading value to reach the scores, one for each player.
    reader.readUShort();
    showGangScores(reader.ints(GAME_PLAYER));
}

void DODALogic::sendOutCardMsg(int tile) {
    // The flag is cleared only if the message went out, so a failed send can be tried again while
    // a second discard after a successful one is held back.
    if (canSendCard && sendGameMessage(SUB_C_OUT_CARD, {tile})) {
        canSendCard = false;
    }
    StopDragMahjong();
    ShowChuPaiTextAnim(false);
}

void DODALogic::sendOperateCard(int cbOperateCode, int cbOperateCard) {
    const auto& codes = mahjong.codes;
    sendGameMessage(SUB_C_OPERATE_CARD, codes.answer(codes.codeOf(cbOperateCode), cbOperateCard));
    // Passing leaves the turn open: a player who declines a claim on the own draw still has to
    // discard.
    if (cbOperateCode != WIK_NULL) {
        endOwnTurn();
    }
}

}  // namespace tables
