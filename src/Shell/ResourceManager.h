#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

// What is loaded by name: tile models, and bundles to drop again.
class ResourceManager {
  public:
    // A new model of the tile below the parent.
    static SceneObject& LoadGameObject(SceneObject& parent, const std::string& tileName);
    static void UnloadAssetBundle(const std::string& bundlePath);
    static void ForceUnloadAssetBundle(const std::string& bundlePath);
};

}  // namespace tables
