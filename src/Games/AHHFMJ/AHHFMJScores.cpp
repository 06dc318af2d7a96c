/*
 * Turns the end of a round into the lines that explain the own player's score. AHHFMJScoreLines
 * builds a Lines object, whose constructor gathers the winners and has ownWins work out the wins
 * to list for the own player; all then adds kongs, wins and the dealer's extra in that order.
 * Hands get their names and amounts from AHHFMJHuInfo, which reads the same hu info as the lines
 * do. Lines keeps references to its arguments, so it must not outlive the call.
 */
#include "Games/AHHFMJ/AHHFMJScores.h"

#include <algorithm>

#include "Games/Mahjong/OwnWin.h"

namespace tables::AHHFMJ {

namespace {

constexpr int players = 4;
constexpr int QingYiSe = 0x10;
constexpr auto everyone = "三家";

// A hand in one suit takes pure in place of fenshu, not on top of it. In the table pure is 100
// more: 七对 goes from 20 to 120.
struct HuKind {
    int bits;
    const char* name;
    int fenshu;
    int pure;  // in one suit
};
// The first entry whose bits are all set is taken, so 0x60 has to stand before 0x40 and 0x20,
// which are parts of it.
constexpr HuKind huKinds[]{
    {0x4000, "双暗双铺子", 100, 200}, {0x80, "十同", 100, 200},   {0x60, "四暗刻 · 三连坎", 200, 300},
    {0x40, "四暗刻", 100, 200},       {0x20, "三连坎", 100, 200}, {0x08, "超级豪华七对", 100, 200},
    {0x04, "豪华七对", 50, 150},      {0x02, "七对", 20, 120},
};

class Lines {
  public:
    Lines(int own, const AHHFMJEnd& end, const std::function<std::string(int)>& direction)
        : own_(own), end_(end), direction_(direction), zimo_(end.wPointGunUser == INVALID_CHAIR) {
        std::vector<int> winners;
        for (int chair = 0; chair < players; ++chair) {
            if (end.cbHuInfo.at(chair) != 0) {
                winners.push_back(chair);
            }
        }
        // With several winners the lowest chair's bits speak for all of them. Without a winner
        // they are 0, and no multiplier applies.
        flags_ = winners.empty() ? 0 : end.cbHuInfo.at(winners.front());
        wins_ = ownWins(own, winners, end.wPointGunUser);
    }

    std::vector<DetailScoreInfo> all(int banker) {
        addGangs();
        if (!end_.huangZhuang) {
            addWins();
        }
        addLianZhuang(banker);
        // The list is moved out, so the object is spent after one call.
        return std::move(lines_);
    }

  private:
    // An amount of 0 makes no line.
    void add(const std::string& name, double fenshu, int fanshu, const std::string& unit,
             const std::string& from) {
        if (fenshu != 0) {
            // A fanshu of 0 leaves the text empty instead of showing a zero.
            lines_.push_back({name, fanshu ? std::to_string(fanshu) + unit : "", fenshu, from});
        }
    }
    std::string from(int chair) const { return chair == INVALID_CHAIR ? everyone : direction_(chair); }

    void addGangs();
    void addWins();
    void addShare(const OwnWin& win, std::string name, double amount);
    void addLianZhuang(int banker);

