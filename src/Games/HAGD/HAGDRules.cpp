/*
 * Tells what a set of cards is as a play, whether it beats another, and what a hand can answer.
 * sorted() splits cards into the wild ones and the rest by rank, and valueOf makes a type and a
 * value of them, on which comparisons and hints rest. CalculatePoker gathers answers of the same
 * type from groupsIn, fullHousesIn or runsIn and then adds the stronger bombs from bombsIn.
 * CurrentSeries, the level's rank with the ace as 1, enters through strength, so results hold for
 * the level set at the time of the call.
 */
#include "Games/HAGD/HAGDRules.h"

#include <algorithm>
#include <array>
#include <functional>
#include <iterator>
#include <span>
#include <utility>

namespace tables::HAGD {

// Neighbouring ranks with so many cards each. An ace opens a run or closes it; the level plays no part.
struct HAGDRules::Run {
    int type;
    int group;
    int length;

    int cards() const { return group * length; }
    // The last place is 14, the ace above the king: five ranks start at 10 at the latest, two
    // ranks at 13.
    int highestStart() const { return 15 - length; }
    static int rankAt(int place) { return place == 14 ? 1 : place; }
};

// What ranks a play: the strength of its cards, or the start of its run.
struct HAGDRules::Value {
    int type = CT_ERROR;
    int value = 0;

