/*
 * Paints a long card from its sprite name. The end of the name picks out a light, a back or a
 * rank, and a table of name parts gives the word and the colour. Places and sizes are fractions of
 * the card's width and height, so one layout serves any size. The proportions decide how much is
 * shown: one line of text on a short card, two characters below each other on a taller one, and
 * marks or a flower below them on the longest.
 */
#include "App/Face/LongCardPicture.h"

#include <algorithm>
#include <array>

namespace tables {

namespace {

constexpr Colour paper{252, 247, 230};
constexpr Colour paperLow{238, 228, 200};
constexpr Colour edge{120, 96, 60};
constexpr Colour red{192, 34, 30};
constexpr Colour blue{30, 78, 150};
constexpr Colour green{22, 116, 62};
constexpr Colour black{34, 34, 40};
constexpr Colour back{150, 40, 34};
constexpr Colour backLow{104, 24, 24};
constexpr Colour gold{236, 190, 92};

struct Kind {
    const char* name;
    const char* word;
    Colour colour;
};
// Searched in order for a name that is part of the sprite's name, so the first match wins. The
// characters in word take three bytes each in UTF-8, by which longCardPicture splits it.
constexpr std::array<Kind, 7> kinds{{{"wan_", "万", red},
                                     {"tong_", "饼", blue},
                                     {"tiao_", "条", green},
                                     {"qianzi", "千字", black},
                                     {"hua_red", "红花", red},
                                     {"hua_white", "白花", blue},
                                     {"baida_lu", "喜", red}}};

struct Card {
    const Font& font;
    Picture picture;
    // Reads picture, so it has to stay declared after it; the same goes for h.
    double w = picture.width();
    double h = picture.height();

    void write(const std::string& text, double x, double y, double size, const Colour& colour) {
        Font::Style style;
        style.size = size;
        style.colour = colour;
        style.bold = true;
        picture.stampMiddle(*font.write(text, style), x, y);
    }
    // As many marks as the rank, in the lower half.
    void count(int rank, const Kind& kind) {
        const double unit = 0.27 * w;
        // Rows of three, rounded up: rank 5 gives 2 rows, with marks at -1, 0 and 1 units in the
        // first and, as inRow is then 2, at -0.5 and 0.5 in the second.
        const int rows = (rank + 2) / 3;
        for (int i = 0; i < rank; ++i) {
            const int inRow = std::min(3, rank - i / 3 * 3);
            const double x = 0.5 * w + (i % 3 - (inRow - 1) / 2.0) * unit;
            const double y = 0.78 * h + (i / 3 - (rows - 1) / 2.0) * 1.3 * unit;
            // The std::string makes this compare the text, where two plain pointers would compare
            // addresses.
            if (kind.word == std::string("饼")) {
                picture.disc(x, y, 0.4 * unit, kind.colour);
                picture.disc(x, y, 0.17 * unit, paper);
            } else if (kind.word == std::string("条")) {
                picture.line(x, y - 0.4 * unit, x, y + 0.4 * unit, 0.34 * unit, kind.colour);
            } else {
                picture.line(x - 0.25 * unit, y, x + 0.25 * unit, y, 0.5 * unit, kind.colour);
            }
        }
    }
    void flower(const Colour& colour) {
        const double unit = 0.2 * w;
        for (const auto& [x, y] : {std::pair{0.0, -1.0}, {1.0, 0.0}, {0.0, 1.0}, {-1.0, 0.0}}) {
            picture.disc(0.5 * w + x * unit, 0.76 * h + y * unit, 0.85 * unit, colour);
        }
        picture.disc(0.5 * w, 0.76 * h, 0.6 * unit, gold);
    }
};

}  // namespace

Picture longCardPicture(const Font& font, const std::string& name, int width, int height) {
    Card card{font, Picture(width, height)};
    auto& [unused, picture, w, h] = card;
    const double radius = 0.14 * w;
    if (name.ends_with("light")) {
        picture.box(picture.all(), radius, {0, 169, 219, 110});
        // A structured binding isn't moved from implicitly on return, hence the std::move here and
        // below.
        return std::move(picture);
    }
    const bool hidden = name.ends_with("back");
    picture.box(picture.all(), radius, edge);
    picture.box(picture.all().inset(1), radius, hidden ? back : paper, hidden ? backLow : paperLow);
    const auto kind = std::ranges::find_if(
        kinds, [&name](const Kind& each) { return name.find(each.name) != std::string::npos; });
    if (hidden || kind == kinds.end()) {
        picture.frame(picture.all().inset(0.13 * w), 0.5 * radius, std::max(1.0, 0.04 * w), gold.faded(0.8));
        return std::move(picture);
    }
    const bool ranked = name.back() >= '1' && name.back() <= '9';
    // "wan_5" gives "5" and "万", "qianzi" gives "千" and "字", and "baida_lu" gives "喜" and an empty
    // second part. The name can't be empty here, since a kind was found in it.
    const std::string first = ranked ? std::string(1, name.back()) : std::string(kind->word).substr(0, 3);
    const std::string second = ranked ? kind->word : std::string(kind->word).substr(3);
    if (h < 1.3 * w) {
        card.write(first + second, 0.5 * w, 0.5 * h, std::min(0.72 * h, 0.56 * w), kind->colour);
        return std::move(picture);
    }
    // Both characters are placed by the width, so they keep their distance from the top however
    // long the card is.
    card.write(first, 0.5 * w, 0.48 * w, 0.84 * w, kind->colour);
    if (!second.empty()) {
        card.write(second, 0.5 * w, 1.26 * w, 0.72 * w, kind->colour);
    }
    if (h > 2.6 * w && ranked) {
        card.count(name.back() - '0', *kind);
    } else if (h > 2.6 * w) {
        card.flower(kind->colour);
    }
    return std::move(picture);
}

}  // namespace tables
