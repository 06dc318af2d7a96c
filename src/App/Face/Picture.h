#pragma once

#include <SDL.h>

#include <memory>
#include <vector>

namespace tables {

struct Colour {
    Uint8 r = 0;
    Uint8 g = 0;
    Uint8 b = 0;
    Uint8 a = 255;

    Colour faded(double share) const { return {r, g, b, static_cast<Uint8>(a * share)}; }
    Colour mixed(const Colour& other, double share) const;
};

struct SurfaceEnd {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceEnd>;

// A see-through picture that shapes with smooth edges are drawn into. Lengths are pixels from the top left.
class Picture {
  public:
    struct Box {
        double x, y, w, h;
        Box inset(double by) const { return {x + by, y + by, w - 2 * by, h - 2 * by}; }
    };

    Picture(int width, int height);

    int width() const { return surface_->w; }
    int height() const { return surface_->h; }
    Box all() const { return {0, 0, static_cast<double>(width()), static_cast<double>(height())}; }
    Surface take() { return std::move(surface_); }

    // A box with round corners, its colour running from top to bottom. A blur softens its edge.
    void box(const Box& box, double radius, const Colour& top, const Colour& bottom, double blur = 1);
    void box(const Box& area, double radius, const Colour& colour) { box(area, radius, colour, colour); }
    void frame(const Box& box, double radius, double thickness, const Colour& colour);
    void line(double x1, double y1, double x2, double y2, double thickness, const Colour& colour);
    void disc(double x, double y, double radius, const Colour& colour) {
        line(x, y, x, y, 2 * radius, colour);
    }
    struct Point {
        double x, y;
    };
    void shape(const std::vector<Point>& corners, const Colour& colour);
    void stamp(const SDL_Surface& picture, double x, double y);
    void stampMiddle(const SDL_Surface& picture, double x, double y) {
        stamp(picture, x - picture.w / 2.0, y - picture.h / 2.0);
    }

    // Quarter turns to the left.
    Picture turned(int quarters) const;

  private:
    Uint32& pixel(int x, int y) const;
    // Over this many pixels of a row.
    void blend(int x, int y, const Colour& colour, int pixels = 1) const;
    // Fills where the distance to the shape's edge is negative.
    template <class Distance, class Paint>
    void fill(const Box& bounds, double blur, Distance distance, Paint paint) const;

    Surface surface_;
};

}  // namespace tables
