#include "Shell/ZOzWriter.h"

#include <array>
#include <string_view>

namespace tables {

namespace {

// Takes the next character off a UTF-8 text; a broken one reads as U+FFFD.
char32_t takeCharacter(std::string_view& text) {
    constexpr char32_t brokenCharacter = 0xFFFD;
    constexpr std::array<char32_t, 4> least{0, 0x80, 0x800, 0x10000};

    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80) {
        return lead;
    }
    const std::size_t more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
    char32_t c = lead & (0x3Fu >> more);
    for (std::size_t i = 0; i < more; ++i) {
        if (text.empty() || (text.front() & 0xC0) != 0x80) {
            return brokenCharacter;
        }
        c = c << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    const bool surrogate = c >= 0xD800 && c < 0xE000;
    return more == 0 || c < least.at(more) || c > 0x10FFFF || surrogate ? brokenCharacter : c;
}

}  // namespace

void ZOzWriter::write(std::int64_t value, int width) {
    for (int i = 0; i < width; ++i) {
        bytes_.push_back(static_cast<std::uint8_t>(value >> (8 * i)));
    }
}

void ZOzWriter::writeGString(const std::string& text, int units) {
    std::u16string field;
    for (std::string_view rest = text; !rest.empty();) {
        const char32_t c = takeCharacter(rest);
        std::u16string character(1, static_cast<char16_t>(c));
        if (c >= 0x10000) {
            character = {static_cast<char16_t>(0xD800 + ((c - 0x10000) >> 10)),
                         static_cast<char16_t>(0xDC00 + ((c - 0x10000) & 0x3FF))};
        }
        if (field.size() + character.size() >= static_cast<std::size_t>(units)) {
            break;
        }
        field += character;
    }
    field.resize(static_cast<std::size_t>(units));
    for (const char16_t unit : field) {
        write(unit, 2);
    }
}

}  // namespace tables
