/*
 * Checks the search for the tiles that complete a hand, and its shorter form that only says
 * whether there are any. Fixed hands pin down the rules, random hands are compared with
 * PlainSearch, and the variant with a callback is followed frame by frame in a World. LaiZiCards
 * are the wild tiles, set on the search before each question.
 */
#include <gtest/gtest.h>

#include "Engine/World.h"
#include "Games/Mahjong/DODANewUtils.h"
#include "PlainSearch.h"
#include "RandomHands.h"
#include "Tiles.h"

namespace tables {

namespace {

TEST(Search, ListsWhatCompletesAHand) {
    // A single tile waits for its pair, and a wild one completes it too. Four equal tiles still
    // wait for a fifth, so copies aren't counted. A hand of two tiles can't be completed by one
    // more and gives nothing.
    const struct {
        std::string hand, completes, LaiZiCards;
    } cases[] = {
        {"", "", ""},
        {"7b", "7b", ""},
        {"7b", "7b 12z", "12z"},
        {"1z", "123456789c 123456789d 123456789b 1234567z", "12z"},
        {"1111c", "1c", ""},
        {"89c 11d", "7c", ""},
        {"1c 134z", "1c", ""},
        {"1c 124z", "1c", ""},
        {"1c 123z", "1c", ""},
        {"1c 234z", "1c", ""},
        {"11z 56z", "7z", ""},
        {"1c 156z", "", ""},
        {"11c", "", ""},
    };
    DODANewUtils search;
    for (const auto& [hand, completes, LaiZiCards] : cases) {
        search.LaiZiCards = tiles(LaiZiCards);
        EXPECT_EQ(search.getHuCardList(tiles(hand)), tiles(completes)) << hand;
        EXPECT_EQ(search.convertIsTingPai(tiles(hand)), !completes.empty()) << hand;
    }
}

TEST(Search, RunsFollowTheCodesOfTheGame) {
    // With no extra runs given, 123z is still a run and 134z no longer is.
    const DODANewUtils noWindRuns(DODANewUtils::CardTypes, {});
    EXPECT_TRUE(noWindRuns.convertIsTingPai(tiles("1c 123z")));
    EXPECT_FALSE(noWindRuns.convertIsTingPai(tiles("1c 134z")));

    std::vector<int> suits(DODANewUtils::CardTypes.begin(), DODANewUtils::CardTypes.begin() + 27);
    // The hand splits into 3 and 456 or into 345 and 6, so it waits for 3 and 6.
    EXPECT_EQ(DODANewUtils(suits, {}).getHuCardList(tiles("3456b")), tiles("36b"));
}

TEST(Search, AgreesWithThePlainSearch) {
    RandomHands hands;
    DODANewUtils search;
    PlainSearch plain;
    for (int i = 0; i < 10'000; ++i) {
        const auto [hand, LaiZiCards] = hands.next(i % 9);
        search.LaiZiCards = plain.LaiZiCards = LaiZiCards;
        ASSERT_EQ(search.convertIsTingPai(hand), plain.convertIsTingPai(hand))
            << testing::PrintToString(hand);
        // The full list is compared for every 200th hand only, which makes 50 of the 10,000.
        if (i % 200 == 0) {
            ASSERT_EQ(search.getHuCardList(hand), plain.getHuCardList(hand)) << testing::PrintToString(hand);
        }
    }
}

TEST(Search, CallsBackInTheSeventhFrameWhileItsOwnerLives) {
    World world;
    std::vector<std::vector<int>> answers;
    const auto keep = [&](const std::vector<int>& list) { answers.push_back(list); };
    {
        DODANewUtils search;
        search.convertGetHuCardList(tiles("89c 11d"), keep);
        search.convertGetHuCardList(tiles("11c"), keep);
        world.advance(5.5 / 60);
        EXPECT_TRUE(answers.empty());
        // The wild tiles are read while the search goes on. 7z turns up in the answer because it
        // is tried after this change, whereas 1c, now just as wild, had its turn before.
        search.LaiZiCards = tiles("1c 7z");  // only the last tiles are still to be tried
        world.advance(1.0 / 60);
        EXPECT_EQ(answers, (std::vector{tiles("7c 7z"), {}}));
        // This search is gone before its seventh frame, so the count below stays at two.
        search.convertGetHuCardList(tiles("7b"), keep);
    }
    world.advance(1);
    EXPECT_EQ(answers.size(), 2u);
}

}  // namespace

}  // namespace tables
