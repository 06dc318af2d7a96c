/*
 * Checks how a round's result becomes the score lines that one player reads. The first tests take
 * the building blocks alone: which tiles a turned-up tile makes chickens, and how the bits of a
 * win give its name and points. The others put options, round and end together and compare all the
 * lines as one text, so their order counts as well as their content.
 */
#include "Games/GYZJMJ/GYZJMJScores.h"

#include <gtest/gtest.h>

namespace tables::GYZJMJ {

namespace {

using Round = GYZJMJRound;

// "平胡+3本家"
std::string lines(const GYZJMJOptions& options, const Round& round, const GYZJMJEnd& end) {
    std::string text;
    // The viewer is chair 0 throughout, so chair 1 reads as 上家, chair 2 as 对家 and chair 3 as 下家.
    for (const auto& line : GYZJMJScoreLines(0, options, round, end)) {
        // A negative number brings its own sign, so only the others get a plus.
        text += line.name + (line.fenshu >= 0 ? "+" : "") + std::to_string(static_cast<int>(line.fenshu)) +
                line.directionText + " ";
    }
    return text;
}

TEST(GYZJMJScores, theTurnedUpTileMakesItsNeighboursChickens) {
    // The next tile is a chicken by default, vertical adds the one before and oneself the tile
    // itself. Neighbours stay within nine tiles: 9 leads to 1, and 27 to 19. With air, 13 blows
    // the chickens away but 14 doesn't.
    const struct {
        int fanCardData;
        GYZJMJOptions options;
        std::vector<int> expected;
        bool blown;
    } cases[]{
        {9, {.vertical = true, .oneself = true}, {8, 9, 1}, false},
        {19, {.vertical = true}, {27, 20}, false},
        {16, {.oneself = true}, {16, 17}, false},
        {27, {}, {19}, false},
        {13, {.air = true}, {14}, true},
        {13, {}, {14}, false},
        {14, {.vertical = true, .air = true}, {13, 15}, false},
        {0, {.air = true}, {}, false},
    };
    for (const auto& [tile, options, expected, blown] : cases) {
        EXPECT_EQ(options.fanJiDatas(tile), expected) << tile;
        EXPECT_EQ(options.chuiFengBool(tile), blown) << tile;
    }
}

TEST(GYZJMJScores, aWinIsNamedByItsBits) {
    // Bits combine: 0x430 is 0x20 for 七对, 0x10 for 清 and 0x400 for 杠上花.
    const struct {
        int bits;
        std::string name;
        int fenshu;
    } cases[]{
        {0x02, "平胡", 1},
        {0x430, "清七对(杠上花)", 40},
        {0xD0, "清大对子 · 大钓", 25},
        {0x114, "天胡 · 清龙背", 60},
        {0xA08, "地胡(抢杠胡)", 40},
        {0x01, "", 0},
    };
    for (const auto& [bits, name, fenshu] : cases) {
        EXPECT_EQ(GYZJMJHuInfo(bits).name, name);
        EXPECT_EQ(GYZJMJHuInfo(bits).fenshu, fenshu) << name;
    }
}

// The own player on chair 0, then in the order of play the chairs 3, 2 and 1.
TEST(GYZJMJScores, linesOfAWin) {
    const GYZJMJOptions bonuses{.ziMoJia = true, .lianZhuangJia = true};
    // Three players pay 1 each for every line, hence +3.
    EXPECT_EQ(lines(bonuses, {.huKing = {2, 0, 0, 0}},
                    {.zimoCard = 0, .cbHuInfo = {2, 0, 0, 0}, .lianZhan = {1, 0, 0, 0}}),
              "自摸+3本家 连庄+3本家 平胡+3本家 ");
    EXPECT_EQ(lines(bonuses, {.huKing = {0, 0, 2, 0}},
                    {.zimoCard = 2, .cbHuInfo = {0, 0, 0x40, 0}, .lianZhan = {0, 2, 0, 0}}),
              "自摸-1对家 连庄-2上家 大对子-5对家 ");
    EXPECT_EQ(lines({}, {.huKing = {0, 2, 0, 2}}, {.wPointGunUser = 0, .cbHuInfo = {0, 2, 0, 0x20}}),
              "平胡(点炮)-1上家 七对(点炮)-10下家 ");
    // Whoever doesn't win keeps no beans, and pays the winners'.
    EXPECT_EQ(lines({}, {.huKing = {0, 2, 0, 1}},
                    {.wPointGunUser = 2,
                     .cbHuInfo = {0, 2, 0, 0},
                     .dou = {{1, 1, 3}, {4, 3, 3}, {5, 1, 2}, {0, 0, 0}}}),
              "点豆-3上家 ");
}

TEST(GYZJMJScores, linesOfADrawnRound) {
    // The chairs 1 and 3 aren't ready and pay 10 each for 七对, while chair 2 is ready and pays
    // nothing.
    EXPECT_EQ(lines({}, {.huKing = {1, 0, 1, 0}}, {.liuJu = true, .cbHuInfo = {0x20, 0, 2, 0}}),
              "查大叫(七对)+10上家 查大叫(七对)+10下家 ");
    EXPECT_EQ(lines({}, {.huKing = {0, 0, 1, 0}}, {.liuJu = true, .cbHuInfo = {0, 0, 2, 0}}),
              "被查大叫(平胡)-1对家 ");
}

TEST(GYZJMJScores, chickensPayWhoIsReady) {
    const Round own{.fanCardData = 27,
                    .huKing = {2, 0, 0, 1},
                    .zeRenJi = {{YaoJi, {1, 0}}},
                    .jiPaiData = {{{2, 2, 2}, {6, 1, 3}, {3, 1, 0}}, {{1, 1, 1}}, {}, {{5, 1, 4}}}};
    // Chair 1 isn't ready, so its own chicken is paid to the player as 包鸡.
    EXPECT_EQ(lines({}, own, {}),
              "幺鸡 · 责任鸡 · 金鸡(1张)+3上家 幺鸡 · 金鸡(3张)+9本家 翻牌鸡(1张)-1下家 "
              "乌骨鸡 · 冲锋鸡(1张) · 包鸡+4上家 ");
    // Now the player isn't ready and pays for his chicken.
    const Round notReady{.huKing = {0, 1, 1, 0}, .jiPaiData = {{{4, 1, 2}}, {}, {}, {}}};
    EXPECT_EQ(lines({}, notReady, {}), "幺鸡 · 冲锋鸡(1张) · 包鸡-4本家 ");
    // Blown away, but for what was claimed.
    Round blown = own;
    // Tile 13 blows away the rest, but the claim of chair 0 on chair 1 stays.
    blown.fanCardData = 13;
    EXPECT_EQ(lines({.air = true}, blown, {}), "幺鸡 · 责任鸡(1张)+3上家 ");
}

TEST(GYZJMJScores, kongsThatOnePlayerPaysAreCounted) {
    // An entry names who gets, who pays and the points, which also tell the kind: 3 + 1 + 1 gives
    // +5.
    const std::vector<GYZJMJEnd::QuanBao> quanBao{{0, 2, 3}, {0, 2, 1}, {0, 2, 1}, {1, 0, 2}, {0, 0, 0}};
    EXPECT_EQ(lines({}, {.huKing = {2, 0, 0, 0}}, {.quanBao = quanBao}), "豆全包 · 点豆*1 · 爬坡豆*2+5对家 ");
    EXPECT_EQ(lines({}, {.huKing = {0, 2, 0, 0}}, {.quanBao = quanBao}), "豆全包 · 闷豆*1-2上家 ");
    // A player who is ready neither pays nor, without winning, collects.
    EXPECT_EQ(lines({}, {.huKing = {1, 2, 0, 0}}, {.quanBao = quanBao}), "");
}

}  // namespace

}  // namespace tables::GYZJMJ
