/*
 * Finds the tiles that complete a hand and prices each resulting win. Seven pairs and a game's
 * other wins are worked out at once, while pair-and-group wins come from search_ through a
 * callback that merges them into the same list. Both ways append the candidate tile to a copy of
 * the hand, so the pricing methods find the winning tile last. SetMagicCard must have set the wild
 * tiles before a hand is asked about, since both searches use them.
 */
#include "Games/Mahjong/HuLogic.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "Games/Mahjong/SevenPairs.h"
#include "Games/Mahjong/Tile.h"

namespace tables {

static HandInfo with(HandInfo hand, int tile) {
    hand.handCards.push_back(tile);
    return hand;
}

std::set<int> suitsOf(const HandInfo& hand) {
    std::set<int> suits;
    for (const int tile : hand.handCards) {
        suits.insert(Tile::suit(tile));
    }
    for (const auto& meld : hand.cbOperateCards) {
        suits.insert(Tile::suit(meld.cbCenterCard));
    }
    return suits;
}

// Tiles of one suit plus winds leave one suit after the erase, with withHonours true, which gives
// Hun. Wild tiles count by their printed suit, and a hand without tiles or melds gives Zi.
HandColour colourOf(const HandInfo& hand) {
    auto suits = suitsOf(hand);
    const bool withHonours = suits.erase(Tile::Honours) > 0;
    return suits.size() > 1 ? Luan : suits.empty() ? Zi : withHonours ? Hun : Qing;
}

bool hasChi(const HandInfo& hand) {
    return std::ranges::any_of(hand.cbOperateCards,
                               [](const auto& meld) { return (meld.cbWeaveKind & WIK_MASK_CHI) != 0; });
}

void HuLogic::SetMagicCard(const std::vector<int>& tiles) {
    search_.LaiZiCards = tiles;
    // Before a round's wild tiles are known, their places hold no tile.
    std::erase_if(search_.LaiZiCards, [this](int tile) { return tile < 1 || tile > search_.highestTile(); });
}

bool HuLogic::Check7Dui(const HandInfo& hand) const {
    return hand.can7dui && hand.cbOperateCards.empty() &&
           !Get7DuiHuMap(hand.handCards, search_.LaiZiCards).empty();
}

HuData HuLogic::Get7DuiFan(const HandInfo& complete) const {
    static const std::vector<HuData> grades{
        {"小七对", 2}, {"豪华七对", 4}, {"双豪华七对", 8}, {"三豪华七对", 16}};
    // Three sets of four and a pair already fill the 14 tiles, so index 3 is the last grade; one
    // set of four gives index 1, multiple 4.
    return grades[std::min(foursIn(complete.handCards), 3)];
}

// Needs at least one tile in handCards, because back and pop_back are undefined on an empty
// vector. The winning tile is split off again, as getHuInfo takes it apart from the standing ones.
bool HuLogic::splitsInto(const HandInfo& complete, const DODANewUtils::Accepts& asked) const {
    auto standing = complete.handCards;
    const int last = standing.back();
    standing.pop_back();
    return search_.getHuInfo(last, standing, asked);
}

bool HuLogic::onlyTriplets(const HandInfo& complete) const {
    return !hasChi(complete) && splitsInto(complete, &DODANewUtils::Split::onlyTriplets);
}

bool HuLogic::IsTingPai(const HandInfo& hand) const {
    // Wins with a multiple of 0 are already left out of the seven pairs. The last test asks
    // accepts but not GetFanXingInfo, so it tells the shape and not the price.
    return !Get7DuiHuData(hand).empty() || !GetOtherHuData(hand).empty() ||
           search_.convertIsTingPai(hand.handCards, accepts(hand));
}

std::vector<HuData> HuLogic::Get7DuiHuData(const HandInfo& hand) const {
    std::vector<HuData> huData;
    if (Check7Dui(hand)) {
        for (const int tile : Get7DuiHuMap(hand.handCards, search_.LaiZiCards, search_.highestTile())) {
            auto fan = Get7DuiFan(with(hand, tile));
            fan.cbCenterCard = tile;
            if (fan.times > 0) {
                huData.push_back(std::move(fan));
            }
        }
    }
    return huData;
}

void HuLogic::GetHuData(const HandInfo& hand, EndFunc endFunc) {
    auto others = Get7DuiHuData(hand);
    std::ranges::copy(GetOtherHuData(hand), std::back_inserter(others));
    // The callback may run frames later, so it owns copies of the hand and the list. It holds this
    // as a bare pointer, so the HuLogic must live until endFunc has been called.
    search_.convertGetHuCardList(
        hand.handCards,
        [this, hand, endFunc = std::move(endFunc),
         huData = std::move(others)](const std::vector<int>& tiles) mutable {
            for (const int tile : tiles) {
                auto fan = GetFanXingInfo(with(hand, tile));
                fan.cbCenterCard = tile;
                const auto listed = std::ranges::find(huData, tile, &HuData::cbCenterCard);
                // If a tile is listed as seven pairs with 2 and its groups give 4, keepsEach lists
                // both, keepsBest replaces the 2, and with neither flag the 2 stays.
                if (keepsEach || listed == huData.end()) {
                    if (fan.times > 0) {
                        huData.push_back(std::move(fan));
                    }
                } else if (keepsBest && fan.times > listed->times) {
                    *listed = std::move(fan);
                }
            }
            endFunc(huData);
        },
        accepts(hand));
}

}  // namespace tables
