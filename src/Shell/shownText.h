#pragma once

#include <string>

namespace tables {

// What others wrote, without control characters and at most so many characters long; a longer text ends in
// "…". Line breaks stay only where there is room for lines.
std::string shownText(const std::string& text, int most, bool lines = false);

}  // namespace tables
