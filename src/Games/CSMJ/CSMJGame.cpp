/*
 * Reads what Changsha adds to the messages for the deal, a restore and the end of a round, and
 * plays it back as effects and score lines. Small wins land in XiaoHuData, from the deal or from a
 * record's item, and beforeFirstTurn or showXiaoHuAnim shows them. Birds land in birds_ when
 * BuildGameEndData runs, and beforeSettlement shows them; by then table->gameEndData has to be
 * set, since birdSeat and turnedBirds look there for the winners. The readers take the message
 * strictly in sequence, so a value nobody uses must still be read or what follows shifts.
 */
#include "Games/CSMJ/CSMJGame.h"

#include <algorithm>

#include "Games/CSMJ/CSMJBuZhang.h"
#include "Games/CSMJ/CSMJHaiDi.h"
#include "Games/CSMJ/CSMJHuLogic.h"
#include "Games/Mahjong/DODALogic.h"

namespace tables::CSMJ {

namespace {

constexpr auto birdScreen = "UI_ZhaNiao";
constexpr int mostBirds = 4;
constexpr int chairs = 4;  // small wins and birds tell of as many, whoever plays
constexpr int xiaoHuItem = 212;

struct XiaoHuKind {
    const char* name;
    int bit;
    const char* effect;
};
// A row's place gives its effect number: addEffects registers the rows from OwnEffect upwards and
// showXiaoHuEffects counts the same way. So 六六顺 plays as OwnEffect + 3, although its bit is 0x02.
constexpr XiaoHuKind xiaoHuKinds[]{{"大四喜", 0x01, "UITeXiao_DaSiXi"},
                                   {"板板胡", 0x04, "UITeXiao_BanBanHu"},
                                   {"缺一色", 0x08, "UITeXiao_QueYiSe"},
                                   {"六六顺", 0x02, "UITeXiao_LiuLiuShun"}};

// What a win is made of, by the bits of what won.
constexpr int HAVEZIMO = 0x01;
// Gives a line of its own only when none of the patterns below is set.
constexpr int HAVEPINGHU = 0x40000;
struct DaHu {
    const char* name;
    int bit;
    int fan;
};
// How the win came about. These add up with each other and with the patterns, and they leave a
// plain win plain.
constexpr DaHu manners[]{{"抢杠胡", 0x02, 4},     {"海底捞月", 0x800, 4}, {"海底炮", 0x1000, 4},
                         {"杠上开花", 0x2000, 4}, {"杠上炮", 0x4000, 4},  {"全求人", 0x8000, 4},
                         {"门清", 0x10000, 4},    {"天胡", 0x80, 16},     {"地胡", 0x100, 16}};
// What the hand looks like. A single one of these replaces the line of the plain win.
constexpr DaHu patterns[]{{"清一色", 0x10, 4},
                          {"七对", 0x20, 4},
                          {"将将胡", 0x200, 4},
                          {"碰碰胡", 0x400, 4},
                          {"豪华七对", 0x20000, 16}};

// A line without points, whose fan is a gain or a loss.
DetailScoreInfo line(const std::string& name, int fan, const std::string& from) {
    // The sign is part of the text: a fan of -4 reads "-4番".
    return {name, std::to_string(fan) + "番", static_cast<double>(fan), from, ""};
}

}  // namespace

CSMJGame::CSMJGame(const MahjongProfile& mahjongProfile)
    : MahjongGame(mahjongProfile, std::make_unique<CSMJHuLogic>()) {
    // In a record the small wins come as an item of their own, because readGameStart leaves them
    // out there. The item is read completely before the animation starts, which then works from
    // XiaoHuData.
    items[xiaoHuItem] = [this](ZOzReader& reader) {
        readXiaoHu(reader);
        table->hold(showXiaoHuAnim());
        return 0;
    };
    const auto& numbers = profile.recordItems;
    gathers = {numbers.outCard, numbers.sendCard, numbers.operate, numbers.gangScore, numbers.pass};
}

void CSMJGame::addEffects(MahjongProfile& profile) {
    int effect = OwnEffect;
    for (const auto& kind : xiaoHuKinds) {
        profile.effects[effect++] = {{kind.effect}, kind.name, ""};
    }
}

void CSMJGame::buildScene(SceneObject& panel) {
    UIZhaMa::buildScene(panel, birdScreen, mostBirds);
}

std::vector<std::unique_ptr<TablePart>> CSMJGame::makeParts() {
    std::vector<std::unique_ptr<TablePart>> parts;
    parts.push_back(std::make_unique<CSMJBuZhang>());
    parts.push_back(std::make_unique<CSMJHaiDi>());
    return parts;
}

GameStart CSMJGame::readGameStart(ZOzReader& reader, const std::vector<int>& handChairs) {
    auto start = MahjongGame::readGameStart(reader, handChairs);
    // Emptied first, since a record's start brings no small wins; with an empty list
    // beforeFirstTurn has nothing to show, and nothing of the last round remains.
    XiaoHuData.clear();
    if (!table->isRecordMode()) {
        // One more tile follows the common deal. It goes to the player whose turn it is, while the
        // others get a 0 in the same place. It stands before the small wins in the message, so it
        // must be read before them.
        const int cbSendCardData = reader.tile(profile.MAX_INDEX());
        for (auto& [chair, cards] : start.cbCardDatas) {
            cards[cards.size()] = chair == start.wCurrentUser ? cbSendCardData : 0;
        }
        readXiaoHu(reader);
    }
    return start;
}

void CSMJGame::readXiaoHu(ZOzReader& reader) {
    // The message lists small wins by column: the kinds of four chairs, then their fans, then
    // their tiles. That is why there are three loops and why four entries exist even if fewer
    // play; the loops that show them stop at GAME_PLAYER.
    XiaoHuData.assign(chairs, {});
    for (auto& seat : XiaoHuData) {
        seat.uXiaoHuKind = reader.readByte();
    }
    for (auto& seat : XiaoHuData) {
        seat.uXiaoHuFan = reader.readInt();
    }
    for (auto& seat : XiaoHuData) {
        seat.cbCardData = reader.tiles(profile.handSlots, profile.MAX_INDEX());
    }
}

GameSceneInfo CSMJGame::readGameScene(ZOzReader& reader) {
    auto scene = MahjongGame::readGameScene(reader);
    // Filled locally and handed over whole, so that nothing of an earlier restore survives in the
    // part. The parts are only given the values here; CSMJHaiDi, for one, acts on its flag in
    // onRestored.
    CSMJBuZhang::Restored restored;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        restored.bHasBuZhang.push_back(reader.readBoolean());
    }
    restored.bBuZhang = reader.readBoolean();
    restored.cbBuZhangCardData = reader.tiles(2, profile.MAX_INDEX());
    table->part<CSMJBuZhang>()->restored = restored;
    table->part<CSMJHaiDi>()->restored = reader.readBoolean();
    return scene;
}

