/*
 * Reads what the server says when a table is restored and when a round ends, and joins it with
 * what the chickens part has gathered. readGameScene fills that part's restored and options before
 * its onRestored uses them. BuildGameEndData has readEnd parse the message, then needs the part's
 * round to settle who has won and to build the score lines, so the chickens' messages must be
 * handled first. onRoundEnd then adjusts the finished data for a win by several players.
 */
#include "Games/GYZJMJ/GYZJMJGame.h"

#include <algorithm>

#include "Games/GYZJMJ/GYZJMJHuLogic.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/MahjongMessage.h"
#include "Games/Mahjong/MahjongTable.h"

namespace tables::GYZJMJ {

static constexpr int players = 4;

// The gold room's profile is kept by reference and must outlive the game.
GYZJMJGame::GYZJMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile)
    : MahjongGame(mahjongProfile, std::make_unique<GYZJMJHuLogic>()), goldRoom_(goldRoomProfile) {
    messages[SUB_S_GANG_SCORE] = {};  // the beans come with the round's end
}

std::vector<std::unique_ptr<TablePart>> GYZJMJGame::makeParts() {
    auto parts = goldRoomParts(profile, goldRoom_, table->isRecordMode());
    // readGameScene and BuildGameEndData fetch this part and use it without a check, so it must be
    // among the parts.
    parts.push_back(std::make_unique<GYZJMJChickens>(table->screen()));
    return parts;
}

GameSceneInfo GYZJMJGame::readGameScene(ZOzReader& reader) {
    // Six chairs of two bytes: one discarder for each of two tiles, then giver and claimer for
    // each. With the 9 bytes of the options, at least 21 must be left.
    constexpr std::size_t chairBytes = 12;
    auto scene = MahjongGame::readGameScene(reader);
    auto& chickens = *table->part<GYZJMJChickens>();
    // Emptied before the early return, so that nothing of an earlier restore remains.
    auto& restored = chickens.restored = {};
    if (reader.size() - reader.position() < chairBytes + GYZJMJOptions::bytes) {
        return scene;  // an older server says no more
    }
    for (const int tile : {YaoJi, WuGuJi}) {
        if (const int chair = reader.chair(players); chair != INVALID_CHAIR) {
            restored.chongFengJi[tile] = chair;
        }
    }
    for (const int tile : {YaoJi, WuGuJi}) {
        // Both chairs are read before the test, because they take their bytes even when nobody
        // claimed the tile.
        const int provider = reader.chair(players);
        const int cusvider = reader.chair(players);
        if (provider != INVALID_CHAIR) {
            restored.zeRenJi[tile] = {provider, cusvider};
        }
    }
    chickens.options = GYZJMJOptions::read(reader);
    return scene;
}

// The live message and the record have the same fields in another order.
void GYZJMJGame::readEnd(ZOzReader& reader, GameEndData& data, GYZJMJEnd& end) const {
    // The message has room for this many transfers and they are read in full; those worth 0 are
    // passed over when the lines are made.
    constexpr int mostQuanBao = 12;
    const bool record = table->isRecordMode();
    const auto readHands = [&] {
        reader.skip(players);  // their sizes
        for (auto& seat : data.seats) {
            seat.cbCardData = reader.tiles(profile.handSlots, profile.MAX_INDEX());
        }
    };
    const auto readScores = [&] {
        for (auto& seat : data.seats) {
            seat.lGameScore = reader.readLong();
        }
    };
    const auto skipTotals = [&] { reader.skip(8 * players); };

    end.zimoCard = reader.chair(players);
    std::ranges::generate(end.lianZhan, [&reader] { return static_cast<double>(reader.readLong()); });
    // A record has the hands here, the scores after the winning tile and the totals after the
    // melds. The live message has totals and scores here and the hands after the winning tile.
    if (record) {
        readHands();
    } else {
        skipTotals();
        readScores();
    }
    std::ranges::generate(end.cbHuInfo, [&reader] { return readHuRight(reader, 4); });
    end.wPointGunUser = data.wPointGunUser = reader.chair(players);
    end.dou = readGangRecords(reader, players, table->bottomChair());
    data.cbChiHuCard = reader.tile(profile.MAX_INDEX());
    record ? readScores() : readHands();
    reader.skip(players);  // the melds' numbers
    for (auto& seat : data.seats) {
        seat.WeaveItemArray = readMelds(reader, players, profile);
    }
    if (record) {
        skipTotals();
    }
    end.liuJu = reader.readBoolean();
    for (int transfer = 0; transfer < mostQuanBao; ++transfer) {
        const int provider = reader.chair(players);
        const int customer = reader.chair(players);
        end.quanBao.push_back({provider, customer, static_cast<double>(reader.readLong())});
    }
}

GameEndData GYZJMJGame::BuildGameEndData(ZOzReader& reader) {
    GameEndData data;
    GYZJMJEnd end;
    data.seats.resize(players);
    readEnd(reader, data, end);
    auto& chickens = *table->part<GYZJMJChickens>();
    // The part chooses by this what to show before the winners and before the settlement.
    chickens.liuJu = end.liuJu;
    for (int chair = 0; chair < players; ++chair) {
        // The bits alone prove no win, since a player who is merely ready has them too; huKing
        // must say that he won.
        data.seats[chair].hasHu =
            !end.liuJu && end.cbHuInfo[chair] != 0 && chickens.round.huKing[chair] == GYZJMJRound::YiHuPai;
    }
    const auto winners = winnersOf(data);
    for (const int winner : winners) {
        constexpr int none = 0;  // one for all of them, at the discarder
        const int effect = GYZJMJHuInfo(end.cbHuInfo[winner]).effect;
        // A single winner by 0x400 gets the effect of that bit. Two winners get 0 each, and a
        // single one without a special last tile keeps effects as it was.
        if (winners.size() > 1 || effect) {
            data.seats[winner].effects = {winners.size() > 1 ? none : effect};
        }
    }
    // Made from the bottom chair's view, while round still holds the chickens.
    data.selfScoreInfos = GYZJMJScoreLines(table->bottomChair(), chickens.options, chickens.round, end);
    return data;
}

// Of several winners the last one shows the tile.
void GYZJMJGame::onRoundEnd(const std::vector<std::int64_t>&) {
    auto& end = *table->gameEndData;
    const auto winners = winnersOf(end);
    for (const int winner : winners) {
        // If chairs 1 and 3 win, in that order, chair 1 loses its fourteenth card and chair 3
        // keeps it.
        if (winner != winners.back()) {
            end.seats[winner].fourteenthCard = 0;
        }
    }
    // Without a seated discarder nothing is played.
    if (table->isSeat(end.wPointGunUser)) {
        table->screen().PlayDuoHu(end.huCount, table->ConvertUserChair(end.wPointGunUser));
    }
}

}  // namespace tables::GYZJMJ
