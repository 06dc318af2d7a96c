#pragma once

#include <optional>

#include "App/Recorder.h"
#include "Games/Cards/Card.h"

namespace tables {

// Rounds of Dou Di Zhu. The moves tell the multiple and the scores.
class CardRecorder : public Recorder {
  public:
    CardRecorder(int kind, const std::filesystem::path& file);

  private:
    struct Seat {
        Cards hand;
        int plays = 0;
    };

    Cards newCards(int number);
    void writeHands(ZOzWriter& writer) const;

    void round();
    void hand();
    void bids();
    void bottom();
    void doubles();
    void turn();
    void pass();
    void play(const Cards& selected);
    void end();

    Seat& seat(int chair) { return seats_[chair]; }
    int next() const { return (*turn_ + 1) % players(); }

    std::vector<Seat> seats_;  // by chair
    Cards seen_;
    std::optional<int> lord_;
    std::optional<int> turn_;  // the chair whose it is, from the first play to the last
    OutCard last_;             // what is to beat
    int player_ = 0;           // who has played last
    int multiple_ = 1;
};

}  // namespace tables