Coroutine CSMJGame::beforeFirstTurn() {
    // This also holds for an empty list, so a record passes here without a delay.
    if (std::ranges::all_of(XiaoHuData, [](const auto& seat) { return seat.uXiaoHuKind == 0; })) {
        co_return;
    }
    co_await showXiaoHuEffects(true);
    showXiaoHuScores();
    co_await WaitForSeconds(3);
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        if (chair == table->ownChair()) {
            continue;
        }
        auto& shown = table->handAt(chair);
        shown.ClearXiaoHuCard();
        // Turns the other hands over again after they were laid open. The slot numbered handSlots
        // is the one of the drawn tile and stays as it is.
        for (int slot = 1; slot < profile.handSlots; ++slot) {
            shown.SetCard(slot, "W1", true);  // whatever they are, their backs show
        }
    }
}

Coroutine CSMJGame::showXiaoHuEffects(bool laysOpen) {
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        const auto& seat = XiaoHuData[chair];
        // Starts over for each chair and counts on for kinds the seat lacks, which keeps the
        // number tied to the row. With a kind of 0x05 the seat plays OwnEffect and OwnEffect + 1,
        // taking 1.5 seconds, and only then is its hand laid open.
        int effect = OwnEffect;
        for (const auto& kind : xiaoHuKinds) {
            if (seat.uXiaoHuKind & kind.bit) {
                table->screen().ShowUIAnim(effect, table->ConvertUserChair(chair), chair);
                co_await WaitForSeconds(0.75);
            }
            ++effect;
        }
        if (laysOpen && seat.uXiaoHuKind != 0 && chair != table->ownChair()) {
            table->layOpen(chair, seat.cbCardData);
        }
    }
}

