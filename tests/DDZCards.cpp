/*
 * Checks the rules of the card game: which play a selection is, whether it beats another, which
 * hints a hand offers and which straight a sweep contains. Fixed tables cover the cases worth
 * naming. PlayBook then lists the plays of up to 12 cards independently of the tested code, and
 * random hands are compared with it subset by subset. Cards are written as one sign each and
 * turned into card numbers by cards() and back by text(), so suits never appear in an expectation.
 */
#include "Games/DDZ/DDZCards.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <random>
#include <string>
#include <vector>

namespace tables::DDZ {

namespace {

// One sign a card, the weakest first; w and W are the jokers.
const std::string order = "3456789TJQKA2wW";

// "99 8 W": the cards of a rank differ in suit, in the order of the suits.
Cards cards(const std::string& text) {
    Cards list;
    // Counts how often a sign came so far, which chooses the suit: "99" gives 0x09 and then 0x19.
    // A fifth equal sign would start at the first suit again and repeat a card.
    std::map<char, int> seen;
    for (const char sign : text) {
        if (sign == 'w' || sign == 'W') {
            list.push_back(sign == 'w' ? smallJoker : bigJoker);
        } else if (sign != ' ') {
            list.push_back(seen[sign]++ % 4 * 16 + 1 +
                           static_cast<int>(std::string("A23456789TJQK").find(sign)));
        }
    }
    return list;
}

std::string text(const Cards& list) {
    std::string signs;
    for (const int card : list) {
        // The rank is the index into the signs; the leading blank stands for rank 0, the covered
        // card.
        signs += std::string(" A23456789TJQKwW")[rankOf(card)];
    }
    return signs;
}

std::string text(const std::vector<Cards>& plays) {
    std::string all;
    for (const Cards& play : plays) {
        all += (all.empty() ? "" : " ") + text(play);
    }
    return all;
}

TEST(DDZCards, Faces) {
    // The number picture counts from 0, so rank 13 of 0x3D ends in 12. The jokers have a sign on
    // the right but no colour, and card 0 shows the back.
    const struct {
        int card;
        std::string name, num, color, right_color;
    } cases[] = {
        {0x01, "DA", "b_red_0", "b_bigtag_0", "b_bigtag_0"},
        {0x3D, "SK", "b_black_12", "b_bigtag_3", "b_bigtag_3"},
        {smallJoker, "joker", "b_smalltag_4", "", "b_bigtag_4"},
        {bigJoker, "JOKER", "b_smalltag_5", "", "b_bigtag_5"},
        {0, "", "b_poker_back", "0", "0"},
    };
    for (const auto& [card, name, num, color, right_color] : cases) {
        const CardFace face = Card_To_NormalSprite(card);
        EXPECT_EQ(cardName(card), name);
        EXPECT_EQ(face.num, num);
        EXPECT_EQ(face.color, color);
        EXPECT_EQ(face.right_color, right_color);
    }
}

TEST(DDZCards, Recognition) {
    // The play lists the main group first and the added cards after it, whatever order they were
    // selected in. A type to beat matters where cards can be read in two ways: 666555444333 is
    // four plain triples when leading, but three triples with 333 as added cards when such a play
    // has to be followed.
    const struct {
        std::string selected;
        int type;
        std::string played;
        int typeToBeat = CT_ERROR;
    } cases[] = {
        {"", CT_ERROR, ""},
        {"W", CT_SINGLE, "W"},
        {"wW", CT_ROCKET, "Ww"},
        {"2W", CT_ERROR, ""},
        {"5333", CT_THREE_TAKE_ONE, "3335"},
        {"333W", CT_THREE_TAKE_ONE, "333W"},
        {"3333", CT_HARD_BOMB_CARD_FOUR, "3333", CT_THREE_TAKE_ONE},
        {"66444", CT_THREE_TAKE_TWO, "44466"},
        {"444Ww", CT_ERROR, ""},
        {"44445", CT_ERROR, ""},
        {"4444Ww", CT_FOUR_TAKE_ONE, "4444Ww"},
        {"K99995", CT_FOUR_TAKE_ONE, "9999K5"},
        {"KK999955", CT_FOUR_TAKE_TWO, "9999KK55"},
        {"KK999954", CT_ERROR, ""},
        {"99995555", CT_FOUR_TAKE_TWO, "99995555"},
        {"2222AAAA", CT_FOUR_TAKE_TWO, "2222AAAA"},
        {"AAAAKKKK", CT_DOUBLELINE_HARD_BOMB, "AAAAKKKK", CT_THREE_LINE_TAKE_ONE},
        {"555544443333", CT_THREELINE_HARD_BOMB, "555544443333"},
        {"777744443333", CT_ERROR, ""},
        {"6665555444433337", CT_ERROR, ""},
        {"TJQKA", CT_SINGLE_LINE, "AKQJT"},
        {"JQKA2", CT_ERROR, ""},
        {"A2345", CT_ERROR, ""},
        {"3456789TJQKA", CT_SINGLE_LINE, "AKQJT9876543"},
        {"KKAA", CT_ERROR, ""},
        {"QQKKAA", CT_DOUBLE_LINE, "AAKKQQ"},
        {"33344455", CT_THREE_LINE_TAKE_ONE, "44433355"},
        {"KKKQQQ9J", CT_THREE_LINE_TAKE_ONE, "KKKQQQJ9"},
        {"3334445566", CT_THREE_LINE_TAKE_TWO, "4443335566"},
        {"99998887", CT_THREE_LINE_TAKE_ONE, "99988879"},
        {"9998888776", CT_ERROR, ""},
        {"KKK999888777", CT_THREE_LINE_TAKE_ONE, "999888777KKK"},
        {"222AAAKKKQQQ", CT_THREE_LINE_TAKE_ONE, "AAAKKKQQQ222"},
        {"666555444333", CT_THREE_LINE, "666555444333"},
        {"666555444333", CT_THREE_LINE_TAKE_ONE, "666555444333", CT_THREE_LINE_TAKE_ONE},
        {"77666555444333", CT_ERROR, ""},
        {"K777666555444333", CT_THREE_LINE_TAKE_ONE, "777666555444K333"},
        {"776665554443333", CT_THREE_LINE_TAKE_TWO, "666555444773333"},
    };
    for (const auto& [selected, type, played, typeToBeat] : cases) {
        // Just the type of the play to beat is given here; its cards have no part in the reading.
        const OutCard play = GetSelectedCardType(cards(selected), {typeToBeat, {}});
        EXPECT_EQ(play.cbCardType, type) << selected;
        EXPECT_EQ(text(play.cbCardData), played) << selected;
    }
}

TEST(DDZCards, Comparison) {
    // An empty last play means leading: any proper play will do, but 3456 is none.
    const struct {
        std::string last;
        std::string selected;
        bool beats;
    } cases[] = {
        {"", "3", true},
        {"", "3456", false},
        {"A", "2", true},
        {"2", "w", true},
        {"w", "W", true},
        {"5", "5", false},
        {"345678", "45678", false},
        {"34567", "45678", true},
        {"333345", "44445566", false},
        {"3456789TJQKA", "3333", true},
        {"2222", "33334444", true},
        {"3333", "QKA", false},
        {"2222", "Ww", true},
        {"Ww", "2222", false},
        {"555444333777", "JJJTTT999888", true},
    };
    for (const auto& [last, selected, beats] : cases) {
        const OutCard lastOutCard = GetSelectedCardType(cards(last), {});
        // The selection is read in the light of the last play. JJJTTT999888 alone would be four
        // triples, yet after 555444333777, three triples with 777 added, it is read as the same
        // type and wins.
        EXPECT_EQ(ContrastPokers(lastOutCard, GetSelectedCardType(cards(selected), lastOutCard)), beats)
            << selected << " after " << last;
    }
}

TEST(DDZCards, Hints) {
    const std::string mixed = "WwA22KKKQQJT99877775";
    // After a 6 the single cards 8, T, J and A come first, then cards taken out of pairs, then out
    // of the three kings, then the jokers, the bomb and the rocket. The 7s appear just as a bomb,
    // because a single would break it.
    const struct {
        std::string hand;
        std::string last;
        std::string hints;
    } cases[] = {
        {mixed, "6", "8 T J A 9 9 Q Q 2 2 K K K w W 7777 Ww"},
        {mixed, "88", "99 QQ 22 KK 7777 Ww"},
        {mixed, "22", "7777 Ww"},
        {mixed, "6663", "KKK5 7777 Ww"},
        {mixed, "66644", "KKK99 KKKQQ KKK22 7777 Ww"},
        {mixed, "34567", "QJT98 AKQJT KQJT9 7777 Ww"},
        {mixed, "TJQKA", "7777 Ww"},
        {mixed, "666634", "7777 Ww"},
        {mixed, "Ww", ""},
        {"995553", "44", "55 99"},
        {"99555JJ3", "44", "99 JJ 55"},
        {"QQQKKKAAA3", "TTTJJJ", "KKKQQQ AAAKKK"},
        {"QQQKKKAAA3", "TTTJJJ34", "KKKQQQ3A AAAKKK3Q"},
        {"QQQKKK553", "TTTJJJ3344", ""},
        {"KKKKAAAA88889999Ww", "TTTT", "KKKK AAAA 99998888 AAAAKKKK Ww"},
        {"33334444Ww", "55556666", "Ww"},
        {"KKKKAAAA88889999", "55556666", "99998888 AAAAKKKK"},
        // Only one triple can lend the other its card.
        {"KKKQQQ", "9993", "QQQK KKKQ"},
        {"KKKQQQW", "9993", "QQQW KKKW"},
        // High line bombs are beaten by those of the same length too.
        {"KKKKAAAA", "JJJJQQQQ", "AAAAKKKK"},
        {"JJJJQQQQKKKK", "9999TTTT", "QQQQJJJJ KKKKQQQQ KKKKQQQQJJJJ"},
    };
    for (const auto& [hand, last, hints] : cases) {
        Cards sorted = cards(hand);
        SortPoker(sorted);
        // Fills the hand with zeros up to twenty after sorting, so short hands also show that
        // empty places never end up in a hint.
        sorted.resize(20);
        EXPECT_EQ(text(CalculatePoker(sorted, GetSelectedCardType(cards(last), {}))), hints)
            << hand << " after " << last;
    }
}

TEST(DDZCards, SweptStraights) {
    // In 876554433 the straight 876543 and the pairs 554433 are equally long, and the pairs are
    // taken. 76543 already is a straight and gives nothing, while the same cards upwards come back
    // turned round.
    const struct {
        std::string swept;
        std::string straight;
    } cases[] = {
        {"765543", "76543"}, {"3344556", "554433"}, {"876554433", "554433"},
        {"76543", ""},       {"34567", "76543"},    {"666555", ""},
        {"8765", ""},        {"KK998855", ""},
    };
    for (const auto& [swept, straight] : cases) {
        EXPECT_EQ(text(straightAmong(cards(swept))), straight) << swept;
    }
}

// Every play of up to 12 cards, written down from the rules.
class PlayBook {
  public:
    // The line stands first, from its highest rank down, so the first sign alone gives the rank of
    // the play.
    struct Reading {
        int type;
        std::string played;
    };

