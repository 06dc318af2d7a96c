/*
 * Drives a table through its rounds, from connecting to the final summary. Session callbacks
 * change the shared user data, then this code updates seats, screens and parts. The state goes
 * from cleared to running in openRound, to ending in closeRound and to settled once the settlement
 * is due; ResetAll clears it again. During a round, users is a snapshot by chair, so that someone
 * who leaves keeps his name and score. Game messages are handled at once, kept for the next
 * round's start or queued while something holds them.
 */
#include "Games/Table/TableLogic.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "Common/GlobalDef.h"
#include "Games/Table/ResultScreen.h"
#include "Games/Table/UITable.h"
#include "Shell/GameSocketBase.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/ScriptHelper.h"
#include "Shell/shownText.h"

namespace tables {

void TableLogic::Init() {
    if (kindTellsPlayers()) {
        GAME_PLAYER = profile.kinds.at(playedKind);
    }
    // Each player needs a place on the screen, so a profile that doesn't fit stops here, before
    // anything is registered or connected.
    if (GAME_PLAYER > static_cast<int>(profile.seats.size())) {
        throw std::logic_error(
            "the game kind " + std::to_string(playedKind) + " has " + std::to_string(profile.seats.size()) +
            " seats for " + std::to_string(GAME_PLAYER) + " players; its profile's kinds tell how many play");
    }
    // Old users go and this game becomes the current one before connect, so that what the
    // connection brings meets a fresh table.
    GlobalDataManager::getInstance().users.clear();
    GameSocketBase::getInstance().currentGame = this;
    MahjongClickEventManager::getInstance().currentGame = this;
    ScriptHelper::InitAllPanel();
    connect();
    InitObj();
}

void TableLogic::connect() {
    auto& session = GameSocketBase::getInstance();
    session.initSocketBase();
    session.doStartConnect();
}

// Turns userChair into a place on the screen as seen from chair, which is itself place 0. With
// four players, chair 1 sees chair 0 at (0 - 1 + 4) % 4 = 3.
int TableLogic::ConvertUserChairByChair(int chair, int userChair) const {
    const int places = static_cast<int>(profile.seats.size());
    // A number that is no place, such as INVALID_CHAIR, comes back unchanged, so callers may get a
    // result outside the places.
    if (userChair < 0 || userChair >= places) {
        return userChair;
    }
    // Three players leave the second of the four places free.
    constexpr std::array threeSeats{0, 2, 3};
    // With three players at four places, chairs 0, 1 and 2 stand at 0, 2 and 3. Chair 1 then sees
    // chair 2 at 3 - 2 = 1 and chair 0 at (0 - 2 + 4) % 4 = 2.
    const auto place = [this, places, &threeSeats](int anyChair) {
        return places == 4 && GAME_PLAYER == 3 && isSeat(anyChair) ? threeSeats[anyChair] : anyChair;
    };
    // A viewer without a chair has no place to count from, so the profile's fixed turn applies.
    if (chair < 0 || chair >= places) {
        return (place(userChair) + profile.strangerTurn) % places;
    }
    // Two players at four places face each other, whatever their chairs.
    if (places == 4 && GAME_PLAYER == 2) {
        return userChair == chair ? 0 : 2;
    }
    return (place(userChair) - place(chair) + places) % places;
}

// The chair that the view is turned to. A player who has stood up still sees the table from the
// chair that he held in the round, or else from his last one, so the seats don't turn under him.
int TableLogic::heldChair() const {
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    const int chair = self ? self->wChairID : INVALID_CHAIR;
    const bool stoodUp = chair == INVALID_CHAIR && self && self->lastwChairID;
    return stoodUp ? selfChairID.value_or(*self->lastwChairID) : chair;
}

int TableLogic::ConvertUserChair(int userChair) const {
    return ConvertUserChairByChair(heldChair(), userChair);
}

// Searches from the last chair down for the one shown in slot 1, and settles for chair 0 if there
// is none.
int TableLogic::bottomChair() const {
    int chair = GAME_PLAYER - 1;
    while (chair > 0 && seatSlot(chair) != 1) {
        --chair;
    }
    return chair;
}

std::string TableLogic::GetDirectionText(int chair, int otherChair) const {
    if (chair == otherChair) {
        return "本家";
    }
    const int viewSeat = ConvertUserChairByChair(chair, otherChair);
    if (profile.seats.size() == 3) {
        return viewSeat == 1 ? "下家" : "上家";
    }
    return viewSeat == 2 ? "对家" : viewSeat == 3 ? "下家" : "上家";
}

bool TableLogic::IsMale(int chair) const {
    const User* user = nullptr;
    // The snapshot decides once it exists, even if it has nobody on this chair. Without a known
    // user the answer is male.
    if (users) {
        const auto found = users->find(chair);
        user = found == users->end() ? nullptr : &found->second;
    } else {
        user = GlobalDataManager::getInstance().getUserByChair(chair);
    }
    return !user || user->cbGender <= 1;
}

void TableLogic::PlayAudio(const std::string& clip) const {
    if (audioCtrl && !clip.empty()) {
        audioCtrl->Play(clip);
    }
}

void TableLogic::PlayAudio(int chair, const std::string& clip) const {
    // Checked before the voice's prefix is added, as the joined name would no longer be empty.
    if (!clip.empty()) {
        PlayAudio(profile.voices[IsMale(chair) ? 0 : 1] + clip);
    }
}

// Works on a copy, so the shared data keeps the real name. The name is replaced only for others at
// the table, and only when the viewer has a chair to give directions from.
User TableLogic::shownUser(User user) const {
    const bool hidden =
        profile.ranksHideNames && !isRecordMode() && GlobalDataManager::getInstance().isRankGame();
    const int own = heldChair();
    if (hidden && isSeat(own) && isSeat(user.wChairID) && user.wChairID != own) {
        user.szNickName = GetDirectionText(own, user.wChairID);
    }
    return user;
}

bool TableLogic::sits(const User& user) const {
    return isSeat(user.wChairID) && user.sits();
}

// Builds the snapshot anew from the live users. Whoever sits on a chair overwrites its entry,
// while those who stood up or look on only fill a free one, so the order of the users doesn't
// matter.
void TableLogic::GetRoomUsers() {
    // The old snapshot is needed below to tell an onlooker who played on this chair from one who
    // didn't.
    const auto before = users.value_or(std::map<int, User>());
    users.emplace();
    for (const auto& [id, user] : GlobalDataManager::getInstance().users) {
        const auto held = before.find(user.wChairID);
        if (sits(user)) {
            (*users)[user.wChairID] = shownUser(user);
        } else if (user.wChairID == INVALID_CHAIR && user.lastwChairID && isSeat(*user.lastwChairID)) {
            // The entry gets its last chair back, so that the key and wChairID agree.
            users->emplace(*user.lastwChairID, user).first->second.wChairID = *user.lastwChairID;
        } else if (held != before.end() && held->second.dwUserID == id) {
            users->emplace(user.wChairID, user);  // he looks on from the chair that he played on
        }
    }
}

// Takes the snapshot on first use. The pointer holds only until users is rebuilt or the entry is
// erased.
const User* TableLogic::userAt(int chair) {
    if (!users) {
        GetRoomUsers();
    }
    const auto found = users->find(chair);
    return found == users->end() ? nullptr : &found->second;
}

void TableLogic::clearSeats() {
    auto& screen = *UITable::getInstance();
    for (int viewSeat = 0; viewSeat < static_cast<int>(profile.seats.size()); ++viewSeat) {
        screen.SetUserInfo(nullptr, viewSeat);
    }
    screen.HideAllStandby();
}

void TableLogic::refreshSeats() {
    constexpr int longestName = 32;
    auto& data = GlobalDataManager::getInstance();
    // Who was seen there may have changed chairs.
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (!data.getUserByChair(chair)) {
            UITable::getInstance()->UserStateChange(seatSlot(chair), nullptr, 0, US_NULL);
        }
    }
    // Changes the shared users themselves: names are made fit to show, and a seated user without a
    // score gets 0 before his state is passed on.
    for (auto& [id, user] : data.users) {
        user.szNickName = shownText(user.szNickName, longestName);
        if (sits(user)) {
            user.lScore = user.lScore.value_or(INT64_ZERO);
            UserStateChange(&user, user.dwUserID, user.wChairID, user.cbUserStatus);
        }
    }
    if (!isSeat(ownChair())) {
        UITable::getInstance()->SetStandbyButtonState(false);
    }
    UITable::getInstance()->ShowChairs();
}

