#pragma once

#include <optional>
#include <vector>

#include "App/Recorder.h"
#include "Games/Cards/CardProfile.h"

namespace tables {

// Rounds of a card game: the hands, then plays and passes in turn.
class CardRecorder : public Recorder {
  protected:
    // How often each card is there, and how many a player gets.
    CardRecorder(int kind, const std::filesystem::path& file, int decks, int dealt);

    struct Seat {
        Cards hand;
        int plays = 0;
    };

    int card();
    Cards newCards(int number);
    // For so many players.
    void beginHands(int seats);
    // Takes the cards out of the hand whose turn it is. They are the last play then.
    void playCards(const Cards& selected);

    virtual void pass() = 0;
    virtual void play(const Cards& selected) = 0;

    Seat& seat(int chair) { return seats_[chair]; }

    CardRules rules;           // what a play is, and what it beats
    std::vector<Seat> seats_;  // by chair
    std::optional<int> turn_;  // the chair whose it is, from the first play to the last
    OutCard last_;             // what is to beat
    int player_ = 0;           // who has played last

  private:
    void turn();

    const int decks_;
    Cards seen_;
};

}  // namespace tables
