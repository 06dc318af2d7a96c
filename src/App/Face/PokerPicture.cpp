/*
 * Draws playing cards from plain shapes and text, at a size given in pixels. pokerPicture() has a
 * painter lay down rim and paper and then a back, a joker or a suited card, later layers covering
 * earlier ones. When part of the card is hidden, lineSize() gives the height for one line of rank
 * and suit, and the larger figures are left out. wildMark() works from the same size, so that its
 * star stands beside that line, while lordMark() draws in the top right corner.
 */
#include "App/Face/PokerPicture.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>

#include "Games/Cards/Card.h"

namespace tables {

namespace {

constexpr Colour paper{254, 253, 248};
constexpr Colour paperLow{240, 237, 226};
constexpr Colour edge{128, 124, 112};
constexpr Colour red{206, 30, 38};
constexpr Colour black{26, 28, 36};
constexpr Colour gold{236, 178, 52};
constexpr Colour skin{250, 220, 190};
constexpr Colour grey{150, 152, 160};
constexpr Colour blue{38, 84, 168};
constexpr Colour blueLow{24, 52, 118};

constexpr double rankSize = 0.27;  // of the card's height

// A card that is hardly seen has rank, suit and mark in one line of this size; 0 for a whole card.
double lineSize(int height, int seen) {
    // For a card 200 high of which 40 are seen this is 1.1 * 40 / 200 = 0.22; at 60 it would be
    // 0.33 and is held to 0.27.
    return std::min(rankSize, 1.1 * seen / height);
}

class PokerPainter {
  public:
    PokerPainter(const Font& font, int width, int height) : picture(width, height), font_(font) {}

    void paint(int card, int seen) {
        const double radius = 0.09 * w;
        picture.box(picture.all(), radius, edge);
        picture.box(front, radius, paper, paperLow);
        if (card == 0) {
            back();
        } else if (isJoker(card)) {
            joker(card == bigJoker ? red : black, lineSize(picture.height(), seen));
        } else {
            suited(card, lineSize(picture.height(), seen));
        }
    }

    Picture picture;

  private:
    void suited(int card, double line) {
        static constexpr const char* suits[] = {"♦", "♣", "♥", "♠"};
        // The card's number holds its suit in the sixteens, so it must be below 64 here. Card 43
        // gives 43 / 16 = 2, a heart, and an even suit is red.
        const auto* suit = suits[card / 16];
        const auto& colour = card / 16 % 2 ? black : red;
        const auto rank = cardName(card).substr(1);
        if (line > 0) {
            write(rank, 0.21, 0.52 * line, line, colour, true);
            write(suit, 0.21 + 0.9 * line * h / w, 0.52 * line, 0.8 * line, colour);
            return;
        }
        write(rank, 0.21, 0.14, rank.size() > 1 ? 0.23 : rankSize, colour, true);
        write(suit, 0.21, 0.39, 0.2, colour);
        if (rankOf(card) > 10) {
            court(rank[0], colour);
        } else {
            write(suit, 0.62, 0.68, 0.5, colour);
        }
    }

    // x and y are the text's middle. x is a share of the width, while y and size are shares of the
    // height.
    void write(const std::string& text, double x, double y, double size, const Colour& colour,
               bool bold = false) {
        Font::Style style;
        style.size = size * h;
        style.colour = colour;
        style.bold = bold;
        picture.stampMiddle(*font_.write(text, style), x * w, y * h);
    }

    void back() {
        const auto field = front.inset(0.06 * w);
        picture.box(field, 0.06 * w, blue, blueLow);
        picture.frame(field.inset(0.05 * w), 0.04 * w, std::max(1.0, 0.015 * w), paper.faded(0.6));
        const double step = 0.16 * w;
        // Five columns, from 0.18 to 0.82 of the width, and seven rows. Both limits lie between
        // two steps, so rounding can't add or drop one.
        for (double x = 0.5 * w - 2 * step; x < 0.9 * w; x += step) {
            for (double y = 0.5 * h - 3 * step; y < 0.5 * h + 3.5 * step; y += step) {
                picture.shape(
                    {{x - 0.3 * step, y}, {x, y - 0.4 * step}, {x + 0.3 * step, y}, {x, y + 0.4 * step}},
                    paper.faded(0.35));
            }
        }
    }

