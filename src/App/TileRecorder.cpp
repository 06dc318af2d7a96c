/*
 * Turns the words of a described round into the items of a mahjong record and checks tiles and
 * turns on the way. The commands round and hand set up the seats, start and end write fields, and
 * a turn line runs its moves one after another. Seats, counts of seen tiles and the last discard
 * carry over between lines, so a round has to come before its hands and these before the turns. A
 * move first changes the seat, then adds its item. A discard leaves its tile and chair behind for
 * a chi, peng or gang by another chair.
 */
#include "App/TileRecorder.h"

#include <algorithm>
#include <numeric>

#include "App/MessageFields.h"
#include "Games/Mahjong/Records.h"

namespace tables {

// The recorder keeps the returned reference for its whole life, so the profile behind byKind has
// to outlive it.
static const MahjongProfile& profileOf(int kind) {
    const auto& profiles = World::current().single<MahjongProfiles>().byKind;
    const auto game = profiles.find(kind);
    if (game == profiles.end()) {
        throw Impossible("src/App/RecordWriter.cpp has no recorder for the kind " + std::to_string(kind));
    }
    return *game->second;
}

static constexpr auto fieldWords = "FIELDS, among them hands, melds, scores, totals";

TileRecorder::TileRecorder(int kind, const std::filesystem::path& file)
    : Recorder(kind, file),
      moves{{"draw", [this] { take(false); }},  {"tail", [this] { take(true); }},
            {"discard", [this] { discard(); }}, {"chi", [this] { chi(); }},
            {"peng", [this] { peng(); }},       {"gang", [this] { gang(); }}},
      profile_(profileOf(kind)) {
    commands["round"] = {"and what each chair won", [this] { round(); }};
    commands["hand"] = {"CHAIR and its tiles, a drawn one last", [this] { hand(); }};
    commands["start"] = {fieldWords, [this] { add(profile_.recordItems.start, fields()); }};
    commands["0"] = {"draw W5 discard EA, or tail W5, chi W4 W6, peng, gang W5", [this] { turn(); }};
    commands["score"] = {"and what the kong earned each chair", [this] { score(); }};
    commands["end"] = {fieldWords, [this] { add(profile_.recordItems.end, fields()); }};
}

// The drawn tile joins the others first, so a move may use it like any other tile, and drawn is
// back at 0 for the next draw. equal_range needs the sorted order. With too few copies nothing is
// erased, though the drawn tile has joined the rest by then.
bool TileRecorder::Seat::remove(int tile, int copies) {
    if (drawn) {
        standing.push_back(std::exchange(drawn, 0));
    }
    std::sort(standing.begin(), standing.end());
    const auto [first, last] = std::equal_range(standing.begin(), standing.end(), tile);
    const bool held = last - first >= copies;
    if (held) {
        standing.erase(first, first + copies);
    }
    return held;
}

void TileRecorder::remove(int tile, int copies) {
    if (!seat().remove(tile, copies)) {
        throw Impossible("there are too few " + name(tile) + " in the hand");
    }
}

// Valid tiles run from 1 to MAX_INDEX, since 0 stands for no tile in drawn, in discarded_ and in
// the written hands.
int TileRecorder::tile() {
    const int tile = pieceOf(word(), kind_);
    if (tile == 0 || tile > profile_.MAX_INDEX()) {
        throw UnexpectedWord();
    }
    return tile;
}

// Counts a tile as it enters play, from a starting hand or a draw. Discards and claims read theirs
// with tile() instead, because those copies were counted before.
int TileRecorder::newTile() {
    const int next = tile();
    if (++seen_[next] > 4) {
        throw Impossible("this would be the fifth " + name(next));
    }
    return next;
}

// One for each chair: what some win the others lose.
std::vector<int> TileRecorder::wonScores() {
    std::vector<int> all;
    for (int chair = 0; chair < players(); ++chair) {
        all.push_back(valueOf<int>(word()));
    }
    // With four chairs, 3 -1 -1 -1 passes and 3 -1 -1 0 is refused.
    if (std::accumulate(all.begin(), all.end(), 0) != 0) {
        throw Impossible("the scores don't add up to 0");
    }
    return all;
}

bool TileRecorder::writeWord(const std::string& word, ZOzWriter& writer) {
    if (word == "hands") {
        writeHands(writer);
    } else if (word == "melds") {
        writeMelds(writer);
    } else if (word == "scores") {
        for (const int score : scores()) {
            writer.writeInt(score);
        }
    } else if (word == "totals") {
        for (int chair = 0; chair < players(); ++chair) {
            writer.writeInt(static_cast<int>(*userAt(chair).lScore));
        }
    } else {
        return false;
    }
    return true;
}

// Every seat fills exactly handSlots bytes, with the drawn tile in the last one. If handSlots is
// 14, a hand of 10 tiles is followed by three zeros and then the drawn tile, or a fourth zero if
// there is none.
void TileRecorder::writeHands(ZOzWriter& writer) const {
    for (const auto& seat : seats_) {
        auto slots = seat.standing;
        slots.resize(static_cast<std::size_t>(profile_.handSlots) - 1);
        slots.push_back(seat.drawn);
        for (const int tile : slots) {
            writer.writeByte(tile);
        }
    }
}

// Each seat takes meldPlaces entries whatever it has melded; default WeaveItems fill the rest. The
// width of the code depends on the profile, as it does in addClaim.
void TileRecorder::writeMelds(ZOzWriter& writer) const {
    for (const auto& seat : seats_) {
        auto melds = seat.melds;
        melds.resize(static_cast<std::size_t>(profile_.meldPlaces));
        for (const auto& meld : melds) {
            const int code = profile_.codes.codeOf(meld.cbWeaveKind);
            profile_.codes.bytes == 1 ? writer.writeByte(code) : writer.writeUShort(code);
            writer.writeByte(meld.cbCenterCard);
            writer.writeByte(meld.cbPublicCard);
            writer.writeUShort(meld.wProvideUser);
        }
    }
}

void TileRecorder::addBytes(int item, std::initializer_list<int> bytes) {
    add(item, Bytes(bytes.begin(), bytes.end()));
}

// The low byte of the code goes first and the high byte follows only in profiles with two-byte
// codes: 0x0102 is written as 02 01.
void TileRecorder::addClaim(int provider, int tile, int kind) {
    const int code = profile_.codes.codeOf(kind);
    Bytes fields{static_cast<std::uint8_t>(turn_), static_cast<std::uint8_t>(provider),
                 static_cast<std::uint8_t>(tile), static_cast<std::uint8_t>(code)};
    if (profile_.codes.bytes == 2) {
        fields.push_back(static_cast<std::uint8_t>(code >> 8));
    }
    add(profile_.recordItems.operate, fields);
}

// The scores are read before anything is reset, so a line whose scores don't add up leaves the
// seats as they were. discarder_ may keep its old value, because claimable() looks at discarded_
// first.
void TileRecorder::round() {
    const auto won = wonScores();
    beginRound();
    settle(won);
    seats_.assign(static_cast<std::size_t>(players()), {});
    seen_.clear();
    discarded_ = 0;
}

// The chair is set first because seat() goes by turn_. With 14 slots, 13 tiles are required and a
// fourteenth, if given, counts as drawn.
void TileRecorder::hand() {
    turn_ = chair();
    while (static_cast<int>(seat().standing.size()) < profile_.handSlots - 1) {
        seat().standing.push_back(newTile());
    }
    if (!atEnd()) {
        seat().drawn = newTile();
    }
}

// Names no chair of its own: the item goes to the chair of the latest turn or hand line.
void TileRecorder::score() {
    ZOzWriter writer;
    writer.writeByte(turn_);
    for (const int score : wonScores()) {
        writer.writeInt(score);
    }
    add(profile_.recordItems.gangScore, writer.bytes());
}

// Each move takes its own tiles from the line, so whatever follows them must be the next move. In
// "draw W5 discard EA" the draw consumes W5 and the loop goes on at discard.
void TileRecorder::turn() {
    turn_ = chair();
    while (!atEnd()) {
        const auto move = moves.find(word());
        if (move == moves.end()) {
            throw UnexpectedWord();
        }
        move->second();
    }
}

// A seat with 13 tiles may draw (13 % 3 is 1), one with 14 may not (14 % 3 is 2). Drawing also
// ends the chance to claim the last discard.
void TileRecorder::take(bool tail) {
    if (seat().hasToDiscard()) {
        throw Impossible("chair " + std::to_string(turn_) + " has to discard first");
    }
    discarded_ = 0;
    seat().drawn = newTile();
    addBytes(profile_.recordItems.sendCard, {turn_, seat().drawn, tail});
}

// Also allowed without a draw after a chi or peng: 13 tiles less 2 are 11, and 11 % 3 is 2.
void TileRecorder::discard() {
    if (!seat().hasToDiscard()) {
        throw Impossible("it isn't the turn of chair " + std::to_string(turn_));
    }
    discarded_ = tile();
    discarder_ = turn_;
    remove(discarded_);
    addBytes(profile_.recordItems.outCard, {turn_, discarded_});
}

int TileRecorder::claimable() const {
    if (discarded_ == 0 || discarder_ == turn_) {
        throw Impossible("there is no discard to claim");
    }
    return discarded_;
}

// The two tiles of the hand tell which place in the sequence the claimed one has.
void TileRecorder::chi() {
    const int claimed = claimable();
    const std::vector<int> own{tile(), tile()};
    for (const int kind : {WIK_LEFT, WIK_CENTER, WIK_RIGHT}) {
        // If the sequence is W4 W5 W6 and W5 is claimed, W4 and W6 remain. They match the two
        // words in either order, and the kind that fits is the one recorded.
        auto sequence = meldTiles(kind, claimed, profile_.chiSteps);
        std::erase(sequence, claimed);
        if (std::is_permutation(sequence.begin(), sequence.end(), own.begin(), own.end())) {
            remove(own.front());
            remove(own.back());
            return claim(kind);
        }
    }
    throw Impossible("the last discard and these tiles are no sequence");
}

// claimable() throws before the hand is touched if there is no discard of another chair.
void TileRecorder::peng() {
    remove(claimable(), 2);
    claim(WIK_PENG);
}

// Of the last discard, or at the own turn of four tiles or the fourth for a peng.
void TileRecorder::gang() {
    const int four = tile();
    auto& melds = seat().melds;
    // A seat that doesn't have to discard can only take the discard of another chair. Three tiles
    // then leave the hand, 13 become 10, and the chair has to draw before it discards.
    if (!seat().hasToDiscard()) {
        if (four != claimable()) {
            throw Impossible("the last discard is another tile");
        }
        remove(four, 3);
        return claim(WIK_BU_GANG);
    }
    const auto peng = std::find_if(melds.begin(), melds.end(), [four](const WeaveItem& meld) {
        return meld.cbWeaveKind == WIK_PENG && meld.cbCenterCard == four;
    });
    const bool added = peng != melds.end();
    const int kind = added ? WIK_BU_GANG : WIK_AN_GANG;
    // Only the standing tiles change here, so the iterator into melds stays valid. A peng already
    // holds three of the four tiles, hence one leaves the hand instead of four.
    remove(four, added ? 1 : 4);
    if (added) {
        peng->cbWeaveKind = kind;
    } else {
        melds.push_back({kind, four, four, turn_});
    }
    addClaim(turn_, four, kind);
}

// The last discard becomes a meld.
void TileRecorder::claim(int kind) {
    // Clearing the discard keeps it from being claimed twice. The callers have taken the matching
    // tiles out of the hand by now.
    const int claimed = std::exchange(discarded_, 0);
    seat().melds.push_back({kind, claimed, claimed, discarder_});
    addClaim(discarder_, claimed, kind);
}

}  // namespace tables
