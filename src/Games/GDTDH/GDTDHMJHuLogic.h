/*
 * Rates any hand that reaches GetFanXingInfo as 平胡 at 1, without looking at its tiles.
 */
#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::GDTDH {

// Any hand wins.
class GDTDHMJHuLogic : public HuLogic {
  public:
    GDTDHMJHuLogic() : HuLogic(DODANewUtils::PlainCardTypes, {}) {}

  protected:
    HuData GetFanXingInfo(const HandInfo&) const override { return {"平胡", 1}; }
};

}  // namespace tables::GDTDH
