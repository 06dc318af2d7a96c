#include "Shell/ScriptShareSDKManager.h"

#include "Engine/World.h"

void ScriptShareSDKManager::shareScreen(bool moments) {
    World::current().output.say("share", moments ? "moments" : "chat");
}
