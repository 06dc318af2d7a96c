#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::GYZJMJ {

// The wins of Guiyang: seven pairs, equal groups, or a plain hand, each more in one suit.
class GYZJMJHuLogic : public HuLogic {
  public:
    GYZJMJHuLogic();

    bool IsTingPai(const HandInfo& hand) const override;

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;
};

}  // namespace tables::GYZJMJ
