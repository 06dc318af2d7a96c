#pragma once

#include "Engine/Scene.h"

namespace tables {

// The table's compass: which way its winds lie, whose turn it is, and the seconds left.
class MahjongCentralController : public Component {
  public:
    std::string_view typeName() const override { return "MahjongCentralController"; }
    static constexpr auto sceneObject = "MJTai/ZhuangJia";

    void Init(int seatPosition) { position_ = seatPosition; }
    void StartLighting(int viewSeat) { lit_ = viewSeat; }
    void StartCountdown(int seconds);
    void StopAll();

    int position() const { return position_; }
    // The view seat in turn, or -1.
    int lit() const { return lit_; }
    // Whole seconds left, or -1 when nothing counts.
    int remaining() const;

  private:
    int position_ = 0;
    int lit_ = -1;
    double end_ = -1;
};

}  // namespace tables
