/*
 * Works out which discards leave the own hand ready and which tiles would then win, and hands the
 * results to the screen. At the start of the turn the slots are tested for readiness; the winning
 * tiles are asked for when a tile is raised, and kept by tile. After the turn the whole hand is
 * tested for the hint button. Answers come through callbacks, so each request carries a key of its
 * hand, and an answer whose key no longer fits is dropped.
 */
#include "Games/Mahjong/TingHints.h"

#include <algorithm>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

// Slots count from 1, so slot 0 leaves nothing out and gives the whole hand. A round must have
// started, as gameStart is read without a test.
HandInfo TingHints::handWithout(int slot) const {
    const auto& cards = logic_.cbCardData();
    HandInfo hand{.handCards = {},
                  .cbOperateCards = logic_.cbOperateCards,
                  .can7dui = logic_.canHu7Dui,
                  .qingyiseSuanFan = logic_.qingyiseSuanFan,
                  .ZhuangJiaFan = logic_.gameStart->wbankerUser == logic_.ownChair() ? 2 : 1,
                  .besides = {}};
    for (int place = 1; place <= cards.size(); ++place) {
        if (place != slot && cards[place] != 0) {
            hand.handCards.push_back(cards[place]);
        }
    }
    // The parts come last, so they find the tiles already in the hand.
    for (const auto* mechanism : logic_.mahjongParts()) {
        mechanism->describeHand(hand);
    }
    return hand;
}

TingHints::HandKey TingHints::keyOf(const HandInfo& hand) const {
    // Sorted, so that a hand whose tiles have merely changed places still has the same key.
    auto tiles = hand.handCards;
    std::sort(tiles.begin(), tiles.end());
    std::vector<int> melds;
    for (const auto& meld : hand.cbOperateCards) {
        melds.insert(melds.end(), {meld.cbWeaveKind, meld.cbCenterCard});
    }
    return {tiles, melds, logic_.MagicIndex, hand.besides};
}

// Equal tiles give the same hand, and are tested once.
void TingHints::StartCheckHuCard() {
    guessTingTable.clear();
    removeTingPaiIndex.clear();
    std::map<int, bool> ready;
    const auto& cards = logic_.cbCardData();
    for (int slot = 1; slot <= cards.size(); ++slot) {
        const int tile = cards[slot];
        if (tile == 0) {
            continue;
        }
        if (!ready.count(tile)) {
            // Three equal tiles cost one test and put three slots into the set.
            ready[tile] = logic_.game->huLogic->IsTingPai(handWithout(slot));
        }
        if (ready[tile]) {
            removeTingPaiIndex.insert(slot);
        }
    }
    logic_.ShowChuPaiTextAnim(true);
}

void TingHints::ShowTingHuArrows() {
    const auto& hand = *logic_.cardControllers[0];
    for (const int slot : removeTingPaiIndex) {
        if (Vector3 place; !hand.isGrey(slot) && hand.GetIndex(slot, place)) {
            logic_.screen().ShowTingHuArrow(slot, place);
        }
    }
}

void TingHints::preview(int slot) {
    HideTingPai();
    if (!removeTingPaiIndex.count(slot)) {
        return;
    }
    // Set before the request, because ShowTingPaiInfo compares it with the slot of the answer.
    previewed = slot;
    const int tile = logic_.cbCardData()[slot];
    if (const auto known = guessTingTable.find(tile); known != guessTingTable.end()) {
        logic_.screen().ShowTingPai(known->second);
        return;
    }
    const auto hand = handWithout(slot);
    logic_.game->huLogic->GetHuData(hand,
                                    [this, slot, key = keyOf(hand)](const std::vector<HuData>& records) {
                                        ShowTingPaiInfo(slot, key, records);
                                    });
}

// The answer may be late: it counts only for the hand it was asked for, and shows only while its tile is
// raised.
void TingHints::ShowTingPaiInfo(int slot, const HandKey& key, const std::vector<HuData>& records) {
    // gameStart is tested before handWithout, which reads through it.
    if (!logic_.canSendCard || !logic_.gameStart || key != keyOf(handWithout(slot))) {
        return;
    }
    // The answer is kept even if another tile is raised by now; raising this tile or an equal one
    // again needs no new request.
    const auto& tiles = guessTingTable[logic_.cbCardData()[slot]] = calculateGuessTingPaiData(records);
    if (previewed == slot) {
        logic_.screen().ShowTingPai(tiles);
    }
}

void TingHints::StartCheckTingPaiData() {
    if (logic_.canSendCard || !logic_.isSeat(logic_.ownChair())) {
        return;
    }
    auto hand = handWithout(0);
    // Changed in this copy alone. The key leaves the flag out, so ShowHuPaiInfo can compare with a
    // plain handWithout(0).
    hand.qingyiseSuanFan = true;
    if (!logic_.game->huLogic->IsTingPai(hand)) {
        huPaiCardInfo.reset();
        logic_.screen().ShowTingPaiButton(false);
        return;
    }
    logic_.game->huLogic->GetHuData(
        hand, [this, key = keyOf(hand)](const std::vector<HuData>& records) { ShowHuPaiInfo(key, records); });
}

void TingHints::ShowHuPaiInfo(const HandKey& key, const std::vector<HuData>& records) {
    if (logic_.gameStart && key == keyOf(handWithout(0))) {
        // The raw records are kept, not finished tips, so that ShowTingData counts the remaining
        // tiles at the moment of the press.
        huPaiCardInfo = records;
        logic_.screen().ShowTingPaiButton(true);
    }
}

void TingHints::ShowTingData() {
    if (huPaiCardInfo) {
        logic_.screen().ShowTingPai(calculateGuessTingPaiData(*huPaiCardInfo));
    } else {
        logic_.screen().ShowTingPaiButton(false);
    }
}

std::vector<TingTile> TingHints::calculateGuessTingPaiData(const std::vector<HuData>& records) const {
    std::vector<TingTile> tiles;
    for (const auto& record : records) {
        const int tile = record.cbCenterCard;
        tiles.push_back({tile, record.times, getCardCount(tile), logic_.tileName(tile)});
    }
    return tiles;
}

int TingHints::getCardCount(int tile) const {
    const auto& cards = logic_.cbCardData();
    const auto held = static_cast<int>(std::count(cards.begin(), cards.end(), tile));
    // Of four equal tiles, one played and two in the hand leave 4 - 1 - 2 = 1. A raised tile still
    // counts as held.
    return std::max(0, 4 - logic_.playedCards[tile] - held);
}

void TingHints::HideTingPai() {
    // With no raised tile nothing is closed, so tips opened by the hint button stay.
    if (previewed) {
        previewed = 0;
        logic_.screen().HideTingPai();
    }
}

void TingHints::HideAllTingPaiControl() {
    previewed = 0;
    logic_.screen().HideTingPai();
    logic_.screen().HideTingHuArrows();
}

void TingHints::reset() {
    logic_.screen().ShowTingPaiButton(false);
    removeTingPaiIndex.clear();
    guessTingTable.clear();
    huPaiCardInfo.reset();
}

}  // namespace tables
