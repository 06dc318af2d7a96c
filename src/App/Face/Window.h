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

// Shows a World in a window and runs it in real time. While nothing moves it rests, until something is due or
// a finger comes.
class Window {
  public:
    // Throws NoDisplay where there is none.
    Window(World& world, const std::string& title, const Face::Settings& settings = {});

    // Until the window is closed or the table is left.
    void run();

    // Seconds without a look at the world: some clocks in it go on without anything being due.
    static constexpr double longestRest = 0.1;

  private:
    struct Video {
        Video();
        ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
    };
    struct End {
        void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
    };

    bool handleEvents();
    bool show();

    World& world_;
    Video video_;
    std::unique_ptr<SDL_Window, End> window_;
    Face face_;
    Finger finger_;
    Uint64 time_ = 0;      // the world's, in SDL's milliseconds
    bool spoiled_ = true;  // the window may have lost its picture
};

}  // namespace tables
