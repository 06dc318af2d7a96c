/*
 * Passes each unload request to the scene or bundle helper, choosing the forced variant when
 * useForeUnload is set at the time of the call.
 */
#include "End/AssetManager.h"

#include "Shell/ResourceManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

void AssetManager::UnloadScene(const std::string& sceneName) const {
    useForeUnload ? ScriptHelper::ForceUnloadScene(sceneName) : ScriptHelper::UnloadScene(sceneName);
}

void AssetManager::UnloadAssetBundle(const std::string& bundlePath) const {
    useForeUnload ? ResourceManager::ForceUnloadAssetBundle(bundlePath)
                  : ResourceManager::UnloadAssetBundle(bundlePath);
}

}  // namespace tables