// Who plays a round keeps his place in it, and the points that it has shown, until its end is over. In the
// last one he keeps the place for the room's result.
void TableLogic::UserStateChange(const User* user, std::uint32_t dwUserID, int wChairID, int cbUserStatus) {
    const auto shown = user ? std::optional(shownUser(*user)) : std::nullopt;
    const bool playing = isGaming() || gameEndAniming();
    const auto* player = playing || playedOut() ? userAt(wChairID) : nullptr;
    // A player known to the running round is left alone here; only his state on the screen changes
    // below.
    if (shown && !(playing && player)) {
        // The snapshot takes a user on a free chair or on his own one, never over another player.
        // His old entry goes first, or he would be in it twice after a change of chairs.
        if (users && (!player || player->dwUserID == dwUserID)) {
            std::erase_if(*users,
                          [dwUserID](const auto& entry) { return entry.second.dwUserID == dwUserID; });
            users->insert_or_assign(wChairID, *shown);
        }
        UITable::getInstance()->ShowScore(seatSlot(wChairID), shown->lScore.value_or(0));
    }
    UITable::getInstance()->UserStateChange(seatSlot(wChairID), shown ? &*shown : nullptr, dwUserID,
                                            cbUserStatus);
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID()) {
        offerReady();
    }
    tellParts(&TablePart::UserStateChange, dwUserID, wChairID, cbUserStatus);
}

