#pragma once

#include "Games/Cards/UICardTable.h"

namespace tables {

// The Guandan screen: on the card table's screen a hand in columns with the tools to arrange it, tribute, the
// teams' levels and the finishing places.
class UIHAGD : public UICardTable {
  public:
    static UIHAGD* getInstance() { return static_cast<UIHAGD*>(UITable::getInstance()); }

    static void buildScene(SceneObject& panel, const CardProfile& profile);

    using UICardTable::UICardTable;
};

}  // namespace tables
