/*
 * Fills in the settings in which the card games differ from the mahjong defaults; a field left out
 * keeps its default, and {} empties an optional message number, so that LessGold registers no
 * handler.
 */
#include "Games/GoldRoom/GoldRoomProfile.h"

namespace tables {

GoldRoomProfile cardGoldRoom() {
    return {
        .SUB_S_TRUSTEE = 118,
        .SUB_S_GIVEUP = {},
        .SUB_S_LESSGOLD = {},
        .SUB_S_USERGOLDNOTIFY = {},
        .SUB_S_SOCRECHANGE = {},
        .shownTickets = 1,
        .ticketsForGains = true,
        .idleSeconds = 20,
        .idleSecondsAtEnd = 20,
        .beforeBaseScore = " 底分:",
        .shortScore = formatScoreTextNotPoint,
        .hidesOthers = true,
        .tellsWait = true,
        .trusteeSize = 1,
        .refuseWidth = 180,
    };
}

}  // namespace tables
