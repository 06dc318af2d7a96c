/*
 * Finds the tiles that would win for a hand and what each of those wins is worth. wins tries the
 * tiles from two to eight one by one, adds each to a copy of the hand and prices the copy as ten
 * of a number, seven pairs or a pair with groups; the dearest way is kept for that tile. For
 * groups the hand is split, the split sorted into triplets and runs, and these priced by fanOf. A
 * hand that nothing completes gives an empty list, and so counts as not ready.
 */
#include "Games/AHHFMJ/AHHFMJHuLogic.h"

#include <algorithm>
#include <array>
#include <set>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::AHHFMJ {

namespace {

constexpr int copies = 4;

// Tiles that are alike, kongs included.
template <class Kind>
int countOf(const HandInfo& hand, int kind, const Kind& kindOf) {
    const auto held = std::ranges::count_if(hand.handCards, [&](int tile) { return kindOf(tile) == kind; });
    const auto melds = std::ranges::count_if(
        hand.cbOperateCards, [&](const WeaveItem& meld) { return kindOf(meld.cbCenterCard) == kind; });
    // A meld is stored with one tile but stands for four: six tiles of a suit in hand and one kong
    // of it make 6 + 4 * 1 = 10.
    return static_cast<int>(held + copies * melds);
}

int Get8Zhi(const HandInfo& hand) {
    int most = 0;
    for (const int suit : Tile::suits) {
        most = std::max(most, countOf(hand, suit, Tile::suit));
    }
    return most;
}

// What the tiles of one number are worth beyond four.
int tongScore(const HandInfo& hand) {
    // Six tiles of one number add 6 - 4 = 2. Numbers with four tiles or fewer add 0 and don't
    // lower the sum.
    int score = 0;
    for (int rank = 1; rank <= Tile::ranks; ++rank) {
        score += std::max(0, countOf(hand, rank, Tile::rank) - copies);
    }
    return score;
}

// One way to take a complete hand apart.
struct Reading {
    std::vector<int> kans;  // tiles of the triplets
    std::vector<int> runs;  // all tiles of the runs, ascending
};

// Sorting the run tiles loses which run they came from but brings equal tiles side by side, which
// Get2An2PuZi and puZiScore depend on.
Reading getKeHuoAndShun(const DODANewUtils::Split& split) {
    Reading reading;
    for (const auto& group : split.groups) {
        if (group[0] == group[1]) {
            reading.kans.push_back(group[0]);
        } else {
            reading.runs.insert(reading.runs.end(), group.begin(), group.end());
        }
    }
    std::ranges::sort(reading.runs);
    return reading;
}

// Looks for the lowest of three triplets in a row: with triplets of 3, 4, 5 and 7 it is found at
// 3. The triplets may come in any order.
bool gteSanLianKan(const std::vector<int>& kans) {
    return std::ranges::any_of(kans, [&kans](int tile) {
        return std::ranges::count(kans, tile + 1) > 0 && std::ranges::count(kans, tile + 2) > 0;
    });
}

// Four runs, each twice.
bool Get2An2PuZi(const std::vector<int>& runs) {
    if (runs.size() != 12) {
        return false;
    }
    // Comparing the sorted tiles two by two is enough: the lowest tile can only begin runs, so an
    // even number of it means that these runs come in pairs, and the same holds for what remains.
    // 2 2 3 3 4 4 5 5 6 6 7 7 passes.
    for (std::size_t i = 0; i < runs.size(); i += 2) {
        if (runs[i] != runs[i + 1]) {
            return false;
        }
    }
    return true;
}

// What equal runs are worth: more where the winning tile completes none of them.
int puZiScore(const std::vector<int>& cards, const std::vector<int>& runs) {
    // The winning tile has to be the last one in hand, where wins puts it.
    const int winTile = cards.back();
    int pairs = 0;
    int won = 0;
    // Two equal runs, sorted as 2 2 3 3 4 4, have three equal neighbours; three equal runs have
    // six.
    for (std::size_t i = 0; runs.size() >= 6 && i + 1 < runs.size(); ++i) {
        if (runs[i] == runs[i + 1]) {
            ++pairs;
            won += runs[i] == winTile;
        }
    }
    // With three or more of the winning tile, two were there before it, so the equal runs stand
    // without it and count in full.
    if (pairs < 3 || std::ranges::count(cards, winTile) >= 3) {
        won = 0;
    }
    // Two equal runs give 4 if they were there before the win. With the winning tile in them won
    // is 1, concealed 3 - 3 = 0 and the result 2. Three equal runs give 8.
    const int concealed = pairs - 3 * won;
    return (concealed == 3 ? 4 : concealed == 6 ? 8 : 0) + 2 * won;
}

// The order of the tests decides the name, as a hand can fit several. One suit adds 100 to the
// special shapes, while the plain hand starts from 100 instead of 15. A plain hand in mixed suits
// with two triplets and nothing else makes 15 + 2 = 17.
HuData fanOf(const HandInfo& complete, const Reading& reading, bool pure) {
    const int huo = copies * foursIn(complete.handCards);
    const int base = pure ? 100 : 0;
    const auto kans = static_cast<int>(reading.kans.size());
    if (Get2An2PuZi(reading.runs)) {
        return {"双暗双铺子", base + 100 + huo};
    }
    if (gteSanLianKan(reading.kans)) {
        return kans == 4 ? HuData{"四暗刻 · 三连坎", base + 200 + huo} : HuData{"三连坎", base + 100 + huo};
    }
    if (kans == 4) {
        return {"四暗刻", base + 100};
    }
    const int small = huo + kans + puZiScore(complete.handCards, reading.runs);
    return pure ? HuData{"清一色", 100 + small} : HuData{"平胡", 15 + small};
}

}  // namespace