// Keeps the seating and the session's pending requests in step with a user's new state. Callers
// run it before they redraw, and it runs even when the seats on the screen are to stay.
void TableLogic::onSeat(std::uint32_t dwUserID, int wChairID, int cbUserStatus) {
    auto& data = GlobalDataManager::getInstance();
    auto& session = GameSocketBase::getInstance();
    const auto* self = data.getSelfUser();
    const bool own = self && dwUserID == self->dwUserID;
    const bool seated = isSeat(wChairID) && cbUserStatus != US_LOOKON;
    // Who sat there before may have left while the connection was lost. The player is told of his own seat.
    for (auto& [id, user] : data.users) {
        if (seated && id != dwUserID && id != data.getSelfUserID() && user.wChairID == wChairID &&
            user.sits()) {
            // The displaced user keeps the chair as his last one, which GetRoomUsers can use if
            // nobody else sits there.
            user.lastwChairID = std::exchange(user.wChairID, INVALID_CHAIR);
        }
    }
    // A request for a chair is settled when the player sits, and also when somebody else takes the
    // chair that he asked for.
    if (seated && (own || wChairID == session.askedChair)) {
        session.chair.answered();
    }
    if (!own) {
        return;
    }
    if (cbUserStatus != US_SIT) {
        session.ready.answered();
    }
    // The end of a round is shown at its own table.
    const auto seat = seated ? std::optional(std::pair(self->wTableID, wChairID)) : std::nullopt;
    // The same seat told again must not reset the table. While a round's end is still shown, seat_
    // stays as it was, so that a later message with the new seat still counts as a change.
    if (seat == seat_ || (seated && gameEndAniming())) {
        return;
    }
    seat_ = seat;
    if (seated) {
        session.ready.answered();
        session.table.answered();
        if (!data.isOpenRoom()) {
            enterTable();
        }
    }
}

