/*
 * Drives a live table with server messages, clicks and a clock moved by hand, and reads back the
 * seats, the buttons and what was sent. Most tests deal a short hand, mark cards by name and press
 * a button, then let the server's message confirm the play. Others send the steps of a tribute, a
 * scene as after a lost connection, or the end of a round. The hand on screen, the cached card
 * count and the pending tribute have to agree throughout, even when messages arrive late or early.
 */
#include "Games/HAGD/HAGDTable.h"

#include <set>

#include "Client.h"
#include "Common/GameKindDefine.h"

namespace tables::HAGD {

namespace {

// A live table of Guandan; the player sits on chair 1.
class HAGDTableTest : public testing::Test, protected Client {
  protected:
    HAGDTableTest() { enter(SERVER_TYPE_ROOM); }

    // Can be called again within a test to change to another kind of room. The data is set before
    // the table opens, because the table is built from it.
    void enter(int serverType) {
        data.serverType = serverType;
        data.gameStatus = 101;
        data.roomData = RoomData{.wPlayCount = 1, .wTotalPlayNum = 8};
        openTable(HA_GD_KIND_ID, 4);
        game().onOpenRoomEnterCallbcak();
    }
    // Hides the client's own game() to give access to the members of this table.
    static HAGDTable& game() { return *HAGDTable::getInstance(); }

