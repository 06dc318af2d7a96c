#pragma once

#include <map>
#include <string>

#include "Games/DDZ/Records.h"
#include "Games/Table/ResultScreen.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables::DDZ {

// The settlement of a round: every player's multiple and score, and the way on.
class UIJQDDZSettlement : public UISettlement {
  public:
    static UIJQDDZSettlement* getInstance() {
        return static_cast<UIJQDDZSettlement*>(UISettlement::getInstance());
    }

    static void buildScene(SceneObject& panel);

    explicit UIJQDDZSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it; the users are by chair.
    void Init(const DDZGameEndData& gameEndData, const std::map<int, User>& users);
    // Offers the allowance after a heavy loss in a gold room.
    void Open() override;

  private:
    void showTitle(const std::string& shown);
    void showButtons();

    bool isLose = false;  // heavily
};

}  // namespace tables::DDZ
