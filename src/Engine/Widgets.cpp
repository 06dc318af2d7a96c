/*
 * Decides what widgets do when touched and as time passes. Handlers run only while a button is
 * enabled and shown, except that a press already taken is also released. All times come from the
 * current World's scheduler, and its delayed calls hold a Ref, so they do nothing once their
 * object is destroyed.
 */
#include "Engine/Widgets.h"

#include "Engine/World.h"

namespace tables {

void Button::click() {
    if (enabled && onClick && object().activeInHierarchy()) {
        // The copy keeps the function alive while it runs, as it may replace onClick or destroy
        // this button.
        const auto handler = onClick;
        handler();
    }
}

void Button::press(bool pressed) {
    // A release needs only an earlier accepted press, so a button disabled or hidden meanwhile
    // still hears it; a release without a press is dropped.
    const bool takes = pressed ? enabled && object().activeInHierarchy() : pressed_;
    pressed_ = pressed && takes;
    if (takes && onPress) {
        const auto handler = onPress;
        handler(pressed);
    }
}

void Button::rest(double seconds) {
    enabled = false;
    World::current().scheduler.after(seconds, [button = object().get<Button>()] {
        if (button) {
            button->enabled = true;
        }
    });
}

void Button::drag(const std::function<void()>& step) {
    if (enabled && step && object().activeInHierarchy()) {
        step();
    }
}

Touch::Touch(const Ref<SceneObject>& touched, int tile)
    : object(touched), slot(tile), since(touched->since()), time(World::current().scheduler.now()) {}

Ref<Button> Touch::button() const {
    return object ? object->get<Button>() : Ref<Button>();
}

bool Touch::lasts() const {
    return object && object->activeInHierarchy() && object->since() == since;
}

bool Touch::covers() const {
    const auto held = button();
    return held && !held->onClick && !held->onPress && !held->onDragStart;
}

bool Touch::counts(double settles) const {
    // With settles 2, a widget renewed at 10 and touched at 11.5 is unseen, as 1.5 < 2; only
    // brought lets that touch count.
    const bool unseen = settles > 0 && time - since < settles;
    return lasts() && (brought || !(replaced || unseen));
}

bool Touch::counts() const {
    const auto held = button();
    return counts(held ? held->settles : 0);
}

void Toggle::click() {
    // Group 0 means no group. Any other group is sought among the parent's children, so such a
    // toggle needs a parent.
    if (group == 0) {
        value = !value;
        return;
    }
    for (const auto& sibling : object().parent()->children()) {
        if (const auto toggle = sibling->get<Toggle>(); toggle && toggle->group == group) {
            toggle->value = false;
        }
    }
    value = true;
}

void Grid::Reposition() {
    int place = 0;
    for (const auto& child : object().children()) {
        if (child->activeSelf()) {
            // With 3 columns the fifth shown child has place 4, thus column 1 and row 1; y falls
            // as rows go down. Hidden children take no cell.
            child->localPosition = {place % columns * cellWidth, -(place / columns) * cellHeight, 0};
            ++place;
        }
    }
}

void Animation::Play(std::string clip) {
    clip_ = std::move(clip);
    started_ = World::current().scheduler.now();
}

const std::string& Animation::playing() const {
    // The result is a reference, so the empty name has to outlive the call.
    static const std::string none;
    return time() < length ? clip_ : none;
}

double Animation::time() const {
    return World::current().scheduler.now() - started_;
}

void TweenColor::ResetToBeginning() {
    started = World::current().scheduler.now();
}

HideAfter::~HideAfter() {
    World::current().scheduler.cancel(timer_);
}

void HideAfter::Show() {
    auto& scheduler = World::current().scheduler;
    // Without this, the timer of an earlier Show would hide the object too soon.
    scheduler.cancel(timer_);
    object().SetActive(true);
    timer_ = scheduler.after(seconds, [shown = object().ref()] { ChangeGameObjectActive(shown, false); });
}

}  // namespace tables
