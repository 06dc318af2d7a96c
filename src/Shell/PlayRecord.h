#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Slots.h"
#include "Shell/ZOzReader.h"
#include "Shell/ZOzWriter.h"

namespace tables {

// The file of a recorded round: PR_Version, a head, PR_BaseInfo with its users, then items, each behind a
// head.

struct PR_Version {
    int wFrameVer = 0;
    int wGameVer = 0;
};

struct PR_UserInfo {
    int cbGender = 0;
    std::string szAccounts;
    int wChairID = 0;
    int wFaceID = 0;
    std::uint32_t dwUserID = 0;
    std::int64_t llUserScore = 0;
};

struct PR_BaseInfo {
    int cbRoomType = 0;
    int wKindID = 0;
    int wServerID = 0;
    int wServerType = 0;
    int wTableID = 0;
    int wChairCount = 0;
    int lSeatFee = 0;
    int lCellScore = 0;
    std::vector<PR_UserInfo> users;
};

struct PR_DataHead {
    int wIdentifier = 0;
    int wDataSize = 0;
    std::uint32_t dwTime = 0;
};

// The room that the table belongs to; a recorded round brings its own.
struct RoomData {
    int wPlayCount = 0;
    int wTotalPlayNum = 0;
    int wUserNum = 4;
    int wRoomCardNum = 0;
    std::uint32_t nOwnerID = 0;
    std::uint32_t dwGameSet = 0;
    std::uint32_t dwRoomSet = 0;
    std::uint32_t password = 0;
    int lStartScore = 0;
    int RoomType = 0;  // the level of a gold room
    int GameKind = 0;
};

struct GoldenServerInfo {
    std::string name;
    int difen = 0;
};

struct RecordHeader {
    PR_Version version;
    PR_BaseInfo baseInfo;
};

// One recorded round of a room: the code that fetches its file, and what each user won.
struct RecordEntry {
    std::string replaycode;
    std::map<std::uint32_t, int> scoreDatas;
};

struct PlayRecord {
    RecordHeader header;
    ZOzReader pConverData;          // behind the header, at the first item
    Slots<RecordEntry> recordList;  // the latest round first
    std::string name{};             // of a rank game
    std::uint32_t leadUserID = 0;   // through whose eyes somebody else watches
    // Of a gold room, where its kind doesn't tell.
    std::optional<GoldenServerInfo> goldenServerInfo{};
};

PR_DataHead ReadPR_DataHead(ZOzReader& reader);
// Nothing when the file ends inside its header.
std::optional<RecordHeader> ReadRecordHeader(ZOzReader& reader);
RoomData ReadPR_OpenRoomInfo(ZOzReader& reader);

void WritePR_DataHead(ZOzWriter& writer, const PR_DataHead& head);
void WriteRecordHeader(ZOzWriter& writer, const RecordHeader& header);
void WritePR_OpenRoomInfo(ZOzWriter& writer, const RoomData& room);

}  // namespace tables
