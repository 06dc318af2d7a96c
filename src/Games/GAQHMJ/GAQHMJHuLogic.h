#pragma once

#include <string>
#include <vector>

#include "Games/Mahjong/HuLogic.h"

namespace tables::GAQHMJ {

// The name of a won hand by its two hu-right bytes; none when they tell of no pattern.
std::string getHuData(int cbHuRight1, int cbHuRight2);

// The wins of Gao'an: one suit, with honours or without, or honours alone; of more suits only triplets and
// seven pairs.
class GAQHMJHuLogic : public HuLogic {
  public:
    bool IsTingPai(const HandInfo& hand) const override;

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;

  private:
    bool IsYTL(std::vector<int> tiles) const;
};

}  // namespace tables::GAQHMJ
