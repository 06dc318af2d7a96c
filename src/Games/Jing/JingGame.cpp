/*
 * Adds the two wild jing tiles to the common mahjong game: their comparisons between the seats,
 * the overlay that shows them, and the list of scores at the end. readGameStart fills HTYX_, Down_
 * and magicIndex_, which beforeFirstTurn plays out; BuildGameEndData fills end_, which
 * beforeSettlement, addLines and addWins use. The reading must therefore come before the showing.
 * InitBiJingData turns any comparison into the overlay's data, and getCBHuData and GetHuName turn
 * the bits of a win into words.
 */
#include "Games/Jing/JingGame.h"

#include <algorithm>

#include "Games/Jing/DODAHuLogic.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

namespace {

// A mahjong set has four of each tile, so no seat can hold more of one jing tile.
constexpr int copies = 4;

}  // namespace

JingGame::JingGame(const MahjongProfile& mahjongProfile)
    : MahjongGame(mahjongProfile, std::make_unique<DODAHuLogic>()) {}

// Some scores are followed by a number that is nobody's.
std::vector<int> JingGame::readScores(ZOzReader& reader, bool padded) const {
    std::vector<int> scores;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        scores.push_back(reader.readInt());
        reader.skip(padded ? 4 : 0);
    }
    return scores;
}

// One pair for each chair: how many of jing1 and how many of jing2 it holds, in the order that
// InitBiJingData expects.
std::vector<std::array<int, 2>> JingGame::readNums(ZOzReader& reader) const {
    std::vector<std::array<int, 2>> nums(table->GAME_PLAYER);
    for (auto& [first, second] : nums) {
        first = reader.count(copies);
        second = reader.count(copies);
    }
    return nums;
}

void JingGame::readTiles(ZOzReader& reader, JingComparison& comparison) const {
    comparison.jing1 = reader.tile(profile.MAX_INDEX());
    comparison.jing2 = reader.tile(profile.MAX_INDEX());
}

void JingGame::addScores(const JingComparison& comparison) const {
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        table->screen().AddScore(table->seatSlot(chair), comparison.scores[chair]);
    }
}

std::vector<int> JingGame::readMagicIndex(ZOzReader& reader) {
    return reader.tiles(2, profile.MAX_INDEX());
}

// The fields are read one after another, so the order of these calls is the format. The tiles of
// Down_ come after the wild tiles, apart from its scores and numbers.
GameStart JingGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    auto start = MahjongGame::readGameStart(reader, chairs);
    HTYX_.scores = readScores(reader, false);
    readTiles(reader, HTYX_);
    HTYX_.nums = readNums(reader);
    Down_.scores = readScores(reader, true);
    Down_.nums = readNums(reader);
    magicIndex_ = readMagicIndex(reader);
    readTiles(reader, Down_);
    return start;
}

// Only a replay shows them here; the live table keeps them for the jing tiles.
Coroutine JingGame::rollDice() {
    if (!table->isRecordMode()) {
        co_return;
    }
    const auto& start = *table->gameStart;
    // While the play count is 0 a throw of random numbers comes first. It is for show and decides
    // nothing here; the recorded dice follow in either case.
    if (GlobalDataManager::getInstance().getOpenPlayCount() == 0) {
        std::uniform_int_distribution die(1, 6);
        auto& random = World::current().random;
        table->shaiZi->Init(die(random), die(random));
        table->shaiZi->Show();
        co_await WaitForSeconds(1);
    }
    table->screen().SetZhuangIcon(table->ConvertUserChair(start.wbankerUser));
    table->shaiZi->Init(start.dice_1, start.dice_2);
    table->shaiZi->Show();
    co_await WaitForSeconds(1);
}

