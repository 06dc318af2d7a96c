/*
 * Swaps the standing scene for that of another kind and takes it down again. load finds the kind's
 * GameEntry, unloads what stands, builds the new scene, wraps its "UI" object in a panel and runs
 * Init, or creates the screens itself where there is no Init. LoadReplay sets the session aside in
 * beforeReplay_; LoadScene puts it back, and LoadTable drops it.
 */
#include "Shell/ScriptSceneManager.h"

#include <utility>

#include "Shell/GameSocketBase.h"
#include "Shell/MahjongClickEventManager.h"

namespace tables {

bool ScriptSceneManager::LoadTable(int kind) {
    if (!load(GlobalDataManager::getInstance().gameLogics(), kind, "Table")) {
        return false;
    }
    // Leaving this table later must not bring back the session from before an earlier replay.
    beforeReplay_.reset();
    return true;
}

bool ScriptSceneManager::LoadReplay(int kind) {
    const auto& data = GlobalDataManager::getInstance();
    if (!data.playRecord || !data.gameLogicRecords().contains(kind)) {
        return false;
    }
    // From one replay straight to the next the first copy is kept, since the session may by then
    // hold a replay's data.
    if (!beforeReplay_) {
        // Only the Session part is copied; the registered games, the account and the record stay
        // out of it.
        beforeReplay_ = data;
    }
    return load(data.gameLogicRecords(), kind, "Replay");
}

bool ScriptSceneManager::LoadRoomPanel(int kind) {
    return load(GlobalDataManager::getInstance().roomPanels(), kind, "RoomPanel");
}

// Whoever asks may belong to the table, so the table goes when the running call is over.
void ScriptSceneManager::LoadScene(const std::string& name) {
    auto& scheduler = World::current().scheduler;
    // A second request before the first has run replaces it, so the last name asked for counts.
    scheduler.cancel(leaving_);
    leaving_ = scheduler.after(0, [this, name] {
        // Runs before the session is put back, so onRelease still finds the replay's data.
        unload();
        sceneName_ = name;
        if (beforeReplay_) {
            static_cast<Session&>(GlobalDataManager::getInstance()) = *std::exchange(beforeReplay_, {});
        }
    });
}

void ScriptSceneManager::createScreens() {
    entry_.createScreens(*panel_);
}

bool ScriptSceneManager::load(const std::map<int, GameEntry>& entries, int kind, const std::string& name) {
    const auto found = entries.find(kind);
    if (found == entries.end()) {
        return false;
    }
    // Has to come before entry_ is replaced, because it releases the old scene through the old
    // entry.
    unload();
    entry_ = found->second;
    sceneName_ = name;
    try {
        auto& scene = World::current().scene;
        entry_.buildScene(scene);
        panel_ = std::make_unique<ScriptPanel>(*ScriptPanel(scene).need("UI"));
        // A room panel has no controller that would ask for its screens.
        if (entry_.Init) {
            entry_.Init();
        } else {
            createScreens();
        }
    } catch (...) {
        // Takes down a scene that failed halfway, so that no part of it stands when the error
        // reaches the caller.
        unload();
        throw;
    }
    return true;
}

void ScriptSceneManager::unload() {
    // A leave still waiting would otherwise take down the scene that is loaded next.
    World::current().scheduler.cancel(std::exchange(leaving_, 0));
    // An empty buildScene means that no entry is loaded, so a repeated unload releases nothing
    // twice.
    if (entry_.buildScene) {
        entry_.onRelease();
        GameSocketBase::getInstance().endGame();
        MahjongClickEventManager::getInstance().currentGame = nullptr;
    }
    panel_.reset();
    entry_ = {};
    sceneName_ = "MainMenu";
    World::current().scene.destroyChildren();
}

}  // namespace tables
