/*
 * Runs a chicken-ping mahjong table on top of MahjongGame and turns the round-end message into
 * result rows. BuildGameEndData follows the order of that message: head and scores, then
 * readManner, then readWins, and only afterwards does it choose the rows. One winner goes through
 * addOnlyWin, which can name liable seats; several go through addSharedWins. Both write with
 * addHand and addExtras. The round wind is stored when a round starts or a scene is restored, and
 * onMeld compares later melds with it.
 */
#include "Games/GDJPH/GDJPH.h"

#include <set>
#include <tuple>

#include "Common/GameKindDefine.h"
#include "Games/GDJPH/GDJPHMJHuLogic.h"
#include "Games/Mahjong/registerMahjong.h"
#include "Games/Table/QuitMenu.h"

namespace tables::GDJPH {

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

    void onMeld(const OperateResultInfo& result) override;

  private:
    // What a seat's win is counted with.
    struct Win {
        // The name and multiple stand as they are when none of the named bits is set for the seat.
        std::string huStyle = "平胡";
        int huBeishu = 1;
        bool isBaoHu = false;
        std::vector<int> cbZiMoData;  // who pays for it alone, by the reason
        int sanYuanPaiCount = 0;
        bool fenwei = false;
        bool fenquan = false;
        bool is8bei = false;
    };

    // How a round was won.
    struct Manner {
        std::string name;
        int effect = 0;        // besides that of every win
        bool special = false;  // it is named also where somebody is liable
        int kongGiver = INVALID_CHAIR;
    };

    Manner readManner(ZOzReader& reader, bool zimo) const;
    std::vector<Win> readWins(ZOzReader& reader, const GameEndData& data) const;
    void addOnlyWin(GameEndData& data, const Win& win, const Manner& manner) const;
    void addSharedWins(GameEndData& data, const std::vector<Win>& wins) const;
    void addHand(GameEndData& data, const OwnWin& own, const Win& win, const std::string& how,
                 double points) const;
    void addExtras(GameEndData& data, const OwnWin& own, const Win& win) const;

    // Counted from East as 0, because onMeld compares it with a tile's distance from Tile::East.
    int cbCurFengQuan_ = 0;
};

GameStart GDJPHGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    auto start = MahjongGame::readGameStart(reader, chairs);
    // The round wind comes directly after the fields the base class reads, so the base has to read
    // first. readGameScene depends on the same order.
    cbCurFengQuan_ = reader.readByte();
    return start;
}

GameSceneInfo GDJPHGame::readGameScene(ZOzReader& reader) {
    auto scene = MahjongGame::readGameScene(reader);
    cbCurFengQuan_ = reader.readByte();
    return scene;
}

// A peng or kong of the round's wind, and of the own one.
void GDJPHGame::onMeld(const OperateResultInfo& result) {
    const int wind = result.cbOperateCard - Tile::East;
    // Seat winds run against the chair numbers: chair 0 gives 0, chair 1 gives (4 - 1) % 4 = 3 and
    // chair 3 gives 1. The remainder keeps chair 0 from becoming 4.
    const int seatWind = (4 - result.wOperateUser) % 4;
    // Honours can also be in a chi here, so a chi is turned away by its code; tiles below East
    // give a negative distance.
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
    // The values are dropped, but the reader has to pass them to reach the flags that readManner
    // takes.
    reader.ints(players);  // totals
    const bool zimo = !table->isSeat(data.wPointGunUser);
    const auto manner = readManner(reader, zimo);
    const auto wins = readWins(reader, data);
    const auto winners = winnersOf(data);
    for (const int winner : winners) {
        data.seats[winner].effects = {zimo ? ZiMoEffect : HuEffect};
        if (manner.effect) {
            data.seats[winner].effects.push_back(manner.effect);
        }
    }
    const int own = table->ownChair();
    // A draw gets a single row. Otherwise a viewer without a seat, or a seat whose score is 0,
    // gets no rows.
    if (winners.empty()) {
        data.selfScoreInfos.push_back({"流局", "0倍", 0, "无"});
    } else if (table->isSeat(own) && data.seats[own].lGameScore != 0) {
        winners.size() == 1 ? addOnlyWin(data, wins[winners.front()], manner) : addSharedWins(data, wins);
    }
    return data;
}

