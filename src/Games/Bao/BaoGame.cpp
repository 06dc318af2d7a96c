/*
 * Holds what the games with a bao tile share: profile settings, scene, parts and the common
 * stretches of the records. The two static functions work without a game, on a profile or panel
 * alone. The readers take their fields strictly in the record's order and leave off where the
 * derived game goes on, in its own readGameScene or in addLines.
 */
#include "Games/Bao/BaoGame.h"

#include "Games/Mahjong/MahjongTable.h"

namespace tables {

void BaoGame::extend(MahjongProfile& profile) {
    profile.room.rounds = {{4, 4, 0x01}, {8, 8, 0x02}, {16, 16, 0x04}};
    profile.room.captionGap = 9;
    profile.room.lobbySetsCost = true;
    profile.queuesVoices = false;
    profile.scoreUnit = "";
    profile.signsSums = profile.shortensSums = false;
    profile.leavesMatches = true;
    profile.resultSeatBytes = 4;
    profile.wideResults = true;
    profile.bestFirst = true;
    profile.signsResults = false;

    profile.turnHidesHint = true;
    profile.listsRoom = true;
    profile.sceneTile = true;
    profile.sceneTingBytes = 0;
    profile.wideSceneScores = true;

    profile.effects[HuEffect] = {{"UITeXiao_Hu"}, "胡", ""};
    profile.effects[ZiMoEffect].clip = "hu_zimo";
    profile.duoHuEffects.clear();
    profile.floatsGangScores = false;
    profile.dice = RoundStyle::DiceWithDeal;
    profile.beforeSettlement = 0;
    profile.recordItems.pass = 212;
    profile.recordSortsEnd = false;
    DeclaredTing::extend(profile);
}

void BaoGame::buildTable(SceneObject& panel, const MahjongProfile& profile) {
    DeclaredTing::buildScene(panel, profile);
    BaoTile::buildScene(panel);
}

std::vector<std::unique_ptr<TablePart>> BaoGame::makeParts() {
    std::vector<std::unique_ptr<TablePart>> parts;
    parts.push_back(std::make_unique<DeclaredTing>(rules_.ting));
    parts.push_back(std::make_unique<BaoTile>(rules_.bao));
    return parts;
}

GameSceneInfo BaoGame::readGameScene(ZOzReader& reader) {
    constexpr int declared = 2;
    auto scene = MahjongGame::readGameScene(reader);
    auto& restored = table->part<DeclaredTing>()->restored;
    // Chairs from an earlier scene would otherwise still count as declared.
    restored.clear();
    for (int chair = 0; chair < 4; ++chair) {
        // The byte is read before the seat is checked, because the record has four of them even
        // where the table has fewer seats.
        if (reader.readByte() == declared && table->isSeat(chair)) {
            restored.insert(chair);
        }
    }
    return scene;
}

GameEndData BaoGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    auto data = readGameEndHead(reader);
    const auto lGangScore = reader.ints(players);
    std::vector<double> points;
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readLong();
        // The size of points is the index of the current seat, as it grows by one per seat. A
        // score of 10 with 4 from kongs leaves 6.
        points.push_back(static_cast<double>(seat.lGameScore) - lGangScore[points.size()]);
    }
    // Unused, but they must be passed for the next byte to be the flag.
    reader.skip(8 * static_cast<std::size_t>(players));  // totals
    const bool bHuangZhuang = reader.readBoolean();
    // After a drawn round the rest of the record stays unread and the own score gets no lines from
    // here.
    if (!bHuangZhuang) {
        addLines(reader, data, points);
    }
    return data;
}

}  // namespace tables
