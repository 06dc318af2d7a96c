#include "Games/Mahjong/DODALogic.h"

#include <algorithm>

#include "Common/ScriptUtils.h"
#include "Common/StartInit.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"

namespace tables {

DODALogic::DODALogic(std::unique_ptr<MahjongGame> mahjongGame)
    : MahjongTable(std::move(mahjongGame)), hints_(*this) {
    playedCards.resize(mahjong.MAX_INDEX() + 1);
    const auto handler = [this](void (DODALogic::*handle)(ZOzReader&)) {
        return [this, handle](ZOzReader& reader) { (this->*handle)(reader); };
    };
    messages = {
        {SUB_S_GAME_START, handler(&DODALogic::onGameStart)},
        {SUB_S_OUT_CARD, handler(&DODALogic::onUserOutCard)},
        {SUB_S_SEND_CARD, handler(&DODALogic::onSendCard)},
        {SUB_S_OPERATE_NOTIFY, handler(&DODALogic::onOperateNotify)},
        {SUB_S_OPERATE_RESULT, handler(&DODALogic::onOperateResult)},
        {SUB_S_GAME_END, [this](ZOzReader& reader) { onGameEnd(reader); }},
        {SUB_S_GANG_SCORE, handler(&DODALogic::onGangScore)},
        {SUB_S_WAITOUTPAI, handler(&DODALogic::onWaitOutPai)},
        {SUB_S_GangPaiInfo, handler(&DODALogic::onGangPaiInfo)},
    };
}

std::string DODALogic::soundSet() const {
    constexpr auto mandarin = "AudioDictionariesPTH";
    auto& world = World::current();
    const bool wanted = world.preferences.GetFloat("feifangyan", 0) > 0.5;
    return wanted && world.scene.find(mandarin) ? mandarin : MahjongTable::soundSet();
}

void DODALogic::initRoom() {
    canHu7Dui = true;
    qingyiseSuanFan = false;
    const int players = GlobalDataManager::getInstance().getOpenUserNum();
    GAME_PLAYER = players >= 2 && players <= 4 ? players : 4;
    MahjongTable::initRoom();
}

// Between rounds only a round's start and end mean anything.
void DODALogic::onGameEventCallback(int wSubCmdID, ZOzReader& pszData) {
    const auto message = messages.find(wSubCmdID);
    const bool startsOrEnds = wSubCmdID == SUB_S_GAME_START || wSubCmdID == SUB_S_GAME_END;
    if (message == messages.end() || (!gameStart && !startsOrEnds)) {
        return;
    }
    pszData.reset();
    if (opening && wSubCmdID != SUB_S_GAME_START) {
        waiting_.emplace_back(wSubCmdID, pszData);
    } else {
        message->second(pszData);
    }
}

void DODALogic::firstTurn() {
    MahjongTable::firstTurn();
    for (auto& [id, reader] : std::exchange(waiting_, {})) {
        onGameEventCallback(id, reader);
    }
}

void DODALogic::endSequences() {
    MahjongTable::endSequences();
    waiting_.clear();
    StopDragMahjong();
    StopVibrateCountdown();
    ShowChuPaiTextAnim(false);
    hints_.HideAllTingPaiControl();
    endOffer();
}

void DODALogic::ResetAll() {
    MahjongTable::ResetAll();
    canSendCard = false;
    cbOperateCards.clear();
    gangPaiCard.clear();
    std::fill(playedCards.begin(), playedCards.end(), 0);
    lastHighlightCard = 0;
    hints_.reset();
}

void DODALogic::onGameStart(ZOzReader& reader) {
    if (gameStart) {
        ResetAll();
    }
    beginRound(readGameStart(reader, {ownChair()}, true));
    screen().ShowRulePanel(false);
    initCompass();
}

void DODALogic::onSendCard(ZOzReader& reader) {
    const int cbCardData = reader.tile(mahjong.MAX_INDEX());
    const int cbActionMask = reader.readByte();
    const int wCurrentUser = reader.chair(GAME_PLAYER);
    const bool bTail = reader.readBoolean();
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
        hints_.HideAllTingPaiControl();
        cbCardData()[mahjong.handSlots] = tile;
    }
    canSendCard = own;
    auto& shown = handAt(chair);
    if (tile != 0 || !own) {
        shown.GetCard(tile ? tileName(tile) : "T1");
    }
    shown.SetSelectCard(0);
    if (own) {
        beginOwnTurn();
    }
    lightTurn(chair);
    if (cbActionMask) {
        onHandleOperate({chair, cbActionMask, tile});
    }
    if (own) {
        CheckHandCard();
    }
}

