/*
 * Declares the component that keeps one clip's start, length and timer, and tells a single
 * callback how far it has played.
 */
#pragma once

#include <functional>
#include <string>

#include "Engine/Scene.h"
#include "Shell/WebRequest.h"

namespace tables {

// Plays a seat's recorded voice messages and reports how far it is.
class ScriptMicrophoneController : public Component {
  public:
    using Progress = std::function<void(bool completed, double time, double totalTime)>;

    ~ScriptMicrophoneController() override;
    std::string_view typeName() const override { return "ScriptMicrophoneController"; }

    // Must be set before PlayAudioClip, which reports at once: calling an empty std::function
    // throws.
    void RegisterPlayProgress(Progress progress) { progress_ = std::move(progress); }
    bool IsPlaying() const { return playing_; }
    void SetVolumeFromPlayPrefs(const std::string& key);
    void PlayAudioClip(const AudioClip& clip);

  private:
    void step();

    Progress progress_;
    bool playing_ = false;
    double started_ = 0;
    // At least one step, so a clip of zero seconds still reports a start before its end.
    double length_ = 0;
    std::uint64_t timer_ = 0;
};

}  // namespace tables
