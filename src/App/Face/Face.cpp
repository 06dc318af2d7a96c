#include "App/Face/Face.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <utility>

#include "App/Face/Painter.h"
#include "Engine/Widgets.h"
#include "Engine/putFile.h"

namespace tables {

static constexpr double moment = 0.4;  // longer than between the taps of a double tap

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

    const World::Scope scope(world);
    const double now = world.scheduler.now();
    if (!sights_.empty() && sights_.back().time > now) {
        sights_.clear();  // another World's
    }
    while (sights_.size() > 1 && sights_[1].time <= now - moment) {
        sights_.pop_front();
    }
    sights_.push_back({now, {}});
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

Face::Touched Face::Sight::at(double x, double y) const {
    const auto area = std::find_if(areas.rbegin(), areas.rend(), [&](const Area& candidate) {
        return std::abs(x - candidate.middle.x) <= candidate.width / 2 &&
               std::abs(y - candidate.middle.y) <= candidate.height / 2;
    });
    return area == areas.rend() ? Touched() : area->touched;
}

Face::Touched Face::at(double x, double y) const {
    return sights_.empty() ? Touched() : sights_.back().at(x, y);
}

// The game itself knows what has become of a tile. What has been drawn may be played at once.
Face::Touched Face::seenAt(double x, double y, double clicked) const {
    const auto touched = at(x, y);
    const auto button = touched.object ? touched.object->get<Button>() : Ref<Button>();
    const bool drawn = touched.slot != 0 || (button && button->inHand);
    double until = World::current().scheduler.now();
    const double since = until - moment;
    for (auto sight = sights_.rbegin(); sight != sights_.rend() && until > since; ++sight) {
        const auto before = sight->at(x, y);
        const bool same =
            before.object == touched.object && (touched.slot != 0 || before.appearance == touched.appearance);
        if (!same && (before.object || !drawn)) {
            const bool expected = sight->time <= clicked && clicked <= until;
            return expected ? touched : Touched();
        }
        until = sight->time;
    }
    return touched;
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
