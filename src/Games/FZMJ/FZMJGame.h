/*
 * Declares the game object that ties the shared mahjong flow to Fuzhou's rules, parts and
 * messages. The public overrides build the parts and read a start, a scene and a round's end,
 * while the protected ones read the pieces of a scene that carry extra fields.
 */
#pragma once

#include "Games/FZMJ/FZMJParts.h"
#include "Games/GoldRoom/GoldRoomProfile.h"
#include "Games/Mahjong/MahjongGame.h"

namespace tables::FZMJ {

// Fuzhou mahjong: hands of sixteen tiles, five melds, flowers and one gold tile.
class FZMJGame : public MahjongGame {
  public:
    FZMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile);

    static const FlowerRules& flowerRules();

    std::vector<std::unique_ptr<TablePart>> makeParts() override;

    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs) override;
    GameSceneInfo readGameScene(ZOzReader& reader) override;
    GameEndData BuildGameEndData(ZOzReader& reader) override;

    void onRoundEnd(const std::vector<std::int64_t>& scores) override;

  protected:
    void readSceneTurn(ZOzReader& reader, GameSceneInfo& scene) override;
    void readSceneDiscards(ZOzReader& reader, GameSceneInfo& scene) override;

  private:
    // Kept by reference, so the profile must outlive the game.
    const GoldRoomProfile& goldRoom_;
};

}  // namespace tables::FZMJ
