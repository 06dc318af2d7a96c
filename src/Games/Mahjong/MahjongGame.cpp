/*
 * Reads the start, restore and end records of a mahjong round into plain structures, and words the
 * results for the score lines. The reader moves only forward, so the order of the reads is the
 * record's layout, and a field that is not wanted must still be skipped. Sizes and optional fields
 * come from the profile, the number of seats from the table. The restore is split into steps that
 * a game can override, and they share the one scene being filled.
 */
#include "Games/Mahjong/MahjongGame.h"

#include "Games/Mahjong/DODALogic.h"

namespace tables {

DODALogic* MahjongPart::live() const {
    // Gives null also while table has not been set yet, so callers must test the result.
    return dynamic_cast<DODALogic*>(table);
}

std::string MahjongGame::direction(int chair) const {
    return table->isSeat(chair) ? table->GetDirectionText(table->bottomChair(), chair) : "三家";
}

std::string MahjongGame::seatsText(const std::vector<int>& chairs) const {
    std::string text;
    for (const int chair : chairs) {
        text += (text.empty() ? "" : "、") + direction(chair);
    }
    // Three chairs are all the others at a table of four, so the joined text is dropped for the
    // one word; no chairs give an empty text.
    return chairs.size() == 3 ? "三家" : text;
}

std::vector<OwnWin> MahjongGame::ownWins(const GameEndData& data, const std::set<int>& liable) const {
    // The namespace is needed here, since the method's own name hides the free function.
    return tables::ownWins(table->bottomChair(), winnersOf(data), data.wPointGunUser, liable);
}

std::vector<int> MahjongGame::winnersOf(const GameEndData& data) {
    std::vector<int> winners;
    for (std::size_t chair = 0; chair < data.seats.size(); ++chair) {
        if (data.seats[chair].hasHu) {
            winners.push_back(static_cast<int>(chair));
        }
    }
    return winners;
}

std::string MahjongGame::BackHuData(const std::string& how, int rights,
                                    const std::vector<std::pair<int, const char*>>& names) {
    std::string text;
    for (const auto& [right, name] : names) {
        if (rights & right) {
            // The first name found opens the bracket and later ones get a dot: rights 5 with names
            // for 1, 2 and 4 gives how(first·third). No match leaves how without brackets.
            text += (text.empty() ? "(" : "·") + std::string(name);
        }
    }
    return text.empty() ? how : how + text + ")";
}

GameEndData MahjongGame::readGameEndHead(ZOzReader& reader, int rightBytes) const {
    const int players = table->GAME_PLAYER;
    GameEndData data;
    data.seats.resize(players);
    reader.skip(players);  // the hands' sizes; their empty places say the same
    // The record groups its fields by kind, all hands, then all rights, then all melds, so these
    // loops can't be merged into one over the seats.
    for (auto& seat : data.seats) {
        seat.cbCardData = reader.tiles(profile.handSlots, profile.MAX_INDEX());
    }
    for (auto& seat : data.seats) {
        seat.cbHuRight1 = readHuRight(reader, rightBytes);
        seat.hasHu = seat.cbHuRight1 != 0;
    }
    data.wPointGunUser = reader.chair(players);
    data.cbChiHuCard = reader.tile(profile.MAX_INDEX());
    reader.skip(players);  // the melds' numbers
    for (auto& seat : data.seats) {
        seat.WeaveItemArray = readMelds(reader, players, profile);
    }
    return data;
}

// The order of chairs must be that of the hands in the record, because each pass reads the next
// hand and files it under the chair given.
GameStart MahjongGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    const bool record = table->isRecordMode();
    const int players = table->GAME_PLAYER;
    const auto readChair = [&] {
        return record && profile.recordChairBytes ? reader.chairByte(players) : reader.chair(players);
    };
    GameStart start;
    start.dice_1 = reader.count(6);
    start.dice_2 = reader.count(6);
    start.wbankerUser = readChair();
    start.wCurrentUser = readChair();
    // A replayed start has no claim field, so nothing may be read for it there; a read would shift
    // the tile and the hands behind it.
    start.cbUserAction = record ? WIK_NULL : profile.codes.read(reader);
    start.cbMagicIndex = profile.startTile ? reader.tile(profile.MAX_INDEX()) : 0;
    for (const int chair : chairs) {
        start.cbCardDatas[chair] = Slots<int>(reader.tiles(profile.handSlots, profile.MAX_INDEX()));
    }
    reader.readByte();  // the server's wall count; the table counts for itself
    start.cbOutCardTime = reader.readByte();
    start.cbOperateTime = reader.readByte();
    reader.skip(record ? static_cast<std::size_t>(profile.recordStartPadding) : 0);
    return start;
}

