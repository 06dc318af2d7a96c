/*
 * Shows how flowers are laid aside and replaced, and keeps the count of each chair in flowerNums.
 * After the deal beforeFirstTurn plays the stored rounds one after another; later draw shows a
 * single flower, which holds the table at the own seat and runs in shown_ for any other. Both ways
 * end in layAside, which raises the count and takes as many tiles from the wall. In a round the
 * rule for the effect sets the order: with one the count comes before the places are filled,
 * without one after it.
 */
#include "Games/Mahjong/Parts/Flowers.h"

#include <algorithm>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"

namespace tables {

namespace {

constexpr double flashTime = 1;
constexpr Vector3 aboveTile{0, 58, 0};
constexpr Vector3 belowSpeech{112, 16, 0};  // at the bottom

std::string badge(const SeatGroup& seat) {
    return seat.name + "/Hua_Ico" + seat.name;
}

}  // namespace

void Flowers::buildScene(SceneObject& panel, const MahjongProfile& profile, const FlowerRules& rules) {
    for (const auto& seat : profile.seats) {
        const double inward = seat.place.x < 0 ? 1 : -1;
        // Seats in the lower half take the fixed place, the others one that is shifted 80 towards
        // the middle.
        const auto place = seat.place.y < 0 ? belowSpeech : Vector3{inward * 80, 47, 0};
        auto& count = hidden(addSprite(panel, badge(seat), place, "toast", 56, 26));
        addLabel(count, "Icon", {-13, 0, 0}, "花", 16);
        addLabel(count, "Hua", {11, 0, 0}, "0", 18);
        auto& flash = hidden(addLabel(count, "Hua_eff", {-13, 0, 0}, "花", 30));
        flash.addComponent<SwitchFontController>().Switch(0);
        flash.addComponent<HideAfter>(flashTime);
    }
    for (int slot = 1; slot <= profile.handSlots; ++slot) {
        auto& mark = hidden(addLabel(panel, rules.slotMarks + std::to_string(slot), {}, "花", 34));
        mark.addComponent<SwitchFontController>().Switch(0);
    }
}

int Flowers::getHuaCount(int chair) const {
    const auto count = flowerNums.find(chair);
    return count == flowerNums.end() ? 0 : count->second;
}

void Flowers::changeHuaCount(int chair, int number) {
    if (!table->isSeat(chair)) {
        return;
    }
    // A chair without an entry starts from 0. A number of 0 is allowed: it brings up the badge
    // with its total, but no flash.
    const int total = flowerNums[chair] += number;
    const auto& seat = table->profile.seats.at(table->ConvertUserChair(chair));
    const auto shown = table->screen().scriptPanel.need(badge(seat));
    shown->SetActive(true);
    shown->find("Hua")->get<Label>()->text = std::to_string(total);
    if (number != 0) {
        shown->find("Hua_eff")->get<HideAfter>()->Show();
    }
}

void Flowers::layAside(int chair, int number, bool bTail) {
    if (rules.effect != 0) {
        table->screen().ShowUIAnim(rules.effect, table->ConvertUserChair(chair), chair);
    }
    changeHuaCount(chair, number);
    for (int tile = 0; tile < number; ++tile) {
        table->takeFromWall(bTail);
    }
}

std::vector<int> Flowers::flowersOf(int chair) const {
    const auto& cards = table->hand(chair);
    std::vector<int> slots;
    // Slots count from 1. If first were 34, a hand of 3, 35, 12, 36 would give slots 2 and 4.
    for (int slot = 1; slot <= cards.size(); ++slot) {
        if (cards[slot] >= rules.first) {
            slots.push_back(slot);
        }
    }
    return slots;
}

Coroutine Flowers::beforeFirstTurn() {
    table->shaiZi->Close();
    // The player who begins has one tile more, in the last slot; a known hand shows it as drawn.
    if (const int first = table->gameStart->wCurrentUser; table->isSeat(first) && table->knowsHand(first)) {
        table->handAt(first).GetCard(table->tileName(table->hand(first)[table->mahjong.handSlots]));
    }
    // Adding 0 shows the badge at every seat before the first round.
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        changeHuaCount(chair, 0);
    }
    if (rules.before > 0) {
        co_await WaitForSeconds(rules.before);
    }
    // An index stays good if rounds grows during a wait, and a round added then is still played.
    // showRound takes its round by value, so it doesn't depend on the vector either.
    for (std::size_t i = 0; i < rounds.size(); ++i) {
        co_await showRound(rounds[i]);
    }
}

