/*
 * Checks the rules of a card game with two packs, where the heart of the level's rank is a wild
 * card: sorting, tribute, recognition of plays and hints. Hands are written as short strings that
 * cards turns into numbers, suit times 16 plus rank, and text turns back. Tables of chosen cases
 * come first. HAGDSearch then draws random hands and compares HAGDRules with plain and readings,
 * which work out by trial what a selection can be and share none of the tested recognition.
 */
#include "Games/HAGD/HAGDRules.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <ctime>
#include <map>
#include <random>
#include <set>
#include <string>
#include <vector>

namespace tables::HAGD {

namespace {

using Rules = HAGDRules;

// The place in the string plus one is the rank, so A is 1, T 10 and K 13; the jokers follow as 14
// and 15.
const std::string ranks = "A23456789TJQK";

// "99 8 W *": the cards of a rank differ in suit, spades, clubs, diamonds; w and W are the jokers, * is the
// wild card. "s5678" are spades until the next blank.
Cards cards(const std::string& text, int level) {
    Cards list;
    std::map<char, int> seen;
    int suit = -1;
    for (const char sign : text) {
        if (const auto named = std::string("dchs").find(sign); named != std::string::npos || sign == ' ') {
            suit = sign == ' ' ? -1 : static_cast<int>(named);
        } else if (sign == 'w' || sign == 'W') {
            list.push_back(sign == 'w' ? smallJoker : bigJoker);
        } else if (sign == '*') {
            list.push_back(0x20 + level);
        } else {
            const int rank = static_cast<int>(ranks.find(sign)) + 1;
            // Without a named suit the cards take 3, 1 and 0 in turn, so 9999 is spades, clubs,
            // diamonds and spades again. Hearts are left out, which keeps a plain 7 at level 7
            // from becoming the wild card 0x27.
            list.push_back((suit >= 0 ? suit : std::array{3, 1, 0}[seen[sign]++ % 3]) * 16 + rank);
        }
    }
    return list;
}

std::string text(const Cards& list, int level) {
    std::string signs;
    for (const int card : list) {
        signs += card == 0x20 + level ? '*' : (" " + ranks + "wW")[rankOf(card)];
    }
    return signs;
}

std::string text(const std::vector<Cards>& plays, int level) {
    std::string all;
    for (const Cards& play : plays) {
        all += (all.empty() ? "" : " ") + text(play, level);
    }
    return all;
}

// What a set of cards is without wild cards, straight from the rules of the game.
struct Plain {
    int type = 0;
    int value = 0;
    bool beats(const Plain& last) const {
        // A play beats its own type by a higher value. Types above 7 are the bombs and beat every
        // lower type too, bombs among them.
        return type == last.type ? value > last.value : type > 7 && type > last.type;
    }
};

Plain plain(const Cards& list, int level) {
    std::map<int, int> held;
    std::set<int> suits;
    for (const int card : list) {
        ++held[rankOf(card)];
        suits.insert(card / 16);
    }
    const auto value = [level](int rank) {
        // Outside runs the level's rank lies above the ace and below the jokers: at level 7 a king
        // is 13, an ace 50, a seven 100, the jokers 114 and 115.
        return rank > 13 ? rank + 100 : rank == level ? 100 : rank == 1 ? 50 : rank;
    };
    const auto isRun = [&](int each, int length, int start) {
        for (int rank = start; rank < start + length; ++rank) {
            // 14 stands for the ace above the king, so a run starting at 10 is TJQKA. Other ranks
            // in the cards aren't noticed here; the size checked by the callers rules them out.
            const auto found = held.find(rank == 14 ? 1 : rank);
            if (found == held.end() || found->second != each) {
                return false;
            }
        }
        return true;
    };
    const int size = static_cast<int>(list.size());
    if (held.size() == 1 && size <= 10) {
        // Four of a kind is type 8 and five is 9, while six is 11: 10 is left free for the
        // straight flush, which thus beats five of a kind and loses to six.
        return {std::array{0, 1, 2, 3, 8, 9, 11, 12, 13, 14, 15}[size], value(held.begin()->first)};
    }
    if (size == 4 && held[14] == 2 && held[15] == 2) {
        return {16, 0};
    }
    std::erase_if(held, [](const auto& each) { return each.second == 0; });
    if (size == 5 && held.size() == 2) {
        for (const auto& [rank, count] : held) {
            if (count == 3) {
                return {5, value(rank)};
            }
        }
    }
    for (int start = 1; start <= 13; ++start) {
        if (size == 5 && start <= 10 && isRun(1, 5, start)) {
            // A run is worth its lowest rank, with no regard to the level, so A2345 is the lowest
            // with 1 and TJQKA the highest with 10.
            return {suits.size() == 1 ? 10 : 4, start};
        }
        if (size == 6 && start <= 12 && isRun(2, 3, start)) {
            return {7, start};
        }
        if (size == 6 && isRun(3, 2, start)) {
            return {6, start};
        }
    }
    return {};
}

// Everything that the cards can be read as, each wild card in place of every other card that may matter.
std::vector<Plain> readings(Cards list, int level) {
    const auto wild = std::ranges::find(list, 0x20 + level);
    if (wild == list.end()) {
        return {plain(list, level)};
    }
    std::vector<Plain> all;
    const auto other =
        std::ranges::find_if(list, [&](int card) { return card < 0x40 && card != 0x20 + level; });
    const int suit = other == list.end() ? 0 : *other / 16;
    for (int rank = 1; rank <= 13; ++rank) {
        // A heart of the level's rank would be taken for a wild card again.
        *wild = (rank == level && suit == 2 ? 5 : suit) * 16 + rank;
        // Suit 5 keeps a heart of the level's rank from being replaced without end, but makes
        // plain see two suits. A straight of hearts is therefore raised from 4 to 10 here: at
        // level 7, 5689 in hearts with the wild card as 0x57.
        const bool flush = *wild / 16 == 5;
        // Each call replaces one wild card and leaves the next to the call below, so two of them
        // give 13 times 13 readings.
        for (Plain reading : readings(list, level)) {
            if (flush && reading.type == 4 &&
                std::ranges::all_of(list, [](int card) { return card / 16 == 2 || card / 16 == 5; })) {
                reading.type = 10;
            }
            all.push_back(reading);
        }
    }
    return all;
}

TEST(HAGDRules, CardsAndOrders) {
    Rules rules;
    rules.setLevel(7);
    Cards hand = {0x17, bigJoker, 0x01, 0x27, 0x0D, smallJoker, 0x02};
    rules.SortPoker(hand);
    EXPECT_EQ(hand, (Cards{bigJoker, smallJoker, 0x27, 0x17, 0x01, 0x0D, 0x02}));
    const auto columns = rules.CalculatePokerList(hand);
    ASSERT_EQ(columns.size(), 15U);
    // At level 7 the columns run W w 7 A K Q J T 9 8 6 5 4 3 2, fifteen with the seven moved up;
    // the blanks before 2 are the nine empty ones from Q to 3.
    EXPECT_EQ(text(columns, 7), "W w *7 A K          2");
    // This order knows no level: the seven is back between king and two, and the ace is lowest.
    Rules::SortPoker_new(hand);
    EXPECT_EQ(text(hand, 7), "WwK*72A");

    rules.setLevel(14);
    EXPECT_EQ(rules.CalculateSeries(), 0x21);
    EXPECT_EQ(text(rules.CalculatePokerList({0x21, 0x31, 0x02, 0x1D}), 1), "A* K           2");
    EXPECT_TRUE(rules.ContrastPoker(0x01, 0x0D));
    EXPECT_FALSE(rules.ContrastPoker(0x01, 0x21));

    EXPECT_EQ(Rules::fromServer(0x41), smallJoker);
    EXPECT_EQ(Rules::fromServer(Rules::toServer(bigJoker)), bigJoker);
    for (const int none : {0x0E, 0x10, 0x40, 0x43, 0x4E, 0xFF, -3}) {
        EXPECT_EQ(Rules::fromServer(none), -1) << none;
    }
}

TEST(HAGDRules, Tribute) {
    Rules rules;
    rules.setLevel(7);
    const Cards hand = cards("**7AK9", 7);
    // The highest card but for the wild ones may be paid, and at level 7 that is the seven of
    // spades, not the ace.
    EXPECT_TRUE(rules.mayPay(0x37, hand));
    EXPECT_FALSE(rules.mayPay(0x27, hand));
    EXPECT_FALSE(rules.mayPay(0x31, hand));
    std::string returned;
    for (const char sign : ranks + "wW") {
        returned += rules.mayReturn(cards({sign}, 7)[0]) ? std::string{sign} : "";
    }
    EXPECT_EQ(returned, "2345689T");
}

TEST(HAGDRules, Recognition) {
    const struct {
        std::string selected;
        int type;
        std::string played;
        int typeToBeat = Rules::CT_ERROR;
    } cases[] = {
        {"", Rules::CT_ERROR, ""},
        {"*", Rules::CT_SINGLE, "*"},
        {"9*", Rules::CT_DOUBLE, "*9"},
        {"W*", Rules::CT_ERROR, ""},
        {"wW", Rules::CT_ERROR, ""},
        {"WWw", Rules::CT_ERROR, ""},
        {"wWwW", Rules::CT_FOUR_KING, "WWww"},
        {"44KK*", Rules::CT_HU_LU, "*KK44"},
        {"444K*", Rules::CT_HU_LU, "444*K"},
        {"WW999", Rules::CT_HU_LU, "999WW"},
        {"W999*", Rules::CT_ERROR, ""},
        {"WW99*", Rules::CT_HU_LU, "*99WW"},
        {"sAK hQJT", Rules::CT_SHUN_ZI, "AKQJT"},
        {"QKA23", Rules::CT_ERROR, ""},
        {"s89TJ *", Rules::CT_TONG_HUA_SHUN, "*JT98"},
        {"5566**", Rules::CT_GANG_BAN, "**6655"},
        {"5566**", Rules::CT_SAN_LIAN_DUI, "**6655", Rules::CT_SAN_LIAN_DUI},
        {"55556*", Rules::CT_ERROR, ""},
        {"55568*", Rules::CT_ERROR, ""},
        {"99999999**", Rules::CT_SHI_ZHANG_BOMB, "**99999999"},
        {"888899999*", Rules::CT_ERROR, ""},
        {"3456789TJQK", Rules::CT_ERROR, ""},
    };
    Rules rules;
    rules.setLevel(7);
    for (const auto& [selected, type, played, typeToBeat] : cases) {
        // The type to beat decides where wild cards allow two readings: 5566** is two triples by
        // itself, but three pairs when three pairs are to be beaten.
        const OutCard play = rules.GetSelectedCardType(cards(selected, 7), {typeToBeat, {}});
        EXPECT_EQ(play.cbCardType, type) << selected;
        EXPECT_EQ(text(play.cbCardData, 7), played) << selected;
    }
}

TEST(HAGDRules, HintsComeCheapestFirst) {
    const struct {
        int level;
        std::string hand;
        std::string last;
        std::string hints;
    } cases[] = {
        {2, "WKK95", "4", "5 9 K K W"},
        {5, "*997", "66", "99"},
        {5, "*97", "66", "7* 9*"},
        {5, "WW*97", "66", "WW"},
        {5, "9988*", "666", "88* 99*"},
        {5, "55*999", "444", "999 55* 999*"},
        {5, "88888", "66699", "88888 8888 88888"},
        {5, "34**", "222", "3** 4**"},
        {2, "55667*", "334455", "55667*"},
        {2, "KKKAAA", "QQQKKK", "KKKAAA"},
        {3, "222333", "AAA222", "222333"},
        {7, "s4568 9999 TTTTTT", "8888", "9999 TTTT TTTTT TTTTTT"},
        {7, "h5689 *", "8888", "5689*"},
        {7, "h568 **", "8888", "568**"},
        {7, "wWwW A", "33333333**", "WWww"},
        {7, "A7*", "wWwW", ""},
    };
    for (const auto& [level, hand, last, hints] : cases) {
        Rules rules;
        rules.setLevel(level);
        const OutCard toBeat = rules.GetSelectedCardType(cards(last, level), {});
        // A pair that is there needs no wild card: on 66 at level 5 the hand *997 is offered 99
        // alone, while *97 gives 7* and 9*.
        EXPECT_EQ(text(rules.CalculatePoker(cards(hand, level), toBeat), level), hints)
            << hand << " " << last;
    }
}

TEST(HAGDRules, StraightFlushesOfASuit) {
    Rules rules;
    rules.setLevel(7);
    const Cards hand = cards("s345678 sTJQKA h5689 *", 7);
    EXPECT_EQ(text(rules.GetAllShunList(Rules::spades, hand), 7),
              "34567 45678 TJQKA A345* 3456* 4567* 5678* 678T* 78TJ* 8TJQ* TJQK* JQKA*");
    EXPECT_EQ(text(rules.GetAllShunList(Rules::hearts, hand), 7), "5689*");
    EXPECT_EQ(text(rules.GetAllShunList(Rules::clubs, hand), 7), "");
}

// Small hands of few ranks, so that they are full of plays.
class HAGDSearch : public testing::Test {
  protected:
    Cards draw(int level, int size) {
        const int lowest = static_cast<int>(random() % 13);
        const int span = 2 + static_cast<int>(random() % 5);
        Cards deck = {smallJoker, smallJoker, bigJoker, bigJoker, 0x20 + level, 0x20 + level};
        for (int i = 0; i < span; ++i) {
            for (const int suit : {0, 0, 1, 1, 2, 2, 3, 3}) {
                const int card = suit * 16 + (lowest + i) % 13 + 1;
                if (card != 0x20 + level) {
                    deck.push_back(card);
                }
            }
        }
        std::ranges::shuffle(deck, random);
        // The smallest deck has 6 + 2 * 8 cards less two left out, 20 in all, so the 12 asked for
        // at most are there.
        deck.resize(size);
        return deck;
    }