AHHFMJHuLogic::AHHFMJHuLogic() : HuLogic(DODANewUtils::SuitCardTypes, {}) {}

HuData AHHFMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    struct Kind {
        const char* name;
        std::array<int, 3> times;  // by the number of suits
    };
    constexpr std::array<Kind, 3> kinds{
        {{"七对", {120, 22, 20}}, {"豪华七对", {150, 52, 50}}, {"超豪华七对", {200, 102, 100}}}};
    // Tiles held four times choose the row, capped at the last one, and the suits choose the
    // column: one such tile in a hand of two suits gives 豪华七对 with 52.
    const auto& [name, times] = kinds.at(std::min(2, foursIn(complete.handCards)));
    return {name, times.at(suitsOf(complete).size() - 1)};
}

// The best of the ways to take it apart; of equal ones the last, which has the fewest triplets.
HuData AHHFMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const auto suits = suitsOf(complete).size();
    HuData best;
    splitsInto(complete, [&](const DODANewUtils::Split& split) {
        auto fan = fanOf(complete, getKeHuoAndShun(split), suits == 1);
        best = fan.times >= best.times ? std::move(fan) : best;
        // False keeps the search going, so that the other splits are compared too.
        return false;
    });
    // Two suits add 2 whatever the split, so this can wait until the best one is known.
    best.times += suits == 2 ? 2 : 0;
    return best;
}

std::vector<HuData> AHHFMJHuLogic::wins(const HandInfo& hand) const {
    constexpr int eight = 8;
    constexpr int ten = 10;
    constexpr int onlyTile = 4;
    const auto& cards = hand.handCards;
    std::vector<int> drawn;  // the tiles in play that the hand doesn't hold four times
    for (int tile = 1; tile <= Tile::lastOfSuits; ++tile) {
        if (!Tile::isTerminal(tile) && std::ranges::count(cards, tile) < copies) {
            drawn.push_back(tile);
        }
    }
    auto completing = drawn;
    // completing keeps the tiles that make a pair and groups, pairing those that make seven pairs.
    // They stay apart because the two are priced differently.
    std::erase_if(completing, [&](int tile) { return !search_.getHuInfo(tile, cards); });
    const auto pairing = Check7Dui(hand) ? Get7DuiHuMap(cards, {}, Tile::lastOfSuits) : std::vector<int>();

    std::vector<HuData> list;
    for (const int tile : drawn) {
        auto complete = hand;
        complete.handCards.push_back(tile);
        // Counted with the drawn tile: nine of a suit give 1, eight give 0, and a negative number
        // bars seven pairs and groups below.
        const int beyondEight = Get8Zhi(complete) - eight;
        HuData best;
        const auto consider = [&best](HuData fan, int more) {
            fan.times += more;
            // On equal worth the way considered first stays: ten of a number before seven pairs,
            // and those before groups.
            best = fan.times > best.times ? std::move(fan) : best;
        };
        // Ten of one number win whatever the rest looks like. Four alike in hand add 4 and three
        // alike add 1, so counts of 4, 3 and 3 add 6.
        if (countOf(complete, Tile::rank(tile), Tile::rank) >= ten) {
            const std::set<int> kinds(complete.handCards.begin(), complete.handCards.end());
            int kanHuo = 0;
            for (const int kind : kinds) {
                const auto number = std::ranges::count(complete.handCards, kind);
                kanHuo += number == copies ? copies : number == 3 ? 1 : 0;
            }
            consider({"十同", 100}, kanHuo + beyondEight);
        }
        const int more = beyondEight + tongScore(hand);
        if (beyondEight >= 0 && std::ranges::count(pairing, tile) > 0) {
            consider(Get7DuiFan(complete), more);
        }
        if (beyondEight >= 0 && std::ranges::count(completing, tile) > 0) {
            // Waiting for a single tile earns 4 more. Only wins by pair and groups are counted for
            // that, not those by seven pairs or ten of a number.
            consider(GetFanXingInfo(complete), more + (completing.size() == 1 ? onlyTile : 0));
        }
        if (best.times > 0) {
            best.cbCenterCard = tile;
            list.push_back(std::move(best));
        }
    }
    return list;
}

}  // namespace tables::AHHFMJ
