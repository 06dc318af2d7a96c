#pragma once

#include "Games/Cards/CardTable.h"
#include "Games/HAGD/HAGDHand.h"
#include "Games/HAGD/HAGDRules.h"
#include "Games/HAGD/UIHAGD.h"

namespace tables {

// What live table and replay do alike: the deal, tribute, plays, the finishing places, the round's end. The
// messages of the one are the record items of the other.
class HAGDTable : public CardTable {
  public:
    static HAGDTable* getInstance() { return static_cast<HAGDTable*>(TableLogic::getInstance()); }

    explicit HAGDTable(const CardProfile& cardProfile);

    HAGDRules level;  // the round's

    UIHAGD& screen() const { return *UIHAGD::getInstance(); }
    HAGDHand& columns() const { return static_cast<HAGDHand&>(*hand); }
    bool isWild(int card) const override { return level.isWild(card); }

  protected:
    std::unique_ptr<OwnHand> makeHand(std::function<void()> onPick) override;
    std::vector<int> outCardBytes(const OutCard& play) const override;
};

}  // namespace tables