Coroutine JingGame::beforeFirstTurn() {
    auto& overlay = *UIFXMJCardEffect::getInstance();
    // A first tile of 0 means that there is no such comparison, so overlay, wait and scores all
    // fall away.
    if (HTYX_.jing1) {
        overlay.Init(InitBiJingData(JingEffect::HuiTouYiXiao, HTYX_));
        overlay.Show();
        co_await WaitForSeconds(3);
        addScores(HTYX_);
    }
    std::uniform_int_distribution die(1, 6);
    auto& random = World::current().random;
    table->shaiZi->Init(die(random), die(random));
    table->shaiZi->Show();
    co_await WaitForSeconds(1);
    // The wild tiles have waited in magicIndex_ since the start was read. The table gets them only
    // after the throw, and before ResetAllCard.
    table->SetMagicCard(magicIndex_);
    overlay.Init(InitBiJingData(JingEffect::XiaJing, Down_));
    overlay.Show();
    table->ResetAllCard();
    co_await WaitForSeconds(3);
    addScores(Down_);
    table->shaiZi->Close();
    table->Vibrate();
}

JingEffect JingGame::InitBiJingData(JingEffect::Title biType, const JingComparison& comparison) {
    JingEffect effect{
        .titleIndex = biType, .jing1 = comparison.jing1, .jing2 = comparison.jing2, .seats = {}};
    // Counts the seats that hold any jing tile, which must be known before the loop can tell
    // whether one seat holds them alone.
    const auto holders = std::count_if(comparison.nums.begin(), comparison.nums.end(),
                                       [](const auto& num) { return num[0] + num[1] > 0; });
    for (int chair = 0; chair < static_cast<int>(comparison.nums.size()); ++chair) {
        const auto [first, second] = comparison.nums[chair];
        auto& seat = effect.seats[chair];
        // Numbers 2 and 1 give the list jing1, jing1, jing2.
        seat.cardDatas.assign(static_cast<std::size_t>(first), comparison.jing1);
        seat.cardDatas.insert(seat.cardDatas.end(), static_cast<std::size_t>(second), comparison.jing2);
        // The first tile counts double: two of jing1 and one of jing2 make 5 and reach the mark,
        // one and two make only 4.
        seat.hasChongGuan = 2 * first + second >= 5;
        seat.hasBaWang = holders == 1 && !seat.cardDatas.empty();
        seat.score = comparison.scores[chair];
    }
    return effect;
}

// The round's wild tiles are those of the upper comparison.
Coroutine JingGame::beforeSettlement() {
    // The end record brings scores and numbers for this comparison but no tiles, so a copy takes
    // them from the table and end_ stays as it was read.
    auto up = end_.Up;
    if (!table->MagicIndex.empty()) {
        up.jing1 = table->MagicIndex.front();
        up.jing2 = table->MagicIndex.back();
    }
    UIFXMJCardEffect::getInstance()->Init(InitBiJingData(JingEffect::ShangJing, up));
    UIFXMJCardEffect::getInstance()->Show();
    co_await WaitForSeconds(3);
}

void JingGame::endSequences() {
    UIFXMJCardEffect::getInstance()->Close();
}

