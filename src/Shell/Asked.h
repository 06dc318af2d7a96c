#pragma once

#include <cstdint>
#include <functional>

namespace tables {

// Something that the player has asked for. It rests until the answer, or until none can be expected any more.
class Asked {
  public:
    Asked() = default;
    Asked(const Asked&) = delete;
    ~Asked() { answered(); }

    // False while it rests. Without an answer the call is made in the end.
    bool ask(std::function<void()> onSilence = {});
    void answered();
    bool rests() const { return timer_ != 0; }

  private:
    std::uint64_t timer_ = 0;
};

}  // namespace tables
