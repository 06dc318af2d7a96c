#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "Common/ACommonFunc.h"
#include "Engine/Scene.h"

namespace tables {

// What the gold rooms and matches of a game bring besides the game, as data. The defaults are those of the
// mahjong games.
struct GoldRoomProfile {
    // Diamonds to pay for gold.
    struct Exchange {
        int diamonds = 0;
        int gold = 0;
    };

    // Without a number it is a message that the game lacks.
    int SUB_S_TRUSTEE = 107;
    std::optional<int> SUB_S_GIVEUP = 122;
    std::optional<int> SUB_S_LESSGOLD = 123;
    std::optional<int> SUB_S_USERGOLDNOTIFY = 125;
    int SUB_S_ADDSCORE = 126;
    std::optional<int> SUB_S_SOCRECHANGE = 130;
    int SUB_C_TRUSTEE = 4;
    int SUB_C_GIVEUP = 13;

    // By the room's type.
    std::map<int, Exchange> exchanges{{1, {60, 60'000}},         {2, {60, 60'000}},
                                      {3, {100, 100'000}},       {4, {300, 300'000}},
                                      {5, {1'000, 1'000'000}},   {6, {5'000, 5'000'000}},
                                      {7, {25'000, 25'000'000}}, {8, {80'000, 80'000'000}}};

    // Whether a message tells the points won, or the new total.
    bool addsPoints = true;
    // The reason of the tickets that are shown before the settlement, 0 for none, and whether only those who
    // have won points show theirs.
    int shownTickets = 0;
    bool ticketsForGains = false;
    bool namesTickets = true;  // with the player's name

    // A player who sits idle is stood up after these seconds; it may take longer when the round's end is
    // being shown. Outside gold rooms he is made ready instead, and at once when he first sits down.
    int idleSeconds = 30;
    int idleSecondsAtEnd = 60;
    bool makesReady = true;

    // The room's name and its base score, which is shortened from 100000 on.
    std::string beforeBaseScore = "  底分:";
    std::function<std::string(double)> shortScore = [](double score) { return formatScoreText(score); };
    // The other seats show up with the first round.
    bool hidesOthers = false;
    bool tellsWait = false;  // for other players

    // Auto-play that was told before a round doesn't last into it.
    bool startEndsTrustee = false;
    // The switch of auto-play: its place, its size while it is on, and from where down it covers the hand.
    Vector3 trusteePlace{648, -220, 0};
    double trusteeSize = 1.3;
    double coverTop = -270;
    // Another switch above the cover, which a game without one gives no width.
    Vector3 refusePlace{0, -195, 0};
    double refuseWidth = 0;
    bool marksTrustees = false;  // at the other seats

    std::string sharesName = "股权";
    bool sharesInLimitCell = false;  // which then says all
    std::string pointsLabel = "Lbl_point";
    Vector3 pointsPlace{-640, -326, 0};
};

// What the card games have in common here.
GoldRoomProfile cardGoldRoom();

}  // namespace tables
