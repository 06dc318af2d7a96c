#include "Games/GDJPH/GDJPH.h"

#include <set>
#include <tuple>

#include "Common/GameKindDefine.h"
#include "Games/GDJPH/GDJPHMJHuLogic.h"
#include "Games/Mahjong/registerMahjong.h"
#include "Games/Table/QuitMenu.h"

namespace tables {

namespace {

constexpr int limitHand = 0x10;  // and every bit above

// By the bits of the hu rights.
constexpr std::pair<const char*, int> huNames[]{
    {"鸡胡", 1},    {"平胡", 2},      {"碰碰胡", 4},  {"混一色", 4},  {"清一色", 16},
    {"混碰", 16},   {"清碰", 32},     {"混幺九", 32}, {"小三元", 32}, {"小四喜", 32},
    {"字一色", 64}, {"清幺九", 64},   {"大三元", 64}, {"大四喜", 64}, {"九莲宝灯", 64},
    {"十三幺", 64}, {"十八罗汉", 64}, {"天胡", 64},   {"地胡", 64},   {"人胡", 64}};

// Guangdong chicken-ping mahjong (广东鸡平胡): chi also of honours, a round wind, and liabilities at the end.
class GDJPHGame : public MahjongGame {
  public:
    explicit GDJPHGame(const MahjongProfile& mahjongProfile)
        : MahjongGame(mahjongProfile, std::make_unique<GDJPHMJHuLogic>()) {}

    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs) override;
    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    void onGameStart() override;
    void onMeld(const OperateResultInfo& result) override;

  private:
    // What a seat's win is counted with.
    struct Win {
        int chair = 0;
        std::string huStyle;
        int huBeishu = 1;
        bool isBaoHu = false;
        std::vector<int> cbZiMoData;  // who pays for it alone, by the reason
        int sanYuanPaiCount = 0;
        bool fenwei = false;
        bool fenquan = false;
        bool is8bei = false;
    };

    void addOneWin(GameEndData& data, const Win& win, int kongGiver, std::string how, bool special) const;
    void addExtras(GameEndData& data, const Win& win, const std::string& from) const;

    int cbCurFengQuan_ = 0;
};

GameStart GDJPHGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    auto start = MahjongGame::readGameStart(reader, chairs);
    cbCurFengQuan_ = reader.readByte();
    return start;
}

GameSceneInfo GDJPHGame::readGameScene(ZOzReader& reader) {
    auto scene = MahjongGame::readGameScene(reader);
    cbCurFengQuan_ = reader.readByte();
    return scene;
}

// Only records know a wild tile.
void GDJPHGame::onGameStart() {
    if (table->isRecordMode()) {
        table->SetMagicCard(startWild());
    }
}

// A peng or kong of the round's wind, and of the own one.
void GDJPHGame::onMeld(const OperateResultInfo& result) {
    constexpr int east = 28;
    const int wind = result.cbOperateCard - east;
    const int seatWind = (4 - result.wOperateUser) % 4;
    if (result.cbOperateCode & WIK_MASK_CHI || wind < 0) {
        return;
    }
    for (const int blowing : {cbCurFengQuan_, seatWind}) {
        if (wind == blowing) {
            table->PlayAudio("eff_guafeng");
            World::current().scene.find("WeatherEff/Effect_wind")->get<ParticleSystem>()->Play("wind");
        }
    }
}

GameEndData GDJPHGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    auto data = readGameEndHead(reader);
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readInt();
    }
    reader.ints(players);  // totals
    const bool isHaiDiLaoYue = reader.readByte() == 1;
    const bool isQiangGangHu = reader.readByte() == 1;
    const bool isGangShangKaiHua = reader.readByte() == 1;
    const int kongGiver = reader.chairByte(players);
    const bool paysForKong = table->isSeat(kongGiver);

    std::vector<Win> wins(static_cast<std::size_t>(players));
    const auto readEach = [&](const auto& read) {
        for (int chair = 0; chair < players; ++chair) {
            read(wins[chair], chair);
        }
    };
    readEach([&](Win& win, int chair) {
        win.chair = chair;
        for (int reason = 0; reason < 3; ++reason) {
            win.cbZiMoData.push_back(reader.readByte());
        }
        const int rights = data.seats[chair].cbHuRight1;
        win.huStyle = "平胡";
        for (std::size_t bit = 0; bit < std::size(huNames); ++bit) {
            if (rights >> bit & 1) {
                std::tie(win.huStyle, win.huBeishu) = huNames[bit];
                win.isBaoHu = 1 << bit >= limitHand;
            }
        }
    });
    reader.readByte();  // whether one discard gave three wins
    const int fenquanPlayer = reader.readByte();
    readEach([&](Win& win, int chair) {
        win.fenwei = reader.readByte() == 1;
        win.fenquan = chair == fenquanPlayer;
    });
    readEach([&](Win& win, int) { win.sanYuanPaiCount = reader.readByte(); });
    readEach([&](Win& win, int) { win.is8bei = reader.readByte() == 1; });

    const bool zimo = !table->isSeat(data.wPointGunUser);
    const auto winners = winnersOf(data);
    for (const int winner : winners) {
        auto& effects = data.seats[winner].effects;
        effects = {zimo ? ZiMoEffect : HuEffect};
        if (zimo && (isHaiDiLaoYue || isGangShangKaiHua)) {
            effects.push_back(isHaiDiLaoYue ? HaiDiLaoYueEffect : GangShangHuaEffect);
        } else if (!zimo && isQiangGangHu) {
            effects.push_back(QiangGangHuEffect);
        }
    }

    const int own = table->ownChair();
    auto& lines = data.selfScoreInfos;
    if (winners.empty()) {
        lines.push_back({"流局", "0倍", 0, "无"});
    } else if (table->isSeat(own) && data.seats[own].lGameScore != 0) {
        const bool special = (zimo && (isHaiDiLaoYue || isGangShangKaiHua)) || paysForKong;
        const std::string how = winners.size() > 2          ? "一炮多响\t\t"
                                : winners.size() == 2       ? "一炮双响\t\t"
                                : paysForKong               ? "杠上开花包杠"
                                : zimo && isHaiDiLaoYue     ? "海底捞月\t\t"
                                : zimo && isGangShangKaiHua ? "杠上开花\t\t"
                                : !zimo && isQiangGangHu    ? "抢杠胡\t\t"
                                : zimo                      ? "自摸\t\t"
                                                            : "点炮\t\t";
        const auto named = [&how](const Win& win) { return how + "\t[" + win.huStyle + "]"; };
        if (winners.size() == 1) {
            addOneWin(data, wins[winners.front()], kongGiver, how, special);
        } else if (data.seats[own].hasHu) {
            const auto& win = wins[own];
            lines.push_back({named(win), std::to_string(win.huBeishu) + "倍", win.huBeishu + 1.0,
                             direction(data.wPointGunUser)});
            addExtras(data, win, "本家");
        } else if (data.wPointGunUser == own) {
            for (const int winner : winners) {
                if (const auto score = data.seats[winner].lGameScore; score > 0) {
                    lines.push_back({named(wins[winner]), std::to_string(wins[winner].huBeishu) + "倍",
                                     -1.0 * static_cast<double>(score), direction(winner)});
                }
            }
        }
    }
    return data;
}

