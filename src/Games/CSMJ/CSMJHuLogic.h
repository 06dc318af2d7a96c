#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables {

// The wins of Changsha: a plain hand has a pair of 2, 5 or 8. Any pair does for one suit and for equal groups
// alone, and a hand of 2, 5 and 8 only wins as it is.
class CSMJHuLogic : public HuLogic {
  public:
    CSMJHuLogic();

    bool IsTingPai(const HandInfo& hand) const override;
    void GetHuData(const HandInfo& hand, EndFunc endFunc) override;

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;

  private:
    // The pair rule, if it holds for the hand.
    DODANewUtils::Accepts accepts(const HandInfo& hand) const override;
};

}  // namespace tables
