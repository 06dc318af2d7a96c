#pragma once

#include "Games/Mahjong/HuLogic.h"

namespace tables {

// Wins that need a one, a nine or an honour, and groups of certain kinds.
class BaoHuLogic : public HuLogic {
  public:
    using HuLogic::HuLogic;

  protected:
    // What a game asks of the hand besides, whatever completes it, and of its groups.
    virtual bool mayWin(const HandInfo& hand) const = 0;
    virtual DODANewUtils::Accepts groups(const HandInfo& hand) const = 0;
    virtual bool BoolYaoJiu(const HandInfo& hand) const;
    DODANewUtils::Accepts accepts(const HandInfo& hand) const override;

    // Melds of these kinds, and suits without the honours.
    static int countMelds(const HandInfo& hand, int kinds);
    static int countSuits(const HandInfo& hand);
    // A run and a triplet are asked for in this order, as far as the hand has groups.
    static DODANewUtils::Accepts needs(bool run, bool triplet);
};

}  // namespace tables
