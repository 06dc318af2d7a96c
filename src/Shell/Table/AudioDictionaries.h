#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

// A sound set: clips by name, and the volumes of music and sounds. It starts with the player's own.
class AudioDictionaries : public Component {
  public:
    std::string_view typeName() const override { return "AudioDictionaries"; }
    // The scene's sets: in the game's own speech, and in Mandarin.
    static constexpr auto local = "AudioDictionaries";
    static constexpr auto mandarin = "AudioDictionariesPTH";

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
