/*
 * Builds scene objects after one pattern: add an object at a path below the parent, give it its
 * component and return it, so that calls can be nested. Buttons and toggles are put together from
 * the sprite and label builders, as children of the new object.
 */
#include "Games/Table/SceneParts.h"

#include "Engine/Widgets.h"

namespace tables {

SceneObject& addLabel(SceneObject& parent, const std::string& path, Vector3 position, const std::string& text,
                      double size) {
    auto& object = parent.add(path, position);
    object.addComponent<Label>(text, size);
    return object;
}

SceneObject& addSprite(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& picture, double width, double height) {
    auto& object = parent.add(path, position);
    object.addComponent<Sprite>(picture, width, height);
    return object;
}

SceneObject& addButton(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& caption, double width, double height) {
    auto& object = parent.add(path, position);
    object.addComponent<Button>(width, height);
    addSprite(object, "Background", {}, "button", width, height);
    // An empty caption leaves the button without a Text child.
    if (!caption.empty()) {
        addLabel(object, "Text", {}, caption);
    }
    return object;
}

SceneObject& addToggle(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& caption, bool on, int group) {
    auto& object = parent.add(path, position);
    object.addComponent<Toggle>(on, group);
    addLabel(object, "Label", {24, 0, 0}, caption);
    return object;
}

SceneObject& addHandCover(SceneObject& panel, const std::string& path, double top) {
    // The cover ends half its height below the middle. With a coverHeight of 1000 and a top of
    // -100 it is 400 high and centred at -300.
    constexpr double bottom = -coverHeight / 2;
    return addSprite(panel, path, {0, (top + bottom) / 2, 0}, "shade", coverWidth, top - bottom);
}

SceneObject& hidden(SceneObject& object) {
    object.SetActive(false);
    return object;
}

}  // namespace tables
