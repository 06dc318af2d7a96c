/*
 * Checks the texts that a mahjong round's end puts on the settlement. An End names the few fields
 * that matter, recordOf lays them out as the bytes of the end message, and linesOf starts a round
 * on a fresh client, feeds it these bytes and returns the own player's score lines. The test of
 * the names calls the game's functions directly with the rights of a hand.
 */
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/Jing/JingGame.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Shell/ZOzWriter.h"

namespace tables {

namespace {

using Four = std::array<int, 4>;

// What a round's end record says of the scores, by chair. The rest of it is empty.
struct End {
    Four right1{};
    Four right2{};
    // 65535 is no chair, as after a self-drawn win; 0 would be chair 0.
    int pointGun = 65535;
    // The round's whole result with the comparisons in it: the win line of 12 below is 16 less the
    // 4 of down.
    Four game{};
    Four htyx{};
    Four up{};
    Four down{};
    Four gang{};
    std::vector<std::array<int, 4>> kongs = {};  // kind, maker, provider, score
};

Bytes recordOf(const End& end) {
    ZOzWriter writer;
    const auto zeros = [&writer](std::size_t bytes) { writer.writeBytes(Bytes(bytes)); };
    const auto write = [&](const Four& values, int padding = 0) {
        for (const int value : values) {
            writer.writeInt(value);
            zeros(padding);
        }
    };
    // Zeros fill the fields that End doesn't have. Their number has to match what the game reads,
    // or the later fields shift; linesOf checks that the reader stops exactly at the end.
    zeros(4 + 4 * 14);
    for (const auto& rights : {end.right1, end.right2}) {
        for (const int right : rights) {
            writer.writeByte(right);
        }
    }
    writer.writeUShort(end.pointGun);
    writer.writeByte(255);
    write(end.game);
    zeros(4 + 4 * 4 * 5);
    write(end.htyx);
    zeros(2 + 4 * 2);
    write(end.up, 4);
    zeros(4 * 2);
    write(end.down, 4);
    zeros(4 * 2);
    write(end.gang);
    zeros(4 * 4 + 2);
    for (const auto& [kind, maker, provider, score] : end.kongs) {
        writer.writeByte(kind);
        writer.writeUShort(maker);
        writer.writeUShort(provider);
        writer.writeInt(1);
        writer.writeInt(score);
    }
    // A kong takes 1 + 2 + 2 + 4 + 4 = 13 bytes, and there are 16 places. More than 16 kongs would
    // make the unsigned difference wrap.
    zeros(13 * (16 - end.kongs.size()));
    return writer.bytes();
}

// The score lines of chair 0 after a round with this dealer.
std::vector<std::string> linesOf(const End& end, int dealer) {
    Client client;
    client.data.selfUserID = 10;
    client.openTable(DODA_GAME_KIND_ID, 4);
    auto begun = Client::body("W:257," + std::to_string(dealer));
    Client::game().onGameEventCallback(100, begun);
    client.world.advance(10);
    ZOzReader ended(recordOf(end));
    Client::game().onGameEventCallback(106, ended);
    EXPECT_TRUE(ended.atEnd());
    EXPECT_FALSE(ended.overrun());

    std::vector<std::string> lines;
    for (const auto& line : MahjongTable::getInstance()->gameEndData->selfScoreInfos) {
        std::ostringstream text;
        // A line without a direction ends in a space, as in the expected texts. The stream prints
        // six digits, so a third of 4 becomes -1.33333.
        text << line.name << ' ' << line.fenshu << ' ' << line.directionText;
        lines.push_back(text.str());
    }
    return lines;
}

// Chair 0 is the own one; seen from it, chair 1 is 上家, chair 2 对家 and chair 3 下家. Of another's
// kong it pays a third: {2, 3, 3, 6} costs 6 / 3 = 2. {1, 1, 2, 99} was provided by chair 2, so
// chair 0 pays nothing for it, and kinds 0 and 4 give no line.
TEST(RoundEnd, OwnScoreLines) {
    struct {
        const char* what;
        End end;
        int dealer;
        std::vector<std::string> lines;
    } const cases[] = {
        {"a draw, with no rights in either form, keeps the comparisons and kongs",
         {.right1 = {255, 0, 255, 0}, .game = {-1, -1, 1, 1}, .htyx = {-3, 1, 1, 1}, .up = {2, -2, 0, 0}},
         0,
         {"比上精 2 ", "回头一笑 -3 "}},
        {"an own self-drawn win as the dealer",
         {.right1 = {0x11, 0, 0, 0}, .game = {16, -4, -6, -6}, .down = {4, 0, -2, -2}},
         0,
         {"自摸(平胡·杠上花·庄家) 12 三家", "比下精 4 "}},
        {"a neighbour's self-drawn win",
         {.right1 = {0, 0, 0, 0x41}, .right2 = {0, 0, 0, 8}, .game = {-4, -4, -4, 12}},
         3,
         {"被自摸(德国碰碰胡) -4 下家"}},
        {"an own win on a discard",
         {.right1 = {2, 0, 0, 0}, .pointGun = 1, .game = {8, -8, 0, 0}},
         1,
         {"胡牌(小七对) 8 上家"}},
        {"two others win on the own discard; the dealer's mark is the own one",
         {.right1 = {0, 0x40, 0, 0}, .right2 = {0, 0, 3, 0}, .pointGun = 0, .game = {-9, 4, 5, 0}},
         0,
         {"点炮(德国·庄家) -4 上家", "点炮(七星十三烂·庄家) -5 对家"}},
        {"kongs: own ones, and those that others are paid for",
         {.game = {0, 0, 0, 0},
          .kongs = {{1, 0, 2, 3},
                    {2, 0, 0, 6},
                    {3, 0, 0, 9},
                    {1, 3, 0, 4},
                    {2, 3, 3, 6},
                    {3, 2, 2, 12},
                    {1, 1, 1, 3},
                    {1, 1, 2, 99},
                    {0, 0, 0, 99},
                    {4, 1, 1, 99}}},
         1,
         {"精杠 9 三家", "暗杠 6 三家", "直杠 3 对家", "被直杠 -1 上家", "被直杠 -1.33333 下家",
          "被暗杠 -2 下家", "被精杠 -4 对家"}},
    };
    for (const auto& round : cases) {
        EXPECT_EQ(linesOf(round.end, round.dealer), round.lines) << round.what;
    }
}

TEST(RoundEnd, NamesOfAHand) {
    struct {
        // Bits that can be combined: 0x60 is 0x20 with 0x40, and 0x08 in the second number joins
        // them in one name. 0xC2 has both 0x40 and 0x80, and the name of 0x80 prevails.
        int right1, right2;
        std::vector<std::string> all;  // as the summary lists them
        std::string one;               // as a score line has it
    } const cases[] = {
        {0x00, 0x00, {}, "平胡"},
        {0x01, 0x00, {"平胡"}, "平胡"},
        {0x20, 0x00, {"平胡", "精吊"}, "精吊"},
        {0x42, 0x00, {"平胡", "德国小七对"}, "德国小七对"},
        {0xC2, 0x00, {"平胡", "德中德小七对"}, "德中德小七对"},
        {0x40, 0x03, {"平胡", "德国", "德星十三烂"}, "德星十三烂"},
        {0x80, 0x01, {"平胡", "德中德", "十三烂"}, "十三烂"},
        {0x00, 0x08, {"平胡", "碰碰胡"}, "碰碰胡"},
        {0x60, 0x08, {"平胡", "精吊", "德国碰碰胡"}, "德国碰碰胡.精钓"},
        {0x0C, 0x00, {"平胡", "天胡"}, "天胡"},
        {0x04, 0x08, {"平胡", "碰碰胡", "天胡"}, "天胡"},
    };
    for (const auto& hand : cases) {
        // Without any bits the list is empty, but a score line still says 平胡.
        EXPECT_EQ(JingGame::getCBHuData(hand.right1, hand.right2), hand.all) << hand.one;
        EXPECT_EQ(JingGame::GetHuName(hand.right1, hand.right2, true, true, false), "自摸(" + hand.one + ")");
    }
}

}  // namespace

}  // namespace tables
