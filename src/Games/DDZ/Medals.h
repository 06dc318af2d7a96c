#pragma once

#include "Games/Table/TablePart.h"
#include "Games/Table/UITable.h"

namespace tables::DDZ {

// Holiday medals that the shell awards at the table.
class Medals : public TablePart {
  public:
    static void buildScene(SceneObject& panel, const TableProfile& profile);

    explicit Medals(UITable& screen) : screen_(screen) {}

    void onUserGetWuYiInfo(const std::vector<MedalAward>& awards) override;

  private:
    UITable& screen_;
};

}  // namespace tables::DDZ
