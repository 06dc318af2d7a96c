#include "App/Face/Finger.h"

#include <cmath>
#include <utility>

#include "Shell/MahjongClickEventManager.h"

namespace tables {

constexpr double steady = 20;  // a tap moves no farther
constexpr double apart = 100;  // nor do the taps of a double tap

static double distance(const Vector3& from, const Vector3& to) {
    return std::hypot(to.x - from.x, to.y - from.y);
}

static MahjongInput* game() {
    return MahjongClickEventManager::getInstance().currentGame;
}

void Finger::down(double x, double y) {
    const World::Scope scope(world_);
    move(x, y);
    world_.pointer.held = 1;
    start_ = point_;
    pressed_ = face_.seenAt(point_.x, point_.y, distance(clicked_, point_) > apart ? clickTime_ : -1);
    if (!pressed_.lasts()) {
        pressed_ = {};  // the picture is older than what has become of it
    }
    if (pressed_.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(pressed_.slot, true);
        }
    } else if (const auto button = pressedButton()) {
        button->press(true);
    }
}

bool Finger::near() const {
    return distance(start_, point_) < steady;
}

Ref<Button> Finger::pressedButton() const {
    return pressed_.object ? pressed_.object->get<Button>() : Ref<Button>();
}

// The game takes the whole canvas for the screen.
void Finger::move(double x, double y) {
    constexpr double canvasHeight = 800;
    const auto& view = face_.view();
    auto& pointer = world_.pointer;
    const auto before = point_;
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
    const auto button = pressedButton();
    if (pressed_.slot != 0 || !button || !button->onDragStart) {
        return;
    }
    const World::Scope scope(world_);
    if (!dragging_) {
        if (near() || !pressed_.lasts()) {
            return;
        }
        from = start_;
    }
    const double dx = point_.x - from.x;
    const double dy = point_.y - from.y;
    const double steps = std::ceil(std::hypot(dx, dy) / step);
    for (double at = 1; at <= steps; ++at) {
        const auto under = face_.at(from.x + dx * at / steps, from.y + dy * at / steps).object;
        if (!dragging_ && under == pressed_.object) {
            continue;
        }
        world_.pointer.hovered = under;
        if (!std::exchange(dragging_, true)) {
            button->drag(button->onDragStart);
        }
        button->drag(button->onDrag);
    }
}

void Finger::up() {
    const World::Scope scope(world_);
    world_.pointer.held = 0;
    const auto button = pressedButton();
    const auto pressed = std::exchange(pressed_, {});
    if (pressed.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(pressed.slot, false);
        }
        if (near()) {
            MahjongClickEventManager::getInstance().tap(pressed.slot);
        }
        return;
    }
    if (button) {
        button->press(false);
    }
    if (std::exchange(dragging_, false)) {
        if (button) {
            button->drag(button->onDragEnd);
        }
        world_.pointer.hovered = {};
        return;
    }
    const auto& place = near() ? start_ : point_;
    if (!pressed.lasts() || !(face_.at(place.x, place.y).object == pressed.object)) {
        return;
    }
    clicked_ = start_;
    clickTime_ = world_.scheduler.now();
    if (const auto toggle = pressed.object->get<Toggle>()) {
        toggle->click();
    }
    if (button) {
        button->click();
    }
}

}  // namespace tables
