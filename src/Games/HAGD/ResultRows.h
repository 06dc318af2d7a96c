#pragma once

#include <string>

#include "Games/Table/ResultParts.h"
#include "Shell/GlobalDataManager.h"

namespace tables::HAGD {

// What the round's settlement and the room's summary show alike: players with a mark on the own one, and the
// levels of their teams as hearts.

void addPlayer(SceneObject& parent, const std::string& path, Vector3 place, Vector3 head, Vector3 name);

template <class Player>
void showPlayer(const ScriptPanel& panel, const std::string& path, const Player& player) {
    const bool own = player.wChairID == GlobalDataManager::getInstance().getSelfChair();
    PlayerPart(panel, path).show(player);
    panel.need(path + "/Own")->SetActive(own);
}

void addLevel(SceneObject& parent, const std::string& path, Vector3 place);
void showLevel(const ScriptPanel& panel, const std::string& path, int level);

}  // namespace tables::HAGD
