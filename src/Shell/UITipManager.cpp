#include "Shell/UITipManager.h"

#include <algorithm>

#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Shell/Widgets/Panels.h"

namespace tables {

namespace {

// On top of all that stands in the scene, in place of an older notice of its kind.
SceneObject& layer(const std::string& name) {
    auto& scene = World::current().scene;
    if (const auto older = scene.find(name)) {
        older->destroy();
    }
    return scene.add(name);
}

void say(const std::string& what, const std::string& text) {
    World::current().output.say(what, "\"" + text + "\"");
}

// Catches every touch beside what stands on it.
void cover(SceneObject& notice) {
    notice.addComponent<Sprite>("shade", 1422, 800);
    notice.addComponent<Button>(1422, 800);
}

// The notice is gone before its answer runs, which may bring the next one.
void addAnswer(SceneObject& tip, const std::string& name, double x, const std::string& caption,
               UITipManager::Answer answer) {
    addPanelButton(tip, name, {x, -90, 0}, caption, [shown = tip.ref(), answer = std::move(answer)] {
        shown->destroy();
        if (answer) {
            answer();
        }
    });
}

SceneObject& addTip(const std::string& text) {
    say("tip", text);
    auto& tip = layer("UITip");
    cover(tip);
    tip.add("Panel").addComponent<Sprite>("panel", 700, 320);
    tip.add("Text", {0, 50, 0}).addComponent<Label>(text, 28);
    return tip;
}

}  // namespace

void UITipManager::ShowTip(const std::string& text, const std::string& okText, const std::string& cancelText,
                           Answer onOk, Answer onCancel) {
    auto& tip = addTip(text);
    addAnswer(tip, "OK", -140, okText, std::move(onOk));
    addAnswer(tip, "Cancel", 140, cancelText, std::move(onCancel));
}

void UITipManager::ShowConfirmTip(const std::string& text, const std::string& okText, Answer onOk) {
    addAnswer(addTip(text), "OK", 0, okText, std::move(onOk));
}

void UIWaiting::Show() {
    constexpr double longest = 15;
    auto& waiting = layer("UIWaiting");
    cover(waiting);
    waiting.add("Panel").addComponent<Sprite>("panel", 320, 110);
    waiting.add("Text").addComponent<Label>("请稍候…", 28);
    waiting.addComponent<HideAfter>(longest).Show();
}

void UIWaiting::Close() {
    if (const auto waiting = World::current().scene.find("UIWaiting")) {
        waiting->destroy();
    }
}

void UIToast::Show(const std::string& text) {
    constexpr double seconds = 2;
    say("toast", text);
    auto& toast = layer("UIToast");
    toast.localPosition = {0, 120, 0};
    // Most characters take three bytes.
    const double width = std::clamp(text.size() / 3 * 26.0 + 60, 600.0, 1100.0);
    toast.addComponent<Sprite>("toast", width, 64);
    toast.add("Text").addComponent<Label>(text, 26).width = width - 60;
    toast.addComponent<HideAfter>(seconds).Show();
}

}  // namespace tables
