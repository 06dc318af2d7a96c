/*
 * Reads and writes the binary header and the room block of a recorded round. Each writer mirrors
 * its reader field by field, so a change of order or width in one has to be made in the other.
 * Reading moves the reader on, and ReadRecordHeader leaves it at the first item behind the header.
 * Chairs, scores and the room's user number are bounded as they are read, so later code needn't
 * expect arbitrary values there.
 */
#include "Shell/PlayRecord.h"

#include <algorithm>

namespace tables {

namespace {

// Reading and writing an account name both pass this length and have to agree on it.
constexpr int accountUnits = 32;
constexpr int mostSeats = 4;
// A 64-bit integer ends near 9.2 * 10^18, so thousands of scores at this bound still add up
// without overflow.
constexpr std::int64_t mostScore = 1'000'000'000'000'000;  // leaves room to add to it

PR_UserInfo readUserInfo(ZOzReader& reader) {
    PR_UserInfo user;
    user.cbGender = reader.readByte();
    user.szAccounts = reader.readGString(accountUnits);
    user.wChairID = reader.chair(mostSeats);
    user.wFaceID = reader.readUShort();
    user.dwUserID = reader.readUInt();
    user.llUserScore = std::clamp(reader.readLong(), -mostScore, mostScore);
    return user;
}

}  // namespace

PR_DataHead ReadPR_DataHead(ZOzReader& reader) {
    PR_DataHead head;
    head.wIdentifier = reader.readUShort();
    head.wDataSize = reader.readUShort();
    head.dwTime = reader.readUInt();
    return head;
}

std::optional<RecordHeader> ReadRecordHeader(ZOzReader& reader) {
    RecordHeader header;
    header.version.wFrameVer = reader.readUShort();
    header.version.wGameVer = reader.readUShort();
    // The head's values aren't used; reading them moves the reader on to the base info.
    ReadPR_DataHead(reader);

    auto& info = header.baseInfo;
    info.cbRoomType = reader.readByte();
    info.wKindID = reader.readUShort();
    info.wServerID = reader.readUShort();
    info.wServerType = reader.readUShort();
    info.wTableID = reader.readUShort();
    info.wChairCount = reader.readUShort();
    info.lSeatFee = reader.readInt();
    info.lCellScore = reader.readInt();
    // The count comes from the file. In a file that is cut short, the overrun test ends the loop
    // instead of adding empty users up to that count.
    for (int left = reader.readUShort(); left > 0 && !reader.overrun(); --left) {
        info.users.push_back(readUserInfo(reader));
    }
    // One test at the end covers the reads above, including a last user that was read only in
    // part.
    return reader.overrun() ? std::nullopt : std::optional(header);
}

RoomData ReadPR_OpenRoomInfo(ZOzReader& reader) {
    RoomData room;
    room.wPlayCount = reader.readUShort();
    room.wTotalPlayNum = reader.readUShort();
    const int users = reader.readUShort();
    // A number outside 2 to 4 becomes 4: 3 stays 3, while 0 or 7 gives 4.
    room.wUserNum = users >= 2 && users <= mostSeats ? users : mostSeats;
    room.wRoomCardNum = reader.readUShort();
    room.nOwnerID = reader.readUInt();
    // Read only so that the fields behind it are found in their places.
    reader.readUInt();  // nOpenRoomID
    room.dwGameSet = reader.readUInt();
    room.dwRoomSet = reader.readUInt();
    room.password = reader.readUInt();
    room.lStartScore = reader.readInt();
    return room;
}

void WritePR_DataHead(ZOzWriter& writer, const PR_DataHead& head) {
    writer.writeUShort(head.wIdentifier);
    writer.writeUShort(head.wDataSize);
    writer.writeUInt(head.dwTime);
}

void WriteRecordHeader(ZOzWriter& writer, const RecordHeader& header) {
    const auto& info = header.baseInfo;
    // The base info is written to a buffer of its own first, because its size has to stand in the
    // head before it.
    ZOzWriter base;
    base.writeByte(info.cbRoomType);
    base.writeUShort(info.wKindID);
    base.writeUShort(info.wServerID);
    base.writeUShort(info.wServerType);
    base.writeUShort(info.wTableID);
    base.writeUShort(info.wChairCount);
    base.writeInt(info.lSeatFee);
    base.writeInt(info.lCellScore);
    base.writeUShort(static_cast<int>(info.users.size()));
    for (const auto& user : info.users) {
        base.writeByte(user.cbGender);
        base.writeGString(user.szAccounts, accountUnits);
        base.writeUShort(user.wChairID);
        base.writeUShort(user.wFaceID);
        base.writeUInt(user.dwUserID);
        base.writeLong(user.llUserScore);
    }

    writer.writeUShort(header.version.wFrameVer);
    writer.writeUShort(header.version.wGameVer);
    // The size counts the base info without the head itself. Identifier and time are 0, which
    // ReadRecordHeader doesn't look at.
    WritePR_DataHead(writer, {0, static_cast<int>(base.bytes().size()), 0});
    writer.writeBytes(base.bytes());
}

void WritePR_OpenRoomInfo(ZOzWriter& writer, const RoomData& room) {
    writer.writeUShort(room.wPlayCount);
    writer.writeUShort(room.wTotalPlayNum);
    writer.writeUShort(room.wUserNum);
    writer.writeUShort(room.wRoomCardNum);
    writer.writeUInt(room.nOwnerID);
    // Fills the place that ReadPR_OpenRoomInfo skips. RoomType and GameKind aren't part of this
    // block and don't survive a round trip.
    writer.writeUInt(0);  // nOpenRoomID
    writer.writeUInt(room.dwGameSet);
    writer.writeUInt(room.dwRoomSet);
    writer.writeUInt(room.password);
    writer.writeInt(room.lStartScore);
}

}  // namespace tables
