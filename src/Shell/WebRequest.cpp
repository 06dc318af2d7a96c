/*
 * Sends commands to the web service, downloads files and sounds, and hands on what comes back. A
 * request goes through the private send methods to the Connection; its reply enters onReply, which
 * passes it to the handler of its command or, for a refusal without one, may show a notice.
 * sendAndWait also covers the screen until onReply uncovers it, with awaited_ and asked_ telling
 * which reply still counts. Where the Connection isn't reached, the same answer function is called
 * at once with a failure, so callers have one path for both.
 */
#include "Shell/WebRequest.h"

#include <algorithm>

#include "Shell/Connection.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/UITipManager.h"

namespace tables {

namespace {

// Answers come when they will; those for a scene that was left go nowhere.
template <class... Values>
std::function<void(Values...)> whileSceneStands(std::function<void(Values...)> call) {
    // The scene is taken when the callback is wrapped, not when it is called: the panel's root if
    // there is a panel, otherwise the world's scene. The reference is tested again at each call,
    // and an empty callback is skipped too.
    const auto* panel = ScriptSceneManager::getInstance().panel();
    const auto scene = panel ? panel->root().ref() : World::current().scene.ref();
    return [scene, call = std::move(call)](Values... values) {
        if (scene && call) {
            call(values...);
        }
    };
}

}  // namespace

void WebRequest::AddCommand(const std::string& command, Handler handler) {
    handlers_[command] = whileSceneStands(std::move(handler));
}

// Nobody handles a room's creation: the app takes the player there. A player who waits is told of any
// refusal.
void WebRequest::onReply(const std::string& command, const Reply& reply) {
    // Compared before awaited_ is cleared, because the choice of a notice below still needs the
    // outcome.
    const bool awaited = command == awaited_;
    if (awaited) {
        awaited_.clear();
        UIWaiting::Close();
    }
    if (const auto found = handlers_.find(command); found != handlers_.end()) {
        // A copy, because a handler may add or remove its own command while it runs, which would
        // destroy the function in the map.
        const auto handler = found->second;
        handler(reply);
    } else if (!reply.result && (awaited || !reply.info.empty())) {
        // A refusal that nobody waited for and that brings no text stays silent.
        UITipManager::ShowConfirm(reply.info.empty() ? "请求失败，请稍后再试。" : reply.info);
    }
}

void WebRequest::send(const std::string& command, const std::vector<std::string>& arguments) {
    send(command, arguments, [this, command](const Reply& reply) { onReply(command, reply); });
}

void WebRequest::send(const std::string& command, const std::vector<std::string>& arguments,
                      const Handler& onReply) {
    std::string line = command;
    for (const auto& argument : arguments) {
        line += " " + argument;
    }
    World::current().output.say("request", line);
    const auto answer = World::current().forApp(onReply);
    if (!Connection::tell([=](Connection& connection) { connection.request(command, arguments, answer); })) {
        answer(Reply{false, "网络连接失败，请稍后再试。"});
    }
}

void WebRequest::sendAndWait(const std::string& command, const std::vector<std::string>& arguments) {
    // One command is awaited at a time: a call with another command takes the first one's place,
    // and onReply then uncovers the screen for the newer one.
    awaited_ = command;
    UIWaiting::Show();
    // After two calls with the same command the count is 2, so the reply and the timeout that
    // carry 1 are both ignored.
    const int number = ++asked_[command];
    // Who handles the reply gives up himself.
    World::current().scheduler.after(
        UIWaiting::longest, whileSceneStands(std::function([this, command, number] {
            if (command == awaited_ && number == asked_[command] && !handlers_.contains(command)) {
                // The empty Reply has a false result and no text, so the player gets the general
                // failure notice and the cover goes.
                onReply(command, {});
            }
        })));
    send(command, arguments, [this, command, number](const Reply& reply) {
        if (number == asked_[command]) {
            onReply(command, reply);
        }
    });
}

void WebRequest::g_SendGetReplayData(const std::string& replaycode) {
    sendAndWait("getReplayData", {replaycode});
}

void WebRequest::g_SendCreateWXOpenRoomRequest(int kind, int cardCost, int players, int gameSet, int roomSet,
                                               int rounds, int startScore) {
    std::vector<std::string> arguments;
    for (const int value : {kind, cardCost, players, gameSet, roomSet, rounds, startScore}) {
        arguments.push_back(std::to_string(value));
    }
    sendAndWait("createWXOpenRoom", arguments);
}

void WebRequest::g_SendGetUserPlayRecord(int kind, int serverType, int entries) {
    sendAndWait("getUserPlayRecord",
                {std::to_string(kind), std::to_string(serverType), std::to_string(entries)});
}

void EngineWebRequest::g_GetFileData(const std::string& url, std::function<void(Bytes)> onOk,
                                     std::function<void()> onFail) {
    const auto answer = World::current().forApp(
        [ok = whileSceneStands(std::move(onOk)), fail = whileSceneStands(std::move(onFail))](
            std::optional<Bytes> file) { file ? ok(std::move(*file)) : fail(); });
    if (!Connection::tell([=](Connection& connection) { connection.download(url, answer); })) {
        answer(std::nullopt);
    }
}

void EngineWebRequest::g_GetUrlAudio(const std::string& url, std::function<void(AudioClip)> onOk,
                                     std::function<void()> onFail) {
    const auto answer =
        World::current().forApp([url, ok = whileSceneStands(std::move(onOk)),
                                 fail = whileSceneStands(std::move(onFail))](std::optional<double> seconds) {
            constexpr double longest = 60;
            // A clip of 75 seconds is given as 60; a shorter one keeps its length.
            seconds ? ok({url, std::min(*seconds, longest)}) : fail();
        });
    const bool fromWeb = url.starts_with("https://") || url.starts_with("http://");
    // Any other address fails through the same answer, without the Connection being asked.
    if (!fromWeb ||
        !Connection::tell([=](Connection& connection) { connection.downloadAudio(url, answer); })) {
        answer(std::nullopt);
    }
}

bool UIMainMenuQZ::IsFkFree(int kind) const {
    return std::find(freeKinds.begin(), freeKinds.end(), kind) != freeKinds.end();
}

}  // namespace tables
