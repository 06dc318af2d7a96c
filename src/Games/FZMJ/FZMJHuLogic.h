#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::FZMJ {

// The wins of Fuzhou: one suit, what the gold tiles stand for, or a plain hand. Kongs, gold tiles and flowers
// add to each. The besides of a hand are its flowers, and how often it has shown four of a kind of them.
class FZMJHuLogic : public HuLogic {
  public:
    FZMJHuLogic();

  protected:
    HuData Get7DuiFan(const HandInfo&) const override { return {}; }
    HuData GetFanXingInfo(const HandInfo& complete) const override;
};

}  // namespace tables::FZMJ