void DODALogic::beginOwnTurn() {
    hints_.StartCheckHuCard();
    StartVibrateCountdown();
}

// A hand without tiles is a table gone wrong: a new connection brings it back.
void DODALogic::CheckHandCard() {
    if (!cardControllers[0]->hasCards()) {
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
    ChuPai(wOutCardUser, cbOutCardData, 0);
    StopVibrateCountdown();
    if (canSendCard) {
        canSendCard = false;
        HideUIByCardSended();
    }
    endOffer();
    if (wOutCardUser == ownChair()) {
        hints_.StartCheckTingPaiData();
    }
}

void DODALogic::onWaitOutPai(ZOzReader& reader) {
    endOffer();
    if (reader.chair(GAME_PLAYER) == ownChair()) {
        lightTurn(ownChair());
        StartVibrateCountdown();
    }
}

void DODALogic::calculatePlayedCards(const std::vector<int>& tiles) {
    for (const int tile : tiles) {
        if (tile > 0 && tile <= mahjong.MAX_INDEX()) {
            ++playedCards[tile];
        }
    }
}

void DODALogic::onOperateNotify(ZOzReader& reader) {
    Operation operation;
    operation.wResumeUser = reader.chair(GAME_PLAYER);
    operation.cbActionMask = reader.readByte();
    operation.cbActionCard = reader.tile(mahjong.MAX_INDEX());
    onHandleOperate(operation);
}

void DODALogic::onHandleOperate(const Operation& operation) {
    Operater = operation;
    const int mask = operation.cbActionMask;
    if (mask & WIK_MASK_CHI) {
        chiTypes = calculateChiType(operation.cbActionCard);
    }
    if (mask) {
        screen().ShowControl(mask & WIK_CHI_HU, mask & WIK_PENG, mask & WIK_MASK_GANG,
                             mahjong.hasChi && mask & WIK_MASK_CHI);
    }
    mahjongCentralController->StartCountdown(gameStart->cbOperateTime);
}

void DODALogic::offerAgain() {
    if (Operater) {
        onHandleOperate(Operation(*Operater));
    }
}

void DODALogic::endOffer() {
    Operater.reset();
    screen().HideControl();
    screen().OnHideChiChose();
    screen().OnHideGangChose();
}

// The sequences that the hand makes with the tile, in the order in which they are offered.
std::vector<ChiType> DODALogic::calculateChiType(int tile) {
    constexpr int east = 28;
    constexpr int red = 32;
    const int rank = (tile - 1) % 9 + 1;
    std::vector<int> kinds;
    if (tile >= red) {
        kinds = {tile == red ? WIK_LEFT : tile == red + 1 ? WIK_CENTER : WIK_RIGHT};
    } else if (tile >= east) {
        kinds = {WIK_LEFT, WIK_RIGHT, WIK_CENTER};
    } else if (tile > 0) {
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
            return needed == tile || std::find(cards.begin(), cards.end(), needed) != cards.end();
        });
        if (held) {
            types.push_back({tile, kind, tiles[0], tiles[1], tiles[2]});
        }
    }
    return types;
}

void DODALogic::onUIControlCallback(int typeName, int cardData, int operaterType) {
    enum Choice { Pass, Chi, Peng, Gang, Hu };
    if (!Operater) {
        return;
    }
    if (cardData == 0 && (typeName == Chi || typeName == Gang)) {
        return typeName == Chi ? checkChiCount() : checkGangCount();
    }
    const int offered = Operater->cbActionCard;
    endOffer();
    switch (typeName) {
        case Pass:
            return sendOperateCard(WIK_NULL, offered);
        case Chi:
            return sendOperateCard(operaterType, cardData);
        case Peng:
            return sendOperateCard(WIK_PENG, offered);
        case Gang:
            return sendOperateCard(isAnGang(cardData) ? WIK_AN_GANG : WIK_BU_GANG, cardData);
        case Hu:
            return sendOperateCard(WIK_CHI_HU, offered);
        default:
            return;
    }
}

