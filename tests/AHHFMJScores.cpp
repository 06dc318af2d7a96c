#include "Games/AHHFMJ/AHHFMJScores.h"

#include <gtest/gtest.h>

namespace tables::AHHFMJ {

namespace {

// "平胡 4倍+180三家"; the own player on chair 0.
std::string lines(const AHHFMJEnd& end, int banker = 1) {
    const auto direction = [](int chair) { return "from " + std::to_string(chair); };
    std::string text;
    for (const auto& line : AHHFMJScoreLines(0, banker, end, direction)) {
        text += line.name + " " + line.beishu + (line.fenshu >= 0 ? "+" : "") +
                std::to_string(static_cast<int>(line.fenshu)) + line.directionText + ", ";
    }
    return text;
}

TEST(AHHFMJScores, aHandIsNamedByItsBits) {
    const struct {
        int bits;
        std::string name;
        int fenshu;
    } cases[]{{0x01, "平胡", 15},
              {0x70, "清一色 · 四暗刻 · 三连坎", 300},
              {0x30, "清一色 · 三连坎", 200},
              {0x04, "豪华七对", 50},
              {0x810, "天胡", 200},
              {0x2000, "平胡· 海底捞月", 30}};
    for (const auto& [bits, name, fenshu] : cases) {
        EXPECT_EQ(AHHFMJHuInfo(bits).name, name);
        EXPECT_EQ(AHHFMJHuInfo(bits).fenshu, fenshu) << name;
    }
}

TEST(AHHFMJScores, linesOfAWin) {
    const struct {
        AHHFMJEnd end;
        std::string expected;
    } cases[]{
        {{.cbHuInfo = {0x401, 0, 0, 0}}, "自摸 +45三家, 平胡 +45三家, "},
        {{.cbHuInfo = {0, 0x401, 0, 0}}, "被自摸 -15from 1, 平胡 -15from 1, "},
        {{.cbHuInfo = {0x501, 0, 0, 0}, .ziMoBool = true}, "自摸(平胡 · 杠上开花) 4倍+180三家, "},
        {{.wPointGunUser = 2, .cbHuInfo = {0x02, 0, 0, 0}}, "被点炮(七对) +20from 2, "},
        {{.wPointGunUser = 0, .cbHuInfo = {0, 0x02, 0, 0x01}},
         "点炮(七对) -20from 1, 点炮(平胡) -15from 3, "},
        {{.wPointGunUser = 2, .cbHuInfo = {0, 0x02, 0, 0}}, ""},
        // Behind a kong the discarder alone pays.
        {{.wPointGunUser = 2, .cbHuInfo = {0x200, 0, 0, 0}},
         "自摸 +45from 2, 被点炮(平胡 · 杠后炮) 2倍+90from 2, "},
        {{.wPointGunUser = 2, .cbHuInfo = {0, 0x200, 0, 0}}, ""},
        {{.wPointGunUser = 0, .cbHuInfo = {0, 0x200, 0, 0}},
         "被自摸 -45from 1, 点炮(平胡 · 杠后炮) 2倍-90from 1, "},
        // Each winner earns his own amounts.
        {{.wPointGunUser = 0, .cbHuInfo = {0, 1, 0, 1}, .feiHu = {{{0, 0, 0, 3}, {0, 2, 0, 0}}}},
         "点炮(平胡) -15from 1, 点炮(平胡) -15from 3, 点炮(支) -3from 3, 点炮(同) -2from 1, "},
        {{.huangZhuang = true, .gangs = {{4, 2, 3}, {2, 0, 6}, {7, 0, 1}, {1, 1, 0}}},
         "被直杠 -3对家, 暗杠 +6三家, "},
    };
    for (const auto& [end, expected] : cases) {
        EXPECT_EQ(lines(end), expected);
    }
}

TEST(AHHFMJScores, aDealerWhoStaysWinsAndLosesMore) {
    AHHFMJEnd end{.huangZhuang = true, .lZhuangScorre = {15, -5, -5, -5}, .lianZhuangCount = 2};
    EXPECT_EQ(lines(end, 0), "连庄 2次+15三家, ");
    end.lZhuangScorre = {-10, 5, 0, 5};
    EXPECT_EQ(lines(end, 0), "连庄 2次-5from 1, 连庄 2次-5from 3, ");
    end.lZhuangScorre = {5, -10, 0, 5};
    EXPECT_EQ(lines(end, 1), "连庄 2次+5from 1, ");
}

}  // namespace

}  // namespace tables::AHHFMJ
