#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::AHHFMJ {

// The wins of Hefei: ten tiles of one number, or a hand with eight of one suit that is seven pairs or a pair
// and groups. Kongs count as four tiles. What a hand is worth are many small things, which add up.
class AHHFMJHuLogic : public HuLogic {
  public:
    AHHFMJHuLogic();

    bool IsTingPai(const HandInfo& hand) const override { return !wins(hand).empty(); }
    void GetHuData(const HandInfo& hand, EndFunc endFunc) override { endFunc(wins(hand)); }

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;

  private:
    std::vector<HuData> wins(const HandInfo& hand) const;
};

}  // namespace tables::AHHFMJ
