#pragma once

#include <string>

#include "Engine/World.h"

namespace tables {

// Drops what was loaded for a scene or from a bundle, by force where the app asks for it.
class AssetManager {
  public:
    static AssetManager& getInstance() { return World::current().single<AssetManager>(); }

    bool useForeUnload = false;

    void UnloadScene(const std::string& sceneName) const;
    void UnloadAssetBundle(const std::string& bundlePath) const;
};

}  // namespace tables
