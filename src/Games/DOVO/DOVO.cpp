/*
 * Sets up this mahjong table and turns the server's end of a round into result lines.
 * BuildGameEndData() reads the message strictly in order and gathers in a Styles how the round was
 * won. addLines() then writes that, together with the winners' hand types from huType(), as seen
 * from the own seat. The lines carry a multiple and the sign of the result, not an amount.
 * registerGame() hands the profile and the game class over for registration.
 */
#include "Games/DOVO/DOVO.h"

#include <algorithm>
#include <functional>

#include "Common/GameKindDefine.h"
#include "Games/DOVO/DEZADOHuLogic.h"
#include "Games/Mahjong/registerMahjong.h"
#include "Games/Table/QuitMenu.h"

namespace tables::DOVO {

namespace {

using Name = std::pair<const char*, int>;

// By the bits of the hu rights.
constexpr Name huNames[]{{"平胡", 1},      {"清一色", 2},   {"碰碰胡", 2}, {"七小对", 2},
                         {"清碰", 6},      {"清小七对", 7}, {"大七对", 8}, {"清七大对", 12},
                         {"双七大对", 16}, {"三七大对", 24}};

// Guigang mahjong (贵港麻将): its settlement tells how a hand was won, in lines without points.
class DOVOGame : public MahjongGame {
  public:
    explicit DOVOGame(const MahjongProfile& mahjongProfile)
        : MahjongGame(mahjongProfile, std::make_unique<DEZADOHuLogic>()) {}

    GameEndData BuildGameEndData(ZOzReader& reader) override;

  private:
    // Filled while the message is read. Later findings overwrite the style, so the order of the
    // steps in BuildGameEndData() decides what is shown.
    struct Styles {
        Name style;
        std::vector<Name> second;    // of a win on a discard
        int liable = INVALID_CHAIR;  // who pays alone
    };

    void addLines(GameEndData& data, const Styles& styles) const;
};

// A higher bit replaces a lower one, so bits 0 and 2 together give 碰碰胡. With no bit set the type
// stays 平胡.
Name huType(const GameEndData::Seat& seat) {
    Name type = huNames[0];
    for (std::size_t bit = 0; bit < std::size(huNames); ++bit) {
        type = seat.cbHuRight1 >> bit & 1 ? huNames[bit] : type;
    }
    return type;
}

GameEndData DOVOGame::BuildGameEndData(ZOzReader& reader) {
    constexpr int gangItems = 4;
    constexpr int gangBytes = 7;
    const int players = table->GAME_PLAYER;
    auto data = readGameEndHead(reader);
    // Numbers that nobody needs are read all the same, or the fields behind them would be taken
    // from the wrong place.
    reader.ints(players);  // kong scores
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readInt();
    }
    reader.ints(players);  // totals

