#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "Engine/World.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// Loads the scene of a kind's table, replay or room panel and starts its controller; one scene stands at a
// time.
class ScriptSceneManager {
  public:
    static ScriptSceneManager& getInstance() { return World::current().single<ScriptSceneManager>(); }

    // Each gives false, and changes nothing, for a kind that no game registered.
    bool LoadTable(int kind);
    // Nor does it start without a record in GlobalDataManager.
    bool LoadReplay(int kind);
    bool LoadRoomPanel(int kind);
    // Leaves the table for a scene of the lobby; after a replay, the session is where it was before.
    void LoadScene(const std::string& name);

    const std::string& sceneName() const { return sceneName_; }
    // The panel of the standing scene, or none in the lobby.
    ScriptPanel* panel() const { return panel_.get(); }
    // Creates the scene's screens on its panel; the controller's entry asks for it.
    void createScreens();

  private:
    bool load(const std::map<int, GameEntry>& entries, int kind, const std::string& name);
    void unload();

    std::string sceneName_ = "MainMenu";
    GameEntry entry_;
    std::unique_ptr<ScriptPanel> panel_;
    std::uint64_t leaving_ = 0;
    std::optional<Session> beforeReplay_;
};

}  // namespace tables
