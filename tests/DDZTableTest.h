#pragma once

#include <string>

#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/DDZ/DDZTable.h"
#include "Games/DDZ/UIJQDDZ.h"

namespace tables::DDZ {

inline const std::string ownHand = "JOKER,D2,SA,HK,HQ,DJ,SJ,D10,C10,H10,D9,C8,H8,D7,S6,D4,H3";

// A live table of Dou Di Zhu; the player sits on chair 1.
class DDZTableTest : public testing::Test, protected Client {
  protected:
    DDZTableTest() { enter(SERVER_TYPE_ROOM); }

    void enter(int serverType) {
        data.serverType = serverType;
        data.roomData = RoomData{.wTotalPlayNum = 6, .dwGameSet = 0x10};
        openTable(QZ_DZZ_KIND_ID, 3);
        game().onOpenRoomEnterCallbcak();
    }
    static DDZTable& game() { return *DDZTable::getInstance(); }

    void deal() { receive(101, "I:1 B:" + ownHand + ",0*3 I:1 T:0*3"); }
    // A dealt round whose lord is known.
    void confirm(int lord) {
        deal();
        world.advance(4);
        receive(103, "B:C3,S3,H4 W:" + std::to_string(lord) + " I:3");
        heard();
    }
    // The table's return to a round or, at status 0, to none.
    void restore(int gameStatus, const std::string& fields) {
        data.gameStatus = gameStatus;
        auto reader = body(fields);
        game().onFrameGameSceneCallback(reader);
        EXPECT_TRUE(!reader.overrun() && reader.atEnd() == (gameStatus == 101));
    }
    void end(const std::string& springs, const std::string& results) {
        receive(112, "I:6 B:64 T:" + springs + " B:2,0,1 B:D5,S5,0*18 B:0*20 B:H5,0*19 B:" + results +
                         " L:-6,12,-6");
    }

    std::string pose(int viewSeat) {
        return UIJQDDZ::getInstance()->figures->figures().at(static_cast<std::size_t>(viewSeat)).pose;
    }
};

}  // namespace tables::DDZ
