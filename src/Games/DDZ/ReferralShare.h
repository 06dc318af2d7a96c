#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables::DDZ {

// Shares a link by which friends join through the player: a button on the settlement, to a chat or to
// Moments.
class ReferralShare : public TablePart {
  public:
    static void buildScene(SceneObject& settlement);

    explicit ReferralShare(UITable& screen);

  private:
    void WaitShare(bool moments);

    UITable& screen_;
};

}  // namespace tables::DDZ
