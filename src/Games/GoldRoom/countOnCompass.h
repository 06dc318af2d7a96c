#pragma once

#include <optional>

namespace tables {

// Counts seconds on the table's compass, 0 for none, and lights the view seat that is waited for. Card tables
// have no compass.
void countOnCompass(int seconds, std::optional<int> viewSeat = {});

}  // namespace tables
