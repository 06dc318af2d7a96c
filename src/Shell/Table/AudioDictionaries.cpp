#include "Shell/Table/AudioDictionaries.h"

#include <sstream>

#include "Engine/World.h"

namespace tables {

static void sayVolume(const char* what, double volume) {
    std::ostringstream detail;
    detail << what << ' ' << volume;
    World::current().output.say("volume", detail.str());
}

void AudioDictionaries::Play(const std::string& clip) {
    World::current().output.say("sound", clip);
}

void AudioDictionaries::Stop(const std::string& clip) {
    World::current().output.say("silence", clip);
}

void AudioDictionaries::SetBGMVolume(double volume) {
    sayVolume("music", volume);
}

void AudioDictionaries::SetAudioVolume(double volume) {
    sayVolume("sound", volume);
}

}  // namespace tables
