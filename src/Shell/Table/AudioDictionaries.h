#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

// A sound set: clips by name, and the volumes of music and sounds. It starts with the player's own.
class AudioDictionaries : public Component {
  public:
    std::string_view typeName() const override { return "AudioDictionaries"; }

    void Play(const std::string& clip);
    void Stop(const std::string& clip);
    void SetBGMVolume(double volume);
    void SetAudioVolume(double volume);
    // The interface's own sounds, which no set holds.
    static void ChangePlaySound(double volume);

  private:
    bool played_ = false;
};

}  // namespace tables
