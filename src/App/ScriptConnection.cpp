#include "App/ScriptConnection.h"

#include "App/RecordFolder.h"
#include "Shell/WebRequest.h"

void ScriptConnection::send(int /*main*/, int sub, const Bytes& body) {
    sent[sub] = body;
}

void ScriptConnection::request(const std::string& command, const std::vector<std::string>& arguments) {
    if (command == "getReplayData") {
        const auto& replaycode = arguments.front();
        const bool found = records && records->file(replaycode);
        World::current().scheduler.nextFrame([command, reply = WebRequest::Reply{found, replaycode}] {
            WebRequest::getInstance().onReply(command, reply);
        });
    }
}

void ScriptConnection::download(const std::string& url, OnFile onFile) {
    World::current().scheduler.nextFrame(
        [onFile, bytes = records ? records->file(url) : std::nullopt] { onFile(bytes); });
}

void ScriptConnection::downloadAudio(const std::string& url, OnAudio onAudio) {
    const auto voice = voices.find(url);
    onAudio(voice == voices.end() ? std::nullopt : std::optional(voice->second));
}
