/*
 * Drives a live table through server messages, clicks and a clock moved by hand, then compares
 * what the scene shows, what was sent and what was played. The messages must come in a round's
 * order: the deal, the lord with the bottom cards, the doubling, the opening of the play, the
 * plays and the end. Shared helpers bring a table to one of these points, so a test starts where
 * its rule begins. The own user is on chair 1, which play3 and seat 0 show; chair 2 is play2 and
 * seat 1, chair 0 is play1 and seat 2. Tests with several cases mostly run them on one table, so a
 * new deal must also clear what the last case left.
 */
#include <array>
#include <sstream>

#include "DDZTableTest.h"
#include "Games/GoldRoom/CardCounter.h"
#include "Shell/Table/PokerCard.h"

namespace tables::DDZ {

namespace {

// All that the table shows, but the sounds and effects on their way.
void look(const SceneObject& object, const std::string& path, Lines& seen) {
    for (const auto& child : object.children()) {
        // The skip comes before the recursion, so everything below a hidden or animated object is
        // left out with it.
        if (!child->activeSelf() || child->get<Animation>()) {
            continue;
        }
        std::ostringstream line;
        // Only the height goes into the line. A raised card makes a difference, a shift to the
        // side doesn't.
        line << path << child->name << ' ' << child->localPosition.y;
        if (const auto label = child->get<Label>()) {
            line << " \"" << label->text << '"';
        }
        if (const auto poker = child->get<PokerCard>()) {
            line << ' ' << cardName(poker->card) << (poker->mask ? " masked" : "");
        }
        seen.push_back(line.str());
        // The path grows with each level, so two children of the same name under different parents
        // give different lines.
        look(*child, path + child->name + "/", seen);
    }
}

TEST_F(DDZTableTest, theDealOffersLessAndLessForAnOpenHand) {
    deal();
    EXPECT_EQ(text("play3/BeiShu"), "1/64");
    // The seconds add up: the label is read 0.1, 0.3, 1.3, 1.5 and 3.1 s after the deal. So ×4 has
    // to last beyond 1.3 s and ×3 has to be there at 1.5 s. The empty offer means that the button
    // is still hidden.
    struct {
        double seconds;
        std::string offer;
    } const steps[]{{0.1, ""}, {0.2, "明牌 ×4"}, {1.0, "明牌 ×4"}, {0.2, "明牌 ×3"}, {1.6, "明牌 ×2"}};
    for (const auto& [seconds, offer] : steps) {
        world.advance(seconds);
        EXPECT_EQ(shown("MingPai") ? text("MingPai/Text") : "", offer);
    }
    world.advance(0.4);
    EXPECT_EQ(seatText(0), "seat 0 hand JOKER D2 SA HK HQ DJ SJ D10 C10 H10 D9 C8 H8 D7 S6 D4 H3");
    EXPECT_EQ(seatText(1), "seat 1 cards 17");

    click("MingPai");
    EXPECT_EQ(heard("sent"), Lines{"sent 4 02"});
    EXPECT_FALSE(shown("MingPai"));
    // The server confirms the open hand of chair 1. The bid message after it mustn't bring the
    // button back.
    receive(106, "W:1 B:1 B:" + ownHand + ",0*3 I:2");
    receive(104, "B:0 W:65535 W:0 I:2");
    EXPECT_FALSE(shown("MingPai"));
    EXPECT_TRUE(shown("mingpaitishi"));
}

TEST_F(DDZTableTest, whoDoesntAnswerABidDeclines) {
    deal();
    // Chair 0 has bid and chair 1 is next, so chair 0's word and the own button must show
    // together.
    receive(104, "B:1 W:0 W:1 I:1");
    EXPECT_TRUE(shown("play1/JiaoDiZhu") && shown("JiaoDiZhu"));
    EXPECT_TRUE(count("sound Man_Order"));
    // Nobody clicks. Shortly after ten seconds the table must have sent the refusal by itself and
    // taken the button away.
    world.advance(10.1);
    EXPECT_EQ(heard("sent"), Lines{"sent 2 00"});
    EXPECT_FALSE(shown("JiaoDiZhu"));

    receive(104, "B:0 W:1 W:2 I:1");
    EXPECT_TRUE(shown("play3/BuJiao") && shown("play2/CountDown"));
    // Chair 2's answer replaces the refusal and the countdown of the step before, and the turn
    // comes back to chair 1.
    receive(105, "T:1 W:2 W:1 I:2");
    EXPECT_FALSE(shown("play3/BuJiao") || shown("play2/CountDown"));
    EXPECT_TRUE(shown("play2/QiangDiZhu"));
    click("QiangDiZhu");
    // The click has answered already. Twenty seconds are more than the time allowed, and no second
    // answer may follow when it runs out.
    world.advance(20);
    EXPECT_EQ(heard("sent"), Lines{"sent 3 01"});
}

TEST_F(DDZTableTest, theLordGetsTheBottomCardsEvenDuringTheDeal) {
    deal();
    // The cards are still being dealt after one second; the offers in the test above run past
    // three. Naming the lord now must bring the whole hand at once, with the three new cards
    // sorted in and raised.
    world.advance(1);
    receive(103, "B:C3,S3,H4 W:1 I:3");
    world.advance(1);
    EXPECT_EQ(
        seatText(0),
        "seat 0 hand JOKER D2 SA HK HQ DJ SJ D10 C10 H10 D9 C8 H8 D7 S6 D4 H4 H3 C3 S3, raised H4 C3 S3");
    EXPECT_EQ(text("play3/BeiShu"), "3/64");
    EXPECT_FALSE(shown("MingPai"));

    // An open hand grows in sight.
    deal();
    // Just two of chair 2's cards are told and the rest are zeros. With the bottom cards five are
    // known, while the count goes from 17 to 20.
    receive(106, "W:2 B:1 B:D3,SK,0*18 I:2");
    receive(103, "B:C3,S3,H4 W:2 I:3");
    EXPECT_EQ(seatText(1), "seat 1 cards 20, open SK H4 D3 C3 S3");
}

TEST_F(DDZTableTest, theLordLeadsOnceTheDoublingIsOver) {
    struct {
        const char* what;
        int answers;
        double started;  // when 109 comes
        // Seconds from the naming of the lord to the moment when the lead is offered.
        double leads;
        Lines sent;
    } const cases[]{{"nobody answers", 0, 99, 5, {"sent 10 00"}},
                    {"two answer", 2, 99, 5, {"sent 10 00"}},
                    {"all answer", 3, 99, 2, {}},
                    {"the server opens the play", 0, 1.5, 1.5, {}}};
    for (const auto& [what, answers, started, leads, expected] : cases) {
        SCOPED_TRACE(what);
        confirm(1);
        world.advance(1.2);
        for (int chair = 0; chair < answers; ++chair) {
            // The chairs answer in the order 2, 0, 1, so with two answers it is the own one that
            // is missing. The table then sends a refusal for the user, and with three answers it
            // sends nothing.
            receive(108, "W:" + std::to_string((chair + 2) % 3) + " B:" + std::to_string(chair) + " I:6");
        }
        // This holds just for the last case, where 109 comes at 1.5 s. A start of 99 stands for a
        // message that never comes, and the table must open the lead by its own clock.
        if (started < leads + 1) {
            world.advance(started - 1.2);
            receive(109, "B:0,0 I:6");
        } else {
            // Stops a tenth of a second early to catch a lead that opens too soon. With leads at 5
            // it waits 3.7 s after the first 1.2 s: hidden at 4.9 s, shown at 5 s.
            world.advance(leads - 1.2 - 0.1);
            EXPECT_FALSE(shown("ChuPai2"));
            world.advance(0.1);
        }
        EXPECT_TRUE(shown("ChuPai2"));
        EXPECT_FALSE(shown("jiabei"));
        EXPECT_EQ(heard("sent"), expected);
    }
    EXPECT_EQ(text("play3/BeiShu"), "6/64");
}

TEST_F(DDZTableTest, theLordsPicksOutlastTheDoubling) {
    struct {
        const char* what;
        std::vector<int> taps;  // 17, 19 and 20 are the bottom cards
        std::string raised;
    } const cases[]{{"nothing", {}, ""},
                    {"other cards", {8, 9}, ", raised D10 C10"},
                    {"one of the bottom cards", {17, 20}, ", raised C3"},
                    {"what goes with them", {18}, ", raised H4 H3 C3 S3"}};
    for (const auto& [what, taps, raised] : cases) {
        SCOPED_TRACE(what);
        confirm(1);
        // Slots count from 1 in the order of the hand, so 8 and 9 are D10 and C10, and 18 is H3.
        // The bottom cards start raised: tapping 17 and 20 puts H4 and S3 down and leaves C3 up,
        // while tapping 18 adds H3 to the three.
        for (const int slot : taps) {
            cardAt(slot)->get<Button>()->click();
        }
        receive(109, "B:0,0 I:3");
        EXPECT_EQ(seatText(0),
                  "seat 0 hand JOKER D2 SA HK HQ DJ SJ D10 C10 H10 D9 C8 H8 D7 S6 D4 H4 H3 C3 S3" + raised);
    }
}

// The table's clock has run ahead of the server's.
TEST_F(DDZTableTest, aLeadThatCameTooEarlyComesBack) {
    confirm(1);
    // Past five seconds the table has opened the lead without the server's 109.
    world.advance(5.1);
    cardAt(1)->get<Button>()->click();
    heard();
    // JOKER is tapped once before the loop, yet the second lead sends the same bytes. So the pick
    // must outlast the button's return.
    for (int lead = 0; lead < 2; ++lead) {
        click("ChuPai2");
        EXPECT_EQ(heard("sent"), Lines{"sent 5 01 01 4f"});
        EXPECT_FALSE(shown("ChuPai2"));
        receive(109, "B:0,0 I:3");
        EXPECT_TRUE(shown("ChuPai2"));
    }
    // The lead is open already, so this 109 may not start the countdown again. It reads 17 after
    // three seconds, not its full figure.
    world.advance(3);
    receive(109, "B:0,0 I:3");
    EXPECT_EQ(text("CountDown5/text"), "17");
}

TEST_F(DDZTableTest, nothingOpensTheLeadASecondTime) {
    confirm(1);
    receive(109, "B:0,0 I:3");
    // The lord has played H3 and chair 2 is next. From here neither a late 109 nor the table's own
    // five seconds may give the lead back.
    receive(110, "B:1,1 W:1,2 I:3 B:H3");
    receive(109, "B:0,0 I:3");
    world.advance(6);
    EXPECT_FALSE(shown("ChuPai2"));
    EXPECT_TRUE(shown("play2/CountDown"));

    // Nor takes a farmer's turn away.
    confirm(0);
    receive(110, "B:1,1 W:0,1 I:3 B:H5");
    // No 109 came in this round, so the doubling's own clock runs out during the farmer's turn. It
    // must leave his buttons alone.
    world.advance(6);
    EXPECT_TRUE(shown("ChuPai"));
}

// The end comes 1 s of hands, 2.3 s of spring where there is one, and 1.5 s of the result before the
// settlement.
TEST_F(DDZTableTest, aRoundEndsWithItsSpringAndItsResult) {
    // The two spring flags belong to the sides. With a winning lord 1,0 is a spring and 0,1 is
    // none; with winning farmers it is the other way round. With 1,1 there is none, which is why
    // the tests below that send it wait just 1 + 1.5 s for the settlement. The word depends on the
    // own side and its result: 4 and 2 for a lord who wins or loses, 3 and 1 for a farmer.
    struct {
        int lord;
        std::string springs, results;
        bool spring;
        std::string word;
        bool won;
    } const cases[]{
        {1, "1,0", "0,1,0", true, "GamOver4", true},  {1, "0,1", "0,1,0", false, "GamOver4", true},
        {1, "0,1", "1,0,1", true, "GamOver2", false}, {0, "0,1", "0,1,1", true, "GamOver3", true},
        {0, "1,0", "0,1,1", false, "GamOver3", true}, {0, "0,1", "1,0,0", false, "GamOver1", false},
    };
    for (const auto& [lord, springs, results, spring, word, won] : cases) {
        SCOPED_TRACE(std::to_string(lord) + " " + springs + " " + results);
        confirm(lord);
        end(springs, results);
        // The figures take their pose at once, before any time has passed.
        EXPECT_EQ(pose(0), won ? "win" : "fail");
        world.advance(1.1);
        EXPECT_EQ(seatText(2), "seat 2 played D5 S5");
        EXPECT_EQ(shown("TeXiao/ChunTian"), spring);
        world.advance(spring ? 2.3 : 0);
        EXPECT_TRUE(shown(word));
        EXPECT_TRUE(count(won ? "sound MusicEx_Win" : "sound MusicEx_Lose"));
        EXPECT_FALSE(shown("UI_Settlement"));
        world.advance(1.5);
        EXPECT_TRUE(shown("UI_Settlement"));
        EXPECT_FALSE(shown(word) || shown("TeXiao/ChunTian"));

        // The new score arrives while the settlement is still open. After the click the table must
        // show it, report ready and clear the seats.
        data.getUserByID(11)->lScore = 12;
        game().onUserScoreCallback(11);
        // Empties the record, so that the ready message counted below can only come from the
        // click.
        heard();
        click("UI_Settlement/Anim2/QueDing");
        EXPECT_EQ(text("play3/Score"), "12");
        EXPECT_TRUE(count("session sendReadyMsg"));
        EXPECT_EQ(seatText(2), "seat 2 empty");
    }

    // Who has stood up sees it from the same side.
    confirm(1);
    auto& self = *data.getUserByID(11);
    // The chair is given up and only the last one is kept. The result must still be read for chair
    // 1, else the winner's word would be missing.
    self.lastwChairID = std::exchange(self.wChairID, INVALID_CHAIR);
    end("1,1", "0,1,0");
    world.advance(1.1);
    EXPECT_TRUE(shown("GamOver4"));
}

TEST_F(DDZTableTest, theRoomsResultWaitsForTheLastSettlement) {
    const auto finish = [] {
        auto reader = body("W:2,3,1 I:-4,9,-5");
        game().onOpenRoomFinishCallback(reader);
    };
    // The room's result may come before the round's end or after it. Both ways it has to stay back
    // until the user closes the settlement.
    for (const bool early : {true, false}) {
        enter(SERVER_TYPE_ROOM);
        confirm(1);
        if (early) {
            data.gameStatus = GS_ROUND;
            finish();
        }
        end("1,1", "0,1,0");
        if (!early) {
            finish();
        }
        world.advance(3);
        EXPECT_TRUE(shown("UI_Settlement"));
        EXPECT_FALSE(shown("UI_Over"));
        click("UI_Settlement/Anim2/QueDing");
        EXPECT_TRUE(shown("UI_Over"));
        EXPECT_FALSE(shown("UI_Settlement"));
        EXPECT_EQ(text("UI_Over/frame/Play1/name"), "11");
        // Text1 holds 1 and Text2 holds 3, read together as 13. The 3 is what the message tells
        // for chair 1.
        EXPECT_EQ(text("UI_Over/frame/Play1/Text1/Text") + text("UI_Over/frame/Play1/Text2/Text"), "13");
        EXPECT_FALSE(count("session sendReadyMsg"));
    }
}

TEST_F(DDZTableTest, aDismissalEndsWhateverRuns) {
    struct {
        bool ended;
        std::string result;
        std::string first;
    } const cases[]{{true, "W:2,3,1 I:-4,9,-5", "1139"}, {false, "B:0*9", "1000"}};
    // The joined text is the name, Text2 and Text4 of the first row: 11, 3 and 9 where there is a
    // result. With nothing but zeros user 10 comes first, which gives 10, 0 and 0.
    for (const auto& [ended, result, first] : cases) {
        enter(SERVER_TYPE_ROOM);
        confirm(1);
        receive(109, "B:0,0 I:3");
        if (ended) {
            end("1,0", "0,1,0");
        }
        auto reader = body(result);
        game().onOpenRoomDismissResultCallback(&reader);
        // Long enough for each timer of the round to run out. None may put the settlement or the
        // lead over the final result.
        world.advance(30);
        EXPECT_TRUE(shown("UI_Over"));
        EXPECT_FALSE(shown("UI_Settlement") || shown("ChuPai2"));
        EXPECT_EQ(text("UI_Over/frame/Play1/name") + text("UI_Over/frame/Play1/Text2/Text") +
                      text("UI_Over/frame/Play1/Text4"),
                  first);
    }
}

// How often each rank is still out of sight.
std::string unseen(const std::string& seen) {
    // The index is the rank. Thirteen ranks have four cards and the last two one each, 54 in all;
    // index 0 just fills its place in the message. Taking off a hand with three tens leaves 1 for
    // that rank.
    std::array<int, 16> left{0, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 1, 1};
    auto reader = Client::body("B:" + seen);
    for (const int card : readCards(reader, 54)) {
        --left.at(static_cast<std::size_t>(rankOf(card)));
    }
    std::string text;
    for (const int count : left) {
        text += (text.empty() ? "" : ",") + std::to_string(count);
    }
    return text;
}

// In a gold room with a card counter. The lord on chair 0 shows his hand; chair 2 has doubled twice and is on
// auto-play.
TEST_F(DDZTableTest, aLostConnectionChangesNothing) {
    const std::string lordsHand = "H2,C2,S2,DA,CA,HA,CK,SK,DQ,CQ,CJ,HJ,S10,S9,D5,C5,S5";
    const std::string lordsLeft = "H2,C2,S2,DA,CA,HA,CK,SK,DQ,CQ,CJ,HJ,S10,S9,H4,C3,S3,0*2";
    const std::string ownLeft = "JOKER,D2,SA,HK,HQ,SJ,D10,C10,H10,D9,C8,H8,D7,S6,D4,H3,0*4";
    // Each stage plays some messages and gives the fields with which the server would describe the
    // table after them. The third ends a trick, so there is nothing to beat and the 22 bytes of
    // the turn are zeros. In the fourth chair 1 has played DJ and holds 16 cards.
    struct {
        std::vector<std::pair<int, std::string>> messages;
        std::string head, counts, held, turn;
        bool fivePlayed = false;  // by the lord
    } const stages[]{
        {{{110, "B:2,2 W:0,1 I:6 B:D5,C5"}},
         "W:0,1 B:4 T:0 W:6 W:0",
         "18,17,17",
         ownHand + ",0*3",
         "B:2,2,D5,C5,0*18"},
        {{{111, "W:1,2 T:0"}}, "W:0,2 B:4 T:0 W:6 W:0", "18,17,17", ownHand + ",0*3", "B:2,2,D5,C5,0*18"},
        {{{111, "W:2,0 T:1"}}, "W:0,0 B:4 T:1 W:6 W:0", "18,17,17", ownHand + ",0*3", "B:0*22"},
        {{{110, "B:1,1 W:0,1 I:6 B:S5"},
          {110, "B:1,1 W:1,2 I:6 B:DJ"},
          {111, "W:2,0 T:0"},
          {111, "W:0,1 T:1"}},
         "W:0,1 B:4 T:1 W:6 W:1",
         "17,16,17",
         ownLeft,
         "B:0*22",
         true},
    };
    const auto seen = [] {
        Lines lines;
        look(*widgetAt("UI"), "", lines);
        // A pass is forgotten.
        std::erase_if(lines, [](const auto& line) { return line.find("/BuChu ") != line.npos; });
        return lines;
    };

    enter(SERVER_TYPE_GOLDEN);
    game().part<CardCounter>()->onUserUpdateRecordToolCallback(world.clock() + 10000);
    deal();
    receive(106, "W:0 B:1 B:" + lordsHand + ",0*3 I:2");
    world.advance(4);
    receive(103, "B:C3,S3,H4 W:0 I:3");
    receive(108, "W:2 B:2 I:6");
    receive(118, "T:1 W:2");
    // Outlasts the doubling, so the table is at rest and in play before the first view is taken.
    world.advance(10);
    for (const auto& [messages, head, counts, held, turn, fivePlayed] : stages) {
        for (const auto& [message, fields] : messages) {
            receive(message, fields);
        }
        // The view before the scene message is the measure for the two after it, one on the same
        // table and one on a table just opened.
        const auto before = seen();
        const auto figures = pose(0) + pose(1) + pose(2);
        for (const bool again : {false, true}) {
            SCOPED_TRACE(head + (again ? ", on a new table" : ""));
            if (again) {
                // The new table knows nothing of the round and must build it all from the message.
                // The next stage plays on from there, so a restored table has to take further
                // messages as well.
                enter(SERVER_TYPE_GOLDEN);
                game().part<CardCounter>()->onUserUpdateRecordToolCallback(world.clock() + 10000);
            }
            // The lord's S5 stands in his hand until the fourth stage plays it. The counter's
            // figures leave out the own cards and those played, but still include what the open
            // hand shows.
            restore(101, head + " T:0*3 B:" + counts + " B:" + held + " " + turn +
                             " I:1,2,3 L:0*3 L:0*3 B:C3,S3,H4 T:1,0,0 B:" + lordsLeft +
                             (fivePlayed ? ",0" : ",S5") + " B:0*40 B:0,0,2 T:0,0,1 T:0*3 B:" +
                             unseen(ownHand + ",D5,C5" + (fivePlayed ? ",S5" : "")));
            EXPECT_EQ(seen(), before);
            EXPECT_EQ(pose(0) + pose(1) + pose(2), figures);
        }
    }
}

TEST_F(DDZTableTest, aBidGoesOnAfterALostConnection) {
    struct {
        int state;
        const char* button;
        Lines sent;
    } const cases[]{{2, "JiaoDiZhu", {"sent 2 00"}}, {3, "QiangDiZhu", {"sent 3 00"}}};
    for (const auto& [state, button, expected] : cases) {
        // No lord is named yet, and chair 1 is asked. The state alone picks the question: 2 asks
        // for the bid, 3 for the raise over it. The ten seconds run here too.
        restore(101, "W:65535,1 B:" + std::to_string(state) + " T:0 W:2,65535 T:0*3 B:17*3 B:" + ownHand +
                         ",0*3 B:0*22 I:0*3 L:0*6 B:0*3 T:0*3 B:0*60 B:0*3 T:0*6 B:0*16");
        EXPECT_TRUE(shown(button) && shown("MingPai"));
        world.advance(10.1);
        EXPECT_EQ(heard("sent"), expected);
    }
    // A scene between the bids and the play names the lord alone. The play's opening finds him, and who was
    // still asked to double is asked again.
    const auto restoreDoubling = [this](const std::string& lord, const std::string& held) {
        restore(101, "W:" + lord + ",65535 B:0 T:0 W:2,65535 T:0*3 B:17*3 B:" + held +
                         " B:0*22 I:0*3 L:0*6 B:C3,S3,H4 T:0*3 B:0*60 B:0*3 T:0*6 B:0*16");
    };
    restoreDoubling("1", ownHand + ",C3,S3,H4");
    receive(109, "B:0,0 I:2");
    EXPECT_TRUE(shown("ChuPai2"));

    // A new round, in which the own user is a farmer and hasn't answered yet.
    confirm(0);
    restoreDoubling("0", ownHand + ",0*3");
    EXPECT_TRUE(shown("jiabei"));
    click("jiabei");
    EXPECT_EQ(heard("sent"), Lines{"sent 10 01"});
    // The same scene again, but now the answer has been given. The message can't tell this, so the
    // table must remember it and not ask twice.
    restoreDoubling("0", ownHand + ",0*3");
    EXPECT_FALSE(shown("jiabei"));
    receive(109, "B:0,0 I:2");
    EXPECT_TRUE(shown("play1/CountDown"));
}

// Who comes back after the round's end has missed its settlement.
TEST_F(DDZTableTest, aRoundThatEndedMeanwhileLeavesAFreeTable) {
    confirm(1);
    receive(109, "B:0,0 I:3");
    data.getUserByID(11)->cbUserStatus = US_SIT;
    // With status 0 the scene's field must stay unread; the helper checks that too.
    restore(0, "B:0");
    EXPECT_EQ(seatText(0), "seat 0 empty");
    EXPECT_FALSE(shown("ChuPai2"));
    EXPECT_TRUE(shown("RoomNum"));
}

TEST_F(DDZTableTest, aHandThatDisagreesWithItsCountComesAnew) {
    confirm(0);
    receive(110, "B:1,1 W:0,1 I:3 B:H5");
    // The own hand holds D4 but no S4, so it can't be right. The table asks the server for it.
    receive(110, "B:1,1 W:1,2 I:3 B:S4");
    EXPECT_EQ(heard("sent"), Lines{"sent 11 01"});
    receive(110, "B:1,1 W:2,0 I:3 B:C2");
    receive(110, "B:1,1 W:0,1 I:3 B:joker");
    EXPECT_TRUE(shown("ChuPai"));
    // JOKER could still answer the joker. The hand that comes instead has just SA and H3, so the
    // buttons must be chosen anew.
    receive(121, "W:1 B:H3,SA,0*18");
    EXPECT_EQ(seatText(0), "seat 0 hand SA H3");
    EXPECT_TRUE(shown("YaoBuQi"));

    receive(121, "W:2 B:D3,C3,S7,0*17");
    // S7 is among the cards just told, so the hand agrees with the play and nothing is asked.
    receive(110, "B:1,1 W:2,1 I:3 B:S7");
    EXPECT_EQ(seatText(1), "seat 1 cards 2, open D3 C3, played S7");
    EXPECT_EQ(heard("sent"), Lines());
}

TEST_F(DDZTableTest, aGoldRoomShowsTicketsFirstAndCountsNoRounds) {
    enter(SERVER_TYPE_GOLDEN);
    confirm(1);
    receive(123, "B:5 W:1 L:0 B:1");
    click("play2/Icon");
    EXPECT_TRUE(shown("PropMenu"));
    end("1,1", "0,1,0");
    EXPECT_FALSE(shown("PropMenu"));
    // The first 2.5 s are the hands and the result, as in other rooms. The tickets hold the
    // settlement back for another 3.5 s, so it is missing at 5.8 s and there at 6 s.
    world.advance(2.5 + 3.3);
    EXPECT_FALSE(shown("UI_Settlement"));
    world.advance(0.2);
    EXPECT_TRUE(shown("UI_Settlement"));
    EXPECT_EQ(data.getOpenPlayCount(), 1);
    click("UI_Settlement/Anim2/Next");
    EXPECT_EQ(data.getOpenPlayCount(), 0);
}

TEST_F(DDZTableTest, whoLeavesAfterTheLastRoundKeepsHisSeat) {
    // Takes the user out of the data before telling the table, so a name that still shows must
    // come from what the table kept.
    const auto leave = [this] {
        data.users.erase(12);
        game().onUserStatusCallback(12, 0, INVALID_CHAIR, US_FREE);
        return text("play2/Text");
    };
    game().GetRoomUsers();  // a round was played
    game().onUserStatusCallback(12, 0, 2, US_OFFLINE);
    // Six rounds are the whole room, as the fixture sets it, so the room is played out when the
    // user goes.
    data.roomData->wPlayCount = 6;
    EXPECT_TRUE(shown("play2/off-line"));
    game().onUserStatusCallback(12, 0, 2, US_SIT);
    EXPECT_FALSE(shown("play2/off-line"));
    EXPECT_EQ(leave(), "12");
    enter(SERVER_TYPE_ROOM);
    EXPECT_EQ(leave(), "");
    enter(SERVER_TYPE_RANK);
    // In a rank room the neighbours go by their place at the table, and just the own name is
    // shown.
    EXPECT_EQ(text("play1/Text") + text("play3/Text") + text("play2/Text"), "上家11下家");
}

}  // namespace

}  // namespace tables::DDZ
