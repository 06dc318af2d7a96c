#include "App/Face/Finger.h"

#include <cmath>
#include <utility>

#include "Engine/Widgets.h"
#include "Shell/MahjongClickEventManager.h"

static MahjongInput* game() {
    return MahjongClickEventManager::getInstance().currentGame;
}

void Finger::down(double x, double y) {
    const World::Scope scope(world_);
    move(x, y);
    world_.pointer.held = 1;
    start_ = point_;
    pressed_ = face_.at(point_.x, point_.y);
    if (pressed_.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(pressed_.slot, true);
        }
    } else if (const auto button = pressed_.object ? pressed_.object->get<Button>() : Ref<Button>()) {
        button->press(true);
    }
}

// The game takes the whole canvas for the screen.
void Finger::move(double x, double y) {
    constexpr double canvasHeight = 800;
    const auto& view = face_.view();
    auto& pointer = world_.pointer;
    point_ = {(x - view.middleX) / view.scale, (view.middleY - y) / view.scale, 0};
    pointer.screenWidth = 2 * view.middleX;
    pointer.screenHeight = canvasHeight * view.scale;
    pointer.x = x;
    pointer.y = (point_.y + canvasHeight / 2) * view.scale;
}

void Finger::up() {
    constexpr double steady = 20;  // a tap moves no farther
    const World::Scope scope(world_);
    world_.pointer.held = 0;
    const auto pressed = std::exchange(pressed_, {});
    if (pressed.slot != 0) {
        if (game()) {
            game()->OnMahjongPress(pressed.slot, false);
        }
        if (std::hypot(point_.x - start_.x, point_.y - start_.y) < steady) {
            tap(pressed.slot);
        }
        return;
    }
    if (const auto button = pressed.object ? pressed.object->get<Button>() : Ref<Button>()) {
        button->press(false);
    }
    // The release may have taken the widget away.
    if (!pressed.object || !(face_.at(point_.x, point_.y).object == pressed.object)) {
        return;
    }
    if (const auto toggle = pressed.object->get<Toggle>()) {
        toggle->click();
    }
    if (const auto button = pressed.object->get<Button>()) {
        button->click();
    }
}

// The second of two quick taps is a tap, too.
void Finger::tap(int slot) {
    constexpr double quick = 0.35;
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
