#pragma once

#include <array>
#include <string>
#include <vector>

#include "Engine/Scene.h"

namespace tables {

// A quick phrase and the clip that speaks it; some have none.
struct QuickPhrase {
    std::string text;
    std::string clip;
};

const std::vector<QuickPhrase>& quickPhrases();

// What a player may choose when opening a room: rules by bit, rounds by their cost in room cards. Of the
// rules of one group, counted from 1, exactly one is on.
struct RoomOptions {
    struct Rule {
        std::string caption;
        int bit = 0;
        int group = 0;
    };
    struct Rounds {
        int rounds = 0;
        int cards = 0;
        int bit = 0;
    };

    std::string root;  // the panel's object
    std::vector<Rule> rules;
    std::vector<Rounds> rounds{{4, 4}, {8, 8}, {16, 16}};
    int cardsWithoutRounds = 4;
    int captionGap = 8;  // blanks before the cost
    int players = 4;
    int roomSet = 0x04;
};

// A seat on the screen: its group of widgets and where that lies.
struct SeatGroup {
    std::string name;
    Vector3 place;
};

// What a game's table differs in, as data. The defaults are the reference game's.
struct TableProfile {
    int kind = 0;
    std::string title;  // the first line of the room label
    RoomOptions room;
    // By view seat.
    std::vector<SeatGroup> seats{
        {"1", {-650, -215, 0}}, {"4", {-650, 110, 0}}, {"3", {330, 330, 0}}, {"2", {650, 110, 0}}};
    // Seats have winds, a dealer and a room owner, and tell where their players are.
    bool hasWinds = true;
    int noDealerBit = 0;  // the room rule under which no seat is marked as the dealer's
    // What comes before a clip in a man's and in a woman's voice.
    std::array<std::string, 2> voices{"", "g_"};
    std::vector<QuickPhrase> phrases = quickPhrases();
    bool invitesInOpenRoomOnly = true;
    int resultRounds = 16;  // rounds in the room result's score table
    // In the settlement: what follows the score of a line, and whether the font of a sum tells the winners
    // rather than the gains, which have a plus otherwise.
    std::string scoreUnit = "分";
    bool fontMarksWinners = false;
};

}  // namespace tables
