#pragma once

#include <vector>

#include "Games/Mahjong/MahjongGame.h"
#include "Games/Mahjong/Parts/UIZhaMa.h"

namespace tables::CSMJ {

// Changsha mahjong: small wins that are shown after the deal, and birds that are turned up after a win.
class CSMJGame : public MahjongGame {
  public:
    explicit CSMJGame(const MahjongProfile& mahjongProfile);

    // The small wins by what they are called, in the order in which they are told.
    static void addEffects(MahjongProfile& profile);
    static void buildScene(SceneObject& panel);

    std::vector<std::unique_ptr<TablePart>> makeParts() override;

    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& handChairs) override;
    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    Coroutine beforeFirstTurn() override;
    void onOwnTurn() override;
    void onRestored(const GameSceneInfo& scene) override;
    Coroutine beforeSettlement() override;
    void endSequences() override;

  private:
    struct XiaoHu {
        int uXiaoHuKind = 0;
        int uXiaoHuFan = 0;
        std::vector<int> cbCardData;
    };
    struct Birds {
        int cbWinBirdCount = 0;
        std::vector<int> cbBirdCard;     // those that hit the player
        std::vector<int> cbFanBirdCard;  // those that the player turned up
    };

    void readXiaoHu(ZOzReader& reader);
    Coroutine showXiaoHuEffects(bool laysOpen);
    void showXiaoHuScores();
    Coroutine showXiaoHuAnim();

    void readBirds(ZOzReader& reader);
    void addXiaoHu(GameEndData& data, const std::vector<int>& kinds) const;
    void addDaHu(GameEndData& data, const OwnWin& win) const;
    // Whom a bird hits, or nobody.
    int birdSeat(int bird) const;
    // Those that a winner has turned up.
    std::vector<UIZhaMa::Turned> turnedBirds() const;

    std::vector<XiaoHu> XiaoHuData;  // by chair, always of four
    std::vector<Birds> birds_;       // by chair
};

}  // namespace tables::CSMJ
