/*
 * Checks what a card game's record says about hands and turns: that no card turns up too often,
 * that the right chair moves, and that a play is in the hand and beats the last one. The derived
 * class fills in rules, calls beginHands() for a new round and sets turn_. turn() reads a pass or
 * some cards and calls its pass() or play(), and play() comes back to playCards().
 */
#include "App/CardRecorder.h"

#include <algorithm>

namespace tables {

CardRecorder::CardRecorder(int kind, const std::filesystem::path& file, int decks, int dealt)
    : Recorder(kind, file), decks_(decks) {
    commands["hand"] = {"CHAIR and its " + std::to_string(dealt) + " cards", [this, dealt] {
                            auto& own = seat(chair()).hand;
                            own = newCards(dealt);
                        }};
    commands["0"] = {"and the played cards, or pass", [this] { turn(); }};
}

static int cardOf(const std::string& name) {
    if (const int card = cardNamed(name)) {
        return card;
    }
    throw UnexpectedWord();
}

int CardRecorder::card() {
    return cardOf(word());
}

Cards CardRecorder::newCards(int number) {
    Cards all;
    while (static_cast<int>(all.size()) < number) {
        const int next = card();
        // seen_ spans all hands of the round, so with decks_ 1 a card that another chair already
        // holds is refused here.
        if (std::ranges::count(seen_, next) == decks_) {
            throw Impossible(decks_ == 1 ? "there is only one " + cardName(next)
                                         : "there are only " + std::to_string(decks_) + " " + cardName(next));
        }
        seen_.push_back(next);
        all.push_back(next);
    }
    return all;
}

void CardRecorder::beginHands(int seats) {
    if (players() != seats) {
        throw Impossible("the game is for " + std::to_string(seats));
    }
    beginRound();
    seats_.assign(static_cast<std::size_t>(seats), {});
    seen_.clear();
    turn_.reset();
    last_ = {};
}

void CardRecorder::turn() {
    // An empty turn_ equals no chair, so nobody can move before the first play or after the last.
    if (chair() != turn_) {
        throw Impossible("it isn't the turn of this chair");
    }
    std::vector<std::string> words;
    while (!atEnd()) {
        words.push_back(word());
    }
    if (words == std::vector<std::string>{"pass"}) {
        if (last_.cbCardData.empty()) {
            throw Impossible("who leads can't pass");
        }
        pass();
        return;
    }
    Cards selected;
    std::ranges::transform(words, std::back_inserter(selected), cardOf);
    play(selected);
}

void CardRecorder::playCards(const Cards& selected) {
    auto& [hand, plays] = seat(*turn_);
    const auto before = hand.size();
    RemovePoker(hand, selected);
    // Of 17 cards a play of 2 must leave 15; if RemovePoker() has found fewer of them, the sum is
    // off.
    if (hand.size() + selected.size() != before) {
        throw Impossible("the hand lacks some of these cards");
    }
    const OutCard play = rules.GetSelectedCardType(selected, last_);
    if (!rules.ContrastPokers(last_, play)) {
        throw Impossible("these cards can't be played now");
    }
    ++plays;
    last_ = play;
    // turn_ stays, since the caller still needs it to tell of the play.
    player_ = *turn_;
}

}  // namespace tables