    PlayBook() {
        // CT_ERROR marks lengths that form no play, such as two to four single ranks or two pairs,
        // and addLines skips them.
        for (int length = 1; length <= 12; ++length) {
            const bool one = length == 1;
            addLines(one ? CT_SINGLE : length >= 5 ? CT_SINGLE_LINE : CT_ERROR, 1, length);
            addLines(one ? CT_DOUBLE : length >= 3 ? CT_DOUBLE_LINE : CT_ERROR, 2, length);
            addLines(one ? CT_THREE : CT_THREE_LINE, 3, length);
            // A line of triples carries as many wings as it has triples, of one card here and of a
            // pair below.
            addLines(one ? CT_THREE_TAKE_ONE : CT_THREE_LINE_TAKE_ONE, 3, length, length, 1);
            addLines(one ? CT_THREE_TAKE_TWO : CT_THREE_LINE_TAKE_TWO, 3, length, length, 2);
        }
        // Four of a kind always carries two wings, either two cards or two pairs.
        addLines(CT_FOUR_TAKE_ONE, 4, 1, 2, 1);
        addLines(CT_FOUR_TAKE_TWO, 4, 1, 2, 2);
        addLines(CT_HARD_BOMB_CARD_FOUR, 4, 1);
        addLines(CT_DOUBLELINE_HARD_BOMB, 4, 2);
        addLines(CT_THREELINE_HARD_BOMB, 4, 3);
        add(CT_ROCKET, "Ww");
    }