// Places are filled in the order of the hand.
Coroutine Flowers::showRound(Round round) {
    const auto count = [&] {
        for (const auto& [chair, number] : round.laid) {
            if (number > 0) {
                layAside(chair, number, true);
            }
        }
    };
    std::map<int, std::vector<int>> places;
    for (const auto& [chair, tiles] : round.cbFillCard) {
        auto slots = flowersOf(chair);
        // Only as many places are filled as there are both flowers and new tiles: of three flowers
        // with two tiles, the first two. Cut before marking, so that no mark stands over a place
        // that stays.
        slots.resize(std::min(slots.size(), tiles.size()));
        if (chair == table->ownChair()) {
            std::ranges::for_each(slots, [this](int slot) { mark(slot, true); });
        }
        if (!slots.empty()) {
            places[chair] = std::move(slots);
        }
    }
    if (rules.effect != 0) {
        count();
    }
    // All chairs are filled between the same two pauses, so a round takes no longer with more of
    // them. Without a place to fill both pauses fall away.
    if (!places.empty()) {
        co_await WaitForSeconds(rules.marked);
        for (const auto& [chair, slots] : places) {
            const auto& tiles = round.cbFillCard.at(chair);
            for (std::size_t i = 0; i < slots.size(); ++i) {
                table->hand(chair)[slots[i]] = tiles[i];
                table->handAt(chair).SetCard(slots[i], table->tileName(tiles[i]), true);
            }
            if (rules.sorts) {
                sortStanding(chair);
            }
        }
        co_await WaitForSeconds(rules.filled);
        hideMarks();
    }
    if (rules.effect == 0) {
        count();
    }
    if (rules.after > 0) {
        co_await WaitForSeconds(rules.after);
    }
}

void Flowers::sortStanding(int chair) {
    auto& cards = table->hand(chair);
    std::sort(cards.begin(), cards.end() - 1, [this](int a, int b) { return table->SortCardFunction(a, b); });
    // Every slot is shown again, since the sort may have moved any of them.
    for (int slot = 1; slot <= cards.size(); ++slot) {
        table->handAt(chair).SetCard(slot, table->tileName(cards[slot]), true);
    }
}

void Flowers::draw(int chair, int tile, bool bTail) {
    if (!table->isSeat(chair)) {
        return;
    }
    if (chair == table->ownChair()) {
        if (auto* logic = live()) {
            logic->endOffer();  // the draw behind it, which ends offers, waits
        }
        // The table holds the own sequence; the others lie in shown_, which beforeRoundEnd
        // finishes and endSequences clears.
        table->hold(showDrawn(chair, tile, bTail));
    } else {
        shown_.start(showDrawn(chair, tile, bTail));
    }
}

Coroutine Flowers::showDrawn(int chair, int tile, bool bTail) {
    const bool own = chair == table->ownChair();
    double unmarked = rules.drawn;
    if (own) {
        auto& hand = table->handAt(chair);
        // Has to look before GetCard puts the new tile there: one that already lies in the draw
        // slot adds drawnAgain to the wait.
        unmarked += hand.slots()[hand.drawSlot()].empty() ? 0 : rules.drawnAgain;
        hand.GetCard(table->tileName(tile));
    }
    if (unmarked > 0) {
        co_await WaitForSeconds(unmarked);
    }
    // Another seat's flower is counted here with or without an effect, since no mark is shown for
    // it that the count could wait for.
    if (rules.effect != 0 || !own) {
        layAside(chair, 1, bTail);
    }
    if (!own) {
        co_return;
    }
    mark(table->mahjong.handSlots, true);
    co_await WaitForSeconds(rules.drawnMarked);
    hideMarks();
    if (rules.effect == 0) {
        layAside(chair, 1, bTail);
    }
    if (auto* logic = live()) {
        logic->hints.StartCheckTingPaiData();  // flowers count
    }
}

void Flowers::mark(int slot, bool visible) {
    const auto shown = table->screen().scriptPanel.need(rules.slotMarks + std::to_string(slot));
    Vector3 place;
    // Hiding needs no position, so GetIndex is asked only for a mark that is to appear. If it
    // finds none, the mark is left as it was.
    if (!visible || table->handAt(table->ownChair()).GetIndex(slot, place)) {
        shown->localPosition = place + aboveTile;
        shown->SetActive(visible);
    }
}

void Flowers::hideMarks() {
    for (int slot = 1; slot <= table->mahjong.handSlots; ++slot) {
        mark(slot, false);
    }
}

void Flowers::describeHand(HandInfo& hand) const {
    hand.besides.push_back(getHuaCount(table->ownChair()));
}

void Flowers::onRestore(const GameSceneInfo&) {
    // The numbers are added to what flowerNums holds, so the counts must be empty before. restored
    // needs an entry for each chair, as at() throws without one.
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        changeHuaCount(chair, restored.at(chair));
    }
}

void Flowers::endSequences() {
    // A sequence that is cut short doesn't reach its own hideMarks, so the marks are hidden here.
    shown_.clear();
    hideMarks();
}

void Flowers::ResetAll() {
    rounds.clear();
    flowerNums.clear();
    for (const auto& seat : table->profile.seats) {
        table->screen().show(badge(seat), false);
    }
}

}  // namespace tables
