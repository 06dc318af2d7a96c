/*
 * Replays recorded rounds by feeding a file's items to the table's handlers in a coroutine.
 * Choosing another round goes through request(), which stops the decoder, then through two web
 * answers: the replay's address, then the file itself. OnGetFileData() takes the result, or empty
 * bytes for a failure, and starts play(). The list has the latest round first, so the round before
 * lies at the next higher index. wanted_ holds the index asked for until its file has come or
 * failed.
 */
#include "Games/Table/RecordPlayer.h"

#include <algorithm>
#include <utility>

#include "Common/GameKindDefine.h"
#include "Common/GlobalDef.h"
#include "Games/Table/UITable.h"
#include "Shell/GameSocketBase.h"
#include "Shell/UITipManager.h"

namespace tables {

namespace {

constexpr int itemNothing = 1;
constexpr int itemRoom = 7;
constexpr int itemStart = 200;
constexpr auto replayData = "getReplayData";

}  // namespace

void enterRecordedRoom() {
    auto& data = GlobalDataManager::getInstance();
    const auto& record = *data.getPlayRecord();
    const auto& room = record.header.baseInfo;
    // Emptied here; the record's own room item fills it again in enterRoom().
    data.roomData.reset();
    data.serverType = room.wServerType;
    data.goldenServerInfo = record.goldenServerInfo;
    const auto& infos = GOlDEN_SERVER_INFOS();
    // The kind's entry serves only where the record brings no gold info itself.
    if (const auto gold = infos.find(room.wKindID); !data.goldenServerInfo && gold != infos.end()) {
        data.goldenServerInfo = gold->second;
    }
}

// Starts at the highest index, which is the first round played. watcher_ has to be read now,
// because seatPlayers() may put another user in selfUserID.
RecordPlayer::RecordPlayer(TableLogic& table, ScriptPanel& scriptPanel, std::map<int, Handler> handlers)
    : table_(table),
      decodeFunc(std::move(handlers)),
      playRecord_(GlobalDataManager::getInstance().getPlayRecord()),
      recordList(playRecord_->recordList),
      watcher_(GlobalDataManager::getInstance().getSelfUserID()),
      menu_(scriptPanel, table.profile.recordLevelRoom,
            {[this] { return ChangePlayState(); }, [this] { PlayPreviousRecord(); },
             [this] { PlayNextRecord(); }}),
      currentPlayRecordIndex(recordList.size()) {
    WebRequest::getInstance().AddCommand(replayData,
                                         [this](const WebRequest::Reply& reply) { OnGetReplayData(reply); });
}

RecordPlayer::~RecordPlayer() {
    WebRequest::getInstance().RemoveCommand(replayData);
    // Gives the session back its own user, whom the replay may have swapped for a player.
    GlobalDataManager::getInstance().selfUserID = watcher_;
}

void RecordPlayer::start() {
    showRankRoom();
    play(playRecord_->header, playRecord_->pConverData);
    // pauseTime begins as true, so the decoder waits until this press releases it.
    menu_.OnClickPlay();
}

// A private room's first file goes on with the room, which tells how many play.
void RecordPlayer::play(const RecordHeader& header, ZOzReader reader) {
    header_ = header;
    showListRound();
    const auto& data = GlobalDataManager::getInstance();
    if (!data.users.empty() || !data.isOpenRoom() || table_.kindTellsPlayers()) {
        seatPlayers();
    }
    decoding_.start(DecodeRecordItem(std::move(reader)));
}

// A rank game is about wins in a row, and named by their number.
void RecordPlayer::showRankRoom() {
    constexpr auto digits = "0123456789";
    const auto& name = playRecord_->name;
    const auto number = name.find_first_of(digits);
    if (GlobalDataManager::getInstance().serverType == SERVER_TYPE_RANK && number != name.npos) {
        // If the digits run to the end of the name, end is npos and substr cuts the length to what
        // is there.
        const auto end = name.find_first_not_of(digits, number);
        UITable::getInstance()->write("Lbl_Room", name.substr(number, end - number) + "连胜场");
    }
}

void RecordPlayer::showListRound() {
    const int rounds = recordList.size();
    // With 8 rounds, index 8 shows as 1/8 and index 1 as 8/8.
    UITable::getInstance()->ShowRoundText("局数:" + std::to_string(rounds - currentPlayRecordIndex + 1) +
                                          "/" + std::to_string(rounds));
}

Coroutine RecordPlayer::DecodeRecordItem(ZOzReader reader) {
    while (!reader.atEnd()) {
        // The pause takes hold between items; one already handled isn't interrupted.
        while (pauseTime) {
            co_await WaitForSeconds(0.1);
        }
        const auto head = ReadPR_DataHead(reader);
        const auto end = reader.position() + static_cast<std::size_t>(head.wDataSize);
        const auto handler = decodeFunc.find(head.wIdentifier);
        // This item counts as a bare head: the next head is read right behind it.
        if (head.wIdentifier == itemNothing) {
            continue;
        }
        // Half an item would show what never happened.
        if (reader.overrun() || end > reader.size()) {
            tellFailure();
            co_return;
        }
        // The table can hold an item back. Its head is read by now but its content isn't, so the
        // handler still starts at the right byte.
        while (table_.holdsItem(head.wIdentifier)) {
            co_await WaitForSeconds(0.1);
        }
        double seconds = 0;
        if (head.wIdentifier == itemRoom) {
            enterRoom(ReadPR_OpenRoomInfo(reader));
        } else if (handler != decodeFunc.end()) {
            // An item without a handler adds no time and is skipped by the seek below.
            seconds = handler->second(reader) + table_.profile.itemTime;
            // Who adds a game learns by it what its reader leaves, or misses.
            if (head.wIdentifier == itemStart && reader.position() != end) {
                const auto size = std::to_string(head.wDataSize);
                // The bytes read since the item's start: with 24 bytes ending at 64 and the reader
                // at 60, this gives 60 + 24 - 64 = 20.
                const auto read = std::to_string(reader.position() + head.wDataSize - end);
                World::current().output.say("start", read + " of " + size + " bytes read");
            }
        }
        // Goes by the size in the head, so a handler that reads too little or too much can't shift
        // the items that follow.
        reader.seek(end);
        // Items that take no time are followed by the next one without giving up control.
        if (seconds > 0) {
            co_await WaitForSeconds(seconds);
        }
    }
}

void RecordPlayer::enterRoom(const RoomData& room) {
    auto& data = GlobalDataManager::getInstance();
    data.roomData = room;
    if (!data.isGoldenGame() && !data.isRankGame()) {
        UITable::getInstance()->write("Lbl_Room", "房号:" + std::to_string(room.password));
    }
    table_.enterRoom();
    table_.showRound();
    // Makes up for play(), which leaves the seats empty when only the room can tell the number of
    // players.
    seatPlayers();
}

// One who didn't play watches through the eyes of the list's lead user or else of the first chair.
void RecordPlayer::seatPlayers() {
    auto& data = GlobalDataManager::getInstance();
    const auto& players = header_.baseInfo.users;
    data.users.clear();
    for (const auto& player : players) {
        // Users without a chair get no seat.
        if (player.wChairID == INVALID_CHAIR) {
            continue;
        }
        User user;
        user.dwUserID = player.dwUserID;
        user.wChairID = player.wChairID;
        user.szNickName = player.szAccounts;
        user.cbGender = player.cbGender;
        user.wFaceID = player.wFaceID;
        // Gold games record the score itself; elsewhere it is added up from the earlier rounds.
        user.lScore = data.isGoldenGame() ? player.llUserScore : CalculateGameScore(player.dwUserID);
        data.addUser(user);
        if (user.dwUserID == watcher_ || user.dwUserID == data.GetCurrentRecodeLeadId()) {
            data.selfUserID = user.dwUserID;
        }
    }
    // Without a chair 0 among the players the watcher's id stays, though no seat belongs to it.
    if (!data.getUserByID(data.selfUserID)) {
        const auto first =
            std::find_if(players.begin(), players.end(), [](const auto& p) { return p.wChairID == 0; });
        data.selfUserID = first == players.end() ? watcher_ : first->dwUserID;
    }
    table_.clearSeats();
    table_.refreshSeats();
}

std::int64_t RecordPlayer::CalculateGameScore(std::uint32_t userID) const {
    std::int64_t sum = 0;
    // Higher indices were played earlier: of 8 rounds, index 6 adds up 7 and 8, and index 8 gives
    // 0. A user missing from an entry adds nothing.
    for (int entry = currentPlayRecordIndex + 1; entry <= recordList.size(); ++entry) {
        const auto& scores = recordList[entry].scoreDatas;
        const auto score = scores.find(userID);
        sum += score == scores.end() ? 0 : score->second;
    }
    return sum;
}

// The kong scores that the round has shown meanwhile are among its scores.
void RecordPlayer::showEndScores(const std::vector<std::int64_t>& scores) {
    for (auto& [id, user] : GlobalDataManager::getInstance().users) {
        if (table_.isSeat(user.wChairID)) {
            // Builds on the stored score, not on the number the seat shows. scores needs an entry
            // for each seated chair, or at() throws.
            user.lScore = user.lScore.value_or(0) + scores.at(static_cast<std::size_t>(user.wChairID));
            UITable::getInstance()->ShowScore(table_.seatSlot(user.wChairID), *user.lScore);
        }
    }
}

// Leaves the decoder alone; request() ends it, and both callers get there on every path.
void RecordPlayer::stopRound() {
    UITable::getInstance()->onCoroutinesStopped();
    table_.closeSettlement();
    table_.ResetAll();
}

void RecordPlayer::PlayPreviousRecord() {
    stopRound();
    getPreviousRecord();
}

void RecordPlayer::PlayNextRecord() {
    stopRound();
    getNextRecord();
}

void RecordPlayer::getPreviousRecord() {
    if (place() < recordList.size()) {
        // Counts from a round still on its way: at 5 with 6 requested, another press asks for 7.
        request(place() + 1);
        return;
    }
    UITipManager::ShowConfirmTip("已经是第一局的战绩。", "确定");
    holdAtEnd(recordList.size());
}

void RecordPlayer::getNextRecord() {
    if (place() > 1) {
        request(place() - 1);
        return;
    }
    // The tip only offers the way out; meanwhile the last round is loaded again behind it.
    UITipManager::ShowTip("战绩已全部回放完毕，返回主菜单。", "确定", "取消",
                          [] { GameSocketBase::getInstance().backToMainMenu(); });
    holdAtEnd(1);
}

// The round is loaded again and waits for play.
void RecordPlayer::holdAtEnd(int index) {
    // The press toggles the pause, so setting it to false first makes it end as paused, whatever
    // it was before.
    pauseTime = false;
    menu_.OnClickPlay();
    request(index);
}

// The last press wins.
void RecordPlayer::request(int index) {
    decoding_.clear();
    // Dropping the token makes the answer of an earlier file download go unheard.
    download_.reset();
    wanted_ = index;
    // The time limit starts afresh, so that the one for the previous request can't cut this one
    // short.
    waiting_.clear();
    waiting_.start(giveUp());
    WebRequest::getInstance().g_SendGetReplayData(recordList[index].replaycode);
}

Coroutine RecordPlayer::giveUp() {
    co_await WaitForSeconds(UIWaiting::longest);
    // Empty bytes have no header, so running out of time ends like a failed download.
    OnGetFileData({});
}

void RecordPlayer::OnGetReplayData(const WebRequest::Reply& reply) {
    // Nothing is awaited any more, for example because the time ran out before this answer.
    if (!wanted_) {
        return;
    }
    if (!reply.result) {
        OnGetFileData({});
        return;
    }
    // Only the token's lifetime counts, not its value. It ends with a new request, a finished one
    // or the player itself, and the answer touches this only while it lives.
    download_ = std::make_shared<char>();
    const auto answer = [this, asked = std::weak_ptr(download_)](const Bytes& bytes) {
        if (!asked.expired()) {
            OnGetFileData(bytes);
        }
    };
    EngineWebRequest::g_GetFileData(reply.info, answer, [answer] { answer({}); });
}

// The place in the list moves with the round.
void RecordPlayer::OnGetFileData(Bytes bytes) {
    download_.reset();
    // Cleared on failure too, so that place() falls back to the round on the table.
    const auto index = std::exchange(wanted_, {});
    ZOzReader reader(std::move(bytes));
    const auto header = ReadRecordHeader(reader);
    if (!index || !header) {
        tellFailure();
    } else {
        // Must be set before play(), which derives the round's number and the players' earlier
        // scores from it.
        currentPlayRecordIndex = *index;
        play(*header, std::move(reader));
    }
    // Stops the time limit, which would otherwise report a failure for a round already loaded.
    waiting_.clear();
}

void RecordPlayer::tellFailure() {
    UITipManager::ShowConfirmTip("获取战绩回放失败，请检查网络或稍后再试。", "确定");
}

}  // namespace tables
