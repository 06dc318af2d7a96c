#pragma once

// Hands a picture of the screen to the platform's share dialog.
class ScriptShareSDKManager {
  public:
    // To a chat, or to the player's Moments.
    static void shareScreen(bool moments);
};
