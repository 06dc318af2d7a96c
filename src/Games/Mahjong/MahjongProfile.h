#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "Engine/Scene.h"
#include "Games/Mahjong/WeaveItem.h"
#include "Games/Table/TableProfile.h"
#include "Shell/Table/AudioDictionaries.h"

namespace tables {

// What a mahjong game's table differs in, as data by subject. The defaults are the reference game's; a game
// names only what it changes.

struct TileSet {
    int totalCard = 136;
    std::string wall;  // the wall's object below "MJTai"; its number of tiles names most of them
    int handSlots = 14;
    int meldPlaces = 4;
    // Names of the tile models and sprites, and the clips that name a discard, by tile index; 0 is no tile.
    std::vector<std::string> m_cbCardDataArray = tileNames();
    std::vector<std::string> m_cardAudio = tileClips();

    int MAX_INDEX() const { return static_cast<int>(m_cbCardDataArray.size()) - 1; }
    std::string wallObject() const { return "MJTai/" + (wall.empty() ? std::to_string(totalCard) : wall); }

    // The three suits without winds and dragons.
    void keepSuits();

    static std::vector<std::string> tileNames();
    static std::vector<std::string> tileClips();
};

// What an action button answers; a game's own choices follow.
enum Choice : int { ChoicePass, ChoiceChi, ChoicePeng, ChoiceGang, ChoiceHu, ChoiceOwn };

// An action button, seen while one of its claims is offered.
struct ActionButton {
    std::string object;
    std::string caption;
    int choice = ChoicePass;
    int claims = 0;
};

struct ClaimRules {
    ClaimCodes codes;
    // The first tile of the runs that WIK_LEFT, WIK_CENTER and WIK_RIGHT mean,
    // counted from the claimed one.
    std::array<int, 3> chiSteps{0, -1, -2};
    bool wildsInChi = true;  // as what they are
    bool namesChi = false;   // only the runs that the server offers
    // Another player's concealed kong lies open when the server tells its tile.
    bool opensAnGang = false;
    // The server names the claim of each kong candidate.
    bool namesGangs = false;
    int gangPlaces = 4;  // in its list of them
    // After a reconnect another player's concealed kong is covered again.
    bool coversRestoredAnGang = false;

    // Tapping a raised tile discards it, unless the player prefers to tap twice.
    bool tapsDiscard = false;
    // Any player's discard passes what is still offered, and ends the kongs told before.
    bool discardsEndOffers = false;
    // The server says when the hint button is to be seen.
    bool serverShowsHint = false;
    // The own turn takes it away until the hand waits again.
    bool turnHidesHint = false;

    // In the order of their places, of which each takes the next free one.
    std::vector<ActionButton> buttons = actionButtons();
    std::vector<Vector3> buttonPlaces{
        {501, -186, -40}, {301, -186, -40}, {126, -186, -40}, {-49, -186, -40}, {-224, -186, -40}};
    int gangChoices = 3;  // places in the kong chooser
    // Six buttons in the room of the five.
    static std::vector<Vector3> closeButtonPlaces();

