#pragma once

#include <functional>
#include <string>

#include "Engine/Widgets.h"

namespace tables {

// The engine bridge: input on widgets, the scene's screens, vibration, the place on earth.
class ScriptHelper {
  public:
    // An object without a button gets one; a missing object takes no input.
    static void AddClick(const Ref<SceneObject>& object, std::function<void()> handler);
    static void AddPress(const Ref<SceneObject>& object, std::function<void(bool pressed)> handler);

    // A drag goes to the object where it began; the hovered object is the one that it is over now.
    static void AddDragStart(const Ref<SceneObject>& object, std::function<void()> handler);
    static void AddDrag(const Ref<SceneObject>& object, std::function<void()> handler);
    static void AddDragEnd(const Ref<SceneObject>& object, std::function<void()> handler);
    static Ref<SceneObject> GetUIHoveredObject();

    static void InitAllPanel();
    static void Vibrate();
    static void UnloadScene(const std::string& sceneName);
    static void ForceUnloadScene(const std::string& sceneName);

    using GPSCallback =
        std::function<void(int code, double altitude, double longitude, double latitude,
                           double horizontalAccuracy, double verticalAccuracy, double timestamp)>;
    // Asks for one reading of the place; a code other than 0 means that there is none.
    static void StatGPS(const GPSCallback& callback);
};

// The app's way to find the place on earth. What is asked before there is one waits for it.
class LocationService {
  public:
    using Read = std::function<void(ScriptHelper::GPSCallback)>;

    void provide(Read read);
    void ask(const ScriptHelper::GPSCallback& callback);

  private:
    Read read_;
    ScriptHelper::GPSCallback waiting_;
};

}  // namespace tables
