#pragma once

namespace tables {

class SceneObject;
class UITable;

// The menu that card tables have in place of single buttons: leave, dismiss, stand up, settings. The button
// that shows and hides it lies at this distance from the middle.
void buildQuitMenu(SceneObject& panel, double x);
void bindQuitMenu(UITable& screen);

}  // namespace tables
