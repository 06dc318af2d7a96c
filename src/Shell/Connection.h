#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Engine/World.h"
#include "Shell/WebRequest.h"
#include "Shell/ZOzReader.h"

namespace tables {

// Where bytes go to and come from: an app puts its own servers behind this. What arrives from the game server
// goes to GameSocketBase.
class Connection {
  public:
    virtual ~Connection() = default;

    // The running World's connection; without one nothing is sent and every request fails.
    static Connection* current() { return World::current().find<Connection>(); }
    // Tells it when the running call is over, so it may answer at once. False without a connection.
    static bool tell(std::function<void(Connection&)> call) {
        if (current()) {
            World::current().scheduler.soon([call = std::move(call)] {
                if (auto* connection = current()) {
                    call(*connection);
                }
            });
        }
        return current() != nullptr;
    }

    virtual void connect() {}
    virtual void close() {}
    virtual void send(int /*main*/, int /*sub*/, const Bytes& /*body*/) {}
    // What a player asks of the game session, by the name of the call: sendReadyMsg, sendRequestSitRoom.
    virtual void session(const std::string& /*call*/, const std::vector<std::string>& /*arguments*/) {}

    using OnReply = WebRequest::Handler;
    virtual void request(const std::string& /*command*/, const std::vector<std::string>& /*arguments*/,
                         OnReply /*onReply*/) {}

    using OnFile = std::function<void(std::optional<Bytes>)>;
    virtual void download(const std::string& /*url*/, OnFile onFile) { onFile({}); }
    // A voice message is played by the app; the table needs its seconds.
    using OnAudio = std::function<void(std::optional<double> seconds)>;
    virtual void downloadAudio(const std::string& /*url*/, OnAudio onAudio) { onAudio({}); }
};

}  // namespace tables
