/*
 * Stands in for the far end of a connection without any network. Messages of the client are stored
 * for a script to take, while chat, dismissal and record requests are answered from this process.
 * Game callbacks, replies and files go through the world's scheduler with a delay of zero; the
 * length of a voice is handed over within the call itself.
 */
#include "App/ScriptConnection.h"

#include "App/RecordFolder.h"
#include "App/ScriptWords.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/WebRequest.h"

namespace tables {

namespace {

// The current game is looked up when the task runs, not when it is queued, so an answer is dropped
// if there is no game by then.
void answer(std::function<void(GameLogic&)> tell) {
    World::current().scheduler.after(0, [tell = std::move(tell)] {
        if (auto* game = GameSocketBase::getInstance().currentGame) {
            tell(*game);
        }
    });
}

}  // namespace

void ScriptConnection::send(int /*main*/, int sub, const Bytes& body) {
    sent[sub] = body;
}

// sendUserChat needs one argument and sendUserProp two; other calls than the three below do
// nothing.
void ScriptConnection::session(const std::string& call, const std::vector<std::string>& arguments) {
    const auto& data = GlobalDataManager::getInstance();
    if (call == "sendUserChat") {
        answer([self = data.selfUserID, text = arguments[0]](GameLogic& game) {
            game.onFrameUserChatCallback(0, self, text);
        });
    } else if (call == "sendUserProp") {
        // An unknown user leaves the chair text empty.
        const auto* target = data.getUserByID(valueOf<std::uint32_t>(arguments[0]));
        answer([self = data.selfUserID, prop = valueOf<std::uint32_t>(arguments[1]),
                chair = target ? std::to_string(target->wChairID) : ""](GameLogic& game) {
            game.onFrameUserChatCallback(prop, self, chair);
        });
    } else if (call == "doOpenRoomDismiss") {
        answer([](GameLogic& game) {
            ZOzReader withoutScores{Bytes()};
            game.onOpenRoomDismissResultCallback(&withoutScores);
        });
    }
}

void ScriptConnection::request(const std::string& command, const std::vector<std::string>& arguments,
                               OnReply onReply) {
    if (command == "getReplayData") {
        const auto& replaycode = arguments.front();
        // The folder is searched now and the task keeps its own reply, so later changes to records
        // don't matter.
        const WebRequest::Reply reply{records && records->file(replaycode), replaycode};
        World::current().scheduler.after(0, [onReply = std::move(onReply), reply] { onReply(reply); });
    }
}

void ScriptConnection::download(const std::string& url, OnFile onFile) {
    World::current().scheduler.after(
        0, [onFile, bytes = records ? records->file(url) : std::nullopt] { onFile(bytes); });
}

void ScriptConnection::downloadAudio(const std::string& url, OnAudio onAudio) {
    const auto voice = voices.find(url);
    onAudio(voice == voices.end() ? std::nullopt : std::optional(voice->second));
}

}  // namespace tables
