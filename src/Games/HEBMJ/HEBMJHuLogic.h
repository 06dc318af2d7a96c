#pragma once

#include "Games/Bao/BaoHuLogic.h"

namespace tables::HEBMJ {

// The wins of Harbin: an open hand of two suits or more, with a run and a triplet.
class HEBMJHuLogic : public BaoHuLogic {
  public:
    static constexpr int red = Tile::lastOfSuits + 1;  // the only honour

    HEBMJHuLogic();

  protected:
    bool mayWin(const HandInfo& hand) const override;
    DODANewUtils::Accepts groups(const HandInfo& hand) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;
    HuData Get7DuiFan(const HandInfo&) const override { return {}; }  // no open hand

  private:
    bool CheckIsJiahu(const std::vector<int>& complete) const;
};

}  // namespace tables::HEBMJ
