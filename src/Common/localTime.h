#pragma once

#include <string>

namespace tables {

// The time of day where the player is, as strftime writes it.
std::string localTime(const char* format);

}  // namespace tables
