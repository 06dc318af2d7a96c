#pragma once

#include "Engine/World.h"

namespace tables {

// Samples where the player is: when it is made, and then when the app is paused or resumed, but not more than
// twice an hour.
class GPSController {
  public:
    static GPSController& getInstance() { return World::current().single<GPSController>(); }

    GPSController();

    void GetGPS();
    // Of the last good reading, else 0.
    double GetLatitude() const { return latitude_; }
    double GetLongitude() const { return longitude_; }

  private:
    static constexpr double checkTime = 30 * 60;

    double latitude_ = 0;
    double longitude_ = 0;
    double timestamp_ = 0;  // when the last reading began, or what it says itself, by the device's clock
};

}  // namespace tables
