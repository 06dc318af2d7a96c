#pragma once

#include <array>
#include <map>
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
// The same with another way to ask for the player's contact.
std::vector<QuickPhrase> friendlyPhrases();

// What a player may choose when opening a room: rules by bit, rounds by their cost in room cards.
struct RoomOptions {
    struct Rule {
        std::string caption;
        int bit = 0;
        int group = 0;    // of the rules of one group, counted from 1, exactly one is on
        int needs = 0;    // counts only with the rules of these bits
        bool on = false;  // at first; of a group it is the first rule
        int row = 2;      // of the page's toggles
    };
    struct Rounds {
        int rounds = 0;
        int cards = 0;
        int bit = 0;
        int sharedCards = 0;  // for each player, where they can share the cost
    };
    // A number of players with the kind of its rooms.
    struct Players {
        int players = 0;
        int kind = 0;
    };

    std::string root;  // the panel's object
    std::vector<Rule> rules{};
    std::vector<Rounds> rounds{{4, 4}, {8, 8}, {16, 16}};
    // In place of rounds a room may last until a team has passed the ace: once, twice and so on. The rounds
    // tell the server so.
    std::vector<Rounds> passes{};
    int cardsWithoutRounds = 4;
    bool lobbySetsCost = false;    // of the rounds, unless they are shared
    std::vector<Players> seats{};  // the first is on; none where there is nothing to choose
    int captionGap = 8;            // blanks before the cost
    bool showsFree = false;        // in place of the cost
    int players = 4;
};

// A seat on the screen: its group of widgets and where that lies.
struct SeatGroup {
    std::string name;
    Vector3 place;
};

// Groups of widgets that not every table has.
struct TableWidgets {
    bool winds = false;       // at the seats
    bool dealers = false;     // marks of the dealer and the room's owner
    bool location = false;    // how far the players are apart
    bool spectators = false;  // the mark of one who watches
    bool props = false;       // that fly from player to player
    bool propMenu = false;    // to throw them, at a player's seat
    bool rules = false;
};
constexpr TableWidgets allWidgets{.winds = true,
                                  .dealers = true,
                                  .location = true,
                                  .spectators = true,
                                  .props = true,
                                  .propMenu = true,
                                  .rules = true};

// What a game's table differs in, as data by subject. The defaults are the reference game's.

struct SeatStyle {
    // By view seat.
    std::vector<SeatGroup> seats{
        {"1", {-650, -215, 0}}, {"4", {-650, 110, 0}}, {"3", {330, 330, 0}}, {"2", {650, 110, 0}}};
    int strangerTurn = 0;  // the view seat of the first chair for who never had one
    TableWidgets widgets = allWidgets;
    int noDealerBit = 0;  // the room rule under which no seat is marked as the dealer's
    bool shortensScores = true;
    // What comes before a clip in a man's and in a woman's voice.
    std::array<std::string, 2> voices{"", "g_"};
    std::vector<QuickPhrase> phrases = quickPhrases();
    bool keepsLastSeats = false;  // who leaves after the last round is still seen
    bool ranksHideNames = false;  // in a rank game the others are told by where they sit
    bool queuesVoices = true;     // messages don't speak over each other
    bool invitesInOpenRoomOnly = true;
    std::string readyCaption = "准备";
    std::string roomCaption = "房号:";  // before the room's number
    bool titlesRoom = true;             // the game's name stands above it until the first round
};

// A round's settlement.
struct SettlementStyle {
    bool settlementMarksDealer = true;
    std::string scoreUnit = "分";         // behind the score of a line
    bool fontMarksWinners = false;        // of a sum; otherwise it marks the gains
    bool signsSums = true;                // unless the font marks winners, gains have a plus
    bool shortensSums = true;             // and their parts
    bool leavesMatches = false;           // "换桌" and "离开" not only in gold rooms
    bool settlementOutlastsRoom = false;  // the room's result waits until it is left
};

// A room's result, and the summary that shows it.
struct ResultStyle {
    int resultRounds = 16;       // in the score table
    int resultSeatBytes = 0;     // for each player before the wins
    bool wideResults = false;    // scores of 64 bits
    int summaryRounds = 16;      // as many as the summary has lines for
    bool bestFirst = false;      // the players by their totals, not by their chairs
    bool signsResults = true;    // gains have a plus
    bool returnsToRanks = true;  // a rank game's summary names no winner and leads back to the ranks
};

struct TableProfile : SeatStyle, SettlementStyle, ResultStyle {
    int kind = 0;
    // The game's kinds with their numbers of players; without any there is the one kind, and the room tells.
    std::map<int, int> kinds;
    std::string title;  // the first line of the room label, unless it is the game's name
    RoomOptions room;
    double itemTime = 2;  // seconds that each item of a replay takes besides its own
    std::string recordLevelRoom = "RecordLevelRoom";  // the button that leaves a replay
};

}  // namespace tables