GameEndData JingGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    auto data = readGameEnd(reader, players, profile);
    // Must be emptied first, since the gang records are appended below and those of the last round
    // would remain.
    end_ = {};
    end_.seats.resize(players);
    reader.skip(players);  // the melds' numbers; an empty one has no tile
    for (auto& seat : data.seats) {
        seat.WeaveItemArray = readMelds(reader, players, profile);
    }
    end_.HTYX.scores = readScores(reader, false);
    readTiles(reader, end_.HTYX);
    end_.HTYX.nums = readNums(reader);
    end_.Up.scores = readScores(reader, true);
    end_.Up.nums = readNums(reader);
    end_.Down.scores = readScores(reader, true);
    end_.Down.nums = readNums(reader);
    // The gang scores of all seats come before the first total, so the two loops can't be joined.
    for (auto& seat : end_.seats) {
        seat.lGangScore = reader.readInt();
    }
    for (auto& seat : end_.seats) {
        seat.lTotalScore = reader.readInt();
    }
    readTiles(reader, end_.Down);
    // The number of records is fixed, 16 with four players, whether used or not. addLines passes
    // over those without a valid kind or maker.
    for (int record = 0; record < players * 4; ++record) {
        WindRain gang;
        gang.uKind = reader.readByte();
        gang.wOperateUser = reader.chair(players);
        gang.wProviderUser = reader.chair(players);
        gang.lBeishu = reader.readInt();
        gang.lScore = reader.readInt();
        end_.tagWindRain.push_back(gang);
    }

    for (int chair = 0; chair < players; ++chair) {
        auto& seat = end_.seats[chair];
        // What remains of the round's score without comparisons and gangs is the value of the hand
        // itself: 20 with 6 from Up, -3 from Down, 0 from HTYX and 5 from gangs leaves 12.
        seat.paiXingScore = 1.0 * data.seats[chair].lGameScore - end_.Up.scores[chair] -
                            end_.Down.scores[chair] - end_.HTYX.scores[chair] - seat.lGangScore;
        if (!table->isSeat(data.wPointGunUser) && data.seats[chair].cbHuRight1 & HaveGSH) {
            data.seats[chair].effects = {GangShangHuaEffect};
        }
    }
    // An onlooker has no chair of the game, and addLines uses the own chair as an index.
    if (table->isSeat(table->ownChair())) {
        addLines(data);
    }
    return data;
}

// Lists what the round brought the own seat: comparisons first, then gangs, then wins, sorted by
// score at the end.
void JingGame::addLines(GameEndData& data) const {
    const int own = table->ownChair();
    auto& lines = data.selfScoreInfos;
    const auto add = [&lines](const std::string& name, double score, const std::string& from) {
        lines.push_back({name, "", score, from});
    };

    const std::pair<const char*, const JingComparison*> comparisons[]{
        {"比上精", &end_.Up}, {"比下精", &end_.Down}, {"回头一笑", &end_.HTYX}};
    for (const auto& [name, comparison] : comparisons) {
        if (const int score = comparison->scores[own]) {
            add(name, score, "");
        }
    }

    // Kinds count from 1, so entry 0 is only a filler. The range check below must stay ahead of
    // the lookup.
    constexpr std::array gangNames{"", "直杠", "暗杠", "精杠"};
    for (const auto& gang : end_.tagWindRain) {
        const int maker = gang.wOperateUser;
        const int provider = gang.wProviderUser;
        if (gang.uKind < 1 || gang.uKind > 3 || !table->isSeat(maker)) {
            continue;
        }
        const std::string name = gangNames[gang.uKind];
        // Only kind 1 can come from another seat's tile. Such a gang is listed for its maker and
        // the provider alone, the others for everybody.
        const bool claimed = gang.uKind == 1 && maker != provider;
        if (maker == own) {
            add(name, gang.lScore, direction(claimed ? provider : INVALID_CHAIR));
        } else if (!claimed || provider == own) {
            // The divisor is a double and keeps fractions: a concealed gang of 6 reads -2 for
            // another seat, one of 4 about -1.33.
            add("被" + name, gang.lScore / -3.0, direction(maker));
        }
    }

    addWins(data);
    // Highest score first; lines of equal score keep the order in which they were added.
    std::stable_sort(lines.begin(), lines.end(),
                     [](const auto& a, const auto& b) { return a.fenshu > b.fenshu; });
}

