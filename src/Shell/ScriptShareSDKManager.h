#pragma once

#include <functional>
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

// The app's way to share a text, which may hold what is nobody else's business and so isn't told to the
// output.
struct ShareService {
    std::function<void(bool moments, const std::string& text)> share;
};

}  // namespace tables