// Forgets what belonged to the old table: its players, the own chair and messages kept for its
// next round. With roomTold_ false, the next telling of the room sets it up again.
void TableLogic::enterTable() {
    users.reset();
    selfChairID.reset();
    early_.clear();
    roomTold_ = false;
    for (auto& part : parts) {
        // A part that returns a successor is replaced by it; the others stay.
        if (auto next = part->anew()) {
            part = std::move(next);
        }
    }
}

void TableLogic::offer() {
    if (const auto* self = GlobalDataManager::getInstance().getSelfUser()) {
        offerReady();
        UITable::getInstance()->ShowChairs();
        tellParts(&TablePart::UserStateChange, self->dwUserID, self->wChairID, self->cbUserStatus);
    }
}

// A round hides the button together with the room's number.
void TableLogic::offerReady() {
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    const bool idle = self && self->cbUserStatus == US_SIT;
    if (idle && !isGaming() && !roomFinish && !gameEndAniming() && !settlementShown()) {
        ChangeGameObjectActive(UITable::getInstance()->RoomNum, true);
        UITable::getInstance()->SetStandbyButtonState(true);
    }
}

void TableLogic::showRound() {
    const auto& data = GlobalDataManager::getInstance();
    // The round shown is the next one, but not beyond the total: after 8 of 8 it still reads 8/8.
    // Without a total it just counts on, as in 3/0 after two rounds.
    const int rounds = data.getOpenTotalCount();
    const int next = data.getOpenPlayCount() + 1;
    UITable::getInstance()->ShowRoundText(
        "局数:" + std::to_string(rounds > 0 ? std::min(next, rounds) : next) + "/" + std::to_string(rounds));
}

// Sorts a game message by its flags. Outside a round, one marked early is kept for openRound, and
// only one marked always goes on. What waits is queued while the table holds, with its own copy of
// the reader.
void TableLogic::onGameEventCallback(int wSubCmdID, ZOzReader& pszData) {
    pszData.reset();
    const auto* message = messageOf(wSubCmdID);
    if (!message || !message->handle) {
        return;
    }
    if (message->early && !isGaming()) {
        early_.emplace_back(*message, pszData);
    }
    if (!isGaming() && !message->always) {
        return;
    }
    if (message->waits && holds()) {
        waiting_.emplace_back(*message, pszData);
    } else {
        message->handle(pszData);
    }
}

const Message* TableLogic::messageOf(int wSubCmdID) const {
    const auto find = [wSubCmdID](const auto& list) {
        const auto found = list.find(wSubCmdID);
        return found == list.end() ? nullptr : &found->second;
    };
    // The parts are asked before the table, so a part can take over a message that the table also
    // handles.
    for (const auto& each : parts) {
        if (const auto* message = find(each->messages)) {
            return message;
        }
    }
    return find(messages);
}

void TableLogic::released() {
    // The hold is checked again for each message, since a handler may start a new one. The message
    // leaves the queue before it is handled, so a handler may change or clear the queue.
    while (!holds() && !waiting_.empty()) {
        auto [message, reader] = std::move(waiting_.front());
        waiting_.pop_front();
        message.handle(reader);
    }
}

void TableLogic::ResetAll() {
    // Running sequences end first, so that none goes on with a table that is being cleared.
    endSequences();
    state_ = Round::cleared;
    // A gold room's players may change now, and begin to count anew.
    if (auto& data = GlobalDataManager::getInstance(); data.isGoldenGame()) {
        data.setOpenPlayCount(0);
    }
    clearTable();
    tellParts(&TablePart::ResetAll);
}