    const std::vector<Reading>& readings(std::string signs) const {
        // Static, because a reference to it is returned.
        static const std::vector<Reading> none;
        // The plays are stored under their sorted signs, so the selected cards may come in any
        // order.
        std::ranges::sort(signs);
        const auto found = plays_.find(signs);
        return found == plays_.end() ? none : found->second;
    }

    // One play of each type, length and rank.
    std::vector<Reading> kinds() const {
        std::map<std::string, Reading> kinds;
        for (const auto& [signs, plays] : plays_) {
            for (const Reading& play : plays) {
                // Plays that differ only in their wings share a key and the last one stays. The
                // sign is always the final character, so it cannot be mistaken for part of the
                // size.
                kinds[std::to_string(play.type) + "," + std::to_string(signs.size()) + play.played[0]] = play;
            }
        }
        std::vector<Reading> all;
        for (const auto& [name, play] : kinds) {
            all.push_back(play);
        }
        return all;
    }

    static bool beats(const Reading& play, const Reading& last) {
        // Types up to CT_THREE_LINE_TAKE_TWO are lifted to one level, so among them neither wins
        // by its number. A type above that level beats whatever lies below it, so this relies on
        // the order of the constants.
        const int bomb = std::max<int>(play.type, CT_THREE_LINE_TAKE_TWO);
        const int lastBomb = std::max<int>(last.type, CT_THREE_LINE_TAKE_TWO);
        if (bomb != lastBomb) {
            return bomb > lastBomb;
        }
        // On the same level the type and number of cards must agree before the rank decides.
        return play.type == last.type && play.played.size() == last.played.size() &&
               order.find(play.played[0]) > order.find(last.played[0]);
    }

