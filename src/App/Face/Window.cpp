#include "App/Face/Window.h"

#include <algorithm>
#include <utility>

#include "Shell/ScriptSceneManager.h"

namespace tables {

Window::Video::Video() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        throw NoDisplay(std::string("no display: ") + SDL_GetError());
    }
    // What SDL falls back on shows nothing to anybody.
    if (SDL_GetCurrentVideoDriver() == std::string("offscreen")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw NoDisplay("no display");
    }
    // Without a GPU, SDL's textures cost far more processor time; but Wayland has nothing else.
    if (SDL_GetCurrentVideoDriver() == std::string("x11")) {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }
}

Window::Window(World& world, const std::string& title, const Face::Settings& settings)
    : world_(world),
      window_(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 1422, 800,
                               SDL_WINDOW_RESIZABLE)),
      face_(settings),
      finger_(world, face_) {
    if (!window_) {
        throw NoDisplay(std::string("no window: ") + SDL_GetError());
    }
}

void Window::run() {
    constexpr Uint64 frame = 1000 / 60;
    constexpr int calm = 6;  // as many pictures alike: slow motion has fewer
    const auto until = [](Uint64 time) {
        const Uint64 now = SDL_GetTicks64();
        return static_cast<int>(std::max(time, now) - now);
    };
    const World::Scope scope(world_);
    time_ = SDL_GetTicks64();
    int alike = 0;
    while (handleEvents() && ScriptSceneManager::getInstance().panel()) {
        alike = show() ? 0 : alike + 1;
        SDL_Delay(static_cast<Uint32>(until(time_ + frame)));
        const double rest = 1000 * world_.scheduler.untilNext(longestRest);
        if (alike >= calm) {
            SDL_WaitEventTimeout(nullptr, until(time_ + static_cast<Uint64>(rest) + 1));
        }
    }
}

// Says whether the world's picture has changed.
bool Window::show() {
    auto* surface = SDL_GetWindowSurface(window_.get());
    if (!surface) {
        return false;
    }
    if (std::exchange(spoiled_, false)) {
        face_.draw(world_, *surface);
    } else if (!face_.refresh(world_, *surface)) {
        return false;
    }
    SDL_UpdateWindowSurface(window_.get());
    return true;
}

// Lets the world catch up with the time, and with the player, whose touches arrive as the left mouse button.
// False when the window was closed.
bool Window::handleEvents() {
    SDL_PumpEvents();
    const Uint64 now = SDL_GetTicks64();
    const double passed = static_cast<double>(now - std::exchange(time_, now)) / 1000;
    const bool halted = passed > Touch::moment;
    world_.advance(halted ? Touch::moment : passed);
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0) {
        if (event.type == SDL_QUIT) {
            return false;
        }
        if (event.type == SDL_MOUSEMOTION) {
            finger_.move(event.motion.x, event.motion.y);
        } else if (event.type == SDL_MOUSEBUTTONDOWN && event.button.button == SDL_BUTTON_LEFT) {
            if (halted) {
                world_.advance(Touch::moment);  // nobody knows how slow two taps were that have waited
            }
            finger_.down(event.button.x, event.button.y);
        } else if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT) {
            finger_.up();
        } else if (event.type == SDL_WINDOWEVENT) {
            spoiled_ = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                finger_.cancel();
            }
        }
    }
    return true;
}

}  // namespace tables
