#pragma once

#include <string>

#include "App/Face/Font.h"

namespace tables {

// A drawn stand-in for the picture of this name: panels, buttons, heads, frames, marks and pictures of words.
// What it doesn't know becomes a plate with the name on it. A wide panel comes narrower, as its middle can be
// repeated.
Picture spritePicture(const Font& font, const std::string& name, int width, int height);

inline constexpr int repeatedMiddle = 64;  // pixels

}  // namespace tables
