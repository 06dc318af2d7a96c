/*
 * Lays out the player's hand in columns and lets him mark, group and search cards in it.
 * showPokers splits the sorted hand into the columns he has made, myPokerList, and the rest,
 * NewHandPokers; draw puts the rest first and his columns behind it. Marks live in the mask of the
 * card widgets, where taps, drags and the suit buttons set them and selectedPokers reads them.
 * Making or dissolving a column changes myPokerList and then calls showPokers, which brings the
 * widgets in line again.
 */
#include "Games/HAGD/HAGDHand.h"

#include <algorithm>
#include <string>

#include "Games/Cards/CardTable.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"

namespace tables::HAGD {

namespace {

// Columns 1 to 15 show the rest of the hand, 16 to 27 the columns that the player has made.
constexpr int rankColumns = 15;
constexpr int allColumns = 27;
constexpr int rows = 10;
constexpr double cardWidth = 104;
constexpr double cardHeight = 143;

struct SuitButton {
    HAGDRules::Suit suit;
    const char* name;
    const char* picture;
};
constexpr std::array<SuitButton, 4> suitButtons{{{HAGDRules::spades, "spade", "heitao"},
                                                 {HAGDRules::hearts, "heart", "hongtao"},
                                                 {HAGDRules::clubs, "club", "meihua"},
                                                 {HAGDRules::diamonds, "diamond", "fangkuai"}}};

std::string suitPath(const SuitButton& button) {
    return std::string("play1Right/TongHuaShun/") + button.name;
}

// The more columns there are, the closer they lie. A replay leaves room beside them.
double pitchOf(int shown) {
    constexpr int few = 9;
    constexpr std::array pitches{120.0, 106.0, 96.0, 96.0, 90.0, 85.0, 78.0};
    constexpr std::array recordPitches{110.0, 96.0, 86.0, 76.0, 70.0, 64.0, 60.0};
    if (shown > rankColumns) {
        // Beyond 15 columns the pitch shrinks evenly, from 67 for 16 columns to 45 for all 27.
        return 45 + 2 * (allColumns - shown);
    }
    // Up to 9 columns use the first pitch and 15 the last of the seven. Twelve columns give index
    // 3, which is 96, or 76 in a replay.
    const auto place = static_cast<std::size_t>(std::max(shown, few) - few);
    return CardTable::getInstance()->isRecordMode() ? recordPitches.at(place) : pitches.at(place);
}

}  // namespace

void HAGDHand::buildScene(SceneObject& panel) {
    auto& group = *panel.find("play1_Card1");
    group.localPosition = {0, -444, 0};
    for (int column = 1; column <= allColumns; ++column) {
        auto& cards = group.add("Card" + std::to_string(column), {0, 117, 0});
        for (int row = 1; row <= rows; ++row) {
            // All 270 cards are made once and hidden; drawing switches them on and off and never
            // creates any.
            hidden(cards.add("Card" + std::to_string(row))).addComponent<PokerCard>(cardWidth, cardHeight);
        }
    }

    auto& tools = panel.add("play1Right", {0, -110, 0});
    double x = -565;
    for (const auto& button : suitButtons) {
        addButton(panel, suitPath(button), {x, 0, 0}, "", 56, 56);
        // The ending 2 stands for a suit without a straight flush, as in showTools.
        addSprite(panel, suitPath(button) + "/Icon", {}, std::string(button.picture) + "2", 44, 44);
        x += 62;
    }
    addButton(tools, "ChongXinZhengLi", {400, 0, 0}, "重新整理", 130);
    // Lies exactly over the button before it; ResetBtn sees to it that at most one of them is
    // shown.
    hidden(addButton(tools, "LiChengYiLie", {400, 0, 0}, "理成一列", 130));
}

HAGDHand::HAGDHand(const HAGDRules& rules, const ScriptPanel& panel, std::function<void()> onRefuse)
    : rules_(rules),
      panel_(panel),
      onRefuse_(std::move(onRefuse)),
      selfPokerUI(allColumns, Slots<Ref<PokerCard>>(rows)) {
    // Columns and rows count from 1, in the slots as in the widgets' names.
    for (int column = 1; column <= allColumns; ++column) {
        for (int row = 1; row <= rows; ++row) {
            const auto card = panel.need<PokerCard>("play1_Card1/Card" + std::to_string(column) + "/Card" +
                                                    std::to_string(row));
            const auto object = card->object().ref();
            const Place place{column, row};
            selfPokerUI[column][row] = card;
            ScriptHelper::AddClick(object, [this, place] { toggle(place); });
            ScriptHelper::AddDragStart(object, [this, place] {
                // The first card is noted as well, so that the drag events that follow over it
                // don't switch it back.
                dragStart = {place};
                toggle(place);
            });
            ScriptHelper::AddDrag(object, [this] { OnDragSelectPoker(); });
            ScriptHelper::AddDragEnd(object, [this] { dragStart.clear(); });
        }
    }
    for (const auto& button : suitButtons) {
        ScriptHelper::AddClick(panel.need(suitPath(button)),
                               [this, suit = button.suit] { TongHuaShun(suit); });
    }
    ScriptHelper::AddClick(panel.need("play1Right/LiChengYiLie"), [this] { LiChengYiLie(); });
    HAGDHand::showPokers(false);
}

// What the player's columns hold is a part of the hand; the rest is free.
void HAGDHand::showPokers(bool) {
    rules_.SortPoker(selfPokers);
    if (selfPokers.empty()) {
        shunCount = {};
    }
    NewHandPokers = selfPokers;
    // Each card kept in a column uses up one equal card of the hand, since two packs hold every
    // card twice. With a column {5, 5} and a hand {5, 7} the first 5 stays, the second is dropped,
    // and 7 is left as the rest.
    for (Cards& column : myPokerList) {
        std::erase_if(column, [this](int card) {
            const auto held = std::ranges::find(NewHandPokers, card);
            if (held == NewHandPokers.end()) {
                return true;
            }
            NewHandPokers.erase(held);
            return false;
        });
    }
    panel_.need("MengBan")->SetActive(false);
    // The widgets are shared with the partner's cards, so showing the own hand ends that view.
    partner_.clear();
    draw(NewHandPokers);
    ResetBtn(false);
    showTools();
}

void HAGDHand::showPartner(const Cards& pokers) {
    partner_ = pokers;
    draw(partner_);
}

void HAGDHand::takeFromPartner(const Cards& played) {
    // Empty means that the partner's cards aren't on view, and then the widgets must not be
    // redrawn with them.
    if (!partner_.empty()) {
        RemovePoker(partner_, played);
        draw(partner_);
    }
}

void HAGDHand::draw(const Cards& pokers) {
    // It holds places, not cards, and after a redraw the same place may show another card.
    dragStart.clear();
    auto columns = rules_.CalculatePokerList(pokers);
    // The order matters: takeFromColumns relies on the player's columns starting right after the
    // first 15.
    columns.insert(columns.end(), myPokerList.begin(), myPokerList.end());
    const auto shown =
        static_cast<int>(std::ranges::count_if(columns, [](const Cards& column) { return !column.empty(); }));
    // Nine columns at a pitch of 120 run from -480 to 480. Empty columns take no room.
    double x = 60 - shown / 2.0 * pitchOf(shown);
    for (int column = 1; column <= allColumns; ++column) {
        const Cards& cards = columns.at(static_cast<std::size_t>(column - 1));
        drawColumn(column, cards);
        if (!cards.empty()) {
            // The parent of a column's first card is the column itself, so all its cards move
            // together.
            selfPokerUI[column][1]->object().parent()->localPosition.x = x;
            x += pitchOf(shown);
        }
    }
}

// The lowest card is seen whole, of the others what they are. High columns leave the table free.
void HAGDHand::drawColumn(int column, const Cards& pokers) {
    constexpr double highest = 116;
    constexpr double widest = 58;
    const int count = std::min(static_cast<int>(pokers.size()), rows);
    // Three cards lie 58 apart, five 29, so a column never rises above 116. The inner maximum
    // avoids a division by zero for a single card.
    const double distance = std::min(widest, highest / std::max(1, count - 1));
    for (int row = 1; row <= rows; ++row) {
        auto& card = cardAt({column, row});
        card.object().SetActive(row <= count);
        if (row <= count) {
            const int code = pokers.at(static_cast<std::size_t>(row - 1));
            card.setCardToSprite(code, false, rules_.isWild(code));
            card.seen = row < count ? distance : 0;
            card.object().localPosition.y = (count - row) * distance;
        }
    }
}

void HAGDHand::showTools() {
    const bool holds = !selfPokers.empty();
    for (const auto* tools : {"play1Right/TongHuaShun", "play1Right/KanZhuoMian"}) {
        panel_.need(tools)->SetActive(holds);
    }
    if (!holds) {
        panel_.need<Button>("play1Right/KanZhuoMian")->press(false);  // it hides the cards while it is held
    }
    for (const auto& button : suitButtons) {
        // Searches the whole hand, including cards that already lie in the player's own columns.
        const bool any = !rules_.GetAllShunList(button.suit, selfPokers).empty();
        panel_.need<Sprite>(suitPath(button) + "/Icon")->spriteName =
            std::string(button.picture) + (any ? "" : "2");
    }
}

void HAGDHand::EnableTouch(bool enabled) {
    for (const auto& column : selfPokerUI) {
        for (const auto& card : column) {
            card->object().get<Button>()->enabled = enabled;
        }
    }
}

template <class Fits>
HAGDHand::Place HAGDHand::find(const Fits& fits, bool fromRight) const {
    for (int i = 1; i <= allColumns; ++i) {
        // From the right the search begins at column 27, and so meets the player's own columns
        // before the others.
        const int column = fromRight ? allColumns + 1 - i : i;
        for (int row = 1; row <= rows; ++row) {
            const auto& card = cardAt({column, row});
            // Hidden widgets may still carry the code of an earlier card and mustn't match.
            if (card.object().activeSelf() && fits(card)) {
                return {column, row};
            }
        }
    }
    // An empty Place means that nothing was found; it can't be mistaken for a card, as real places
    // count from 1.
    return {};
}

Cards HAGDHand::selectedPokers() const {
    Cards selected;
    for (const auto& column : selfPokerUI) {
        for (const auto& card : column) {
            if (card->object().activeSelf() && card->mask) {
                selected.push_back(card->card);
            }
        }
    }
    return selected;
}

void HAGDHand::ShowSelectedPoker(const Cards& selected) {
    ResetPokersUp();
    mark(selected, false);
}

void HAGDHand::mark(const Cards& selected, bool fromRight) {
    for (const int code : selected) {
        // Skipping marked cards lets a code that is listed twice mark both copies. A code that
        // isn't on view is passed over.
        const auto place =
            find([code](const PokerCard& card) { return card.card == code && !card.mask; }, fromRight);
        if (place != Place()) {
            cardAt(place).mask = true;
            ResetBtn(true);
        }
    }
}

void HAGDHand::ResetPokersUp() {
    for (const auto& column : selfPokerUI) {
        for (const auto& card : column) {
            card->mask = false;
        }
    }
}

void HAGDHand::ClearPokersUp() {
    ResetPokersUp();
    ResetBtn(false);
}

void HAGDHand::toggle(Place place) {
    auto& card = cardAt(place);
    card.mask = !card.mask;
    if (card.mask) {
        ResetBtn(true);
    }
}

void HAGDHand::OnDragSelectPoker() {
    const auto hovered = ScriptHelper::GetUIHoveredObject();
    const auto place = find([&](const PokerCard& card) { return card.object().ref() == hovered; });
    // A card is switched once in a drag, however often the pointer returns to it.
    if (!dragStart.empty() && place != Place() && !std::ranges::count(dragStart, place)) {
        dragStart.push_back(place);
        toggle(place);
    }
}

// One of the two buttons at the same place: with marked cards there is a column to make.
void HAGDHand::ResetBtn(bool marked) {
    panel_.need("play1Right/LiChengYiLie")->SetActive(marked);
    // With an empty hand and no marks neither button is shown.
    panel_.need("play1Right/ChongXinZhengLi")->SetActive(!marked && !selfPokers.empty());
}

// Of equal cards the marked ones go.
void HAGDHand::takeFromColumns(const Cards& taken) {
    for (const int code : taken) {
        auto place = find([code](const PokerCard& card) { return card.card == code && card.mask; });
        if (place == Place()) {
            place = find([code](const PokerCard& card) { return card.card == code; });
        }
        if (place == Place()) {
            continue;
        }
        // Hidden at once, so that an equal code later in the list finds the other copy.
        cardAt(place).object().SetActive(false);
        if (place.first > rankColumns) {
            // Column 16 has index 0. The card must leave the list too: if an equal one remains in
            // the hand, showPokers would otherwise keep it in this column and take the copy from
            // the rest.
            RemovePoker(myPokerList.at(static_cast<std::size_t>(place.first - rankColumns - 1)), {code});
        }
    }
}

void HAGDHand::remove(const Cards& played) {
    // Done first, while the widgets still show the old hand and its marks tell which of two equal
    // cards is meant.
    takeFromColumns(played);
    OwnHand::remove(played);
}

void HAGDHand::dissolveColumns() {
    myPokerList = {};
    // The counts start over whenever the grouping changes, so the next tap on a suit begins with
    // its first straight flush.
    shunCount = {};
    showPokers(false);
}

void HAGDHand::LiChengYiLie() {
    constexpr std::size_t fewest = 4;
    Cards marked = selectedPokers();
    const auto place = std::ranges::find_if(myPokerList, &Cards::empty);
    shunCount = {};
    ResetBtn(false);
    // A column takes 4 to 10 cards, the upper limit being the rows there are to draw them, and
    // needs a free place among the player's columns.
    if (marked.size() < fewest || marked.size() > rows || place == myPokerList.end()) {
        onRefuse_();
        return;
    }
    // Marked cards may come from another of his columns and have to leave it before they enter the
    // new one.
    takeFromColumns(marked);
    HAGDRules::SortPoker_new(marked);
    *place = marked;
    showPokers(false);
}

void HAGDHand::TongHuaShun(HAGDRules::Suit suit) {
    const auto flushes = rules_.GetAllShunList(suit, selfPokers);
    const auto index = static_cast<std::size_t>(suit / HAGDRules::clubs);
    // Clears the counts of all suits, so changing to another suit starts that one from its
    // beginning.
    const auto next = std::exchange(shunCount, {}).at(index);
    ResetPokersUp();
    if (flushes.empty()) {
        ResetBtn(false);
    } else if (next < flushes.size()) {
        // Repeated taps step through the straight flushes: with two of them the first tap marks
        // one, the second the other, the third leaves nothing marked, and the fourth begins again.
        shunCount.at(index) = next + 1;
        mark(flushes[next], true);
    }
}

}  // namespace tables::HAGD
