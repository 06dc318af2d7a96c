#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Engine/Coroutine.h"
#include "Games/Table/RoomFinishData.h"
#include "Games/Table/TablePart.h"
#include "Games/Table/TableProfile.h"
#include "Shell/GameLogic.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/Table/AudioDictionaries.h"

namespace tables {

// The cards at a seat in words, by title: hand, melds, discards.
using SeatWords = std::vector<std::pair<std::string, std::string>>;

// The table of every game, live or replayed: the seats as the player sees them, their users, voices, chat,
// and the room from entry to result. The World holds one at a time.
class TableLogic : public GameLogic, public MahjongInput {
  public:
    static TableLogic* getInstance() { return World::current().find<TableLogic>(); }

    explicit TableLogic(const TableProfile& tableProfile) : profile(tableProfile) {}

    const TableProfile& profile;
    // A replay is only watched.
    virtual bool isRecordMode() const { return false; }
    int playedKind = 0;  // of the game's kinds the one that is played
    int GAME_PLAYER = 4;
    bool roomFinish = false;
    bool isGaming() const override { return state_ == Round::running; }
    // A round that runs already is being brought back.
    bool restoring() const { return restoring_; }
    // The round's end is being shown: the seats keep their scores.
    bool gameEndAniming() const { return state_ == Round::ending; }
    // Nothing of a round lies on the table.
    bool isCleared() const { return state_ == Round::cleared; }
    // Copies of the seated users by chair, and of one who stood up by the chair held last, until another sits
    // there after the round; none before they are first asked for.
    std::optional<std::map<int, User>> users;
    // The own chair at the last round start or restore.
    std::optional<int> selfChairID;
    Ref<AudioDictionaries> audioCtrl;
    std::vector<std::unique_ptr<TablePart>> parts;

    // The table's part of this type, if the game has it.
    template <class Part>
    Part* part() const {
        for (const auto& each : parts) {
            if (auto* found = dynamic_cast<Part*>(each.get())) {
                return found;
            }
        }
        return nullptr;
    }
    template <class... Parameters, class... Arguments>
    void tellParts(void (TablePart::*moment)(Parameters...), const Arguments&... arguments) {
        for (const auto& each : parts) {
            (each.get()->*moment)(arguments...);
        }
    }

    // The entry, once the table's scene is loaded.
    void Init();

    // A "chair" is the server's. Its "viewSeat" is where the player sees it, by the profile's groups: 0 is
    // the own one at the bottom.
    int ConvertUserChairByChair(int chair, int userChair) const;
    int ConvertUserChair(int userChair) const;
    // Screens number their seats from 1, by "slot".
    int seatSlot(int userChair) const { return ConvertUserChair(userChair) + 1; }
    bool isSeat(int chair) const { return chair >= 0 && chair < GAME_PLAYER; }
    // On a chair, and doesn't only watch who sits there.
    bool sits(const User& user) const;
    int ownChair() const { return GlobalDataManager::getInstance().getSelfChair(); }
    // The own chair or, after standing up, the one held last.
    int heldChair() const;
    // The chair that lies at the bottom, also after its player has stood up; the first if none does.
    int bottomChair() const;

    // Where the other chair sits as seen from the first: 本家, 上家, 对家 or 下家.
    std::string GetDirectionText(int chair, int otherChair) const;

    bool IsMale(int chair) const;
    void PlayAudio(const std::string& clip) const;
    void PlayAudio(int chair, const std::string& clip) const;

    void GetRoomUsers();
    // The user as the table names him.
    User shownUser(User user) const;
    const User* userAt(int chair);

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    // A running round is restored. Where none runs, one that ended meanwhile is cleared away, and the player
    // can get ready.
    void onFrameGameSceneCallback(ZOzReader& pszData) override;
    void onGoldRoom(const std::function<void(GoldCallbacks&)>& call) override;
    void onUserComeCallback(const User& user) override;
    void onUserStatusCallback(std::uint32_t dwUserID, int wTableID, int wChairID, int cbUserStatus) override;
    void onUserScoreCallback(std::uint32_t dwUserID) override;
    void offer() override;
    void onOpenRoomEnterCallbcak() override;
    void onOpenRoomFinishCallback(ZOzReader& pSocketData) override;
    void onOpenRoomDismissResultCallback(ZOzReader* pSocketData) override;
    void onFrameUserChatCallback(std::uint32_t crFontColor, std::uint32_t dwSendUserID,
                                 const std::string& szChatMessage) override;
    void onFrameUserVoiceCallback(std::uint32_t dwUserID, const std::string& szVoiceUrl) override;
    void onUserGPSInfoCallback(std::vector<GPSInfo> datainfo) override;

