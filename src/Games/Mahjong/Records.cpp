/*
 * Reads melds, kong records and round ends from a byte stream into plain structs, and works out
 * the tiles that a meld shows. The readers rely on the order of the stream: they consume blocks of
 * fixed size, empty places included, so whatever is read next starts at the right byte. The sizes
 * come from the profile and the arguments, not from the stream.
 */
#include "Games/Mahjong/Records.h"

#include "Games/Mahjong/Tile.h"

namespace tables {

int readHuRight(ZOzReader& reader, int bytes) {
    constexpr int noWin = 255;
    const int right = bytes == 1 ? reader.readByte() : reader.readInt();
    return right == noWin ? 0 : right;
}

// Another player's concealed kong may keep its tile to itself.
std::vector<WeaveItem> readMelds(ZOzReader& reader, int seats, const MahjongProfile& profile) {
    std::vector<WeaveItem> melds;
    // Every place is read in full before it is judged; leaving an empty one early would shift all
    // that follows.
    for (int place = 0; place < profile.meldPlaces; ++place) {
        WeaveItem item;
        item.cbWeaveKind = profile.codes.meldOf(profile.codes.read(reader));
        item.cbCenterCard = reader.tile(profile.MAX_INDEX());
        item.cbPublicCard = reader.tile(profile.MAX_INDEX());
        item.wProvideUser = reader.chair(seats);
        reader.skip(static_cast<std::size_t>(profile.meldPadding));
        if (item.cbCenterCard || item.cbWeaveKind == WIK_AN_GANG) {
            melds.push_back(item);
        }
    }
    return melds;
}

std::vector<GangRecord> readGangRecords(ZOzReader& reader, int players, int ownChair) {
    constexpr int most = 16;
    std::vector<GangRecord> records;
    for (int chair = 0; chair < players; ++chair) {
        reader.readByte();  // their number
        // A chair takes 1 + 16 * 3 = 49 bytes, which are read for the other chairs too. Places
        // with a fanNum of 0 are dropped.
        for (int place = 0; place < most; ++place) {
            GangRecord record;
            record.gangType = reader.readByte();
            record.jiaXianshi = reader.readByte();
            record.fanNum = reader.readByte();
            if (chair == ownChair && record.fanNum != 0) {
                records.push_back(record);
            }
        }
    }
    return records;
}

GameEndData readGameEnd(ZOzReader& reader, int seats, const MahjongProfile& profile, int rightBytes) {
    GameEndData data;
    data.seats.resize(seats);
    reader.skip(seats);  // the hands' sizes; their empty places say the same
    for (auto& seat : data.seats) {
        seat.cbCardData = reader.tiles(profile.handSlots, profile.MAX_INDEX());
    }
    for (auto& seat : data.seats) {
        seat.cbHuRight1 = readHuRight(reader, rightBytes);
    }
    // The stream holds the first part for all seats, then the second, so hasHu can be settled only
    // in this loop.
    for (auto& seat : data.seats) {
        seat.cbHuRight2 = readHuRight(reader, rightBytes);
        seat.hasHu = seat.cbHuRight1 != 0 || seat.cbHuRight2 != 0;
    }
    data.wPointGunUser = reader.chair(seats);
    data.cbChiHuCard = reader.tile(profile.MAX_INDEX());
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readInt();
    }
    return data;
}

std::vector<int> meldTiles(int kind, int tile, const std::array<int, 3>& chiSteps) {
    if (!(kind & WIK_MASK_CHI)) {
        return std::vector<int>(kind & WIK_MASK_GANG ? 4 : 3, tile);
    }
    const int first = kind & WIK_RIGHT ? chiSteps[2] : kind & WIK_CENTER ? chiSteps[1] : chiSteps[0];
    const auto at = [tile](int step) {
        // The + 4 keeps the remainder from going negative: East (28) with step -2 gives 28 + 2 =
        // 30, and the chi runs 30, 31, 28.
        return Tile::isWind(tile) ? Tile::East + (tile - Tile::East + step + 4) % 4 : tile + step;
    };
    return {at(first), at(first + 1), at(first + 2)};
}

}  // namespace tables