    // Two busts, one upside down.
    void court(char rank, const Colour& colour) {
        const Picture::Box field{0.38 * w, 0.09 * h, 0.55 * w, 0.83 * h};
        Picture half(static_cast<int>(field.w), static_cast<int>(field.h / 2));
        bust(half, rank, colour);
        picture.box(field, 0.04 * w, {250, 240, 206});
        // turned() has to come before take(), which empties half. Rounding field.y as stamp() does
        // and adding whole pixels makes the lower bust begin right where the upper one ends.
        picture.stamp(*half.turned(2).take(), field.x, std::round(field.y) + half.height());
        picture.stamp(*half.take(), field.x, field.y);
        picture.frame(field, 0.04 * w, std::max(1.0, 0.012 * w), colour.faded(0.7));
    }

    static void bust(Picture& on, char rank, const Colour& colour) {
        const double x = on.width() / 2.0;
        const double unit = on.width() / 20.0;
        // A base line six units above the bottom. The robe goes down to eight units below it and
        // is clipped by the picture, so it reaches the last row, where the two busts meet.
        const double y = on.height() - 6 * unit;
        const Colour hair = rank == 'Q' ? Colour{120, 62, 22} : Colour{70, 44, 26};
        // Robe, hair, face.
        on.shape({{x - 9.5 * unit, y + 8 * unit},
                  {x - 5 * unit, y + unit},
                  {x + 5 * unit, y + unit},
                  {x + 9.5 * unit, y + 8 * unit}},
                 colour);
        on.shape({{x - 2 * unit, y + unit}, {x + 2 * unit, y + unit}, {x, y + 6 * unit}}, gold);
        // The hair is a larger disc behind the face, so it and the queen's locks must be drawn
        // before the face.
        on.disc(x, y - 3.6 * unit, (rank == 'Q' ? 5.6 : 4.8) * unit, hair);
        if (rank == 'Q') {
            on.line(x - 4.2 * unit, y - 3 * unit, x - 4.2 * unit, y + 1.5 * unit, 2.6 * unit, hair);
            on.line(x + 4.2 * unit, y - 3 * unit, x + 4.2 * unit, y + 1.5 * unit, 2.6 * unit, hair);
        }
        on.disc(x, y - 2.6 * unit, 4 * unit, skin);
        if (rank == 'K') {
            on.shape({{x - 4 * unit, y - 2 * unit},
                      {x, y - 0.8 * unit},
                      {x + 4 * unit, y - 2 * unit},
                      {x, y + 3.6 * unit}},
                     hair);
        }
        on.disc(x - 1.5 * unit, y - 3.2 * unit, 0.55 * unit, black);
        on.disc(x + 1.5 * unit, y - 3.2 * unit, 0.55 * unit, black);
        if (rank == 'J') {
            on.shape({{x - 5 * unit, y - 5 * unit},
                      {x - 4 * unit, y - 9 * unit},
                      {x + 4.6 * unit, y - 8 * unit},
                      {x + 5 * unit, y - 5 * unit}},
                     colour);
            on.line(x + 3.4 * unit, y - 6.4 * unit, x + 6.4 * unit, y - 10 * unit, 1.3 * unit, gold);
            return;
        }
        const double top = y - (rank == 'K' ? 11 : 10) * unit;
        on.shape({{x - 4.6 * unit, y - 5.4 * unit},
                  {x - 5.6 * unit, top},
                  {x - 2.4 * unit, top + 2.4 * unit},
                  {x, top - 0.8 * unit},
                  {x + 2.4 * unit, top + 2.4 * unit},
                  {x + 5.6 * unit, top},
                  {x + 4.6 * unit, y - 5.4 * unit}},
                 gold);
        on.disc(x, y - 6.8 * unit, 0.9 * unit, colour);
    }

