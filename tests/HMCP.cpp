/*
 * Tests a card game for three from the inside out: the hand as a row of places, the names of wins,
 * and then the table as a player meets it. At the table numbered messages come in as texts of
 * typed fields, taps, drags and clicks follow, and the checks read the shown objects and the lines
 * sent. The own user has chair 1 in nearly all of these tests and appears at place 3, with chair 0
 * at place 2 and chair 2 at place 1. A turn passes from a draw or claim to a discard, which counts
 * once the server's 101 confirms it.
 */
#include "App/Face/Finger.h"
#include "Games/HMCP/HMCPHand.h"
#include "Games/HMCP/HMCPRecords.h"
#include "HMCPTableTest.h"

namespace tables::HMCP {

namespace {

// A place without a card holds 0, so removing the zeros leaves the cards in the order of their
// places. It works on a copy and the hand keeps its gaps.
std::vector<int> shownCards(const HMCPHand& hand) {
    std::vector<int> cards(hand.places().begin(), hand.places().end());
    std::erase(cards, 0);
    return cards;
}

TEST(HMCPHand, KeepsItsShape) {
    // Dealt from 22 down to 1, so that finding card 1 at place 1 shows that lay() sorts.
    std::vector<int> dealt;
    for (int card = 22; card > 0; --card) {
        dealt.push_back(card);
    }
    HMCPHand hand(dealt);
    hand.lay();
    EXPECT_EQ(hand[1], 1);
    EXPECT_EQ(hand[HMCPHand::drawn], 0);
    EXPECT_FALSE(hand.hasToDiscard());

    hand.draw(5);
    EXPECT_EQ(hand[HMCPHand::drawn], 5);
    EXPECT_TRUE(hand.hasToDiscard());
    // The drawn 5 moves in among the sorted cards when another card goes. With 1 to 5 before it,
    // it lands at place 6.
    hand.discard(9);
    EXPECT_EQ(hand[6], 5);  // beside the other
    EXPECT_EQ(hand[HMCPHand::drawn], 0);

    hand.take(5, 2);  // a claim: the highest card takes the draw's place
    EXPECT_EQ(hand[HMCPHand::drawn], 22);
    EXPECT_TRUE(hand.hasToDiscard());
    hand.discard(22);
    EXPECT_EQ(hand[HMCPHand::drawn], 0);
    EXPECT_EQ(hand[4], 1);  // three places are the meld's, one waits
    // 22 dealt and one drawn, less the discarded 9, the two cards for the meld and the discarded
    // 22, makes 19.
    EXPECT_EQ(shownCards(hand).size(), 19U);
}

// Names don't match bits one to one. As the first value 0x20 alone gives 塌胡, while 0x2C and 0x24
// contain that bit and give other names, and 0x03 gives none. Names from the first value stand
// before those from the second.
TEST(HMCPRecords, NamesWins) {
    struct {
        int first;
        int second;
        std::vector<std::string> names;
    } const cases[]{{0x18, 0x03, {"天胡", "暗飘", "天听"}},
                    {0x2C, 0, {"飘胡"}},
                    {0x24, 0x3C, {"清胡", "无喜牌", "一文钱", "丫子", "单吊"}},
                    {0x20, 0, {"塌胡"}},
                    {0x03, 0, {}}};
    for (const auto& [first, second, names] : cases) {
        EXPECT_EQ(HMCPGameEnd::getHuData(first, second), names) << first << ' ' << second;
    }
}

// The deal

const std::string noMelds = " B:0*3 B:0*120 B:40";

TEST_F(HMCPTableTest, DealsAndSetsXiCardsAside) {
    start(1, dealersHand, 0, "1,2,0 B:0,4,0*3");
    // The clock stops inside the deal, since cards, jiang cards and set-aside cards appear one
    // after another. The 2 in 1,2,0 belongs to chair 1, hence two cards in its pile and no third.
    // The own hand ends with 22 sorted cards and one drawn.
    world.advance(0.3);
    EXPECT_EQ(at("3_Cards/3_Card1/Card1").get<Sprite>()->spriteName, "img_card_baida_lu");
    EXPECT_FALSE(shown("3_Cards/3_Card1/Card23"));
    world.advance(0.3);
    EXPECT_TRUE(shown("JiFenBan/Jiang/Card2"));
    EXPECT_TRUE(shown("3_XiPai/Card2"));
    EXPECT_FALSE(shown("3_XiPai/Card3"));
    world.advance(1.5);
    EXPECT_EQ(
        seat(0),
        "seat 0 hand W1 W1 W2 W3 W4 W5 W5 W6 B2 B2 B2 B3 B4 B5 T1 T4 T4 T4 T4 T6 T7 RED, drawn QIAN, xi 2");
    EXPECT_EQ(text("3/CardNum/Text"), "23");
    EXPECT_EQ(text("1/CardNum/Text"), "22");
    EXPECT_TRUE(shown("YourTurn"));
}

class HMCPSoldDealTest : public HMCPTableTest {
  protected:
    // Opens the table with a rule value under which, as the tests below show, the deal stops at
    // five cards until it is settled who buys it.
    HMCPSoldDealTest() : HMCPTableTest(0x81) {}
};

TEST_F(HMCPSoldDealTest, OneNoticeOffersTheDealOfEveryRound) {
    EXPECT_EQ(text("JiFenBan/DiFen"), "234");
    // The notice arrives during the first round. In the second the buttons are there without a new
    // one, so the client has to remember it from round to round.
    for (const bool noticed : {false, true}) {
        SCOPED_TRACE(noticed);
        start(0, waitingHand);
        world.advance(3);
        EXPECT_EQ(text("3/CardNum/Text"), "5");
        EXPECT_EQ(shown("MaiZhuang"), noticed);
        if (!noticed) {
            receive(115, "B:1,10");
            EXPECT_TRUE(shown("MaiZhuang"));
        }
        // The first flag is that of chair 0, whose mark appears at place 2. This message also
        // releases the rest of the deal, from 5 cards to 22.
        receive(116, "B:1 T:1,0,0");  // the time is over
        EXPECT_FALSE(shown("MaiZhuang"));
        EXPECT_TRUE(shown("2/MaiZhuang"));
        world.advance(3);
        EXPECT_EQ(text("3/CardNum/Text"), "22");
        EXPECT_FALSE(shown("BuMaiZhuang"));
    }
    heard();
    click("MaiZhuang");
    // The button is hidden by now, and a click on it must not send a second choice.
    EXPECT_TRUE(heard("sent").empty());
}

TEST_F(HMCPSoldDealTest, ChoiceStaysUntilItIsSent) {
    receive(115, "B:1,10");
    start(0, waitingHand);
    world.advance(1);
    heard();
    session.setConnected(false);
    click("BuMaiZhuang");
    // A click without a connection sends nothing, so the choice has to stay on the screen or the
    // player could never make it. It goes away with the click that is sent.
    EXPECT_TRUE(shown("BuMaiZhuang"));
    session.setConnected(true);
    session.roundTold();
    click("BuMaiZhuang");
    EXPECT_EQ(heard("sent"), Lines{"sent 5 00"});
    EXPECT_FALSE(shown("BuMaiZhuang"));
}

TEST_F(HMCPSoldDealTest, ANoticeBehindTheAnswerAsksNoMore) {
    for (int round = 0; round < 2; ++round) {
        start(0, waitingHand);
        world.advance(1);
        receive(115, "B:1,10");
        click("MaiZhuang");
        // The same notice comes again after the answer. It must not open the choice a second time,
        // so the two rounds send two lines and not four; a new round does ask again.
        receive(115, "B:1,10");
        click("MaiZhuang");
    }
    EXPECT_EQ(heard("sent"), (Lines{"sent 5 01", "sent 5 01"}));
}

// The own hand

TEST_F(HMCPTableTest, DiscardsTheRaisedCard) {
    // As dealer the player holds 23 cards and has the turn at once, with QIAN at place 23.
    deal(1, dealersHand);
    drag(23, 0.5);
    EXPECT_TRUE(heard("sent").empty());  // it isn't raised
    tap(5);
    EXPECT_TRUE(shown("ChuPai"));
    tap(5);
    EXPECT_FALSE(shown("ChuPai"));
    tap(5);
    // One card is raised at a time: raising the last card puts card 5 back to height 0.
    tap(23);
    EXPECT_EQ(at("3_Cards/3_Card1/Card5").localPosition.y, 0);
    // A drag discards from a certain height upwards. 0.12 is too short and -0.3 goes down, while
    // 0.13 further below is enough.
    for (const double rise : {0.12, -0.3}) {
        drag(23, rise);
        EXPECT_TRUE(heard("sent").empty()) << rise;
    }
    session.setConnected(false);
    click("ChuPai");
    EXPECT_TRUE(shown("ChuPai"));
    session.setConnected(true);
    session.roundTold();
    drag(23, 0.13);
    EXPECT_EQ(heard("sent"), Lines{"sent 1 1c"});
    tap(4);
    click("ChuPai");
    EXPECT_TRUE(heard("sent").empty());  // one card a turn

    // The card leaves the hand with the server's confirmation and not with the sending; the count
    // then drops from 23 to 22.
    receive(101, "W:1 B:QIAN");
    EXPECT_EQ(text("3/CardNum/Text"), "22");
    EXPECT_FALSE(shown("YourTurn"));
}

TEST_F(HMCPTableTest, RaisedCardIsMarkedOnTheTable) {
    deal(0, waitingHand);
    receive(101, "W:0 B:W5");
    receive(105, "W:2,2 B:16,RED");
    // Place 7 holds a W5, like the discard of chair 0, and place 22 the RED that chair 2 has laid.
    // Raising another card moves the light, and a discard by somebody else puts it out.
    tap(7);
    EXPECT_TRUE(shown("2_OutCard/Card1/Light"));
    tap(22);
    EXPECT_FALSE(shown("2_OutCard/Card1/Light"));
    EXPECT_TRUE(shown("1_Cards/Meld1/Card1/Light"));
    receive(101, "W:2 B:T1");
    EXPECT_FALSE(shown("1_Cards/Meld1/Card1/Light"));
}

TEST_F(HMCPTableTest, NextDrawReplacesAXiCard) {
    deal(0, waitingHand);
    receive(102, "B:XI,0 W:1 T:0");
    // XI is set aside first, and the draw marked T:1 then takes its place. Were the two both kept,
    // the hand would have a card too many; the sent 12 is the B9.
    receive(117, "W:1 B:1");
    receive(102, "B:B9,0 W:1 T:1");
    tap(23);
    click("ChuPai");
    EXPECT_EQ(heard("sent"), Lines{"sent 1 12"});
    EXPECT_EQ(seat(0).find("XI"), std::string::npos) << seat(0);
}

TEST_F(HMCPTableTest, ReconnectsWhenAXiCardIsLeft) {
    // Puts XI in place of the first card, whose name has to be two characters long for this.
    deal(1, "XI" + dealersHand.substr(2));
    // Once the own discard is confirmed, a XI card still in the hand means that the client has
    // lost step with the server, and it fetches the state through a new connection.
    receive(101, "W:1 B:QIAN");
    EXPECT_EQ(heard("session"),
              (Lines{"session doCloseConnect", "session initSocketBase", "session doStartConnect"}));
}

// Claims

TEST_F(HMCPTableTest, ButtonsAnswerTheOffer) {
    // An offer is a sum of claims, and the button answers with its own part: 34 is 32 + 2, and
    // Gang sends 20, which is 32. The card follows, except that TianTing sends 0. Cancel answers
    // with claim 0.
    struct {
        const char* offer;
        const char* button;
        const char* sent;
    } constexpr cases[]{{"B:8,W5,1", "Peng", "sent 3 08 05"},    {"B:10,W5,1", "GangBu", "sent 3 02 05"},
                        {"B:34,W5,1", "Gang", "sent 3 20 05"},   {"B:4,W5,5", "Gang", "sent 3 04 05"},
                        {"B:128,W5,1", "Hu", "sent 3 80 05"},    {"B:1,W5,6", "TianTing", "sent 3 01 00"},
                        {"B:255,W5,1", "Cancel", "sent 3 00 05"}};
    deal(0, waitingHand);
    for (const auto& [offer, button, sent] : cases) {
        receive(104, std::string("W:0 ") + offer);
        EXPECT_TRUE(offered(button) && offered("Cancel")) << button;
        // Offline the click is lost, so the buttons stay. They go when the answer has really been
        // sent.
        session.setConnected(false);
        click(button);
        EXPECT_TRUE(offered(button)) << button;
        session.setConnected(true);
        session.roundTold();
        click(button);
        EXPECT_EQ(heard("sent"), Lines{sent});
        EXPECT_FALSE(offered(button) || offered("Cancel")) << button;
    }
}

TEST_F(HMCPTableTest, ChoosesAmongKongs) {
    deal(1, dealersHand, 48);
    // Eight kongs with their kinds: 16 shows three cards, 32 four. The jiang pair offered next is
    // added as the ninth entry, with two cards, and sends its own claim 4.
    receive(113, "B:8 B:B2,T4,W1,W2,W3,W4,W5,W6 B:16,32,16,16,16,16,16,64");
    receive(104, "W:1 B:4,W5,5");
    tap(23);
    EXPECT_FALSE(shown("ChuPai"));
    click("Gang");
    EXPECT_FALSE(offered("Gang"));
    EXPECT_TRUE(shown("GangChosePanel/2/Cards/Card4"));
    EXPECT_TRUE(shown("GangChosePanel/9/Cards/Card2"));
    EXPECT_FALSE(shown("GangChosePanel/9/Cards/Card3"));
    // Closing the panel is no refusal of the offer. The buttons come back and nothing is sent.
    click("GangChosePanel/Cancel");
    EXPECT_TRUE(offered("Gang"));
    click("Gang");
    click("GangChosePanel/9");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 04 05"});
    EXPECT_FALSE(shown("GangChosePanel"));

    receive(104, "W:1 B:16,B2,1");
    click("Gang");
    receive(112, "W:0");  // the offer lapses
    EXPECT_FALSE(shown("GangChosePanel"));
}

// The next round may start while the settlement is open.
TEST_F(HMCPTableTest, ForgetsTheKongsOfTheRoundBefore) {
    deal(1, dealersHand);
    receive(113, "B:1 B:B2,0*7 B:16,0*7");
    receive(106, "B:0*3 B:0*69 B:0*6 W:65535 B:255 I:0*6 B:0*2 B:0*3 T:0*3" + noMelds);
    world.advance(3);
    deal(1, dealersHand);
    receive(104, "W:1 B:16,T4,1");
    click("Gang");
    // With a single kong the click sends it directly. Were B2 still listed from the round before,
    // a panel would open instead.
    EXPECT_EQ(heard("sent"), Lines{"sent 3 10 16"});
}

TEST_F(HMCPTableTest, OffersJiangCardsBesideTheFirstTurn) {
    deal(1, dealersHand, 32);
    // This offer joins the one that came with the deal and doesn't replace it: the first entry is
    // the kong of four QIAN, the second the pair of W5.
    receive(104, "W:1 B:4,W5,5");
    click("Gang");
    EXPECT_EQ(at("GangChosePanel/1/Cards/Card4").get<Sprite>()->spriteName, "img_card_qianzi");
    EXPECT_EQ(at("GangChosePanel/2/Cards/Card2").get<Sprite>()->spriteName, "img_card_wan_5");
    EXPECT_FALSE(shown("GangChosePanel/3"));
}

TEST_F(HMCPTableTest, PassedJiangCardsLeaveTheTurn) {
    // start() leaves the deal running, so the offer comes too early and is kept until the cards
    // lie. The raised card gets its discard button only after the offer is passed.
    start(1, dealersHand);
    receive(104, "W:1 B:4,W5,5");
    EXPECT_FALSE(offered("Gang"));  // the deal comes first
    world.advance(3);
    EXPECT_TRUE(offered("Gang"));
    tap(23);
    EXPECT_FALSE(shown("ChuPai"));
    click("Cancel");
    EXPECT_TRUE(shown("ChuPai"));
}

TEST_F(HMCPTableTest, TheDealLowersTheRaisedCard) {
    start(1, dealersHand);
    world.advance(0.3);
    // A card may be tapped while the hand is still being dealt. Laying out the sorted hand lowers
    // it again, since another card may then lie at that place.
    tap(3);
    world.advance(3);
    EXPECT_TRUE(shown("YourTurn"));
    EXPECT_FALSE(shown("ChuPai"));
}

TEST_F(HMCPTableTest, ExchangesJiangCards) {
    deal(0, waitingHand);
    receive(104, "W:1 B:4,W5,5");
    // The two W5 leave the hand as a meld, and 114 brings two others from the pile, so the own
    // count stays at 22.
    receive(105, "W:1,1 B:4,W5");
    receive(114, "B:T9,B1 W:1 T:0");
    EXPECT_EQ(seat(0),
              "seat 0 hand W1 W1 W2 W3 W4 W6 B1 B2 B2 B2 B3 B4 B5 T1 T4 T4 T4 T5 T6 T7 T9 RED, "
              "melds W5.BACK");
    EXPECT_EQ(text("JiFenBan/LeftCard"), "48");
    EXPECT_EQ(text("3/CardNum/Text"), "22");
    receive(105, "W:0,0 B:4,T9");
    // What others draw is told as 0. Their count must include the unknown cards all the same:
    // chair 0 gives two of its 23 and gets two.
    receive(114, "B:0,0 W:0 T:0");
    EXPECT_EQ(text("2/CardNum/Text"), "23");
}

TEST_F(HMCPTableTest, AsksNobodyWithoutASeat) {
    deal(0, waitingHand);
    receive(104, "W:0 B:8,W1 B:0");
    EXPECT_TRUE(offered("Peng"));
    data.getUserByID(11)->wChairID = INVALID_CHAIR;
    // Losing the chair withdraws the offer, and later messages to chair 1 must not bring one back,
    // as the user no longer sits there.
    game().onUserStatusCallback(11, 0, INVALID_CHAIR, US_FREE);
    EXPECT_FALSE(offered("Peng"));
    receive(104, "W:0 B:8,W1 B:0");
    receive(115, "B:1,10");
    EXPECT_FALSE(offered("Peng") || shown("MaiZhuang"));
}

TEST_F(HMCPTableTest, OnlyTheOwnDiscardEndsTheOffer) {
    deal(1, dealersHand, 32);
    receive(101, "W:1 B:QIAN");  // the time is over
    EXPECT_FALSE(offered("Gang"));
    deal(0, waitingHand);
    receive(104, "W:0 B:1,0,6");
    // Chair 0 goes on playing while chair 1 still considers its declaration. The discard of
    // another player leaves that offer open.
    receive(101, "W:0 B:W9");
    click("TianTing");
    EXPECT_EQ(heard("sent"), Lines{"sent 3 01 00"});
}

TEST_F(HMCPTableTest, AClaimWaitsForItsAnswer) {
    // From the click to message 105 the hand is locked: tap and drag send nothing more. Afterwards
    // the turn returns, also when 1,0 refuses the declaration, but not after four concealed cards,
    // because a replacement has to be drawn first.
    struct {
        int offered;
        const char* button;
        const char* sent;
        const char* answer;
        bool discards;
    } constexpr cases[]{{32, "Gang", "sent 3 20 1c", "W:1,1 B:32,T4", false},
                        {16, "Gang", "sent 3 10 1c", "W:1,1 B:16,B2", true},
                        {1, "TianTing", "sent 3 01 00", "W:1,1 B:1,1", true},
                        {1, "TianTing", "sent 3 01 00", "W:1,1 B:1,0", true}};  // refused
    for (const auto& [offered, button, sent, answer, discards] : cases) {
        SCOPED_TRACE(answer);
        deal(1, dealersHand, offered);
        click(button);
        tap(20);
        EXPECT_FALSE(shown("ChuPai") || shown("YourTurn"));
        drag(20, 0.2);
        EXPECT_EQ(heard("sent"), Lines{sent});
        receive(105, answer);
        EXPECT_EQ(shown("YourTurn"), discards);
    }
}

// The server has asked before it got the discard, and doesn't take that.
TEST_F(HMCPTableTest, AnOfferBehindTheDiscardLeavesTheTurn) {
    deal(1, dealersHand);
    tap(23);
    click("ChuPai");
    receive(104, "W:1 B:32,0,1");
    click("Cancel");
    // The turn has to come back although a discard was already sent, or the player would wait for
    // a confirmation that never comes.
    EXPECT_TRUE(shown("YourTurn"));
}

TEST_F(HMCPTableTest, ExchangesLeaveTheHandOnTheScreen) {
    // Positions count from the middle of the screen, so the right edge lies at half of 1422. A
    // card's centre has to stay half a card inside it.
    constexpr double screenEnd = 711;
    constexpr double halfCard = 28.5;
    deal(1, dealersHand);
    // Each exchange lays two cards and brings two, so the hand keeps its 23 while the melds push
    // it to the right. The first card must also stay clear of the last meld.
    for (const std::string meld : {"Meld1", "Meld2", "Meld3", "Meld4"}) {
        receive(105, "W:1,1 B:4,W5");
        receive(114, "B:W5,W5 W:1 T:0");
        EXPECT_LT(cardAt(HMCPHand::drawn)->position().x + halfCard, screenEnd) << meld;
        EXPECT_GT(cardAt(1)->position().x - at("3_Cards/" + meld + "/Card1").position().x, 50) << meld;
    }
}

// What each kind of meld takes from the hand and shows, and whether the hand can discard then.
TEST_F(HMCPTableTest, LaysMelds) {
    // For a claimed discard one card less leaves the hand: from 22 cards a triplet takes two and a
    // kong three, leaving 20 and 19. Concealed ones come wholly from the dealer's 23. After four
    // cards the hand waits for a draw and can't discard.
    struct {
        const char* name;
        int dealer;
        const char* result;
        const char* melds;
        int left;
        bool discards;
    } constexpr cases[]{{"peng", 0, "W:1,0 B:8,B2", "B2.B2.B2", 20, true},
                        {"three open cards", 0, "W:1,0 B:2,B2", "B2.B2.B2", 20, true},
                        {"a kong on a discard", 0, "W:1,0 B:64,B2", "B2.B2.B2.B2", 19, false},
                        {"three concealed cards", 1, "W:1,1 B:16,B2", "B2.B2.BACK", 20, true},
                        {"four concealed cards", 1, "W:1,1 B:32,T4", "T4.T4.T4.BACK", 19, false}};
    for (const auto& [name, dealer, result, melds, left, discards] : cases) {
        SCOPED_TRACE(name);
        deal(dealer, dealer == 1 ? dealersHand : waitingHand);
        if (dealer == 0) {
            receive(101, "W:0 B:B2");
        }
        receive(105, result);
        EXPECT_NE(seat(0).find(std::string("melds ") + melds), std::string::npos) << seat(0);
        EXPECT_EQ(seat(2), "seat 2 empty");  // the claimed discard is gone
        EXPECT_EQ(text("3/CardNum/Text"), std::to_string(left));
        EXPECT_EQ(shown("YourTurn"), discards);
        tap(22);
        EXPECT_EQ(shown("ChuPai"), discards);
    }
}

TEST_F(HMCPTableTest, AddsTheFourthCardToAMeld) {
    deal(0, waitingHand);
    receive(101, "W:0 B:W5");
    receive(105, "W:1,0 B:8,W5");
    receive(101, "W:1 B:RED");
    receive(101, "W:0 B:B9");
    receive(102, "B:W5,64 W:1 T:0");
    // Claim 64 names chair 0, as it does for a kong on a discard. Here it extends the existing
    // meld with the drawn W5, so the hand gives one card and the last discard on the table, B9,
    // isn't taken.
    receive(105, "W:1,0 B:64,W5");
    EXPECT_EQ(seat(0),
              "seat 0 hand W1 W1 W2 W3 W4 W6 B2 B2 B2 B3 B4 B5 T1 T4 T4 T4 T5 T6 T7, "
              "melds W5.W5.W5.W5, discards RED");
    EXPECT_EQ(seat(2), "seat 2 discards B9");  // the meld's giver keeps later ones
}

// Who has declared tianting

TEST_F(HMCPTableTest, TianTingDiscardsByItselfOnce) {
    deal(0, waitingHand);
    receive(104, "W:0 B:1,0,6");
    receive(105, "W:1,1 B:1,1");
    EXPECT_FALSE(offered("TianTing"));
    receive(102, "B:B9,0 W:1 T:0");
    tap(23);
    EXPECT_FALSE(shown("ChuPai"));
    // The drawn card goes by itself after about a second: nothing is sent at 0.9, and the discard
    // is there at 1.1. Meanwhile the player gets no button for it.
    world.advance(0.9);
    EXPECT_TRUE(heard("sent").empty());
    world.advance(0.2);
    EXPECT_EQ(heard("sent"), Lines{"sent 1 12"});
    receive(101, "W:1 B:B9");

    receive(102, "B:T9,128 W:1 T:0");
    world.advance(2);
    EXPECT_TRUE(heard("sent").empty());  // a win is offered
    click("Cancel");
    // A possible win stops the automatic discard for as long as it is offered. Passing it and the
    // end of the offer set it going again.
    receive(112, "W:1");
    world.advance(3);
    EXPECT_EQ(heard("sent"), (Lines{"sent 3 00 1b", "sent 1 1b"}));
}

TEST_F(HMCPTableTest, ADragMeansTheTurnInWhichItBegan) {
    deal(0, waitingHand);
    tap(5);
    auto& card = *cardAt(5)->get<Button>();
    // The press begins before the draw, when there is no turn, and is released after it. Without a
    // check of when the drag began, a careless movement would discard W4; a new drag then does so.
    card.press(true);
    receive(102, "B:B9,0 W:1 T:0");
    world.pointer.y += 0.2 * world.pointer.screenHeight;
    card.press(false);
    EXPECT_EQ(heard("sent"), Lines{});
    drag(5, 0.2);
    EXPECT_EQ(heard("sent"), Lines{"sent 1 04"});
}

TEST_F(HMCPTableTest, TheDiscardHasAPlaceOfItsOwn) {
    deal(0, waitingHand);
    receive(104, "W:0 B:255,W5,1");
    const auto discard = at("ChuPai").position();
    for (const auto* claim : {"Cancel", "GangBu", "Peng", "Gang", "Hu", "TianTing"}) {
        EXPECT_TRUE(offered(claim));
        // Claims and the discard can show at nearly the same moment, so the discard button stands
        // more than 60 above or below each claim, where a tap for one doesn't hit the other.
        EXPECT_GT(std::abs(at(claim).position().y - discard.y), 60) << claim;
    }
}

TEST_F(HMCPTableTest, TianTingKeepsAXiCardUntilItIsReplaced) {
    deal(0, waitingHand);
    receive(105, "W:1,1 B:1,1");
    receive(102, "B:XI,0 W:1 T:0");
    receive(117, "W:1 B:1");
    world.advance(3);
    // A XI card is never the one to go: three seconds pass in silence, and the automatic discard
    // starts with the card that replaces it.
    EXPECT_EQ(heard("sent"), Lines{});
    receive(102, "B:B9,0 W:1 T:1");
    world.advance(1.1);
    EXPECT_EQ(heard("sent"), Lines{"sent 1 12"});
}

TEST_F(HMCPTableTest, TianTingLeavesTheChoiceWhereNothingWasDrawn) {
    // What goes by itself is the card just drawn. After the dealer's own declaration or a claimed
    // meld there is none, so the player has to choose.
    struct {
        const char* name;
        int dealer;
        std::vector<std::pair<int, const char*>> told;
    } const cases[]{{"the dealer's declaration", 1, {}},
                    {"peng", 0, {{101, "W:0 B:B2"}, {105, "W:1,0 B:8,B2"}}},
                    {"three open cards", 0, {{101, "W:0 B:B2"}, {105, "W:1,0 B:2,B2"}, {112, "W:1"}}},
                    {"three concealed cards", 0, {{102, "B:B9,16 W:1 T:0"}, {105, "W:1,1 B:16,B2"}}}};
    for (const auto& [name, dealer, told] : cases) {
        SCOPED_TRACE(name);
        deal(dealer, dealer == 1 ? dealersHand : waitingHand);
        receive(105, "W:1,1 B:1,1");
        for (const auto& [message, body] : told) {
            receive(message, body);
        }
        world.advance(3);
        EXPECT_EQ(heard("sent"), Lines{});
        tap(22);
        click("ChuPai");
        // The card at place 22 differs from case to case, so the number of lines is checked. The
        // ordinary draw that follows, B8, is discarded automatically again.
        EXPECT_EQ(heard("sent").size(), 1U);
        receive(101, "W:1 B:T7");
        receive(102, "B:B8,0 W:1 T:0");
        world.advance(1.1);
        EXPECT_EQ(heard("sent"), Lines{"sent 1 11"});
    }
}

TEST_F(HMCPTableTest, WarnsOfTheLastCards) {
    deal(0, waitingHand);
    receive(117, "W:2 B:44");
    receive(102, "B:0,0 W:2 T:0");
    // The pile starts with 50 cards: 44 are set aside and one is drawn. Taking nine more from the
    // remaining five has to stop at 0 and not go below.
    EXPECT_EQ(text("JiFenBan/LeftCard"), "5");
    world.advance(0.6);
    EXPECT_EQ(count("sound 注意了啊 牌不多了"), 1);
    receive(117, "W:2 B:9");
    EXPECT_EQ(text("JiFenBan/LeftCard"), "0");
}

// The end of a round

TEST_F(HMCPTableTest, EndsARound) {
    deal(1, dealersHand, 128);
    // The winner's 23 cards include the winning one. The settlement shows that card, QIAN, apart
    // and the other 22 as the hand.
    receive(106, "B:22,23,22 B:0*23 B:" + dealersHand +
                     " B:0*23 B:0,1,255 B:255,0,0 W:65535 B:255 "
                     "I:-10,20,-10 I:0,30,0 B:0,0 B:0,2,0 T:0,1,0" +
                     noMelds);
    EXPECT_FALSE(offered("Hu"));
    tap(23);
    EXPECT_FALSE(shown("ChuPai"));
    // The settlement waits about two seconds, so that the end can be seen on the table: it is
    // absent at 1.9 and there at 2.1. The hand can't be played in between.
    world.advance(1.9);
    EXPECT_FALSE(shown("UI_Settlement"));
    world.advance(0.2);
    EXPECT_TRUE(shown("UI_Settlement/frame/2/HuPai"));  // also a win without a name
    EXPECT_FALSE(shown("UI_Settlement/frame/1/HuPai") || shown("UI_Settlement/frame/3/HuPai"));
    EXPECT_EQ(at("UI_Settlement/frame/2/HuCard").get<Sprite>()->spriteName, "img_card_qianzi");
    EXPECT_TRUE(shown("UI_Settlement/frame/2/Cards/Hand/Card22"));
    EXPECT_FALSE(shown("UI_Settlement/frame/2/Cards/Hand/Card23"));
    EXPECT_EQ(at("UI_Settlement/frame/Jiang/Card2").get<Sprite>()->spriteName, "img_card_tiao_9");
    EXPECT_EQ(text("UI_Settlement/frame/2/totalScore"), "+20");
    EXPECT_EQ(text("UI_Settlement/frame/2/XiPai/Text"), "X2");
    heard();
    click("UI_Settlement/frame/Next");
    EXPECT_EQ(heard("session"), Lines{"session sendReadyMsg"});
    // Going on clears the table at once, before the next deal arrives.
    EXPECT_EQ(seat(0), "seat 0 empty");

    auto result = body("W:0,1,0 I:-10,20,-10");  // the room's result comes late
    game().onOpenRoomFinishCallback(result);
    EXPECT_TRUE(shown("UI_Over"));
    EXPECT_EQ(text("UI_Over/frame/1/ID"), "ID: 11");
    EXPECT_EQ(text("UI_Over/frame/3/totalScore"), "-10");
}

TEST_F(HMCPTableTest, DismissalShowsTheScoresSoFar) {
    deal(0, waitingHand);
    data.users.erase(12);
    data.users.at(10).lScore = 7;
    // The list of users was changed behind the table's back and has to be read again. With no
    // result to come, the final screen takes the scores from it and leaves the third row out.
    game().GetRoomUsers();
    ZOzReader nothing;
    game().onOpenRoomDismissResultCallback(&nothing);
    EXPECT_EQ(text("UI_Over/frame/1/totalScore"), "7");
    EXPECT_TRUE(shown("UI_Over/frame/2"));
    EXPECT_FALSE(shown("UI_Over/frame/3"));
}

TEST_F(HMCPTableTest, AQuickFingerPlaysTheDrawnCard) {
    Face face;
    Finger finger(world, face);
    const auto picture = Picture(1422, 800).take();
    // Lets time pass and then draws, so that the finger meets the picture the player has in view.
    const auto pass = [&] {
        world.advance(0.1);
        face.draw(world, *picture);
    };
    const auto tap = [&](const Vector3& place) {
        pass();
        // The world counts from the middle with y upwards, the screen from its corner with y
        // downwards. Down and up follow without a frame between them, as in a very quick tap.
        finger.down(711 + place.x, 400 - place.y);
        finger.up();
        pass();
    };
    deal(0, waitingHand);
    pass();
    receive(102, "B:QIAN,0 W:1 T:0");
    pass();
    const auto card = cardAt(HMCPHand::drawn)->position();
    tap(card);
    EXPECT_TRUE(shown("ChuPai"));
    // The raised card still answers 70 below its new centre, so a second tap on the same spot
    // lowers it instead of going past it.
    tap(card + Vector3{0, -70, 0});  // where it lay
    EXPECT_FALSE(shown("ChuPai"));
    tap(card);
    tap(at("ChuPai").position());
    EXPECT_EQ(heard("sent"), Lines{"sent 1 1c"});
}

// Seats

TEST_F(HMCPTableTest, SeatsKeepTheDealersMark) {
    deal(2, waitingHand);
    // News about one seat redraws it, and the dealer's mark of chair 2 at place 1 must survive
    // that without appearing elsewhere.
    game().onUserStatusCallback(11, 0, 1, US_PLAYING);
    EXPECT_TRUE(shown("1/Zhuang"));
    EXPECT_FALSE(shown("2/Zhuang") || shown("3/Zhuang"));
    data.users.erase(12);
    game().onUserStatusCallback(12, 0, INVALID_CHAIR, US_NULL);
    EXPECT_FALSE(shown("1"));
}

TEST_F(HMCPTableTest, StrangersSeeTheFirstChairAtTheLeft) {
    // No seated user has this number, so there is no own chair to turn the table by. The chairs
    // get the same places as for a user on chair 1.
    data.selfUserID = 99;
    EXPECT_EQ(game().ConvertUserChair(0), 1);
    EXPECT_EQ(game().ConvertUserChair(1), 2);
    EXPECT_EQ(game().ConvertUserChair(2), 0);
    deal(2, "0*23");
    EXPECT_FALSE(shown("YourTurn"));  // that of the player at the bottom
}

}  // namespace

}  // namespace tables::HMCP
