/*
 * Reads this variant's messages and turns the end of a round into lines of text and points for the
 * own player. A message is read strictly in order, so even fields that nobody needs must be read
 * or skipped in full. BuildGameEndData stores the points in points_ first, and the builders of the
 * lines then take them from there. The part for covered tiles comes from makeParts and reads its
 * own share of the start and scene messages.
 */
#include "Games/HBMJ/HBMJGame.h"

#include <algorithm>
#include <functional>

#include "Games/GoldRoom/RoomLook.h"
#include "Games/HBMJ/HBMJHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"

namespace tables::HBMJ {

namespace {

// Each pattern has a bit of its own, so one win can carry several, such as 0x40 together with
// 0x04.
const std::vector<std::pair<int, const char*>> huNames{
    {0x40, "清一色"},     {0x80, "混一色"},      {0x200, "大吊车"},    {0x04, "七对"},    {0x08, "豪华七对"},
    {0x10, "双豪华七对"}, {0x20, "三豪华七对"},  {0x100, "对对胡"},    {0x400, "一条龙"}, {0x800, "花龙"},
    {0x1000, "捉五"},     {0x2000, "十三幺"},    {0x40000, "清风"},    {0x02, "平胡"},    {0x4000, "抢杠胡"},
    {0x8000, "门清"},     {0x10000, "杠上开花"}, {0x20000, "海底捞月"}};

}  // namespace

HBMJGame::HBMJGame(const MahjongProfile& mahjongProfile)
    : MahjongGame(mahjongProfile, std::make_unique<HBMJHuLogic>()) {}

std::vector<std::unique_ptr<TablePart>> HBMJGame::makeParts() {
    showRoomTexts(table->screen(), {});
    std::vector<std::unique_ptr<TablePart>> parts;
    parts.push_back(std::make_unique<HBMJKouPai>(table->screen()));
    return parts;
}

GameStart HBMJGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    auto start = MahjongGame::readGameStart(reader, chairs);
    // The common fields come first, then those of the part, then the flag. The part must have been
    // made by makeParts before.
    table->part<HBMJKouPai>()->readStart(reader);
    BaZhi_ = reader.readBoolean();
    return start;
}

// Before the first turn there is nothing to claim.
GameSceneInfo HBMJGame::readGameScene(ZOzReader& reader) {
    auto scene = MahjongGame::readGameScene(reader);
    // Here the flag stands before the part's data, the other way round from readGameStart.
    BaZhi_ = reader.readBoolean();
    scene.awaitsFirstTurn = table->part<HBMJKouPai>()->readScene(reader);
    for (auto& seat : scene.seats) {
        seat.operateTypes = scene.awaitsFirstTurn ? WIK_NULL : seat.operateTypes;
    }
    return scene;
}

GameEndData HBMJGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    auto data = readGameEndHead(reader);
    // Read just to move on; the lines about kongs are made from the single entries that readPoints
    // takes.
    reader.ints(players);  // kong scores
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readLong();
    }
    reader.skip(8 * static_cast<std::size_t>(players));  // totals
    const bool bHuangZhuang = reader.readBoolean();
    points_ = readPoints(reader, players);

    // Each group begins with its gains.
    const auto add = [&data](Lines lines) {
        // Sorts by points from high to low, so -2, 4, 1 becomes 4, 1, -2. Equal ones keep their
        // order, and each group is sorted by itself.
        std::ranges::stable_sort(lines, std::greater(), &DetailScoreInfo::fenshu);
        std::ranges::move(lines, std::back_inserter(data.selfScoreInfos));
    };
    add(baseLines(data));
    // A drawn round gets its base lines at most; patterns, kongs and covered tiles are left out.
    if (!bHuangZhuang) {
        add(patternLines(data));
        add(gangLines());
        add(kouPaiLines());
    }
    return data;
}

std::vector<HBMJGame::Points> HBMJGame::readPoints(ZOzReader& reader, int players) {
    constexpr int mostGangs = 16;
    std::vector<Points> points(static_cast<std::size_t>(players));
    for (auto& seat : points) {
        seat.uPaiXingFen = reader.readLong();
    }
    for (auto& seat : points) {
        const auto made = static_cast<std::size_t>(reader.count(mostGangs));
        // The message has room for sixteen kongs per seat, however many were made: first all
        // chairs, then all types, then all points. All sixteen are read to stay in step, and the
        // unused ones are cut off afterwards.
        seat.gangs.resize(mostGangs);
        for (auto& gang : seat.gangs) {
            gang.wChairID = reader.chair(players);
        }
        for (auto& gang : seat.gangs) {
            gang.GangType = reader.readByte();
        }
        for (auto& gang : seat.gangs) {
            gang.GangFen = reader.readInt();
        }
        seat.gangs.resize(made);
    }
    reader.skip(static_cast<std::size_t>(players));  // the numbers of covered tiles
    for (auto& seat : points) {
        seat.lKouPaiScore = reader.readLong();
    }
    for (auto& seat : points) {
        // Score and state alternate seat by seat here, unlike the fields above, which come for all
        // seats in turn.
        seat.lBaseScore = reader.readLong();
        seat.lBaseState = reader.readByte();
    }
    return points;
}

