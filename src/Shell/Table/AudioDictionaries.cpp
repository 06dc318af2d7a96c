/*
 * Turns clips and volume changes into messages for the world's output. The first Play of a set
 * sends the stored volumes ahead of its clip; later ones send the clip alone.
 */
#include "Shell/Table/AudioDictionaries.h"

#include <sstream>
#include <utility>

#include "Engine/World.h"
#include "Shell/PlayerPrefs.h"

namespace tables {

static void sayVolume(const char* what, double volume) {
    std::ostringstream detail;
    detail << what << ' ' << volume;
    World::current().output.say("volume", detail.str());
}

void AudioDictionaries::Play(const std::string& clip) {
    constexpr double full = 1;
    const auto& preferences = World::current().preferences;
    if (!std::exchange(played_, true)) {
        // Full volume counts as the starting point, so only a different value is sent: a stored
        // 0.4 is told, while 1 or nothing stored isn't.
        if (const double music = preferences.GetFloat(bgmPlayerPrefs, full); music != full) {
            SetBGMVolume(music);
        }
        if (const double sounds = preferences.GetFloat(audioPlayerPrefs, full); sounds != full) {
            SetAudioVolume(sounds);
        }
    }
    World::current().output.say("sound", clip);
}

void AudioDictionaries::Stop(const std::string& clip) {
    World::current().output.say("silence", clip);
}

// Only tells the output; the stored preference stays as it is.
void AudioDictionaries::SetBGMVolume(double volume) {
    sayVolume("music", volume);
}

void AudioDictionaries::SetAudioVolume(double volume) {
    sayVolume("sound", volume);
}

void AudioDictionaries::ChangePlaySound(double volume) {
    sayVolume("interface", volume);
}

}  // namespace tables
