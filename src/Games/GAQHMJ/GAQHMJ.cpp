/*
 * Sets up Gao'an mahjong on the shared mahjong game and turns the end of a round into score lines.
 * BuildGameEndData reads the message in its fixed order, then addWins and addGangs write what each
 * win and kong meant for the player at the bottom. Wins come first, so their lines stand above the
 * kongs. makeProfile holds the settings in which this game departs from the plain profile.
 */
#include "Games/GAQHMJ/GAQHMJ.h"

#include <algorithm>

#include "Common/GameKindDefine.h"
#include "Games/GAQHMJ/GAQHMJHuLogic.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::GAQHMJ {

namespace {

// addGangs unpacks the fields by position, so their order matters there.
struct Gang {
    int uKind = 0;
    int wOperateUser = 0;
    int lBeishu = 0;
};

// Gao'an mahjong (高安清混麻将): no wild tiles and no chi, but names for the colour of a hand.
class GAQHMJGame : public MahjongGame {
  public:
    explicit GAQHMJGame(const MahjongProfile& mahjongProfile)
        : MahjongGame(mahjongProfile, std::make_unique<GAQHMJHuLogic>()) {}

    GameEndData BuildGameEndData(ZOzReader& reader) override;

  private:
    void addWins(GameEndData& data, const std::vector<int>& uHuScore) const;
    void addGangs(GameEndData& data, const std::vector<Gang>& gangs) const;
};

// Reads whose result is dropped still move the reader on. With four players the melds alone are 4
// + 4 * 4 * 5 = 84 bytes.
GameEndData GAQHMJGame::BuildGameEndData(ZOzReader& reader) {
    constexpr int meldBytes = 5;
    const int players = table->GAME_PLAYER;
    auto data = readGameEnd(reader, players, profile);
    reader.ints(players);                            // kong scores
    reader.skip(players + players * 4 * meldBytes);  // melds
    reader.ints(players);                            // totals
    reader.readByte();                               // the number of kongs; an empty one has no kind
    std::vector<Gang> gangs;
    // All slots are sent, four for each player, however many kongs there were. Empty ones are kept
    // here and passed over in addGangs.
    for (int slot = 0; slot < players * 4; ++slot) {
        Gang gang;
        gang.uKind = reader.readByte();
        gang.wOperateUser = reader.chair(players);
        reader.readUShort();  // whose tile it was: all three pay
        gang.lBeishu = reader.readByte();
        reader.ints(players);
        gangs.push_back(gang);
    }
    const auto uHuScore = reader.ints(players);
    addWins(data, uHuScore);
    addGangs(data, gangs);
    return data;
}

void GAQHMJGame::addWins(GameEndData& data, const std::vector<int>& uHuScore) const {
    auto wins = ownWins(data);
    // The winner with the highest score comes first. Equal scores keep the order that ownWins gave
    // them.
    std::ranges::stable_sort(wins, std::greater(),
                             [&](const OwnWin& win) { return data.seats[win.winner].lGameScore; });
    for (const auto& win : wins) {
        const auto& seat = data.seats[win.winner];
        const auto how = win.named("自摸", "被点炮", "被自摸", "点炮");
        const auto name = getHuData(seat.cbHuRight1, seat.cbHuRight2);
        const std::string zhuang = table->gameStart->wbankerUser == win.winner ? ".庄家" : "";
        // A win by own draw is paid by three, so a score of 12 counts as 4 from each. Otherwise
        // one player pays it all.
        const double each = uHuScore[win.winner] / (win.zimo ? 3.0 : 1.0);
        data.selfScoreInfos.push_back({name.empty() ? how : how + "(" + name + zhuang + ")", "",
                                       win.points(each), direction(win.other)});
    }
}

void GAQHMJGame::addGangs(GameEndData& data, const std::vector<Gang>& gangs) const {
    constexpr std::array names{"", "直杠", "补杠", "暗杠"};
    for (const auto& [kind, maker, lBeishu] : gangs) {
        // The range check also guards names, which has entries for 0 to 3 only.
        if (kind < 1 || kind > 3 || lBeishu == 0 || !table->isSeat(maker)) {
            continue;
        }
        const std::string name = names[kind];
        if (maker == table->bottomChair()) {
            // A kong with an lBeishu of 2 brings its maker 6, as all three others pay, and costs
            // the player at the bottom 2 if somebody else made it.
            data.selfScoreInfos.push_back({name, "", lBeishu * 3.0, "三家"});
        } else {
            data.selfScoreInfos.push_back({"被" + name, "", -1.0 * lBeishu, direction(maker)});
        }
    }
}

// Starts from the plain profile and changes only what differs, so a setting not named here keeps
// the shared value.
MahjongProfile makeProfile() {
    auto profile = plainProfile(GAQHMJ_GAME_KIND_ID, "Create_GAQHMJ");
    // As the server has it.
    profile.room.cardsWithoutRounds = 2;
    profile.noDealerBit = 0x40;
    profile.resultRounds = 32;
    profile.chiSteps = {-2, -1, 0};
    profile.recordChairBytes = false;

    // As the player sees it.
    profile.readyCaption = "开始游戏";
    profile.shortensScores = true;
    profile.returnsToRanks = true;
    profile.scoreUnit = "";
    profile.shortensSums = false;
    profile.fontMarksWinners = true;
    profile.buttonPlaces = ClaimRules::closeButtonPlaces();
    profile.groupsGangScores = true;
    profile.dropButton(ChoiceChi);
    profile.recordLevelRoom = "LevelRoom";
    profile.recordOpening = 5;
    profile.recordSort = 1.2;
    profile.recordOpenHand = 0.1;
    profile.recordClaimsPass = true;
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Static, so it is built once, at the first call, and lives on for games that are made later.
    static const auto profile = makeProfile();
    registerMahjong<GAQHMJGame>(data, profile);
}

}  // namespace tables::GAQHMJ
