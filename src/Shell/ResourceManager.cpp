/*
 * Adds tile models to the scene, each with its tile's name in a MahjongCardSprite, and tells the
 * world's output which bundles to drop; the two ways of unloading differ only in the word sent.
 */
#include "Shell/ResourceManager.h"

#include "Engine/World.h"
#include "Shell/Table/TileWidgets.h"

namespace tables {

SceneObject& ResourceManager::LoadGameObject(SceneObject& parent, const std::string& tileName) {
    auto& model = parent.add(tileName);
    model.addComponent<MahjongCardSprite>().tileName = tileName;
    return model;
}

void ResourceManager::UnloadAssetBundle(const std::string& bundlePath) {
    World::current().output.say("unload", bundlePath);
}

void ResourceManager::ForceUnloadAssetBundle(const std::string& bundlePath) {
    World::current().output.say("forceUnload", bundlePath);
}

}  // namespace tables
