#pragma once

#include "App/TileRecorder.h"

namespace tables {

// Rounds of the long-card game, which knows more melds than mahjong.
class HMCPRecorder : public TileRecorder {
  public:
    HMCPRecorder(int kind, const std::filesystem::path& file);

  private:
    void buy();
    void lay(int tile, int copies, int kind);
    void exchange();
};

}  // namespace tables