// Kongs change the scores of those, too, whom the win doesn't concern.
void GDJPHGame::addOneWin(GameEndData& data, const Win& win, int kongGiver, std::string how,
                          bool special) const {
    constexpr const char* liabilities[]{"十二张落地", "大四喜落地", "大三元落地"};
    const int own = table->ownChair();
    const bool zimo = !table->isSeat(data.wPointGunUser);
    const bool ownWin = win.chair == own;
    const bool capped = win.is8bei || win.isBaoHu;
    std::set<int> payers{data.wPointGunUser, kongGiver};
    for (std::size_t reason = 0; reason < std::size(liabilities); ++reason) {
        if (table->isSeat(win.cbZiMoData[reason])) {
            how = special ? liabilities[reason] + ("·" + how) : liabilities[reason];
            payers.insert(win.cbZiMoData[reason]);
        }
    }
    payers.erase(INVALID_CHAIR);
    if (!ownWin && !payers.empty() && !payers.contains(own)) {
        return;
    }
    const double points = (zimo && ownWin ? 3.0 : 1.0) * (win.huBeishu + 1);
    const auto from = !ownWin ? direction(win.chair) : zimo ? "三家" : direction(data.wPointGunUser);
    auto& lines = data.selfScoreInfos;
    lines.push_back({how + "\t[" + win.huStyle + "]", std::to_string(win.huBeishu) + "倍",
                     ownWin ? points : -points, from});
    const auto whose = ownWin ? "本家" : direction(win.chair);
    if (zimo && !capped) {
        lines.push_back({"自摸翻倍", "2倍", ownWin ? 1.0 : -1.0, whose, ""});
    }
    addExtras(data, win, whose);
}

void GDJPHGame::addExtras(GameEndData& data, const Win& win, const std::string& from) const {
    if (win.isBaoHu) {
        return;
    }
    const double colour = win.chair == table->ownChair() ? 1 : -1;
    const int iSanYuanBeiShu = win.sanYuanPaiCount == 1 ? 2 : win.sanYuanPaiCount == 2 ? 4 : 0;
    const std::pair<const char*, int> extras[]{
        {"三元刻", iSanYuanBeiShu}, {"风位刻", win.fenwei ? 2 : 0}, {"风圈刻", win.fenquan ? 2 : 0}};
    for (const auto& [name, beishu] : extras) {
        if (beishu > 0) {
            data.selfScoreInfos.push_back(
                {name, std::to_string(beishu) + "倍" + (win.is8bei ? "[爆胡]" : ""), colour, from, ""});
        }
    }
}

MahjongProfile makeProfile() {
    auto profile = southernProfile(GDJPH_GAME_KIND_ID, "广东鸡平胡", "Create_GDJPH");
    profile.room.captionGap = 9;
    profile.codes = {.claims = {{0x10, WIK_BU_GANG}}, .discardGang = 0x10};
    profile.effects.merge(RoundStyle::specialWins());
    return profile;
}

void buildTable(SceneObject& panel) {
    buildQuitMenu(panel);
    panel.parent()->add("WeatherEff/Effect_wind").addComponent<ParticleSystem>();
}

}  // namespace

void registerGDJPH(GlobalDataManager& data) {
    static const auto profile = makeProfile();
    registerMahjong(data, profile, [] { return std::make_unique<GDJPHGame>(profile); },
                    {{.buildTable = buildTable}});
}

}  // namespace tables
