#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Engine/Coroutine.h"
#include "Games/Mahjong/WeaveItem.h"

// One winning tile, with the name of the hand that it makes and its multiple.
struct HuData {
    std::string name;
    int times = 0;
    int cbCenterCard = 0;
};

// A hand whose wins are asked for: its tiles without empty places, its melds, and what its name may count.
struct HandInfo {
    std::vector<int> handCards;
    std::vector<WeaveItem> cbOperateCards;
    bool can7dui = true;
    bool qingyiseSuanFan = false;
    bool isZhuang = false;
};

// The win analysis of a game: is a hand one tile short of a win, and which tiles complete it.
class HuLogic {
  public:
    using EndFunc = std::function<void(const std::vector<HuData>&)>;

    virtual ~HuLogic() = default;

    virtual bool IsTingPai(const HandInfo& hand) const = 0;

    // Calls endFunc exactly once, before it returns or some frames later.
    virtual void GetHuData(const HandInfo& hand, EndFunc endFunc) = 0;

    // The running game's wild tiles, in their order; none to two.
    virtual void SetMagicCard(const std::vector<int>& tiles) = 0;
};