    const int own_;
    const AHHFMJEnd& end_;
    const std::function<std::string(int)>& direction_;
    const bool zimo_;
    int flags_ = 0;  // how the first winner has won
    std::vector<OwnWin> wins_;
    std::vector<DetailScoreInfo> lines_;
};

void Lines::addGangs() {
    constexpr const char* names[]{"直杠", "暗杠", "补杠", "被直杠", "被暗杠", "被补杠"};
    // player is a place seen from the own seat, not a chair, so direction_ isn't asked: 0 means
    // all three others, 1 to 3 the next, the opposite and the previous player.
    constexpr std::array from{everyone, "下家", "对家", "上家"};
    for (const auto& [type, player, fanNum] : end_.gangs) {
        // Types 1 to 3 are earned and 4 to 6 paid: type 5 with a fanNum of 2 gives 被暗杠 with -2.
        // Types outside that range are passed over.
        if (type >= 1 && type <= static_cast<int>(std::size(names))) {
            add(names[type - 1], type <= 3 ? fanNum : -fanNum, 0, "",
                player < players ? from.at(player) : "");
        }
    }
}

void Lines::addWins() {
    constexpr std::array feiHuNames{"支", "同", "坎", "卡", "活", "明双铺子", "暗双铺子", "缺门"};
    constexpr int drawn = 15;
    const bool gangHouPao = !zimo_ && flags_ & AHHFMJEnd::GangHouPao;
    for (const auto& win : wins_) {
        // A drawn win gets a line of its own only if ziMoBool is off; otherwise addShare doubles
        // the hand's lines. A win on a discard after a kong is entered here with 3 * 15 = 45.
        if (!end_.ziMoBool && (zimo_ || gangHouPao)) {
            add(win.won() ? "自摸" : "被自摸", win.points(gangHouPao ? 3 * drawn : drawn), 0, "",
                from(win.other));
        }
    }
    for (const auto& win : wins_) {
        const auto [name, fenshu] = AHHFMJHuInfo(end_.cbHuInfo.at(win.winner));
        addShare(win, name, fenshu);
    }
    // Kinds are the outer loop, so with two winners both lines for 支 come before those for 同. The
    // names must keep the order of feiHu.
    for (std::size_t kind = 0; kind < feiHuNames.size(); ++kind) {
        for (const auto& win : wins_) {
            addShare(win, feiHuNames.at(kind), end_.feiHu.at(kind).at(win.winner));
        }
    }
}

// What a winner earns from each who pays him, and what multiplies it.
void Lines::addShare(const OwnWin& win, std::string name, double amount) {
    auto fenshu = win.points(amount);
    int fanshu = 0;
    // fanshu is for the text and adds up while the amount multiplies. A drawn win after a kong
    // with ziMoBool on takes 15 to 15 * 2 * 2 = 60 and shows 4倍.
    const auto multiply = [&](int times) {
        fenshu *= times;
        fanshu += 2;
    };
    if (zimo_ && flags_ & AHHFMJEnd::GangShangHua) {
        name += " · 杠上开花";
        multiply(2);
    } else if (!zimo_ && flags_ & AHHFMJEnd::GangHouPao) {
        name += " · 杠后炮";
        multiply(6);
    }
    // This follows the kong's part so that the brackets enclose it too, as in 自摸(平胡 · 杠上开花).
    if (flags_ & AHHFMJEnd::ZiMo) {
        if (end_.ziMoBool) {
            name = (win.won() ? "自摸(" : "被自摸(") + name + ")";
            multiply(2);
        }
    } else if (!zimo_) {
        name = (win.won() ? "被点炮(" : "点炮(") + name + ")";
    }
    add(name, fenshu, fanshu, "倍", from(win.other));
}

// A dealer who stays wins more, or pays more.
void Lines::addLianZhuang(int banker) {
    const auto addLine = [this](double amount, const std::string& from) {
        add("连庄", amount, end_.lianZhuangCount, "次", from);
    };
    const auto& amounts = end_.lZhuangScorre;
    if (banker < 0 || banker >= players || amounts.at(own_) == 0) {
        return;
    }
    // Who isn't the dealer settles this with the dealer alone, so one line with his own amount
    // will do, whether won or paid.
    if (banker != own_) {
        addLine(amounts.at(own_), direction_(banker));
    } else if (amounts.at(own_) > 0) {
        addLine(amounts.at(own_), from(end_.wPointGunUser));
    } else {
        // A dealer who pays gets a line for each who earns: amounts of -6, 2, 4 and 0 with the
        // dealer first become -2 and -4, not one sum.
        for (int chair = 0; chair < players; ++chair) {
            if (amounts.at(chair) > 0) {
                addLine(-amounts.at(chair), direction_(chair));
            }
        }
    }
}

}  // namespace

// Plain or one suit is the fallback, a kind from the table replaces it, and 天胡 or 地胡 replaces
// both, even the mention of one suit. 海底捞月 then adds 15 to any of them: 0x80, 0x10 and 0x2000
// together give 200 + 15 = 215. An info of 0 would read as 平胡, so it should be a winner's.
AHHFMJHu AHHFMJHuInfo(int cbHuInfo) {
    constexpr int TianHu = 0x800;
    constexpr int DiHu = 0x1000;
    const bool pure = cbHuInfo & QingYiSe;
    AHHFMJHu hu = pure ? AHHFMJHu{"清一色", 100} : AHHFMJHu{"平胡", 15};
    const auto* kind = std::ranges::find_if(
        huKinds, [cbHuInfo](const HuKind& known) { return (cbHuInfo & known.bits) == known.bits; });
    if (cbHuInfo & (TianHu | DiHu)) {
        hu = cbHuInfo & TianHu ? AHHFMJHu{"天胡", 200} : AHHFMJHu{"地胡", 150};
    } else if (kind != std::end(huKinds)) {
        hu = {(pure ? "清一色 · " : "") + std::string(kind->name), pure ? kind->pure : kind->fenshu};
    }
    if (cbHuInfo & AHHFMJEnd::HaiDi) {
        hu = {hu.name + "· 海底捞月", hu.fenshu + 15};
    }
    return hu;
}

std::vector<DetailScoreInfo> AHHFMJScoreLines(int own, int banker, const AHHFMJEnd& end,
                                              const std::function<std::string(int)>& direction) {
    return Lines(own, end, direction).all(banker);
}

}  // namespace tables::AHHFMJ
