#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Engine/World.h"
#include "Shell/ZOzReader.h"

// The web service's requests. A reply comes back through the handler of its command.
class WebRequest {
  public:
    struct Reply {
        bool result = false;
        std::string info;
    };
    using Handler = std::function<void(const Reply&)>;

    static WebRequest& getInstance() { return World::current().single<WebRequest>(); }

    // The handler serves the scene that stands now.
    void AddCommand(const std::string& command, Handler handler);
    void RemoveCommand(const std::string& command) { handlers_.erase(command); }
    void onReply(const std::string& command, const Reply& reply);

    void g_SendGetReplayData(const std::string& replaycode);
    void g_SendCreateWXOpenRoomRequest(int kind, int cardCost, int players, int gameSet, int roomSet,
                                       int rounds, int startScore);

  private:
    void send(const std::string& command, const std::vector<std::string>& arguments);

    std::map<std::string, Handler> handlers_;
};

// A sound that was downloaded: its address and length.
struct AudioClip {
    std::string url;
    double seconds = 0;
};

// Downloads. An answer that comes after its scene was left is dropped.
class EngineWebRequest {
  public:
    static void g_GetFileData(const std::string& url, std::function<void(Bytes)> onOk,
                              std::function<void()> onFail);
    static void g_GetUrlAudio(const std::string& url, std::function<void(AudioClip)> onOk,
                              std::function<void()> onFail);
};

class UIMainMenuQZ {
  public:
    static UIMainMenuQZ& getInstance() { return World::current().single<UIMainMenuQZ>(); }
    // Whether rooms of the kind cost no room cards.
    bool IsFkFree(int kind) const;
    std::vector<int> freeKinds;
};
