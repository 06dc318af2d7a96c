#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace tables {

// Removes the last `count` elements equal to `value`, every one for a count below 1.
template <class T>
void RemoveItem(std::vector<T>& list, std::type_identity_t<T> value, int count) {
    for (std::size_t i = list.size(); i-- > 0;) {
        if (list[i] != value) {
            continue;
        }
        list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
        if (--count == 0) {
            return;
        }
    }
}

std::string trim(std::string_view s);
std::string trimEnter(std::string s);

// Whole numbers have no decimal point, others at most 14 significant digits.
std::string numberText(double number);

// Digits in groups of three or four; two decimals unless `dot` is set.
std::string formatNumberThousands(double num, bool dot = false, std::string_view flag = ",");
std::string formatNumberTenThousands(double num, bool dot = false, std::string_view flag = ",");

std::string formatScore(double llScore);
std::string formatMoney(double score);

// 15000 is "1.5万"; Dou Di Zhu writes scores below 100000 in full.
std::string formatScoreText(double score, bool isDDZ = false);
std::string formatScoreTextNotPoint(double score);

// A blank becomes "+", which urlDecode leaves as it is.
std::string urlEncode(std::string_view s);
std::string urlDecode(std::string_view s);

std::string encodeBase64(std::string_view s);
std::optional<std::string> decodeBase64(std::string_view s);

}  // namespace tables
