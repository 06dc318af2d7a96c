#include "Games/GAQHMJ/GAQHMJHuLogic.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <map>
#include <numeric>

#include "Games/Mahjong/SevenPairs.h"

namespace tables::GAQHMJ {

namespace {

// In the order in which the hu rights are asked.
enum Pattern { QuanQiuRen, XiaoQiDui, TaiKong, TaiTaiKong, TaiTaiTaiKong, YiTiaoLong, PengPengHu, Plain };

struct FanXing {
    int huRight1;
    int huRight2;
    // By colour.
    std::array<const char*, 4> names;
    std::array<int, 4> times;
};

constexpr std::array<FanXing, 8> fanXings{{
    {0, 0x04, {"字星全求人", "清星全求人", "混星全求人", "乱星全求人"}, {}},
    {0x20, 0, {"字一色小七对", "清一色小七对", "混一色小七对", "小七对"}, {32, 16, 8, 4}},
    {0x40, 0, {"字太空", "清太空", "混太空", "乱太空"}, {64, 32, 16, 8}},
    {0x80, 0, {"字太太空", "清太太空", "混太太空", "乱太太空"}, {128, 64, 32, 16}},
    {0, 0x02, {"字太太太空", "清太太太空", "混太太太空", "乱太太太空"}, {256, 128, 64, 32}},
    {0, 0x08, {"清龙", "清龙", "混龙", "清龙"}, {0, 16, 8, 0}},
    {0x10, 0, {"字星", "清星", "混星", "乱星"}, {32, 16, 8, 4}},
    {0, 0, {"字一色", "清一色", "混一色", ""}, {16, 8, 2, 0}},
}};

// Whether a hand that is complete, or one tile short of it, has only equal groups: five kinds of tiles then,
// kongs included, and none of the others more than three times.
bool IsPengPengHu(const HandInfo& hand) {
    std::map<int, int> held;
    std::size_t kongs = 0;
    for (const int tile : hand.handCards) {
        ++held[tile];
    }
    for (const auto& meld : hand.cbOperateCards) {
        if (meld.cbWeaveKind & WIK_MASK_GANG) {
            ++kongs;
        } else {
            held[meld.cbCenterCard] += 3;
        }
    }
    return held.size() + kongs == 5 &&
           std::ranges::none_of(held, [](const auto& kind) { return kind.second > 3; });
}

HuData fan(int pattern, const HandInfo& complete) {
    const auto& fanXing = fanXings.at(pattern);
    const auto colour = colourOf(complete);
    return {fanXing.names[colour], fanXing.times[colour] * complete.ZhuangJiaFan};
}

}  // namespace

std::string getHuData(int cbHuRight1, int cbHuRight2) {
    const auto colour = cbHuRight1 & 0x08 ? Hun : cbHuRight1 & 0x02 ? Qing : cbHuRight1 & 0x04 ? Zi : Luan;
    const auto fanXing = std::ranges::find_if(fanXings, [&](const FanXing& row) {
        return (cbHuRight1 & row.huRight1) == row.huRight1 && (cbHuRight2 & row.huRight2) == row.huRight2;
    });
    return fanXing->names[colour];
}

bool GAQHMJHuLogic::IsTingPai(const HandInfo& hand) const {
    return colourOf(hand) != Luan || IsPengPengHu(hand) ? HuLogic::IsTingPai(hand) : Check7Dui(hand);
}

// The more tiles are held four times, the better.
HuData GAQHMJHuLogic::Get7DuiFan(const HandInfo& complete) const {
    return fan(XiaoQiDui + foursIn(complete.handCards), complete);
}

HuData GAQHMJHuLogic::GetFanXingInfo(const HandInfo& complete) const {
    return fan(IsPengPengHu(complete)      ? PengPengHu
               : IsYTL(complete.handCards) ? YiTiaoLong
                                           : Plain,
               complete);
}

// A straight: 1 to 9 of a suit, beside which the hand is complete as well.
bool GAQHMJHuLogic::IsYTL(std::vector<int> tiles) const {
    std::ranges::sort(tiles);
    for (const int suit : Tile::suits) {
        std::array<int, Tile::ranks> straight{};
        std::iota(straight.begin(), straight.end(), Tile::of(suit, 1));
        if (std::ranges::includes(tiles, straight)) {
            std::vector<int> rest;
            std::ranges::set_difference(tiles, straight, std::back_inserter(rest));
            const int last = rest.back();
            rest.pop_back();
            return search_.getHuInfo(last, rest);
        }
    }
    return false;
}

}  // namespace tables::GAQHMJ
