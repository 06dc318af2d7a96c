#pragma once

#include <string>
#include <vector>

// A quick phrase and the clip that speaks it; some have none.
struct QuickPhrase {
    std::string text;
    std::string clip;
};

const std::vector<QuickPhrase>& quickPhrases();

// What a player may choose when opening a room: rules by bit, rounds by their cost in room cards.
struct RoomOptions {
    struct Rule {
        std::string caption;
        int bit = 0;
    };
    struct Rounds {
        int rounds = 0;
        int cards = 0;
    };

    std::string root;  // the panel's object
    std::vector<Rule> rules;
    std::vector<Rounds> rounds{{4, 4}, {8, 8}, {16, 16}};
    int cardsWithoutRounds = 4;
    int players = 4;
    int roomSet = 0x04;
};

// What a game's table differs in, as data. The defaults are the reference game's.
struct TableProfile {
    int kind = 0;
    std::string title;  // the first line of the room label
    RoomOptions room;
    std::vector<QuickPhrase> phrases = quickPhrases();
    bool invitesInOpenRoomOnly = true;
    int resultRounds = 16;  // rounds in the room result's score table
};
