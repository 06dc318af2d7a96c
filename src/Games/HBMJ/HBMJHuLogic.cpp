/*
 * Turns a winning Hebei hand into a name and a number of times. Two tables hold the results, with
 * a row for the pattern or the number of fours and a column from colourOf. Where the room asks for
 * eight tiles of one suit, seven pairs are checked directly, thirteen orphans are left out, and
 * group hands are judged split by split through the function that accepts returns. The winning
 * tile must stand last in handCards.
 */
#include "Games/HBMJ/HBMJHuLogic.h"

#include <algorithm>
#include <array>
#include <set>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::HBMJ {

namespace {

// The values index the rows of fanXings, so both must keep the same order.
enum Pattern { JinGouDiao, DuiDuiHu, HuaLong, YiTiaoLong, ZhuoWu, PingHu };

struct FanXing {
    const char* open = "";
    int openTimes = 0;
    const char* closed = "";
    int closedTimes = 0;
};

// By pattern and colour: honours alone, which make no runs, one suit, one suit with honours, more suits.
constexpr FanXing fanXings[][4]{
    {{"清风", 6, "清风", 6},
     {"清金钩钓", 5, "清金钩钓", 5},
     {"混金钩钓", 4, "混金钩钓", 4},
     {"金钩钓", 2, "金钩钓", 2}},
    {{"清风", 6, "门清 清风", 8},
     {"清一色+对对胡", 6, "门清 清一色+对对胡", 8},
     {"混一色+对对胡", 5, "门清 混一色+对对胡", 7},
     {"对对胡", 3, "门清 对对胡", 5}},
    {{}, {}, {}, {"花龙", 5, "门清 花龙", 7}},
    {{},
     {"清一条龙", 5, "门清 清一色 一条龙", 7},
     {"混一条龙", 4, "门清 混一色 一条龙", 6},
     {"一条龙", 2, "门清 一条龙", 4}},
    {{},
     {"清一色 捉五", 8, "门清 清一色 捉五", 10},
     {"混一色 捉五", 7, "门清 混一色 捉五", 9},
     {"捉五", 5, "门清 捉五", 7}},
    {{}, {"清一色", 3, "门清 清一色", 5}, {"混一色", 2, "门清 混一色", 4}, {"平胡", 1, "门清 平胡", 2}},
};

// The list must not be empty, as at() would throw; HBMJGame::describeHand adds the flag.
bool needsBaZhi(const HandInfo& hand) {
    return hand.besides.at(0) != 0;
}

// A kong counts four tiles and another meld three, so five tiles in hand and a peng of the same
// suit make eight.
bool HasBaZhi(const std::vector<int>& tiles, const std::vector<WeaveItem>& melds) {
    std::array<int, 4> suits{};
    for (const int tile : tiles) {
        ++suits.at(Tile::suit(tile));
    }
    for (const auto& meld : melds) {
        suits.at(Tile::suit(meld.cbCenterCard)) += meld.cbWeaveKind & WIK_MASK_GANG ? 4 : 3;
    }
    // Honours drop out before the largest count is taken, as they form no suit.
    suits[Tile::Honours] = 0;
    return std::ranges::max(suits) >= 8;
}

// Ones to threes, fours to sixes and sevens to nines, each of the given suit.
bool holdsRuns(const std::set<int>& held, const std::array<int, 3>& suits) {
    int found = 0;
    for (int rank = 1; rank <= Tile::ranks; ++rank) {
        // The rank picks the place in suits: rank 4 gives (4 - 1) / 3 = 1, the second suit.
        found += held.contains(Tile::of(suits.at((rank - 1) / 3), rank));
    }
    return found == Tile::ranks;
}

bool GetHuaLong(const std::set<int>& held) {
    auto suits = Tile::suits;
    // All six orders are tried only if Tile::suits starts ascending, since the loop ends when the
    // order wraps round.
    do {
        if (holdsRuns(held, suits)) {
            return true;
        }
    } while (std::ranges::next_permutation(suits).found);
    return false;
}

bool GetYiTiaoLong(const std::set<int>& held) {
    return std::ranges::any_of(Tile::suits, [&held](int suit) {
        return holdsRuns(held, {suit, suit, suit});
    });
}

}  // namespace

HuData HBMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    static const HuData grades[][4]{
        {{"清风", 6}, {"清一色七对", 5}, {"七对", 2}, {"七对", 2}},
        {{"清风+豪华七对", 14}, {"清一色豪华七对", 11}, {"混一色豪华七对", 10}, {"豪华七对", 8}},
        {{"清风+双豪华七对", 22}, {"清一色双豪华七对", 19}, {"混一色双豪华七对", 19}, {"双豪华七对", 16}},
        {{"清风+三豪华七对", 38}, {"清一色三豪华七对", 35}, {"混一色三豪华七对", 34}, {"三豪华七对", 32}}};
    if (needsBaZhi(complete) && !HasBaZhi(complete.handCards, {})) {
        return {};
    }
    // The last row also serves any higher count of fours, which keeps the index inside the table.
    return grades[std::min(foursIn(complete.handCards), 3)][colourOf(complete)];
}

std::vector<HuData> HBMJHuLogic::GetOtherHuData(const HandInfo& hand) const {
    std::vector<HuData> huData;
    // Thirteen orphans hold at most three tiles of a suit, so they can't meet the need for eight.
    if (!needsBaZhi(hand)) {
        for (const int tile : Get13YaoHuMap(hand.handCards)) {
            huData.push_back({"十三幺", 10, tile});
        }
    }
    return huData;
}

DODANewUtils::Accepts HBMJHuLogic::accepts(const HandInfo& hand) const {
    if (!needsBaZhi(hand)) {
        return {};
    }
    // The melds are copied, because the function outlives this call and must not depend on hand.
    return [melds = hand.cbOperateCards](const DODANewUtils::Split& split) {
        std::vector<int> tiles{split.pair, split.pair};
        for (const auto& group : split.groups) {
            tiles.insert(tiles.end(), group.begin(), group.end());
        }
        return HasBaZhi(tiles, melds);
    };
}

bool HBMJHuLogic::GetZhuoWu(const HandInfo& complete) const {
    constexpr DODANewUtils::Group run{4, 5, 6};
    // One split with 4-5-6 is enough, even if the tiles can also be grouped otherwise.
    return complete.handCards.back() == 5 && splitsInto(complete, [&run](const DODANewUtils::Split& split) {
               return std::ranges::count(split.groups, run) > 0;
           });
}

HuData HBMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    const std::set<int> held(complete.handCards.begin(), complete.handCards.end());
    // The first pattern that fits names the hand. Two tiles left in hand mean that all four groups
    // are melded.
    const auto pattern = onlyTriplets(complete) ? complete.handCards.size() == 2 ? JinGouDiao : DuiDuiHu
                         : GetHuaLong(held)     ? HuaLong
                         : GetYiTiaoLong(held)  ? YiTiaoLong
                         : GetZhuoWu(complete)  ? ZhuoWu
                                                : PingHu;
    // Concealed kongs keep a hand closed, and so does having no melds: a plain win in several
    // suits then counts 2 instead of 1.
    const bool closed = std::ranges::all_of(
        complete.cbOperateCards, [](const WeaveItem& meld) { return meld.cbWeaveKind == WIK_AN_GANG; });
    const auto& fan = fanXings[pattern][colourOf(complete)];
    return closed ? HuData{fan.closed, fan.closedTimes} : HuData{fan.open, fan.openTimes};
}

}  // namespace tables::HBMJ