    // Whether the kind has its number of players, whatever the room says.
    bool kindTellsPlayers() const { return profile.kinds.contains(playedKind); }

    // The settlement's Next: on to the next round, or to the room's result.
    virtual void checkRoundData();
    // Asks for another table of the gold room.
    void ChangeTable();

    // The room's rules are read once, when it is first known.
    void enterRoom();
    void clearSeats();
    void refreshSeats();
    virtual void showRound();
    // Of those who played, also once they have left.
    void showScores();
    void ResetAll();
    // What lies at a seat, where a game has cards of its own.
    virtual SeatWords seatInWords(int /*viewSeat*/) const { return {}; }
    // Whether a replay's next item has to wait for what the table still shows.
    virtual bool holdsItem(int /*identifier*/) const { return false; }

    // The game's result screens.
    virtual bool settlementShown() const;
    virtual void closeSettlement();
    virtual void fillSummary(const RoomFinishData& roomFinishData);
    void openSummary();

  protected:
    virtual void connect();
    // Finds the table's objects.
    virtual void InitObj() = 0;
    // Takes over the room's rules, whenever they are told.
    virtual void initRoom() {}

    // The game's messages by number.
    std::map<int, Message> messages;
    template <class Table>
    std::function<void(ZOzReader&)> handler(void (Table::*handle)(ZOzReader&)) {
        return [this, handle](ZOzReader& reader) { (static_cast<Table*>(this)->*handle)(reader); };
    }
    // Whether a deal or the like holds the table.
    virtual bool holds() const { return false; }
    // It holds no longer: what has waited takes its turn.
    void released();
    // What is still being dealt lies there at once.
    virtual void finishDeal() {}

    // Takes away what lies on the table.
    virtual void clearTable() = 0;
    // Opens the cleared table for a round that begins or comes back.
    void openRound();
    // The running round, as the server tells it to who comes back.
    virtual void restore(ZOzReader& /*scene*/) {}
    // Nothing that the round has begun goes on.
    virtual void endSequences();
    // The round is over, once what has waited has had its turn. The room has played one more.
    void closeRound();
    // Tells the scores, which are by chair. What the game shows comes before the settlement.
    void settleRound(const std::vector<std::int64_t>& scores, Coroutine shown);
    std::vector<std::int64_t> roundScores;
    // What the table's parts have to show before the settlement.
    Coroutine showParts();
    // Who has no seat isn't asked any more.
    virtual void leaveTurn() {}

    // The player sits at another table. What belonged to the old one has ended with it.
    virtual void enterTable();

    // Whether the seats stay as they were in the last round.
    bool keepsSeats() const { return profile.keepsLastSeats && playedOut(); }

    // Without a reader the seats keep their present scores, and no round is shown.
    virtual RoomFinishData readRoomResult(ZOzReader* reader);
    // Who played, with their present scores.
    RoomFinishData seatsAtFinish();

    // The opening, the deal, the win sequence: all that ends with the round on the table.
    Tasks round;

  private:
    void UserStateChange(const User* user, std::uint32_t dwUserID, int wChairID, int cbUserStatus);
    // A seat that is told may answer the player, or be at another table.
    void onSeat(std::uint32_t dwUserID, int wChairID, int cbUserStatus);
    // To who sits idle between the rounds.
    void offerReady();
    // Where the seats stay as they were in the last round, who was away is back.
    void showBack(const User* user);
    // Whether the room's last round has been played here.
    bool playedOut() const;
    void countRound();
    // Whether a round's end is still to come.
    bool awaitsRoundEnd() const;
    // Whether the room's result has to wait for a settlement.
    bool awaitsSettlement() const;
    const Message* messageOf(int wSubCmdID) const;
    void giveUpRound();
    Coroutine showSettlement(Coroutine shown);

    // What lies on the table; of a round that is settled all still does.
    enum class Round { cleared, running, ending, settled } state_ = Round::cleared;
    bool restoring_ = false;
    std::optional<std::pair<int, int>> seat_;  // the own table and chair
    bool inited_ = false;
    bool roomTold_ = false;
    // Messages for what holds the table, and for a round that hasn't begun.
    std::deque<std::pair<Message, ZOzReader>> waiting_;
    std::deque<std::pair<Message, ZOzReader>> early_;
};

}  // namespace tables
