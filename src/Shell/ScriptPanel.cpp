#include "Shell/ScriptPanel.h"

namespace tables {

Ref<Component> ScriptPanel::getComponent(std::string_view pathAndType) const {
    const auto colon = pathAndType.rfind(':');
    if (colon == pathAndType.npos) {
        return {};
    }
    const auto object = getItem(pathAndType.substr(0, colon));
    return object ? object->get(pathAndType.substr(colon + 1)) : Ref<Component>();
}

Ref<SceneObject> ScriptPanel::need(std::string_view path) const {
    if (const auto found = getItem(path)) {
        return found;
    }
    missing(path);
}

void ScriptPanel::missing(std::string_view path) const {
    throw SceneError("the scene lacks \"" + std::string(path) + "\", or a component of it");
}

}  // namespace tables
