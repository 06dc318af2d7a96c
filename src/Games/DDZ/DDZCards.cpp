#include "Games/DDZ/DDZCards.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <span>

namespace tables::DDZ {

namespace {

// A play is a run of groups of equal cards, each group with its wings: single cards or pairs.
struct Shape {
    int type;
    int group;  // cards in a group
    int shortest;
    int longest;
    int wings = 0;  // to a group
    int wing = 1;   // cards in a wing
};

constexpr Shape shapes[] = {
    {CT_SINGLE, 1, 1, 1},
    {CT_DOUBLE, 2, 1, 1},
    {CT_THREE, 3, 1, 1},
    {CT_THREE_TAKE_ONE, 3, 1, 1, 1, 1},
    {CT_THREE_TAKE_TWO, 3, 1, 1, 1, 2},
    {CT_FOUR_TAKE_ONE, 4, 1, 1, 2, 1},
    {CT_FOUR_TAKE_TWO, 4, 1, 1, 2, 2},
    {CT_SINGLE_LINE, 1, 5, 12},
    {CT_DOUBLE_LINE, 2, 3, 10},
    {CT_THREE_LINE, 3, 2, 6},
    {CT_THREE_LINE_TAKE_ONE, 3, 2, 5, 1, 1},
    {CT_THREE_LINE_TAKE_TWO, 3, 2, 4, 1, 2},
    {CT_HARD_BOMB_CARD_FOUR, 4, 1, 1},
    {CT_DOUBLELINE_HARD_BOMB, 4, 2, 2},
    {CT_THREELINE_HARD_BOMB, 4, 3, 3},
    {CT_FOURLINE_HARD_BOMB, 4, 4, 4},
    {CT_FIVELINE_HARD_BOMB, 4, 5, 5},
};

const Shape* shapeOf(int type) {
    const auto* shape = std::ranges::find(shapes, type, &Shape::type);
    return shape == std::end(shapes) ? nullptr : shape;
}

const Cards rocket = {bigJoker, smallJoker};

constexpr bool isBomb(int type) {
    return type > CT_THREE_LINE_TAKE_TWO;
}

// The number of groups in a play of so many cards, 0 if the shape allows none.
int lengthOf(const Shape& shape, std::size_t cards) {
    const int count = static_cast<int>(cards);
    const int unit = shape.group + shape.wings * shape.wing;
    const int length = count / unit;
    return count % unit == 0 && length >= shape.shortest && length <= shape.longest ? length : 0;
}

// 3 to 13 are the ranks up to the king; then come the ace, the 2 and the jokers. Runs end at the ace.
constexpr int lowest = 3;
constexpr int ace = 14;

int strength(int card) {
    const int rank = rankOf(card);
    if (isJoker(card)) {
        return rank + 2;
    }
    return rank == 1 || rank == 2 ? rank + 13 : rank;
}

bool ContrastPoker(int a, int b) {
    return strength(a) > strength(b);
}

std::array<Cards, 18> byStrength(const Cards& cards) {
    std::array<Cards, 18> ranks;
    for (const int card : cards) {
        ranks[strength(card)].push_back(card);
    }
    return ranks;
}

// All groups of so many equal cards, the lowest first. No card is in two of them.
std::vector<Cards> groupsIn(const Cards& cards, int size) {
    std::vector<Cards> groups;
    const auto ranks = byStrength(cards);
    for (const Cards& equal : std::span(ranks).subspan(lowest)) {
        for (auto end = equal.end() - std::ssize(equal) % size; end != equal.begin(); end -= size) {
            groups.emplace_back(end - size, end);
        }
    }
    return groups;
}

// All runs of so many groups, the lowest first, each from its highest card down.
std::vector<Cards> linesIn(const Cards& cards, int size, int length) {
    if (length == 1) {
        return groupsIn(cards, size);
    }
    const auto ranks = byStrength(cards);
    std::vector<Cards> lines;
    for (int top = lowest + length - 1; top <= ace; ++top) {
        Cards line;
        for (int rank = top; rank > top - length && std::ssize(ranks[rank]) >= size; --rank) {
            line.insert(line.end(), ranks[rank].begin(), ranks[rank].begin() + size);
        }
        if (std::ssize(line) == size * length) {
            lines.push_back(line);
        }
    }
    return lines;
}

Cards without(Cards cards, const Cards& removed) {
    RemovePoker(cards, removed);
    return cards;
}

Cards joined(Cards cards, std::span<const Cards> groups) {
    for (const Cards& group : groups) {
        cards.insert(cards.end(), group.begin(), group.end());
    }
    return cards;
}

// Sorted cards in the order in which they are played as this shape; empty if they don't have it.
Cards arranged(const Cards& cards, const Shape& shape) {
    const int length = lengthOf(shape, cards.size());
    if (length == 0) {
        return {};
    }
    auto lines = linesIn(cards, shape.group, length);
    std::reverse(lines.begin(), lines.end());
    for (const Cards& line : lines) {
        Cards rest = without(cards, line);
        auto wings = groupsIn(rest, shape.wing);
        if (std::ssize(wings) != length * shape.wings) {
            continue;
        }
        // The wings of a plane stand cheapest first, unless its highest triple already led the cards.
        if (length > 1 && (cards[0] != line[0] || strength(cards[3]) == strength(cards[0]))) {
            SortMutiTable(wings, cards);
            rest = joined({}, wings);
        }
        return joined(line, {&rest, 1});
    }
    return {};
}

// The plays of this shape that beat the last one, the cheapest first.
std::vector<Cards> answers(const Cards& hand, const Shape& shape, const OutCard& last) {
    const int length = lengthOf(shape, last.cbCardData.size());
    if (length == 0) {
        return {};
    }
    auto lines = linesIn(hand, shape.group, length);
    std::erase_if(lines, [&](const Cards& line) { return !ContrastPoker(line[0], last.cbCardData[0]); });
    // Of only two pairs the lower one comes first, whatever it costs.
    if (shape.type != CT_DOUBLE || lines.size() > 2) {
        SortMutiTable(lines, hand);
    }
    if (shape.wings == 0) {
        return lines;
    }

    std::vector<Cards> plays;
    for (const Cards& line : lines) {
        Cards rest = without(hand, line);
        // A triple takes its card from another triple that beats only if there is no other card.
        if (shape.type == CT_THREE_TAKE_ONE) {
            if (const Cards others = without(hand, joined({}, lines)); !others.empty()) {
                rest = others;
            }
        }
        auto wings = groupsIn(rest, shape.wing);
        SortMutiTable(wings, hand);
        // A triple is offered with each pair, everything else with its cheapest wings only.
        const std::size_t choices = shape.type == CT_THREE_TAKE_TWO ? wings.size() : 1;
        for (std::size_t first = 0; first < choices && first + length <= wings.size(); ++first) {
            plays.push_back(joined(line, std::span(wings).subspan(first, length)));
        }
    }
    SortMutiTable(plays, hand);
    return plays;
}

// From the weakest to the strongest.
std::vector<OutCard> bombsIn(const Cards& hand) {
    std::vector<OutCard> bombs;
    for (const Shape& shape : shapes) {
        if (isBomb(shape.type)) {
            for (const Cards& line : linesIn(hand, shape.group, shape.shortest)) {
                bombs.push_back({shape.type, line});
            }
        }
    }
    if (std::ranges::count(hand, smallJoker) && std::ranges::count(hand, bigJoker)) {
        bombs.push_back({CT_ROCKET, rocket});
    }
    return bombs;
}

}  // namespace

void SortPoker(Cards& pokers) {
    std::ranges::stable_sort(pokers, ContrastPoker);
}

OutCard GetSelectedCardType(Cards selected, const OutCard& last) {
    SortPoker(selected);
    if (selected == rocket) {
        return {CT_ROCKET, rocket};
    }
    OutCard play;
    for (const Shape& shape : shapes) {
        const bool preferred = isBomb(shape.type) || shape.type == last.cbCardType;
        if (play.cbCardType != CT_ERROR && !preferred) {
            continue;
        }
        if (const Cards cards = arranged(selected, shape); !cards.empty()) {
            play = {shape.type, cards};
        }
    }
    // Three fours are a bomb or nothing.
    if (!isBomb(play.cbCardType) && groupsIn(selected, 4).size() >= 3) {
        return {};
    }
    return play;
}

bool ContrastPokers(const OutCard& last, const OutCard& play) {
    if (play.cbCardType == CT_ERROR) {
        return false;
    }
    if (last.cbCardData.empty()) {
        return true;
    }
    if (play.cbCardType != last.cbCardType) {
        return isBomb(play.cbCardType) && play.cbCardType > last.cbCardType;
    }
    return play.cbCardData.size() == last.cbCardData.size() &&
           ContrastPoker(play.cbCardData[0], last.cbCardData[0]);
}

std::vector<Cards> CalculatePoker(const Cards& hand, const OutCard& last) {
    // A four is never broken up: it is a bomb.
    Cards rest = without(hand, joined({}, groupsIn(hand, 4)));
    std::erase(rest, 0);

    std::vector<Cards> hints;
    if (const Shape* shape = shapeOf(last.cbCardType)) {
        hints = answers(rest, *shape, last);
    }
    for (const OutCard& bomb : bombsIn(hand)) {
        if (ContrastPokers(last, bomb)) {
            hints.push_back(bomb.cbCardData);
        }
    }
    return hints;
}

Cards straightAmong(const Cards& swept) {
    const OutCard play = GetSelectedCardType(swept, {});
    // A straight counts as a play only if it was swept from its highest card down.
    if (play.cbCardType != CT_ERROR && (play.cbCardType != CT_SINGLE_LINE || play.cbCardData == swept)) {
        return {};
    }
    Cards longest;
    for (const int type : {CT_SINGLE_LINE, CT_DOUBLE_LINE}) {
        const Shape& shape = *shapeOf(type);
        for (int length = shape.shortest; length <= shape.longest; ++length) {
            auto lines = linesIn(swept, shape.group, length);
            SortMutiTable(lines, swept);
            if (!lines.empty() && lines[0].size() >= longest.size()) {
                longest = lines[0];
            }
        }
    }
    return longest;
}

}  // namespace tables::DDZ
