/*
 * Runs a push-down mahjong table on top of MahjongGame, with a ghost tile shown at the deal and
 * horses turned up before the settlement. onGameStart starts revealGhost, and beforeFirstTurn ends
 * it and puts the ghost in the corner. BuildGameEndData reads the round-end message, stores the
 * horses by chair and writes the result rows through addWin. beforeSettlement then plays the
 * stored horses, so it needs that message to have been read. endSequences hides the overlays of
 * both stages.
 */
#include "Games/GDTDH/GDTDH.h"

#include <cmath>
#include <numeric>

#include "Common/GameKindDefine.h"
#include "Games/GDTDH/GDTDHMJHuLogic.h"
#include "Games/Mahjong/Parts/UIZhaMa.h"
#include "Games/Mahjong/registerMahjong.h"
#include "Games/Table/QuitMenu.h"
#include "Games/Table/SceneParts.h"

namespace tables::GDTDH {

namespace {

constexpr int fewHorses = 4;
constexpr int mostHorses = 8;
// The same bit as entry 1 of the styles in getHuData, 抢杠胡.
constexpr int robbedKong = 0x02;  // of the hu-right bits
constexpr auto fewHorsesRoot = "UI_ZhaMa_4";
constexpr auto mostHorsesRoot = "UI_ZhaMa_8";

// The style of a won hand and its multiple, by the hu-right bits.
std::pair<std::string, int> getHuData(int cbHuRight1) {
    constexpr std::pair<const char*, int> styles[]{{"平胡", 1},         {"抢杠胡", 2},
                                                   {"小七对", 2},       {"豪华七小对", 4},
                                                   {"双豪华七小对", 8}, {"三豪华七小对", 16}};
    // Goes from the highest bit down, so with 0x06 the answer is 小七对 from bit 2 and not 抢杠胡 from
    // bit 1. Bit 0 is not tested, because 平胡 is also the answer when nothing else is set.
    for (int bit = static_cast<int>(std::size(styles)) - 1; bit > 0; --bit) {
        if (cbHuRight1 >> bit & 1) {
            return styles[bit];
        }
    }
    return styles[0];
}

// Guangdong push-down mahjong (广东推倒胡): no chi, a wild ghost in some rooms, and horses that are turned up
// at the end of every round.
class GDTDHGame : public MahjongGame {
  public:
    explicit GDTDHGame(const MahjongProfile& mahjongProfile)
        : MahjongGame(mahjongProfile, std::make_unique<GDTDHMJHuLogic>()) {}

    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    void onGameStart() override;
    Coroutine beforeFirstTurn() override;
    Coroutine beforeSettlement() override;
    void endSequences() override;

  private:
    struct Horses {
        std::vector<int> cbFanBirdCard;
        int cbUserWinBirdCount = 0;
        std::vector<int> cbBirdCard;
    };

    Coroutine revealGhost();
    std::string from(int chair) const;
    void addWin(GameEndData& data, bool isZiMoGangShangKaiHua, double followed) const;

