#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::CSMJ {

// The wins of Changsha: a plain hand has a pair of 2, 5 or 8. Any pair does for one suit and for equal groups
// alone, and a hand of 2, 5 and 8 only wins as it is.
class CSMJHuLogic : public HuLogic {
  public:
    CSMJHuLogic();

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;
    std::vector<HuData> GetOtherHuData(const HandInfo& hand) const override;

  private:
    DODANewUtils::Accepts accepts(const HandInfo& hand) const override;
};

}  // namespace tables::CSMJ
