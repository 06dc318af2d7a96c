/*
 * Looks up the compass in the current scene and starts or stops its countdown; a scene without one
 * is left alone.
 */
#include "Games/GoldRoom/countOnCompass.h"

#include "Engine/World.h"
#include "Shell/Table/MahjongCentralController.h"

namespace tables {

void countOnCompass(int seconds, std::optional<int> viewSeat) {
    const auto object = World::current().scene.find(MahjongCentralController::sceneObject);
    if (!object) {
        return;
    }
    const auto compass = object->get<MahjongCentralController>();
    if (seconds == 0) {
        compass->StopAll();
        return;
    }
    // Without a seat the lighting stays as it was.
    if (viewSeat) {
        compass->StartLighting(*viewSeat);
    }
    compass->StartCountdown(seconds);
}

}  // namespace tables
