/*
 * Draws a World in two stages: lay() lists which parts of kept pictures go where, and paint()
 * copies them to the target in that order. Because the list can be compared, refresh() can leave a
 * target alone on which nothing has changed. lay() also adds a Sight, with the time, to a short
 * history. at() searches that history to tell what lies under a finger and whether it has just
 * taken the place of something else.
 */
#include "App/Face/Face.h"

#include <SDL_image.h>

#include <algorithm>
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
    // Equal pieces mean the same pictures at the same places with the same opacity, so the target
    // already shows them.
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
    // The pieces point into pictures_ without owning anything, so the pictures are dropped here,
    // just before the pieces are laid anew, and not when cached() adds one.
    const bool full = pictureBytes_ > manyBytes;
    if (full) {
        pictures_.clear();
        pictureBytes_ = 0;
    }
    // The smaller ratio lets the whole canvas fit: a target of 1920 by 1080 gets 1.35 from its
    // height, not 1.3502 from its width.
    view_.scale = std::min(target.w / canvasWidth, target.h / canvasHeight);
    view_.middleX = target.w / 2.0;
    view_.middleY = target.h / 2.0;
    pieces_.clear();

    const World::Scope scope(world);
    const double now = world.scheduler.now();
    if (!sights_.empty() && sights_.back().time > now) {
        sights_.clear();  // another World's
    }
    // The second sight decides. One sight that is older than the moment stays, as it tells what
    // was to be seen when the moment began.
    while (sights_.size() > 1 && sights_[1].time <= now - Touch::moment) {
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
        // Several pieces may share one picture, so its opacity is set anew for each of them.
        SDL_SetSurfaceAlphaMod(piece.picture, piece.opacity);
        SDL_BlitSurface(piece.picture, &part, &target, &place);
    }
}

void Face::save(World& world, const std::string& file, int width, int height) {
    const auto picture = Picture(width, height).take();
    draw(world, *picture);
    std::string bytes;
    const std::unique_ptr<SDL_RWops, void (*)(SDL_RWops*)> stream(SDL_AllocRW(), SDL_FreeRW);
    // The PNG is gathered in memory, which leaves the writing of the file to putFile(). The 0
    // given to IMG_SavePNG_RW() keeps it from closing the stream, which the unique_ptr frees.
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

// What has come on the table's ground has replaced nothing, unless it came with a panel or something else has
// just gone there. What has gone by the player's click elsewhere doesn't matter.
Touch Face::at(double x, double y, double clicked) const {
    constexpr double fillsTable = 1000;
    const auto top = [x, y](const Sight& sight) {
        // Searched from the back, because what was drawn last lies on top.
        const auto area = std::find_if(sight.areas.rbegin(), sight.areas.rend(), [&](const Area& candidate) {
            return candidate.left <= x && x <= candidate.right && candidate.bottom <= y && y <= candidate.top;
        });
        return area == sight.areas.rend() ? nullptr : &*area;
    };
    const auto same = [](const Area& before, const Area& now) {
        return before.touch.object == now.touch.object &&
               (now.tile.empty() ? before.touch.since == now.touch.since : before.tile == now.tile);
    };
    const auto* now = sights_.empty() ? nullptr : top(sights_.back());
    if (!now || !now->touch.object) {
        return {};
    }
    auto touch = now->touch;
    double until = touch.time = World::current().scheduler.now();
    bool came = false;
    // Goes back from the newest sight. Each was on view from its own time up to until: with sights
    // at 9.9 and 10.0, a click at 9.95 fell into the first, and if that is the one that differs,
    // the click has brought the change.
    for (auto sight = sights_.rbegin(); sight != sights_.rend() && until > touch.time - Touch::moment;
         ++sight) {
        const auto* before = top(*sight);
        if (!before || !same(*before, *now)) {
            const bool ground = !before || before->touch.covers() ||
                                (before->right - before->left > fillsTable && before->touch.lasts());
            // The latest difference decides about replaced and brought. Older ones can still set
            // replaced, if they aren't ground and came after the click.
            if (!std::exchange(came, true)) {
                const bool isNew = touch.since >= sight->time;
                touch.replaced = !ground || (isNew && touch.object->parent()->since() == touch.since);
                touch.brought = sight->time <= clicked && clicked <= until;
            } else if (!ground && sight->time > clicked) {
                touch.replaced = true;
            }
        }
        until = sight->time;
    }
    return touch;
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
