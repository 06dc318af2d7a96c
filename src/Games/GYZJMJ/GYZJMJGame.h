#pragma once

#include "Games/GYZJMJ/GYZJMJChickens.h"
#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Mahjong/MahjongGame.h"

namespace tables::GYZJMJ {

// Guiyang mahjong (贵阳捉鸡): three suits, no chi, and chickens that count at the end.
class GYZJMJGame : public MahjongGame {
  public:
    GYZJMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile);

    std::vector<std::unique_ptr<TablePart>> makeParts() override;

    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    void onRoundEnd(const std::vector<std::int64_t>& scores) override;

  private:
    void readEnd(ZOzReader& reader, GameEndData& data, GYZJMJEnd& end) const;

    const GoldRoomProfile& goldRoom_;
};

}  // namespace tables::GYZJMJ
