#pragma once

namespace tables {

class SceneObject;
class UITable;

// The menu that some tables have: leave, dismiss, stand up, settings. The button that shows and hides it lies
// at this distance from the middle.
void buildQuitMenu(SceneObject& panel, double x = 468);
void bindQuitMenu(UITable& screen);

}  // namespace tables
