#include "App/Face/Face.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "App/Face/Painter.h"

namespace tables {

Face::Face(const Settings& settings) : settings_(settings), font_(settings.font) {}

void Face::draw(World& world, SDL_Surface& target) {
    constexpr std::size_t manyPictures = 2000;
    constexpr double canvasWidth = 1422;
    constexpr double canvasHeight = 800;
    if (pictures_.size() > manyPictures) {
        pictures_.clear();
    }
    view_.scale = std::min(target.w / canvasWidth, target.h / canvasHeight);
    view_.middleX = target.w / 2.0;
    view_.middleY = target.h / 2.0;
    areas_.clear();

    const World::Scope scope(world);
    Painter painter(*this, target);
    painter.felt();
    painter.show(world.scene);
}

void Face::save(World& world, const std::string& file, int width, int height) {
    const auto picture = Picture(width, height).take();
    draw(world, *picture);
    if (IMG_SavePNG(picture.get(), file.c_str()) != 0) {
        throw std::runtime_error("the picture " + file + " can't be written: " + IMG_GetError());
    }
}

Face::Touched Face::at(double x, double y) const {
    const auto area = std::find_if(areas_.rbegin(), areas_.rend(), [&](const Area& candidate) {
        return std::abs(x - candidate.middle.x) <= candidate.width / 2 &&
               std::abs(y - candidate.middle.y) <= candidate.height / 2;
    });
    return area == areas_.rend() ? Touched() : area->touched;
}

SDL_Surface& Face::cached(const std::string& key, const std::function<Surface()>& make) {
    auto& picture = pictures_[key];
    if (!picture) {
        picture = make();
    }
    return *picture;
}

}  // namespace tables
