#pragma once

#include <array>
#include <utility>
#include <vector>

#include "App/CardRecorder.h"
#include "Common/GlobalDef.h"
#include "Games/HAGD/HAGDResults.h"
#include "Games/HAGD/HAGDRules.h"

namespace tables {

// Rounds of Guandan. The moves tell the places, and these the levels and the scores.
class HAGDRecorder : public CardRecorder {
  public:
    HAGDRecorder(int kind, const std::filesystem::path& file);

  private:
    // Without a card nobody gives anything.
    struct Gift {
        int from = INVALID_CHAIR;
        int to = INVALID_CHAIR;
        int card = 255;
    };

    void round();
    void deal();
    void tribute();
    void resist();
    void pass() override;
    void play(const Cards& selected) override;
    void end();

    void give(const std::vector<Gift>& gifts, int payType);
    void notePay(int bPayStatus, const std::array<int, 4>& bPayType, const Gift& gift, int leader);
    void writeSeries(ZOzWriter& writer) const;
    // Whether this chair owes a tribute for the last round.
    bool owes(int chair) const;
    // Who acts after the present turn; true if he leads.
    std::pair<int, bool> next();
    int& placeOf(int chair) { return places_[static_cast<std::size_t>(chair)]; }
    bool isOut(int chair) const { return places_[static_cast<std::size_t>(chair)] != 0; }

    HAGD::HAGDRules level_;
    HAGD::Series series_;
    // By chair; 0 for none yet.
    std::array<int, 4> places_{};
    std::array<int, 4> lastPlaces_{};  // in the round before
};

}  // namespace tables
