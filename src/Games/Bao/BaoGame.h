#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Games/Mahjong/MahjongGame.h"
#include "Games/Mahjong/Parts/BaoTile.h"
#include "Games/Mahjong/Parts/DeclaredTing.h"

namespace tables {

// The games with a bao tile: ting is declared, and who has declared sees the bao tile.
class BaoGame : public MahjongGame {
  public:
    struct Rules {
        DeclaredTing::Rules ting;
        BaoTile::Rules bao;
    };

    BaoGame(const MahjongProfile& mahjongProfile, std::unique_ptr<HuLogic> winAnalysis, const Rules& rules)
        : MahjongGame(mahjongProfile, std::move(winAnalysis)), rules_(rules) {}

    std::vector<std::unique_ptr<TablePart>> makeParts() override;

    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    // What both games' profiles and scenes have in common, behind the game's own buttons.
    static void extend(MahjongProfile& profile);
    static void buildTable(SceneObject& panel, const MahjongProfile& profile);

  protected:
    // The rest of the record, and from it the own score's lines of a round that was won. The points are each
    // seat's without its kongs.
    virtual void addLines(ZOzReader& reader, GameEndData& data, const std::vector<double>& points) = 0;

  private:
    const Rules rules_;
};

}  // namespace tables
