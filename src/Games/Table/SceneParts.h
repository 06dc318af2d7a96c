#pragma once

#include <string>

#include "Engine/World.h"

namespace tables {

// The common parts of scenes. A path adds the objects on its way; the position is the last one's.
SceneObject& addLabel(SceneObject& parent, const std::string& path, Vector3 position,
                      const std::string& text = "", double size = 24);
SceneObject& addSprite(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& picture, double width = 0, double height = 0);
SceneObject& addButton(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& caption, double width = 150, double height = 56);
SceneObject& addToggle(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& caption, bool on, int group = 0);
// Shades the own hand: all from this height down, on screens of any shape.
SceneObject& addHandCover(SceneObject& panel, const std::string& path, double top);
SceneObject& hidden(SceneObject& object);

// A scene's component that the table can't do without.
template <class T>
Ref<T> needInScene(const std::string& path) {
    const auto object = World::current().scene.find(path);
    const auto component = object ? object->get<T>() : Ref<T>();
    if (!component) {
        throw SceneError("the scene lacks " + path);
    }
    return component;
}

}  // namespace tables
