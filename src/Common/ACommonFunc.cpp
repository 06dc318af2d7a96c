/*
 * Formats numbers and scores as display text and converts strings to and from URL and Base64 form.
 * The score functions build on print, which applies a printf format, and on numberText, which
 * writes whole numbers without a decimal point. The functions share no mutable state.
 */
#include "Common/ACommonFunc.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstdio>

namespace tables {

static constexpr std::string_view BASE64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// The first snprintf only measures. The second writes one character more than size(), the
// terminator, which falls on the string's own.
static std::string print(const char* format, double value) {
    std::string text(static_cast<std::size_t>(std::snprintf(nullptr, 0, format, value)), '\0');
    std::snprintf(text.data(), text.size() + 1, format, value);
    return text;
}

std::string trim(std::string_view s) {
    constexpr std::string_view SPACE = " \t\n\v\f\r";
    const std::size_t first = s.find_first_not_of(SPACE);
    return first == s.npos ? "" : std::string(s.substr(first, s.find_last_not_of(SPACE) - first + 1));
}

std::string trimEnter(std::string s) {
    std::erase(s, '\n');
    return s;
}

std::string numberText(double number) {
    // From 2^63 on the cast to int64_t would be undefined, so such values take the %.14g path, as
    // do infinities and NaN.
    if (std::trunc(number) == number && std::abs(number) < 0x1p63) {
        return std::to_string(static_cast<std::int64_t>(number));
    }
    return print("%.14g", number);
}

static std::string grouped(double num, bool dot, std::string_view flag, std::size_t group) {
    std::string text = dot ? numberText(num) : print("%.2f", num);
    const std::size_t first = text.starts_with('-') ? 1 : 0;
    // Grouping covers the whole part alone and goes from its end to the left, so the positions
    // still to come don't shift. For -1234567 in threes, flags go in at 5 and then at 2, giving
    // -1,234,567.
    std::size_t end = text.find_first_not_of("0123456789", first);
    end = end == text.npos ? text.size() : end;
    while (end > first + group) {
        end -= group;
        text.insert(end, flag);
    }
    return text;
}

std::string formatNumberThousands(double num, bool dot, std::string_view flag) {
    return grouped(num, dot, flag, 3);
}

std::string formatNumberTenThousands(double num, bool dot, std::string_view flag) {
    return grouped(num, dot, flag, 4);
}

// Rounds to two decimals before cutting them off: 12.99 gives 12, but 12.999 becomes 13.00 and
// gives 13.
std::string formatScore(double llScore) {
    const std::string text = print("%.2f", llScore);
    return text.substr(0, text.size() - 3);
}

std::string formatMoney(double score) {
    return formatNumberTenThousands(score, true);
}

std::string formatScoreText(double score, bool isDDZ) {
    const double size = std::abs(score);
    if (size < (isDDZ ? 100000 : 10000)) {
        return numberText(score);
    }
    if (size < 1e8) {
        // Cuts to one decimal instead of rounding up: 19999 gives 19, then 1.9万. The format alone
        // would give 2.0万.
        return print("%.1f万", std::trunc(score / 1e3) / 10);
    }
    return print("%.1f亿", std::trunc(score / 1e7) / 10);
}

std::string formatScoreTextNotPoint(double score) {
    const double size = std::abs(score);
    if (size < 1e4) {
        return numberText(score);
    }
    return size < 1e8 ? print("%.0f万", std::trunc(score / 1e4)) : print("%.0f亿", std::trunc(score / 1e8));
}

std::string urlEncode(std::string_view s) {
    constexpr std::string_view PLAIN = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789.-";
    constexpr char HEX[] = "0123456789ABCDEF";
    std::string text;
    for (const char c : s) {
        const auto byte = static_cast<unsigned char>(c);
        if (PLAIN.find(c) != PLAIN.npos) {
            text += c;
        } else if (c == ' ') {
            text += '+';
        } else {
            // Any other byte becomes a percent sign and two capital hex digits, so a UTF-8
            // character takes one such group per byte.
            text += {'%', HEX[byte >> 4], HEX[byte & 15]};
        }
    }
    return text;
}

std::string urlDecode(std::string_view s) {
    std::string text;
    for (std::size_t i = 0; i < s.size(); ++i) {
        const std::string_view code = s.substr(i + 1, 2);
        unsigned char byte = 0;
        // Both characters must be hex digits. For "%4G" from_chars stops after the 4, so the
        // percent sign is copied as it stands; the same happens to one too close to the end.
        if (s[i] == '%' && code.size() == 2 &&
            std::from_chars(code.data(), code.data() + 2, byte, 16).ptr == code.data() + 2) {
            text += static_cast<char>(byte);
            i += 2;
        } else {
            text += s[i];
        }
    }
    return text;
}

std::string encodeBase64(std::string_view s) {
    std::string text;
    for (; !s.empty(); s.remove_prefix(std::min<std::size_t>(3, s.size()))) {
        std::uint32_t bits = 0;
        for (std::size_t i = 0; i < 3; ++i) {
            // Missing bytes count as zero so that the group always has 24 bits. "A" gives the
            // digits Q and Q, and the two places past its data become "==".
            bits = bits << 8 | (i < s.size() ? static_cast<unsigned char>(s[i]) : 0);
        }
        for (std::size_t i = 0; i < 4; ++i) {
            text += i <= s.size() ? BASE64[bits >> (18 - 6 * i) & 63] : '=';
        }
    }
    return text;
}

std::optional<std::string> decodeBase64(std::string_view s) {
    if (s.size() % 4 != 0) {
        return std::nullopt;
    }
    std::string text;
    for (; !s.empty(); s.remove_prefix(4)) {
        const std::size_t digits = std::min<std::size_t>(s.find('='), 4);
        // One digit carries just 6 bits, too few for a byte, and after the first "=" nothing else
        // may follow within the group.
        if (digits < 2 || s.substr(digits, 4 - digits).find_first_not_of('=') != s.npos) {
            return std::nullopt;
        }
        std::uint32_t bits = 0;
        for (std::size_t i = 0; i < 4; ++i) {
            const std::size_t value = i < digits ? BASE64.find(s[i]) : 0;
            if (value == BASE64.npos) {
                return std::nullopt;
            }
            bits = bits << 6 | static_cast<std::uint32_t>(value);
        }
        // n digits hold n - 1 whole bytes: "QQ==" has two digits and yields the single byte "A".
        for (std::size_t i = 0; i + 1 < digits; ++i) {
            text += static_cast<char>(bits >> (16 - 8 * i) & 255);
        }
    }
    return text;
}

}  // namespace tables
