#pragma once

#include "Engine/Scene.h"

namespace tables {

class UITable;

// The menu that some tables have: leave, dismiss, stand up, settings. The button shows and hides it.
void buildQuitMenu(SceneObject& panel, Vector3 button = {662, 305, 0});
void bindQuitMenu(UITable& screen);

}  // namespace tables
