#include "App/Face/Finger.h"

#include <cmath>
#include <utility>

#include "Shell/MahjongClickEventManager.h"

namespace tables {

constexpr double steady = 20;   // a tap moves no farther
constexpr double quick = 0.35;  // seconds between the taps of a double tap

static MahjongInput* game() {
    return MahjongClickEventManager::getInstance().currentGame;
}

void Finger::down(double x, double y) {
    const World::Scope scope(world_);
    move(x, y);
    world_.pointer.held = 1;
    const bool again = world_.scheduler.now() - lifted_ < quick && near(start_);
    start_ = point_;
    pressed_ = face_.at(point_.x, point_.y);
    if (!again) {
        first_ = pressed_;
    } else if (!(pressed_.object == first_.object) || pressed_.slot != first_.slot) {
        pressed_ = {};  // it came under the finger meanwhile
    }
    if (pressed_.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(pressed_.slot, true);
        }
    } else if (const auto button = pressedButton()) {
        button->press(true);
    }
}

bool Finger::near(const Vector3& place) const {
    return std::hypot(point_.x - place.x, point_.y - place.y) < steady;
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

// A press that leaves its widget becomes a drag, which misses nothing on its way however fast it goes.
void Finger::drag(const Vector3& from) {
    constexpr double step = 15;
    const auto button = pressedButton();
    if (pressed_.slot != 0 || !button || !button->onDragStart) {
        return;
    }
    const World::Scope scope(world_);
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
    lifted_ = world_.scheduler.now();
    const auto button = pressedButton();
    const auto pressed = std::exchange(pressed_, {});
    if (pressed.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(pressed.slot, false);
        }
        if (near(start_)) {
            tap(pressed.slot);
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
    // The release may have taken the widget away.
    if (!pressed.object || !(face_.at(point_.x, point_.y).object == pressed.object)) {
        return;
    }
    if (const auto toggle = pressed.object->get<Toggle>()) {
        toggle->click();
    }
    if (button) {
        button->click();
    }
}

// The second of two quick taps is a tap, too.
void Finger::tap(int slot) {
    const double now = world_.scheduler.now();
    const bool twice = slot == tapped_ && now - tapTime_ < quick;
    tapped_ = twice ? 0 : slot;
    tapTime_ = now;
    if (game()) {
        game()->OnMahjongClick(slot);
    }
    if (twice && game()) {
        game()->OnMahjongDoubleClick(slot);
    }
}

}  // namespace tables