GDJPHGame::Manner GDJPHGame::readManner(ZOzReader& reader, bool zimo) const {
    // All three flags are read before any is judged, so the reader ends at the same place whatever
    // the manner. The last-tile win goes before the kong win when both are set.
    const bool isHaiDiLaoYue = reader.readByte() == 1;
    const bool isQiangGangHu = reader.readByte() == 1;
    const bool isGangShangKaiHua = reader.readByte() == 1;
    Manner manner{zimo ? "自摸\t\t" : "点炮\t\t"};
    if (zimo && isHaiDiLaoYue) {
        manner = {"海底捞月\t\t", HaiDiLaoYueEffect, true};
    } else if (zimo && isGangShangKaiHua) {
        manner = {"杠上开花\t\t", GangShangHuaEffect, true};
    } else if (!zimo && isQiangGangHu) {
        manner = {"抢杠胡\t\t", QiangGangHuEffect};
    }
    // Read after the choice above for two reasons: the byte follows the flags, and assigning a
    // whole Manner puts kongGiver back to INVALID_CHAIR.
    manner.kongGiver = reader.chairByte(table->GAME_PLAYER);
    if (table->isSeat(manner.kongGiver)) {
        // Only the name and the special mark change; an effect chosen above stays.
        manner.name = "杠上开花包杠";
        manner.special = true;
    }
    return manner;
}

std::vector<GDJPHGame::Win> GDJPHGame::readWins(ZOzReader& reader, const GameEndData& data) const {
    std::vector<Win> wins(data.seats.size());
    for (std::size_t chair = 0; chair < wins.size(); ++chair) {
        auto& win = wins[chair];
        for (int reason = 0; reason < 3; ++reason) {
            win.cbZiMoData.push_back(reader.readByte());
        }
        // Later bits overwrite earlier ones, so the highest set bit names the hand. With 0x12, 平胡
        // from bit 1 gives way to 清一色 from bit 4, and 1 << 4 reaches limitHand.
        for (std::size_t bit = 0; bit < std::size(huNames); ++bit) {
            if (data.seats[chair].cbHuRight1 >> bit & 1) {
                std::tie(win.huStyle, win.huBeishu) = huNames[bit];
                win.isBaoHu = 1 << bit >= limitHand;
            }
        }
    }
    // From here the message goes kind by kind over all seats, no longer seat by seat, so the loops
    // below cannot be joined into one.
    reader.readByte();  // whether one discard gave three wins
    // A value that is no chair fails the comparison and marks nobody; the cast makes a negative
    // one fail as well.
    if (const auto fenquanPlayer = static_cast<std::size_t>(reader.readByte()); fenquanPlayer < wins.size()) {
        wins[fenquanPlayer].fenquan = true;
    }
    for (auto& win : wins) {
        win.fenwei = reader.readByte() == 1;
    }
    for (auto& win : wins) {
        win.sanYuanPaiCount = reader.readByte();
    }
    for (auto& win : wins) {
        win.is8bei = reader.readByte() == 1;
    }
    return wins;
}

void GDJPHGame::addHand(GameEndData& data, const OwnWin& own, const Win& win, const std::string& how,
                        double points) const {
    const auto style = table->isRecordMode() ? win.huStyle : "[" + win.huStyle + "]";
    data.selfScoreInfos.push_back(
        {how + "\t" + style, std::to_string(win.huBeishu) + "倍", points, direction(own.other)});
}

