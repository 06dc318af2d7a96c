/*
 * Turns commands into the messages of a Guandan round, keeping hands, turn, places and levels in
 * step. A round goes from round and deal through tribute or resist to plays and passes, and closes
 * with end. Places are filled as hands run empty; round moves them to lastPlaces_, where deal
 * finds the leader and owes the payers. The levels in series_ last across rounds and change in
 * end.
 */
#include "App/HAGDRecorder.h"

#include <algorithm>

namespace tables {

using HAGD::HAGDRules;

namespace {
enum Item { Deal = 200, Tribute = 201, Play = 202, Pass = 203, End = 204, Places = 206 };
enum PayStatus { over, announced, given, received, resisted };
enum PayType { none, returns, pays };

constexpr int seatNumber = 4;
constexpr int places = 27;
constexpr int multiple = 1;
constexpr int ace = 14;

void writeCards(ZOzWriter& writer, Cards cards, std::size_t number) {
    // Fills up with zeros to a fixed length: a hand of 25 written as 27 ends in two cards of 0,
    // which pass through toServer as well.
    cards.resize(number);
    for (const int card : cards) {
        writer.writeByte(HAGDRules::toServer(card));
    }
}

void writeInts(ZOzWriter& writer, const std::array<int, seatNumber>& values) {
    for (const int value : values) {
        writer.writeInt(value);
    }
}

int partnerOf(int chair) {
    // Even chairs play against odd ones: the partner of 3 is 1.
    return (chair + 2) % seatNumber;
}

}  // namespace

HAGDRecorder::HAGDRecorder(int kind, const std::filesystem::path& file)
    : CardRecorder(kind, file, 2, places) {
    rules = level_.cardRules();
    commands["round"] = {"", [this] { round(); }};
    commands["deal"] = {"", [this] { deal(); }};
    commands["tribute"] = {"CHAIR CARD CHAIR CARD: who pays what, and who returns what; or two such payments",
                           [this] { tribute(); }};
    commands["resist"] = {"", [this] { resist(); }};
    commands["end"] = {"", [this] { end(); }};
}

void HAGDRecorder::round() {
    beginHands(seatNumber);
    // In the first round these are all 0, so nobody owes a tribute and deal falls back to chair 0.
    lastPlaces_ = std::exchange(places_, {});
}

void HAGDRecorder::writeSeries(ZOzWriter& writer) const {
    for (const int reached : {series_.teams[0], series_.teams[1], series_.round, series_.CurrentUpACount}) {
        writer.writeByte(reached);
    }
}

// Who came first leads, and in the first round the first chair.
void HAGDRecorder::deal() {
    const auto first = std::ranges::find(lastPlaces_, 1);
    turn_ = first == lastPlaces_.end() ? 0 : static_cast<int>(first - lastPlaces_.begin());
    // end leaves the winners' new level in round; it must be set before level_ judges a tribute.
    level_.setLevel(series_.round);
    ZOzWriter writer;
    writer.writeUShort(*turn_);
    writer.writeUShort(*turn_);
    for (const auto& each : seats_) {
        writeCards(writer, each.hand, places);
    }
    writeSeries(writer);
    writeInts(writer, {});  // GameResult
    writer.writeInt(0);     // RoomType
    writer.writeUShort(data().serverType);
    writer.writeBoolean(false);  // LiangPai
    writer.writeByte(0);
    writer.writeInt(multiple);
    add(Deal, writer.bytes());
}

void HAGDRecorder::notePay(int bPayStatus, const std::array<int, 4>& bPayType, const Gift& gift, int leader) {
    ZOzWriter writer;
    writer.writeInt(bPayStatus);
    for (const int type : bPayType) {
        writer.writeByte(type);
    }
    writer.writeUShort(gift.from);
    writer.writeUShort(gift.to);
    writer.writeUShort(leader);
    // The 255 of a gift without a giver goes out as it is, not through toServer.
    writer.writeByte(gift.from == INVALID_CHAIR ? gift.card : HAGDRules::toServer(gift.card));
    add(Tribute, writer.bytes());
}

void HAGDRecorder::give(const std::vector<Gift>& gifts, int payType) {
    std::array<int, seatNumber> types{};
    for (const auto& gift : gifts) {
        types[static_cast<std::size_t>(gift.from)] = payType;
    }
    notePay(payType == pays ? announced : over, types, {}, INVALID_CHAIR);
    // All gifts are shown before a card changes hands, and without the receiver, who is named in
    // the second pass.
    for (const auto& gift : gifts) {
        notePay(given, types, {gift.from, INVALID_CHAIR, gift.card}, INVALID_CHAIR);
    }
    for (const auto& gift : gifts) {
        auto& hand = seat(gift.from).hand;
        if (!std::ranges::count(hand, gift.card)) {
            throw Impossible("the hand lacks " + cardName(gift.card));
        }
        notePay(received, types, gift, INVALID_CHAIR);
        RemovePoker(hand, {gift.card});
        seat(gift.to).hand.push_back(gift.card);
    }
}

bool HAGDRecorder::owes(int chair) const {
    const int place = lastPlaces_[static_cast<std::size_t>(chair)];
    // With places 1 and 3 against 2 and 4, only the last owes, as the third is the winner's
    // partner. With 1 and 2 in one team, both others owe.
    return place > 2 && lastPlaces_[static_cast<std::size_t>(partnerOf(chair))] != 1;
}

// Whose card is the best leads.
void HAGDRecorder::tribute() {
    std::vector<Gift> paid;
    std::vector<Gift> returned;
    do {
        Gift gift;
        gift.from = chair();
        gift.card = card();
        gift.to = chair();
        paid.push_back(gift);
        returned.push_back({gift.to, gift.from, card()});
        // Every payment is checked here, against the hands as dealt, before give changes any of
        // them.
        if (!owes(gift.from) || !level_.mayPay(gift.card, seat(gift.from).hand) ||
            !level_.mayReturn(returned.back().card)) {
            throw Impossible("this tribute isn't due");
        }
    } while (!atEnd());
    // The payments move first, so a receiver may return even a card he has just been paid: give
    // looks for it in his hand only then.
    give(paid, pays);
    give(returned, returns);
    // max_element asks whether a is less than b, hence the swapped arguments.
    const auto best = std::ranges::max_element(
        paid, [this](const Gift& a, const Gift& b) { return level_.ContrastPoker(b.card, a.card); });
    notePay(over, {}, {}, best->from);
    turn_ = best->from;
}

// Who holds both big jokers pays nothing.
void HAGDRecorder::resist() {
    int jokers = 0;
    for (int each = 0; each < seatNumber; ++each) {
        // Counted over all who owe, so one joker in each of two payers' hands is enough too.
        jokers += owes(each) ? static_cast<int>(std::ranges::count(seat(each).hand, bigJoker)) : 0;
    }
    if (jokers < 2) {
        throw Impossible("the payers lack a big joker");
    }
    notePay(resisted, {}, {}, INVALID_CHAIR);
    notePay(over, {}, {}, *turn_);
}

// Once all others have passed, who played last leads again or, if he is out, his partner.
std::pair<int, bool> HAGDRecorder::next() {
    bool leads = false;
    int chair = *turn_;
    do {
        chair = (chair + 1) % seatNumber;
        // The walk notes that it passes player_ even if he is out. If 0 has gone out and 3 passes,
        // it reaches 0, goes on to 1, and the lead falls to 2. Somebody must still be in, or it
        // would not end.
        leads = leads || chair == player_;
    } while (isOut(chair));
    return {leads && isOut(player_) ? partnerOf(player_) : chair, leads};
}

void HAGDRecorder::pass() {
    const auto [chair, leads] = next();
    ZOzWriter writer;
    writer.writeByte(leads);
    writer.writeUShort(*turn_);
    writer.writeUShort(chair);
    add(Pass, writer.bytes());
    // A new lead starts from an empty last_, with nothing left of the play before.
    last_ = leads ? OutCard() : last_;
    turn_ = chair;
}

// The round is over once both players of a team are out.
void HAGDRecorder::play(const Cards& selected) {
    playCards(selected);
    const bool leaves = seat(player_).hand.empty();
    if (leaves) {
        // The first to leave gets 0 + 1, the next 2. This must come before next, which skips
        // whoever has a place.
        placeOf(player_) = std::ranges::max(places_) + 1;
    }
    const bool ends = leaves && isOut(partnerOf(player_));
    const int chair = ends ? INVALID_CHAIR : next().first;
    ZOzWriter writer;
    writer.writeByte(last_.cbCardType);
    writer.writeByte(static_cast<int>(last_.cbCardData.size()));
    writer.writeUShort(chair);
    writer.writeUShort(player_);
    writer.writeInt(multiple);
    writeCards(writer, last_.cbCardData, places);
    add(Play, writer.bytes());
    if (leaves) {
        ZOzWriter shown;
        writeInts(shown, places_);
        add(Places, shown.bytes());
    }
    // Having no turn marks the finished round, which end insists on.
    turn_ = ends ? std::nullopt : std::optional(chair);
}

// The winners' level rises by three when the partner came second, by two or one when he came later. At the
// ace a team begins anew unless he came last.
void HAGDRecorder::end() {
    if (turn_ || !isOut(player_)) {
        throw Impossible("both players of a team must have played all cards");
    }
    for (int each = 0; each < seatNumber; ++each) {
        // Those still holding cards take the remaining places in order of chairs, as the maximum
        // grows with each.
        placeOf(each) = isOut(each) ? placeOf(each) : std::ranges::max(places_) + 1;
    }
    const int first = static_cast<int>(std::ranges::find(places_, 1) - places_.begin());
    const int rise = 5 - placeOf(partnerOf(first));
    int& own = series_.teams[static_cast<std::size_t>(first % 2)];
    const int before = own;
    // At the ace a rise of 2 or 3 leads back to 2, while a rise of 1 leaves the team at 14. Below
    // it the rise is capped: 13 + 3 gives 14.
    const bool passed = before == ace && rise > 1;
    series_.CurrentUpACount += passed;
    series_.round = own = passed ? 2 : std::min(before + rise, ace);
    std::vector<int> scores;
    for (int each = 0; each < seatNumber; ++each) {
        scores.push_back(each % 2 == first % 2 ? rise : -rise);
    }
    settle(scores);

    ZOzWriter writer;
    writer.writeInt(0);  // lGameTax
    const std::array all{scores[0], scores[1], scores[2], scores[3]};
    writeInts(writer, all);
    Cards left;
    for (const auto& each : seats_) {
        // The sizes go out before the joined cards, so that these can be divided by chair; zeros
        // fill them up to 4 * 27 = 108.
        writer.writeByte(static_cast<int>(each.hand.size()));
        left.insert(left.end(), each.hand.begin(), each.hand.end());
    }
    writeCards(writer, left, static_cast<std::size_t>(seatNumber) * places);
    writeSeries(writer);
    writeInts(writer, all);
    writeInts(writer, places_);
    writer.writeByte(before);
    writer.writeInt(multiple);
    add(End, writer.bytes());
}

}  // namespace tables