// Here the hands' points tell who has won, and whom it doesn't concern reads it, too.
void JingGame::addWins(GameEndData& data) const {
    const int own = table->ownChair();
    // When no seat gave the winning tile, the winner has drawn it.
    const bool zimo = !table->isSeat(data.wPointGunUser);
    const bool isZhuang = table->gameStart->wbankerUser == own;
    const auto winners = winnersOf(data);
    const int drawer = winners.empty() ? 0 : winners.back();
    const auto addWin = [&](int chair, double score, int from) {
        const auto& seat = data.seats[chair];
        const bool won = (zimo ? drawer : chair) == own;
        data.selfScoreInfos.push_back(
            {GetHuName(seat.cbHuRight1, seat.cbHuRight2, zimo, won, isZhuang), "", score, direction(from)});
    };
    const double score = end_.seats[own].paiXingScore;
    if (data.seats[own].hasHu) {
        addWin(own, score, data.wPointGunUser);
    }
    for (int chair = 0; chair < table->GAME_PLAYER && !data.seats[own].hasHu; ++chair) {
        if (const double earned = end_.seats[chair].paiXingScore; earned > 0) {
            // Whoever discards to several winners gets a line for each with that winner's points.
            // If they earned 8 and 4, the lines read -8 and -4, where the own score of -12 would
            // otherwise stand in both.
            const bool shared = data.wPointGunUser == own && winners.size() > 1;
            addWin(chair, shared ? -earned : score, zimo ? drawer : chair);
        }
    }
}

std::vector<std::string> JingGame::getCBHuData(int cbHuRight1, int cbHuRight2) {
    if (cbHuRight1 == HaveNoHu && cbHuRight2 == HaveNoHu) {
        return {};
    }
    // Of every step the first row that holds.
    constexpr struct {
        // Rows of one step must stay together, and within a step the row that asks for more bits
        // must come first, or a plainer one would hide it.
        int step;
        int first;   // bits that the first byte must have
        int second;  // bits that the second byte must have
        const char* name;
    } rows[]{
        {1, 0, 0, "平胡"},
        {2, HaveXQD | HaveDZDHU, 0, "德中德小七对"},
        {2, HaveXQD | HaveDGHU, 0, "德国小七对"},
        {2, HaveXQD, 0, "小七对"},
        {2, HaveJDHU, 0, "精吊"},
        {2, HaveDGHU, 0, "德国"},
        {2, HaveDZDHU, 0, "德中德"},
        {3, HaveDGHU, HAVEZIMO | HaveXQD, "德星十三烂"},
        {3, HaveDGHU, HAVEZIMO, "德国十三烂"},
        {3, 0, HAVEZIMO | HaveXQD, "七星十三烂"},
        {3, 0, HAVEZIMO, "十三烂"},
        {4, HaveDZDHU, HaveDIHU, "德中德碰碰胡"},
        {4, HaveDGHU, HaveDIHU, "德国碰碰胡"},
        {4, 0, HaveDIHU, "碰碰胡"},
        {5, HaveTianHU, 0, "天胡"},
        {5, HaveDIHU, 0, "地胡"},
    };
    std::vector<std::string> names;
    int named = 0;
    for (const auto& [step, first, second, name] : rows) {
        // The first row asks for no bits and so holds for every win. HaveDGHU in the first byte
        // and HAVEZIMO in the second give 平胡, 德国 and 德国十三烂. The second byte uses the same
        // constants with other meanings: there HaveDIHU stands for 碰碰胡, not 地胡.
        if (step != named && (cbHuRight1 & first) == first && (cbHuRight2 & second) == second) {
            named = step;
            names.emplace_back(name);
        }
    }
    return names;
}

// Here the last step's name stands alone, and all triplets tell of a jing diao too.
std::string JingGame::GetHuName(int huRight1, int huRight2, bool isZimo, bool isOwn, bool ownIsZhuang) {
    // The wording depends on the reader's side: a drawn win is 自摸 for the winner and 被自摸 for the
    // others. A banker who draws the hand of the example in getCBHuData reads "自摸(德国十三烂·庄家)".
    const std::string way = isOwn ? (isZimo ? "自摸" : "胡牌") : (isZimo ? "被自摸" : "点炮");
    const auto names = getCBHuData(huRight1, huRight2);
    const auto name = names.empty() ? "平胡" : names.back();
    return way + "(" + name + (huRight1 & HaveJDHU && name.ends_with("碰碰胡") ? ".精钓" : "") +
           (huRight1 & HaveGSH ? "·杠上花" : "") + (ownIsZhuang ? "·庄家" : "") + ")";
}

}  // namespace tables