    // A round at level 7 that the banker will lead.
    void start(int banker, const std::string& hand) {
        // The message has room for 27 cards, so "SA,D3" is followed by 25 zeros. The cached count
        // is then set to the two really held, since a hand that disagrees with its count makes the
        // table ask for it again. The levels 5,7,7 put the player's team at 7, which is also the
        // level played.
        const auto held = split(hand, ',').size();
        receive(101, "W:" + std::to_string(banker) + ",0 B:" + hand + ",0*" + std::to_string(27 - held) +
                         " B:5,7,7,0 I:0*4 I:0 W:0 T:0 B:0" + (data.isGoldenGame() ? " I:1" : ""));
        game().totalCardNumCached[1] = static_cast<int>(held);
    }
    void deal(int banker, const std::string& hand) {
        start(banker, hand);
        // The lead opens about two seconds after the deal, so three are enough to have the buttons
        // out. What was heard until then is dropped.
        world.advance(3);
        heard();
    }
    void mark(const std::string& cards) { game().hand->ShowSelectedPoker(cardsOf(cards)); }
    static Cards cardsOf(const std::string& names) {
        Cards all;
        // Names are turned into bytes by the same notation that the messages are written in.
        for (const int byte : messageBody({"B:" + names}, {})) {
            all.push_back(byte);
        }
        return all;
    }
    void tap(int column, int row) {
        click("play1_Card1/Card" + std::to_string(column) + "/Card" + std::to_string(row));
    }
    // Seats are counted from the player: seat 0 is chair 1, seat 1 chair 2, seat 2 chair 3. The
    // result is empty when no card is raised.
    static std::string raised() {
        const auto text = seatText(0);
        const auto found = text.find("raised ");
        return found == text.npos ? "" : text.substr(found + 7);
    }
};

TEST_F(HAGDTableTest, ColumnsOfThePlayersOwnAreNoHintsButBeat) {
    deal(0, "S8,S9,S10,SJ,SQ,H8,D3");
    // Three cards in sequence are no combination that may form a column. The refusal shows a
    // notice and lowers them.
    mark("S8,S9,S10");
    click("play1Right/LiChengYiLie");
    EXPECT_TRUE(shown("BuFuHeGuiZe"));
    EXPECT_EQ(raised(), "");

    mark("S8,S9,S10,SJ,SQ");
    click("play1Right/LiChengYiLie");
    // Columns are numbered by strength: 1 and 2 for the jokers, 3 for the level's cards, then from
    // the ace at 4 downwards without the level. At level 7 that puts the eight at 10 and the three
    // at 14. The player's own columns start at 16.
    EXPECT_EQ(seatText(0), "seat 0 hand 10:H8 14:D3 16:SQ.SJ.S10.S9.S8");

    // A play names its kind and count, the chair whose turn is next, the chair that played, and
    // the cards. Here chair 0 puts down four fours and the player has to answer.
    receive(102, "B:8,4 W:1,0 B:S4,H4,C4,D4");
    EXPECT_TRUE(shown("TiShi"));
    tap(14, 1);
    // The straight flush would beat the fours, but a hint doesn't break up a column of the
    // player's own. It finds nothing and lowers the D3 that was tapped.
    click("TiShi");
    EXPECT_EQ(raised(), "");
    tap(16, 1);
    tap(16, 1);
    EXPECT_EQ(raised(), "");
    mark("SQ,SJ,S10,S9,S8");
    click("ChuPai");
    EXPECT_EQ(heard("sent"), Lines{"sent 2 05 3c 3b 3a 39 38"});
    receive(102, "B:10,5 W:2,1 B:SQ,SJ,S10,S9,S8");
    EXPECT_EQ(seatText(0), "seat 0 hand 10:H8 14:D3, played SQ SJ S10 S9 S8");
}

// Of two equal cards the marked one is played; the server plays the free one first.
TEST_F(HAGDTableTest, EqualCardsAreToldApartByTheirColumns) {
    for (const bool marked : {true, false}) {
        deal(1, "S9,S9,H9,C9,D9,D3");
        mark("S9,H9,C9,D9");
        click("play1Right/LiChengYiLie");
        // The mark names S9 once, so one of the two goes into the new column and the other stays
        // in column 9.
        EXPECT_EQ(seatText(0), "seat 0 hand 9:S9 14:D3 16:S9.H9.C9.D9");
        if (marked) {
            tap(16, 1);
        }
        receive(102, "B:1,1 W:2,1 B:S9");
        EXPECT_EQ(seatText(0), std::string("seat 0 hand ") +
                                   (marked ? "9:S9 14:D3 16:H9.C9.D9" : "14:D3 16:S9.H9.C9.D9") +
                                   ", played S9");
    }
}

TEST_F(HAGDTableTest, TwelveColumnsAreEnough) {
    std::string hand = "S7";
    for (const auto* four : {"S2,H2,C2,D2", "S3,H3,C3,D3", "S4,H4,C4,D4", "S5,H5,C5,D5", "S6,H6,C6,D6"}) {
        hand += std::string(",") + four;
    }
    deal(1, hand);
    auto& columns = game().columns();
    // A column shrinks to a card when its others are taken for the next one.
    for (int made = 0; made < 12; ++made) {
        columns.ResetPokersUp();
        const auto cards = cardsOf(hand);
        columns.ShowSelectedPoker({cards.begin() + made, cards.begin() + made + 4});
        columns.LiChengYiLie();
    }
    const auto before = seatText(0);
    mark("S6,H6,C6,D6");
    columns.LiChengYiLie();
    EXPECT_EQ(seatText(0), before);
    EXPECT_TRUE(shown("BuFuHeGuiZe"));
}

TEST_F(HAGDTableTest, ASuitsButtonMarksOneStraightFlushAfterAnother) {
    deal(0, "S8,S9,S10,SJ,SQ,SK,D2,D3,D4,D5,D6");
    // Six spades from 8 to K hold two flushes. After the last one a click raises nothing, and the
    // next begins again. Changing to another suit also starts the spades from the first.
    const Lines expected{"SQ SJ S10 S9 S8", "SK SQ SJ S10 S9", "", "SQ SJ S10 S9 S8"};
    for (const auto& flush : expected) {
        click("play1Right/TongHuaShun/spade");
        EXPECT_EQ(raised(), flush);
    }
    click("play1Right/TongHuaShun/diamond");
    EXPECT_EQ(raised(), "D6 D5 D4 D3 D2");
    click("play1Right/TongHuaShun/spade");
    EXPECT_EQ(raised(), expected.front());
    click("play1Right/TongHuaShun/heart");
    EXPECT_EQ(raised(), "");
    EXPECT_TRUE(shown("play1Right/ChongXinZhengLi"));
}

TEST_F(HAGDTableTest, TheHintsGoOnAfterATap) {
    deal(0, "SA,SK,SQ");
    receive(102, "B:1,1 W:1,0 B:S9");
    std::set<std::string> offered;
    for (int hint = 0; hint < 3; ++hint) {
        click("TiShi");
        offered.insert(raised());
        // The tap changes which cards are raised between two hints. If that restarted the search,
        // one card would be offered repeatedly and the set would stay short of three.
        tap(5, 1);
    }
    EXPECT_EQ(offered, (std::set<std::string>{"SA", "SK", "SQ"}));
}

TEST_F(HAGDTableTest, TributeHoldsTheLead) {
    // The tribute message holds the step, a duty for each chair (2 gives, 1 returns), the giver,
    // the receiver, the chair that leads, and a card. 65535 stands for no chair.
    const std::string none = " W:65535*3 B:255";
    start(1, "SA,D3");
    world.advance(1.9);
    EXPECT_FALSE(shown("ChuPai2"));
    world.advance(0.2);
    EXPECT_TRUE(shown("ChuPai2"));

    // A late tribute takes it back, and the end names who has it.
    receive(104, "I:1 B:0,1,0,2" + none);
    EXPECT_FALSE(shown("ChuPai2"));
    EXPECT_FALSE(game().canSendCard);
    receive(104, "I:0 B:0*4 W:65535*2,3 B:255");
    EXPECT_TRUE(shown("play3/CountDown"));
    EXPECT_FALSE(shown("play3/HuanGong"));

    // An early one is waited for, in this round only.
    start(1, "SA,D3");
    // This comes before the two seconds are over, so the lead must not open by the clock but wait
    // for the message that names the leader. The next start has no tribute and goes by the clock
    // again.
    receive(104, "I:4 B:0*4" + none);
    world.advance(5);
    EXPECT_FALSE(shown("ChuPai2"));
    receive(104, "I:0 B:0*4 W:65535*2,1 B:255");
    EXPECT_TRUE(shown("ChuPai2"));
    start(1, "SA,D3");
    world.advance(2.1);
    EXPECT_TRUE(shown("ChuPai2"));
}

TEST_F(HAGDTableTest, GivesTheCardThatIsAskedFor) {
    const std::string none = " W:65535*3 B:255";
    start(1, "H7,SK,SA,HA,D3");
    world.advance(0.07);
    receive(104, "I:1 B:0,2,0,1" + none);
    // The king is too low beside the aces, the heart of the level is exempt from tribute, and two
    // cards are one too many. A refusal sends nothing and lowers the cards.
    for (const auto* refused : {"SK", "H7", "SA,HA"}) {
        mark(refused);
        click("Sure");
        EXPECT_TRUE(heard("sent").empty()) << refused;
        EXPECT_EQ(raised(), "");
    }
    mark("HA");
    // The answer is to the question, whatever comes in between.
    receive(104, "I:0 B:0*4 W:3,65535*2 B:D5");
    click("Sure");
    // Step 1, chair 1 as two bytes with the low one first, and the card 21, which is HA.
    EXPECT_EQ(heard("sent"), Lines{"sent 4 01 01 00 21"});
    receive(104, "I:0 B:0,2,0,1 W:1,65535*2 B:HA");
    receive(104, "I:2 B:0,2,0,1 W:1,3,65535 B:HA");
    // The given card has left the hand, and chair 3's duty to return one asks nothing of the
    // player.
    EXPECT_FALSE(shown("Sure"));
    EXPECT_TRUE(shown("play1Right/ChongXinZhengLi"));
    EXPECT_EQ(seatText(0), "seat 0 hand 3:H7 4:SA 5:SK 14:D3");

    // Now the player returns a card to chair 3. The SQ is refused as too high, the D3 accepted.
    receive(104, "I:2 B:0,1,0,0 W:3,1,65535 B:SQ");
    mark("SQ");
    click("Sure");
    EXPECT_TRUE(heard("sent").empty());
    mark("D3");
    click("Sure");
    EXPECT_EQ(heard("sent"), Lines{"sent 4 02 01 00 03"});
}

TEST_F(HAGDTableTest, AResistedTributeLeavesTheLead) {
    enter(SERVER_TYPE_GOLDEN);
    deal(1, "SA,D3");
    // Step 4 says that the tribute is resisted. As it names chair 1 as leader, the lead that was
    // already open must stay.
    receive(104, "I:4 B:0*4 W:65535*2,1 B:255");
    EXPECT_TRUE(shown("ChuPai2"));
}

// The scene doesn't tell of it, only which cards are held.
TEST_F(HAGDTableTest, ALostConnectionChangesNothingInATribute) {
    // Sends a scene with the given count and the last two cards after 25 D4, and tells whether a
    // card is asked of the player. By default nobody has the turn.
    const auto comeBack = [this](int held, const std::string& lastTwo, int current = 65535) {
        auto reader = body("I:1 W:0,65535," + std::to_string(current) + " B:0 B:27," + std::to_string(held) +
                           ",27,27 B:D4*25," + lastTwo + " B:0,0,0*27 I:0*8 B:9,14,14,0 I:0*5 W:0");
        game().onFrameGameSceneCallback(reader);
        EXPECT_TRUE(reader.atEnd() && !reader.overrun());
        return shown("Sure");
    };
    start(1, "D4*25,SA,D3");
    receive(104, "I:1 B:0,2,0,1 W:65535*3 B:255");
    EXPECT_TRUE(comeBack(27, "SA,D3"));
    EXPECT_TRUE(shown("play3/HuanGong"));
    mark("SA");
    click("Sure");
    EXPECT_FALSE(shown("Sure"));
    EXPECT_TRUE(comeBack(27, "SA,D3"));  // the card was lost on its way
    // The giving is over once the SA is no longer held. The count alone can't tell, as it is 27
    // both before the gift and after the return.
    EXPECT_FALSE(comeBack(26, "D3,0"));
    EXPECT_FALSE(comeBack(27, "D3,D5"));  // the return has come, too

    // Who has to return one holds a card more than the scene has room for.
    start(1, "D4*25,SA,D3");
    receive(104, "I:1 B:0,1,0,2 W:65535*3 B:255");
    receive(104, "I:2 B:0,1,0,0 W:3,1,65535 B:SK");
    heard();
    // The scene carries 27 cards and this hand has 28, so the table asks for the whole hand, and
    // the 112 message brings it before a card is returned.
    EXPECT_TRUE(comeBack(28, "SA,SK"));
    EXPECT_EQ(heard("sent"), Lines{"sent 12"});
    receive(112, "B:28,SA,SK,D3,D4*25");
    mark("D3");
    click("Sure");
    EXPECT_EQ(heard("sent"), Lines{"sent 4 02 01 00 03"});
    EXPECT_FALSE(comeBack(27, "SA,SK"));

    // The play has begun: nothing is due any more.
    receive(104, "I:0 B:0*4 W:65535*2,1 B:255");
    comeBack(27, "SA,SK");
    EXPECT_FALSE(shown("play3/HuanGong"));

    // One that is resisted after the reconnect opens it.
    start(1, "D4*25,SA,D3");
    comeBack(27, "SA,D3");
    receive(104, "I:4 B:0*4 W:65535*2,1 B:255");
    EXPECT_TRUE(shown("ChuPai2"));
}

// Who comes right into a round hasn't seen how long a tribute takes.
TEST_F(HAGDTableTest, TheFirstTributeOfAGoldRoomShowsItsTime) {
    enter(SERVER_TYPE_GOLDEN);
    for (const bool first : {true, false}) {
        start(0, "SA,D3");
        receive(104, "I:1 B:2,0,1,0 W:65535*3 B:255");
        EXPECT_EQ(shown("CountDown1"), first);
    }
}

// The two kinds of rooms number the steps differently.
TEST_F(HAGDTableTest, GiftsAreCounted) {
    const struct {
        int serverType;
        // The step at which a card leaves its giver and the one at which it reaches the receiver.
        int leaves, reaches;
    } cases[]{{SERVER_TYPE_ROOM, 0, 3}, {SERVER_TYPE_GOLDEN, 2, 3}};
    for (const auto& [serverType, leaves, reaches] : cases) {
        enter(serverType);
        start(0, "SA,D3");
        world.advance(1.5);
        const auto gift = [&](int step, const std::string& who) {
            receive(104, "I:" + std::to_string(step) + " B:0*4 W:" + who + ",65535 B:SK");
        };
        // Chair 2 goes from 27 to 26 here. The arrival must not take a second card from it, and
        // chair 3 goes up to 28. The counts also have to outlast the end of the dealing, which
        // falls into the two seconds that pass below.
        gift(leaves, "2,65535");
        EXPECT_EQ(seatText(1), "seat 1 cards 26");
        gift(reaches, "2,3");
        world.advance(2);
        EXPECT_EQ(seatText(1), "seat 1 cards 26");
        EXPECT_EQ(seatText(2), "seat 2 cards 28");
        gift(reaches, "2,1");
        EXPECT_EQ(seatText(0), "seat 0 hand 4:SA 5:SK 14:D3");
    }
}

TEST_F(HAGDTableTest, ARegroupedHandIsSortedAndFree) {
    deal(0, "S9,H9,C9,D9,D3");
    mark("S9,H9,C9,D9");
    click("play1Right/LiChengYiLie");
    receive(102, "B:1,1 W:1,0 B:SA");
    click("play1Right/ChongXinZhengLi");
    click("play1Right/ChongXinZhengLi");
    // The second click sends nothing while the first request is open. The own column is dissolved
    // at once, without waiting for the answer, which then replaces the hand and here adds a joker.
    EXPECT_EQ(heard("sent"), Lines{"sent 12"});
    EXPECT_EQ(seatText(0), "seat 0 hand 9:S9.H9.C9.D9 14:D3");
    receive(112, "B:6,D3,C9,66,D9,S9,H9");
    EXPECT_EQ(seatText(0), "seat 0 hand 1:JOKER 9:S9.H9.C9.D9 14:D3");
    click("TiShi");
    EXPECT_EQ(raised(), "JOKER");

    // A hand that disagrees with its count is asked for.
    game().totalCardNumCached[1] = 9;
    receive(102, "B:1,1 W:2,1 B:66");
    EXPECT_EQ(heard("sent"), Lines{"sent 12"});
}

TEST_F(HAGDTableTest, WhoHasFinishedLooksIntoThePartnersHand) {
    deal(1, "SA");
    receive(102, "B:1,1 W:2,1 B:SA");
    receive(110, "I:0,1,0,0");
    // The partner's hand: chair 3 and three cards, 65 being the small joker. An empty answer about
    // the player's own hand comes afterwards and must not wipe it.
    receive(109, "W:3 B:3,D3,H7,65");
    receive(112, "B:0");  // asked for before the last play
    EXPECT_EQ(seatText(0), "seat 0 hand 2:joker 3:H7 14:D3, played SA");
    EXPECT_TRUE(shown("MengBan"));
    EXPECT_EQ(text("MengBan/Text"), "队友13的手牌");
    EXPECT_TRUE(shown("play1/Rank"));
    // The partner's plays are taken out of the hand on view.
    receive(102, "B:1,1 W:0,3 B:D3");
    EXPECT_EQ(seatText(0), "seat 0 hand 2:joker 3:H7, played SA");

    // A lost connection takes none of it.
    auto scene = body("I:1 W:0,3,0 B:0 B:9,0,9,2 B:0*27 B:1,1,D3,0*26 I:0*8 B:5,7,7,0 I:0*5 W:0");
    game().onFrameGameSceneCallback(scene);
    EXPECT_EQ(seatText(0), "seat 0 hand 2:joker 3:H7");
    EXPECT_TRUE(shown("MengBan"));
    EXPECT_TRUE(shown("play1/Rank"));
    EXPECT_FALSE(shown("play4/Rank"));
    receive(105, "I:0 I:1,-1,1,-1 B:0*4 B:0*108 B:5,7,6,0 I:0*4 I:3,1,4,2 B:5");
    world.advance(1);
    EXPECT_TRUE(shown("UI_Settlement"));
    EXPECT_FALSE(shown("MengBan"));
    deal(1, "SA,D3");
    EXPECT_FALSE(shown("play1/Rank"));
}

TEST_F(HAGDTableTest, APlaceIsNoneInAnotherRound) {
    // Chair 0 was reported first. If the scene gives it no cards, that place still holds; five
    // cards mean that another round has begun, so the place must go.
    for (const std::string first : {"0", "5"}) {
        deal(1, "SA,D3");
        receive(110, "I:1,0,2,0");
        auto scene = body("I:1 W:0,3,1 B:0 B:" + first +
                          ",2,0,9 B:SA,D3,0*25 B:1,1,D3,0*26 I:0*8 B:5,7,7,0 I:0*5 W:0");
        game().onFrameGameSceneCallback(scene);
        EXPECT_EQ(shown("play4/Rank"), first == "0");
    }
}

TEST_F(HAGDTableTest, TheToolsComeAndGoWithTheCards) {
    const auto tools = [] {
        std::string all;
        for (const auto* tool : {"TongHuaShun/spade", "ChongXinZhengLi", "KanZhuoMian"}) {
            all += shown(std::string("play1Right/") + tool) ? std::string(tool) + " " : "";
        }
        return all;
    };
    EXPECT_EQ(tools(), "");
    deal(1, "SA");
    EXPECT_EQ(tools(), "TongHuaShun/spade ChongXinZhengLi KanZhuoMian ");
    // The finger is still on the button when the last card goes.
    at("play1Right/KanZhuoMian").get<Button>()->press(true);
    EXPECT_FALSE(shown("play1_Card1/Card4/Card1"));
    receive(102, "B:1,1 W:2,1 B:SA");
    EXPECT_EQ(tools(), "");
    deal(1, "SA");
    EXPECT_TRUE(shown("play1_Card1/Card4/Card1"));
}

TEST_F(HAGDTableTest, ComesBackToTheTurn) {
    deal(0, "S9,H9,C9,D9");
    receive(102, "B:1,1 W:3,2 B:D5");
    receive(118, "T:1 W:1");
    // Chair 3 played last and chair 1 has the turn; the counts 27,3,20,10 are by chair. The levels
    // 9 and 14 read as 9 for the others and A for the player's team. The pair of fives replaces
    // the D5 played before, and the hint answers it with the eights.
    const std::string scene =
        "I:1 W:0,3,1 B:0 B:27,3,20,10 B:D8,C8,SK,0*24 B:2,2,D5,C5,0*25 I:0*8 "
        "B:9,14,14,0 I:0*5 W:0";
    auto reader = body(scene);
    game().onFrameGameSceneCallback(reader);
    EXPECT_TRUE(reader.atEnd() && !reader.overrun());
    EXPECT_EQ(seatText(0), "seat 0 hand 4:SK 9:C8.D8");
    EXPECT_EQ(seatText(1), "seat 1 cards 20");
    EXPECT_EQ(seatText(2), "seat 2 cards 10, played D5 C5");
    EXPECT_EQ(text("Top/Lbl_MS/Text"), "A");
    EXPECT_EQ(text("Top/Lbl_OS/Text"), "9");
    EXPECT_FALSE(shown("Top/Lbl_MS/CurBg"));
    // Auto play was switched on before the connection was lost, and the scene must not switch it
    // off.
    EXPECT_TRUE(shown("TrusteePanel"));
    click("TiShi");
    EXPECT_EQ(raised(), "C8 D8");
}

TEST_F(HAGDTableTest, TheRoundsEndGivesWayToTheNextDealAndToADismissal) {
    const std::string end = "I:0 I:1,-1,1,-1 B:0,1,0,2 B:D3,D4,D5,0*105 B:5,7,6,0 I:0*4 I:1,3,2,4 B:5";
    deal(1, "D3");
    receive(105, end);
    click("play1Right/ChongXinZhengLi");
    EXPECT_EQ(heard("sent"), Lines());
    // The settlement opens a little after the end message. A new deal, or below a dismissal,
    // arriving in between must cancel it, or it would cover the next round or the summary.
    world.advance(0.3);
    start(1, "SA,SK");
    world.advance(3);
    EXPECT_FALSE(shown("UI_Settlement"));
    EXPECT_EQ(seatText(0), "seat 0 hand 4:SA 5:SK");

    receive(105, end);
    world.advance(0.3);
    auto result = body("B:0*9");
    game().onOpenRoomDismissResultCallback(&result);
    world.advance(3);
    EXPECT_FALSE(shown("UI_Settlement"));
    EXPECT_TRUE(shown("UI_Over"));
}

TEST_F(HAGDTableTest, WhoHasMovedToAFreeChairIsSummedUpOnce) {
    deal(1, "D3");
    receive(105, "I:0 I:1,-1,1,-1 B:0*4 B:0*108 B:5,7,6,0 I:0*4 I:1,3,2,4 B:5");
    world.advance(1);
    const auto move = [this](std::uint32_t id, int chair, int status) {
        auto& user = data.users.at(id);
        user.lastwChairID = std::exchange(user.wChairID, chair);
        user.cbUserStatus = status;
        game().onUserStatusCallback(id, user.wTableID, chair, status);
    };
    // 13 leaves chair 3 and 10 moves there from chair 0. The three totals then belong to chairs 1,
    // 2 and 3: -2, 2, -2. So 10 appears only in the second row of the losers, and chair 0's row
    // among the winners is empty.
    move(13, INVALID_CHAIR, US_FREE);
    move(10, 3, US_SIT);
    click("play3/Icon");
    EXPECT_TRUE(shown("PropMenu"));

    auto result = body("I:-2,2,-2 B:5,7,7,0");
    game().onOpenRoomDismissResultCallback(&result);
    EXPECT_FALSE(shown("PropMenu"));
    EXPECT_EQ(text("UI_Over/frame/Win/Score"), "+2");
    EXPECT_FALSE(shown("UI_Over/frame/Win/1"));
    EXPECT_EQ(text("UI_Over/frame/Lose/2/name"), "10");
}

TEST_F(HAGDTableTest, ARoomThatLastsUntilTheAceCountsItsPasses) {
    // With 510 in place of a number of rounds the label stays empty until an end message brings a
    // count of passes, the 1 in B:2,7,2,1.
    data.roomData->wTotalPlayNum = 510;
    game().onOpenRoomEnterCallbcak();
    EXPECT_EQ(text("Lbl_Round"), "");
    deal(1, "D3");
    receive(105, "I:0 I:0*4 B:0*4 B:0*108 B:2,7,2,1 I:0*4 I:1,3,2,4 B:14");
    EXPECT_EQ(text("Lbl_Round"), "过A次数:1次");
}

}  // namespace

}  // namespace tables::HAGD
