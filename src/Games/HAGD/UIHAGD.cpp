#include "Games/HAGD/UIHAGD.h"

#include "Games/HAGD/HAGDHand.h"

namespace tables {

void UIHAGD::buildScene(SceneObject& panel, const CardProfile& profile) {
    UICardTable::buildScene(panel, profile);
    HAGDHand::buildScene(panel);
}

}  // namespace tables