// Who has given the melds is liable for the win.
void GDJPHGame::addOnlyWin(GameEndData& data, const Win& win, const Manner& manner) const {
    constexpr const char* liabilities[]{"十二张落地", "大四喜落地", "大三元落地"};
    auto how = manner.name;
    // May hold INVALID_CHAIR when no seat gave the kong. A seat liable for several reasons is in
    // the set once.
    std::set<int> liable{manner.kongGiver};
    for (std::size_t reason = 0; reason < std::size(liabilities); ++reason) {
        if (table->isSeat(win.cbZiMoData[reason])) {
            // Without a special manner the last reason that has a payer names the win. With one,
            // each reason is put before the text so far, as in 大四喜落地·海底捞月.
            how = manner.special ? liabilities[reason] + ("·" + how) : liabilities[reason];
            liable.insert(win.cbZiMoData[reason]);
        }
    }
    for (const auto& own : ownWins(data, liable)) {
        addHand(data, own, win, how, own.points(win.huBeishu + 1));
        // The doubling row is left out for limit hands and for wins marked is8bei, even when
        // self-drawn.
        if (own.zimo && !win.is8bei && !win.isBaoHu) {
            data.selfScoreInfos.push_back(
                {"自摸翻倍", "2倍", own.won() ? 1.0 : -1.0, direction(own.winner), ""});
        }
        addExtras(data, own, win);
    }
}

void GDJPHGame::addSharedWins(GameEndData& data, const std::vector<Win>& wins) const {
    const std::string how = winnersOf(data).size() == 2 ? "一炮双响\t\t" : "一炮多响\t\t";
    for (const auto& own : ownWins(data)) {
        const auto& win = wins[own.winner];
        if (own.won()) {
            addHand(data, own, win, how, own.points(win.huBeishu + 1));
            addExtras(data, own, win);
        } else if (const auto score = data.seats[own.winner].lGameScore; score > 0) {
            // The payer reads what this winner gained, with the sign turned: a score of 18 is
            // shown as -18. No extras are listed on this side.
            addHand(data, own, win, how, -1.0 * static_cast<double>(score));
        }
    }
}

void GDJPHGame::addExtras(GameEndData& data, const OwnWin& own, const Win& win) const {
    if (win.isBaoHu) {
        return;
    }
    // One dragon triplet gives 2 and two give 4. Any other count gives 0, and the loop below skips
    // such rows.
    const int iSanYuanBeiShu = win.sanYuanPaiCount == 1 ? 2 : win.sanYuanPaiCount == 2 ? 4 : 0;
    const std::pair<const char*, int> extras[]{
        {"三元刻", iSanYuanBeiShu}, {"风位刻", win.fenwei ? 2 : 0}, {"风圈刻", win.fenquan ? 2 : 0}};
    for (const auto& [name, beishu] : extras) {
        if (beishu > 0) {
            data.selfScoreInfos.push_back({name, std::to_string(beishu) + "倍" + (win.is8bei ? "[爆胡]" : ""),
                                           own.won() ? 1.0 : -1.0, direction(own.winner), ""});
        }
    }
}

MahjongProfile makeProfile() {
    auto profile = southernProfile(GDJPH_GAME_KIND_ID, "Create_GDJPH");
    profile.room.captionGap = 9;
    profile.codes = {.claims = {{0x10, WIK_BU_GANG}}, .discardGang = 0x10};
    profile.effects.merge(RoundStyle::specialWins());
    return profile;
}

void buildTable(SceneObject& panel) {
    buildQuitMenu(panel);
    // onMeld finds the particle system by this same path. It hangs under the panel's parent, not
    // under the panel, so both strings have to change together.
    panel.parent()->add("WeatherEff/Effect_wind").addComponent<ParticleSystem>();
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Built on the first call and kept until the program ends, so references to it stay valid.
    static const auto profile = makeProfile();
    registerMahjong<GDJPHGame>(data, profile, {{.buildTable = buildTable}});
}

}  // namespace tables::GDJPH
