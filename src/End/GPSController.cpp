/*
 * Takes a first position reading on construction and tries again at each pause event, with
 * timestamp_ holding back readings that come too soon.
 */
#include "End/GPSController.h"

#include "Shell/ApplicationEventManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

GPSController::GPSController() {
    GetGPS();
    ApplicationEventManager::getInstance().OnApplicationPauseFunc.push_back(
        World::current().forApp([this] { GetGPS(); }));
}

// A failed reading counts too: the next one waits its time.
void GPSController::GetGPS() {
    const auto now = static_cast<double>(World::current().clock());
    if (now - timestamp_ < checkTime) {
        return;
    }
    timestamp_ = now;
    // The callback writes through this, so the controller has to outlive the request.
    ScriptHelper::StatGPS([this](int code, double /*altitude*/, double longitude, double latitude,
                                 double /*horizontalAccuracy*/, double /*verticalAccuracy*/,
                                 double timestamp) {
        if (code == 0) {
            latitude_ = latitude;
            longitude_ = longitude;
            // From here the interval counts from the reading's own time.
            timestamp_ = timestamp;
        }
    });
}

}  // namespace tables
