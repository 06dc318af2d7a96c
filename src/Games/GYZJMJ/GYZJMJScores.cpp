/*
 * Turns the facts of a finished round into the score lines that one player sees, and decodes the
 * room's rules and the bits of a hand. Lines works in two numberings: chairs, as the server counts
 * them, and players, counted from the own one in the order of play. Its add methods append in the
 * order in which all() calls them; a positive number is a gain of the own player and a negative
 * one a payment. What a player gets often hangs on state(), which says whether he was unready,
 * ready or has won.
 */
#include "Games/GYZJMJ/GYZJMJScores.h"

#include <algorithm>

#include "Common/ACommonFunc.h"
#include "Games/Mahjong/MahjongProfile.h"
#include "Games/Mahjong/OwnWin.h"
#include "Games/Mahjong/Tile.h"

namespace tables::GYZJMJ {

namespace {

constexpr int players = 4;

// Players in the order of play, as the own one calls them.
constexpr std::array playerNames{"本家", "下家", "对家", "上家"};

struct HuKind {
    // A kind fits only if each of these bits is set.
    int bits;
    const char* name;
    int fenshu;
};

constexpr int TianHu = 0x04;
constexpr int DiHu = 0x08;
// The first fit counts, so joined bits must stand before their parts: 0xD0 also fits 0x50, 0x90
// and 0x10, but is found first and gives 25 instead of 10.
constexpr HuKind plainKinds[]{
    {0x30, "清七对", 20}, {0xD0, "清大对子 · 大钓", 25}, {0x50, "清大对", 15},
    {0x90, "清单钓", 20}, {0x110, "清龙背", 30},         {0x10, "清一色", 10},
    {0x20, "七对", 10},   {0xC0, "大对子 · 大钓", 15},   {0x40, "大对子", 5},
    {0x80, "大钓", 10},   {0x100, "龙七对", 20},         {0x02, "平胡", 1},
};
// Worth as 天胡; 地胡 gets 10 less. The last entry has no bits and so fits any hand, which means the
// search here cannot fail.
constexpr HuKind luckyKinds[]{
    {0x30, " · 清七对", 50}, {0x50, " · 清大对", 45}, {0x110, " · 清龙背", 60}, {0x10, " · 清一色", 40},
    {0x20, " · 七对", 40},   {0x40, " · 大对子", 35}, {0x100, " · 龙七对", 50}, {0, "", 30},
};

struct LastTile {
    int bit;
    const char* name;
    int effect;
};
// Only the first bit that is set counts, so a hand with two of them is still doubled once.
constexpr LastTile lastTiles[]{{0x400, "(杠上花)", GangShangHuaEffect},
                               {0x800, "(抢杠胡)", QiangGangHuEffect},
                               {0x200, "(杠上炮)", GangShangPaoEffect}};

// Places in jiPaiNames, counted from 1. The kinds from YaoJiZeRen on are the claimed ones, which
// the comparisons with it rely on.
enum JiPaiKind : int { YaoJiKind = 2, WuGuJiKind, YaoJiZeRen = 6, WuGuJiZeRen };

struct JiPaiName {
    const char* name;
    // It is 0 for the turned up chicken itself, which is never called golden.
    int tile;  // whose turning up gilds them
};
constexpr JiPaiName jiPaiNames[]{{"翻牌鸡", 0},
                                 {"幺鸡", YaoJi},
                                 {"乌骨鸡", WuGuJi},
                                 {"幺鸡 · 冲锋鸡", YaoJi},
                                 {"乌骨鸡 · 冲锋鸡", WuGuJi},
                                 {"幺鸡 · 责任鸡", YaoJi},
                                 {"乌骨鸡 · 责任鸡", WuGuJi}};

using Round = GYZJMJRound;

// Keeps references to its input, so it must not outlive the call that made it.
class Lines {
  public:
    Lines(int own, const GYZJMJOptions& options, const Round& round, const GYZJMJEnd& end)
        : own_(own), options_(options), round_(round), end_(end) {}

    std::vector<DetailScoreInfo> all() {
        addDou();
        addDealerAndDraw();
        end_.liuJu ? addChaDaJiao() : addWins();
        addZeRenJi();
        addChickens();
        addQuanBao();
        // Moves the lines out, so an object serves for one call.
        return std::move(lines_);
    }

