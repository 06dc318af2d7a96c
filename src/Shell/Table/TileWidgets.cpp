/*
 * Looks up a picture's name in a fixed table; both results are static, so the returned reference
 * stays valid.
 */
#include "Shell/Table/TileWidgets.h"

#include <array>

namespace tables {

const std::string& tileSpriteName(int spriteIndex) {
    static const std::array<std::string, 34> names{
        "W1", "W2", "W3", "W4", "W5", "W6", "W7", "W8", "W9", "B1", "B2", "B3", "B4", "B5", "B6", "B7", "B8",
        "B9", "T1", "T2", "T3", "T4", "T5", "T6", "T7", "T8", "T9", "EA", "SO", "WE", "NO", "ZH", "FA", "BA"};
    static const std::string none;
    // A negative number becomes a huge one, so the single comparison covers both ends.
    const auto index = static_cast<std::size_t>(spriteIndex);
    return index < names.size() ? names[index] : none;
}

}  // namespace tables
