#pragma once

#include "App/Face/Face.h"

namespace tables {

// Turns a mouse or a finger on the picture drawn last into what the game knows: presses, drags, taps and
// double taps on the own hand's tiles, presses, drags and clicks on widgets. What happens now is told: the
// World has advanced to that moment. Places are the picture's pixels from the top left.
class Finger {
  public:
    Finger(World& world, const Face& face) : world_(world), face_(face) {}

    void down(double x, double y);
    void move(double x, double y);
    void up() { lift(true); }
    // Nobody will tell of its lifting. It lets go, and nothing is clicked or discarded.
    void cancel();

  private:
    bool near() const;  // whether a tap may have gone that far
    void drag(Vector3 from);
    void lift(bool clicks);

    World& world_;
    const Face& face_;
    Vector3 point_;  // on the canvas
    Vector3 start_;
    Vector3 clicked_;        // where it last clicked
    double clickTime_ = -1;  // and when
    Touch held_;
    bool dragging_ = false;
};

}  // namespace tables
