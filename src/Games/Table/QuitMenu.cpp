/*
 * Builds the quit menu and wires it to the session. buildQuitMenu must run first, as bindQuitMenu
 * looks the objects up by the names given there. The menu starts hidden, and its button toggles
 * it.
 */
#include "Games/Table/QuitMenu.h"

#include <algorithm>
#include <utility>

#include "Games/Table/SceneParts.h"
#include "Games/Table/UITable.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

void buildQuitMenu(SceneObject& panel, Vector3 button) {
    constexpr double rightmost = 632;
    addButton(panel, "TopLeft/Menu", button, "菜单", 90, 48);
    // Keeps the menu off the right edge: the default button at x 662 gets its menu at 632.
    const Vector3 below{std::min(button.x, rightmost), button.y - 150, 0};
    auto& menu = hidden(addSprite(panel, "QuitMenu", below, "panel", 150, 236));
    double y = 81;
    for (const auto& [name, caption] :
         {std::pair{"LevelRoom", "离开"}, {"Stand", "站起"}, {"Setting", "设置"}, {"DisRoom", "解散"}}) {
        addButton(menu, name, {0, y, 0}, caption, 120, 46);
        y -= 54;
    }
}

void bindQuitMenu(UITable& screen) {
    const auto menu = screen.scriptPanel.need("QuitMenu");
    ScriptHelper::AddClick(screen.scriptPanel.need("TopLeft/Menu"), [menu] {
        // Asked anew at each press, since the answer depends on the session's current state.
        menu->find("DisRoom")->SetActive(GlobalDataManager::getInstance().leavesTogether());
        menu->SetActive(!menu->activeSelf());
    });
    const auto bind = [&menu](const char* button, void (*action)(GameSocketBase & session)) {
        // The menu and action are captured by value because the click comes long after bind has
        // returned.
        ScriptHelper::AddClick(menu->find(button), [menu, action] {
            menu->SetActive(false);
            action(GameSocketBase::getInstance());
        });
    };
    bind("LevelRoom", [](GameSocketBase& session) {
        // Goes back to the main menu only if showLeaveRoom() says so.
        if (session.showLeaveRoom()) {
            session.backToMainMenu();
        }
    });
    bind("DisRoom", [](GameSocketBase& session) { session.quitRoom(); });
    bind("Stand", [](GameSocketBase& session) { session.showStand(); });
    ScriptHelper::AddClick(menu->find("Setting"), [&screen] { screen.OnShowSetting(); });
}

}  // namespace tables
