#pragma once

#include <SDL_ttf.h>

#include <memory>
#include <string>

#include "App/Face/Picture.h"

namespace tables {

// Writes text, Chinese included, in any size. A [RRGGBBAA] or [RRGGBB] in it changes the colour.
class Font {
  public:
    // Without a file it takes the first font that it finds in the usual places.
    explicit Font(const std::string& file);
    Font(const Font&) = delete;

    struct Style {
        double size = 24;  // pixels
        Colour colour{};
        Colour edge{0, 0, 0, 0};
        double edgeWidth = 0;
        bool bold = false;
        int wrap = 0;  // breaks lines at this many pixels
    };
    Surface write(const std::string& text, const Style& style) const;

  private:
    // Without characters that the font lacks, which would show as boxes.
    std::string known(const std::string& text) const;
    // Text without such changes, and lines with them.
    Surface writePlain(const std::string& text, const Style& style) const;
    Surface writeLine(const std::string& text, Style& style) const;

    struct Library {
        Library();
        ~Library() { TTF_Quit(); }
    };
    struct End {
        void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
    };

    Library library_;
    std::unique_ptr<void, void (*)(void*)> file_{nullptr, SDL_free};  // read for every letter
    std::unique_ptr<TTF_Font, End> font_;
};

}  // namespace tables
