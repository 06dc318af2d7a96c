#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>

#include "Engine/Coroutine.h"
#include "Games/Table/TableLogic.h"
#include "Shell/PlayRecord.h"
#include "Shell/WebRequest.h"
#include "Shell/Widgets/Panels.h"

namespace tables {

// The session takes over what kind of room the recorded rounds are from; the table's screens ask for it.
void enterRecordedRoom();

// Plays a room's recorded rounds on a table: reads one file item by item, holds while paused, and fetches the
// round before or after. A game gives the handlers of its items.
class RecordPlayer {
  public:
    // Gives the seconds that the item takes.
    using Handler = std::function<double(ZOzReader&)>;

    RecordPlayer(TableLogic& table, ScriptPanel& scriptPanel, std::map<int, Handler> decodeFunc);
    RecordPlayer(const RecordPlayer&) = delete;
    ~RecordPlayer();

    void start();

    // Gives whether the replay is paused now.
    bool ChangePlayState() { return pauseTime = !pauseTime; }
    void PlayPreviousRecord();
    void PlayNextRecord();
    void getPreviousRecord();
    void getNextRecord();

    // The round by its place in the list, not by the room's own count.
    void showListRound();
    // Shows the scores once the round has ended.
    void showEndScores(const std::vector<std::int64_t>& scores);

  private:
    void stopRound();
    void holdAtEnd(int index);
    void request(int index);
    // The place from which the next step leads.
    int place() const { return wanted_.value_or(currentPlayRecordIndex); }
    Coroutine giveUp();
    void OnGetReplayData(const WebRequest::Reply& reply);
    void OnGetFileData(Bytes bytes);
    void tellFailure();
    Coroutine DecodeRecordItem(ZOzReader reader);
    void play(const RecordHeader& header, ZOzReader reader);
    void enterRoom(const RoomData& room);
    void seatPlayers();
    // What the user had won before the round on the table.
    std::int64_t CalculateGameScore(std::uint32_t userID) const;
    void showRankRoom();

    TableLogic& table_;
    const std::map<int, Handler> decodeFunc;
    const std::shared_ptr<PlayRecord> playRecord_;
    const Slots<RecordEntry>& recordList;
    const std::uint32_t watcher_;  // the own user, who need not be one of the players
    UIRecordMenuPanel menu_;
    RecordHeader header_;
    int currentPlayRecordIndex;
    std::optional<int> wanted_;       // the place of the round that was asked for
    std::shared_ptr<char> download_;  // the file on its way
    bool pauseTime = true;
    Tasks decoding_;
    Tasks waiting_;
};

}  // namespace tables
