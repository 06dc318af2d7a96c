/*
 * Puts notices on top of the scene: tips that wait for an answer, a waiting cover and a passing
 * toast. One tip is seen at a time; the queue lives in the Tips component on that tip's own
 * object, with the visible tip at its front. Destroying the object therefore takes the queue
 * along, so answer() and Withdraw bring the tips out first. New tips go through add(), which joins
 * a standing queue or calls show() to build the object.
 */
#include "Shell/UITipManager.h"

#include <algorithm>
#include <deque>
#include <vector>

#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Shell/Widgets/Panels.h"
#include "Shell/shownText.h"

namespace tables {

namespace {

constexpr auto tipName = "UITip";

// Counts up for the whole World. It is raised before use, so the first tip gets 1 and 0 is no
// tip's number.
struct TipNumber {
    std::uint64_t last = 0;
};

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
    notice.addComponent<Sprite>("shade", coverWidth, coverHeight);
    notice.addComponent<Button>(coverWidth, coverHeight);
}

struct Tip {
    struct Button {
        std::string name;
        std::string caption;
        UITipManager::Answer answer;
    };
    std::string text;
    std::vector<Button> buttons;
    double settles = 0;
    std::uint64_t number = 0;
};

// The tip that stands, and those behind it.
class Tips : public Component {
  public:
    explicit Tips(std::deque<Tip> all) : tips(std::move(all)) {}
    std::string_view typeName() const override { return "Tips"; }

    std::deque<Tip> tips;
};

Ref<Tips> standing() {
    const auto tip = World::current().scene.find(tipName);
    return tip ? tip->get<Tips>() : Ref<Tips>();
}

// Declared ahead because the calls form a ring: add() shows, a shown button answers, and answer()
// adds again.
void show(std::deque<Tip> tips);

std::uint64_t add(Tip tip) {
    if (const auto stands = standing()) {
        auto& tips = stands->tips;
        // A text that already stands or waits isn't queued twice. The caller gets the older tip's
        // number, and the buttons and answers of the new one are dropped.
        const auto same = std::ranges::find(tips, tip.text, &Tip::text);
        if (same != tips.end()) {
            return same->number;
        }
        tips.push_back(std::move(tip));
        return tips.back().number;
    }
    // Read before the tip is moved away.
    const auto number = tip.number;
    show({std::move(tip)});
    return number;
}

// The tip is gone before its answer runs. What that asks comes before the tips that have waited.
void answer(std::size_t button) {
    const auto stands = standing();
    // A copy, since destroying the object ends the component's own queue. If the touch doesn't
    // count, the queue is still as it was.
    auto tips = stands->tips;
    if (!Touch(stands->object().ref()).counts(tips.front().settles)) {
        return;
    }
    // Copied out, because pop_front destroys the tip that holds it.
    const auto chosen = tips.front().buttons[button].answer;
    tips.pop_front();
    stands->object().destroy();
    if (chosen) {
        chosen();
    }
    // With B and C waiting behind A, an answer to A that asks D leads to D, B, C. If it asks
    // nothing, B is shown and C queues behind it. A waiting tip with the same text as D is dropped
    // by add().
    for (auto& tip : tips) {
        add(std::move(tip));
    }
}

void show(std::deque<Tip> tips) {
    // Refers into tips, so tips may be handed to the component only after the last use of first.
    const Tip& first = tips.front();
    say("tip", first.text);
    auto& object = layer(tipName);
    cover(object);
    object.add("Panel").addComponent<Sprite>("panel", 700, 320);
    auto& text = object.add("Text", {0, 50, 0}).addComponent<Label>(first.text, 28);
    text.width = 640;
    text.height = 190;
    // A single button stands in the middle, two stand at -140 and 140.
    const double left = first.buttons.size() > 1 ? -140 : 0;
    for (std::size_t i = 0; i < first.buttons.size(); ++i) {
        // The button keeps just its index; answer() looks that up in the front tip, so the order
        // here must be that of buttons.
        addPanelButton(object, first.buttons[i].name, {left + 280 * static_cast<double>(i), -90, 0},
                       first.buttons[i].caption, [i] { answer(i); });
    }
    object.addComponent<Tips>(std::move(tips));
}

std::uint64_t addTip(const std::string& text, std::vector<Tip::Button> buttons, double settles = 0) {
    constexpr int longest = 200;
    return add({shownText(text, longest, true), std::move(buttons), settles,
                ++World::current().single<TipNumber>().last});
}

}  // namespace

std::uint64_t UITipManager::ShowTip(const std::string& text, const std::string& okText,
                                    const std::string& cancelText, Answer onOk, Answer onCancel) {
    return addTip(text, {{"OK", okText, std::move(onOk)}, {"Cancel", cancelText, std::move(onCancel)}});
}

std::uint64_t UITipManager::ShowConfirmTip(const std::string& text, const std::string& okText, Answer onOk) {
    return addTip(text, {{"OK", okText, std::move(onOk)}});
}

std::uint64_t UITipManager::AskToSpend(const std::string& text, const std::string& okText,
                                       const std::string& cancelText, Answer onOk, Answer onCancel) {
    return addTip(text, {{"OK", okText, std::move(onOk)}, {"Cancel", cancelText, std::move(onCancel)}},
                  Touch::moment);
}

void UITipManager::Withdraw(std::uint64_t number) {
    const auto stands = standing();
    if (!stands) {
        return;
    }
    auto& tips = stands->tips;
    // A waiting tip leaves the queue unseen, and an unknown number changes nothing. No answer runs
    // for a withdrawn tip.
    if (tips.front().number != number) {
        std::erase_if(tips, [number](const Tip& tip) { return tip.number == number; });
        return;
    }
    // Moved out before the object and its component are destroyed; the next tip then gets an
    // object of its own.
    auto waiting = std::move(tips);
    waiting.pop_front();
    stands->object().destroy();
    if (!waiting.empty()) {
        show(std::move(waiting));
    }
}

bool UITipManager::Stands(std::uint64_t number) {
    const auto stands = standing();
    // Looks through the whole queue, so a tip that still waits counts as well.
    return stands && std::ranges::count(stands->tips, number, &Tip::number);
}

void UIWaiting::Show() {
    auto& waiting = layer("UIWaiting");
    cover(waiting);
    waiting.add("Panel").addComponent<Sprite>("panel", 320, 110);
    waiting.add("Text").addComponent<Label>(text, 28);
    // Sets a limit to the waiting, should no Close come.
    waiting.addComponent<HideAfter>(longest).Show();
}

void UIWaiting::Close() {
    if (const auto waiting = World::current().scene.find("UIWaiting")) {
        waiting->destroy();
    }
}

void UIToast::Show(const std::string& notice) {
    constexpr double seconds = 2;
    constexpr int longest = 80;
    const auto text = shownText(notice, longest);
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
