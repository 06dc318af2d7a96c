#pragma once

#include <string>
#include <vector>

#include "Shell/ZOzReader.h"

namespace tables {

inline constexpr auto fieldsHelp =
    "FIELDS: B:5,0 is two bytes, T a boolean, W and w two bytes without and with a sign, D and I four,\n"
    "L eight, and S32:TEXT a text of 32 units. B:W5 is a tile, B:H10 a card, and 0*56 a value that comes\n"
    "56 times. B:$1 is the first byte of the awaited message, 0 if that has none, and B:$3- all from the\n"
    "third on.\n";

// The bytes of a message from such fields. Tiles and cards are those of the kind, or of the open table. Names
// what can't be a field.
Bytes messageBody(const std::vector<std::string>& fields, const Bytes& answered, int kind = 0);
void checkFields(const std::vector<std::string>& fields);

// The byte that stands for a tile or a card, or a number.
int pieceOf(const std::string& name, int kind);

}  // namespace tables