    struct Mark {
        int effect;
        bool onDiscard;
        Name style;
    };
    constexpr Mark marks[]{{HaiDiLaoYueEffect, false, {"海底捞月\t\t", 4}},
                           {QiangGangHuEffect, true, {"抢杠胡\t\t", 2}},
                           {HaiDiPaoEffect, true, {"海底炮\t\t", 2}},
                           {GangShangPaoEffect, true, {"杠上炮\t\t", 2}},
                           {GangShangHuaEffect, false, {"杠上花\t\t", 4}}};
    // If no seat gave the winning tile, the win counts as self-drawn.
    const bool zimo = !table->isSeat(data.wPointGunUser);
    const auto winners = winnersOf(data);
    Styles styles{zimo ? Name{"自摸\t\t", 2} : Name{"点炮\t\t", 3}, {}};
    std::vector<int> effects{zimo ? ZiMoEffect : HuEffect};
    for (const auto& [effect, onDiscard, style] : marks) {
        // The byte is read before the second test, so a mark that does not fit this kind of win
        // still uses up its byte.
        if (reader.readByte() != 1 || onDiscard == zimo) {
            continue;
        }
        // On a discard each mark that is set adds its effect, but only the last one keeps its
        // line.
        if (onDiscard) {
            styles.second = {style};
        } else if (effects.size() == 1) {
            // A single effect means that no mark has matched yet. A self-drawn win thus takes the
            // first match in the table: 海底捞月 goes before 杠上花.
            styles.style = style;
        }
        if (onDiscard || effects.size() == 1) {
            effects.push_back(effect);
        }
    }
    // Comes after the marks because it replaces whatever style they chose.
    if (const int giver = reader.chairByte(players); table->isSeat(giver)) {
        styles.style = {"杠上开花包杠", 2};
        styles.liable = giver;
    }
    // With four players this passes over 1 + 4 + 4 * 4 * 7 = 117 bytes.
    reader.skip(static_cast<std::size_t>(1 + players + players * gangItems * gangBytes));
    // Stands last, since several winners on one discard override the style set above.
    if (winners.size() > 1) {
        styles.style = {winners.size() == 2 ? "一炮双响\t\t" : "一炮多响\t\t", 3};
    }
    for (const int winner : winners) {
        data.seats[winner].effects = effects;
    }
    if (winners.empty()) {
        data.selfScoreInfos.push_back({"流局", "0倍", 0, "无", ""});
    } else if (table->isSeat(table->ownChair())) {
        addLines(data, styles);
    }
    return data;
}

void DOVOGame::addLines(GameEndData& data, const Styles& styles) const {
    const auto wins = ownWins(data, {styles.liable});
    // A seat whose score did not change gets no lines.
    if (data.seats[table->bottomChair()].lGameScore == 0 || wins.empty()) {
        return;
    }
    const bool won = wins.front().won();
    const auto add = [&](const Name& name, const std::string& from) {
        data.selfScoreInfos.push_back(
            {name.first, std::to_string(name.second) + "倍", won ? 1.0 : -1.0, from, ""});
    };
    // Winners of the same kind share a line, which comes first.
    std::vector<std::pair<Name, std::vector<int>>> types;
    for (const auto& win : wins) {
        const auto type = huType(data.seats[win.winner]);
        // Names compare their text by address, not by letters. That works here because each type
        // is a copy of an entry in huNames.
        const auto known =
            std::ranges::find_if(types, [&](const auto& entry) { return entry.first == type; });
        if (known == types.end()) {
            types.push_back({type, {win.winner}});
        } else {
            known->second.push_back(win.winner);
        }
    }
    // Winners with 平胡, 清一色 and 清一色 give 清一色 first with two chairs. Groups of equal size keep the
    // order in which they were found.
    std::ranges::stable_sort(types, std::greater(), [](const auto& entry) { return entry.second.size(); });

    // A winner sees where the other side of his win sits, a loser sees the seats of all winners.
    const auto everyone = won ? direction(wins.front().other) : seatsText(winnersOf(data));
    for (const auto& second : styles.second) {
        add(second, everyone);
    }
    add(styles.style, everyone);
    for (const auto& [type, chairs] : types) {
        // With a single win the type needs no seats of its own and repeats the text of the style
        // line.
        add(type, wins.size() == 1 ? everyone : seatsText(chairs));
    }
}

MahjongProfile makeProfile() {
    auto profile = southernProfile(ZERU_GAME_KIND_ID, "Create_DOVO");
    profile.title = "广西贵港麻将";
    profile.codes = {.claims = {{0x10, WIK_BU_GANG}}, .discardGang = 0x10};
    profile.effects.merge(RoundStyle::specialWins());
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Built on the first call and kept for the rest of the run.
    static const auto profile = makeProfile();
    registerMahjong<DOVOGame>(data, profile,
                              {{.buildTable = [](SceneObject& panel) { buildQuitMenu(panel); }}});
}

}  // namespace tables::DOVO
