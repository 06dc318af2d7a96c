#pragma once

#include <string>
#include <utility>

#include "Engine/World.h"
#include "Games/Table/RoomFinishData.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// What covers the table once a round or the room has ended. The table opens it, whatever the game shows
// there.
class ResultScreen {
  public:
    explicit ResultScreen(Ref<SceneObject> root) : root_(std::move(root)) {}
    ResultScreen(const ResultScreen&) = delete;
    ResultScreen& operator=(const ResultScreen&) = delete;
    virtual ~ResultScreen() = default;

    virtual void Open() { root_->SetActive(true); }
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }

  protected:
    Ref<SceneObject> need(const std::string& path) const { return ScriptPanel(*root_).need(path); }

    const Ref<SceneObject> root_;
};

// The settlement of a round, with its ways on: the next round, another table, or out.
class UISettlement : public ResultScreen {
  public:
    static UISettlement* getInstance() { return World::current().find<UISettlement>(); }
    static constexpr auto sceneObject = "UI_Settlement";

    explicit UISettlement(const ScriptPanel& panel) : ResultScreen(panel.need(sceneObject)) {}

    void OnClickNext();
    void OnClickChangeTable();
    void OnClickQuitRoom();
};

// The final summary of a room.
class UIOver : public ResultScreen {
  public:
    static UIOver* getInstance() { return World::current().find<UIOver>(); }
    static constexpr auto sceneObject = "UI_Over";

    explicit UIOver(const ScriptPanel& panel) : ResultScreen(panel.need(sceneObject)) {}

    // Fills the screen without opening it.
    virtual void InitEnd(const RoomFinishData& roomFinishData) = 0;
    // Out of the room.
    void OnClickNext();
};

}  // namespace tables
