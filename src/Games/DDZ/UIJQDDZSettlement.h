#pragma once

#include <map>

#include "Engine/Slots.h"
#include "Engine/World.h"
#include "Games/DDZ/Records.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

// The settlement of a round: every player's multiple and score, and the way on.
class UIJQDDZSettlement {
  public:
    static UIJQDDZSettlement* getInstance() { return World::current().find<UIJQDDZSettlement>(); }

    static void buildScene(SceneObject& panel);

    explicit UIJQDDZSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it; the users are by chair.
    void Init(const GameEndData& gameEndData, const std::map<int, User>& users, bool isRecord);
    // Offers the allowance after a heavy loss in a gold room.
    void Open();
    void Close();
    bool IsOpen() const { return root_->activeSelf(); }

    void OnClickNext();
    void OnClickChangeTable();
    void OnClickQuitRoom();

  private:
    Ref<SceneObject> root_;
    bool isRecord = false;
    bool isLose = false;  // heavily
};