    // Compares the type first and the value second, in the order of the fields. The order of the
    // types therefore decides between unlike bombs.
    auto operator<=>(const Value&) const = default;
};

// The wild cards, and all others by rank.
struct HAGDRules::Sorted {
    Cards wild;
    std::array<Cards, 16> ranks;
};

const HAGDRules::Run HAGDRules::straight{CT_SHUN_ZI, 1, 5};
const HAGDRules::Run HAGDRules::plate{CT_GANG_BAN, 3, 2};
const HAGDRules::Run HAGDRules::threePairs{CT_SAN_LIAN_DUI, 2, 3};

namespace {

// Indexed by the number of cards, so 4 gives CT_SI_ZHANG_BOMB. Its size also limits such plays to
// 10 cards.
constexpr std::array equalCards = {
    HAGDRules::CT_ERROR,          HAGDRules::CT_SINGLE,         HAGDRules::CT_DOUBLE,
    HAGDRules::CT_THREE_TIAO,     HAGDRules::CT_SI_ZHANG_BOMB,  HAGDRules::CT_WU_ZHANG_BOMB,
    HAGDRules::CT_LIU_ZHANG_BOMB, HAGDRules::CT_QI_ZHANG_BOMB,  HAGDRules::CT_BA_ZHANG_BOMB,
    HAGDRules::CT_JIU_ZHANG_BOMB, HAGDRules::CT_SHI_ZHANG_BOMB,
};

const Cards fourKings = {bigJoker, bigJoker, smallJoker, smallJoker};

constexpr bool isBomb(int type) {
    return type >= HAGDRules::CT_SI_ZHANG_BOMB;
}

void add(Cards& cards, std::span<const int> more) {
    cards.insert(cards.end(), more.begin(), more.end());
}

}  // namespace

// Gives 0 for an empty place and -1 for what is no card. Jokers are accepted under the server's
// numbers alone.
int HAGDRules::fromServer(int byte) {
    if (byte == 0x41 || byte == 0x42) {
        return byte == 0x41 ? smallJoker : bigJoker;
    }
    return byte == 0 || (isCard(byte) && !isJoker(byte)) ? byte : -1;
}

int HAGDRules::toServer(int card) {
    return isJoker(card) ? (card == smallJoker ? 0x41 : 0x42) : card;
}

// The functions hold a pointer to this object, so it must outlive them, and they follow a later
// change of the level.
CardRules HAGDRules::cardRules() const {
    return {.SortPoker = [this](Cards& pokers) { SortPoker(pokers); },
            .GetSelectedCardType = std::bind_front(&HAGDRules::GetSelectedCardType, this),
            .ContrastPokers = std::bind_front(&HAGDRules::ContrastPokers, this),
            .CalculatePoker = std::bind_front(&HAGDRules::CalculatePoker, this),
            .straightAmong = [](const Cards&) { return Cards(); }};
}

std::map<int, PlayLook> HAGDRules::playLooks() {
    const PlayLook bomb{.voice = "zhadan", .sound = "Special_Bomb_（zhadan）", .effect = "TeXiao/ZhaDan"};
    std::map<int, PlayLook> looks{
        {CT_SINGLE, {.voice = "", .namesCard = true}},
        {CT_DOUBLE, {.voice = "dui", .namesCard = true}},
        {CT_THREE_TIAO, {.voice = "tuple", .namesCard = true}},
        {CT_SHUN_ZI, {.voice = "shunzi", .effect = "TeXiao/ShunZi"}},
        {CT_HU_LU, {.voice = "sandaiyidui", .effect = "TeXiao/SanDaiEr"}},
        {CT_GANG_BAN, {.voice = "feiji", .sound = "Special_plane", .effect = "TeXiao/GangBan"}},
        {CT_SAN_LIAN_DUI, {.voice = "liandui", .effect = "TeXiao/SanLianDui"}},
        {CT_TONG_HUA_SHUN, {.voice = bomb.voice, .sound = bomb.sound, .effect = "TeXiao/TongHuaShun"}},
        {CT_FOUR_KING, {.voice = "wangzha", .sound = "Special_Bomb（wangzha）", .effect = "TeXiao/WangZha"}},
    };
    // emplace leaves existing entries as they are, so a type listed above keeps its own look.
    for (int type = CT_SI_ZHANG_BOMB; type < CT_FOUR_KING; ++type) {
        looks.emplace(type, bomb);
    }
    return looks;
}

// The ranks up to the king, the ace, the level, the jokers.
int HAGDRules::strength(int card) const {
    const int rank = rankOf(card);
    // The 2 leaves room for the level at 15. At level 5 a king has 13, an ace 14 and a five 15,
    // and both jokers lie above.
    if (isJoker(card)) {
        return rank + 2;
    }
    if (rank == CurrentSeries) {
        return 15;
    }
    return rank == 1 ? 14 : rank;
}

// Strongest first. At equal strength the wild cards stand in front, and the others keep their
// order.
void HAGDRules::SortPoker(Cards& pokers) const {
    std::ranges::stable_sort(pokers, std::greater(),
                             [this](int card) { return std::pair(strength(card), isWild(card)); });
}

void HAGDRules::SortPoker_new(Cards& pokers) {
    std::ranges::stable_sort(pokers, std::greater(), rankOf);
}

// The columns run from the strongest to the weakest, at 17 minus the strength, and empty ones are
// kept so that a rank's column doesn't depend on the hand.
std::vector<Cards> HAGDRules::CalculatePokerList(const Cards& pokers) const {
    std::vector<Cards> columns(18);
    for (const int card : pokers) {
        columns[17 - strength(card)].push_back(card);
    }
    columns.resize(16);  // there is no rank below the 2
    // The level's cards have moved to strength 15, so the column of their usual rank is empty and
    // is taken out: column 12 at level 5, column 3 at the ace. 15 columns remain.
    columns.erase(columns.begin() + 17 - (CurrentSeries == 1 ? 14 : CurrentSeries));
    for (Cards& column : columns) {
        std::ranges::sort(column, std::greater());
    }
    return columns;
}

// Wild cards count on neither side: one can't be paid, and holding one doesn't keep the next best
// card from being paid.
bool HAGDRules::mayPay(int card, const Cards& hand) const {
    return !isWild(card) && std::ranges::none_of(hand, [&](int other) {
        return !isWild(other) && ContrastPoker(other, card);
    });
}

bool HAGDRules::mayReturn(int card) const {
    // The strength decides, not the number on the card: at level 5 a five has 15 and can't be
    // returned.
    return strength(card) >= 2 && strength(card) <= 10;
}

HAGDRules::Sorted HAGDRules::sorted(const Cards& cards) const {
    Sorted sorted;
    for (const int card : cards) {
        (isWild(card) ? sorted.wild : sorted.ranks[rankOf(card)]).push_back(card);
    }
    return sorted;
}

// 0 if the cards are no such run. Wild cards extend it upwards as far as it goes.
int HAGDRules::runStart(const Cards& cards, const Run& run) const {
    if (std::ssize(cards) != run.cards()) {
        return 0;
    }
    const auto [wild, ranks] = sorted(cards);
    // Each start counts the natural cards that fit, at most one group for each place, and the wild
    // cards fill the gaps. A surplus or foreign card leaves the count short. 5 6 7 with two wild
    // cards reach 4 at start 6 and 5 at start 5, which is the result.
    for (int start = run.highestStart(); start > 0; --start) {
        auto fitting = std::ssize(wild);
        for (int place = start; place < start + run.length; ++place) {
            fitting += std::min(std::ssize(ranks[Run::rankAt(place)]), std::ptrdiff_t(run.group));
        }
        if (fitting == run.cards()) {
            return start;
        }
    }
    return 0;
}

// Five cards with the triple first; empty if they are none. Of two ranks the higher is the triple if it can
// be.
Cards HAGDRules::fullHouse(const Cards& cards) const {
    auto [wild, ranks] = sorted(cards);
    std::vector<Cards> groups;
    std::ranges::copy_if(ranks, std::back_inserter(groups),
                         [](const Cards& group) { return !group.empty(); });
    // Wild cards are in no group, so two groups mean exactly two natural ranks.
    if (cards.size() != 5 || groups.size() != 2) {
        return {};
    }
    std::ranges::sort(groups, std::greater(), [this](const Cards& group) { return strength(group[0]); });
    // The second turn swaps the roles. With 9 9 9 K and a wild card, three nines are too many for
    // the pair, so they become the triple and the wild card joins the K.
    for (int turn = 0; turn < 2; ++turn, std::swap(groups[0], groups[1])) {
        const Cards& triple = groups[0];
        const Cards& pair = groups[1];
        // A wild card can't stand for a joker, so a pair of jokers must be complete.
        const bool paired = isJoker(pair[0]) ? pair.size() == 2 : pair.size() <= 2;
        if (isJoker(triple[0]) || triple.size() > 3 || !paired) {
            continue;
        }
        // The pair has at most two natural cards, so triple and wild cards are at least three and
        // first() never asks for too many. At most two wild cards go in front, which puts a
        // natural card of the triple at index 2, where valueOf reads the strength.
        const auto joining = std::span(wild).first(3 - triple.size());
        Cards house(joining.begin(), joining.end());
        add(house, triple);
        add(house, std::span(wild).subspan(joining.size()));
        add(house, pair);
        return house;
    }
    return {};
}

// typeToBeat matters only where cards can be read as two kinds of run. Cards that make no play, or
// none at all, give CT_ERROR.
HAGDRules::Value HAGDRules::valueOf(const Cards& cards, int typeToBeat) const {
    const auto [wild, ranks] = sorted(cards);
    if (std::ranges::is_permutation(cards, fourKings)) {
        return {CT_FOUR_KING};
    }
    if (!cards.empty() && cards.size() < equalCards.size()) {
        const Cards& group = *std::ranges::max_element(ranks, {}, &Cards::size);
        // Without any natural card, the wild ones count with their own strength.
        const int card = group.empty() ? wild[0] : group[0];
        // All natural cards must share one rank, and jokers take no wild card.
        if (group.size() + wild.size() == cards.size() && !(isJoker(card) && !wild.empty())) {
            return {equalCards[cards.size()], strength(card)};
        }
    }
    if (const Cards house = fullHouse(cards); !house.empty()) {
        return {CT_HU_LU, strength(house[2])};
    }
    Value value;
    for (const Run& run : {straight, plate, threePairs}) {
        const int start = runStart(cards, run);
        // The first run found stays unless a later one has the type to beat. 3 3 4 4 with two wild
        // cards are two triples, but three pairs if those are to be beaten.
        if (start > 0 && (value.type == CT_ERROR || run.type == typeToBeat)) {
            value = {run.type, start};
        }
    }
    if (value.type == CT_SHUN_ZI) {
        // Five wild cards would have counted as equal cards above, so a natural card is there to
        // give the suit.
        const auto suited = std::ranges::find_if_not(cards, [this](int card) { return isWild(card); });
        if (std::ranges::all_of(cards, [&](int card) { return isWild(card) || card / 16 == *suited / 16; })) {
            value.type = CT_TONG_HUA_SHUN;
        }
    }
    return value;
}

OutCard HAGDRules::GetSelectedCardType(Cards selected, const OutCard& last) const {
    const int type = valueOf(selected, last.cbCardType).type;
    if (type == CT_ERROR) {
        return {};
    }
    SortPoker(selected);
    // By strength alone the pair could stand before the triple, so a full house is put in order
    // again.
    return {type, type == CT_HU_LU ? fullHouse(selected) : selected};
}

bool HAGDRules::ContrastPokers(const OutCard& last, const OutCard& play) const {
    if (play.cbCardType == CT_ERROR) {
        return false;
    }
    // Each side is valued with its own type, so cards that can be read in two ways keep the
    // reading they were played with. With nothing valid to beat, any play will do; an equal value
    // never beats.
    const Value toBeat = valueOf(last.cbCardData, last.cbCardType);
    const Value value = valueOf(play.cbCardData, play.cbCardType);
    return toBeat.type == CT_ERROR || (isBomb(value.type) && value.type > toBeat.type) ||
           (value.type == toBeat.type && value.value > toBeat.value);
}

// So many cards of one rank above this strength. Wild cards are spent only where the others don't do.
std::vector<Cards> HAGDRules::groupsIn(const Cards& hand, int size, int above) const {
    const auto [wild, ranks] = sorted(hand);
    std::vector<Cards> all;
    // Each round puts one more wild card into each group, beginning with none.
    for (int spent = 0; spent <= std::min<int>(size, std::ssize(wild)); ++spent) {
        const auto joining = std::span(wild).first(spent);
        const int natural = size - spent;
        std::vector<Cards> groups;
        if (natural == 0 && strength(wild[0]) > above) {
            groups.emplace_back(joining.begin(), joining.end());
        }
        for (Cards equal : ranks) {
            // In a triple of the level's rank the wild cards are what they are.
            if (natural == 3 && !equal.empty() && rankOf(equal[0]) == CurrentSeries) {
                add(equal, wild);
            }
            // With no natural cards the loop below would never advance.
            if (natural == 0 || equal.empty() || strength(equal[0]) <= above ||
                (spent > 0 && isJoker(equal[0]))) {
                continue;
            }
            // Equal cards are cut into separate groups and a rest is left out: five nines give two
            // pairs. Natural cards come first, so group[0] gives the strength for sorting.
            for (auto card = equal.begin(); equal.end() - card >= natural; card += natural) {
                add(groups.emplace_back(card, card + natural), joining);
            }
        }
        // A single choice with wild cards leaves room for others. A lone card is never too dear.
        if (size > 1 && std::ssize(groups) > (spent > 0 ? 1 : 0)) {
            // Replaces what earlier rounds had gathered.
            all = groups;
            break;
        }
        all.insert(all.end(), groups.begin(), groups.end());
    }
    std::ranges::stable_sort(all, {}, [this](const Cards& group) { return strength(group[0]); });
    SortMutiTable(all, hand);
    return all;
}

std::vector<Cards> HAGDRules::fullHousesIn(const Cards& hand, int above) const {
    std::vector<Cards> houses;
    for (const Cards& triple : groupsIn(hand, 3, above)) {
        Cards rest = hand;
        // The pair is sought in what the triple leaves, so no card is used twice. Its strength is
        // free, since the triple alone decides.
        RemovePoker(rest, triple);
        for (const Cards& pair : groupsIn(rest, 2, 0)) {
            add(houses.emplace_back(triple), pair);
        }
    }
    SortMutiTable(houses, hand);
    return houses;
}

std::vector<Cards> HAGDRules::runsIn(const Cards& hand, const Run& run, int above) const {
    const auto [wild, ranks] = sorted(hand);
    std::vector<Cards> lines;
    for (int spent = 0; spent <= std::ssize(wild); ++spent) {
        for (int start = 1; start <= run.highestStart(); ++start) {
            Cards line;
            for (int place = start; place < start + run.length; ++place) {
                const std::span equal = ranks[Run::rankAt(place)];
                add(line, equal.first(std::min<std::size_t>(equal.size(), run.group)));
            }
            add(line, std::span(wild).first(spent));
            // runStart gives 0 unless the number of wild cards fits, and it may find a higher
            // start than the one tried. From 3, the cards 4 5 6 7 and a wild card are a run from
            // 4, and that start has to be above the limit.
            if (runStart(line, run) > above) {
                lines.push_back(line);
            }
        }
    }
    // A start at the ace or at the level's rank comes last.
    std::ranges::stable_sort(lines, {}, [&](const Cards& line) { return strength(runStart(line, run)); });
    if (run.type == CT_GANG_BAN) {
        SortMutiTable(lines, hand);
    }
    return lines;
}

std::vector<Cards> HAGDRules::GetAllShunList(Suit suit, const Cards& hand) const {
    const auto [wild, ranks] = sorted(hand);
    // The places of a run that this suit can fill, from the ace up to the ace.
    std::vector<int> places;
    for (int place = 1; place <= 14; ++place) {
        // Two equal cards enter their place once, and an ace enters both 1 and 14. Wild cards
        // aren't in ranks and so fill no place here.
        if (std::ranges::count(ranks[Run::rankAt(place)], suit + Run::rankAt(place))) {
            places.push_back(place);
        }
    }
    std::vector<Cards> flushes;
    for (int spent = 0; spent <= std::ssize(wild); ++spent) {
        const int natural = straight.length - spent;
        for (auto first = places.begin(); places.end() - first >= natural; ++first) {
            // The window holds the natural cards, and its gaps are left to the wild ones. 5 6 8 9
            // span 4 places, so one wild card completes them; 5 6 8 10 span 5 and don't fit.
            if (first[natural - 1] - first[0] < straight.length) {
                Cards& flush = flushes.emplace_back();
                std::transform(first, first + natural, std::back_inserter(flush),
                               [suit](int place) { return suit + Run::rankAt(place); });
                add(flush, std::span(wild).first(spent));
            }
        }
    }
    return flushes;
}

// From the weakest to the strongest.
std::vector<Cards> HAGDRules::bombsIn(const Cards& hand) const {
    const auto [wild, ranks] = sorted(hand);
    std::vector<Cards> bombs;
    for (const Cards& equal : ranks) {
        if (equal.empty() || isJoker(equal[0])) {
            continue;
        }
        Cards all = equal;
        add(all, wild);
        // Natural cards come first, so wild ones are spent only when those run out. Five eights
        // and a wild card give bombs of 4, 5 and 6 cards, the last with the wild card.
        for (auto size = 4; size <= std::ssize(all); ++size) {
            bombs.emplace_back(all.begin(), all.begin() + size);
        }
    }
    for (const Suit suit : {spades, hearts, clubs, diamonds}) {
        const auto flushes = GetAllShunList(suit, hand);
        bombs.insert(bombs.end(), flushes.begin(), flushes.end());
    }
    // Jokers make a bomb only when all four are held.
    if (ranks[rankOf(smallJoker)].size() + ranks[rankOf(bigJoker)].size() == fourKings.size()) {
        bombs.push_back(fourKings);
    }
    std::ranges::stable_sort(bombs, {}, [this](const Cards& bomb) { return valueOf(bomb, CT_ERROR); });
    return bombs;
}

std::vector<Cards> HAGDRules::CalculatePoker(const Cards& hand, const OutCard& last) const {
    Cards held = hand;
    // Empty places would otherwise be sorted and offered as cards.
    std::erase(held, 0);
    SortPoker(held);
    const Value toBeat = valueOf(last.cbCardData, last.cbCardType);

    std::vector<Cards> hints;
    if (toBeat.type <= CT_THREE_TIAO) {
        // The type serves as the group's size. With nothing to beat it is raised to a single and
        // the limit is 0, so single cards are offered, with all bombs after them.
        hints = groupsIn(held, std::max<int>(toBeat.type, CT_SINGLE), toBeat.value);
    } else if (toBeat.type == CT_HU_LU) {
        hints = fullHousesIn(held, toBeat.value);
    }
    for (const Run& run : {straight, plate, threePairs}) {
        if (run.type == toBeat.type) {
            hints = runsIn(held, run, toBeat.value);
        }
    }

    auto bombs = bombsIn(held);
    // The comparison takes the type first, so a bomb of a higher type stays whatever its rank.
    std::erase_if(bombs, [&](const Cards& bomb) { return valueOf(bomb, CT_ERROR) <= toBeat; });
    // Against four cards a straight flush is spared where six of a rank are held.
    const auto isFlush = [this](const Cards& bomb) {
        return valueOf(bomb, CT_ERROR).type == CT_TONG_HUA_SHUN;
    };
    // A straight flush has five cards and the jokers are four, so a bomb of more than five is of
    // one rank, wild cards included.
    const bool six = std::ranges::any_of(bombs, [](const Cards& bomb) { return bomb.size() > 5; });
    if (toBeat.type == CT_SI_ZHANG_BOMB && six) {
        std::erase_if(bombs, isFlush);
    }
    hints.insert(hints.end(), bombs.begin(), bombs.end());
    return hints;
}

}  // namespace tables::HAGD