void CSMJGame::showXiaoHuScores() {
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        // A fan of 0 shows nothing; gains and losses both pass.
        if (const int fan = XiaoHuData[chair].uXiaoHuFan) {
            table->screen().ShowGangScoreAnim(table->seatSlot(chair), fan);
        }
    }
}

// The hands lie open already, and the round goes on meanwhile; only its end waits.
Coroutine CSMJGame::showXiaoHuAnim() {
    co_await WaitForSeconds(5);
    // Passes false because laying the hands open belongs to the deal, where beforeFirstTurn covers
    // them again; here nothing would.
    co_await showXiaoHuEffects(false);
    co_await WaitForSeconds(1);
    showXiaoHuScores();
}

// Who prefers to discard with one tap has the drawn tile ready for it.
void CSMJGame::onOwnTurn() {
    // A 0 in the last slot means that no tile was drawn, so there is none to press.
    if (!live()->IsDoubleClickMode() && table->cbCardData()[profile.handSlots] != 0) {
        live()->OnPressMahjong(profile.handSlots);
    }
}

void CSMJGame::onRestored(const GameSceneInfo& scene) {
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        for (const auto& meld : scene.seats[chair].melds) {
            if (meld.cbWeaveKind == WIK_MING_GANG) {
                table->handAt(chair).ShowHuCard(table->tileName(meld.cbCenterCard));
            }
        }
    }
}

GameEndData CSMJGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    auto data = readGameEnd(reader, players, profile, 4);
    for (auto& seat : data.seats) {
        // Derived here because birdSeat later asks hasHu to tell who counts.
        seat.hasHu = seat.cbHuRight1 != 0;
    }
    reader.skip(players);  // the melds' numbers
    for (auto& seat : data.seats) {
        seat.WeaveItemArray = readMelds(reader, players, profile);
    }
    readBirds(reader);
    // The values are dropped, but reading them moves the reader on to the birds' multiples.
    reader.ints(3 * players);  // kong scores, totals, the highest multiples
    // One row for each player, and each row is four numbers wide even if fewer play. Only the row
    // of the bottom chair is used below: its entry for a chair is the fan that goes with that
    // chair.
    std::vector<std::vector<int>> uNiaoBeiShu;
    for (int chair = 0; chair < players; ++chair) {
        uNiaoBeiShu.push_back(reader.ints(chairs));
    }
    std::vector<int> uXiaoHuKind;
    for (int chair = 0; chair < players; ++chair) {
        uXiaoHuKind.push_back(reader.readByte());
    }

    // The lines tell the round as the player at the bottom of the screen sees it, who gains or
    // loses by them.
    const int own = table->bottomChair();
    addXiaoHu(data, uXiaoHuKind);
    for (const auto& win : ownWins(data)) {
        addDaHu(data, win);
    }
    const bool won = !winnersOf(data).empty();
    // Without a winner there are no bird lines, whatever the multiples say.
    for (int chair = 0; won && chair < players; ++chair) {
        if (const int fan = uNiaoBeiShu[own][chair]) {
            data.selfScoreInfos.push_back(line("扎鸟", fan, direction(chair)));
        }
    }
    return data;
}

void CSMJGame::readBirds(ZOzReader& reader) {
    const int highest = profile.MAX_INDEX();
    // Sized by the players, unlike XiaoHuData. The four values of a seat again come by column, one
    // loop for each.
    birds_.assign(static_cast<std::size_t>(table->GAME_PLAYER), {});
    for (auto& seat : birds_) {
        seat.cbWinBirdCount = reader.readByte();
    }
    for (auto& seat : birds_) {
        seat.cbBirdCard = reader.tiles(mostBirds, highest);
    }
    for (auto& seat : birds_) {
        // The number of turned birds comes a column before the tiles, so the size of the still
        // empty list keeps it until then.
        seat.cbFanBirdCard.resize(reader.count(mostBirds));
    }
    for (auto& seat : birds_) {
        // Must be taken before the tiles overwrite the list. The message has room for mostBirds
        // tiles whatever the number is: with 2 turned, the tiles 5, 14, 0, 0 are cut to 5, 14. A 0
        // within the number is dropped too.
        const auto turned = seat.cbFanBirdCard.size();
        seat.cbFanBirdCard = reader.tiles(mostBirds, highest);
        seat.cbFanBirdCard.resize(turned);
        std::erase(seat.cbFanBirdCard, 0);
    }
}

