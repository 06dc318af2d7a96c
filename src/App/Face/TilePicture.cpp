/*
 * Draws a mahjong tile as a rounded body with a front on it, and on the front the face that the
 * name asks for. tilePicture lays body and front first; an empty name ends there, with the back.
 * Otherwise a FacePainter paints the upright face on a picture of its own, which is then turned
 * and stamped onto the front. Places and sizes of the marks are parts of the face, so they follow
 * the size of the tile.
 */
#include "App/Face/TilePicture.h"

#include <algorithm>
#include <array>
#include <map>
#include <vector>

namespace tables {

namespace {

constexpr Colour ivory{252, 249, 238};
constexpr Colour ivoryLow{240, 234, 216};
constexpr Colour ivorySide{196, 184, 152};
constexpr Colour back{64, 132, 196};
constexpr Colour backLow{38, 98, 164};
constexpr Colour backSide{222, 214, 190};
constexpr Colour ink{28, 52, 110};
constexpr Colour red{196, 38, 32};
constexpr Colour green{20, 122, 62};

// A dot or stick on a face: its middle as parts of the face's width and height, and a stick's lean.
struct Mark {
    double x;
    double y;
    Colour colour;
    // A positive lean moves the top to the right and the foot to the left, each by this part of
    // the stick's half height.
    double lean = 0;
};
using Marks = std::vector<Mark>;

constexpr double left = 0.22, middle = 0.5, right = 0.78;
constexpr double top = 0.19, low = 0.81;

// The index is the rank, and from 2 on an entry has as many marks as its rank, which dotsOf relies
// on to pick the radius. Entry 1 is empty because wheel draws it.
const std::array<Marks, 10> dots{{
    {},
    {},
    {{middle, 0.27, green}, {middle, 0.73, ink}},
    {{left, top, ink}, {middle, middle, red}, {right, low, green}},
    {{0.28, 0.25, ink}, {0.72, 0.25, green}, {0.28, 0.75, green}, {0.72, 0.75, ink}},
    {{0.25, 0.2, ink}, {0.75, 0.2, green}, {middle, middle, red}, {0.25, 0.8, green}, {0.75, 0.8, ink}},
    {{0.3, top, green},
     {0.7, top, green},
     {0.3, 0.52, red},
     {0.7, 0.52, red},
     {0.3, 0.82, red},
     {0.7, 0.82, red}},
    {{0.2, 0.14, green},
     {middle, 0.25, green},
     {0.8, 0.36, green},
     {0.32, 0.6, red},
     {0.68, 0.6, red},
     {0.32, 0.86, red},
     {0.68, 0.86, red}},
    {{0.3, 0.14, ink},
     {0.7, 0.14, ink},
     {0.3, 0.38, ink},
     {0.7, 0.38, ink},
     {0.3, 0.62, ink},
     {0.7, 0.62, ink},
     {0.3, 0.86, ink},
     {0.7, 0.86, ink}},
    {{left, top, ink},
     {middle, top, ink},
     {right, top, ink},
     {left, middle, red},
     {middle, middle, red},
     {right, middle, red},
     {left, low, green},
     {middle, low, green},
     {right, low, green}},
}};

// Indexed like the dots, with bird for the empty 1. Ranks 7 and 9 stand in three rows, for which
// sticksOf shortens the sticks. In rank 8 the slanting pairs lean together at the top in the upper
// row and at the foot in the lower one.
const std::array<Marks, 10> sticks{{
    {},
    {},
    {{middle, 0.27, green}, {middle, 0.73, green}},
    {{middle, 0.27, green}, {0.28, 0.73, green}, {0.72, 0.73, green}},
    {{0.28, 0.27, green}, {0.72, 0.27, green}, {0.28, 0.73, green}, {0.72, 0.73, green}},
    {{left, 0.27, green},
     {right, 0.27, green},
     {middle, middle, red},
     {left, 0.73, green},
     {right, 0.73, green}},
    {{left, 0.27, green},
     {middle, 0.27, green},
     {right, 0.27, green},
     {left, 0.73, green},
     {middle, 0.73, green},
     {right, 0.73, green}},
    {{middle, 0.17, red},
     {left, middle, green},
     {middle, middle, green},
     {right, middle, green},
     {left, 0.83, green},
     {middle, 0.83, green},
     {right, 0.83, green}},
    {{0.14, 0.27, green},
     {0.38, 0.27, green, 0.22},
     {0.62, 0.27, green, -0.22},
     {0.86, 0.27, green},
     {0.14, 0.73, green},
     {0.38, 0.73, green, -0.22},
     {0.62, 0.73, green, 0.22},
     {0.86, 0.73, green}},
    {{left, 0.17, green},
     {middle, 0.17, red},
     {right, 0.17, green},
     {left, middle, green},
     {middle, middle, red},
     {right, middle, green},
     {left, 0.83, green},
     {middle, 0.83, red},
     {right, 0.83, green}},
}};

struct Word {
    const char* text;
    Colour colour;
};

const std::map<std::string, Word> words{
    {"EA", {"東", ink}},    {"SO", {"南", ink}},    {"WE", {"西", ink}},    {"NO", {"北", ink}},
    {"ZH", {"中", red}},    {"FA", {"發", green}},  {"H_C", {"春", red}},   {"H_X", {"夏", red}},
    {"H_Q", {"秋", red}},   {"H_D", {"冬", red}},   {"H_M", {"梅", green}}, {"H_L", {"蘭", green}},
    {"H_Z", {"竹", green}}, {"H_J", {"菊", green}},
};

class FacePainter {
  public:
    FacePainter(const Font& font, int width, int height) : face(width, height), font_(font) {}

