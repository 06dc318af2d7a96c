#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::HNTDH {

// The wins of push-down mahjong with one wild tile. Honours make no runs.
class HNTDHHuLogic : public HuLogic {
  public:
    HNTDHHuLogic() : HuLogic(DODANewUtils::PlainCardTypes, {}) {}

  protected:
    HuData Get7DuiFan(const HandInfo& hand) const override { return {"七对", 2 * hand.ZhuangJiaFan}; }
    HuData GetFanXingInfo(const HandInfo& hand) const override { return {"平胡", hand.ZhuangJiaFan}; }
};

}  // namespace tables::HNTDH
