#pragma once

#include "App/Face/Font.h"

namespace tables {

// A playing card of this size in pixels; 0 is its back. One that lies under another tells what it is in the
// pixels that are seen of it, from the top; 0 for a whole card.
Picture pokerPicture(const Font& font, int card, int width, int height, int seen);

// What marks such a card as the lord's.
Picture lordMark(int width, int height);
// The same for a card that stands for others, beside its rank.
Picture wildMark(int width, int height, int seen);

}  // namespace tables
