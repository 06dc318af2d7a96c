/*
 * Names and scores a complete hand. GetFanXingInfo first adds up a bonus from kongs, gold tiles
 * and flowers, then tries the kinds of win from the dearest down and returns the first that fits.
 * Colour is judged with the gold tiles still in the hand; for the other kinds they are taken out,
 * and what read leaves over shows what they must stand for. The helpers expect sorted tiles.
 */
#include "Games/FZMJ/FZMJHuLogic.h"

#include <algorithm>
#include <map>
#include <optional>

namespace tables::FZMJ {

namespace {

using Tiles = std::vector<int>;

int countOf(const Tiles& tiles, int tile) {
    return static_cast<int>(std::ranges::count(tiles, tile));
}

// Sorted tiles read from the lowest on: first the triplets, then the runs. It isn't always the reading that
// wins, but the one that names the win.
struct Reading {
    int groups = 0;
    Tiles rest;
};

// Only exact threes are triplets, and they go first: 1 1 1 2 3 gives one group and leaves 2 3,
// though 1 1 with 1 2 3 would use up all five. A tile held four times stays in the rest, where a
// run may take one of it.
Reading read(const Tiles& tiles) {
    Reading reading;
    for (const int tile : tiles) {
        if (countOf(tiles, tile) != 3) {
            reading.rest.push_back(tile);
        }
    }
    reading.groups = static_cast<int>(tiles.size() - reading.rest.size()) / 3;
    auto& rest = reading.rest;
    for (std::size_t i = 0; i < rest.size();) {
        const int first = rest[i];
        const auto second = std::ranges::find(rest, first + 1);
        const auto third = std::ranges::find(rest, first + 2);
        if (Tile::rank(first) > 7 || second == rest.end() || third == rest.end()) {
            ++i;
            continue;
        }
        // From the back to the front, as an erase moves everything behind it. In sorted tiles the
        // third lies after the second, and the second after i.
        rest.erase(third);
        rest.erase(second);
        rest.erase(rest.begin() + static_cast<std::ptrdiff_t>(i));
        ++reading.groups;
        i = 0;
    }
    return reading;
}

// The lowest one.
std::optional<int> pairIn(const Tiles& sorted) {
    const auto pair = std::ranges::adjacent_find(sorted);
    return pair == sorted.end() ? std::nullopt : std::optional(*pair);
}

int pairsIn(const Tiles& sorted) {
    int pairs = 0;
    for (std::size_t i = 1; i < sorted.size(); ++i) {
        if (sorted[i] == sorted[i - 1]) {
            ++pairs;
            // Steps over the pair's second tile, so that three alike count as one pair and four
            // alike as two.
            ++i;
        }
    }
    return pairs;
}

enum Colour { Mixed, Pure, Half };

// A hand with gold tiles of its only suit is pure if they fit in as what they are.
Colour colourOf(const Tiles& sorted, const std::vector<WeaveItem>& melds, int gold) {
    // Five groups of three and a pair. A meld adds 3 below even if it is a kong, so a complete
    // hand always comes to 17.
    constexpr int all = 17;
    std::map<int, int> suits;
    for (const int tile : sorted) {
        ++suits[Tile::suit(tile)];
    }
    for (const auto& meld : melds) {
        suits[Tile::suit(meld.cbCenterCard)] += 3;
    }
    const int golds = countOf(sorted, gold);
    const int most = std::ranges::max_element(suits, {}, &std::pair<const int, int>::second)->second;
    if (golds == 0 || most < all) {
        // Half when the gold tiles are the only ones outside the main suit: with two of them the
        // other suit must hold 17 - 2 = 15.
        const bool goldsAlone = golds > 0 && suits[Tile::suit(gold)] == golds && most == all - golds;
        return most == all ? Pure : goldsAlone ? Half : Mixed;
    }
    const auto pair = pairIn(sorted);
    if (!pair) {
        return Mixed;
    }
    auto groups = sorted;
    const auto first = std::ranges::find(groups, *pair);
    groups.erase(first, first + 2);
    return read(groups).rest.empty() ? Pure : Half;
}

// The neighbours of the gold tile, around the ends of its suit.
bool IsKanCard(int tile, int gold) {
    // Adding the ranks keeps the remainder from going negative. For a gold tile of rank 1 the 2
    // gives step 1, and the top rank gives the last step, so both are neighbours.
    const int step = (Tile::rank(tile) - Tile::rank(gold) + Tile::ranks) % Tile::ranks;
    return Tile::suit(tile) == Tile::suit(gold) && (step == 1 || step == Tile::ranks - 1);
}

// Whether the gold tile has come between its neighbours.
bool IsJinKan(const Tiles& rest, int gold, int golds) {
    const auto isKan = [gold](int tile) { return IsKanCard(tile, gold); };
    // Two tiles left over go with three gold tiles in a hand of 17: four sets, these two, one gold
    // tile between them and two as the pair.
    if (rest.size() == 2) {
        return std::ranges::all_of(rest, isKan);
    }
    if (rest.size() != 4 || golds != 1 || pairsIn(rest) != 1) {
        return false;
    }
    const int pair = *pairIn(rest);
    // The count matters because pairsIn takes three alike for one pair, and they can be left over:
    // 2 2 2 2 3 4 gives up 2 3 4 and keeps 2 2 2. With gold 5, a rest of 4 6 9 9 passes.
    return countOf(rest, pair) == 2 &&
           std::ranges::all_of(rest, [&](int tile) { return tile == pair || isKan(tile); });
}

}  // namespace

FZMJHuLogic::FZMJHuLogic() : HuLogic(DODANewUtils::SuitCardTypes, {}) {}

HuData FZMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const int won = complete.handCards.back();
    const int gold = search_.LaiZiCards.empty() ? 0 : search_.LaiZiCards.front();
    auto tiles = complete.handCards;
    std::ranges::sort(tiles);
    const int golds = countOf(tiles, gold);
    if (won == gold && golds == 4) {
        return {};  // nobody draws the fourth: it lies beside the table
    }

