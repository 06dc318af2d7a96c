#pragma once

#include "App/Face/Face.h"
#include "Engine/Widgets.h"

namespace tables {

// Turns a mouse or a finger on the picture drawn last into what the game knows: presses, drags, taps and
// double taps on the own hand's tiles, presses, drags and clicks on widgets. What has just come by
// itself isn't touched, and what changes while it is held isn't clicked. Places are the picture's pixels from
// the top left.
class Finger {
  public:
    Finger(World& world, const Face& face) : world_(world), face_(face) {}

    void down(double x, double y);
    void move(double x, double y);
    void up();

  private:
    bool near() const;  // whether a tap may have gone that far
    Ref<Button> pressedButton() const;
    void drag(Vector3 from);

    World& world_;
    const Face& face_;
    Vector3 point_;  // on the canvas
    Vector3 start_;
    Vector3 clicked_;        // where it last clicked
    double clickTime_ = -1;  // and when
    Face::Touched pressed_;
    bool dragging_ = false;
};

}  // namespace tables
