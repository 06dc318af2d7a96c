#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

// A sound set: clips by name, and the volumes of music and sounds.
class AudioDictionaries : public Component {
  public:
    std::string_view typeName() const override { return "AudioDictionaries"; }

    void Play(const std::string& clip);
    void Stop(const std::string& clip);
    void SetBGMVolume(double volume);
    void SetAudioVolume(double volume);
};

}  // namespace tables
