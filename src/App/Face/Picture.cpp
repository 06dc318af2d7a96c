/*
 * Draws smooth-edged shapes into a 32-bit ARGB surface by measuring how far a pixel's centre lies
 * from the shape's edge. The shapes hand fill() a bounding box, a distance that is negative inside
 * and a colour for a row; fill() turns distance into coverage, and blend() lays the faded colour
 * over what is there. Stamps reach the same blend() with another surface's pixels. Once take() has
 * given the surface away, the picture can't be measured or drawn into.
 */
#include "App/Face/Picture.h"

#include <algorithm>
#include <cmath>
#include <new>

namespace tables {

namespace {

constexpr Uint32 format = SDL_PIXELFORMAT_ARGB8888;

Uint8 mix(double from, double to, double share) {
    return static_cast<Uint8>(std::lround(from + (to - from) * share));
}

double length(double x, double y) {
    return std::sqrt(x * x + y * y);
}

double distanceToLine(double x, double y, const Picture::Point& from, const Picture::Point& to) {
    const double dx = to.x - from.x;
    const double dy = to.y - from.y;
    // A line whose ends coincide, as disc() passes, has no length. The floor keeps the division
    // finite, along becomes 0, and the result is the distance to that point.
    const double squared = std::max(dx * dx + dy * dy, 1e-9);
    const double along = std::clamp(((x - from.x) * dx + (y - from.y) * dy) / squared, 0.0, 1.0);
    return length(x - from.x - along * dx, y - from.y - along * dy);
}

// Negative inside, 0 on the edge. For a 10 by 10 box at the origin with radius 2, the middle gives
// dx = dy = -3, so -3 - 2 = -5. The corner point gives 2 and 2, so 2.83 - 2 = 0.83, which is
// outside the rounding.
double distanceToBox(const Picture::Box& box, double radius, double x, double y) {
    const double dx = std::abs(x - box.x - box.w / 2) - box.w / 2 + radius;
    const double dy = std::abs(y - box.y - box.h / 2) - box.h / 2 + radius;
    return length(std::max(dx, 0.0), std::max(dy, 0.0)) + std::min(std::max(dx, dy), 0.0) - radius;
}

Uint32 over(Uint32 under, const Colour& colour) {
    if (colour.a == 0) {
        return under;
    }
    if (colour.a == 255 || under >> 24 == 0) {
        return Uint32{colour.a} << 24 | Uint32{colour.r} << 16 | Uint32{colour.g} << 8 | colour.b;
    }
    const double share = colour.a / 255.0;
    // The older colour counts by its own alpha times what the new one lets through. Dividing by
    // the joint alpha undoes that weighting; it can't be 0, since colour.a is at least 1 here.
    const double before = (under >> 24) / 255.0 * (1 - share);
    const double alpha = share + before;
    const auto channel = [&](int shift, Uint8 value) {
        const double mixed = (value * share + (under >> shift & 255) * before) / alpha;
        return static_cast<Uint32>(mixed + 0.5) << shift;
    };
    return static_cast<Uint32>(alpha * 255 + 0.5) << 24 | channel(16, colour.r) | channel(8, colour.g) |
           channel(0, colour.b);
}

}  // namespace

Colour Colour::mixed(const Colour& other, double share) const {
    return {mix(r, other.r, share), mix(g, other.g, share), mix(b, other.b, share), mix(a, other.a, share)};
}

Picture::Picture(int width, int height)
    : surface_(SDL_CreateRGBSurfaceWithFormat(0, std::max(width, 1), std::max(height, 1), 32, format)) {
    if (!surface_) {
        throw std::bad_alloc();
    }
}

Uint32& Picture::pixel(int x, int y) const {
    auto* row = static_cast<Uint8*>(surface_->pixels) + y * surface_->pitch;
    return reinterpret_cast<Uint32*>(row)[x];
}

void Picture::blend(int x, int y, const Colour& colour, int pixels) const {
    Uint32* const from = &pixel(x, y);
    Uint32 before = *from;
    Uint32 mixed = over(before, colour);
    // The last mix is kept and worked out again just when the pixel beneath differs. The whole run
    // must lie within one row, as nothing is checked here.
    for (Uint32* under = from; under < from + pixels; ++under) {
        if (*under != before) {
            before = *under;
            mixed = over(before, colour);
        }
        *under = mixed;
    }
}

template <class Distance, class Paint>
void Picture::fill(const Box& bounds, double blur, Distance distance, Paint paint) const {
    // Clipped to the picture, and widened by the blur so that the soft edge outside the box isn't
    // cut off.
    const int left = std::max(0, static_cast<int>(bounds.x - blur));
    const int top = std::max(0, static_cast<int>(bounds.y - blur));
    const int right = std::min(width(), static_cast<int>(bounds.x + bounds.w + blur) + 1);
    const int bottom = std::min(height(), static_cast<int>(bounds.y + bounds.h + blur) + 1);
    for (int y = top; y < bottom; ++y) {
        const Colour colour = paint(y);
        for (int x = left, same; x < right; x += same) {
            // The edge comes no more than a pixel nearer with each: beyond its blur they are alike so far.
            const double edge = distance(x + 0.5, y + 0.5);
            // Coverage falls from 1 at half a blur inside the edge to 0 at half a blur outside, so
            // the blur must be above 0.
            const double cover = std::clamp(0.5 - edge / blur, 0.0, 1.0);
            // With a blur of 1 and an edge of -10, 9.5 is cut to 9 pixels that share one coverage.
            // At least 1 keeps the loop going, and right - x keeps the run inside the clip.
            same = std::clamp(static_cast<int>(std::abs(edge) - blur / 2), 1, right - x);
            if (cover > 0) {
                blend(x, y, colour.faded(cover), same);
            }
        }
    }
}

void Picture::box(const Box& box, double radius, const Colour& top, const Colour& bottom, double blur) {
    fill(
        box, blur, [&](double x, double y) { return distanceToBox(box, radius, x, y); },
        [&](int y) { return top.mixed(bottom, std::clamp((y - box.y) / box.h, 0.0, 1.0)); });
}

void Picture::frame(const Box& box, double radius, double thickness, const Colour& colour) {
    // The ring is what lies within half the thickness of this middle line. With thickness 2, a
    // point on the box's side is 1 from the line, and 1 - 1 = 0, so the outer rim meets the box.
    const auto middle = box.inset(thickness / 2);
    fill(
        box, 1,
        [&](double x, double y) {
            return std::abs(distanceToBox(middle, radius - thickness / 2, x, y)) - thickness / 2;
        },
        [&](int) { return colour; });
}

void Picture::line(double x1, double y1, double x2, double y2, double thickness, const Colour& colour) {
    const Box bounds{std::min(x1, x2) - thickness / 2, std::min(y1, y2) - thickness / 2,
                     std::abs(x2 - x1) + thickness, std::abs(y2 - y1) + thickness};
    fill(
        bounds, 1,
        [&](double x, double y) {
            return distanceToLine(x, y, {x1, y1}, {x2, y2}) - thickness / 2;
        },
        [&](int) { return colour; });
}

void Picture::shape(const std::vector<Point>& corners, const Colour& colour) {
    const auto [left, right] = std::ranges::minmax(corners, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(corners, {}, &Point::y);
    const auto distance = [&](double x, double y) {
        bool inside = false;
        double nearest = 1e9;
        auto from = corners.back();
        for (const auto& to : corners) {
            nearest = std::min(nearest, distanceToLine(x, y, from, to));
            // Each side crossed to the right of the point flips inside, so an odd count means
            // within. A level side fails the first test, which also keeps the division from a zero
            // height.
            if ((from.y > y) != (to.y > y) && x < from.x + (to.x - from.x) * (y - from.y) / (to.y - from.y)) {
                inside = !inside;
            }
            from = to;
        }
        return inside ? -nearest : nearest;
    };
    fill({left.x, top.y, right.x - left.x, bottom.y - top.y}, 1, distance, [&](int) { return colour; });
}

void Picture::stamp(const SDL_Surface& picture, double x, double y) {
    const int left = static_cast<int>(std::lround(x));
    const int top = static_cast<int>(std::lround(y));
    // What would fall outside is skipped: at left = -3 the reading starts with column 3. The
    // source must have the same 32-bit layout, as its pixels aren't converted.
    for (int row = std::max(0, -top); row < std::min(picture.h, height() - top); ++row) {
        const auto* pixels =
            reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(picture.pixels) + row * picture.pitch);
        for (int column = std::max(0, -left); column < std::min(picture.w, width() - left); ++column) {
            const Uint32 value = pixels[column];
            blend(left + column, top + row,
                  {static_cast<Uint8>(value >> 16), static_cast<Uint8>(value >> 8), static_cast<Uint8>(value),
                   static_cast<Uint8>(value >> 24)});
        }
    }
}

Picture Picture::turned(int quarters) const {
    const int w = width();
    const int h = height();
    // Expects 0 to 3 turns; odd ones swap width and height. With one turn the top right pixel (w -
    // 1, 0) lands at (0, 0).
    Picture result(quarters % 2 ? h : w, quarters % 2 ? w : h);
    for (int y = 0; y < h; ++y) {
        for (int x = 0; x < w; ++x) {
            Uint32& target = quarters == 0   ? result.pixel(x, y)
                             : quarters == 1 ? result.pixel(y, w - 1 - x)
                             : quarters == 2 ? result.pixel(w - 1 - x, h - 1 - y)
                                             : result.pixel(h - 1 - y, x);
            target = pixel(x, y);
        }
    }
    return result;
}

}  // namespace tables
