/*
 * Checks the small helpers for lists, text, numbers, URLs and Base64 with tables of input and
 * expected output. Most rows sit at a limit, where rounding, a sign, an empty input or a broken
 * one would show a mistake. The helpers keep no state between calls here, so rows can be added
 * freely.
 */
#include <gtest/gtest.h>

#include "Common/ACommonFunc.h"
#include "Common/ScriptUtils.h"

namespace tables {

// Equal items go from the end: count 1 drops just the last 5. A count above the three that exist
// takes them all, and so does 0.
TEST(CommonFunc, RemoveItemTakesTheLastOnes) {
    const struct {
        int count;
        std::vector<int> left;
    } cases[] = {{1, {5, 3, 5, 4}}, {2, {5, 3, 4}}, {5, {3, 4}}, {0, {3, 4}}};
    for (const auto& [count, left] : cases) {
        std::vector<int> list = {5, 3, 5, 4, 5};
        RemoveItem(list, 5, count);
        EXPECT_EQ(list, left) << count;
    }
}

TEST(CommonFunc, Trims) {
    EXPECT_EQ(trim(" \t\v a b\r\n\f"), "a b");
    EXPECT_EQ(trim(" \n"), "");
    // Line feeds go everywhere, also inside the text, while the carriage return stays.
    EXPECT_EQ(trimEnter("\na\r\nb\n"), "a\rb");
}

TEST(CommonFunc, WritesNumbers) {
    // Short forms cut and do not round: 999999 gives 99.9万, not 100万. With the flag set, 25000 is
    // still written out and 100000 is shortened.
    const std::pair<std::string, std::string> cases[] = {
        {numberText(-12), "-12"},
        {numberText(0.1 + 0.2), "0.3"},
        {numberText(1234567890123456), "1234567890123456"},
        {numberText(1e300), "1e+300"},
        {formatNumberThousands(1000000), "1,000,000.00"},
        {formatNumberThousands(1000000, true), "1,000,000"},
        {formatNumberThousands(-123456.789, true, " "), "-123 456.789"},
        {formatNumberThousands(-100), "-100.00"},
        {formatNumberTenThousands(-25000, true), "-2,5000"},
        {formatScore(1234.5), "1234"},
        {formatScore(-1234567), "-1234567"},
        {formatMoney(100000000), "1,0000,0000"},
        {formatMoney(0), "0"},
        {formatScoreText(9999), "9999"},
        {formatScoreText(10000), "1.0万"},
        {formatScoreText(999999), "99.9万"},
        {formatScoreText(-25000), "-2.5万"},
        {formatScoreText(99999999), "9999.9万"},
        {formatScoreText(100000000), "1.0亿"},
        {formatScoreText(25000, true), "25000"},
        {formatScoreText(100000, true), "10.0万"},
        {formatScoreTextNotPoint(9999), "9999"},
        {formatScoreTextNotPoint(-15000), "-1万"},
        {formatScoreTextNotPoint(999999), "99万"},
        {formatScoreTextNotPoint(199999999), "1亿"},
    };
    for (const auto& [text, expected] : cases) {
        EXPECT_EQ(text, expected);
    }
}

TEST(CommonFunc, CodesUrls) {
    EXPECT_EQ(urlEncode("a b_~-.中"), "a+b%5F%7E-.%E4%B8%AD");
    EXPECT_EQ(urlDecode("a+b%5f%7E%E4%B8%AD"), "a+b_~中");
    // Decoding runs once, so %2541 ends as %41 and not as A. Incomplete or wrong escapes are left
    // as they stand.
    EXPECT_EQ(urlDecode("%2541 %zz%4"), "%41 %zz%4");
}

TEST(CommonFunc, CodesBase64) {
    // The last row gives its length, because a plain literal would end at the zero byte.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"f", "Zg=="},
        {"fo", "Zm8="},
        {"foo", "Zm9v"},
        {"foob", "Zm9vYg=="},
        {"fooba", "Zm9vYmE="},
        {"foobar", "Zm9vYmFy"},
        {std::string("\xff\xfe\0", 3), "//4A"},
    };
    for (const auto& [plain, coded] : cases) {
        EXPECT_EQ(encodeBase64(plain), coded);
        EXPECT_EQ(decodeBase64(coded), plain);
    }
    // These fail by length, by a foreign character or by misplaced padding; the empty text above
    // is valid and decodes to an empty string.
    for (const char* broken : {"Zm9vY", "Zm 9", "Zm9\n", "Z===", "====", "Z=9v"}) {
        EXPECT_EQ(decodeBase64(broken), std::nullopt) << broken;
    }
}

// Unlike RemoveItem these work from the front, and a missing number changes nothing.
TEST(ScriptUtils, ChangesTheFirstEqualElement) {
    std::vector<int> list = {5, 3, 5};
    replaceOnNum(list, 5, 7);
    EXPECT_EQ(list, (std::vector{7, 3, 5}));
    removeOneNum(list, 9);
    removeOneNum(list, 7);
    EXPECT_EQ(list, (std::vector{3, 5}));

    list = {1, 2, 2, 2};
    // One element goes for each number listed: two of the three 2s are removed and the 9 is
    // ignored.
    removeList(list, {2, 2, 9});
    EXPECT_EQ(list, (std::vector{1, 2}));
}

TEST(ScriptUtils, NamesTheHeadFrame) {
    // Frame 1 begins at 100000 itself, but later frames begin one above a limit: 4900000 is still
    // 1 and 4900001 is 2.
    const std::pair<std::int64_t, char> cases[] = {
        {-1, '0'},      {99999, '0'},   {100000, '1'},   {4900000, '1'},
        {4900001, '2'}, {9900001, '3'}, {99900000, '8'}, {99900001, '9'},
    };
    for (const auto& [stock, frame] : cases) {
        EXPECT_EQ(GetHeadFrameName(stock), std::string("img_common_frame_character_vip_0") + frame) << stock;
    }
}

}  // namespace tables
