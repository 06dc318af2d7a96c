#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::GDJPH {

// Any hand wins; twenty names by triplets, honours, suits and kongs, besides seven pairs and the thirteen
// orphans.
class GDJPHMJHuLogic : public HuLogic {
  public:
    GDJPHMJHuLogic() : HuLogic(DODANewUtils::PlainCardTypes, {}) { keepsBest = true; }

  protected:
    HuData GetFanXingInfo(const HandInfo& complete) const override;
    std::vector<HuData> GetOtherHuData(const HandInfo& hand) const override;
};

}  // namespace tables::GDJPH