    int cbMaCardNum_ = 0;
    std::vector<Horses> horses_;  // by chair
    Tasks reveal_;
};

GameSceneInfo GDTDHGame::readGameScene(ZOzReader& reader) {
    auto scene = MahjongGame::readGameScene(reader);
    // The scene brings one ghost index, while the restored table takes a list.
    scene.MagicIndex = {scene.cbMagicIndex};
    return scene;
}

// The hand is dealt in its order; the corner shows the ghost once its big picture has gone.
void GDTDHGame::onGameStart() {
    // An index of 0 means a round without a ghost, and then no picture is prepared.
    if (const int ghost = table->gameStart->cbMagicIndex) {
        table->SetMagicCard({ghost});
        table->screen().SetMagicCard({});
        reveal_.start(revealGhost());
    }
}

Coroutine GDTDHGame::revealGhost() {
    constexpr double untilDeal = 1.7;
    co_await WaitForSeconds(untilDeal);
    // The picture is a child of the GuiPai node made in buildTable. Its tile is set before the
    // node is shown, so that the previous round's ghost does not appear.
    const auto picture = table->screen().scriptPanel.need<MahjongCardSprite>("GuiPai/1");
    picture->tileName = table->tileName(table->gameStart->cbMagicIndex);
    table->screen().show("GuiPai", true);
}

Coroutine GDTDHGame::beforeFirstTurn() {
    // The big picture has to go before the corner shows the ghost.
    endSequences();
    table->SetMagicCard({table->gameStart->cbMagicIndex});
    co_return;
}

void GDTDHGame::endSequences() {
    // The reveal is ended before the overlays are hidden; one still waiting would show GuiPai
    // again afterwards.
    reveal_.clear();
    for (const auto* overlay : {"GuiPai", fewHorsesRoot, mostHorsesRoot}) {
        table->screen().show(overlay, false);
    }
}

GameEndData GDTDHGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    const int highest = profile.MAX_INDEX();
    auto data = readGameEndHead(reader, 1);
    cbMaCardNum_ = reader.readByte();
    horses_.assign(static_cast<std::size_t>(players), {});
    for (auto& seat : horses_) {
        // Each seat has room for eight horses in the message, however many are played. Empty
        // places are 0 and are taken out.
        seat.cbFanBirdCard = reader.tiles(mostHorses, highest);
        std::erase(seat.cbFanBirdCard, 0);
    }
    for (auto& seat : horses_) {
        seat.cbUserWinBirdCount = reader.readByte();
    }
    for (auto& seat : horses_) {
        // Zeros may stay here: they are only searched for tiles of cbFanBirdCard, which has none
        // left.
        seat.cbBirdCard = reader.tiles(mostHorses, highest);
    }
    const bool hasGenCard = reader.readBoolean();
    reader.ints(players);  // kong scores
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readInt();
    }
    reader.ints(players);  // totals
    const bool isZiMoGangShangKaiHua = reader.readByte() == 1;

    const int banker = table->gameStart->wbankerUser;
    const bool own = banker == table->bottomChair();
    // The banker pays 1 to each other seat: at a table of four that is 1 - 4 = -3 for the banker
    // and 1 for each of the others.
    const double followed = !hasGenCard ? 0 : own ? 1.0 - players : 1.0;
    addWin(data, isZiMoGangShangKaiHua, followed);
    if (hasGenCard) {
        data.selfScoreInfos.push_back(
            {own ? "被跟庄" : "跟庄", "1倍", followed, from(own ? INVALID_CHAIR : banker)});
    }
    return data;
}

// At a table of two or three, all others are named.
std::string GDTDHGame::from(int chair) const {
    if (table->isSeat(chair)) {
        return direction(chair);
    }
    // Reached with INVALID_CHAIR, which stands for everybody but the bottom seat: with three
    // chairs and the bottom one at 1, chairs 0 and 2 remain.
    std::vector<int> others(static_cast<std::size_t>(table->GAME_PLAYER));
    std::iota(others.begin(), others.end(), 0);
    std::erase(others, table->bottomChair());
    return seatsText(others);
}

// A robbed kong may cost the others, too. Who pays several winners reads what each of them has of it.
void GDTDHGame::addWin(GameEndData& data, bool isZiMoGangShangKaiHua, double followed) const {
    if (winnersOf(data).empty()) {
        data.selfScoreInfos.push_back({"流局", "0倍", 0, "无"});
    }
    const auto score = [&](int chair) { return static_cast<double>(data.seats[chair].lGameScore); };
    const int own = table->bottomChair();
    double points = score(own);
    const bool robbed = std::ranges::any_of(
        winnersOf(data), [&](int chair) { return (data.seats[chair].cbHuRight1 & robbedKong) != 0; });
    // A score below what following the banker brings shows that the bottom seat paid for the
    // robbed kong. With followed at 1, a score of 1 makes nobody liable and a score of -5 makes
    // the bottom seat liable.
    const auto wins = ownWins(data, {robbed && points < followed ? own : INVALID_CHAIR});
    double won = 0;
    for (const auto& win : wins) {
        won += score(win.winner);
    }
    for (const auto& win : wins) {
        const auto [style, beishu] = getHuData(data.seats[win.winner].cbHuRight1);
        const int hits = horses_[win.winner].cbUserWinBirdCount;
        const auto* how = win.won()                   ? (win.zimo ? "自摸" : "胡牌")
                          : own == data.wPointGunUser ? "点炮"
                                                      : "被自摸";
        // Each share is taken from what is left of both sums, so rounding loses nothing. For -10
        // against winners of 3 and 6, the first share is round(-10 * 3 / 9) = -3 and the second
        // takes the remaining -7. A sum of 0 would divide by zero, so the rest is given whole.
        const double share = won == 0 ? points : std::round(points * score(win.winner) / won);
        // A win on a kong's extra tile replaces the style's name, but the multiple still comes
        // from the hu-right bits.
        data.selfScoreInfos.push_back({std::string(how) + "(" + (isZiMoGangShangKaiHua ? "杠上开花" : style) +
                                           (hits > 0 ? "·马数" + std::to_string(hits) : "") + ")",
                                       std::to_string(beishu) + "倍", share, from(win.other)});
        points -= share;
        won -= score(win.winner);
    }
}

