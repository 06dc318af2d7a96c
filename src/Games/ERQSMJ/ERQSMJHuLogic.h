#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables::ERQSMJ {

// An estimate of the wins of two-player mahjong, whose fans add up; the server scores. The besides of a hand
// are its flowers and whether it has declared ting.
class ERQSMJHuLogic : public HuLogic {
  public:
    ERQSMJHuLogic();

    void GetHuData(const HandInfo& hand, EndFunc endFunc) override;

  protected:
    HuData Get7DuiFan(const HandInfo& complete) const override;
    HuData GetFanXingInfo(const HandInfo& complete) const override;

  private:
    using Tiles = std::vector<int>;

    bool isCanTing(const Tiles& tiles) const;
    bool CheckTingPai(const Tiles& tiles) const;
    bool CheckDanDiaoJiang(const Tiles& winning, const Tiles& complete) const;
    bool Check3LK(const Tiles& complete) const;
    bool waitsBetween(const Tiles& complete, int first, int second) const;
    bool CheckIsBianZhang(const Tiles& complete) const;
    bool CheckIsJiahu(const Tiles& complete) const;
};

}  // namespace tables::ERQSMJ
