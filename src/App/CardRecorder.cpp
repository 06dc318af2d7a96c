#include "App/CardRecorder.h"

#include <algorithm>
#include <iterator>

#include "App/MessageFields.h"
#include "Common/GlobalDef.h"
#include "Games/DDZ/DDZCards.h"

namespace tables {

namespace {
enum Item {
    Deal = 200,
    Call = 202,
    Snatch = 203,
    Lord = 204,
    Double = 205,
    Play = 206,
    Pass = 207,
    End = 208
};
}  // namespace

static constexpr int places = 20;
static constexpr int dealt = 17;

CardRecorder::CardRecorder(int kind, const std::filesystem::path& file) : Recorder(kind, file) {
    commands["round"] = {"", [this] { round(); }};
    commands["hand"] = {"CHAIR and its 17 cards", [this] { hand(); }};
    commands["bids"] = {"CHAIR yes or no, any number of times", [this] { bids(); }};
    commands["bottom"] = {"and the 3 cards left over", [this] { bottom(); }};
    commands["doubles"] = {"and 0 for no, 1 or 2 for each chair", [this] { doubles(); }};
    commands["0"] = {"and the played cards, or pass", [this] { turn(); }};
    commands["end"] = {"", [this] { end(); }};
}

static int cardOf(const std::string& name) {
    const int card = messageBody({"B:" + name}, {}).front();
    if (cardName(card) != name) {
        throw UnexpectedWord();
    }
    return card;
}

Cards CardRecorder::newCards(int number) {
    Cards all;
    while (static_cast<int>(all.size()) < number) {
        const int card = cardOf(word());
        if (std::ranges::count(seen_, card)) {
            throw Impossible("there is only one " + cardName(card));
        }
        seen_.push_back(card);
        all.push_back(card);
    }
    return all;
}

static void writeCards(ZOzWriter& writer, Cards cards) {
    cards.resize(places);
    for (const int card : cards) {
        writer.writeByte(card);
    }
}

void CardRecorder::writeHands(ZOzWriter& writer) const {
    for (const auto& each : seats_) {
        writeCards(writer, each.hand);
    }
}

void CardRecorder::round() {
    if (players() != 3) {
        throw Impossible("three play this game");
    }
    beginRound();
    seats_.assign(3, {});
    seen_.clear();
    lord_.reset();
    turn_.reset();
    last_ = {};
    multiple_ = 1;
}

void CardRecorder::hand() {
    auto& own = seat(chair()).hand;
    own = newCards(dealt);
}

// The first yes calls the lord, the others snatch it.
void CardRecorder::bids() {
    ZOzWriter deal;
    deal.writeInt(1);  // lBaseScore
    writeHands(deal);
    deal.writeInt(multiple_);
    add(Deal, deal.bytes());

    for (int asked = chair(); asked != INVALID_CHAIR;) {
        const int bidder = asked;
        const int item = lord_ ? Snatch : Call;
        const auto answer = word();
        if (answer == "yes") {
            multiple_ *= lord_ ? 2 : 1;
            lord_ = bidder;
        } else if (answer != "no") {
            throw UnexpectedWord();
        }
        asked = atEnd() ? INVALID_CHAIR : chair();
        ZOzWriter bid;
        bid.writeByte(answer == "yes");
        bid.writeUShort(bidder);
        bid.writeUShort(asked);
        bid.writeInt(multiple_);
        add(item, bid.bytes());
    }
}

void CardRecorder::bottom() {
    if (!lord_) {
        throw Impossible("nobody has called the lord");
    }
    ZOzWriter writer;
    for (const int card : newCards(places - dealt)) {
        seat(*lord_).hand.push_back(card);
        writer.writeByte(card);
    }
    writer.writeUShort(*lord_);
    writer.writeInt(multiple_);
    writer.writeUShort(0);
    add(Lord, writer.bytes());
    turn_ = lord_;
}

void CardRecorder::doubles() {
    for (int each = 0; each < players(); ++each) {
        const int twice = valueOf(word(), 0, 2);
        multiple_ <<= twice;
        ZOzWriter writer;
        writer.writeUShort(each);
        writer.writeByte(twice);
        writer.writeInt(multiple_);
        add(Double, writer.bytes());
    }
}

void CardRecorder::turn() {
    if (chair() != turn_) {
        throw Impossible("it isn't the turn of this chair");
    }
    std::vector<std::string> words;
    while (!atEnd()) {
        words.push_back(word());
    }
    if (words == std::vector<std::string>{"pass"}) {
        pass();
        return;
    }
    Cards selected;
    std::ranges::transform(words, std::back_inserter(selected), cardOf);
    play(selected);
}

// When all others have passed, who played last leads again.
void CardRecorder::pass() {
    if (last_.cbCardData.empty()) {
        throw Impossible("who leads can't pass");
    }
    const bool newTurn = next() == player_;
    ZOzWriter writer;
    writer.writeUShort(*turn_);
    writer.writeUShort(next());
    writer.writeBoolean(newTurn);
    add(Pass, writer.bytes());
    last_ = newTurn ? OutCard() : last_;
    turn_ = next();
}

void CardRecorder::play(const Cards& selected) {
    auto& [hand, plays] = seat(*turn_);
    const auto before = hand.size();
    RemovePoker(hand, selected);
    if (hand.size() + selected.size() != before) {
        throw Impossible("the hand lacks some of these cards");
    }
    const OutCard play = GetSelectedCardType(selected, last_);
    if (!ContrastPokers(last_, play)) {
        throw Impossible("these cards can't be played now");
    }
    ++plays;
    multiple_ *= play.cbCardType >= CT_HARD_BOMB_CARD_FOUR ? 2 : 1;
    ZOzWriter writer;
    writer.writeByte(play.cbCardType);
    writer.writeByte(static_cast<int>(play.cbCardData.size()));
    writer.writeUShort(*turn_);
    writer.writeUShort(hand.empty() ? INVALID_CHAIR : next());
    writer.writeInt(multiple_);
    writeCards(writer, play.cbCardData);
    add(Play, writer.bytes());
    last_ = play;
    player_ = *turn_;
    turn_ = hand.empty() ? std::nullopt : std::optional(next());
}

// It is a spring when the losers have hardly played: the farmers not at all, or the lord only once.
void CardRecorder::end() {
    if (!lord_ || !seat(player_).hand.empty()) {
        throw Impossible("nobody has played all cards");
    }
    const bool lordWon = player_ == lord_;
    const bool lordPlayedOn = seat(*lord_).plays > 1;
    const bool farmersPlayed = seat((*lord_ + 1) % 3).plays + seat((*lord_ + 2) % 3).plays > 0;
    multiple_ *= (lordWon ? farmersPlayed : lordPlayedOn) ? 1 : 2;
    std::vector<int> scores;
    for (int each = 0; each < players(); ++each) {
        const int stake = each == lord_ ? 2 * multiple_ : multiple_;
        scores.push_back((each == lord_) == lordWon ? stake : -stake);
    }
    settle(scores);

    ZOzWriter writer;
    writer.writeInt(multiple_);
    writer.writeByte(0);  // no cap
    writer.writeBoolean(lordPlayedOn);
    writer.writeBoolean(farmersPlayed);
    for (const auto& each : seats_) {
        writer.writeByte(static_cast<int>(each.hand.size()));
    }
    writeHands(writer);
    for (const int score : scores) {
        writer.writeByte(score > 0);
    }
    for (const int score : scores) {
        writer.writeLong(score);
    }
    add(End, writer.bytes());
}

}  // namespace tables
