#pragma once

#include <array>
#include <string>
#include <vector>

#include "Games/Jing/UIFXMJCardEffect.h"
#include "Games/Mahjong/MahjongGame.h"

namespace tables {

// Hu-right bits. The same bit means different hands in the two bytes of a seat.
enum HuRight : int {
    HaveNoHu = 0x00,
    HAVEZIMO = 0x01,  // second byte: thirteen-lan
    HaveXQD = 0x02,   // second byte: seven stars
    HaveTianHU = 0x04,
    HaveDIHU = 0x08,  // second byte: all triplets
    HaveGSH = 0x10,
    HaveJDHU = 0x20,
    HaveDGHU = 0x40,
    HaveDZDHU = 0x80,
};

// One comparison as the server counts it: two tiles, and for each chair how many it holds of either and its
// score.
struct JingComparison {
    int jing1 = 0;
    int jing2 = 0;
    std::vector<std::array<int, 2>> nums;
    std::vector<int> scores;
};

struct WindRain {
    int uKind = 0;
    int wOperateUser = 0;
    int wProviderUser = 0;
    int lBeishu = 0;
    int lScore = 0;
};

// What the games with jing tiles tell of a round's end beyond the shared record.
struct JingEndData {
    struct Seat {
        int lGangScore = 0;
        int lTotalScore = 0;
        double paiXingScore = 0;  // the score of the hand itself
    };

    std::vector<Seat> seats;  // by chair
    JingComparison HTYX;
    JingComparison Up;
    JingComparison Down;
    std::vector<WindRain> tagWindRain;
};

// The games of the jing tiles (精): two wild tiles a round, and up to three comparisons of who holds how
// many.
class JingGame : public MahjongGame {
  public:
    explicit JingGame(const MahjongProfile& mahjongProfile);

    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs) override;
    Coroutine rollDice() override;
    Coroutine beforeFirstTurn() override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;
    Coroutine beforeSettlement() override;
    void endSequences() override;

    // The names that a winner's rights make, all of them and the one of a score line.
    static std::vector<std::string> getCBHuData(int cbHuRight1, int cbHuRight2);
    static std::string GetHuName(int huRight1, int huRight2, bool isZimo, bool isOwn, bool ownIsZhuang);
    static JingEffect InitBiJingData(JingEffect::Title biType, const JingComparison& comparison);

    const JingEndData& endData() const { return end_; }

  protected:
    std::vector<int> readMagicIndex(ZOzReader& reader) override;

  private:
    std::vector<int> readScores(ZOzReader& reader, bool padded) const;
    std::vector<std::array<int, 2>> readNums(ZOzReader& reader) const;
    void readTiles(ZOzReader& reader, JingComparison& comparison) const;
    void addScores(const JingComparison& comparison) const;
    void addLines(GameEndData& data) const;
    void addWins(GameEndData& data) const;

    JingComparison HTYX_;
    JingComparison Down_;
    std::vector<int> magicIndex_;
    JingEndData end_;
};

}  // namespace tables
