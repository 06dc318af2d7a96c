#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::GDTDH {

// Any hand wins; seven pairs are worth the more, the more tiles are held four times.
class GDTDHMJHuLogic : public HuLogic {
  public:
    GDTDHMJHuLogic() : HuLogic(DODANewUtils::PlainCardTypes, {}) {}

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo&) const override { return {"平胡", 1}; }
};

}  // namespace tables::GDTDH
