#pragma once

#include <string>
#include <vector>

#include "Engine/Scene.h"

namespace tables::HMCP {

// Long cards on the 2D layer, hidden until they show something.
SceneObject& addHMCPCard(SceneObject& parent, const std::string& path, Vector3 place, double width,
                         double height);
void SetHMCPCard(SceneObject& card, int index);
// Empty for what is no card.
std::string hmcpSpriteName(int index);

// A number of them side by side, from Card1 on.
SceneObject& addHMCPRow(SceneObject& parent, const std::string& path, Vector3 place, int cards, double step,
                        double width, double height);

// A meld: four short cards below each other.
SceneObject& addHMCPPile(SceneObject& parent, const std::string& path, Vector3 place, double width,
                         double step);
// From the first place on.
void showHMCPCards(SceneObject& places, const std::vector<int>& cards);

}  // namespace tables::HMCP
