#include "Games/HAGD/HAGDTable.h"

#include <algorithm>
#include <iterator>

namespace tables {

HAGDTable::HAGDTable(const CardProfile& cardProfile) : CardTable(cardProfile) {
    rules = level.cardRules();
}

std::unique_ptr<OwnHand> HAGDTable::makeHand(std::function<void()> onPick) {
    return std::make_unique<HAGDHand>(level, screen().scriptPanel, std::move(onPick),
                                      [this] { screen().ShowBuFuHeGuiZei(true); });
}

std::vector<int> HAGDTable::outCardBytes(const OutCard& play) const {
    std::vector<int> bytes{static_cast<int>(play.cbCardData.size())};
    std::ranges::transform(play.cbCardData, std::back_inserter(bytes), &HAGDRules::toServer);
    return bytes;
}

}  // namespace tables
