/*
 * Times a voice message by the scheduler's clock: PlayAudioClip notes start and length, and step
 * reports progress and sets the timer for its next run until the length is over.
 */
#include "Shell/Widgets/ScriptMicrophoneController.h"

#include <algorithm>
#include <sstream>

#include "Engine/World.h"

namespace tables {

static constexpr double stepSeconds = 0.1;

// A pending step holds this and must not run afterwards.
ScriptMicrophoneController::~ScriptMicrophoneController() {
    World::current().scheduler.cancel(timer_);
}

void ScriptMicrophoneController::SetVolumeFromPlayPrefs(const std::string& key) {
    std::ostringstream detail;
    detail << "voice " << World::current().preferences.GetFloat(key, 1);
    World::current().output.say("volume", detail.str());
}

void ScriptMicrophoneController::PlayAudioClip(const AudioClip& clip) {
    auto& scheduler = World::current().scheduler;
    World::current().output.say("voice", clip.url);
    playing_ = true;
    started_ = scheduler.now();
    length_ = std::max(stepSeconds, clip.seconds);
    // Without this, a clip started during another would leave two chains of steps running.
    scheduler.cancel(timer_);
    step();
}

void ScriptMicrophoneController::step() {
    constexpr double roundingError = 1e-6;
    auto& scheduler = World::current().scheduler;
    const double left = started_ + length_ - scheduler.now();
    playing_ = left > roundingError;
    if (playing_) {
        timer_ = scheduler.after(std::min(stepSeconds, left), [this] { step(); });
    }
    // Comes last, with the state already set, so the callback may start another clip.
    progress_(!playing_, playing_ ? length_ - left : length_, length_);
}

}  // namespace tables
