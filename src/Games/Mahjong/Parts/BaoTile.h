#pragma once

#include "Games/Mahjong/MahjongPart.h"

namespace tables {

// The bao tile: it counts for who has declared ting, and only he sees it. The server tells it with its
// answer to each declaration.
class BaoTile : public MahjongPart {
  public:
    struct Rules {
        int SUB_S_BAOPAI = 114;
        int recordItem = 213;
        bool replaysRefusals = false;  // shown like a declaration
    };

    static void buildScene(SceneObject& panel);

    explicit BaoTile(const Rules& rules);

    void onRestored(const GameSceneInfo& scene) override;
    void ResetAll() override { GetBaoPai(0); }

  private:
    void OnReceiveBaoPai(ZOzReader& reader, bool acceptsAny);
    // Shows the tile, or covers it where there is none.
    void GetBaoPai(int tile);
};

}  // namespace tables