void MahjongGame::readSceneTurn(ZOzReader& reader, GameSceneInfo& scene) {
    const int players = table->GAME_PLAYER;
    scene.wBankerUser = reader.chair(players);
    scene.wCurrentUser = reader.chair(players);
    scene.cbMagicIndex = profile.sceneTile ? reader.tile(profile.MAX_INDEX()) : 0;
    scene.cbLeftCardCount = reader.count(profile.totalCard);
    // Reads one flag for each entry of scene.seats, so the caller must have sized it to the number
    // of players, as readGameScene does.
    for (auto& seat : scene.seats) {
        seat.trustee = reader.readBoolean();
    }
}

void MahjongGame::readSceneDiscards(ZOzReader& reader, GameSceneInfo& scene) {
    const int highest = profile.MAX_INDEX();
    scene.wOutCardUser = reader.chair(table->GAME_PLAYER);
    scene.cbOutCardData = reader.tile(highest);
    for (auto& seat : scene.seats) {
        // All the counts stand before the first tile, so each is kept for now as the size of its
        // seat's vector.
        seat.discards.resize(reader.count(profile.sceneDiscards));
    }
    for (auto& seat : scene.seats) {
        const auto laid = seat.discards.size();
        // The whole block of places is read however few are used: with 60 places and a count of
        // 12, 60 are consumed and the first 12 stay. Reading only 12 would put the next seat's
        // block out of step.
        seat.discards = reader.tiles(profile.sceneDiscards, highest);
        seat.discards.resize(laid);
    }
}

GameSceneInfo MahjongGame::readGameScene(ZOzReader& reader) {
    const int highest = profile.MAX_INDEX();
    const int players = table->GAME_PLAYER;
    GameSceneInfo scene;
    scene.seats.resize(players);
    readSceneTurn(reader, scene);
    readSceneDiscards(reader, scene);
    reader.readByte();  // the hand's size; its empty places say the same
    scene.cbCardData = reader.tiles(profile.handSlots, highest);
    scene.cbSendCardData = reader.tile(highest);
    reader.skip(players);  // the melds' numbers
    for (auto& seat : scene.seats) {
        seat.melds = readMelds(reader, players, profile);
    }
    reader.skip(profile.sceneTingBytes);
    // By default this reads nothing and gives an empty list; an override must consume exactly the
    // bytes of its wild tiles, or the times and scores behind them shift.
    scene.MagicIndex = readMagicIndex(reader);
    scene.cbOutCardTime = reader.readByte();
    scene.cbOperateTime = reader.readByte();

    reader.skip(2 * players);  // wins so far
    for (int chair = 0; chair < players; ++chair) {
        const auto* user = GlobalDataManager::getInstance().getUserByChair(chair);
        // The end is tested anew for each chair. Where the record has run out, the score comes
        // from the known user, 0 if it is unset; otherwise the profile decides between 64 and 32
        // bits.
        scene.seats[chair].score = reader.atEnd() && user    ? user->lScore.value_or(0)
                                   : profile.wideSceneScores ? reader.readLong()
                                                             : reader.readInt();
    }
    for (auto& seat : scene.seats) {
        seat.operateTypes = profile.codes.read(reader);
    }
    return scene;
}

}  // namespace tables
