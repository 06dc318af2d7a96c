/*
 * Names the keys under which settings are stored; after a change to a string, values saved under
 * the old one are no longer found.
 */
#pragma once

namespace tables {

// Keys of the stored preferences.
inline constexpr auto bgmPlayerPrefs = "BGMVolume";
inline constexpr auto audioPlayerPrefs = "AudioVolume";
inline constexpr auto vibratePlayerPrefs = "VibrateSetting";
inline constexpr auto voicePlayerPrefs = "VoiceVolume";
inline constexpr auto sendCardModePrefs = "sendCardMode";
inline constexpr auto qiangHuaModePrefs = "QiangHuaHuMode";

}  // namespace tables
