#pragma once

#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Mahjong/MahjongGame.h"

namespace tables::AHHFMJ {

enum AHHFMJEffect : int { YiPaoDuoXiangEffect = OwnEffect };

// Hefei mahjong (合肥麻将): the tiles from two to eight, no claims but concealed kongs and wins. A win is
// told before the round's end, and the last tiles are offered to everybody at once.
class AHHFMJGame : public MahjongGame {
  public:
    AHHFMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile);

    std::vector<std::unique_ptr<TablePart>> makeParts() override;

    GameEndData BuildGameEndData(ZOzReader& reader) override;

    void onRoundEnd(const std::vector<std::int64_t>& scores) override;
    void ResetAll() override { huTold_ = false; }

  private:
    void onSendCard(ZOzReader& reader);
    void onChiHuNotify(ZOzReader& reader);
    void showZiMo(int winner, int tile, int cbHuKind);
    void showChiHu(int winner, int tile, int cbHuKind, int wPointUser);

    const GoldRoomProfile& goldRoom_;
    bool huTold_ = false;  // and the winning tiles shown
};

}  // namespace tables::AHHFMJ
