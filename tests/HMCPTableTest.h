#pragma once

#include <string>

#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/HMCP/HMCPLogic.h"

namespace tables::HMCP {

// A live table of the long-card game; the player sits on chair 1.
class HMCPTableTest : public testing::Test, protected Client {
  protected:
    explicit HMCPTableTest(std::uint32_t rules = 0x21) {
        data.serverType = SERVER_TYPE_ROOM;
        data.roomData = RoomData{.wTotalPlayNum = 6, .dwGameSet = rules};
        openTable(HMCP_GAME_KIND_ID, 3);
        game().onOpenRoomEnterCallbcak();
    }

    static std::string seat(int view) { return seatText(view); }
    static void tap(int place) { cardAt(place)->get<Button>()->click(); }
    void drag(int place, double rise) {
        cardAt(place)->get<Button>()->press(true);
        world.pointer.y += rise * world.pointer.screenHeight;
        cardAt(place)->get<Button>()->press(false);
    }
    // Whether an action button is offered.
    static bool offered(const std::string& button) { return at(button).localPosition.x < 3000; }

    // The own hand of 22 or 23 cards, in a round that a chair begins.
    void start(int dealer, const std::string& hand, int action = 0,
               const std::string& xiCards = "0*3 B:0*5") {
        receive(100, "B:1,2 W:" + std::to_string(dealer) + "," + std::to_string(dealer) + " B:" +
                         std::to_string(action) + " B:" + hand + " B:50 B:" + xiCards + " B:W5,T9 B:15,10");
    }
    void deal(int dealer, const std::string& hand, int action = 0) {
        start(dealer, hand, action);
        world.advance(4);
        heard();
    }
};

inline const std::string waitingHand = "W1,W1,W2,W3,W4,W5,W5,W6,B2,B2,B2,B3,B4,B5,T1,T4,T4,T4,T5,T6,T7,RED,0";
inline const std::string dealersHand =
    "W1,W1,W2,W3,W4,W5,W5,W6,B2,B2,B2,B3,B4,B5,T1,T4,T4,T4,T4,T6,T7,RED,QIAN";

}  // namespace tables::HMCP
