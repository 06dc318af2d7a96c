#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "App/Face/Font.h"
#include "Engine/Widgets.h"
#include "Engine/World.h"

namespace tables {

// Draws a World: the felt, and on it every shown object of the scene in the scene's order. It needs no
// display.
class Face {
  public:
    struct Settings {
        std::string font;      // a font file with Chinese, else the first one found
        std::string pictures;  // a folder of NAME.png for the scene's sprites; what it lacks is drawn
    };
    explicit Face(const Settings& settings = {});

    void draw(World& world, SDL_Surface& target);
    // The same where the target still has the picture drawn last: says whether it had to be drawn again.
    bool refresh(World& world, SDL_Surface& target);
    void save(World& world, const std::string& file, int width = 1422, int height = 800);

    // Where the canvas lies on the picture drawn last.
    struct View {
        double scale = 1;
        double middleX = 0;
        double middleY = 0;
    };
    const View& view() const { return view_; }

    // A touch of the picture drawn last, at a point of the canvas, and when the finger last clicked, if that
    // was elsewhere.
    Touch at(double x, double y, double clicked = -1) const;

  private:
    class Painter;
    struct Area {
        double left;
        double right;
        double bottom;
        double top;
        Touch touch;
        std::string tile;  // that stands there
    };
    // What could be touched on a picture, and when that was drawn.
    struct Sight {
        double time = 0;
        std::vector<Area> areas;
    };

    // A part of a kept picture at its place on the target, whole in height.
    struct Piece {
        SDL_Surface* picture;
        int from;
        int width;
        int x;
        int y;
        Uint8 opacity;
        bool operator==(const Piece&) const = default;
    };

    // Fills the pieces and areas anew. Says whether something is in motion.
    bool lay(World& world, const SDL_Surface& target);
    void paint(SDL_Surface& target) const;
    SDL_Surface& cached(const std::string& key, const std::function<Surface()>& make);

    Settings settings_;
    Font font_;
    View view_;
    std::vector<Piece> pieces_;
    std::deque<Sight> sights_;  // of the last moment; the present one is the last
    std::map<std::string, Surface> pictures_;
    std::size_t pictureBytes_ = 0;
};

}  // namespace tables
