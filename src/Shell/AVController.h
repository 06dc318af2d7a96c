#pragma once

#include <string>

#include "Engine/World.h"

namespace tables {

// The phone's player for live streams. An app that has one listens to the output's "live".
class AVController {
  public:
    static AVController& Instance() { return World::current().single<AVController>(); }

    bool CheckLevel() const { return supported; }
    bool isLiving() const { return living_; }
    void AVStart(const std::string& url) { play(true, "start " + url); }
    void AudioMode() { play(living_, "audio"); }
    void AVStop() { play(false, "stop"); }

    bool supported = true;  // by the phone's system

  private:
    void play(bool living, const std::string& what) {
        living_ = living;
        World::current().output.say("live", what);
    }

    bool living_ = false;
};

}  // namespace tables