    // Words go first, then the one frame, then a suit with a rank from 1 to 9, which keeps within
    // the tables: W5 becomes suit('W', 5). Any other name is written out as it is.
    void paint(const std::string& name) {
        if (const auto word = words.find(name); word != words.end()) {
            write(word->second.text, 0.5, 0.82, word->second.colour);
        } else if (name == "BA") {
            const double edge = std::max(1.5, 0.07 * w);
            face.frame(face.all().inset(0.17 * w), 0.08 * w, edge, ink);
        } else if (name.size() == 2 && name[1] >= '1' && name[1] <= '9') {
            suit(name[0], static_cast<std::size_t>(name[1] - '0'));
        } else {
            write(name, 0.5, 0.4, ink);
        }
    }

    Picture face;

  private:
    void suit(char kind, std::size_t rank) {
        static constexpr const char* numerals[] = {"", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
        if (kind == 'W') {
            write(numerals[rank], 0.27, 0.52, ink);
            write("萬", 0.72, 0.54, red);
        } else if (kind == 'B') {
            rank == 1 ? wheel() : dotsOf(dots[rank]);
        } else {
            rank == 1 ? bird() : sticksOf(sticks[rank]);
        }
    }

    void write(const std::string& text, double y, double size, const Colour& colour) {
        Font::Style style;
        // The smaller limit decides: on a face of 50 by 70 it is 56 from the width, not 60.2 from
        // the height, and a size of 0.82 gives about 46.
        style.size = size * std::min(w * 1.12, h * 0.86);
        style.colour = colour;
        style.bold = true;
        face.stampMiddle(*font_.write(text, style), w / 2, y * h);
    }

    void dotsOf(const Marks& marks) {
        // Nine dots stand 0.28 of the width apart, so a radius of 0.13 leaves a gap, where 0.145
        // would make them overlap.
        const double radius = marks.size() <= 5 ? 0.17 * w : marks.size() <= 7 ? 0.145 * w : 0.13 * w;
        for (const auto& mark : marks) {
            dot(mark.x * w, mark.y * h, radius, mark.colour);
        }
    }

    void dot(double x, double y, double radius, const Colour& colour) {
        // Each smaller disc covers the middle of the one before, which leaves a ring and a core.
        face.disc(x, y, radius, colour);
        face.disc(x, y, 0.62 * radius, ivory);
        face.disc(x, y, 0.36 * radius, colour);
    }

    void wheel() {
        const double radius = 0.4 * w;
        face.disc(w / 2, h / 2, radius, green);
        face.disc(w / 2, h / 2, 0.84 * radius, ivory);
        face.disc(w / 2, h / 2, 0.7 * radius, ink);
        face.disc(w / 2, h / 2, 0.5 * radius, ivory);
        face.disc(w / 2, h / 2, 0.36 * radius, red);
    }

    void sticksOf(const Marks& marks) {
        const bool threeRows = marks.size() == 7 || marks.size() == 9;
        const double half = (threeRows ? 0.1 : 0.155) * h;
        const double thickness = (marks.size() <= 5 ? 0.17 : 0.14) * w;
        for (const auto& mark : marks) {
            const double x = mark.x * w;
            const double y = mark.y * h;
            const double lean = mark.lean * half;
            face.line(x + lean, y - half, x - lean, y + half, thickness, mark.colour);
            // Four fifths of both lean and height keep this light streak on the stick's own line
            // and leave its ends coloured. The knot comes last, over the streak.
            face.line(x + lean * 0.8, y - half * 0.8, x - lean * 0.8, y + half * 0.8, 0.22 * thickness,
                      ivory);
            face.disc(x, y, 0.62 * thickness, mark.colour);
        }
    }

    // The first of the sticks is a bird.
    void bird() {
        // Everything is measured in tenths of the width, x from the left edge and y from the
        // middle of the height, upwards negative, so the bird keeps its shape on a taller face.
        const double unit = w / 10;
        const auto at = [&](double x1, double y1, double x2, double y2, double thickness,
                            const Colour& colour) {
            face.line(x1 * unit, h / 2 + y1 * unit, x2 * unit, h / 2 + y2 * unit, thickness * unit, colour);
        };
        // Later strokes lie over earlier ones: the body hides where these three begin, and the
        // ivory eye must follow the red head.
        at(5.6, 0.6, 2.2, 5, 1, green);
        at(5.8, 0.8, 3.8, 5.5, 1, ink);
        at(6, 1, 5.4, 5.6, 1, red);
        at(4.6, -0.8, 5.6, 1, 3.8, green);
        at(5.4, 0, 7.2, 1.8, 1.5, ink);
        at(4, -3.4, 4.4, -1.4, 2, green);
        at(3.9, -3.8, 3.9, -3.8, 2.7, red);
        at(2.6, -3.7, 1.4, -3.3, 0.8, ink);
        at(3.5, -4.1, 3.5, -4.1, 0.8, ivory);
        at(4.6, -5, 5.6, -5.6, 0.6, red);
    }

    const Font& font_;
    // Initialised from face, so face must be declared before these two.
    const double w = face.width();
    const double h = face.height();
};

}  // namespace

Picture tilePicture(const Font& font, const std::string& name, int width, int height, int turn) {
    Picture tile(width, height);
    const bool hidden = name.empty();
    // The shorter side sets radius, side and edge, so a tile lying down has the same rim as one
    // standing. For 60 by 80 they are 7.8, 4.5 and 0.72 pixels.
    const double small = std::min(width, height);
    const double radius = 0.13 * small;
    const double side = std::max(1.0, 0.075 * small);
    const double edge = std::max(0.5, 0.012 * small);

    const auto body = tile.all();
    // Ends above the body's foot by side, so a strip of the body stays visible there as the tile's
    // thickness.
    const Picture::Box front{edge, edge, body.w - 2 * edge, body.h - edge - side};
    tile.box(body, radius, hidden ? backSide : ivorySide);
    tile.box(front, radius, hidden ? back : ivory, hidden ? backLow : ivoryLow);
    if (hidden) {
        if (small > 16) {
            tile.frame(front.inset(0.12 * small), 0.08 * small, std::max(1.0, 0.03 * small),
                       {255, 255, 255, 60});
        }
        return tile;
    }
    const int margin = static_cast<int>(0.07 * small);
    const int faceWidth = static_cast<int>(front.w) - 2 * margin;
    const int faceHeight = static_cast<int>(front.h) - 2 * margin;
    // An odd number of quarter turns swaps width and height, so the face is painted with them
    // swapped and fits the front once turned.
    FacePainter painter(font, turn % 2 ? faceHeight : faceWidth, turn % 2 ? faceWidth : faceHeight);
    painter.paint(name);
    const auto face = painter.face.turned(turn).take();
    tile.stamp(*face, front.x + margin, front.y + margin);
    return tile;
}

}  // namespace tables
