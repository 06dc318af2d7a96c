/*
 * Packs the values one byte each, in their order, and passes them to the game socket if that can
 * be had now.
 */
#include "Shell/GameMessage.h"

#include "Shell/GameSocketBase.h"

namespace tables {

bool sendGameMessage(int message, const std::vector<int>& bytes) {
    constexpr int MDM_GF_GAME = 100;
    auto* connection = GameSocketBase::getInstance().gameSocketMgr();
    if (!connection) {
        return false;
    }
    ZOzWriter writer;
    for (const int byte : bytes) {
        writer.writeByte(byte);
    }
    connection->sendSocketData(MDM_GF_GAME, message, writer);
    return true;
}

}  // namespace tables
