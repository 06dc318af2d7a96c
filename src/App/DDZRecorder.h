#pragma once

#include <optional>

#include "App/CardRecorder.h"

namespace tables {

// Rounds of Dou Di Zhu. The moves tell the multiple and the scores.
class DDZRecorder : public CardRecorder {
  public:
    DDZRecorder(int kind, const std::filesystem::path& file);

  private:
    void writeHands(ZOzWriter& writer) const;

    void round();
    void bids();
    void bottom();
    void doubles();
    void pass() override;
    void play(const Cards& selected) override;
    void end();

    int next() const { return (*turn_ + 1) % players(); }

    std::optional<int> lord_;
    int multiple_ = 1;
};

}  // namespace tables