  private:
    void addLines(int type, int group, int length, int wings = 0, int wing = 0) {
        // The books stop at 12 cards: three triples with three single wings just fit, four with
        // wings do not.
        if (type == CT_ERROR || group * length + wings * wing > 12) {
            return;
        }
        // Lines of two ranks or more end at the ace; 2 and the jokers can stand alone or be wings.
        const std::string ranks = length > 1 ? "3456789TJQKA" : order;
        // For length 5 the first round, low = 0, writes 76543 and the last one AKQJT.
        for (std::size_t low = 0; low + length <= ranks.size(); ++low) {
            std::string line;
            for (auto high = low + length; high > low; --high) {
                line.append(group, ranks[high - 1]);
            }
            addWings(type, line, wings, wing, 0);
        }
    }

    void addWings(int type, const std::string& played, int wings, int wing, std::size_t from) {
        if (wings == 0) {
            add(type, played);
            return;
        }
        // Starting at the last wing's rank gives each combination once and still allows equal
        // wings, as in 333 added to three triples.
        for (std::size_t rank = from; rank < order.size(); ++rank) {
            addWings(type, played + std::string(wing, order[rank]), wings - 1, wing, rank);
        }
    }

    void add(int type, const std::string& played) {
        for (const char rank : order) {
            // Wings are chosen without regard to the line, so impossible plays turn up, like 333
            // with a pair of 3s. They are dropped here.
            if (std::ranges::count(played, rank) > (rank == 'w' || rank == 'W' ? 1 : 4)) {
                return;
            }
        }
        std::string signs = played;
        std::ranges::sort(signs);
        // One set of signs may get several readings, as 666555444333 does.
        plays_[signs].push_back({type, played});
    }

