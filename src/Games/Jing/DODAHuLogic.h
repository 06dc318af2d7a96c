#pragma once

#include <vector>

#include "Games/Mahjong/HuLogic.h"

namespace tables {

// The wins of the games with two wild tiles, the jing tiles: one pair and groups of three, seven pairs, and
// thirteen-lan, where no two tiles are equal and those of a suit lie three ranks apart.
class DODAHuLogic : public HuLogic {
  public:
    bool IsTingPai(const HandInfo& hand) const override;
    void GetHuData(const HandInfo& hand, EndFunc endFunc) override;

    // With disableLaiZi the wild tiles count as what they show.
    bool Check13Lan(std::vector<int> hand, bool disableLaiZi = false) const;
    std::vector<int> Get13LanHuMap(const std::vector<int>& hand) const;
    HuData Get13LanFan(const std::vector<int>& hand) const;

  protected:
    HuData Get7DuiFan(const HandInfo&) const override { return {"小七对", 2}; }
    HuData GetFanXingInfo(const HandInfo& complete) const override;
};

}  // namespace tables