// Starts a round. The room is set up and the old round cleared before the state becomes running,
// and the snapshot is taken before the parts hear of the start, so that they find the players in
// place.
void TableLogic::openRound() {
    GameSocketBase::getInstance().roundTold();
    enterRoom();
    closeSettlement();
    if (!isCleared()) {
        ResetAll();
    }
    state_ = Round::running;
    if (isSeat(ownChair())) {
        // Remembered for heldChair, in case the player stands up during the round.
        selfChairID = ownChair();
    }
    GetRoomUsers();
    showScores();
    UITable::getInstance()->HideAllStandby();
    ChangeGameObjectActive(UITable::getInstance()->RoomNum, false);
    tellParts(&TablePart::onRoundStart);
    // Messages that came before the start are handled last, when the parts are ready for them. The
    // list is emptied first, so none is handled twice.
    for (auto& [message, reader] : std::exchange(early_, {})) {
        message.handle(reader);
    }
}

void TableLogic::endSequences() {
    round.clear();
    waiting_.clear();
}

// The last round may have counted with the room's result already.
void TableLogic::countRound() {
    // onOpenRoomFinishCallback counts a round that still runs before it sets roomFinish; counting
    // it here too would make it two.
    if (!roomFinish) {
        GlobalDataManager::getInstance().addOpenPlayCount(1);
    }
}

void TableLogic::closeRound() {
    const bool played = isGaming();  // it may be told again, even after the next one was asked for
    state_ = Round::ending;
    finishDeal();
    // What was still waiting is handled at once, without regard to holds, so that the final state
    // is complete before the parts prepare for the end.
    for (auto& [message, reader] : std::exchange(waiting_, {})) {
        message.handle(reader);
    }
    tellParts(&TablePart::beforeRoundEnd);
    endSequences();
    if (played) {
        countRound();
    }
    // After joining in the middle there may be no snapshot yet, and the settlement needs the
    // names.
    if (!users) {
        GetRoomUsers();
    }
}

// Keeps the scores and tells the parts, then starts the sequence in which the caller's own display
// runs to its end before the settlement opens.
void TableLogic::settleRound(const std::vector<std::int64_t>& scores, Coroutine shown) {
    roundScores = scores;
    tellParts(&TablePart::onRoundEnd, scores);
    round.start(showSettlement(std::move(shown)));
}

Coroutine TableLogic::showParts() {
    for (const auto& part : parts) {
        co_await part->beforeSettlement();
    }
}

// The room may have been given up meanwhile: nothing opens over its result.
Coroutine TableLogic::showSettlement(Coroutine shown) {
    co_await shown;
    // The round counts as settled even when the summary is open and the settlement stays closed.
    state_ = Round::settled;
    if (!UIOver::getInstance()->IsOpen()) {
        UISettlement::getInstance()->Open();
    }
}

void TableLogic::onGoldRoom(const std::function<void(GoldCallbacks&)>& call) {
    for (const auto& each : parts) {
        call(*each);
    }
}

bool TableLogic::playedOut() const {
    const auto& data = GlobalDataManager::getInstance();
    const int rounds = data.getOpenTotalCount();
    // Needs a snapshot and a limited number of rounds; a gold room is never played out.
    return users && !data.isGoldenGame() && rounds > 0 && data.getOpenPlayCount() >= rounds;
}

void TableLogic::showBack(const User* user) {
    if (user && sits(*user) && user->cbUserStatus != US_OFFLINE) {
        UITable::getInstance()->ShowOffline(seatSlot(user->wChairID), false);
    }
}

