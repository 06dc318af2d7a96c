/*
 * Builds the frame and its close button on a panel and hides that panel, which is the frame's
 * parent; closing therefore hides all that lies on it.
 */
#include "Games/GoldRoom/addPopup.h"

#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/Widgets/Panels.h"

namespace tables {

SceneObject& addPopup(SceneObject& parent, const std::string& frame, double width, double height) {
    auto& shown = addSprite(parent, frame, {0, openPanelsEnd + height / 2, 0}, "panel", width, height);
    auto& close = addButton(shown, "Close", {width / 2 - 40, height / 2 - 40, 0}, "×", 50, 50);
    ScriptHelper::AddClick(close.ref(), [popup = hidden(*shown.parent()).ref()] { popup->SetActive(false); });
    return shown;
}

}  // namespace tables
