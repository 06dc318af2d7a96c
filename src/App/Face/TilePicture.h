#pragma once

#include <string>

#include "App/Face/Font.h"

namespace tables {

// A mahjong tile of this size in pixels, its face turned by quarters to the left; without a name its back.
Picture tilePicture(const Font& font, const std::string& name, int width, int height, int turn);

}  // namespace tables
