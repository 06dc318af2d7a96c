#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Games/HBMJ/HBMJKouPai.h"
#include "Games/Mahjong/MahjongGame.h"

namespace tables::HBMJ {

// Hebei mahjong (河北麻将): no chi and no wild tile, but rounds that may begin with covering tiles, and rooms
// in which a win needs eight tiles of one suit.
class HBMJGame : public MahjongGame {
  public:
    explicit HBMJGame(const MahjongProfile& mahjongProfile);

    std::vector<std::unique_ptr<TablePart>> makeParts() override;
    void describeHand(HandInfo& hand) const override { hand.besides.push_back(BaZhi_); }

    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs) override;
    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

  private:
    using Lines = std::vector<DetailScoreInfo>;

    struct Gang {
        int wChairID = 0;
        int GangType = 0;
        int GangFen = 0;
    };
    // What a seat's score is made of.
    struct Points {
        std::int64_t uPaiXingFen = 0;
        std::vector<Gang> gangs;
        std::int64_t lKouPaiScore = 0;
        std::int64_t lBaseScore = 0;
        int lBaseState = 0;
    };

    static std::vector<Points> readPoints(ZOzReader& reader, int players);
    double pointsOf(const OwnWin& win, std::int64_t Points::*kind) const;
    Lines baseLines(const GameEndData& data) const;
    Lines patternLines(const GameEndData& data) const;
    Lines gangLines() const;
    Lines kouPaiLines() const;
    std::string GetGangInFo(const Gang& gang) const;

    bool BaZhi_ = false;
    std::vector<Points> points_;  // of the last round, by chair
};

}  // namespace tables::HBMJ
