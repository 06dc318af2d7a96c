#include "Games/Mahjong/HuLogic.h"

#include <algorithm>
#include <utility>

#include "Games/Mahjong/SevenPairs.h"

namespace tables {

static HandInfo with(HandInfo hand, int tile) {
    hand.handCards.push_back(tile);
    return hand;
}

void HuLogic::SetMagicCard(const std::vector<int>& tiles) {
    search_.LaiZiCards = tiles;
    // Before a round's wild tiles are known, their places hold no tile.
    std::erase_if(search_.LaiZiCards, [this](int tile) { return tile < 1 || tile > search_.highestTile(); });
}

bool HuLogic::Check7Dui(const HandInfo& hand) const {
    return hand.can7dui && hand.cbOperateCards.empty() &&
           tables::Check7Dui(hand.handCards, search_.LaiZiCards);
}

bool HuLogic::IsTingPai(const HandInfo& hand) const {
    return Check7Dui(hand) || search_.convertIsTingPai(hand.handCards, accepts(hand));
}

std::vector<HuData> HuLogic::Get7DuiHuData(const HandInfo& hand) const {
    std::vector<HuData> huData;
    if (Check7Dui(hand)) {
        for (const int tile : Get7DuiHuMap(hand.handCards, search_.LaiZiCards, search_.highestTile())) {
            huData.push_back(Get7DuiFan(with(hand, tile)));
            huData.back().cbCenterCard = tile;
        }
    }
    return huData;
}

void HuLogic::GetHuData(const HandInfo& hand, EndFunc endFunc) {
    search_.convertGetHuCardList(
        hand.handCards,
        [this, hand, endFunc = std::move(endFunc),
         huData = Get7DuiHuData(hand)](const std::vector<int>& tiles) mutable {
            for (const int tile : tiles) {
                auto fan = GetFanXingInfo(with(hand, tile));
                fan.cbCenterCard = tile;
                const auto listed = std::ranges::find(huData, tile, &HuData::cbCenterCard);
                if (listed == huData.end()) {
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
