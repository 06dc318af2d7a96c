/*
 * Follows the chickens of a round from the server's words to the screen. Live messages and the
 * items of a record end in the same handlers, which fill round, options, baoJiDatas_ and
 * daJiaoScore_. A discarded or claimed chicken also becomes a Mark, and showMarks draws the marks
 * anew when tiles move. At the round's end beforeWinners shows what a drawn round pays,
 * beforeSettlement shows the turned tile and the chickens, and then forget empties the state. Some
 * messages precede their round, so running_ decides whether ResetAll may forget.
 */
#include "Games/GYZJMJ/GYZJMJChickens.h"

#include <algorithm>

#include "Games/Mahjong/MahjongTable.h"

namespace tables::GYZJMJ {

namespace {

constexpr int players = 4;
// A player's list takes this many places in a message, however few of them are filled.
constexpr int mostKinds = 7;

struct Chicken {
    int tile;
    // If true, the mark belongs in the claimer's melds instead of the discarder's river.
    bool claimed;
    int effect;
};
// By the type that the server tells, from 1; any other is shown as the last.
constexpr Chicken chickens[]{{YaoJi, false, ChongFengJiEffect},
                             {WuGuJi, false, WuGuChongFengJiEffect},
                             {YaoJi, true, ZeRenJiEffect},
                             {WuGuJi, true, WuGuZeRenJiEffect}};

}  // namespace

GYZJMJChickens::GYZJMJChickens(UIFXMJ& screen) : view_(screen) {
    constexpr int SUB_S_CHICKENSHOW = 114;
    constexpr int itemChicken = 213;
    constexpr int itemChickens = 218;
    messages[SUB_S_CHICKENSHOW] = {[this](ZOzReader& reader) {
        // Read into locals first, since C++ leaves the order in which arguments are evaluated
        // open; only one read may stand in the call itself.
        const int chickenType = reader.readByte();
        const int provider = reader.chair(players);
        const int cusvider = reader.chair(players);
        onChongZeJiShow(chickenType, provider, cusvider, reader.tile(table->mahjong.MAX_INDEX()));
    }};
    for (const auto& [message, read] : told) {
        messages[message] = {.handle = [this, read = read](ZOzReader& reader) { (this->*read)(reader); },
                             .waits = false,
                             .always = true};
    }
    // Here the tile comes before the claimer, the other way round than in message 114.
    items[itemChicken] = [this](ZOzReader& reader) {
        const int chickenType = reader.readByte();
        const int provider = reader.chair(players);
        const int cardData = reader.tile(table->mahjong.MAX_INDEX());
        onChongZeJiShow(chickenType, provider, reader.chair(players), cardData);
        return 0;
    };
    // Every player has a list of his own.
    items[itemChickens] = [this](ZOzReader& reader) {
        if (reader.chairByte(players) == table->bottomChair()) {
            GameEndChiCkenShow(reader);
        }
        return 0;
    };
    // A replay uses the live readers: item 214 is read like message 115. Message 119 is not in the
    // list because its item, 218, starts with a chair.
    for (const auto& [item, message] :
         {std::pair{214, 115}, {215, 116}, {216, 117}, {217, 118}, {219, 121}}) {
        items[item] = [this, read = told.at(message)](ZOzReader& reader) {
            (this->*read)(reader);
            return 0;
        };
    }
}

// These count whenever they come: some precede the round that they are about.
const std::map<int, void (GYZJMJChickens::*)(ZOzReader&)> GYZJMJChickens::told{
    {115, &GYZJMJChickens::onFlopJiShow},       {116, &GYZJMJChickens::onZhuoJiData},
    {117, &GYZJMJChickens::GameModleInfo},      {118, &GYZJMJChickens::ChaDaJiao},
    {119, &GYZJMJChickens::GameEndChiCkenShow}, {121, &GYZJMJChickens::GameEndHuKing}};

void GYZJMJChickens::onFlopJiShow(ZOzReader& reader) {
    round.fanCardData = reader.tile(table->mahjong.MAX_INDEX());
}

void GYZJMJChickens::GameModleInfo(ZOzReader& reader) {
    options = GYZJMJOptions::read(reader);
}

void GYZJMJChickens::onChongZeJiShow(int chickenType, int provider, int cusvider, int cardData) {
    if (!table->isSeat(provider)) {
        return;
    }
    constexpr int known = std::size(chickens);
    // Type 2 takes chickens[1]; an unknown type, say 9, takes chickens[3]. Its tile would then be
    // a guess, so round.zeRenJi is left as it was.
    const bool isKnown = chickenType >= 1 && chickenType <= known;
    const auto& [tile, claimed, effect] = chickens[(isKnown ? chickenType : known) - 1];
    const int slot = table->seatSlot(provider);
    table->screen().ShowUIAnim(effect, slot - 1, provider);
    if (!claimed) {
        view_.setChongFengJiIcon(slot);
        marks_.push_back({provider, tile, claimed});
        later_.start(markFalling(provider));
        return;
    }
    if (isKnown) {
        round.zeRenJi[tile] = {provider, cusvider};
    }
    view_.setZeReJiIcon(slot);
    // The mark goes to the claimer's chair and uses the tile that the message names, not the one
    // from the table above.
    later_.start(markLater({cusvider, cardData, claimed}));
}

// The mark falls with its tile.
Coroutine GYZJMJChickens::markFalling(int chair) {
    constexpr double frame = 0.02;
    showMarks();
    // Redraws every 0.02 seconds until falling() turns negative, so that the mark keeps to the
    // moving tile.
    while (table->seaAt(chair).falling() >= 0) {
        co_await WaitForSeconds(frame);
        showMarks();
    }
}

// Once the claimed tile lies in its meld.
Coroutine GYZJMJChickens::markLater(Mark mark) {
    co_await WaitForSeconds(1);
    marks_.push_back(mark);
    showMarks();
}

void GYZJMJChickens::showMarks() {
    // Hides the old marks first, then looks up each place again. A mark whose tile isn't found is
    // not drawn but stays in marks_ for the next call.
    view_.HideKongPei();
    for (const auto& [chair, tile, claimed] : marks_) {
        if (!table->isSeat(chair)) {
            continue;
        }
        const auto places = claimed ? table->handAt(chair).places() : table->seaAt(chair).places();
        // Takes the first tile of that name, so two equal marks of one chair land on the same
        // place.
        const auto place = std::ranges::find(places, table->tileName(tile), &TilePlace::name);
        if (place != places.end()) {
            claimed ? view_.markZeRenJi(place->at) : view_.markChongFengJi(place->at);
        }
    }
}

void GYZJMJChickens::onZhuoJiData(ZOzReader& reader) {
    const int highest = table->mahjong.MAX_INDEX();
    for (auto& check : baoJiDatas_) {
        check.isTingHu = reader.readByte();
        const int jiPaiNum = reader.count(mostKinds);
        check.jiPaiDatas.clear();
        // Reads all seven places even if jiPaiNum is 3, because the next chair's data starts
        // behind them; the resize then keeps the first three.
        for (int place = 0; place < mostKinds; ++place) {
            UIChaBaoJi::Check::Tile tile;
            tile.paiType = reader.readByte();
            tile.cardData = reader.tile(highest);
            tile.cardDataNum = reader.readByte();
            check.jiPaiDatas.push_back(tile);
        }
        check.jiPaiDatas.resize(jiPaiNum);
    }
}

void GYZJMJChickens::ChaDaJiao(ZOzReader& reader) {
    std::ranges::generate(daJiaoScore_, [&reader] { return reader.readLong(); });
}

void GYZJMJChickens::GameEndHuKing(ZOzReader& reader) {
    // By chair, as values of JiaoZui. BuildGameEndData needs them to tell who has won, so they
    // must arrive before the end does.
    std::ranges::generate(round.huKing, [&reader] { return reader.readByte(); });
}

void GYZJMJChickens::GameEndChiCkenShow(ZOzReader& reader) {
    round.jiPaiData.assign(players, {});
    for (auto& group : round.jiPaiData) {
        for (int place = 0; place < mostKinds; ++place) {
            const int kind = reader.readByte();
            const int num = reader.readByte();
            const auto fenshu = static_cast<double>(reader.readLong());
            // Drops empty places. It also keeps kind within 1 to 7, on which the lookup of the
            // chicken's name by kind - 1 relies.
            if (kind >= 1 && kind <= mostKinds) {
                group.push_back({kind, num, fenshu});
            }
        }
    }
}

void GYZJMJChickens::onRoundStart() {
    running_ = true;
}

Coroutine GYZJMJChickens::beforeWinners() {
    constexpr double floatTime = 2.3;
    // Only a drawn round in which some chair has a score other than zero gets this step; otherwise
    // the winners follow at once.
    if (!liuJu || daJiaoScore_ == std::array<std::int64_t, 4>{}) {
        co_return;
    }
    for (int chair = 0; chair < players; ++chair) {
        if (const auto score = daJiaoScore_.at(chair)) {
            const int slot = table->seatSlot(chair);
            if (score < 0) {
                view_.ShowTxtAnim(slot);
            }
            if (table->isRecordMode()) {
                table->screen().AddScore(slot, -score);  // it is among the round's, which are shown already
            }
            table->screen().ShowGangScoreAnim(slot, score);
        }
    }
    co_await WaitForSeconds(floatTime);
}

Coroutine GYZJMJChickens::beforeSettlement() {
    constexpr double turnedTime = 3.8;
    const bool chuiFengBool = options.chuiFengBool(round.fanCardData);
    if (!liuJu) {
        if (round.fanCardData) {
            view_.setDragMahjong(round.fanCardData, options.fanJiDatas(round.fanCardData), chuiFengBool);
        }
        co_await WaitForSeconds(turnedTime);
        view_.HideDragMahjong();
    }
    // A won round shows the chickens unless the wind has blown them away; a drawn one only if the
    // room's rule says so.
    if (liuJu ? options.liuJu : !chuiFengBool) {
        std::array<UIChaBaoJi::Check, players> checks;
        for (int chair = 0; chair < players; ++chair) {
            // The data lies by chair, but the view wants it by place on the screen.
            checks.at(table->ConvertUserChair(chair)) = baoJiDatas_.at(chair);
        }
        view_.showChaBaoJi(checks);
        co_await WaitForSeconds(liuJu ? 4.5 : 5);
        view_.HideChaBaoji();
    }
    if (!liuJu || options.liuJu) {
        view_.HideKongPei();
    }
    // Must come last, since the steps above still read round and baoJiDatas_.
    forget();
}

// What comes from now on is about the next round.
void GYZJMJChickens::forget() {
    running_ = false;
    round = {};
    baoJiDatas_ = {};
    daJiaoScore_ = {};
    marks_.clear();
    // Goes together with marks_: a markLater that still waits would otherwise add an old mark to
    // the next round.
    later_.clear();
}

void GYZJMJChickens::ResetAll() {
    // Once beforeSettlement has forgotten the round, what is stored may already be about the next
    // one, so a reset leaves it alone.
    if (running_) {
        forget();
    }
    view_.HideKongPei();
    view_.HideChongZeJiIcon();
    view_.HideDragMahjong();
    view_.HideChaBaoji();
}

void GYZJMJChickens::onRestored(const GameSceneInfo&) {
    // Relies on readGameScene having filled restored. Icons and marks appear at once, without the
    // effects of a live chicken.
    for (const auto& [tile, chair] : restored.chongFengJi) {
        view_.setChongFengJiIcon(table->seatSlot(chair));
        marks_.push_back({chair, tile, false});
    }
    round.zeRenJi = restored.zeRenJi;
    for (const auto& [tile, chairs] : restored.zeRenJi) {
        // The icon belongs to the player who gave the chicken away, the mark to the one who
        // claimed it.
        view_.setZeReJiIcon(table->seatSlot(chairs.provider));
        marks_.push_back({chairs.cusvider, tile, true});
    }
    showMarks();
}

}  // namespace tables::GYZJMJ
