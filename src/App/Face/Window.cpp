#include "App/Face/Window.h"

#include <algorithm>
#include <stdexcept>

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
    constexpr double longest = 0.25;  // a halted window doesn't make up for the time
    Uint64 last = SDL_GetTicks64();
    const World::Scope scope(world_);
    while (handleEvents() && ScriptSceneManager::getInstance().panel()) {
        const Uint64 now = SDL_GetTicks64();
        world_.advance(std::min(static_cast<double>(now - last) / 1000, longest));
        last = now;
        if (auto* surface = SDL_GetWindowSurface(window_.get())) {
            face_.draw(world_, *surface);
            SDL_UpdateWindowSurface(window_.get());
        }
        const Uint64 spent = SDL_GetTicks64() - now;
        SDL_Delay(static_cast<Uint32>(frame - std::min(spent, frame)));
    }
}

// Touches arrive as the left mouse button. False when the window was closed.
bool Window::handleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) {
            return false;
        }
        if (event.type == SDL_MOUSEMOTION) {
            finger_.move(event.motion.x, event.motion.y);
        } else if (event.type == SDL_MOUSEBUTTONDOWN && event.button.button == SDL_BUTTON_LEFT) {
            finger_.down(event.button.x, event.button.y);
        } else if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT) {
            finger_.up();
        }
    }
    return true;
}

}  // namespace tables
