#pragma once

#include "App/Face/Face.h"
#include "Engine/Widgets.h"

namespace tables {

// Turns a mouse or a finger on the picture drawn last into what the game knows: presses, drags, taps and
// double taps on the own hand's tiles, presses, drags and clicks on widgets. A quick second tap counts only
// for what the first one touched. Places are the picture's pixels from the top left.
class Finger {
  public:
    Finger(World& world, const Face& face) : world_(world), face_(face) {}

    void down(double x, double y);
    void move(double x, double y);
    void up();

  private:
    bool near(const Vector3& place) const;
    Ref<Button> pressedButton() const;
    void drag(const Vector3& from);
    void tap(int slot);

    World& world_;
    const Face& face_;
    Vector3 point_;  // on the canvas
    Vector3 start_;
    Face::Touched pressed_;
    Face::Touched first_;  // by the first of quick taps
    double lifted_ = -1;
    bool dragging_ = false;
    int tapped_ = 0;
    double tapTime_ = 0;
};

}  // namespace tables
