#pragma once

#include "Games/Bao/BaoHuLogic.h"

namespace tables::CCMJ {

// The wins of Changchun: three suits and a triplet, or seven pairs. The besides of a hand are the kinds of
// its laid sets, together, and their number.
class CCMJHuLogic : public BaoHuLogic {
  public:
    CCMJHuLogic();

  protected:
    bool BoolYaoJiu(const HandInfo& hand) const override;
    bool mayWin(const HandInfo& hand) const override;
    DODANewUtils::Accepts groups(const HandInfo& hand) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;
    HuData Get7DuiFan(const HandInfo& complete) const override;

  private:
    bool onlyTile(const HandInfo& hand) const;
};

}  // namespace tables::CCMJ
