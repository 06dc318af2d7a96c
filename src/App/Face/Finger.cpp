/*
 * Follows one press from down() to its end and passes it on to the hand's tiles or to a widget.
 * down() asks the Face what lies under the point and keeps it in held_; move() updates the World's
 * pointer and may turn the press into a drag; lift() ends it as a tap, a click, a drop or nothing.
 * The Face must have drawn the World before, since its view and its sights give the places their
 * meaning.
 */
#include "App/Face/Finger.h"

#include <cmath>
#include <utility>

#include "Shell/MahjongClickEventManager.h"

namespace tables {

constexpr double steady = 20;  // a tap moves no farther
constexpr double apart = 100;  // nor do the taps of a double tap
constexpr double canvasHeight = 800;

static double distance(const Vector3& from, const Vector3& to) {
    return std::hypot(to.x - from.x, to.y - from.y);
}

static MahjongInput* game() {
    return MahjongClickEventManager::getInstance().currentGame;
}

void Finger::down(double x, double y) {
    const World::Scope scope(world_);
    // Ends a press whose lifting was never told. It also empties held_, so the move() below can't
    // drag anything.
    cancel();
    move(x, y);
    world_.pointer.held = 1;
    start_ = point_;
    // A click nearby is not passed on, so the second tap of a double tap isn't taken for a click
    // elsewhere.
    held_ = face_.at(point_.x, point_.y, distance(clicked_, point_) > apart ? clickTime_ : -1);
    if (!held_.counts()) {
        held_ = {};
    }
    if (held_.slot != 0 && game()) {
        game()->OnMahjongPress(held_.slot, true);
    }
    if (const auto button = held_.button()) {
        button->press(true);
    }
}

bool Finger::near() const {
    return distance(start_, point_) < steady;
}

// The game takes the whole canvas for the screen.
void Finger::move(double x, double y) {
    const auto& view = face_.view();
    auto& pointer = world_.pointer;
    const auto before = point_;
    // From pixels counted from the top left to canvas units from the middle, with y upwards. With
    // scale 1.35 and the middle at (960, 540), the pixel (1095, 405) becomes (100, 100), and
    // pointer.y, counted from the bottom, is 500 * 1.35 = 675.
    point_ = {(x - view.middleX) / view.scale, (view.middleY - y) / view.scale, 0};
    pointer.screenWidth = 2 * view.middleX;
    pointer.screenHeight = canvasHeight * view.scale;
    pointer.x = x;
    pointer.y = (point_.y + canvasHeight / 2) * view.scale;
    drag(before);
}

// A press that is no tap any more and leaves its widget becomes a drag, which misses nothing on its way
// however fast it goes.
void Finger::drag(Vector3 from) {
    constexpr double step = 15;
    const auto button = held_.button();
    if (!button || !button->onDragStart) {
        return;
    }
    const World::Scope scope(world_);
    if (!dragging_) {
        if (near() || !held_.lasts()) {
            return;
        }
        // The way since the press is walked again, so that widgets passed before the drag began
        // are told too.
        from = start_;
    }
    const double dx = point_.x - from.x;
    const double dy = point_.y - from.y;
    // A move of 40 units is walked in 3 steps of about 13, none longer than step.
    const double steps = std::ceil(std::hypot(dx, dy) / step);
    for (double at = 1; at <= steps; ++at) {
        const auto under = face_.at(from.x + dx * at / steps, from.y + dy * at / steps).object;
        if (!dragging_ && under == held_.object) {
            continue;
        }
        world_.pointer.hovered = under;
        if (!std::exchange(dragging_, true)) {
            button->drag(button->onDragStart);
        }
        button->drag(button->onDrag);
    }
}

// A tile that was dragged away returns.
void Finger::cancel() {
    // Must come before lift(), so that the game hears of the release with the pointer back at its
    // first height.
    world_.pointer.y = (start_.y + canvasHeight / 2) * face_.view().scale;
    lift(false);
}

void Finger::lift(bool clicks) {
    const World::Scope scope(world_);
    world_.pointer.held = 0;
    const auto button = held_.button();
    // Emptied before the callbacks run, so the press is over for whatever they cause.
    const auto held = std::exchange(held_, {});
    if (held.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(held.slot, false);
        }
        if (clicks && near()) {
            MahjongClickEventManager::getInstance().tap(held.slot);
        }
        clicked_ = start_;
        clickTime_ = world_.scheduler.now();
        return;
    }
    if (button) {
        button->press(false);
    }
    if (std::exchange(dragging_, false)) {
        if (button && clicks) {
            button->drag(button->onDragEnd);
        }
        world_.pointer.hovered = {};
        return;
    }
    // A finger that trembled a little counts where it came down, even if it has slipped over the
    // widget's edge.
    const auto& place = near() ? start_ : point_;
    if (!clicks || !held.counts() || !(face_.at(place.x, place.y).object == held.object)) {
        return;
    }
    clicked_ = start_;
    clickTime_ = world_.scheduler.now();
    if (const auto toggle = held.object->get<Toggle>()) {
        toggle->click();
    }
    if (button) {
        button->click();
    }
}

}  // namespace tables