    // A fool with a belled cap.
    void joker(const Colour& colour, double line) {
        if (line > 0) {
            write("JOKER", 0.07 + 1.1 * line * h / w, 0.52 * line, 0.75 * line, colour, true);
            return;
        }
        double y = 0.12;
        for (const auto* letter : {"J", "O", "K", "E", "R"}) {
            write(letter, 0.17, y, 0.13, colour, true);
            y += 0.12;
        }
        // paint() hands over red for the big joker and black for the other. They are told apart
        // here by the red channel alone, so the two must go on differing in it.
        const bool big = colour.r == red.r;
        const Colour other = big ? Colour{44, 128, 84} : grey;
        const Colour bell = big ? gold : Colour{206, 208, 214};
        const double x = 0.64 * w;
        const double middle = 0.6 * h;
        const double unit = w / 27;
        picture.shape({{x - 5 * unit, middle - 1.5 * unit},
                       {x - 8 * unit, middle - 5 * unit},
                       {x - 5 * unit, middle - 9.5 * unit},
                       {x, middle - 6 * unit},
                       {x, middle - 1.5 * unit}},
                      colour);
        picture.shape({{x + 5 * unit, middle - 1.5 * unit},
                       {x + 8 * unit, middle - 5 * unit},
                       {x + 5 * unit, middle - 9.5 * unit},
                       {x, middle - 6 * unit},
                       {x, middle - 1.5 * unit}},
                      other);
        picture.shape({{x - 3.4 * unit, middle - 3 * unit},
                       {x, middle - 13 * unit},
                       {x + 3.4 * unit, middle - 3 * unit}},
                      gold);
        // These are the tips of the three cap points above, so the numbers must change together.
        for (const auto& [dx, dy] : {std::pair{-8.0, -5.0}, {8.0, -5.0}, {0.0, -13.0}}) {
            picture.disc(x + dx * unit, middle + dy * unit, 1.2 * unit, bell);
        }
        // Drawn after the cap to hide the points' lower ends. The chin comes to 1.2 + 4.8 = 6
        // units below the middle, where the collar begins.
        picture.disc(x, middle + 1.2 * unit, 4.8 * unit, skin);
        picture.disc(x - 1.8 * unit, middle + 0.4 * unit, 0.7 * unit, black);
        picture.disc(x + 1.8 * unit, middle + 0.4 * unit, 0.7 * unit, black);
        picture.line(x - 2 * unit, middle + 3 * unit, x, middle + 3.7 * unit, 0.6 * unit, red);
        picture.line(x, middle + 3.7 * unit, x + 2 * unit, middle + 3 * unit, 0.6 * unit, red);
        // The collar.
        for (int tip = -2; tip <= 2; ++tip) {
            const double at = x + 3.2 * tip * unit;
            picture.shape({{at - 1.8 * unit, middle + 6 * unit},
                           {at + 1.8 * unit, middle + 6 * unit},
                           {at, middle + 10.5 * unit}},
                          tip % 2 ? other : colour);
        }
    }

    const Font& font_;
    // Set from picture, so they have to be declared after it.
    const double w = picture.width();
    const double h = picture.height();
    const Picture::Box front = picture.all().inset(std::max(0.7, 0.012 * w));
};

}  // namespace

Picture pokerPicture(const Font& font, int card, int width, int height, int seen) {
    PokerPainter painter(font, width, height);
    painter.paint(card, seen);
    // A member isn't moved by a plain return, and Picture can't be copied, as its surface has one
    // owner.
    return std::move(painter.picture);
}

Picture lordMark(int width, int height) {
    Picture mark(width, height);
    const double unit = width / 40.0;
    // The gold disc reaches 7.5 units from a middle 8.5 units in, which leaves one unit to the top
    // and right edges.
    const double x = width - 8.5 * unit;
    const double y = 8.5 * unit;
    mark.disc(x, y, 7.5 * unit, gold);
    mark.disc(x, y, 6.5 * unit, red);
    mark.shape({{x - 3.6 * unit, y + 3 * unit},
                {x - 4.4 * unit, y - 2.6 * unit},
                {x - 1.8 * unit, y},
                {x, y - 3.8 * unit},
                {x + 1.8 * unit, y},
                {x + 4.4 * unit, y - 2.6 * unit},
                {x + 3.6 * unit, y + 3 * unit}},
               gold);
    return mark;
}

Picture wildMark(int width, int height, int seen) {
    Picture mark(width, height);
    const double line = lineSize(height, seen);
    const double size = line > 0 ? line : rankSize;
    // In the line this stands right of the suit that suited() writes, at 1.7 lines where the suit
    // is at 0.9, so the two must change together.
    const double x = line > 0 ? 0.21 * width + 1.7 * line * height : 0.54 * width;
    const double y = 0.48 * size * height;
    // The mark ends 0.48 + 0.37 = 0.85 of its size down. With 40 of 200 pixels seen that is 0.85 *
    // 0.22 * 200 = 37.4, still within the seen part.
    const double radius = 0.37 * size * height;
    mark.disc(x, y, radius, gold);
    mark.disc(x, y, 0.86 * radius, red);
    std::vector<Picture::Point> star;
    for (int tip = 0; tip < 10; ++tip) {
        // Ten corners 36 degrees apart, far and near by turns. The first points straight up, since
        // sin 0 is 0 and y grows downwards.
        const double angle = tip * std::numbers::pi / 5;
        const double reach = (tip % 2 ? 0.3 : 0.76) * radius;
        star.push_back({x + reach * std::sin(angle), y - reach * std::cos(angle)});
    }
    mark.shape(star, gold);
    return mark;
}

}  // namespace tables
