/*
 * Formats the current local time; a result longer than 63 bytes comes back empty.
 */
#include "Common/localTime.h"

#include <ctime>

namespace tables {

std::string localTime(const char* format) {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    char text[64];
    return {text, std::strftime(text, sizeof text, format, localtime_r(&now, &local))};
}

}  // namespace tables
