#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Engine/World.h"
#include "Shell/ZOzReader.h"

namespace tables {

// The web service's requests. A reply comes back through the handler of its command.
class WebRequest {
  public:
    using Fields = std::map<std::string, std::string>;
    // The payload is a text, or fields by name and a list of records.
    struct Reply {
        bool result = false;
        std::string info;
        Fields fields{};
        std::vector<Fields> list{};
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
    // The players who play a game most.
    void g_SendGetUserPlayRecord(int kind, int serverType, int entries);
    void g_SendGetGameMessage(int cursor) { send("get_game_message", {std::to_string(cursor)}); }
    void g_sendGetGameRedPointGuideDate() { send("get_redpoint1", {}); }
    void g_SendGetRedPackList(int redId) { send("get_red_pack_list", {std::to_string(redId)}); }
    void g_SendGetReceiveRedEnvelops(int redId) { send("get_ReceiveRedEnvelops", {std::to_string(redId)}); }
    void g_live_show_get() { send("live_show_get", {}); }
    void g_live_show_gain_orange() { send("live_show_gain_orange", {}); }
    void g_SendBuyNewGoods(int goodsId) { send("user_buy_goods", {std::to_string(goodsId)}); }
    // The allowance after a heavy loss: what there is, and one of it.
    void g_SendSpecialGift(int kind) { send("game_bankrupt_allowance_list", {std::to_string(kind)}); }
    void g_SendBuySpecial(int kind, int price, std::int64_t amount) {
        send("game_bankrupt_allowance",
             {std::to_string(kind), std::to_string(price), std::to_string(amount)});
    }

  private:
    void send(const std::string& command, const std::vector<std::string>& arguments);
    // The player can do nothing else until the reply comes. Who asks again has given up the first one's.
    void sendAndWait(const std::string& command, const std::vector<std::string>& arguments);
    void send(const std::string& command, const std::vector<std::string>& arguments, const Handler& onReply);

    std::string awaited_;
    std::map<std::string, int> asked_;  // how often, where only the last counts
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
    // What rooms cost, by kind and from the shortest to the longest, where a game leaves that to the lobby.
    std::map<int, std::vector<int>> cardCost;
};

}  // namespace tables
