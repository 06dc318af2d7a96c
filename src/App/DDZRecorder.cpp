/*
 * Turns the words of a Dou Di Zhu record into the messages of a round, each built with a ZOzWriter
 * and handed to add(). The commands build on each other: round() empties the hands, bids() finds
 * the lord, bottom() gives him the leftover cards and the first turn, and end() settles once a
 * hand is empty. In between, CardRecorder::turn() calls play() or pass(). multiple_ grows through
 * bids, doubles and bombs and at last sets the scores.
 */
#include "App/DDZRecorder.h"

#include "Common/GlobalDef.h"
#include "Games/DDZ/DDZCards.h"

namespace tables {

using namespace DDZ;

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

// The lord's 17 cards and the 3 left over make the fullest hand.
static constexpr int places = 20;
static constexpr int dealt = 17;

DDZRecorder::DDZRecorder(int kind, const std::filesystem::path& file) : CardRecorder(kind, file, 1, dealt) {
    rules.GetSelectedCardType = GetSelectedCardType;
    rules.ContrastPokers = ContrastPokers;
    commands["round"] = {"", [this] { round(); }};
    commands["bids"] = {"CHAIR yes or no, any number of times", [this] { bids(); }};
    commands["bottom"] = {"and the 3 cards left over", [this] { bottom(); }};
    commands["doubles"] = {"and 0 for no, 1 or 2 for each chair", [this] { doubles(); }};
    commands["end"] = {"", [this] { end(); }};
}

// The copy is filled up with zeros, so a hand of 17 cards goes out as 17 cards and 3 zeros and has
// the same length as the lord's 20.
static void writeCards(ZOzWriter& writer, Cards cards) {
    cards.resize(places);
    for (const int card : cards) {
        writer.writeByte(card);
    }
}

void DDZRecorder::writeHands(ZOzWriter& writer) const {
    for (const auto& each : seats_) {
        writeCards(writer, each.hand);
    }
}

void DDZRecorder::round() {
    beginHands(3);
    lord_.reset();
    multiple_ = 1;
}

// The first yes calls the lord, the others snatch it.
void DDZRecorder::bids() {
    ZOzWriter deal;
    deal.writeInt(1);  // lBaseScore
    writeHands(deal);
    deal.writeInt(multiple_);
    add(Deal, deal.bytes());

    for (int asked = chair(); asked != INVALID_CHAIR;) {
        const int bidder = asked;
        // Chosen before the answer is looked at: the yes that makes the first lord still goes out
        // as Call.
        const int item = lord_ ? Snatch : Call;
        const auto answer = word();
        if (answer == "yes") {
            multiple_ *= lord_ ? 2 : 1;
            lord_ = bidder;
        } else if (answer != "no") {
            throw UnexpectedWord();
        }
        // The next chair is read before the message is written, because the message names it. For
        // "0 yes 1 no 2 yes" chair 0 calls at multiple 1, chair 1 declines to snatch, and chair 2
        // becomes lord at multiple 2, with INVALID_CHAIR as the next.
        asked = atEnd() ? INVALID_CHAIR : chair();
        ZOzWriter bid;
        bid.writeByte(answer == "yes");
        bid.writeUShort(bidder);
        bid.writeUShort(asked);
        bid.writeInt(multiple_);
        add(item, bid.bytes());
    }
}

void DDZRecorder::bottom() {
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

void DDZRecorder::doubles() {
    for (int each = 0; each < players(); ++each) {
        const int twice = valueOf(word(), 0, 2);
        // A shift by 0, 1 or 2 means times 1, 2 or 4: from multiple 2, the answers 1, 0, 2 give 4,
        // 4, 16.
        multiple_ <<= twice;
        ZOzWriter writer;
        writer.writeUShort(each);
        writer.writeByte(twice);
        writer.writeInt(multiple_);
        add(Double, writer.bytes());
    }
}

// When all others have passed, who played last leads again.
void DDZRecorder::pass() {
    // If chair 0 played last, the pass of chair 1 leads on to chair 2, and the pass of chair 2
    // leads back to 0. That one clears last_, so chair 0 may play anything but can't pass. next()
    // counts from turn_, which therefore moves last.
    const bool newTurn = next() == player_;
    ZOzWriter writer;
    writer.writeUShort(*turn_);
    writer.writeUShort(next());
    writer.writeBoolean(newTurn);
    add(Pass, writer.bytes());
    last_ = newTurn ? OutCard() : last_;
    turn_ = next();
}

void DDZRecorder::play(const Cards& selected) {
    playCards(selected);
    const bool out = seat(*turn_).hand.empty();
    multiple_ *= last_.cbCardType >= CT_HARD_BOMB_CARD_FOUR ? 2 : 1;
    ZOzWriter writer;
    writer.writeByte(last_.cbCardType);
    writer.writeByte(static_cast<int>(last_.cbCardData.size()));
    writer.writeUShort(*turn_);
    writer.writeUShort(out ? INVALID_CHAIR : next());
    writer.writeInt(multiple_);
    writeCards(writer, last_.cbCardData);
    add(Play, writer.bytes());
    // Without a turn, CardRecorder::turn() refuses further moves once a hand is empty.
    turn_ = out ? std::nullopt : std::optional(next());
}

// It is a spring when the losers have hardly played: the farmers not at all, or the lord only once.
void DDZRecorder::end() {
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
        // Whoever is on the winner's side gets the stake, the others pay it. With multiple 4, a
        // lord who wins before the farmers have played doubles it to 8 and gets 16, and each
        // farmer pays 8, so the scores add up to 0.
        scores.push_back((each == lord_) == lordWon ? stake : -stake);
    }
    settle(scores);

    ZOzWriter writer;
    writer.writeInt(multiple_);
    writer.writeByte(0);  // no cap
    writer.writeBoolean(lordPlayedOn);
    writer.writeBoolean(farmersPlayed);
    // The sizes go first, as the hands after them are filled up with zeros.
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
