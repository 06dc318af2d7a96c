/*
 * Builds Changchun mahjong on BaoGame. CCMJGame adds the CCMJSets part, reads its data behind the
 * base's from the same reader, handles the claim WIK_QIANG_PENG and turns the end record into
 * score lines. makeProfile settles codes, buttons and effects, and registerGame hands it over
 * together with the class and the scene. The enum, the entries and their reader serve the end of
 * the round.
 */
#include "Games/CCMJ/CCMJ.h"

#include <algorithm>
#include <array>

#include "Common/GameKindDefine.h"
#include "Games/Bao/BaoGame.h"
#include "Games/CCMJ/CCMJHuLogic.h"
#include "Games/CCMJ/CCMJSets.h"
#include "Games/Mahjong/Tile.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::CCMJ {

namespace {

// Bits that can be set together in a seat's cbHuRight1. addLines takes HAVEZIMO and POINT for the
// way of winning and looks the others up by name.
enum HuRight : int {
    HAVEZIMO = 0x01,
    HAVEPINGHU = 0x02,
    HAVEXQDHu_1 = 0x04,
    DUIBAO = 0x08,
    MOBAO = 0x10,
    DUIDUIHU = 0x20,
    DANZA = 0x40,
    BIANHU = 0x80,
    JIAHU = 0x100,
    ZHANLI = 0x200,
    POINT = 0x400,
    ZHUANGHU = 0x800,
};

// The first bit in the table's order decides, so a GangType of 0x0A is 明蛋 and not 暗蛋. A type with
// none of the bits gets an empty name.
std::string GetAnDanOrMingDan(int GangType) {
    constexpr std::pair<int, const char*> names[]{
        {0x08, "明蛋"}, {0x04, "明大蛋"}, {0x02, "暗蛋"}, {0x01, "暗大蛋"}};
    const auto named =
        std::ranges::find_if(names, [GangType](const auto& name) { return (GangType & name.first) != 0; });
    return named == std::end(names) ? "" : named->second;
}

// Kongs and laid sets at the round's end: whose points they are, or all three others'.
struct Entry {
    int wChairID = 0;
    int GangType = 0;
    int GangFen = 0;
    int times = 0;  // of sets
};

// The record is laid out by columns: the chairs of all entries, then their types, then the amounts
// and, if counted, the times. That is why the loops can't be merged into one.
std::vector<Entry> readEntries(ZOzReader& reader, int players, std::size_t number, bool counted) {
    std::vector<Entry> entries(number);
    for (auto& entry : entries) {
        entry.wChairID = reader.chair(players);
    }
    for (auto& entry : entries) {
        entry.GangType = reader.readByte();
    }
    for (auto& entry : entries) {
        entry.GangFen = reader.readInt();
    }
    for (auto& entry : entries) {
        entry.times = counted ? reader.readByte() : 0;
    }
    return entries;
}

// Changchun mahjong (长春麻将).
class CCMJGame : public BaoGame {
  public:
    explicit CCMJGame(const MahjongProfile& mahjongProfile)
        : BaoGame(mahjongProfile, std::make_unique<CCMJHuLogic>(),
                  {.ting = {.SUB_C_TingPai = 13, .asksOnce = false, .playsDrawn = true},
                   .bao = {.SUB_S_BAOPAI = 118, .recordItem = 217}}) {}

    std::vector<std::unique_ptr<TablePart>> makeParts() override;
    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs) override;
    GameSceneInfo readGameScene(ZOzReader& reader) override;

    bool takesChoice(int choice, int tile, int type) override;
    void onMeld(const OperateResultInfo& result) override;

  protected:
    void addLines(ZOzReader& reader, GameEndData& data, const std::vector<double>& points) override;

  private:
    DetailScoreInfo line(const std::string& name, double points, const std::string& directionText) const;
};

std::vector<std::unique_ptr<TablePart>> CCMJGame::makeParts() {
    auto parts = BaoGame::makeParts();
    parts.insert(parts.begin(), std::make_unique<CCMJSets>());
    return parts;
}

GameStart CCMJGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    auto start = BaoGame::readGameStart(reader, chairs);
    // Only a live game reads on here; in a recording the reader stays where the base has stopped.
    if (live()) {
        table->part<CCMJSets>()->onQiShouGangInfo(reader);
    }
    return start;
}

