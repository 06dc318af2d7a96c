/*
 * Announces a share to the world's output and hands a text on to the app's ShareService.
 */
#include "Shell/ScriptShareSDKManager.h"

#include "Engine/World.h"

namespace tables {

static std::string target(bool moments) {
    return moments ? "moments" : "chat";
}

void ScriptShareSDKManager::shareScreen(bool moments) {
    World::current().output.say("share", target(moments));
}

void ScriptShareSDKManager::shareTextTexture(bool moments, const std::string& text) {
    World::current().output.say("link", target(moments));
    // Calling an empty function would throw, so without one from the app it stays at the
    // announcement.
    if (const auto& share = World::current().single<ShareService>().share) {
        share(moments, text);
    }
}

}  // namespace tables
