#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Shell/Connection.h"

namespace tables {

class RecordFolder;

// The other end of a scripted table's connection: keeps what is sent, passes on what the player says,
// lets the others agree to end the room, and answers requests for recorded rounds from their folder.
class ScriptConnection : public Connection {
  public:
    static ScriptConnection& current() { return static_cast<ScriptConnection&>(*Connection::current()); }

    std::map<int, Bytes> sent;  // the last of each message, until it is awaited
    std::shared_ptr<const RecordFolder> records;
    std::map<std::string, double> voices;  // seconds by address

    void send(int main, int sub, const Bytes& body) override;
    void session(const std::string& call, const std::vector<std::string>& arguments) override;
    void request(const std::string& command, const std::vector<std::string>& arguments,
                 OnReply onReply) override;
    void download(const std::string& url, OnFile onFile) override;
    void downloadAudio(const std::string& url, OnAudio onAudio) override;
};

}  // namespace tables