GameSceneInfo CCMJGame::readGameScene(ZOzReader& reader) {
    // The base has to read first, since the sets lie behind its declared bytes.
    auto scene = BaoGame::readGameScene(reader);
    table->part<CCMJSets>()->readScene(reader);
    return scene;
}

// A plain peng goes before.
bool CCMJGame::takesChoice(int choice, int, int) {
    const auto offer = live()->Operater;
    // Both bits are masked but only WIK_QIANG_PENG may be set, so an offer that has WIK_PENG as
    // well is not answered here. False leaves the choice to the usual handling.
    const bool answers = choice == ChoicePeng && offer &&
                         (offer->cbActionMask & (WIK_PENG | WIK_QIANG_PENG)) == WIK_QIANG_PENG;
    if (answers) {
        live()->endOffer();
        live()->sendOperateCard(WIK_QIANG_PENG, offer->cbActionCard);
    }
    return answers;
}

void CCMJGame::onMeld(const OperateResultInfo& result) {
    const auto& [chair, provider, claim, tile] = result;
    if (claim & WIK_MASK_GANG) {
        // The ones at 10 and 19 and the dragons count as big, which together with concealed or
        // open chooses among four effects. Recordings show the plain one for them all.
        const bool big = tile == 10 || tile == 19 || Tile::isDragon(tile);
        const bool concealed = claim & WIK_AN_GANG;
        const int effect = table->isRecordMode() ? PlainGangEffect
                           : concealed           ? (big ? AnDaDanEffect : AnDanEffect)
                                                 : (big ? MingDaDanEffect : MingDanEffect);
        table->screen().ShowUIAnim(effect, table->ConvertUserChair(chair), chair);
    }
    // When a known hand provides the tile for someone else's claim, its arrows no longer apply,
    // and in a live game the own turn ends as well. A player who is his own provider changes
    // nothing.
    if (claim & WIK_QIANG_PENG && provider != chair && table->knowsHand(provider)) {
        table->screen().HideTingHuArrows();
        if (live()) {
            live()->endOwnTurn();
        }
    }
}

DetailScoreInfo CCMJGame::line(const std::string& name, double points,
                               const std::string& directionText) const {
    // The text drops a fraction while the amount keeps it: 2.5 is shown as 2倍.
    return {name, "", points, directionText, std::to_string(static_cast<std::int64_t>(points)) + "倍"};
}

void CCMJGame::addLines(ZOzReader& reader, GameEndData& data, const std::vector<double>& points) {
    const std::vector<std::pair<int, const char*>> names{
        {HAVEPINGHU, "平胡"}, {HAVEXQDHu_1, "七小对"}, {DUIBAO, "对宝"}, {MOBAO, "摸宝"},  {DUIDUIHU, "飘胡"},
        {DANZA, "单砸"},      {BIANHU, "边胡"},        {JIAHU, "夹胡"},  {ZHANLI, "站立"}, {ZHUANGHU, "庄胡"},
    };
    const int players = table->GAME_PLAYER;
    const int own = table->bottomChair();
    auto& lines = data.selfScoreInfos;

    for (const auto& win : ownWins(data)) {
        const int rights = data.seats[win.winner].cbHuRight1;
        // POINT is asked first, so it prevails if HAVEZIMO is set too.
        const std::string how = rights & POINT ? "放炮" : rights & HAVEZIMO ? "自摸" : "";
        // A shared win shows the winner's points with the sign turned, 12 as -12; otherwise the
        // own points stand. Subtracting from 0 keeps a zero from becoming minus zero.
        lines.push_back(line(win.named("", "被", "被", "") + BackHuData(how, rights, names),
                             win.shared ? 0 - points[win.winner] : points[own], direction(win.other)));
    }

    constexpr int mostGangs = 20;
    constexpr int mostSets = 16;
    for (int chair = 0; chair < players; ++chair) {
        const int GangCnt = reader.count(mostGangs);
        // Each chair has 20 slots in the record however many are filled. They are read for the
        // others too, or the next chair's block would start at the wrong place; resize then keeps
        // the filled ones of the own player and drops the rest.
        auto entries = readEntries(reader, players, mostGangs, false);
        entries.resize(chair == own ? static_cast<std::size_t>(GangCnt) : 0);
        for (const auto& entry : entries) {
            lines.push_back(
                line(GetAnDanOrMingDan(entry.GangType), entry.GangFen, direction(entry.wChairID)));
        }
    }
    for (int chair = 0; chair < players; ++chair) {
        constexpr std::array sets{"幺蛋", "九蛋", "旋风杠", "喜杠"};
        for (const auto& entry : readEntries(reader, players, mostSets, true)) {
            const auto kind = static_cast<std::size_t>(entry.GangType);
            // No number is known yet at this point, so an amount of 0 marks a slot to leave out.
            // GangType is the index of the name: type 2 with 3 times gives 旋风杠(3次).
            if (chair == own && entry.GangFen != 0 && kind < sets.size()) {
                lines.push_back(line(sets.at(kind) + ("(" + std::to_string(entry.times) + "次)"),
                                     entry.GangFen, direction(entry.wChairID)));
            }
        }
        // Unlike for the kongs, the number follows the slots. It isn't needed, but the next chair
        // begins behind it.
        reader.readByte();  // their number
    }
    // Highest amounts come first. Being stable, the sort leaves equal ones in the order they were
    // added: wins, kongs, sets.
    std::ranges::stable_sort(lines, std::greater(), &DetailScoreInfo::fenshu);
}

