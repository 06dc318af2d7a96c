/*
 * Drives the card table's logic and screen together in one test world and checks what the player
 * sees and what goes out to the server. The fixture builds scene, logic and screen in that order
 * and then seats three users. A test deals a hand, feeds in plays through showOutCard or
 * onPassCard, touches cards or buttons, and reads back the raised cards, the shown widgets and the
 * recorded lines. Turn limits are reached by advancing the world's clock. The last test does
 * without the fixture and opens two registered tables instead.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "App/Face/Finger.h"
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/Cards/CardTable.h"
#include "Games/Cards/UICardTable.h"
#include "Games/DDZ/DDZCards.h"

namespace tables {

using namespace DDZ;

namespace {

// Opens up the protected entry points the tests call. Requests to recover a hand are written down
// by chair instead of being carried out, so a test can see when the table found its counts wrong.
class Game : public CardTable {
  public:
    explicit Game(const CardProfile& cardProfile) : CardTable(cardProfile) { GAME_PLAYER = 3; }
    std::vector<int> recovered;

    using CardTable::InitObj;
    using CardTable::onPassCard;
    using CardTable::showOutCard;

    bool settlementShown() const override { return false; }

  protected:
    void recoverHand(int chair) override { recovered.push_back(chair); }
};

CardProfile cardProfile() {
    CardProfile profile;
    // Slot n takes entry n - 1, so slot 1, the own seat, is play3 and slot 3 is play1.
    profile.seats = {{"play3", {-650, -150, 0}}, {"play2", {650, 264, 0}}, {"play1", {-650, 264, 0}}};
    profile.widgets = {};
    profile.voices = {"Man_", "Woman_"};
    profile.rules = {SortPoker, GetSelectedCardType, ContrastPokers, CalculatePoker, straightAmong};
    profile.plays = {{CT_DOUBLE, {.voice = "dui", .namesCard = true}},
                     {CT_ROCKET, {.voice = "wangzha", .effect = "TeXiao/WangZha"}}};
    return profile;
}

// Cards by rank, in turning suits: 1 is the ace, 14 and 15 are the jokers.
Cards ranks(const std::vector<int>& wanted) {
    // A card is suit * 16 + rank, and the suit moves on while that card is already dealt: {9, 9}
    // becomes 0x09 and 0x19, and 15 becomes 4 * 16 + 15 = 0x4F. Ask for at most four of a rank,
    // since a fifth would run into the jokers' suit.
    Cards dealt;
    for (const int rank : wanted) {
        const bool joker = rank > 13;
        int suit = joker ? 4 : 0;
        while (std::ranges::count(dealt, suit * 16 + rank)) {
            ++suit;
        }
        dealt.push_back(suit * 16 + rank);
    }
    return dealt;
}

// Drops the suits, so that expectations can be written as plain ranks.
std::vector<int> ranksOf(const Cards& cards) {
    std::vector<int> found;
    for (const int card : cards) {
        found.push_back(rankOf(card));
    }
    return found;
}

// The own user sits on chair 1 between two others.
class CardTableTest : public testing::Test, protected Client {
  protected:
    CardTableTest() {
        seatUsers(3);
        game.InitObj();
    }

    SceneObject& build() {
        world.scene.add("AudioDictionaries").addComponent<AudioDictionaries>();
        auto& ui = world.scene.add("UI");
        UICardTable::buildScene(ui, profile);
        return ui;
    }

    // The own count comes first and has to match the hand, or the table would take the next own
    // play for a mismatch. The lines said while dealing are thrown away, so a test hears just what
    // follows.
    void deal(const std::vector<int>& wanted) {
        game.hand->selfPokers = ranks(wanted);
        game.totalCardNumCached = {static_cast<int>(wanted.size()), 17, 17};
        game.hand->showPokers(false);
        heard();
    }
    // Slots count from 1: in the hand {7, 6, 5, 3} slot 2 holds the 6.
    Button& place(int slot) { return *screen.selfPokerUI[slot]->object().get<Button>(); }
    void tap(int slot) { place(slot).click(); }
    // Over these slots in this order.
    void sweep(const std::vector<int>& slots) {
        // The button where the drag began receives the whole gesture; the other cards are known
        // just by being the hovered object at the time of a drag call.
        auto& first = place(slots.front());
        first.drag(first.onDragStart);
        for (const int slot : slots) {
            world.pointer.hovered = place(slot).object().ref();
            first.drag(first.onDrag);
        }
        first.drag(first.onDragEnd);
    }
    std::vector<int> raised() { return ranksOf(game.hand->selectedPokers()); }

    // Lines of other kinds said in that time are dropped as well.
    Lines sentAfter(double seconds) {
        world.advance(seconds);
        return heard("sent");
    }

    // The order of these members matters: build() reads profile while panel is being initialised,
    // and screen is made from both. The world owns the logic and the screen, so game and screen
    // are mere references to what it holds.
    const CardProfile profile = cardProfile();
    ScriptPanel panel{build()};
    Game& game = static_cast<Game&>(world.set<TableLogic>(std::make_unique<Game>(profile)));
    UICardTable& screen =
        static_cast<UICardTable&>(world.set<UITable>(std::make_unique<UICardTable>(panel, profile)));
};

TEST_F(CardTableTest, tapsRaiseAndLowerCards) {
    deal({7, 6, 5, 3});
    tap(2);
    tap(4);
    tap(3);
    tap(4);
    EXPECT_EQ(raised(), (std::vector{6, 5}));
    // With touch off, a tap neither raises another card nor lowers those already up.
    game.hand->EnableTouch(false);
    tap(1);
    EXPECT_EQ(raised(), (std::vector{6, 5}));
}

TEST_F(CardTableTest, sweepsTurnCardsOrPickTheStraight) {
    // In the first row the 6 and the 3 are up, and sweeping 7, 6, 5 turns each of them over, which
    // leaves 7, 5, 3. Sweeping back by one card takes the last one out again; going back further
    // cancels the sweep and lowers even the 3 tapped before. Where a straight or a line of pairs
    // is picked, other raised cards go down, like the 13 in the fifth row.
    struct {
        std::vector<int> hand, tapped, swept, expected;
    } const cases[] = {
        {{7, 6, 5, 3}, {2, 4}, {1, 2, 3}, {7, 5, 3}},
        {{7, 6, 5, 3}, {}, {2}, {}},
        {{7, 6, 5, 3}, {}, {1, 2, 3, 2}, {7, 6}},                                    // one card back
        {{7, 6, 5, 3}, {4}, {1, 2, 3, 1}, {}},                                       // two cards back
        {{13, 7, 6, 5, 5, 4, 3}, {1}, {2, 3, 4, 5, 6, 7}, {7, 6, 5, 4, 3}},          // the straight
        {{13, 6, 5, 5, 4, 4, 3, 3}, {}, {8, 7, 6, 5, 4, 3, 2}, {5, 5, 4, 4, 3, 3}},  // the pairs
        {{13, 8, 7, 6, 5, 5, 4, 4, 3, 3}, {}, {2, 3, 4, 5, 6, 7, 8, 9, 10}, {5, 5, 4, 4, 3, 3}},
        {{7, 6, 5, 5, 4, 3}, {}, {1, 2, 3, 4, 5, 6}, {7, 6, 5, 5, 4, 3}},  // the whole hand
    };
    for (const auto& [hand, tapped, swept, expected] : cases) {
        // Dealing anew for each row keeps raised cards of the row before from counting.
        deal(hand);
        for (const int slot : tapped) {
            tap(slot);
        }
        sweep(swept);
        EXPECT_EQ(raised(), expected) << testing::PrintToString(swept);
    }
}

TEST_F(CardTableTest, aFollowIsPlayedOnceItFitsAndCanBeSent) {
    deal({13, 9, 9, 4, 3});
    game.showOutCard({{CT_DOUBLE, {0x07, 0x17}}, 0, 1});
    EXPECT_TRUE(shown("ChuPai"));

    // Nothing is raised yet, so the click brings up the notice. The king raised next is a single
    // and cannot follow a pair, so it is not sent either.
    click("ChuPai");
    EXPECT_TRUE(shown("BuFuHeGuiZe"));
    tap(1);
    click("ChuPai");
    EXPECT_EQ(heard("sent"), Lines());

    // The second tap lowers the king again, and the sweep raises both nines.
    tap(1);
    sweep({2, 3});
    // Without a connection the play is not lost: the button and the raised nines stay, and the
    // same click works once the connection is back.
    session.setConnected(false);
    click("ChuPai");
    EXPECT_EQ(heard("sent"), Lines());
    EXPECT_TRUE(shown("ChuPai"));
    EXPECT_EQ(raised(), (std::vector{9, 9}));

    session.setConnected(true);
    click("ChuPai");
    EXPECT_EQ(heard("sent"), Lines{"sent 5 02 02 09 19"});
    EXPECT_FALSE(shown("ChuPai"));
    // Once sent, the turn is over before the server answers: a second try is refused and the time
    // limit no longer sends a pass.
    EXPECT_EQ(game.TryToOutCard(), CardTable::notSent);
    EXPECT_EQ(sentAfter(30), Lines());

    // The report of the own play takes the nines out of the hand. Five cards less two agree with
    // the three left, so no recovery is asked for.
    game.showOutCard({{CT_DOUBLE, {0x09, 0x19}}, 1, 2});
    EXPECT_EQ(ranksOf(game.hand->selfPokers), (std::vector{13, 4, 3}));
    EXPECT_EQ(raised(), std::vector<int>());
    EXPECT_EQ(game.recovered, std::vector<int>());
}

TEST_F(CardTableTest, hintsGoRoundAndStartAgainAfterAPick) {
    deal({15, 14, 9, 5, 4});
    game.showOutCard({{CT_SINGLE, {0x04}}, 0, 1});
    const auto hint = [this] {
        click("TiShi");
        return raised();
    };
    EXPECT_EQ(hint(), std::vector{5});
    EXPECT_EQ(hint(), std::vector{9});
    // Slot 5 is the 4. Raising it by hand changes the selection, so the next hint starts from the
    // first one again.
    tap(5);
    EXPECT_EQ(hint(), std::vector{5});
    std::vector<int> last;
    // After the 5 come the 9, the small joker, the big joker and the rocket; the hint after the
    // rocket is the 5 again.
    for (int more = 0; more < 4; ++more) {
        last = hint();
    }
    EXPECT_EQ(last, (std::vector{15, 14}));
    EXPECT_EQ(hint(), std::vector{5});
}

TEST_F(CardTableTest, theTurnPassesByItselfUnlessItLeads) {
    deal({9, 5, 4});
    game.showOutCard({{CT_SINGLE, {0x04}}, 0, 1});
    tap(1);
    // The limit lies between 19.9 and 20.1 seconds. The pass also lowers the 9 that was raised but
    // never played.
    EXPECT_EQ(sentAfter(19.9), Lines());
    EXPECT_EQ(sentAfter(0.2), Lines{"sent 6"});
    EXPECT_EQ(raised(), std::vector<int>());

    // Nothing beats a rocket.
    game.showOutCard({{CT_ROCKET, {bigJoker, smallJoker}}, 0, 1});
    // A hand that cannot follow is masked and passes after about three seconds instead of twenty.
    EXPECT_TRUE(shown("YaoBuQi"));
    EXPECT_TRUE(screen.selfPokerUI[1]->mask);
    EXPECT_EQ(sentAfter(3.1), Lines{"sent 6"});
    EXPECT_FALSE(screen.selfPokerUI[1]->mask);

    // Chair 0 passes and the own user leads, which shows another button and sets no limit, since a
    // leader may not pass.
    game.onPassCard(0, 1, true);
    EXPECT_TRUE(shown("ChuPai2"));
    EXPECT_EQ(sentAfter(30), Lines());
    tap(3);
    click("ChuPai2");
    EXPECT_EQ(heard("sent"), Lines{"sent 5 01 01 04"});
}

// The server may play for the player: what was offered ends with it.
TEST_F(CardTableTest, theServersPlayEndsTheOwnTurn) {
    deal({9, 9, 4});
    game.showOutCard({{CT_SINGLE, {0x04}}, 0, 1});
    game.showOutCard({{CT_SINGLE, {0x09}}, 1, 2});
    // Just the 0x09 that was played leaves the hand; the 0x19 stays.
    EXPECT_EQ(ranksOf(game.hand->selfPokers), (std::vector{9, 4}));
    EXPECT_FALSE(game.sendBuChuPai());
    EXPECT_EQ(sentAfter(30), Lines());
}

TEST_F(CardTableTest, whoStoodUpHasNoTurn) {
    // The next chair reported below is INVALID_CHAIR as well, so a bare comparison with the own
    // chair would match and hand a turn to someone without a seat.
    data.users.at(11).wChairID = INVALID_CHAIR;
    game.showOutCard({{CT_SINGLE, {0x04}}, 0, INVALID_CHAIR});
    EXPECT_FALSE(game.canSendCard);
}

TEST_F(CardTableTest, aHandThatDisagreesWithItsCountIsAskedForAgain) {
    deal({9, 5, 4});
    // Slot 3 is chair 0, whose open hand of two cards disagrees with its count of 17. Chair 1 then
    // plays an 8 it does not hold, so its count falls from 3 to 2 while three cards remain. Both
    // chairs are asked for.
    game.mingPaiCard[3] = ranks({8, 7});
    game.showOutCard({{CT_SINGLE, {0x07}}, 0, INVALID_CHAIR});
    game.showOutCard({{CT_SINGLE, {0x08}}, 1, INVALID_CHAIR});
    EXPECT_EQ(game.recovered, (std::vector{0, 1}));
    // A restored play has left the hand before.
    game.showOutCard({{CT_SINGLE, {0x05}}, 1, 2}, true);
    EXPECT_EQ(game.totalCardNumCached[1], 2);
    EXPECT_EQ(game.recovered.size(), 2);
}

// However fast the finger is, it passes over every card on its way.
TEST_F(CardTableTest, aFingerTapsAndSweepsTheHandAsItLies) {
    // The finger makes a single move from the first card to the last, so the cards between them
    // have to be found from its path. A shake of 12 by 9 on one card still counts as a tap.
    struct {
        const char* what;
        int from, to;
        double dx, dy;  // where on the card it ends
        std::vector<int> expected;
    } const cases[]{
        {"a tap that shakes", 3, 3, 12, 9, {8}},
        {"a sweep", 2, 4, 0, 0, {9, 8, 7}},
        {"one that ends above the hand", 4, 2, 0, 300, {9, 8, 7}},
    };
    deal({10, 9, 8, 7, 6, 5, 4, 3});
    Face face;
    const auto picture = Picture(1422, 800).take();
    Finger finger(world, face);
    for (const auto& [what, from, to, dx, dy, expected] : cases) {
        // The hand is dealt once for all rows, so raised cards are lowered before the face is
        // drawn with the cards as they now lie.
        game.hand->ResetPokersUp();
        face.draw(world, *picture);
        // The next card covers the right half of each.
        const auto place = [this](int slot) {
            return screen.selfPokerUI[slot]->object().position() + Vector3{-40, 0, 0};
        };
        // The scene has its origin in the middle with y upwards, the picture in a corner with y
        // downwards: 711 and 400 are half of 1422 and 800.
        finger.down(711 + place(from).x, 400 - place(from).y);
        finger.move(711 + place(to).x, 400 - place(to).y);
        finger.move(711 + place(to).x + dx, 400 - place(to).y - dy);
        finger.up();
        EXPECT_EQ(raised(), expected) << what;
        EXPECT_FALSE(world.pointer.hovered) << what;
    }
}

// The border is that of the third card and the fourth.
TEST_F(CardTableTest, tapsThatSlipOrFollowQuicklyPickTheirOwnCards) {
    deal({10, 9, 8, 7, 6, 5, 4, 3});
    Face face;
    const auto picture = Picture(1422, 800).take();
    Finger finger(world, face);
    // Offsets from here choose the card: below zero is the third card, the 8, and above zero the
    // fourth, the 7.
    const auto border = screen.selfPokerUI[4]->object().position() + Vector3{-56, 0, 0};
    const auto tap = [&](double from, double to) {
        face.draw(world, *picture);
        finger.down(711 + border.x + from, 400 - border.y);
        finger.move(711 + border.x + to, 400 - border.y);
        finger.up();
        return raised();
    };
    // Slipping 13 across the border still taps the card first touched, while 23, as in the third
    // call, is a sweep over both.
    EXPECT_EQ(tap(-5, 8), (std::vector{8}));
    EXPECT_EQ(tap(5, 5), (std::vector{8, 7}));
    EXPECT_EQ(tap(-5, 18), std::vector<int>()) << "a sweep lowers both";
    // A place that another card has taken.
    deal({10, 9, 8, 6, 5, 4, 3, 1});
    // Slot 4 held the 7 at the last touches and holds the 6 now; a tap coming right after the
    // change raises nothing.
    EXPECT_EQ(tap(5, 5), std::vector<int>());
}

TEST_F(CardTableTest, theLastCardsAreWarnedOfOnce) {
    const auto warnings = [this](int count) {
        // Clears earlier lines, so that the result belongs to this one count. The sound comes at 2
        // and not again at 1, though the warning stays up until the count is 0.
        heard();
        screen.ShowCardNum(2, count);
        return heard();
    };
    screen.ShowCardObj(2, true);
    EXPECT_EQ(warnings(4), Lines{});
    EXPECT_EQ(warnings(2), Lines{"sound Special_alert"});
    EXPECT_EQ(warnings(1), Lines{});
    EXPECT_TRUE(shown("play2/Warning"));
    EXPECT_EQ(warnings(0), Lines{});
    EXPECT_FALSE(shown("play2/Warning") || shown("play2/card"));
}

TEST_F(CardTableTest, aReplayShowsButtonsThatDoNothing) {
    screen.hideLiveControls();
    screen.ShowSendCardButton();
    EXPECT_TRUE(shown("TiShi"));
    EXPECT_FALSE(panel.need<Button>("BuChu")->enabled);
    // Even with a turn forced on, 21 seconds go beyond the usual limit without a pass being made.
    game.canSendCard = true;
    world.advance(21);
    EXPECT_TRUE(shown("BuChu"));
    EXPECT_TRUE(game.canSendCard);
}

TEST_F(CardTableTest, playedCardsLieOnTheTableOnTheirSeatsSide) {
    const Cards twenty(20, 0x13);
    for (int slot = 1; slot <= 3; ++slot) {
        screen.showOutPokers(slot, twenty, false);
        for (const auto& card :
             panel.need(profile.seats[static_cast<std::size_t>(slot - 1)].name + "_Card2")->children()) {
            const double x = card->position().x;
            // Slot 1 stays around the middle. For the others x > 200 must hold exactly when the
            // slot is 2: x = 300 passes for slot 2 and fails for slot 3.
            EXPECT_TRUE(slot == 1 ? std::abs(x) < 200 : (slot == 2) == (x > 200) && std::abs(x) < 620) << x;
        }
    }
}

TEST_F(CardTableTest, theWordOfAPlayKeepsClearOfItsRanks) {
    for (const std::size_t number : {4, 12, 20}) {
        for (int slot = 1; slot <= 3; ++slot) {
            screen.showOutPokers(slot, Cards(number, 0x13), false);
            screen.PlayCardTypeAnim(CT_ROCKET, slot);
            const auto word = panel.need<Sprite>("TeXiao/WangZha");
            const auto middle = word->object().position();
            for (const auto& card :
                 panel.need(profile.seats[static_cast<std::size_t>(slot - 1)].name + "_Card2")->children()) {
                const auto poker = card->get<PokerCard>();
                // This is where the rank is printed, in the upper left part of the card. It has to
                // lie outside the word's box in at least one direction; hidden cards do not count.
                const auto rank = card->position() + Vector3{-0.3 * poker->width, 0.36 * poker->height, 0};
                EXPECT_TRUE(!card->activeSelf() || std::abs(rank.x - middle.x) > word->width / 2 ||
                            std::abs(rank.y - middle.y) > word->height / 2)
                    << slot << " " << number;
            }
        }
    }
}

// In gold rooms of both games, with a whole hand.
TEST(CardGames, AutoPlayCoversTheHandAndNotItsSwitch) {
    struct {
        int kind, seats;
        std::size_t cards;
        std::string hand;
    } const cases[]{{QZ_DZZ_GOLD_GAME8_KIND_ID, 3, 20, "play3_Card1"},
                    {HAGD_GOLD_GAME1_KIND_ID, 4, 27, "play1_Card1"}};
    for (const auto& [kind, seats, cards, hand] : cases) {
        // Each kind gets a client and a world of its own, so nothing of the first table reaches
        // the second.
        Client player;
        player.data.serverType = SERVER_TYPE_GOLDEN;
        player.openTable(kind, seats);
        auto& table = *CardTable::getInstance();
        for (std::size_t card = 0; card < cards; ++card) {
            // Eight cards share a rank and each face comes twice among them: cards 0 and 4 are
            // both 0x05, and card 8 starts the sixes.
            table.hand->selfPokers.push_back(static_cast<int>(card % 4 * 16 + card / 8 + 5));
        }
        table.hand->showPokers(false);
        player.receive(118, "T:1 W:1");
        EXPECT_TRUE(Client::shown("TrusteePanel") && Client::shown("refuseTrust"));
        Face face;
        // This picture is taller than the 800 used above, so the panel has to reach further down
        // to cover the hand.
        face.draw(player.world, *Picture(1422, 1066).take());
        std::size_t covered = 0;
        // A lambda cannot name itself, so it is handed itself to walk down the tree. It counts the
        // active cards whose rank has the panel on top, and that count must equal the hand.
        const auto look = [&](const auto& self, SceneObject& object) -> void {
            if (const auto poker = object.get<PokerCard>(); poker && object.activeInHierarchy()) {
                const auto rank = object.position() + Vector3{-0.3 * poker->width, 0.45 * poker->height, 0};
                covered += face.at(rank.x, rank.y).object == Client::at("TrusteePanel").ref();
            }
            for (const auto& child : object.children()) {
                self(self, *child);
            }
        };
        look(look, Client::at(hand));
        EXPECT_EQ(covered, cards) << kind;
        // Half of 1066 is 533, so this point lies just above the lower edge.
        EXPECT_TRUE(face.at(0, -530).object == Client::at("TrusteePanel").ref());
        const auto refuse = Client::at("refuseTrust").position();
        EXPECT_TRUE(face.at(refuse.x, refuse.y).object == Client::at("refuseTrust").ref());
    }
}

}  // namespace

}  // namespace tables
