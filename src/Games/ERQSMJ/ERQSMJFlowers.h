#pragma once

#include "Games/Mahjong/Parts/Flowers.h"

namespace tables::ERQSMJ {

constexpr int ERQSMJFlowerEffect = OwnEffect;

// Two-player mahjong has eight flowers. The start tells all rounds after the deal.
class ERQSMJFlowers : public Flowers {
  public:
    ERQSMJFlowers();

    static const FlowerRules& flowerRules();

    void readRounds(ZOzReader& reader);
};

}  // namespace tables::ERQSMJ
