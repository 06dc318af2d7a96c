#pragma once

#include <string>
#include <vector>

#include "Shell/ZOzReader.h"

namespace tables {

// The bytes of a message from its fields in text: B:5,0 is two bytes, T a boolean, W and w two bytes without
// and with a sign, D and I four, L eight, and S32:text a text of 32 units. B:W5 is a tile, B:H10 a card, 0*56
// a value that comes 56 times. B:$1 takes the first byte of the answered message, 0 if that has none, and
// B:$3- all from the third on. Tiles and cards are those of the kind, or of the open table.
Bytes messageBody(const std::vector<std::string>& fields, const Bytes& answered, int kind = 0);
// Throws UnexpectedWord for what can't be a field.
void checkFields(const std::vector<std::string>& fields);

}  // namespace tables
