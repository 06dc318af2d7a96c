#include "Shell/UIGameMsg.h"

#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Shell/shownText.h"

namespace tables {

static constexpr auto strip = "UIGameMsg";

void UIGameMsg::Show(const std::string& notice, double height) {
    constexpr double closing = 1;
    constexpr int longest = 80;
    const auto text = shownText(notice, longest);
    auto& world = World::current();
    world.output.say("broadcast", "\"" + text + "\"");
    CloseTween();
    auto& shown = world.scene.add(strip, {0, height, 0});
    shown.addComponent<Sprite>("toast", 800, 40);
    shown.addComponent<HideAfter>(closing);
    shown.add("Text").addComponent<Label>(text, 22).width = 780;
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
