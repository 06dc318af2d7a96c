#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::HBMJ {

// The wins of Hebei: groups, seven pairs or the thirteen orphans, named by colour and pattern, and worth more
// with a closed hand. The first of a hand's besides tells whether it needs eight tiles of one suit (八支).
class HBMJHuLogic : public HuLogic {
  public:
    HBMJHuLogic() : HuLogic(DODANewUtils::PlainCardTypes, {}) { keepsEach = true; }

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;
    std::vector<HuData> GetOtherHuData(const HandInfo& hand) const override;
    DODANewUtils::Accepts accepts(const HandInfo& hand) const override;

  private:
    // Won with the 5 between 4 and 6 of characters, the rest being complete.
    bool GetZhuoWu(const HandInfo& complete) const;
};

}  // namespace tables::HBMJ
