/*
 * Keeps at most one notice strip in the scene and finds it again by its object's name. Show
 * attaches the HideAfter, and ShowTween is what sets it going.
 */
#include "Shell/UIGameMsg.h"

#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Shell/shownText.h"

namespace tables {

static constexpr auto strip = "UIGameMsg";

void UIGameMsg::Show(const std::string& notice) {
    constexpr double closing = 1;
    constexpr int longest = 80;
    const auto text = shownText(notice, longest);
    auto& world = World::current();
    world.output.say("broadcast", "\"" + text + "\"");
    // The older strip must go first, because the other two methods look it up by name and expect
    // one.
    CloseTween();
    auto& shown = world.scene.add(strip, {0, 280, 0});
    shown.addComponent<Sprite>("toast", 500, 60);
    shown.addComponent<HideAfter>(closing);
    auto& label = shown.add("Text").addComponent<Label>(text, 22);
    label.width = 480;
    label.height = 56;
}

void UIGameMsg::ShowTween() {
    if (const auto shown = World::current().scene.find(strip)) {
        shown->get<HideAfter>()->Show();
    }
}

void UIGameMsg::CloseTween() {
    if (const auto shown = World::current().scene.find(strip)) {
        shown->destroy();
    }
}

}  // namespace tables
