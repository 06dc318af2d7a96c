/*
 * Handles the special sets laid from the hand and the single tiles added to them, in live play, in
 * records and on a restored table. Offers are stored as they arrive; takesChoice shows them as
 * options and send answers with the stored entry. The result then lays the tiles, takes them from
 * the hand and notes the kinds of the own sets, which describeHand passes to the win rules. On a
 * restored table readScene has to run before onRestore, which lays what was read.
 */
#include "Games/CCMJ/CCMJSets.h"

#include <algorithm>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"

namespace tables::CCMJ {

// Appended to the seat's name both when the label is built and when ShowXiaoJiFeiDan looks it up.
static constexpr auto flyingEgg = "/XiaoJiFeiDan";

void CCMJSets::buildScene(SceneObject& panel, const MahjongProfile& profile) {
    for (const auto& seat : profile.seats) {
        // Seats left of the centre get the label on their right, the others on their left, so it
        // points into the table.
        const double inward = seat.place.x < 0 ? 100 : -100;
        auto& egg = hidden(addLabel(panel, seat.name + flyingEgg, {inward, -40, 0}, "飞蛋", 32));
        egg.addComponent<HideAfter>(1.2);
        egg.addComponent<SwitchFontController>().Switch(0);
    }
}

CCMJSets::CCMJSets() {
    constexpr int SUB_S_QiShouGangPaiInfo = 114;
    constexpr int SUB_S_QiShouGangPaiRESULT = 115;
    constexpr int SUB_S_QSBGANG = 116;
    constexpr int SUB_S_QSBGANG_RESULT = 117;
    messages[SUB_S_QiShouGangPaiInfo] = {[this](ZOzReader& reader) { onQiShouGangInfo(reader); }};
    messages[SUB_S_QiShouGangPaiRESULT] = {[this](ZOzReader& reader) { onQiShouGangSucc(reader); }};
    messages[SUB_S_QSBGANG] = {[this](ZOzReader& reader) { OnQiShouBuGangInfo(reader); }};
    messages[SUB_S_QSBGANG_RESULT] = {[this](ZOzReader& reader) { OnQiShouBuGangSucc(reader); }};

    constexpr int itemSet = 215;
    constexpr int itemAddition = 216;
    // A record runs the same handlers as the messages above, which is why those test live() before
    // they touch an offer or the hints.
    items[itemSet] = [this](ZOzReader& reader) {
        onQiShouGangSucc(reader);
        return 0;
    };
    items[itemAddition] = [this](ZOzReader& reader) {
        OnQiShouBuGangSucc(reader);
        return 0;
    };
    // What was offered shows nothing, but takes its time.
    constexpr int itemSetOffer = 213;
    constexpr int itemAdditionOffer = 214;
    items[itemSetOffer] = items[itemAdditionOffer] = [](ZOzReader&) { return 0; };
}

// The data comes by columns: the tiles of all four rows, then all fill counts, then all types. The
// three loops can't be joined into one.
void CCMJSets::readRows(ZOzReader& reader) {
    reader.readByte();  // their number; an empty one has no tile
    for (auto& row : QiShoucbCardData) {
        std::ranges::copy(reader.tiles(most, table->mahjong.MAX_INDEX()), row.GangCardData.begin());
    }
    for (auto& row : QiShoucbCardData) {
        row.cbFillCount = reader.readByte();
    }
    for (auto& row : QiShoucbCardData) {
        row.GangType = reader.readByte();
    }
}

// There are 14 fixed places, all types ahead of all tiles. Empty ones stay in the list with tile
// 0, because the answer names a tile by its position.
void CCMJSets::readBuGangs(ZOzReader& reader) {
    buGangs_.assign(14, {});
    for (auto& addition : buGangs_) {
        addition.cbBuGangType = reader.readUShort();
    }
    for (auto& addition : buGangs_) {
        addition.cbBuCardData = reader.tile(table->mahjong.MAX_INDEX());
    }
}

void CCMJSets::readGangs(ZOzReader& reader) {
    const int number = reader.count(most);
    // All four places are read whatever the number says, so that the reader ends up behind them;
    // only the first ones are kept.
    const auto tiles = reader.tiles(most, table->mahjong.MAX_INDEX());
    live()->gangPaiCard.clear();
    for (int i = 0; i < number; ++i) {
        live()->gangPaiCard.push_back({tiles[i]});
    }
}

void CCMJSets::onQiShouGangInfo(ZOzReader& reader) {
    readRows(reader);
    readGangs(reader);
}

void CCMJSets::OnQiShouBuGangInfo(ZOzReader& reader) {
    readBuGangs(reader);
    readGangs(reader);
}

// Empty places become the filler, and sets of three then lose their fourth place, which would
// otherwise count as one filler too many. With YAO_GANG, {a, b, 0, 0} turns into {a, b, 19, 19}
// and then {a, b, 19}.
std::vector<int> CCMJSets::readSet(ZOzReader& reader, int kinds) const {
    auto tiles = reader.tiles(most, table->mahjong.MAX_INDEX());
    std::ranges::replace(tiles, 0, filler);
    if (kinds & (YAO_GANG | JIU_GANG | XI_GANG)) {
        tiles.pop_back();
    }
    return tiles;
}

void CCMJSets::readScene(ZOzReader& reader) {
    constexpr int mostAdded = 16;
    restored_.clear();
    for (int item = 0; item < 16; ++item) {
        // Each chair has four records in a row: items 0 to 3 belong to chair 0, item 15 to chair
        // 3. The initialisers run in order, so the kinds are read ahead of the tiles.
        LaidSet set{.chair = item / 4, .kinds = reader.readUShort(), .tiles = {}, .added = {}};
        set.tiles = readSet(reader, set.kinds);
        reader.skip(4);  // a tile, the provider, the number of fillers
        set.added = reader.tiles(mostAdded, table->mahjong.MAX_INDEX());
        reader.readByte();  // their number
        std::erase(set.added, 0);
        // Checked only after the whole record is read, since an unused one takes up its room in
        // the data as well.
        if (set.kinds != 0 && table->isSeat(set.chair)) {
            restored_.push_back(std::move(set));
        }
    }
    readRows(reader);
    readBuGangs(reader);
}

// As the choice shows them: only the third row has sets of four.
std::vector<int> CCMJSets::tilesOf(std::size_t row) const {
    constexpr std::size_t ofFour = 2;
    std::vector<int> tiles;
    const auto& [held, fillers, type] = QiShoucbCardData.at(row);
    // In row 0, {a, 0, b, 0} with a filler gives a, 19, b, as the fourth place is left out; in row
    // 2, {a, b, c, 0} gives a, b, c, 19. Without fillers the empty places are dropped. The fill
    // count is only tested, not counted down.
    for (std::size_t place = 0; place < most; ++place) {
        if (held.at(place) != 0) {
            tiles.push_back(held.at(place));
        } else if (fillers > 0 && (place + 1 < most || row == ofFour)) {
            tiles.push_back(filler);
        }
    }
    return tiles;
}

// Each with its claim and its place in the server's list, counted from 1; ordinary kongs last.
std::vector<GangOption> CCMJSets::options(int claims) const {
    std::vector<GangOption> options;
    if (claims & WIK_QISHOUBUGANG) {
        for (std::size_t i = 0; i < buGangs_.size(); ++i) {
            // Empty places are skipped but still counted: a tile at index 2 gets place 3 even if
            // it is the first option shown.
            if (const int tile = buGangs_[i].cbBuCardData) {
                options.push_back({tile, WIK_QISHOUBUGANG | static_cast<int>(i + 1), {tile}});
            }
        }
    } else {
        for (std::size_t i = 0; i < QiShoucbCardData.size(); ++i) {
            // One real tile is enough for an offer, and it also guarantees that front() below has
            // something to return.
            if (std::ranges::any_of(QiShoucbCardData[i].GangCardData, [](int tile) { return tile != 0; })) {
                const auto tiles = tilesOf(i);
                options.push_back({tiles.front(), WIK_QISHOUGANG | static_cast<int>(i + 1), tiles});
            }
        }
    }
    std::ranges::copy(live()->gangPaiCard, std::back_inserter(options));
    return options;
}

// Called twice for one claim. The button comes without a tile and opens the list of options; the
// chosen option comes back with its tile and claim and is sent. An ordinary kong from the same
// list has neither claim bit, so false leaves it to the caller.
bool CCMJSets::takesChoice(int choice, int tile, int type) {
    constexpr int claims = WIK_QISHOUGANG | WIK_QISHOUBUGANG;
    const auto& offer = live()->Operater;
    if (choice != ChoiceGang || !offer || !(offer->cbActionMask & claims)) {
        return false;
    }
    if (tile != 0) {
        if (type & claims) {
            send(type);
        }
        return (type & claims) != 0;
    }
    live()->choose(options(offer->cbActionMask));
    return true;
}

// Who lays a set still has to discard.
void CCMJSets::send(int claim) {
    // The low byte is the place from options(), counted from 1. This works only while the claim
    // bits lie above that byte and the lists stay shorter than 256.
    const auto place = static_cast<std::size_t>((claim & 0xFF) - 1);
    live()->endOffer();
    if (claim & WIK_QISHOUGANG) {
        const auto& [tiles, fillers, type] = QiShoucbCardData.at(place);
        const int code = table->mahjong.codes.codeOf(WIK_QISHOUGANG);
        // The tiles go back as they were offered, with 0 in the empty places and the fill count
        // beside them, not with the fillers that tilesOf puts in for display.
        sendGameMessage(SUB_C_OPERATE_CARD, {code, 0, static_cast<int>(place + 1), type, fillers, tiles[0],
                                             tiles[1], tiles[2], tiles[3]});
    } else {
        const auto& [type, tile] = buGangs_.at(place);
        const int code = table->mahjong.codes.codeOf(WIK_QISHOUBUGANG);
        sendGameMessage(SUB_C_OPERATE_CARD, {code, 0, tile, type & 0xFF, 0, 0, 0, 0, 0});
        live()->endOwnTurn();
    }
}

void CCMJSets::onQiShouGangSucc(ZOzReader& reader) {
    const int chair = reader.chair(table->GAME_PLAYER);
    reader.readUShort();  // the provider: all tiles are the maker's
    const int kinds = reader.readByte();
    // Done ahead of the checks, so the offer is closed even when the result itself is ignored.
    if (live()) {
        live()->endOffer();
    }
    if (!table->gameStart || !table->isSeat(chair) ||
        !(kinds & (YAO_GANG | JIU_GANG | XI_GANG | XUANFENG_GANG))) {
        return;
    }
    const LaidSet set{.chair = chair, .kinds = kinds, .tiles = readSet(reader, kinds), .added = {}};
    lay(set);
    takeFromHand(chair, set.tiles);

    const bool discards = set.tiles.size() < most;  // otherwise another tile is drawn
    if (!table->knowsHand(chair) && discards) {
        // A hidden hand that goes on to discard gets its extra tile here, after takeFromHand has
        // reset it. T1 serves because the real face isn't known.
        table->handAt(chair).GetCard("T1");
    }
    constexpr std::pair<int, int> effects[]{
        {XI_GANG, XiEffect}, {YAO_GANG, YaoEffect}, {JIU_GANG, JiuEffect}, {XUANFENG_GANG, XuanFengEffect}};
    // Goes through all kinds without stopping, so a set with 0x03 shows both YaoEffect and
    // JiuEffect.
    for (const auto& [kind, effect] : effects) {
        if (kinds & kind) {
            table->screen().ShowUIAnim(effect, table->ConvertUserChair(chair), chair);
        }
    }
    ShowXiaoJiFeiDan(chair);
    if (!table->knowsHand(chair)) {
        return;
    }
    table->lightTurn(chair);
    // The hints were worked out for the hand before the set and no longer fit. After four tiles
    // the turn rests until the next draw; after three it starts anew if a discard is allowed.
    if (live()) {
        live()->hints.HideAllTingPaiControl();
        live()->hints.reset();
        if (!discards) {
            live()->endOwnTurn();
        } else if (live()->canSendCard) {
            live()->beginOwnTurn();
        }
    }
}

void CCMJSets::lay(const LaidSet& set) {
    std::vector<std::string> names;
    for (const int tile : set.tiles) {
        names.push_back(table->tileName(tile));
    }
    auto& shown = table->handAt(set.chair);
    shown.ChangeLastCardIndex(3);
    shown.ShowOperateAnimationFour(names, 0, MahjongCardController::OwnAnGang);
    if (live()) {
        live()->calculatePlayedCards(set.tiles);
    }
    // Only own sets are noted, one entry each even when kinds repeat, because describeHand needs
    // their number as well. Restored sets pass through here too.
    if (set.chair == table->ownChair()) {
        cbOperateCardsQiShou.push_back(set.kinds);
    }
}

void CCMJSets::takeFromHand(int chair, const std::vector<int>& tiles) {
    if (!table->knowsHand(chair)) {
        table->handAt(chair).ResetCard();
        return;
    }
    auto& cards = table->hand(chair);
    for (const int tile : tiles) {
        // A found tile is set to 0 at once, so the next search finds another copy: a set with 19
        // twice removes two of them. A tile that isn't held is passed over.
        if (const auto gone = std::find(cards.begin(), cards.end(), tile); gone != cards.end()) {
            *gone = 0;
        }
    }
    table->ResetAllCardByChair(chair);
}

void CCMJSets::OnQiShouBuGangSucc(ZOzReader& reader) {
    const int chair = reader.chair(table->GAME_PLAYER);
    reader.skip(4);  // the provider and the claim
    const int tile = reader.tile(table->mahjong.MAX_INDEX());
    if (live()) {
        live()->endOffer();
    }
    if (!table->gameStart || !table->isSeat(chair) || tile == 0) {
        return;
    }
    takeFromHand(chair, {tile});
    showAdded(chair, tile);
    // Another player's addition leaves the own hand as it was, so its hints stay.
    if (live() && chair == table->ownChair()) {
        live()->hints.reset();
    }
    table->screen().ShowUIAnim(PlainGangEffect, table->ConvertUserChair(chair), chair);
}

void CCMJSets::showAdded(int chair, int tile) {
    table->handAt(chair).ShowOperateAnimationFour({table->tileName(tile)}, 0,
                                                  MahjongCardController::OwnAnGang);
    if (live()) {
        live()->calculatePlayedCards({tile});
    }
}

void CCMJSets::ShowXiaoJiFeiDan(int chair) {
    const auto& seat = table->profile.seats.at(table->ConvertUserChair(chair));
    table->screen().scriptPanel.need<HideAfter>(seat.name + flyingEgg)->Show();
}

// CCMJHuLogic reads these by position, so nothing may be inserted in front of them. Own sets of
// 0x01 and 0x08 give {0x09, 2}; without any it is {0, 0}.
void CCMJSets::describeHand(HandInfo& hand) const {
    int kinds = 0;
    for (const int laid : cbOperateCardsQiShou) {
        kinds |= laid;
    }
    hand.besides.insert(hand.besides.end(), {kinds, static_cast<int>(cbOperateCardsQiShou.size())});
}

// Laying fills the list of own kinds again. A ResetAll has to come before this, as one afterwards
// would lose them and without one they could count twice.
void CCMJSets::onRestore(const GameSceneInfo&) {
    for (const auto& set : restored_) {
        lay(set);
        for (const int tile : set.added) {
            showAdded(set.chair, tile);
        }
    }
}

}  // namespace tables::CCMJ