void TableLogic::onUserComeCallback(const User& user) {
    const bool own = user.dwUserID == GlobalDataManager::getInstance().getSelfUserID();
    if (own && GameSocketBase::getInstance().table.rests()) {
        seat_.reset();  // the awaited table may have the old one's number
    }
    // Comes before the check below, as requests must be answered even while the seats are kept.
    onSeat(user.dwUserID, user.wChairID, user.cbUserStatus);
    if (keepsSeats()) {
        return showBack(&user);
    }
    if (own) {
        clearSeats();
    }
    refreshSeats();
    // refreshSeats passes on only those who sit, so the parts hear separately that the player has
    // no chair.
    if (own && !sits(user)) {
        tellParts(&TablePart::UserStateChange, user.dwUserID, INVALID_CHAIR, user.cbUserStatus);
    }
}

void TableLogic::onUserStatusCallback(std::uint32_t dwUserID, int, int wChairID, int cbUserStatus) {
    const auto& data = GlobalDataManager::getInstance();
    onSeat(dwUserID, wChairID, cbUserStatus);
    if (!isSeat(ownChair())) {
        leaveTurn();
    }
    const auto* user = data.getUserByID(dwUserID);
    if (keepsSeats()) {
        return showBack(user);
    }
    // An onlooker's message may name a chair, but for the seats on the screen he has none.
    if (cbUserStatus == US_LOOKON) {
        wChairID = INVALID_CHAIR;
    }
    // The whole view depends on the own chair, so the player's own change rebuilds every seat, as
    // does somebody's leaving. Another player who sits down changes just one.
    if (dwUserID == data.getSelfUserID() || wChairID == INVALID_CHAIR) {
        clearSeats();
        UITable::getInstance()->ResetFengSprite();
        refreshSeats();
        if (wChairID == INVALID_CHAIR) {
            tellParts(&TablePart::UserStateChange, dwUserID, wChairID, cbUserStatus);
        }
    } else if (isSeat(wChairID)) {
        UserStateChange(user, dwUserID, wChairID, cbUserStatus);
        UITable::getInstance()->ShowChairs();
    }
}

void TableLogic::onUserScoreCallback(std::uint32_t dwUserID) {
    const auto* changed = GlobalDataManager::getInstance().getUserByID(dwUserID);
    if (!users || !changed) {
        return;
    }
    // Only the snapshot follows here; the screen gets the score with the next showScores.
    for (auto& [chair, user] : *users) {
        if (user.dwUserID == dwUserID) {
            user.lScore = changed->lScore;
        }
    }
}

void TableLogic::enterRoom() {
    if (!inited_) {
        inited_ = true;
        initRoom();
        // Who came before sits elsewhere when there are fewer than four players.
        clearSeats();
        refreshSeats();
    }
}

// The room may be told first when a round already runs, and again with each connection.
void TableLogic::onOpenRoomEnterCallbcak() {
    const auto& data = GlobalDataManager::getInstance();
    // The first telling always sets up the room, even if a round has done so before it was known.
    // Later ones, after a new connection, keep what is there.
    inited_ = std::exchange(roomTold_, true) && inited_;
    enterRoom();
    if (data.isOpenRoom() && data.getCurrentRoomInfo()) {
        UITable::getInstance()->ShowRoomText(data.getCurrentRoomInfo()->password);
    }
    showRound();
}

// Brings the table in line with the server after connecting. A game in play is restored from the
// data; a free one means that any round still running here has ended unseen.
void TableLogic::onFrameGameSceneCallback(ZOzReader& pszData) {
    const auto& data = GlobalDataManager::getInstance();
    if (data.isPlaying()) {
        pszData.reset();
        restoring_ = isGaming() || isCleared();  // an ended round doesn't come back
        restore(pszData);
        restoring_ = false;
    } else if (data.getGameStatus() == GS_FREE) {
        if (isGaming()) {
            ResetAll();
            refreshSeats();
            if (roomFinish) {
                // The summary was waiting for that round's end, which won't come now.
                openSummary();
            }
        }
        offer();
    }
    showRound();
}