void DODALogic::checkChiCount() {
    if (chiTypes.empty()) {
        offerAgain();
    } else if (chiTypes.size() == 1) {
        const auto only = chiTypes.front();
        onUIControlCallback(1, only.cbActionCard, only.cbActionMask);
    } else {
        screen().OnShowChiChose(chiTypes);
    }
}

// At the own turn the server's candidates decide, and the offered tile where there are none.
void DODALogic::checkGangCount() {
    const bool ownTurn = Operater->wResumeUser == ownChair();
    const auto candidates = ownTurn ? gangCandidates() : std::vector<int>();
    const int tile = candidates.empty() ? Operater->cbActionCard : candidates.front();
    if (candidates.size() > 1) {
        screen().OnShowGangChose(candidates);
    } else if (tile != 0) {
        onUIControlCallback(3, tile);
    }
}

bool DODALogic::isAnGang(int tile) {
    const auto& cards = cbCardData();
    return std::count(cards.begin(), cards.end(), tile) == 4;
}

// Those that the hand has left: a kong made since then takes its tile from the list.
std::vector<int> DODALogic::gangCandidates() {
    const auto& cards = cbCardData();
    auto candidates = gangPaiCard;
    std::erase_if(candidates,
                  [&](int tile) { return std::find(cards.begin(), cards.end(), tile) == cards.end(); });
    return candidates;
}

void DODALogic::onGangPaiInfo(ZOzReader& reader) {
    constexpr int most = 4;
    gangPaiCard = reader.tiles(reader.count(most), mahjong.MAX_INDEX());
    std::erase(gangPaiCard, 0);
}

void DODALogic::onOperateResult(ZOzReader& reader) {
    OperateResultInfo result;
    result.wOperateUser = reader.chair(GAME_PLAYER);
    result.wProvideUser = reader.chair(GAME_PLAYER);
    result.cbOperateCode = reader.readByte();
    result.cbOperateCard = reader.tile(mahjong.MAX_INDEX());
    endOffer();
    if (!isSeat(result.wOperateUser) || !isSeat(result.wProvideUser)) {
        return;
    }
    calculatePlayedCards(layMeld(result));
    if (result.wOperateUser != ownChair()) {
        return;
    }
    screen().ShowTingPaiButton(false);
    const auto& [chair, provider, code, tile] = result;
    if (!(code & (WIK_MASK_CHI | WIK_PENG | WIK_AN_GANG | WIK_BU_GANG))) {
        return;
    }
    const auto pengOfTile = [&result](const WeaveItem& meld) {
        return meld.cbWeaveKind == WIK_PENG && meld.cbCenterCard == result.cbOperateCard;
    };
    if (code & WIK_BU_GANG && chair == provider) {
        const auto peng = std::find_if(cbOperateCards.begin(), cbOperateCards.end(), pengOfTile);
        if (peng != cbOperateCards.end()) {
            peng->cbWeaveKind = WIK_BU_GANG;
        }
    } else {
        cbOperateCards.push_back({code, tile, tile, provider});
    }
    if (code & (WIK_MASK_CHI | WIK_PENG)) {
        canSendCard = true;
        beginOwnTurn();
    }
}

void DODALogic::onGangScore(ZOzReader& reader) {
    reader.readUShort();
    showGangScores(reader.ints(GAME_PLAYER));
}

void DODALogic::sendMessage(int message, std::initializer_list<int> bytes) {
    auto& writer = RT::ConvertData::getInstance();
    writer.reset();
    for (const int byte : bytes) {
        writer.writeByte(byte);
    }
    GameSocketBase::getInstance().gameSocketMgr()->sendSocketData(MDM_GF_GAME, message, writer);
}

void DODALogic::sendOutCardMsg(int tile) {
    if (canSendCard && GameSocketBase::getInstance().gameSocketMgr()) {
        sendMessage(SUB_C_OUT_CARD, {tile});
        canSendCard = false;
    }
    StopDragMahjong();
    ShowChuPaiTextAnim(false);
}

void DODALogic::sendOperateCard(int cbOperateCode, int cbOperateCard) {
    if (GameSocketBase::getInstance().gameSocketMgr()) {
        sendMessage(SUB_C_OPERATE_CARD, {cbOperateCode, cbOperateCard});
    }
    if (cbOperateCode != WIK_NULL) {
        ShowChuPaiTextAnim(false);
        canSendCard = false;
    }
}

}  // namespace tables
