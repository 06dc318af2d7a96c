#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Engine/World.h"
#include "Shell/Asked.h"
#include "Shell/GameLogic.h"
#include "Shell/ZOzWriter.h"

namespace tables {

// Sends the client messages of a game. There is none while there is no connection. Once that is back, a round
// that was running has to be told anew first: what the player sees of it may have passed.
class GameSocketMgr {
  public:
    void sendSocketData(int main, int sub, const ZOzWriter& writer);
};

// The game session: owns the connection to the game server, and hands what arrives to its current game.
class GameSocketBase {
  public:
    static GameSocketBase& getInstance() { return World::current().single<GameSocketBase>(); }

    GameLogic* currentGame = nullptr;

    GameSocketMgr* gameSocketMgr();
    void setConnected(bool connected);
    // What the player has asked for at the table. While another one is on its way, he asks this one for
    // nothing. No answer outlives the connection.
    Asked ready, chair, table;
    int askedChair = 0;
    bool mayAsk(const Asked& wish) const { return !wish.rests() && !table.rests(); }
    // The server has told a round as it is now: the player is ready, and what he sees holds.
    void roundTold() {
        ready.answered();
        interrupted_ = false;
    }

    void initSocketBase();
    void doStartConnect();
    void doCloseConnect();
    void tryReconnectServer();

    void sendReadyMsg();
    void sendRequestReadyRoom();
    void sendRequestSitRoom(int wantedChair);
    void sendRequestStandUpRoom();
    void sendUserChat(const std::string& text);
    void sendUserProp(std::uint32_t target, int prop);
    // A voice message: the app records from one call to the other, and sends it then. Who leaves the table
    // has ended it.
    void startUserVoice();
    void sendUserVoice();
    void showStand();
    // Out of the room. The players of a private one leave it together, which is asked first.
    void quitRoom();
    bool showLeaveRoom();
    void showOpenRoomDismissMenu();
    void closeOpenRoomDismissMenu();
    void doOpenRoomDismiss();
    void ChangeTable();

    // Gold rooms
    void AutoStandup();
    void sendBuyGoldMsg(int diamonds);
    void sendRefreshCurrencyMsg(int kind);
    void JoinSendBetData(int multiple);
    // The card counter was bought.
    void sendCardTools();

    // Both leave the table once the running call is over.
    void backToMainMenu();
    void backToScene(const std::string& name);

    // The table was left: nothing more is delivered to it or sent by it.
    void endGame();

  private:
    void connect();
    void disconnect();
    // Whether it is asked now: once, unless no answer comes.
    bool askFor(Asked& wish, const std::string& call, const std::vector<std::string>& arguments = {});

    GameSocketMgr mgr_;
    bool connected_ = false;
    bool opened_ = false;            // connected, or on the way
    bool interrupted_ = false;       // since a round was told
    bool recording_ = false;         // a voice message
    std::uint64_t dismissMenu_ = 0;  // the tip's number
};

}  // namespace tables