// Builds the result from the snapshot, so that players who have left are in it. Chairs without a
// user get no entry.
RoomFinishData TableLogic::seatsAtFinish() {
    const auto& data = GlobalDataManager::getInstance();
    RoomFinishData finish;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (const auto* user = userAt(chair)) {
            finish.seats[chair] = {.lTotalScore = user->lScore.value_or(0),
                                   .EveryScore = Slots<std::int64_t>(profile.resultRounds),
                                   .dwUserID = user->dwUserID,
                                   .szNickName = user->szNickName,
                                   .wFaceID = user->wFaceID,
                                   .wChairID = chair,
                                   .totalRound = data.getOpenPlayCount(),
                                   .isRoomOwner = user->dwUserID == data.getOpenOwnerID(),
                                   .dwStockvalue = user->dwStockvalue,
                                   .dwNowVipType = user->dwNowVipType,
                                   .dwFreeType = user->dwFreeType};
        }
    }
    return finish;
}

// Fills the result in the order of the message: a block to skip, a count for each chair, the
// totals, the number of rounds and then the scores by round. With 4 players and 8 result rounds,
// 32 scores follow that number.
RoomFinishData TableLogic::readRoomResult(ZOzReader* reader) {
    ZOzReader nothing;
    ZOzReader& result = reader ? *reader : nothing;
    const auto readScores = [&] {
        std::vector<std::int64_t> scores;
        for (int chair = 0; chair < GAME_PLAYER; ++chair) {
            scores.push_back(profile.wideResults ? result.readLong() : result.readInt());
        }
        return scores;
    };
    RoomFinishData finish = seatsAtFinish();
    result.skip(static_cast<std::size_t>(GAME_PLAYER * profile.resultSeatBytes));
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        const int zOzCount = result.readUShort();
        // The value is read before the seat is looked up, because an empty chair has its value in
        // the message too and skipping it would shift all that follows.
        if (const auto seat = finish.seats.find(chair); seat != finish.seats.end()) {
            seat->second.zOzCount = zOzCount;
        }
    }
    // Without a message the totals stay those that the seats have shown.
    if (!reader) {
        return finish;
    }
    const auto totals = readScores();
    finish.uJuNum = result.count(profile.resultRounds);
    for (auto& [chair, seat] : finish.seats) {
        seat.lTotalScore = totals[chair];
    }
    // Rounds are numbered from 1, and the message has a row for each possible one, not just for
    // those played.
    for (int played = 1; played <= profile.resultRounds; ++played) {
        const auto scores = readScores();
        for (auto& [chair, seat] : finish.seats) {
            seat.EveryScore[played] = scores[chair];
        }
    }
    return finish;
}

bool TableLogic::settlementShown() const {
    const auto* settlement = UISettlement::getInstance();
    return settlement && settlement->IsOpen();
}

void TableLogic::closeSettlement() {
    UISettlement::getInstance()->Close();
}

void TableLogic::fillSummary(const RoomFinishData& roomFinishData) {
    UIOver::getInstance()->InitEnd(roomFinishData);
}

void TableLogic::openSummary() {
    UITable::getInstance()->show("PropMenu", false);
    GameSocketBase::getInstance().closeOpenRoomDismissMenu();
    UIOver::getInstance()->Open();
}

bool TableLogic::awaitsRoundEnd() const {
    // Both must agree: this table still runs a round, and the session still says that the game is
    // on.
    return isGaming() && GlobalDataManager::getInstance().isPlaying();
}

bool TableLogic::awaitsSettlement() const {
    return awaitsRoundEnd() || gameEndAniming() || (profile.settlementOutlastsRoom && settlementShown());
}

// It may come before the last round's end. The summary waits for that one's settlement to be left, unless
// none is to come.
void TableLogic::onOpenRoomFinishCallback(ZOzReader& pSocketData) {
    // Must come before the result is read, since seatsAtFinish takes totalRound from the count.
    if (awaitsRoundEnd()) {
        countRound();
    }
    roomFinish = true;
    fillSummary(readRoomResult(&pSocketData));
    if (!awaitsSettlement()) {
        giveUpRound();  // its end was missed
        openSummary();
    }
}

