#pragma once

#include <map>
#include <string>

#include "Engine/World.h"
#include "Games/DDZ/Records.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The settlement of a round: every player's multiple and score, and the way on.
class UIJQDDZSettlement {
  public:
    static UIJQDDZSettlement* getInstance() { return World::current().find<UIJQDDZSettlement>(); }

    static void buildScene(SceneObject& panel);

    explicit UIJQDDZSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it; the users are by chair.
    void Init(const DDZGameEndData& gameEndData, const std::map<int, User>& users, bool isRecord);
    // Offers the allowance after a heavy loss in a gold room.
    void Open();
    void Close();
    bool IsOpen() const { return root_->activeSelf(); }

    void OnClickNext();
    void OnClickChangeTable();
    void OnClickQuitRoom();

  private:
    Ref<SceneObject> need(const std::string& path) const { return ScriptPanel(*root_).need(path); }
    void showTitle(const std::string& shown);
    void showButtons();

    Ref<SceneObject> root_;
    bool isRecord = false;
    bool isLose = false;  // heavily
};

}  // namespace tables