    static std::vector<ActionButton> actionButtons();
    void dropButton(int choice) {
        std::erase_if(buttons, [choice](const auto& button) { return button.choice == choice; });
    }
};

// The fields in which the games' records differ. What no field says, the game's own reader does.
struct RecordLayout {
    bool startTile = false;         // the start tells a tile before the hands, the wild one in most games
    bool recordChairBytes = false;  // a replayed start has its chairs in a byte each
    int recordHands = 0;            // hands in a replayed start, if not as many as players
    int recordStartPadding = 0;     // bytes behind a replayed start
    int meldPadding = 0;            // bytes behind each meld
    int sceneDiscards = 60;         // places for each player's discards in the restore
    bool sceneTile = false;         // the restore tells a tile behind the current player
    int sceneTingBytes = 36;        // what the server thinks of the ting tiles
    bool wideSceneScores = false;   // 64 bits
};

// An effect at a seat: the object that plays it, its word, and what the player calls. With four objects each
// view seat has its own.
struct SeatEffect {
    std::vector<std::string> objects;
    std::string caption;
    std::string clip;
};

// The effects by what they tell; a game's own are from OwnEffect on.
enum Effect : int {
    ChiEffect = 1,
    PengEffect,
    GangEffect,
    HuEffect,
    ZiMoEffect,
    GangShangHuaEffect,
    GuoEffect,
    QiangGangHuEffect,
    HaiDiLaoYueEffect,
    HaiDiPaoEffect,
    GangShangPaoEffect,
    TingEffect,
    OwnEffect,
};

struct RoundStyle {
    std::string draggedTile = "DragMahjong";  // shows the tile under the finger
    std::string tipUnit = "倍";               // behind the multiple of a winning tile
    std::map<int, SeatEffect> effects = seatEffects();
    int wildCorner = 0;  // places in the corner that shows the wild tiles
    // Several winners of one discard: an effect for two and one for three, a single one at the discarder, or
    // none.
    std::vector<std::string> duoHuEffects{"UITeXiao_ShuangXiang", "UITeXiao_SanXiang"};
    // The voices, unless the player prefers Mandarin.
    std::string soundSet = AudioDictionaries::local;
    bool offersMandarin = true;
    std::string musicClip = "playingInGame";
    // A kong's score floats at its seat.
    bool floatsGangScores = true;
    bool groupsGangScores = false;  // as sums of money

    // The opening: its clip, when the dealer is marked, the dice of the start message if they are shown.
    std::string startClip = "duijukaishi";
    bool marksDealerAtStart = false;
    enum Dice { NoDice, DiceWithWall, DiceWithDeal } dice = NoDice;
    std::string diceClip;
    std::string dealClips = "1_13";
    std::string urgeClip;  // sounds with each vibration
    double beforeFirstTurn = 0;

    // The end, in seconds: until the winners are shown, where it begins with the effect of a round that is
    // over, and from the hands laid open to the settlement.
    double endEffect = 0;
    double beforeSettlement = 1.5;
    bool takesWonDiscard = false;  // off the table

    static std::map<int, SeatEffect> seatEffects();
    // Of wins with the wall's last tile, a kong's tile or one that another wanted for a kong.
    static std::map<int, SeatEffect> specialWins();
};

struct ReplayStyle {
    // The numbers of the items that every game records.
    struct Items {
        int start = 200, outCard = 203, sendCard = 204, operate = 205, gangScore = 206, end = 211;
        int pass = 0;  // of games that record it
    } recordItems;
    bool recordClaimsPass = false;  // a claim of nothing tells that somebody passes
    // Seconds of a replay's opening: in all, until the own hand is sorted, and from one laid open hand to the
    // next.
    double recordOpening = 20;
    double recordSort = 2.3;
    double recordOpenHand = 0.1;
    double recordTurn = 0;            // seconds of a draw, a discard or a claim besides those of each item
    std::string recordSoundSet;       // if not the live table's
    bool recordAsksMandarin = false;  // takes the voices that the player prefers, as the live table does
    std::string recordStartClip;      // if not the live table's
    bool recordPlaysMusic = true;
    // A replayed round is numbered by its place in the list, not by the room's own count.
    bool recordListRounds = false;
    // Whether a replay sorts the hands that lie open at the round's end, as the live table does.
    bool recordSortsEnd = false;
};

struct MahjongProfile : TableProfile, TileSet, ClaimRules, RecordLayout, RoundStyle, ReplayStyle {
    bool listsRoom = false;  // in the lobby, from when it was entered until it is dismissed
};

// What most games without jing tiles have in common: a table without winds, props and distances, the Mandarin
// voices, dice and dealer shown at the start, kongs that lie open when their tile is known.
MahjongProfile plainProfile(int kind, const std::string& panelRoot);
// The same for a game of the southern provinces: its seats have winds, props fly, its start tells a tile, its
// records have passes, and its rooms last 4, 8 or 16 rounds.
MahjongProfile southernProfile(int kind, const std::string& panelRoot);
// The same as the plain one for a game whose one table is also that of gold rooms and matches.
MahjongProfile goldProfile(int kind, const std::string& panelRoot);

// The profiles of the games that the World knows.
struct MahjongProfiles {
    std::map<int, const MahjongProfile*> byKind;
};

}  // namespace tables
