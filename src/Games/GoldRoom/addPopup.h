#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

// A framed panel with a button that closes it, hidden until it is opened. The frame is named PANEL/FRAME;
// what the panel shows goes on it.
SceneObject& addPopup(SceneObject& parent, const std::string& frame, double width, double height);

}  // namespace tables
