#pragma once

#include <array>
#include <string>

#include "Engine/Scene.h"

namespace tables {

// The figures that stand for the players during a round, by view seat.
class SpineAnimController : public Component {
  public:
    enum State { femaleLord, maleLord, femaleFarmer, maleFarmer };
    struct Figure {
        State state = femaleFarmer;
        std::string pose;  // stand, thinking, win or fail; none hides the figure
    };

    std::string_view typeName() const override { return "SpineAnimController"; }

    void ChangeAnim(int viewSeat, State state, const std::string& pose) {
        figures_.at(viewSeat) = {state, pose};
    }
    void ResetAll() { figures_ = {}; }

    std::array<Ref<SceneObject>, 3> heads;  // where they stand, by view seat
    const std::array<Figure, 3>& figures() const { return figures_; }

  private:
    std::array<Figure, 3> figures_;
};

}  // namespace tables