    std::map<std::string, std::vector<Reading>> plays_;
};

// Neighbours in the sorted deck, so that there are many plays among them.
Cards randomHand(std::mt19937& random, int size) {
    std::string deck;
    for (const char rank : order) {
        deck.append(rank == 'w' || rank == 'W' ? 1 : 4, rank);
    }
    Cards all = cards(deck);
    // The hand is drawn from a stretch of the sorted deck, for six cards one of 8 to 18 cards. The
    // size may not go above 18, or the stretch could exceed the 54 cards and the next range would
    // be empty.
    const int width = std::uniform_int_distribution(size + 2, 3 * size)(random);
    const int first = std::uniform_int_distribution(0, 54 - width)(random);
    Cards hand(all.begin() + first, all.begin() + first + width);
    std::ranges::shuffle(hand, random);
    hand.resize(size);
    SortPoker(hand);
    return hand;
}

TEST(DDZCards, AgreeWithEveryPlayOfSmallHands) {
    const PlayBook book;
    const auto kinds = book.kinds();
    // The fixed seed repeats the same hands from run to run, so a failure can be reproduced.
    std::mt19937 random(1);
    for (int round = 0; round < 500; ++round) {
        const Cards hand = randomHand(random, 6 + round % 5);
        SCOPED_TRACE(text(hand));

        std::vector<PlayBook::Reading> held;
        // Each bit stands for one card of the hand, so the numbers from 1 up run through all
        // selections but the empty one, 1023 of them for ten cards.
        for (unsigned chosen = 1; chosen < 1U << hand.size(); ++chosen) {
            Cards selected;
            for (std::size_t i = 0; i < hand.size(); ++i) {
                if (chosen >> i & 1) {
                    selected.push_back(hand[i]);
                }
            }
            const auto& readings = book.readings(text(selected));
            held.insert(held.end(), readings.begin(), readings.end());

            const OutCard play = GetSelectedCardType(selected, {});
            // Where the book knows several readings, one with the same type and leading rank is
            // enough; where it knows none, the selection must be refused.
            const bool agrees = readings.empty()
                                    ? play.cbCardType == CT_ERROR
                                    : std::ranges::any_of(readings, [&](const PlayBook::Reading& reading) {
                                          return reading.type == play.cbCardType &&
                                                 reading.played[0] == text(play.cbCardData)[0];
                                      });
            ASSERT_TRUE(agrees) << text(selected) << " is no " << play.cbCardType;
            ASSERT_TRUE(std::ranges::is_permutation(selected, play.cbCardData) || readings.empty());
        }

        for (const PlayBook::Reading& last : kinds) {
            const OutCard lastOutCard{last.type, cards(last.played)};
            const auto beats = [&](const PlayBook::Reading& play) { return PlayBook::beats(play, last); };
            const auto hints = CalculatePoker(hand, lastOutCard);
            // Hints may be fewer than the plays that win, but they may be missing altogether only
            // if nothing held wins.
            ASSERT_EQ(hints.empty(), std::ranges::none_of(held, beats)) << "after " << last.played;
            for (const Cards& hint : hints) {
                Cards rest = hand;
                RemovePoker(rest, hint);
                // The sizes add up only if each hinted card was really in the hand.
                ASSERT_EQ(rest.size() + hint.size(), hand.size()) << text(hint);
                ASSERT_TRUE(std::ranges::any_of(book.readings(text(hint)), beats)) << text(hint);
                // The winning hint has to pass both the book and the tested comparison, so the two
                // cannot drift apart.
                ASSERT_TRUE(ContrastPokers(lastOutCard, GetSelectedCardType(hint, lastOutCard)))
                    << text(hint) << " after " << last.played;
            }
        }
    }
}

TEST(DDZCards, AnyBytesAreHarmless) {
    std::mt19937 random(1);
    const auto bytes = [&random](int most) {
        Cards list(std::uniform_int_distribution(0, most)(random));
        std::ranges::generate(list, [&] { return std::uniform_int_distribution(0, 255)(random); });
        return list;
    };
    for (int round = 0; round < 5000; ++round) {
        // The types run from 0 to 31 and the cards are arbitrary bytes, neither sorted nor
        // matching the type.
        const OutCard last{round % 32, bytes(30)};
        for (const Cards& hint : CalculatePoker(bytes(20), last)) {
            EXPECT_FALSE(hint.empty());
        }
        // Whatever lies on the table, an empty selection does not beat it.
        EXPECT_FALSE(ContrastPokers(last, GetSelectedCardType({}, last)));
        for (const int card : last.cbCardData) {
            EXPECT_EQ(cardName(card).empty(), card == 0);
        }
    }
}

}  // namespace

}  // namespace tables::DDZ