MahjongProfile makeProfile() {
    auto profile = plainProfile(CCMJ_GAME_KIND_ID, "Create_CCMJ");
    profile.soundSet = AudioDictionaries::local;
    profile.offersMandarin = false;
    profile.musicClip = "";
    BaoGame::extend(profile);
    profile.beforeFirstTurn = 0.5;

    profile.recordStartPadding = 34;
    // Pairs the bits used in messages with the client's claims. Two bytes are needed because 0x100
    // and 0x200 don't fit into one.
    profile.codes = {.bytes = 2,
                     .claims = {{0x08, WIK_QISHOUGANG},
                                {0x10, WIK_QISHOUBUGANG},
                                {0x20, WIK_PENG},
                                {0x40, WIK_AN_GANG},
                                {0x80, WIK_BU_GANG},
                                {0x100, WIK_CHI_HU},
                                {0x200, WIK_QIANG_PENG}},
                     .melds = {{WIK_QIANG_PENG, WIK_PENG}},
                     .answerPadding = 6};
    // The peng button must also answer to WIK_QIANG_PENG, which is how takesChoice gets to see
    // that claim, and the kong button to the two claims for kongs at the start. Other buttons gain
    // nothing.
    for (auto& button : profile.buttons) {
        button.claims |= button.choice == ChoicePeng   ? WIK_QIANG_PENG
                         : button.choice == ChoiceGang ? WIK_QISHOUGANG | WIK_QISHOUBUGANG
                                                       : WIK_NULL;
    }
    profile.gangChoices = 18;

    // The usual kong effect moves to the key that onMeld uses for recordings. Copy first, then
    // erase: reading a key that is gone would create an empty effect.
    profile.effects[PlainGangEffect] = profile.effects[GangEffect];
    profile.effects.erase(GangEffect);
    profile.effects[AnDanEffect] = {{"UITeXiao_AnDan"}, "暗蛋", "gang"};
    profile.effects[AnDaDanEffect] = {{"UITeXiao_AnDaDan"}, "暗大蛋", "gang"};
    profile.effects[MingDanEffect] = {{"UITeXiao_MingDan"}, "明蛋", "gang"};
    profile.effects[MingDaDanEffect] = {{"UITeXiao_MingDaDan"}, "明大蛋", "gang"};
    profile.effects[YaoEffect] = {{"UITeXiao_YaoGang"}, "幺蛋", "gang"};
    profile.effects[JiuEffect] = {{"UITeXiao_JiuDan"}, "九蛋", "gang"};
    profile.effects[XuanFengEffect] = {{"UITeXiao_XuanFengGang"}, "旋风杠", "gang"};
    profile.effects[XiEffect] = {{"UITeXiao_XiGang"}, "喜杠", "gang"};
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Static, because the scene's builder below uses the profile without capturing it, possibly
    // long after this function has returned. It is made once, on the first call.
    static const auto profile = makeProfile();
    registerMahjong<CCMJGame>(data, profile, {{.buildTable = [](SceneObject& panel) {
                                  BaoGame::buildTable(panel, profile);
                                  CCMJSets::buildScene(panel, profile);
                              }}});
}

}  // namespace tables::CCMJ
