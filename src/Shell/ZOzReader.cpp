#include "Shell/ZOzReader.h"

#include <algorithm>

#include "Shell/SessionCodes.h"

namespace tables {

namespace {

constexpr char32_t brokenCharacter = 0xFFFD;

bool isHighSurrogate(char32_t unit) {
    return unit >= 0xD800 && unit < 0xDC00;
}

bool isLowSurrogate(char32_t unit) {
    return unit >= 0xDC00 && unit < 0xE000;
}

void appendUtf8(std::string& text, char32_t c) {
    const auto tail = [c](int shift) { return static_cast<char>(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += {static_cast<char>(0xC0 | c >> 6), tail(0)};
    } else if (c < 0x10000) {
        text += {static_cast<char>(0xE0 | c >> 12), tail(6), tail(0)};
    } else {
        text += {static_cast<char>(0xF0 | c >> 18), tail(12), tail(6), tail(0)};
    }
}

}  // namespace

void ZOzReader::skip(std::size_t bytes) {
    const std::size_t left = bytes_.size() - position_;
    overrun_ = overrun_ || bytes > left;
    position_ += std::min(bytes, left);
}

std::uint64_t ZOzReader::read(std::size_t width) {
    const std::size_t start = position_;
    skip(width);
    if (position_ - start < width) {
        return 0;
    }
    std::uint64_t value = 0;
    for (std::size_t i = width; i-- > 0;) {
        value = value << 8 | bytes_[start + i];
    }
    return value;
}

std::string ZOzReader::readGString(int units) {
    const auto width = 2 * static_cast<std::size_t>(units);
    if (bytes_.size() - position_ < width) {
        skip(width);
        return {};
    }
    std::u32string field;
    for (int i = 0; i < units; ++i) {
        field += static_cast<char32_t>(read(2));
    }
    field.resize(std::min(field.find(U'\0'), field.size()));

    std::string text;
    for (std::size_t i = 0; i < field.size(); ++i) {
        if (isHighSurrogate(field[i]) && i + 1 < field.size() && isLowSurrogate(field[i + 1])) {
            appendUtf8(text, 0x10000 + ((field[i] - 0xD800) << 10) + (field[i + 1] - 0xDC00));
            ++i;
        } else {
            const bool broken = isHighSurrogate(field[i]) || isLowSurrogate(field[i]);
            appendUtf8(text, broken ? brokenCharacter : field[i]);
        }
    }
    return text;
}

int ZOzReader::chairOf(int value, int seats) {
    return value < seats ? value : INVALID_CHAIR;
}

int ZOzReader::tile(int highest) {
    const int value = readByte();
    return value <= highest ? value : 0;
}

int ZOzReader::count(int most) {
    return std::min(readByte(), most);
}

std::vector<int> ZOzReader::tiles(int number, int highest) {
    std::vector<int> values;
    for (int i = 0; i < number; ++i) {
        values.push_back(tile(highest));
    }
    return values;
}

std::vector<int> ZOzReader::ints(int number) {
    std::vector<int> values;
    for (int i = 0; i < number; ++i) {
        values.push_back(readInt());
    }
    return values;
}

}  // namespace tables
