#pragma once

#include <array>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "Games/Mahjong/DODANewUtils.h"
#include "Games/Mahjong/WeaveItem.h"

namespace tables {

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
    int ZhuangJiaFan = 1;        // the dealer's factor
    std::vector<int> besides{};  // what else decides, in the game's own order: flowers, a declared ting
};

// Those of the tiles and melds, the honours as Tile::Honours.
std::set<int> suitsOf(const HandInfo& hand);

// Honours alone, one suit, one suit with honours, more suits.
enum HandColour { Zi, Qing, Hun, Luan };
HandColour colourOf(const HandInfo& hand);

bool hasChi(const HandInfo& hand);

// The win analysis of a game: is a hand one tile short of a win, and which tiles complete it. A hand wins as
// one pair and groups, or as seven pairs; a game names these wins, and adds or refuses others.
class HuLogic {
  public:
    using EndFunc = std::function<void(const std::vector<HuData>&)>;

    explicit HuLogic(const std::vector<int>& cardTypes = DODANewUtils::CardTypes,
                     const std::vector<std::array<int, 3>>& fengShunzi = DODANewUtils::FengShunzi)
        : search_(cardTypes, fengShunzi) {}
    virtual ~HuLogic() = default;

    virtual bool IsTingPai(const HandInfo& hand) const;

    // Calls endFunc exactly once, before it returns or some frames later. Seven pairs come first.
    virtual void GetHuData(const HandInfo& hand, EndFunc endFunc);

    // The running game's wild tiles, in their order; none to two.
    void SetMagicCard(const std::vector<int>& tiles);

  protected:
    // Name and multiple of a complete hand, whose last tile is the winning one. Without a multiple it is no
    // win. Seven pairs are worth the more, the more tiles are held four times.
    virtual HuData Get7DuiFan(const HandInfo& complete) const;
    virtual HuData GetFanXingInfo(const HandInfo& complete) const = 0;
    // What the hand's pair and groups must be besides, for every winning tile; nothing for games that take
    // any.
    virtual DODANewUtils::Accepts accepts(const HandInfo&) const { return {}; }

    // A winning tile counts with its highest multiple, not as seven pairs in any case.
    bool keepsBest = false;
    // It is listed with each of its wins.
    bool keepsEach = false;

    // Wins of other hands than seven pairs or one pair and groups.
    virtual std::vector<HuData> GetOtherHuData(const HandInfo&) const { return {}; }

    // Whether one of the ways to take the complete hand apart is what the game asks for.
    bool splitsInto(const HandInfo& complete, const DODANewUtils::Accepts& accepts) const;
    // Equal groups alone, melds included.
    bool onlyTriplets(const HandInfo& complete) const;

    bool Check7Dui(const HandInfo& hand) const;
    std::vector<HuData> Get7DuiHuData(const HandInfo& hand) const;

    DODANewUtils search_;
};

}  // namespace tables
