#pragma once

#include <memory>
#include <stdexcept>
#include <string>

#include "App/Face/Face.h"
#include "App/Face/Finger.h"

namespace tables {

struct NoDisplay : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Shows a World in a window and runs it in real time.
class Window {
  public:
    // Throws NoDisplay where there is none.
    Window(World& world, const std::string& title, const Face::Settings& settings = {});

    // Until the window is closed or the table is left.
    void run();

  private:
    struct Video {
        Video();
        ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
    };
    struct End {
        void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
    };

    bool handleEvents();

    World& world_;
    Video video_;
    std::unique_ptr<SDL_Window, End> window_;
    Face face_;
    Finger finger_;
};

}  // namespace tables
