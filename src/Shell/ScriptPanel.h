#pragma once

#include <string>
#include <string_view>

#include "Engine/Scene.h"

namespace tables {

// The host panel that a table's or the lobby's screens live on, with the lookup of its widgets by path.
class ScriptPanel {
  public:
    explicit ScriptPanel(SceneObject& root) : root_(root) {}

    SceneObject& root() const { return root_; }

    // Missing widgets give an empty reference.
    Ref<SceneObject> getItem(std::string_view path) const { return root_.find(path); }
    template <class T>
    Ref<T> getItem(std::string_view path) const {
        const auto object = getItem(path);
        return object ? object->template get<T>() : Ref<T>();
    }

    // A screen that can't do without the widget is told its path when it is built.
    Ref<SceneObject> need(std::string_view path) const;
    template <class T>
    Ref<T> need(std::string_view path) const {
        if (const auto found = need(path)->template get<T>()) {
            return found;
        }
        return missing(path), Ref<T>();
    }

  private:
    [[noreturn]] void missing(std::string_view path) const;

    SceneObject& root_;
};

}  // namespace tables
