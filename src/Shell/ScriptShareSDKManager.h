#pragma once

#include <string>

namespace tables {

// Hands a picture of the screen to the platform's share dialog.
class ScriptShareSDKManager {
  public:
    // To a chat, or to the player's Moments.
    static void shareScreen(bool moments);
    // A picture made of a text, such as a link.
    static void shareTextTexture(bool moments, const std::string& text);
};

}  // namespace tables
