#include "App/Face/Face.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <utility>

#include "App/Face/Painter.h"
#include "Engine/putFile.h"

namespace tables {

Face::Face(const Settings& settings) : settings_(settings), font_(settings.font) {}

void Face::draw(World& world, SDL_Surface& target) {
    lay(world, target);
    paint(target);
}

bool Face::refresh(World& world, SDL_Surface& target) {
    const auto before = std::exchange(pieces_, {});
    const bool moves = lay(world, target);
    if (!moves && pieces_ == before) {
        return false;
    }
    paint(target);
    return true;
}

bool Face::lay(World& world, const SDL_Surface& target) {
    constexpr std::size_t manyBytes = 128 << 20;
    constexpr double canvasWidth = 1422;
    constexpr double canvasHeight = 800;
    const bool full = pictureBytes_ > manyBytes;
    if (full) {
        pictures_.clear();
        pictureBytes_ = 0;
    }
    view_.scale = std::min(target.w / canvasWidth, target.h / canvasHeight);
    view_.middleX = target.w / 2.0;
    view_.middleY = target.h / 2.0;
    pieces_.clear();
    areas_.clear();

    const World::Scope scope(world);
    Painter painter(*this, target);
    painter.felt();
    painter.show(world.scene);
    return full || painter.moves();  // a new picture may lie where an old one was
}

void Face::paint(SDL_Surface& target) const {
    for (const auto& piece : pieces_) {
        SDL_Rect part{piece.from, 0, piece.width, piece.picture->h};
        SDL_Rect place{piece.x, piece.y, 0, 0};
        SDL_SetSurfaceAlphaMod(piece.picture, piece.opacity);
        SDL_BlitSurface(piece.picture, &part, &target, &place);
    }
}

void Face::save(World& world, const std::string& file, int width, int height) {
    const auto picture = Picture(width, height).take();
    draw(world, *picture);
    std::string bytes;
    const std::unique_ptr<SDL_RWops, void (*)(SDL_RWops*)> stream(SDL_AllocRW(), SDL_FreeRW);
    stream->hidden.unknown.data1 = &bytes;
    stream->write = [](SDL_RWops* to, const void* data, std::size_t size, std::size_t count) {
        static_cast<std::string*>(to->hidden.unknown.data1)
            ->append(static_cast<const char*>(data), size * count);
        return count;
    };
    if (IMG_SavePNG_RW(picture.get(), stream.get(), 0) != 0) {
        throw std::runtime_error("the picture " + file + " can't be made: " + IMG_GetError());
    }
    putFile(file, bytes);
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
        pictureBytes_ += static_cast<std::size_t>(picture->pitch) * static_cast<std::size_t>(picture->h);
    }
    return *picture;
}

}  // namespace tables
