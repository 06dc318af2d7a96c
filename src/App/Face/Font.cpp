#include "App/Face/Font.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <stdexcept>

namespace {

constexpr const char* usualPlaces[] = {
    "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
    "/usr/share/fonts/truetype/wqy/wqy-zenhei.ttc",
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
    "/usr/share/fonts/noto-cjk/NotoSansCJK-Regular.ttc",
    "/system/fonts/NotoSansCJK-Regular.ttc",
    "/System/Library/Fonts/PingFang.ttc",
    "C:/Windows/Fonts/msyh.ttc",
};

std::string firstFont() {
    for (const auto* place : usualPlaces) {
        if (std::filesystem::exists(place)) {
            return place;
        }
    }
    throw std::runtime_error("no Chinese font found; install fonts-wqy-microhei or name a font file");
}

}  // namespace

Font::Library::Library() {
    if (TTF_Init() != 0) {
        throw std::runtime_error(TTF_GetError());
    }
}

Font::Font(const std::string& file) {
    const auto path = file.empty() ? firstFont() : file;
    font_.reset(TTF_OpenFont(path.c_str(), 24));
    if (!font_) {
        throw std::runtime_error("the font " + path + " can't be read: " + TTF_GetError());
    }
    TTF_SetFontWrappedAlign(font_.get(), TTF_WRAPPED_ALIGN_CENTER);
}

Surface Font::write(const std::string& text, const Style& style) const {
    TTF_SetFontSize(font_.get(), std::max(1, static_cast<int>(std::lround(style.size))));
    TTF_SetFontStyle(font_.get(), style.bold ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL);
    const auto layer = [&](const Colour& colour, int outline) {
        TTF_SetFontOutline(font_.get(), outline);
        const SDL_Color ink{colour.r, colour.g, colour.b, colour.a};
        Surface written(TTF_RenderUTF8_Blended_Wrapped(font_.get(), text.c_str(), ink,
                                                       static_cast<Uint32>(std::max(0, style.wrap))));
        TTF_SetFontOutline(font_.get(), 0);
        return written;
    };
    const int outline = static_cast<int>(std::lround(style.edgeWidth));
    auto letters = layer(style.colour, 0);
    if (!letters || outline == 0) {
        return letters ? std::move(letters) : Picture(1, 1).take();
    }
    const auto edge = layer(style.edge, outline);
    Picture both(edge->w, edge->h);
    both.stamp(*edge, 0, 0);
    both.stamp(*letters, outline, outline);
    return both.take();
}
