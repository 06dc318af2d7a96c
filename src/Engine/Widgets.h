#pragma once

#include <functional>
#include <string>

#include "Engine/Scene.h"

namespace tables {

// The engine's own components. They hold what is shown; a window draws it, a test reads it.

class Widget : public Component {
  public:
    double width = 0;
    double height = 0;
    int depth = 0;
};

class Label : public Widget {
  public:
    explicit Label(std::string shown = "", double size = 24) : text(std::move(shown)), fontSize(size) {}
    std::string_view typeName() const override { return "Label"; }
    std::string text;
    double fontSize;
};

// What covers the screen reaches its edges on screens of any shape.
constexpr double coverWidth = 2000;
constexpr double coverHeight = 1300;

// A picture by name. Without a size of its own it takes the picture's.
class Sprite : public Widget {
  public:
    explicit Sprite(std::string picture = "", double w = 0, double h = 0) : spriteName(std::move(picture)) {
        width = w;
        height = h;
    }
    std::string_view typeName() const override { return "Sprite"; }
    std::string spriteName;
    double fillAmount = 1;
};

// Takes clicks, presses and drags while its object is shown. A drag belongs to the widget that it began on;
// one that leaves its place is no click.
class Button : public Widget {
  public:
    explicit Button(double w = 0, double h = 0) {
        width = w;
        height = h;
    }
    std::string_view typeName() const override { return "Button"; }

    bool enabled = true;
    double settles = 0;  // seconds until a click counts, where that passes an offer or spends something
    std::function<void()> onClick;
    std::function<void(bool pressed)> onPress;
    std::function<void()> onDragStart;
    std::function<void()> onDrag;
    std::function<void()> onDragEnd;

    void click();
    // Who has pressed it lets go, whatever has become of it.
    void press(bool pressed);
    // Takes nothing for so many seconds.
    void rest(double seconds);
    // One of the three above.
    void drag(const std::function<void()>& step);

  private:
    bool pressed_ = false;
};

// A finger's touch of a tile, a card, a button or a tip, from when it comes down. Whether it counts is
// decided here alone, whoever tells of the finger.
//
// The player means what he saw. So a touch counts at once, except
// - where what it means has changed since the finger came down,
// - where something else lay there a moment ago,
// - where it would pass an offer, or spend something, that he can hardly have seen yet.
// What his own click has brought he expects: then only the first matters. Who names what is touched, as a
// text file does, can't mean what lay there before.
struct Touch {
    static constexpr double moment = 0.4;  // seconds: longer than between the taps of a double tap
    static constexpr double glance = 0.2;  // nobody answers sooner what he sees

    Touch() = default;
    explicit Touch(const Ref<SceneObject>& touched, int tile = 0);  // begins now

    Ref<SceneObject> object;
    int slot = 0;      // of the own hand's tile
    double since = 0;  // when the object began to ask what it asks
    double time = -1;
    bool replaced = false;  // something else lay there a moment ago
    bool brought = false;   // the player's own click has changed what lies there

    Ref<Button> button() const;
    bool lasts() const;   // it still means the same
    bool covers() const;  // it does nothing but keep touches from what lies below
    bool counts(double settles) const;
    bool counts() const;  // as a click
};

// A switch that a click turns; of the toggles of one group, counted from 1, exactly the last one clicked is
// on.
class Toggle : public Widget {
  public:
    explicit Toggle(bool on = false, int toggleGroup = 0) : value(on), group(toggleGroup) {}
    std::string_view typeName() const override { return "Toggle"; }
    bool value;
    int group;

    void click();
};

// Lays out its object's shown children in rows from the top left.
class Grid : public Component {
  public:
    Grid(double w, double h, int perRow = 1) : cellWidth(w), cellHeight(h), columns(perRow) {}
    std::string_view typeName() const override { return "Grid"; }
    double cellWidth;
    double cellHeight;
    int columns;

    void Reposition();
};

// Plays named clips. What a clip looks like is the window's affair; how long it runs counts here.
class Animation : public Component {
  public:
    explicit Animation(double seconds = 1) : length(seconds) {}
    std::string_view typeName() const override { return "Animation"; }
    double length;

    void Play(std::string clip);
    void Rewind() { started_ = -length; }
    void Stop() { Rewind(); }
    // The clip that runs now and the seconds it has run, or an empty name.
    const std::string& playing() const;
    double time() const;

  private:
    std::string clip_;
    double started_ = -1e9;
};

class ParticleSystem : public Animation {
  public:
    std::string_view typeName() const override { return "ParticleSystem"; }
};

// Pulses its widget's colour.
class TweenColor : public Component {
  public:
    std::string_view typeName() const override { return "TweenColor"; }
    bool enabled = false;
    double started = 0;

    void ResetToBeginning();
};

// Hides its object some seconds after it was last shown.
class HideAfter : public Component {
  public:
    explicit HideAfter(double wait) : seconds(wait) {}
    ~HideAfter() override;
    std::string_view typeName() const override { return "HideAfter"; }
    double seconds;

    void Show();

  private:
    std::uint64_t timer_ = 0;
};

}  // namespace tables
