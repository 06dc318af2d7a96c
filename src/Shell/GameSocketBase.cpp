/*
 * Carries the game session over the connection. Requests by name go through ask, which logs them
 * and leaves the call to the Connection for when the running call is over. Those to get ready,
 * take a chair or change the table pass askFor first, which holds them back while an earlier wish
 * rests. Game messages go through the GameSocketMgr instead. Connecting and disconnecting both
 * pass through setConnected, where a change of state ends the resting wishes.
 */
#include "Shell/GameSocketBase.h"

#include <utility>
#include <vector>

#include "Shell/Connection.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/UITipManager.h"

namespace tables {

namespace {

using Arguments = std::vector<std::string>;

void say(const std::string& call, const Arguments& arguments = {}) {
    std::string line = call;
    for (const auto& argument : arguments) {
        line += " " + argument;
    }
    World::current().output.say("session", line);
}

// Asks the server.
void ask(const std::string& call, const Arguments& arguments = {}) {
    say(call, arguments);
    // Copies the arguments, since the call runs later. Without a connection the request is logged
    // but goes nowhere.
    Connection::tell([=](Connection& connection) { connection.session(call, arguments); });
}

// Puts a space and two digits for each byte: 1 and 47 become " 01 2f", which follows the message
// number in the log.
std::string hexText(const Bytes& bytes) {
    constexpr auto digits = "0123456789abcdef";
    std::string text;
    for (const auto byte : bytes) {
        text += {' ', digits[byte >> 4], digits[byte & 15]};
    }
    return text;
}

}  // namespace

void GameSocketMgr::sendSocketData(int main, int sub, const ZOzWriter& writer) {
    World::current().output.say("sent", std::to_string(sub) + hexText(writer.bytes()));
    // The bytes are captured by value because the writer may be gone when the call runs.
    Connection::tell(
        [=, body = writer.bytes()](Connection& connection) { connection.send(main, sub, body); });
}

GameSocketMgr* GameSocketBase::gameSocketMgr() {
    // After an interruption a running round blocks sending until roundTold clears the flag;
    // outside a round the connection alone decides.
    const bool outdated = interrupted_ && currentGame && currentGame->isGaming();
    return connected_ && !outdated ? &mgr_ : nullptr;
}

void GameSocketBase::setConnected(bool connected) {
    // Only a real change ends the wishes; being told the same state twice leaves them resting.
    if (std::exchange(connected_, connected) != connected) {
        for (auto* wish : {&ready, &chair, &table}) {
            wish->answered();
        }
    }
    // Stays set when the connection is lost, so that endGame still closes it. Only disconnect
    // clears it.
    opened_ = opened_ || connected;
    interrupted_ = interrupted_ || !connected;
}

// A connection that takes its time says so itself, by setConnected.
void GameSocketBase::connect() {
    setConnected(true);
    Connection::tell([](Connection& connection) { connection.connect(); });
}

void GameSocketBase::disconnect() {
    setConnected(false);
    // Has to follow setConnected, which keeps the flag as it was.
    opened_ = false;
    Connection::tell([](Connection& connection) { connection.close(); });
}

void GameSocketBase::initSocketBase() {
    say("initSocketBase");
    setConnected(false);
}

void GameSocketBase::doStartConnect() {
    say("doStartConnect");
    connect();
}

void GameSocketBase::doCloseConnect() {
    say("doCloseConnect");
    disconnect();
}

void GameSocketBase::tryReconnectServer() {
    say("tryReconnectServer");
    // Passing through the disconnected state ends the resting wishes and marks a running round as
    // interrupted, so its messages wait for roundTold.
    disconnect();
    connect();
}

bool GameSocketBase::askFor(Asked& wish, const std::string& call, const std::vector<std::string>& arguments) {
    // Runs when the wish's time is up without an answer, and lets the game offer the choices
    // again.
    const auto onSilence = [this] {
        if (currentGame) {
            currentGame->offer();
        }
    };
    // The wish starts to rest only if mayAsk allows it, so a refused request leaves no timer
    // behind.
    const bool asks = mayAsk(wish) && wish.ask(onSilence);
    if (asks) {
        ask(call, arguments);
    }
    return asks;
}

void GameSocketBase::sendReadyMsg() {
    askFor(ready, "sendReadyMsg");
}

void GameSocketBase::sendRequestReadyRoom() {
    askFor(ready, "sendRequestReadyRoom");
}

void GameSocketBase::sendRequestSitRoom(int wantedChair) {
    // The chair is remembered only if the request went out; otherwise askedChair still names the
    // one being waited for.
    if (askFor(chair, "sendRequestSitRoom", {std::to_string(wantedChair)})) {
        askedChair = wantedChair;
    }
}

void GameSocketBase::sendRequestStandUpRoom() {
    ask("sendRequestStandUpRoom");
}

void GameSocketBase::sendUserChat(const std::string& text) {
    ask("sendUserChat", {text});
}

void GameSocketBase::sendUserProp(std::uint32_t target, int prop) {
    ask("sendUserProp", {std::to_string(target), std::to_string(prop)});
}

void GameSocketBase::startUserVoice() {
    recording_ = true;
    ask("startUserVoice");
}

void GameSocketBase::sendUserVoice() {
    // Does nothing unless a recording runs, so endGame can call it in any case.
    if (std::exchange(recording_, false)) {
        ask("sendUserVoice");
    }
}

void GameSocketBase::showStand() {
    ask("showStand");
}

void GameSocketBase::quitRoom() {
    if (GlobalDataManager::getInstance().leavesTogether()) {
        showOpenRoomDismissMenu();
    } else if (showLeaveRoom()) {
        backToMainMenu();
    }
}

bool GameSocketBase::showLeaveRoom() {
    say("showLeaveRoom");
    const auto& data = GlobalDataManager::getInstance();
    // Only a seated player is kept in by a running game; someone without a chair may leave.
    if (data.isPlaying() && data.getSelfChair() != INVALID_CHAIR) {
        UIToast::Show("游戏进行中，不能离开。");
        return false;
    }
    return true;
}

void GameSocketBase::showOpenRoomDismissMenu() {
    say("showOpenRoomDismissMenu");
    // The number is kept so that closeOpenRoomDismissMenu can withdraw the tip. The request itself
    // waits for the confirming button.
    dismissMenu_ = UITipManager::ShowTip("是否申请解散房间？", "确定", "取消",
                                         [] { getInstance().doOpenRoomDismiss(); });
}

void GameSocketBase::closeOpenRoomDismissMenu() {
    UITipManager::Withdraw(dismissMenu_);
}

void GameSocketBase::doOpenRoomDismiss() {
    ask("doOpenRoomDismiss");
}

void GameSocketBase::ChangeTable() {
    // While this wish rests, mayAsk also refuses to get ready or take a chair, as both concern the
    // table being left.
    askFor(table, "ChangeTable");
}

void GameSocketBase::AutoStandup() {
    ask("AutoStandup");
}

void GameSocketBase::sendBuyGoldMsg(int diamonds) {
    ask("sendBuyGoldMsg", {std::to_string(diamonds)});
}

void GameSocketBase::sendRefreshCurrencyMsg(int kind) {
    ask("sendRefreshCurrencyMsg", {std::to_string(kind)});
}

void GameSocketBase::JoinSendBetData(int multiple) {
    ask("JoinSendBetData", {std::to_string(multiple)});
}

void GameSocketBase::sendCardTools() {
    ask("sendCardTools");
}

void GameSocketBase::backToMainMenu() {
    say("backToMainMenu");
    ScriptSceneManager::getInstance().LoadScene("MainMenu");
}

void GameSocketBase::backToScene(const std::string& name) {
    say("backToScene", {name});
    ScriptSceneManager::getInstance().LoadScene(name);
}

void GameSocketBase::endGame() {
    // A recording is ended before the connection closes. The game is let go before disconnect, so
    // nothing reaches it from there on.
    sendUserVoice();
    currentGame = nullptr;
    if (opened_) {
        disconnect();
    }
}

}  // namespace tables
