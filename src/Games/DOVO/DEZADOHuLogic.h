#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::DOVO {

// Any hand wins; one suit, triplets and seven pairs have names of their own.
class DEZADOHuLogic : public HuLogic {
  public:
    DEZADOHuLogic() : HuLogic(DODANewUtils::PlainCardTypes, {}) { keepsBest = true; }

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;
};

}  // namespace tables::DOVO