void CSMJGame::addXiaoHu(GameEndData& data, const std::vector<int>& kinds) const {
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        for (const auto& kind : xiaoHuKinds) {
            // One line for each kind, so 0x05 gives two. A kind of the bottom player is worth 3, a
            // kind of somebody else -1.
            if (kinds[chair] & kind.bit) {
                data.selfScoreInfos.push_back(line(std::string("小胡：") + kind.name,
                                                   chair == table->bottomChair() ? 3 : -1, direction(chair)));
            }
        }
    }
}

void CSMJGame::addDaHu(GameEndData& data, const OwnWin& win) const {
    // The rights are the winner's even if the own player lost; the sign then turns the same parts
    // into losses. With rights of 0x12 a loser gets two lines of -4, for 抢杠胡 and 清一色.
    const int rights = data.seats[win.winner].cbHuRight1;
    const int sign = win.won() ? 1 : -1;
    // A drawn win is put down to the winner's seat, otherwise to the other party of the win.
    const auto from = direction(win.zimo ? win.winner : win.other);
    const auto add = [&](const DaHu& part) {
        if (rights & part.bit) {
            data.selfScoreInfos.push_back(line(std::string("大胡：") + part.name, sign * part.fan, from));
        }
        return (rights & part.bit) != 0;
    };
    std::ranges::for_each(manners, add);
    // Counting also writes the lines, since add does both, so the count has to stay on the left of
    // the &&. With rights of 0x42001 no pattern is found, and 自摸平胡 for 1 joins the 4 of 杠上开花.
    if (std::ranges::count_if(patterns, add) == 0 && rights & HAVEPINGHU) {
        data.selfScoreInfos.push_back(line(rights & HAVEZIMO ? "自摸平胡" : "平胡", sign, from));
    }
}

// Only the birds of those who won or lost count; of several the last chair takes it.
int CSMJGame::birdSeat(int bird) const {
    const auto& end = *table->gameEndData;
    int hit = INVALID_CHAIR;
    for (int chair = 0; chair < static_cast<int>(birds_.size()); ++chair) {
        // If nobody discarded the winning tile, the birds of each chair count; otherwise only
        // those of the discarder and of the winners.
        const bool counts =
            !table->isSeat(end.wPointGunUser) || chair == end.wPointGunUser || end.seats[chair].hasHu;
        const auto& seat = birds_[chair];
        if (counts && seat.cbWinBirdCount > 0 && std::ranges::count(seat.cbBirdCard, bird) > 0) {
            hit = chair;
        }
    }
    return hit;
}

std::vector<UIZhaMa::Turned> CSMJGame::turnedBirds() const {
    std::vector<UIZhaMa::Turned> turned;
    const auto winners = winnersOf(*table->gameEndData);
    // Searches from the back, so of several winners with turned birds the last one's are shown.
    const auto turner = std::find_if(winners.rbegin(), winners.rend(),
                                     [this](int chair) { return !birds_[chair].cbFanBirdCard.empty(); });
    if (turner == winners.rend()) {
        return turned;
    }
    for (const int bird : birds_[*turner].cbFanBirdCard) {
        const int chair = birdSeat(bird);
        turned.push_back({table->tileName(bird), table->isSeat(chair)});
        // A bird that hits nobody has no chair to convert, so it gets no target to fly to.
        if (turned.back().hit) {
            turned.back().fliesTo = profile.seats.at(table->ConvertUserChair(chair)).place;
        }
    }
    return turned;
}

Coroutine CSMJGame::beforeSettlement() {
    constexpr int middle = 2;  // whoever has turned them up
    std::map<int, std::vector<UIZhaMa::Turned>> seats{{middle, turnedBirds()}};
    const bool hasNiaoData =
        std::ranges::any_of(birds_, [](const auto& seat) { return seat.cbWinBirdCount > 0; });
    // Both are needed: birds that were turned up but gave nobody a hit are not shown.
    if (hasNiaoData && !seats[middle].empty()) {
        UIZhaMa overlay(table->screen().scriptPanel, birdScreen);
        // Awaited, so the overlay lives until its play is over and the settlement comes after it.
        co_await overlay.Play(std::move(seats), 3);
    }
}

void CSMJGame::endSequences() {
    table->screen().show(birdScreen, false);
}

}  // namespace tables::CSMJ
