/*
 * Plays scripts of messages and clicks against a client and checks the lines it reports. A script
 * goes line by line: users, a table, numbered messages to the game, waits in simulated seconds,
 * then show or seat to ask for a widget or a player's tiles. play returns what was reported, and a
 * test takes the last line or has expectInOrder look for several. Some tests repeat one script
 * with its messages in another order or at other moments.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <sstream>

#include "Samples.h"

namespace tables {

namespace {

TEST(Rounds, AWholeRoomIsPlayedFromItsDoorToItsResult) {
    // The number before a line is the simulated second. The win sent at 26.83 has its settlement
    // 6.5 s later, at 33.33, and the next round's first draw follows 10.1 s after that, at 43.43.
    // The self-drawn win at 56.58 leads to 62.08 in the same way. The 84 tiles are what four hands
    // of 13 leave of 136.
    expectInOrder(
        play("doda-room.txt"),
        {
            "0.00 session sendRequestSitRoom 0",
            "0.00 session sendRequestReadyRoom",
            "1/StandBy shown \"准备\" at 80,22",

            // The first draw comes 7.1 s after the start.
            "SurplusCardNum shown \"84\" at -576,321",
            "7.10 vibrate",
            "SurplusCardNum shown \"83\" at -576,321",
            "seat 0 hand W2 W2 W2 W2 W6 W6 B4 B4 T7 T7 T7 EA EA, drawn NO",
            // Concealed kong, peng, kong on a discard, fourth tile for the peng.
            "7.10 sent 3 20 02",
            "seat 0 hand W6 W6 B4 B4 T7 T7 T7 EA EA NO, drawn SO, melds W2.W2.W2.W2",
            "7.15 sent 1 1d",
            "11.15 sent 3 08 0d",
            "seat 0 hand W6 W6 T7 T7 T7 EA EA NO, melds W2.W2.W2.W2 B4.B4.B4, discards SO",
            "11.27 sent 1 1f",
            "seat 0 hand T7 T7 T7 EA EA, raised EA, melds W2.W2.W2.W2 B4.B4.B4 W6.W6.W6, discards SO NO",
            "tips B8 x2 4, B9 x2 4, EA x2 2",
            "17.80 sent 1 1c",
            "19.80 sent 3 40 19",
            "20.80 sent 3 40 0d",
            "seat 0 hand EA, drawn WE, melds W2.W2.W2.W2 B4.B4.B4.B4 W6.W6.W6 T7.T7.T7.T7, "
            "discards SO NO EA",
            // The settlement of a win on a discard opens after 6.5 s.
            "26.83 sent 3 80 1c",
            "UI_Settlement hidden at 0,0",
            "UI_Settlement shown at 0,0",
            "UI_Settlement/frame_03/1/totalScore shown \"+20\" at 135,0",
            "seat 3 discards W9 ZH ZH, open B8 B9 W3 W5 W7 B2 B5 T1 T4 T6 NO BA BA",
            "33.33 session sendReadyMsg",

            // With a third comparison the first draw comes after 10.1 s.
            "SurplusCardNum shown \"84\" at -576,321",
            "43.43 vibrate",
            "SurplusCardNum shown \"83\" at -576,321",
            "seat 0 hand BA W3 W4 W6 W7 B2 B3 B4 T5 T5 T6 T7 SO, drawn NO",
            "47.55 sent 3 00 17",
            "seat 1 hand back back back back back back back back back back, drawn back, "
            "melds back.back.back.back",
            "49.55 sent 3 04 05",
            "seat 0 hand BA W6 W7 B2 B3 B4 T5 T5 T6 T7 SO, melds W3.W4.W5",
            "tips W5 x1 3, W8 x1 4, T5 x1 1, T8 x1 4, FA x1 4, BA x1 3",
            // The settlement of a self-drawn win opens after 5.5 s, and the room's result behind it.
            "56.58 sent 3 80 08",
            "UI_Settlement hidden at 0,0",
            "UI_Settlement shown at 0,0",
            "UI_Over hidden at 0,0",
            "UI_Over shown at 0,0",
            "UI_Over/frame_03/1/totalScore shown \"+26\" at 70,-248",
            "62.08 session backToMainMenu",
        });
}

// The tile in the draw's place is the last in order then, and may not be the winning one.
TEST(Rounds, AHandThatWinsAsItWasDealtIsShownWhole) {
    // W2 is dealt last, in the draw's place, and the end names it as the winning tile. The end
    // message has 4 bytes and then 14 places for the tiles of each chair, 60 bytes in all, of
    // which chair 0's are filled; the rights by chair come after them.
    std::istringstream room(
        "user id=10 chair=0\n"
        "self 10\n"
        "table 740\n"
        "send 100 B:3,5 W:0,0 B:128,W1,W3,W4,W5,W6,B4,B5,B6,T7,T7,EA,EA,EA,W2\n"
        "wait 8\n"
        "send 106 B:0*4,W1,W2,W3,W4,W5,W6,B4,B5,B6,T7,T7,EA,EA,EA,0*42,1,0*7 W:65535 B:W2\n"
        "seat 0\n");
    EXPECT_EQ(play("dealt", std::move(room)).back(),
              "seat 0 hand W1 W3 W4 W5 W6 B4 B5 B6 T7 T7 EA EA EA, open W2");
}

TEST(Rounds, WhoCameFirstSitsRightOnceTheRoomIsKnown) {
    // The own chair is 2 of 3, so chair 0 is the next one and belongs in 4/Text. Counted with four
    // chairs it would be opposite, in 3/Text, which has to be empty in the end.
    std::istringstream room(
        "room seats=3\n"
        "self 12\n"
        "table 740\n"
        "user id=10 chair=0 name=甲\n"
        "user id=12 chair=2 name=丙\n"
        "enter\n"
        "show 4/Text\n"
        "show 3/Text\n");
    expectInOrder(play("three", std::move(room)), {"4/Text shown \"甲\" at 0,-24", "3/Text shown at 0,-24"});
}

TEST(Rounds, ALostConnectionChangesNothing) {
    auto lines = play("doda-reconnect.txt");
    // From the own hand on, the report of the table has this many lines. They come twice in a row,
    // before and after the loss, and have to be equal.
    constexpr int shown = 6;
    const auto before = std::find(lines.begin(), lines.end(),
                                  "seat 0 hand W2 W3 W4 T2 T2 T2 T8 T8 WE FA, drawn W7, melds B5.B6.B7, "
                                  "discards EA");
    // find gives the end for a line that isn't there. This stops the test before the ranges below
    // run past it.
    ASSERT_GE(lines.end() - before, 2 * shown);
    EXPECT_EQ(Lines(before, before + shown), Lines(before + shown, before + 2 * shown));
    expectInOrder(lines, {
                             "25.15 sent 1 07",
                             "Peng shown at 301,-186",
                             "32.15 sent 3 08 1a",
                             "seat 0 hand W2 W3 W4 T2 T2 T2 WE FA, melds B5.B6.B7 T8.T8.T8, discards EA W7",
                             "tips B1 x1 4, B2 x1 4, WE x1 3",
                             "39.20 sent 3 80 1e",
                             "UI_Settlement shown at 0,0",
                         });
}

// The scenes come during the dice: at the own turn with the drawn tile beside the hand, then at another's.
TEST(Rounds, AReconnectDuringTheDealShowsTheWholeTable) {
    // The second number of a scene is the chair whose turn it is. The hand has 14 places, 13 of
    // them filled here, and the drawn tile comes behind them: W7 in the first scene, 0 for none in
    // the second.
    const std::string discards = " T:0*4 W:65535 B:0*245 ";
    const std::string rest = " B:0*4 B:0*80 B:0*36 B:B1,B2 B:15,10\n";
    std::istringstream room(
        "user id=10 chair=0\n"
        "self 10\n"
        "playing on\n"
        "table 740\n"
        "send 100 B:3,5 W:0,0\n"
        "wait 4\n"
        "show MJTai/Cube\n"
        "scene W:0,0 B:82" +
        discards + "B:13,W2,W3,W4,B5,B6,T2,T2,T2,T8,T8,EA,WE,FA,0,W7" + rest +
        "show MJTai/Cube\n"
        "seat 0\n"
        "scene W:0,1 B:82" +
        discards + "B:13,W2,W3,W4,W7,W8,T2,T2,T2,T8,T8,EA,EA,EA,0,0" + rest +
        "wait 1\n"
        "show game_Hint\n");
    expectInOrder(play("deal", std::move(room)),
                  {
                      "MJTai/Cube shown at 0,0",
                      "MJTai/Cube hidden at 0,0",
                      "seat 0 hand W2 W3 W4 B5 B6 T2 T2 T2 T8 T8 EA WE FA, drawn W7",
                      "game_Hint shown at 662,-160",
                  });
}

// Chair 0 is the own one. Chair 1 is shown by the widgets under 4 and chair 3 by those under 2.
// The users have no names, so the tests below find ids such as 11 and 13 in their place.
const std::string fourPlayers =
    "user id=10 chair=0\nuser id=11 chair=1\nuser id=12 chair=2\nuser id=13 chair=3\nself 10\nplaying on\n"
    "table 740\n";
// After 60 bytes come 8 empty rights, no discarder (65535) and no winning tile (255). The scores
// and what follows them are left out.
const std::string drawnEnd = "send 106 B:0*68 W:65535 B:255\n";

// A kong or a win at his own turn leaves a player his drawn tile, but not a claim on what he has discarded.
TEST(Rounds, AReconnectShowsWhoHoldsTheTurnWhileSomethingIsOffered) {
    const std::string standing =
        "seat 2 hand back back back back back back back back back back back back back";
    // There is one offer for each chair. 32 is a kong for chair 2 at its own turn, so its drawn
    // tile lies there; 8 is a peng for chair 1, so chair 2 has discarded already and stands with
    // 13.
    for (const auto& [offers, drawn] : {std::pair("0,0,32,0", ", drawn back"), {"0,8,0,0", ""}}) {
        std::istringstream room(fourPlayers +
                                "scene W:0,2 B:78 T:0*4 W:65535 B:0*245 "
                                "B:13,W2,W3,W4,B5,B6,T2,T2,T2,T8,T8,EA,WE,FA,0,0 B:0*4 B:0*80 B:0*36 B:B1,B2 "
                                "B:15,10 W:0*4 I:0*4 B:" +
                                offers + "\nseat 2\n");
        EXPECT_EQ(play("offered", std::move(room)).back(), standing + drawn) << offers;
    }
}

TEST(Rounds, TheNextRoundTakesTheSettlementAway) {
    const std::string scene = "scene W:0,1 B:82 T:0*4 W:65535 B:0*245 B:13,W2,W3,W4,B5,B6,T2,T2,T2,T8,T8\n";
    // A round can be told by its start or by a scene, and either has to close the settlement.
    for (const auto& next : {std::string("send 100 B:3,5 W:0,0\n"), scene}) {
        // The 9 s outlast the start, whose first draw comes after 7.1 s.
        std::istringstream room(fourPlayers + "send 100 B:3,5 W:0,0\nwait 9\n" + drawnEnd +
                                "wait 6\nshow UI_Settlement\n" + next + "show UI_Settlement\n");
        expectInOrder(play("next", std::move(room)),
                      {"UI_Settlement shown at 0,0", "UI_Settlement hidden at 0,0"});
    }
}

// They are shown one after the other, and the seat's score is told anew.
TEST(Rounds, AKongsPointsDontCountInTheNextRound) {
    const std::string kong = "send 110 W:0 I:6,-2,-2,-2\n";
    // Nothing waits after the two kongs, so the round ends with their points still to be shown.
    // Points that outlived it would make 6 or 12 of the 0.
    std::istringstream room(fourPlayers + "send 100 B:3,5 W:0,0\nwait 9\n" + kong + kong + drawnEnd +
                            "send 100 B:3,5 W:0,0\nwait 9\nshow 1/Score\n");
    EXPECT_EQ(play("kongs", std::move(room)).back(), "1/Score shown \"0\" at 0,-46");
}

// An app that wakes gets a whole round at once. What has waited finds the dealt hands, the last draw doesn't
// join the standing tiles, and nothing is answered.
TEST(Rounds, ARoundThatEndsDuringItsDealIsLaidFirst) {
    // Without a wait between the messages, the end arrives while the start is still being shown.
    // W5 comes with a kong on offer, and W2 is the last draw. The 81 is 84 less the first draw of
    // chair 1, which begins, and these two.
    std::istringstream room(fourPlayers +
                            "send 100 B:3,5 W:0,1 B:0 B:W1,W1,W1,W2,W3,W4,B5,B6,B7,T1,T2,EA,EA\n"
                            "send 101 W:1 B:W9\nsend 102 B:W5,32 W:0 T:0\nsend 101 W:0 B:W5\n"
                            "send 102 B:W2,0 W:0 T:0\n" +
                            drawnEnd + "seat 1\nseat 0\nshow SurplusCardNum\n");
    const auto lines = play("woken", std::move(room));
    expectInOrder(lines, {
                             "seat 1 hand back back back back back back back back back back back back back, "
                             "discards W9",
                             "seat 0 hand W1 W1 W1 W2 W3 W4 B5 B6 B7 T1 T2 EA EA, discards W5",
                             "SurplusCardNum shown \"81\" at -576,321",
                         });
    EXPECT_TRUE(std::ranges::none_of(lines, [](const auto& line) {
        return line.find(" sent ") != line.npos || line.find("tryReconnect") != line.npos;
    }));
}

TEST(Rounds, AnEndThatIsToldTwiceCountsOnce) {
    const std::string won = "send 106 B:0*60 B:64,0*7 W:65535 B:EA\n";
    // The second end comes at once, before the settlement opens, while it is open and after it was
    // closed. Counted twice, it would lead to round 3 of 8.
    for (const std::string between :
         {"", "wait 4\n", "wait 9\n", "wait 9\nclick UI_Settlement/frame_03/Next\n"}) {
        std::istringstream room("room rounds=8\n" + fourPlayers + "send 100 B:3,5 W:0,0\nwait 9\n" + won +
                                between + won + "wait 9\nseat 0\nenter\nshow Lbl_Round\n");
        expectInOrder(play("twice", std::move(room)),
                      {"seat 0 open EA", "Lbl_Round shown \"局数:2/8\" at -600,348"});
    }
}

TEST(Rounds, ASeatShowsThePointsOfWhoSitsThere) {
    const std::string told = "user id=11 chair=1 score=24\n";
    // Says that no round is on. Without it a record that is told during the round doesn't replace
    // the points of the round, and the score stays at 6 instead of 24.
    const std::string free = "playing off\nscene\n";
    const std::string kong = "send 100 B:3,5 W:0,0\nwait 9\nsend 110 W:1 I:-2,6,-2,-2\nwait 3\n";
    // 65535 is no chair and status 4 is watching, so this user sits nowhere until a status message
    // gives him chair 1 with state 2. With state 4 he watches the chair, and the score there stays
    // that of user 11.
    const std::string watcher = "user id=14 chair=65535 status=4 score=7\n";
    const std::string settled = kong + drawnEnd + "wait 9\n";
    const std::string leaves = "status 11 chair=65535 state=1\n";
    const std::string next = "click UI_Settlement/frame_03/Next\n";
    const struct {
        std::string news, score;
    } cases[]{
        {kong + told, "6"},
        {kong + told + free, "24"},
        {kong + free + told, "24"},
        {leaves + watcher + "status 14 chair=1 state=2\n", "7"},
        {settled + leaves + watcher + "status 14 chair=1 state=2\n", "7"},
        {"room rounds=1\n" + settled + leaves + watcher + "status 14 chair=1 state=2\n" + next, "7"},
        {kong + leaves + watcher + "status 14 chair=1 state=2\n" + drawnEnd + "wait 9\n" + next, "7"},
        {told + "user id=14 chair=1 status=4 score=7\n", "24"},
        {told + watcher + "status 14 chair=1 state=4\n", "24"},
    };
    for (const auto& [news, score] : cases) {
        std::istringstream room(fourPlayers + news + "show 4/Score\n");
        EXPECT_EQ(play("points", std::move(room)).back(), "4/Score shown \"" + score + "\" at 0,-46") << news;
    }
}

TEST(Rounds, WhoSitsDownDuringTheRoundIsInItsResults) {
    // Chair 1 is empty when the round starts and taken 9 s later. The settlement and the room's
    // result both have to name who came.
    std::istringstream room(
        "user id=10 chair=0\nself 10\nplaying on\ntable 740\nsend 100 B:3,5 W:0,0\nwait 9\n"
        "user id=11 chair=1 name=乙\n" +
        drawnEnd + "finish W:0*4 I:0*4 B:1 I:0*64\nwait 9\nshow UI_Settlement/frame_03/2/name\n" +
        "click UI_Settlement/frame_03/Next\nshow UI_Over/frame_03/2/name\n");
    expectInOrder(play("sitter", std::move(room)), {"UI_Settlement/frame_03/2/name shown \"乙\" at -30,20",
                                                    "UI_Over/frame_03/2/name shown \"乙\" at 45,282"});
}

TEST(Rounds, TheRoomsResultNamesWhoPlayed) {
    const std::string leaves = "status 11 chair=65535 state=1\n";
    const std::string sits = "user id=14 chair=1 name=丁\n";
    const std::string shown = drawnEnd + "wait 9\n";
    const std::string next = "click UI_Settlement/frame_03/Next\n";
    // The change on chair 1 comes during the round, over the settlement or after it was closed.
    // The result names 11 each time, who sat there when the round began.
    for (const auto& news :
         {leaves + sits + shown + next, shown + leaves + sits + next, shown + next + leaves + sits}) {
        std::istringstream room("room rounds=1\n" + fourPlayers + "send 100 B:3,5 W:0,0\nwait 9\n" + news +
                                "finish W:0*4 I:0*4 B:1 I:0*64\nshow UI_Over/frame_03/2/name\n");
        EXPECT_EQ(play("result", std::move(room)).back(), "UI_Over/frame_03/2/name shown \"11\" at 45,282")
            << news;
    }
}

// Who sat there before has left or changed chairs while the connection was lost.
TEST(Rounds, TheNewestRecordForAChairHolds) {
    // One id is below 11 and one above it, so that no order of ids can decide. 13 moves over from
    // chair 3 and has to leave 2/Text empty.
    for (const std::string id : {"5", "15", "13"}) {
        std::istringstream room(
            fourPlayers + "user id=" + id + " chair=1 name=丁\nshow 4/Text\nshow 2/Text\n" +
            "send 100 B:3,5 W:0,0\nwait 9\n" + drawnEnd + "wait 9\nshow UI_Settlement/frame_03/2/name\n");
        expectInOrder(play("newest", std::move(room)),
                      {"4/Text shown \"丁\" at 0,-24",
                       id == "13" ? "2/Text shown at 0,-24" : "2/Text shown \"13\" at 0,-24",
                       "UI_Settlement/frame_03/2/name shown \"丁\" at -30,20"});
    }
}

// The others may be told first, one of them on the chair that the player had at the last table.
TEST(Rounds, WhoIsTakenToAnotherTableIsntOfferedOne) {
    std::istringstream room(
        "room gold=A\nuser id=10 chair=0 status=2\nself 10\ntable 420\nuser id=11 chair=0\n"
        "show RoomNum/Change\n");
    EXPECT_TRUE(play("taken", std::move(room)).back().starts_with("RoomNum/Change hidden"));
}

// His record may name it.
TEST(Rounds, WhoWatchesAChairDoesntPlayThere) {
    // State 4 makes user 10 a watcher of the chair he had. Gang counts as shown, but at 3000, far
    // from the 301 where a Peng on offer stands in the reconnect test.
    std::istringstream room(fourPlayers + "status 10 chair=0 state=4\nsend 100 B:3,5 W:0,0\nwait 9\n" +
                            "send 102 B:W5,32 W:0 T:0\nchat 10 0 A\nshow 1/chat\nshow Gang\n");
    const auto lines = play("watches", std::move(room));
    expectInOrder(lines, {"1/chat hidden \"img_game_chat\" at 150,65", "Gang shown at 3000,-186"});
    EXPECT_TRUE(
        std::ranges::none_of(lines, [](const auto& line) { return line.find("tryReconnect") != line.npos; }));
}

// A round that comes back doesn't tell who has given it up, but shows the same tiles then.
TEST(Rounds, GivingUpEndsWithTheRound) {
    // These are 15 of the 16 tiles; the loop puts the first one before them. Message 122 gives up
    // chair 0. A scene that has W1 again passes for the same round and the panel stays, but with
    // W9 it goes.
    const std::string hand = ",W2,W3,W4,W6,B2,B3,B4,B9,B9,T3,T4,T5,T6,T7,T8\n";
    for (const auto& [tile, covers] : {std::pair("W1", "shown"), {"W9", "hidden"}}) {
        std::istringstream room(
            "room gold=A\nuser id=10 chair=0\nself 10\nplaying on\ntable 420\nsend 100 B:2,6 W:3,3 B:0 B:W1" +
            hand + "wait 9\nsend 122 B:1 W:0\nscene W:3,3 B:W5,78 T:0*5 W:65535 B:0*245 W:0*4 B:16 B:" +
            tile + hand + "show TrusteePanel\n");
        EXPECT_TRUE(
            play("givenup", std::move(room)).back().starts_with(std::string("TrusteePanel ") + covers));
    }
}

TEST(Rounds, WhoMissedTheLastRoundsEndSeesTheRoomsResult) {
    const std::string result = "finish W:2,0,0,0 I:26,-18,2,-10 B:2 I:0*64\n";
    const std::string free = "playing off\nscene\n";
    // The result comes before the round is called off, after it, or with no scene at all, and has
    // to be open at the end each time.
    for (const auto& news : {result + free, free + result, "playing off\n" + result}) {
        std::istringstream room(fourPlayers + "send 100 B:3,5 W:0,0\nwait 9\n" + news + "show UI_Over\n");
        EXPECT_EQ(play("missed", std::move(room)).back(), "UI_Over shown at 0,0") << news;
    }
}

TEST(Rounds, ARoomThatIsToldLateNamesEachPlayerOnce) {
    // The round has begun before the room tells of its three chairs. User 10 then belongs in
    // 4/Text, and his name must not stay in 3/Text as well.
    std::istringstream room(
        "self 12\nplaying on\ntable 740\nuser id=10 chair=0 name=甲\nuser id=12 chair=2 name=丙\n"
        "send 100 B:3,5 W:0,0\nroom seats=3\nenter\nshow 4/Text\nshow 3/Text\n");
    expectInOrder(play("late", std::move(room)), {"4/Text shown \"甲\" at 0,-24", "3/Text shown at 0,-24"});
}

}  // namespace

}  // namespace tables