    const auto& melds = complete.cbOperateCards;
    const auto kongs = [&melds](int kind) {
        return static_cast<int>(std::ranges::count(melds, kind, &WeaveItem::cbWeaveKind));
    };
    const int anGang = kongs(WIK_AN_GANG);
    const int buGang = kongs(WIK_BU_GANG);
    // The order is set by FZMJFlowers::describeHand, and at() throws if an entry is missing.
    const int flowers = complete.besides.at(0);
    const int fourFlowers = complete.besides.at(1);
    int bonus = 2 * anGang + buGang + golds + flowers + 4 * fourFlowers;
    // One gold tile and neither kong nor flower make 1 + 30 = 31, so a plain hand comes to 32.
    if (anGang + buGang + flowers == 0) {
        bonus += 30;
    } else if (flowers == 1) {
        bonus += 15;
    }

    const auto colour = colourOf(tiles, melds, gold);
    if (colour != Mixed) {
        return colour == Pure ? HuData{"清一色", 240 + bonus} : HuData{"混一色", 120 + bonus};
    }

    // From here on the gold tiles are gone, and read sees only tiles that stand for themselves.
    std::erase(tiles, gold);
    const auto [groups, rest] = read(tiles);
    const int sets = static_cast<int>(melds.size()) + groups;
    const bool two = rest.size() == 2;
    // The rest is still sorted, so the distance is 0 for a pair, 1 or 2 for a run that lacks one
    // tile, and -1 stands for two suits.
    const int apart = two && Tile::suit(rest[0]) == Tile::suit(rest[1]) ? rest[1] - rest[0] : -1;
    if (sets == 4 && golds == 3 && apart == 0) {
        return {"金龙", 120 + bonus};
    }
    // Five sets leave two gold tiles as the pair. With four sets, one of three completes the run
    // and the other two are the pair.
    if ((sets == 5 && golds == 2) || (sets == 4 && golds == 3 && (apart == 1 || apart == 2))) {
        return {"金雀", 60 + bonus};
    }
    if (won == gold && IsJinKan(rest, gold, golds)) {
        return {"金坎", 60 + bonus};
    }
    return golds == 3 ? HuData{"三金倒", 40 + bonus} : HuData{"平胡", 1 + bonus};
}

}  // namespace tables::FZMJ
