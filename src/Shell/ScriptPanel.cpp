/*
 * Handles widgets that a screen can't do without: need either returns a filled reference or throws
 * a SceneError that names the path.
 */
#include "Shell/ScriptPanel.h"

namespace tables {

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
