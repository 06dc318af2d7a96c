#pragma once

#include <string>

#include "App/Face/Font.h"

namespace tables {

// A long card, by the name of its sprite. A short one shows what its upper end tells.
Picture longCardPicture(const Font& font, const std::string& name, int width, int height);

}  // namespace tables
