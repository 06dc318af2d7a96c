#include <gtest/gtest.h>

#include <tuple>

#include "Engine/World.h"
#include "Games/Jing/DODAHuLogic.h"
#include "Tiles.h"

namespace tables {

namespace {

const std::string every = "123456789c 123456789d 123456789b 1234567z";

// Tiles that make a hand of the same name and multiple.
struct Wins {
    std::string name;
    int times;
    std::string tiles;
};

using Record = std::tuple<std::string, int, int>;

std::vector<Record> records(const std::vector<Wins>& wins) {
    std::vector<Record> all;
    for (const auto& [name, times, winning] : wins) {
        for (const int tile : tiles(winning)) {
            all.emplace_back(name, times, tile);
        }
    }
    return all;
}

class JingWins : public testing::Test {
  protected:
    void expectWins(const HandInfo& hand, const std::vector<Wins>& wins, bool atOnce = false) {
        std::vector<Record> listed;
        int calls = 0;
        logic.GetHuData(hand, [&](const std::vector<HuData>& huData) {
            ++calls;
            for (const auto& [name, times, tile] : huData) {
                listed.emplace_back(name, times, tile);
            }
        });
        EXPECT_EQ(calls, atOnce);
        world.advance(1);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(listed, records(wins));
        EXPECT_EQ(logic.IsTingPai(hand), !wins.empty());
    }

    World world;
    DODAHuLogic logic;
};

TEST_F(JingWins, SevenPairs) {
    const struct {
        std::string hand;
        std::vector<Wins> wins;
    } cases[] = {
        {"1199c 2255d 3388b 7z", {{"小七对", 2, "7z 12z"}}},
        {"11199c 2255d 3388b", {{"小七对", 2, "1c 12z"}}},
        {"1111c 2255d 3388b 7z", {{"小七对", 2, "7z 12z"}}},
        {"499c 2255d 3388b 17z", {{"小七对", 2, "4c 7z 12z"}}},
        {"99c 2255d 3388b 112z", {{"小七对", 2, every}}},
        {"1999c 2255d 3388b 7z", {}},
    };
    logic.SetMagicCard(tiles("12z"));
    for (const auto& [hand, wins] : cases) {
        SCOPED_TRACE(hand);
        expectWins({tiles(hand), {}}, wins);
    }
    HandInfo notCounted{tiles(cases[0].hand), {}};
    notCounted.can7dui = false;
    expectWins(notCounted, {});
}

TEST_F(JingWins, ThirteenLan) {
    const struct {
        std::string hand;
        std::vector<Wins> wins;
    } cases[] = {
        {"147c 258d 3b 123456z", {{"十三烂", 2, "56c"}, {"德国十三烂", 4, "6789b"}, {"德星十三烂", 8, "7z"}}},
        {"147c 258d 1234567z", {{"七星十三烂", 4, "56c"}, {"德星十三烂", 8, "123456789b"}}},
        {"14567c 258d 12345z", {{"十三烂", 2, "56c 123456789b 67z"}}},
        // A wild tile that fits as it is spoils nothing.
        {"15c 258d 3b 1234567z", {{"七星十三烂", 4, "4567c"}, {"德星十三烂", 8, "89c 6789b"}}},
        {"13c 258d 3b 1234567z", {}},
    };
    logic.SetMagicCard(tiles("56c"));
    for (const auto& [hand, wins] : cases) {
        SCOPED_TRACE(hand);
        expectWins({tiles(hand), {}}, wins, !wins.empty());
    }
}

TEST_F(JingWins, MeldsLeaveOnlyPairAndGroups) {
    expectWins({tiles("147c 258d 3b 123z"), {{WIK_PENG, 34}}}, {});
}

TEST_F(JingWins, NamesPairAndGroups) {
    const WeaveItem peng{WIK_PENG, 2};
    const WeaveItem chi{WIK_LEFT, 2};
    const struct {
        std::string hand;
        std::vector<WeaveItem> melds;
        bool qingyiseSuanFan;
        std::vector<Wins> wins;
    } cases[] = {
        {"5c", {peng, peng, peng, peng}, true, {{"清一色碰碰胡", 8, "5c 12z"}}},
        {"5c", {peng, peng, peng, peng}, false, {{"碰碰胡", 2, "5c 12z"}}},
        {"5c", {peng, peng, peng, chi}, true, {{"清一色", 4, "5c 12z"}}},
        {"5c", {peng, peng, peng, chi}, false, {{"平胡", 1, "5c 12z"}}},
        {"5d", {peng, peng, peng, chi}, true, {{"平胡", 1, "5d 12z"}}},
        {"2c 555d 133z",
         {peng, peng},
         true,
         {{"平胡", 1, "1c"}, {"碰碰胡", 2, "2c"}, {"平胡", 1, "34c"}, {"碰碰胡", 2, "123z"}}},
    };
    logic.SetMagicCard(tiles("12z"));
    for (const auto& [hand, melds, qingyiseSuanFan, wins] : cases) {
        SCOPED_TRACE(hand);
        expectWins({tiles(hand), melds, true, qingyiseSuanFan}, wins);
    }
}

TEST_F(JingWins, NoWildTileIsNoWinningTile) {
    logic.SetMagicCard({9999, 9999});
    expectWins({tiles("1199c 2255d 3388b 7z"), {}}, {{"小七对", 2, "7z"}});
}

}  // namespace

}  // namespace tables
