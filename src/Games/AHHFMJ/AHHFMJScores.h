#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Common/GlobalDef.h"
#include "Games/Mahjong/Records.h"

namespace tables::AHHFMJ {

// How a round of Hefei ended, beyond hands and sums. Amounts are by chair, in 嘴.
struct AHHFMJEnd {
    // Bits of the hu info that aren't a kind of hand.
    enum HuBit { GangShangHua = 0x100, GangHouPao = 0x200, ZiMo = 0x400, HaiDi = 0x2000 };
    using Amounts = std::array<double, 4>;

    int wPointGunUser = INVALID_CHAIR;
    std::array<int, 4> cbHuInfo{};    // by chair, 0 for no win
    bool huangZhuang = false;         // nobody has won
    std::vector<GangRecord> gangs{};  // of the own player
    std::array<Amounts, 8> feiHu{};   // what the hands hold besides: 支, 同, 坎, ...
    Amounts lZhuangScorre{};
    int lianZhuangCount = 0;
    bool ziMoBool = false;  // a win that is drawn counts twice
};

// The name of a won hand and what it is worth.
struct AHHFMJHu {
    std::string name;
    int fenshu = 0;
};
AHHFMJHu AHHFMJHuInfo(int cbHuInfo);

// The own player's lines; direction names the other players.
std::vector<DetailScoreInfo> AHHFMJScoreLines(int own, int banker, const AHHFMJEnd& end,
                                              const std::function<std::string(int)>& direction);

}  // namespace tables::AHHFMJ
