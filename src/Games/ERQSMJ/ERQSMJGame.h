#pragma once

#include "Games/ERQSMJ/ERQSMJFlowers.h"
#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Mahjong/MahjongGame.h"
#include "Games/Mahjong/Parts/DeclaredTing.h"

namespace tables::ERQSMJ {

// The name of a fan, by the lowest of its bits.
std::string GetFanXingName(int kind);

// Two-player mahjong (zeri): characters, honours and flowers, and fans that add up.
class ERQSMJGame : public MahjongGame {
  public:
    ERQSMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile);

    std::vector<std::unique_ptr<TablePart>> makeParts() override;

    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs) override;
    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    bool takesChoice(int choice, int tile, int type) override;
    Coroutine beforeWinners() override;
    void onRestore(const GameSceneInfo& scene) override;

  private:
    const GoldRoomProfile& goldRoom_;
};

}  // namespace tables::ERQSMJ