// Whatever the game still sends comes too late.
void TableLogic::giveUpRound() {
    // A table already cleared stays so, which lets openRound skip its reset; any other state ends
    // as settled.
    state_ = isCleared() ? Round::cleared : Round::settled;
    endSequences();
    closeSettlement();
}

// The room was given up, so the summary opens at once instead of waiting for a round's end.
void TableLogic::onOpenRoomDismissResultCallback(ZOzReader* pSocketData) {
    constexpr std::size_t withoutData = 9;
    if (!pSocketData) {
        return;
    }
    roomFinish = true;
    giveUpRound();
    // A message of nine bytes or fewer brings no result, and the summary is filled from the seats
    // alone. One of ten is read.
    fillSummary(readRoomResult(pSocketData->size() > withoutData ? pSocketData : nullptr));
    openSummary();
}

void TableLogic::onFrameUserChatCallback(std::uint32_t crFontColor, std::uint32_t dwSendUserID,
                                         const std::string& szChatMessage) {
    const auto* sender = GlobalDataManager::getInstance().getUserByID(dwSendUserID);
    if (!sender || !sits(*sender)) {
        return;
    }
    constexpr int longestChat = 60;
    auto& screen = *UITable::getInstance();
    // A colour other than 0 is not a colour but the number of a prop, and the text goes along
    // unshortened. Props take the sender's chair as well, while chat takes his place on the
    // screen.
    if (crFontColor != 0) {
        screen.OnGetUsePropItem(sender->wChairID, static_cast<int>(crFontColor), szChatMessage);
    } else {
        screen.ShowUserChat(seatSlot(sender->wChairID), shownText(szChatMessage, longestChat),
                            sender->wChairID);
    }
}

void TableLogic::onFrameUserVoiceCallback(std::uint32_t dwUserID, const std::string& szVoiceUrl) {
    const auto* sender = GlobalDataManager::getInstance().getUserByID(dwUserID);
    if (sender && sits(*sender)) {
        UITable::getInstance()->PlayVoice(seatSlot(sender->wChairID), szVoiceUrl);
    }
}

void TableLogic::onUserGPSInfoCallback(std::vector<GPSInfo> datainfo) {
    UITable::getInstance()->UpdateGPSData(datainfo);
}

void TableLogic::ChangeTable() {
    GameSocketBase::getInstance().ChangeTable();
    // The count starts again with the new table, before the offer redraws the seats.
    GlobalDataManager::getInstance().setOpenPlayCount(0);
    offer();
}

void TableLogic::showScores() {
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (const auto* user = userAt(chair)) {
            UITable::getInstance()->ShowScore(seatSlot(chair), user->lScore.value_or(0));
        }
    }
}

// Leads on from a settlement: to the summary if the room has ended, to another table if a gold
// room's player has lost his chair, or else to the next round. If that one already runs, only the
// scores are shown.
void TableLogic::checkRoundData() {
    auto& session = GameSocketBase::getInstance();
    showScores();
    if (roomFinish) {
        openSummary();
    } else if (GlobalDataManager::getInstance().isGoldenGame() && !isSeat(ownChair()) &&
               !session.table.rests()) {
        ResetAll();
        ChangeTable();
    } else if (!isGaming()) {
        ResetAll();
        // Copied because GetRoomUsers replaces the snapshot. After the last round the copy
        // returns, or those who sat down since would stand in the room's result.
        const auto players = users;
        GetRoomUsers();  // some have sat down during the round
        showScores();
        if (playedOut()) {
            users = players;  // the room's result names them
        }
        // Somebody without a chair can't be ready, but the parts still move on.
        if (isSeat(ownChair())) {
            session.sendReadyMsg();
        }
        tellParts(&TablePart::onNextRound);
    }
}

}  // namespace tables