  private:
    void add(const std::string& name, double fenshu, int player) {
        lines_.push_back({name, "", fenshu, playerNames.at(player)});
    }
    // Play runs towards lower chairs: for own chair 2, chair 1 is player 1 and chair 3 is player
    // (2 - 3 + 4) % 4 = 3. The formula is its own inverse, which is why chairOf can use it. The
    // chair must be a valid one.
    int playerOf(int chair) const { return (own_ - chair + players) % players; }
    int chairOf(int player) const { return playerOf(player); }
    int state(int player) const { return round_.huKing.at(chairOf(player)); }

    void addDou();
    void addDealerAndDraw();
    void addWins();
    void addChaDaJiao();
    std::string nameOf(const Round::JiPai& chicken, int num) const;
    void addZeRenJi();
    void addChickens();
    void addQuanBao();

    const int own_;
    const GYZJMJOptions& options_;
    const Round& round_;
    const GYZJMJEnd& end_;
    std::vector<DetailScoreInfo> lines_;
};

// Only who wins keeps his beans.
void Lines::addDou() {
    constexpr const char* names[]{"点豆", "闷豆", "爬坡豆"};
    for (const auto& [type, player, fanNum] : end_.dou) {
        if (player >= players || type < 1 || type > 6) {
            continue;
        }
        // Types 1 to 3 are earned and 4 to 6 are paid, with the names in the same order: type 5
        // gives (5 - 1) % 3 = 1, a paid 闷豆.
        const bool gain = type <= 3;
        // A gain needs the own player's win, a payment the win of the other one.
        if (gain ? state(0) == Round::YiHuPai : player != 0 && state(player) == Round::YiHuPai) {
            add(names[(type - 1) % 3], gain ? fanNum : -fanNum, player);
        }
    }
}

void Lines::addDealerAndDraw() {
    if (options_.ziMoJia && end_.zimoCard != INVALID_CHAIR) {
        // The drawer gets one bean from each of three players; for the others it is one bean paid.
        const bool own = end_.zimoCard == own_;
        add("自摸", own ? 3 : -1, playerOf(end_.zimoCard));
    }
    const auto isDealer = [this](int player) { return end_.lianZhan.at(chairOf(player)) != 0; };
    constexpr std::array order{0, 1, 2, 3};
    // The dealer is the first player whose lianZhan isn't 0. With a count of 2 the own dealer gets
    // 3 * 2 = 6, and anyone else pays 2.
    if (const auto* dealer = std::ranges::find_if(order, isDealer);
        options_.lianZhuangJia && dealer != order.end()) {
        add("连庄", (*dealer == 0 ? 3 : -1) * end_.lianZhan.at(chairOf(*dealer)), *dealer);
    }
}

void Lines::addWins() {
    std::vector<int> winners;
    for (int chair = 0; chair < players; ++chair) {
        // Needs both a hand with a name and the server's word that the chair has won.
        if (!GYZJMJHuInfo(end_.cbHuInfo[chair]).name.empty() && round_.huKing[chair] == Round::YiHuPai) {
            winners.push_back(chair);
        }
    }
    for (const auto& win : ownWins(own_, winners, end_.wPointGunUser)) {
        const auto [name, fenshu, effect] = GYZJMJHuInfo(end_.cbHuInfo[win.winner]);
        // A drawn win names the winner, a win by discard the other side of the payment.
        add(name + win.named("", "(被点炮)", "", "(点炮)"), win.points(fenshu),
            playerOf(win.zimo ? win.winner : win.other));
    }
}

// Nobody has won: who isn't ready pays those who are.
void Lines::addChaDaJiao() {
    const bool ready = end_.cbHuInfo[own_] != 0;
    for (int chair = 0; chair < players; ++chair) {
        // Two players in the same state owe each other nothing; this also passes over the own
        // chair.
        if ((end_.cbHuInfo[chair] != 0) == ready) {
            continue;
        }
        // The hand of the ready side sets the price: with 0x20, worth 10, the own player gets 10
        // from each unready chair, or pays 10 to a chair that holds it.
        const auto [name, fenshu, effect] = GYZJMJHuInfo(end_.cbHuInfo[ready ? own_ : chair]);
        if (!name.empty()) {
            add((ready ? "查大叫(" : "被查大叫(") + name + ")", ready ? fenshu : -fenshu, playerOf(chair));
        }
    }
}

std::string Lines::nameOf(const Round::JiPai& chicken, int num) const {
    // The kind must be from 1 to 7, as the reader of the chickens ensures.
    const auto& [name, tile] = jiPaiNames[chicken.kind - 1];
    const auto turned = options_.fanJiDatas(round_.fanCardData);
    // If the nine of bamboos is turned up, the next tile is the one of bamboos, and 幺鸡 becomes
    // golden.
    const bool golden = tile != 0 && std::ranges::count(turned, tile) > 0;
    return std::string(name) + (golden ? " · 金鸡" : "") + "(" + formatScoreText(num) + "张)";
}

// Who gave a chicken away pays the winner for it alone.
void Lines::addZeRenJi() {
    for (int player = 0; player < static_cast<int>(round_.jiPaiData.size()); ++player) {
        for (const auto& chicken : round_.jiPaiData[player]) {
            // Claimed kinds of a winner only; addChickens passes over these kinds, so they aren't
            // counted there as lines of their own.
            if (chicken.kind < YaoJiZeRen || chicken.fenshu == 0 || state(player) != Round::YiHuPai) {
                continue;
            }
            const auto known = round_.zeRenJi.find(chicken.kind == YaoJiZeRen ? YaoJi : WuGuJi);
            if (known == round_.zeRenJi.end()) {
                continue;
            }
            const auto& [provider, cusvider] = known->second;
            // Only the claimer and the giver see a line; for the other two players nothing
            // changes.
            if (cusvider == own_) {
                add(nameOf(chicken, chicken.num), chicken.fenshu, playerOf(provider));
            } else if (provider == own_) {
                add(nameOf(chicken, chicken.num), -chicken.fenshu, 0);
            }
        }
    }
}

// Each who is ready is paid for his chickens; who isn't pays for his own.
void Lines::addChickens() {
    // Without told lists there is nothing to look up, and a blown away round pays no chickens. The
    // claimed ones have had their lines before this check.
    if (round_.jiPaiData.empty() || options_.chuiFengBool(round_.fanCardData)) {
        return;
    }
    const auto addOf = [this](int player, const std::string& suffix, int times) {
        const auto& chickens = round_.jiPaiData.at(player);
        const auto has = [&chickens](int kind) {
            return std::ranges::count(chickens, kind, &Round::JiPai::kind) > 0;
        };
        for (const auto& chicken : chickens) {
            if (chicken.kind >= YaoJiZeRen || chicken.fenshu == 0) {
                continue;
            }
            // The claimed chicken counts with the others of its tile.
            const int claimed = chicken.kind == YaoJiKind && has(YaoJiZeRen)     ? 1
                                : chicken.kind == WuGuJiKind && has(WuGuJiZeRen) ? 2
                                                                                 : 0;
            add(nameOf(chicken, chicken.num + (claimed ? 1 : 0)) + suffix, times * (chicken.fenshu + claimed),
                player);
        }
    };
    int ready = 0;
    for (int player = 0; player < players; ++player) {
        // Winners count as ready here, too. The own one is paid by three players, while another's
        // chickens cost the own player once.
        if (state(player) != Round::WeiJiaoZui) {
            ++ready;
            addOf(player, "", player == 0 ? 3 : -1);
        }
    }
    if (state(0) == Round::WeiJiaoZui) {
        // The own unready player pays each ready one: with two of them ready, a chicken worth 1
        // costs 2.
        return addOf(0, " · 包鸡", -ready);
    }
    for (int player = 1; player < players; ++player) {
        if (state(player) == Round::WeiJiaoZui) {
            addOf(player, " · 包鸡", 1);
        }
    }
}

void Lines::addQuanBao() {
    // The worth of a transfer tells the kind of its kong.
    constexpr std::pair<int, const char*> kinds[]{{3, "点豆*"}, {2, "闷豆*"}, {1, "爬坡豆*"}};
    const bool gain = state(0) == Round::YiHuPai;
    // Who is ready but hasn't won neither gets nor pays here; who isn't ready pays.
    if (state(0) == Round::YiJiaoZui) {
        return;
    }
    for (int player = players - 1; player > 0; --player) {
        double sum = 0;
        std::map<double, int> counts;
        for (const auto& [provider, customer, fenQuanbao] : end_.quanBao) {
            // For a winner the own chair must be the provider, for an unready player the customer.
            const int mine = gain ? provider : customer;
            const int other = gain ? customer : provider;
            // The invalid chair is ruled out before playerOf, whose result would mean nothing for
            // it.
            if (fenQuanbao != 0 && mine == own_ && other != INVALID_CHAIR && playerOf(other) == player) {
                sum += fenQuanbao;
                ++counts[fenQuanbao];
            }
        }
        std::string name = "豆全包";
        // Transfers of 3, 3 and 1 with one player make a single line that names 点豆 twice and 爬坡豆
        // once, worth 7. Another worth enters the sum without a name.
        for (const auto& [fenQuanbao, kind] : kinds) {
            if (counts.contains(fenQuanbao)) {
                name += std::string(" · ") + kind + formatScoreText(counts[fenQuanbao]);
            }
        }
        if (!counts.empty()) {
            add(name, gain ? sum : -sum, player);
        }
    }
}

}  // namespace

GYZJMJOptions GYZJMJOptions::read(ZOzReader& reader) {
    GYZJMJOptions options;
    // The list is the order in the message. A further rule must also raise bytes, which
    // readGameScene compares with what is left.
    for (bool GYZJMJOptions::*rule :
         {&GYZJMJOptions::wuGuJi, &GYZJMJOptions::vertical, &GYZJMJOptions::oneself,
          &GYZJMJOptions::manTangJi, &GYZJMJOptions::ziMoJia, &GYZJMJOptions::lianZhuangJia,
          &GYZJMJOptions::douQuanBao, &GYZJMJOptions::liuJu, &GYZJMJOptions::air}) {
        options.*rule = reader.readBoolean();
    }
    return options;
}

std::vector<int> GYZJMJOptions::fanJiDatas(int fanCardData) const {
    if (fanCardData == 0) {
        return {};
    }
    const auto neighbour = [fanCardData](int step) {
        // Wraps within the suit of nine: rank 9 with step 1 gives 9 % 9 + 1 = 1. One back is
        // written as 8 steps on, which keeps the remainder from going negative.
        const int next = (Tile::rank(fanCardData) - 1 + step) % Tile::ranks + 1;
        return Tile::of(Tile::suit(fanCardData), next);
    };
    std::vector<int> tiles;
    if (vertical) {
        tiles.push_back(neighbour(Tile::ranks - 1));
    }
    if (oneself) {
        tiles.push_back(fanCardData);
    }
    tiles.push_back(neighbour(1));
    return tiles;
}

bool GYZJMJOptions::chuiFengBool(int fanCardData) const {
    // If the four of dots is turned up, the five follows it and the chickens are gone, provided
    // that air is set. Without a turned tile the list is empty and the answer is false.
    return air && std::ranges::count(fanJiDatas(fanCardData), ChuiFengJi) > 0;
}

GYZJMJHu GYZJMJHuInfo(int cbHuInfo) {
    const auto fits = [cbHuInfo](const HuKind& kind) { return (cbHuInfo & kind.bits) == kind.bits; };
    GYZJMJHu hu;
    // These two come before the plain kinds, and with both bits set TianHu counts.
    if (cbHuInfo & (TianHu | DiHu)) {
        const auto* kind = std::ranges::find_if(luckyKinds, fits);
        const bool heaven = cbHuInfo & TianHu;
        hu = {(heaven ? "天胡" : "地胡") + std::string(kind->name), kind->fenshu - (heaven ? 0 : 10)};
    } else if (const auto* kind = std::ranges::find_if(plainKinds, fits); kind != std::end(plainKinds)) {
        hu = {kind->name, kind->fenshu};
    } else {
        // No kind fits, so the name stays empty, which callers take for no win, even if a bit of
        // the last tile is set.
        return hu;
    }
    for (const auto& [bit, name, effect] : lastTiles) {
        if (cbHuInfo & bit) {
            // For 0x410 this gives 清一色(杠上花), worth 2 * 10 = 20, with the effect of that bit.
            return {hu.name + name, 2 * hu.fenshu, effect};
        }
    }
    return hu;
}

std::vector<DetailScoreInfo> GYZJMJScoreLines(int own, const GYZJMJOptions& options, const Round& round,
                                              const GYZJMJEnd& end) {
    return Lines(own, options, round, end).all();
}

}  // namespace tables::GYZJMJ
