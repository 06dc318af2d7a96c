/*
 * Attaches input handlers to scene objects, passes vibration and unloading on to the world's
 * output, and brings questions for the location to the app. The input methods share one Button per
 * object, made at first use. Each sets a single handler, so calling the same method again replaces
 * the earlier handler and leaves the other kinds alone. LocationService holds a question back
 * until the app has provided a way to answer it.
 */
#include "Shell/ScriptHelper.h"

#include "Engine/World.h"
#include "Shell/ScriptSceneManager.h"

namespace tables {

namespace {

// A new button is as large as what its object shows.
Button& buttonOf(SceneObject& object) {
    if (const auto button = object.get<Button>()) {
        return *button;
    }
    // The size is taken once, when the button is made; an object without a widget gets a button of
    // 0 by 0.
    const auto shown = object.get<Widget>();
    return object.addComponent<Button>(shown ? shown->width : 0, shown ? shown->height : 0);
}

}  // namespace

void ScriptHelper::AddClick(const Ref<SceneObject>& object, std::function<void()> handler) {
    if (object) {
        buttonOf(*object).onClick = std::move(handler);
    }
}

void ScriptHelper::AddPress(const Ref<SceneObject>& object, std::function<void(bool pressed)> handler) {
    if (object) {
        buttonOf(*object).onPress = std::move(handler);
    }
}

void ScriptHelper::AddDragStart(const Ref<SceneObject>& object, std::function<void()> handler) {
    if (object) {
        buttonOf(*object).onDragStart = std::move(handler);
    }
}

void ScriptHelper::AddDrag(const Ref<SceneObject>& object, std::function<void()> handler) {
    if (object) {
        buttonOf(*object).onDrag = std::move(handler);
    }
}

void ScriptHelper::AddDragEnd(const Ref<SceneObject>& object, std::function<void()> handler) {
    if (object) {
        buttonOf(*object).onDragEnd = std::move(handler);
    }
}

Ref<SceneObject> ScriptHelper::GetUIHoveredObject() {
    return World::current().pointer.hovered;
}

void ScriptHelper::InitAllPanel() {
    ScriptSceneManager::getInstance().createScreens();
}

void ScriptHelper::Vibrate() {
    World::current().output.say("vibrate");
}

void ScriptHelper::UnloadScene(const std::string& sceneName) {
    World::current().output.say("unload", sceneName);
}

void ScriptHelper::ForceUnloadScene(const std::string& sceneName) {
    World::current().output.say("forceUnload", sceneName);
}

void ScriptHelper::StatGPS(const GPSCallback& callback) {
    World::current().single<LocationService>().ask(callback);
}

void LocationService::provide(Read read) {
    read_ = std::move(read);
    // waiting_ is emptied before the call, so a later provide doesn't ask on behalf of the same
    // callback again.
    if (auto waiting = std::exchange(waiting_, {})) {
        read_(std::move(waiting));
    }
}

void LocationService::ask(const ScriptHelper::GPSCallback& callback) {
    auto answer = World::current().forApp(callback);
    if (read_) {
        read_(std::move(answer));
    } else {
        // There is room for one question; another one asked before provide takes its place.
        waiting_ = std::move(answer);
    }
}

}  // namespace tables
