/*
 * Reads a field of a web reply as text, number or waiting time, each built on the one before, so
 * that a missing field becomes an empty text, 0 or one second.
 */
#include "Games/GoldRoom/ReplyFields.h"

#include <algorithm>
#include <charconv>

namespace tables {

std::string textOf(const WebRequest::Fields& fields, const std::string& name) {
    const auto found = fields.find(name);
    return found == fields.end() ? "" : found->second;
}

std::int64_t numberOf(const WebRequest::Fields& fields, const std::string& name) {
    const auto text = textOf(fields, name);
    std::int64_t number = 0;
    // A text that doesn't start with a number, or holds too large a one, leaves the 0; "12ab"
    // gives 12.
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

double waitOf(const WebRequest::Fields& fields, const std::string& name) {
    constexpr std::int64_t day = 24 * 60 * 60;
    return static_cast<double>(std::clamp<std::int64_t>(numberOf(fields, name), 1, day));
}

}  // namespace tables