    static Cards chosen(const Cards& hand, unsigned which) {
        Cards some;
        for (std::size_t i = 0; i < hand.size(); ++i) {
            if (which >> i & 1U) {
                some.push_back(hand[i]);
            }
        }
        return some;
    }

    // A fixed seed, so a hand that fails comes up again in the next run.
    std::mt19937 random{17};
};

TEST_F(HAGDSearch, AgreesWithEveryPlayOfSmallHands) {
    for (int round = 0; round < 250; ++round) {
        Rules rules;
        rules.CurrentSeries = static_cast<int>(random() % 13) + 1;
        const int level = rules.CurrentSeries;
        const Cards hand = draw(level, 8);

        // Plays without wild cards to beat, one of each kind.
        std::map<int, Cards> lasts;
        const Cards others = draw(level, 12);
        for (unsigned which = 1; which < 1U << others.size(); ++which) {
            const Cards last = chosen(others, which);
            if (const int type = plain(last, level).type; type && !std::ranges::count(last, 0x20 + level)) {
                // The first play of a type is kept, and a later one takes its place one time in
                // four, so that lasts isn't always made of the first found.
                if (!lasts.contains(type) || random() % 4 == 0) {
                    lasts[type] = last;
                }
            }
        }

        std::map<int, bool> canBeat;
        for (unsigned which = 1; which < 1U << hand.size(); ++which) {
            const Cards selected = chosen(hand, which);
            const auto all = readings(selected, level);
            for (const auto& [type, last] : lasts) {
                const Plain toBeat = plain(last, level);
                const bool beats =
                    std::ranges::any_of(all, [&](const Plain& reading) { return reading.beats(toBeat); });
                const OutCard played{type, last};
                // The tested rules choose one reading with the play to beat in view, and that must
                // win exactly when any reading at all would.
                EXPECT_EQ(rules.ContrastPokers(played, rules.GetSelectedCardType(selected, played)), beats)
                    << text(selected, level) << " on " << text(last, level) << " at " << level;
                canBeat[type] |= beats;
            }
        }
        for (const auto& [type, last] : lasts) {
            const OutCard played{type, last};
            const auto hints = rules.CalculatePoker(hand, played);
            EXPECT_EQ(!hints.empty(), canBeat[type])
                << text(hand, level) << " on " << text(last, level) << " at " << level;
            for (const Cards& hint : hints) {
                Cards rest = hand;
                RemovePoker(rest, hint);
                // The sizes add up only if every card of the hint was in the hand, often enough as
                // well.
                EXPECT_EQ(rest.size() + hint.size(), hand.size()) << text(hint, level);
                EXPECT_TRUE(rules.ContrastPokers(played, rules.GetSelectedCardType(hint, played)))
                    << text(hint, level) << " on " << text(last, level) << " at " << level;
            }
        }
    }
}

// Whatever else the machine does, and with sanitizers some frames.
TEST_F(HAGDSearch, TakesNoNoticeableTime) {
    constexpr std::clock_t longest = CLOCKS_PER_SEC / 10;
    Rules rules;
    rules.setLevel(7);
    const Cards hand = cards("** WW 222 333 444 555 666 888 999 TT", 7);
    for (const auto* last : {"3", "33", "333", "33322", "34568", "222333", "223344", "2222"}) {
        const OutCard played = rules.GetSelectedCardType(cards(last, 7), {});
        std::clock_t fastest = longest;
        for (int i = 0; i < 5; ++i) {
            const std::clock_t start = std::clock();
            rules.CalculatePoker(hand, played);
            // The best of five runs counts, in processor time. As fastest starts at the limit, it
            // stays there and fails if no run is quicker.
            fastest = std::min(fastest, std::clock() - start);
        }
        EXPECT_LT(fastest, longest) << last;
    }
}

}  // namespace

}  // namespace tables::HAGD