// A discarder pays what each winner has earned.
double HBMJGame::pointsOf(const OwnWin& win, std::int64_t Points::*kind) const {
    // If the own player discarded the winning tile, the winner's 6 points become -6. For a win by
    // drawing, the own entry is used as it stands, gain or loss.
    const bool discarded = !win.won() && !win.zimo;
    return static_cast<double>(discarded ? 0 - points_[win.winner].*kind : points_[win.own].*kind);
}

// A drawn round may have base points, too, as if the own hand had won or had paid for a drawn tile.
HBMJGame::Lines HBMJGame::baseLines(const GameEndData& data) const {
    enum State { ZiMo = 1, BeiZiMo, FangPao, HuPai };
    const int own = table->bottomChair();
    const int state = points_[own].lBaseState;
    // Any state outside 1 to 4 means that there is no base line for the own player.
    if (state < ZiMo || state > HuPai) {
        return {};
    }
    auto wins = ownWins(data);
    if (winnersOf(data).empty() && state != FangPao) {
        const bool pays = state == BeiZiMo;
        wins = {{own, pays ? 0 : own, pays ? 0 : INVALID_CHAIR, state != HuPai}};
    }
    const std::string player = table->gameStart->wbankerUser == own ? "庄家" : "闲家";
    Lines lines;
    for (const auto& win : wins) {
        // Who discarded the winning tile gets this line just when the winner has pattern points as
        // well.
        if (win.won() || win.zimo || points_[win.winner].uPaiXingFen > 0) {
            lines.push_back({player + win.named("自摸", "胡牌", "被自摸", "放炮"), "",
                             pointsOf(win, &Points::lBaseScore), direction(win.other)});
        }
    }
    return lines;
}

HBMJGame::Lines HBMJGame::patternLines(const GameEndData& data) const {
    Lines lines;
    for (const auto& win : ownWins(data)) {
        const double points = pointsOf(win, &Points::uPaiXingFen);
        // A win of the own player is listed even with 0 points, a loss only if it cost something.
        if (win.won() || points != 0) {
            lines.push_back({BackHuData(win.named("自摸", "胡牌", "被自摸", "点炮"),
                                        data.seats[win.winner].cbHuRight1, huNames),
                             "", points, direction(win.other)});
        }
    }
    return lines;
}

HBMJGame::Lines HBMJGame::gangLines() const {
    const int own = table->bottomChair();
    Lines lines;
    for (const auto& gang : points_[own].gangs) {
        lines.push_back({GetGangInFo(gang), "", static_cast<double>(gang.GangFen),
                         gang.wChairID == own ? "三家" : direction(gang.wChairID)});
    }
    return lines;
}

// The other player paid for his discard, or added to a peng.
std::string HBMJGame::GetGangInFo(const Gang& gang) const {
    const bool gain = gang.GangFen > 0;
    if (gang.GangType == WIK_AN_GANG) {
        return gain ? "暗杠" : "被暗杠";
    }
    if (gang.GangType != WIK_BU_GANG) {
        return "";
    }
    // One type covers kongs added to a peng and those from a discard, so chair and points tell
    // them apart. With another player's chair, -1 is read as the added kind and -3 as the direct
    // one.
    return gang.wChairID == table->bottomChair() ? "补杠"
           : gain                                ? "直杠"
           : gang.GangFen == -1                  ? "被补杠"
                                                 : "被直杠";
}

// A gain comes from all who lose, named by the last of them, a loss goes to the last who gains.
HBMJGame::Lines HBMJGame::kouPaiLines() const {
    const auto own = points_[table->bottomChair()].lKouPaiScore;
    std::vector<int> others;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        const auto score = points_[chair].lKouPaiScore;
        // Looks for the chairs on the other side of the payment: those with a loss if the own
        // player gained, otherwise those with a gain.
        if (own > 0 ? score < 0 : score > 0) {
            others.push_back(chair);
        }
    }
    if (own == 0 || others.empty()) {
        return {};
    }
    // With +6 and all three others losing, the line names all three; if just chairs 1 and 2 lose,
    // it names the direction of chair 2.
    return {{"扣牌", "", static_cast<double>(own),
             own > 0 && others.size() == 3 ? "三家" : direction(others.back())}};
}

}  // namespace tables::HBMJ