Coroutine GDTDHGame::beforeSettlement() {
    std::map<int, std::vector<UIZhaMa::Turned>> seats;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        // A copy, because each match is struck off: if 5 is turned twice but listed once as a hit,
        // only the first is marked.
        auto hits = horses_[chair].cbBirdCard;
        for (const int tile : horses_[chair].cbFanBirdCard) {
            const auto hit = std::ranges::find(hits, tile);
            seats[table->ConvertUserChair(chair)].push_back({table->tileName(tile), hit != hits.end()});
            if (hit != hits.end()) {
                hits.erase(hit);
            }
        }
    }
    // Up to four horses use the small overlay, more use the large one.
    const bool few = cbMaCardNum_ <= fewHorses;
    UIZhaMa overlay(table->screen().scriptPanel, few ? fewHorsesRoot : mostHorsesRoot);
    co_await overlay.Play(std::move(seats), few ? 3 : 4);
}

MahjongProfile makeProfile() {
    auto profile = southernProfile(GDTDH_GAME_KIND_ID, "Create_TDH");
    // One class serves tables of four, two and three seats, which is why the code above counts by
    // GAME_PLAYER.
    profile.kinds = {{GDTDH_GAME_KIND_ID, 4}, {GDTDH2REN_GAME_KIND_ID, 2}, {GDTDH3REN_GAME_KIND_ID, 3}};
    profile.room.rules = {{"无鬼", 0x200, 1},   {"白板做鬼", 0x400, 1}, {"翻鬼", 0x10000, 1},
                          {"爆胡马", 0x02, 2},  {"买马", 0x01, 2},      {"2马", 0x04, 3},
                          {"4马", 0x08, 3},     {"6马", 0x10, 3},       {"8马", 0x20, 3},
                          {"可抢杠胡", 0x800},  {"抢杠全包", 0x1000},   {"杠爆全包", 0x2000},
                          {"七对加倍", 0x4000}, {"跟庄", 0x8000}};
    profile.room.captionGap = 9;
    profile.dropButton(ChoiceChi);
    profile.effects[HuEffect].objects = {"UITeXiao_Hu"};
    profile.wildCorner = 1;
    return profile;
}

void buildTable(SceneObject& panel) {
    buildQuitMenu(panel);
    // Hidden until revealGhost shows it; the node names here are the paths used there and in
    // endSequences.
    auto& ghost = hidden(addSprite(panel, "GuiPai", {0, 60, 0}, "panel", 150, 190));
    addLabel(ghost, "Text", {0, 72, 0}, "鬼牌", 26);
    ghost.add("1", {0, -18, 0}).addComponent<MahjongCardSprite>(84, 118);
    UIZhaMa::buildScene(panel, fewHorsesRoot, fewHorses);
    UIZhaMa::buildScene(panel, mostHorsesRoot, mostHorses);
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Made once and never destroyed before the program ends, so the game objects can be given a
    // reference.
    static const auto profile = makeProfile();
    registerMahjong<GDTDHGame>(data, profile, {{.buildTable = buildTable}});
}

}  // namespace tables::GDTDH
