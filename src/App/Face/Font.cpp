/*
 * Writes UTF-8 text into pictures with SDL_ttf, with an edge around the letters if wanted and with
 * colours that change inside the text. write() first cleans the text and drops characters the font
 * lacks. Text without colour marks goes straight to writePlain(); otherwise writeLine() cuts each
 * line at its marks, has writePlain() write the parts and joins them, and write() stacks the
 * lines. All of them share one TTF_Font, whose size, style and outline writePlain() sets each
 * time.
 */
#include "App/Face/Font.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace tables {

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

struct ColourChange {
    std::size_t begin;
    std::size_t end;
    Colour colour;
};

// A mark is a bracket with 6 or 8 hexadecimal digits in capitals: "[FF8000]" gives 255, 128, 0
// with full alpha, and a fourth pair sets the alpha. Other brackets stay in the text, and the
// search goes on right behind them, so in "[x[FF8000]" the second one is found.
std::optional<ColourChange> nextChange(const std::string& text) {
    for (auto begin = text.find('['); begin != text.npos; begin = text.find('[', begin + 1)) {
        const auto digits = text.substr(begin + 1, text.find(']', begin) - begin - 1);
        if ((digits.size() == 6 || digits.size() == 8) &&
            digits.find_first_not_of("0123456789ABCDEF") == digits.npos) {
            const auto part = [&digits](std::size_t at) {
                return static_cast<Uint8>(std::stoul(digits.substr(at, 2), nullptr, 16));
            };
            const Uint8 alpha = digits.size() == 8 ? part(6) : 255;
            return ColourChange{begin, begin + digits.size() + 2, {part(0), part(2), part(4), alpha}};
        }
    }
    return {};
}

// Without control characters, with a gap for a row of tabs, and no longer than a screen holds.
std::string readable(const std::string& text) {
    constexpr std::size_t most = 3000;  // bytes
    auto end = std::min(text.size(), most);
    // Bytes of the form 10xxxxxx continue a character. If one of three bytes begins at 2999, the
    // cut at 3000 would split it, so the end moves back to 2999.
    while (end < text.size() && (text[end] & 0xC0) == 0x80) {
        --end;
    }
    auto words = text.substr(0, end);
    const auto bothTabs = [](char a, char b) { return a == '\t' && b == '\t'; };
    // Tabs are joined while they are still tabs, so a row of real spaces keeps its width. This
    // must also come before the control characters are erased, as tabs are among them.
    words.erase(std::unique(words.begin(), words.end(), bothTabs), words.end());
    std::ranges::replace(words, '\t', ' ');
    // With a signed char the bytes of Chinese characters would be negative, hence less than ' ',
    // and would be erased.
    std::erase_if(words, [](unsigned char c) { return (c < ' ' && c != '\n') || c == 0x7F; });
    return words;
}

}  // namespace

Font::Library::Library() {
    if (TTF_Init() != 0) {
        throw std::runtime_error(TTF_GetError());
    }
}

Font::Font(const std::string& file) {
    const auto path = file.empty() ? firstFont() : file;
    std::size_t size = 0;
    // SDL_RWFromConstMem() doesn't copy, and the font goes on reading from these bytes, so file_
    // has to live as long as font_. If the file can't be loaded, no font comes of it and the check
    // below throws.
    file_.reset(SDL_LoadFile(path.c_str(), &size));
    font_.reset(TTF_OpenFontRW(SDL_RWFromConstMem(file_.get(), static_cast<int>(size)), 1, 24));
    if (!font_) {
        throw std::runtime_error("the font " + path + " can't be read: " + TTF_GetError());
    }
    TTF_SetFontWrappedAlign(font_.get(), TTF_WRAPPED_ALIGN_CENTER);
}

Surface Font::write(const std::string& whole, const Style& style) const {
    const auto text = known(readable(whole));
    if (!nextChange(text)) {
        return writePlain(text, style);
    }
    // A copy that writeLine() changes: a colour set in one line holds on in the next ones.
    Style changing = style;
    std::istringstream lines(text);
    std::vector<Surface> written;
    for (std::string line; std::getline(lines, line);) {
        written.push_back(writeLine(line, changing));
    }
    int width = 0;
    int height = 0;
    for (const auto& line : written) {
        width = std::max(width, line->w);
        height += line->h;
    }
    Picture all(width, height);
    int y = 0;
    for (const auto& line : written) {
        all.stamp(*line, (width - line->w) / 2.0, y);
        y += line->h;
    }
    return all.take();
}

std::string Font::known(const std::string& text) const {
    constexpr std::size_t longest = 4;  // bytes of a character
    std::string known;
    for (std::size_t from = 0, size = 1; from < text.size(); from += size, size = 1) {
        while (size < longest && from + size < text.size() && (text[from + size] & 0xC0) == 0x80) {
            ++size;
        }
        // The first byte of a longer character gives up its length bits: for E4 B8 AD the mask is
        // 7F >> 3 = 0F, which leaves 4, and two times six bits more make 4E2D.
        Uint32 code = static_cast<Uint8>(text[from]) & (size == 1 ? 0xFFU : 0x7FU >> size);
        for (std::size_t i = 1; i < size; ++i) {
            code = code << 6 | (text[from + i] & 0x3FU);
        }
        // A line break has no glyph to ask for but must stay, since write() splits at it and
        // SDL_ttf breaks there.
        if (code == '\n' || TTF_GlyphIsProvided32(font_.get(), code)) {
            known.append(text, from, size);
        }
    }
    return known;
}

// The edges of neighbours lie over each other.
Surface Font::writeLine(const std::string& text, Style& style) const {
    // Each part has an edge on both sides, and neighbours share one such width. With an edge of 2,
    // parts of 34 and 24 pixels make 4 + 30 + 20 = 54, and the second starts at 30.
    const int edges = 2 * static_cast<int>(std::lround(style.edgeWidth));
    std::vector<Surface> parts;
    int width = edges;
    int height = 1;
    const auto add = [&](const std::string& part) {
        if (!part.empty()) {
            parts.push_back(writePlain(part, style));
            width += parts.back()->w - edges;
            height = std::max(height, parts.back()->h);
        }
    };
    std::string rest = text;
    while (const auto change = nextChange(rest)) {
        add(rest.substr(0, change->begin));
        style.colour = change->colour;
        rest.erase(0, change->end);
    }
    add(rest);
    Picture line(std::max(1, width), height);
    int x = 0;
    for (const auto& part : parts) {
        line.stamp(*part, x, 0);
        x += part->w - edges;
    }
    return line.take();
}

Surface Font::writePlain(const std::string& text, const Style& style) const {
    TTF_SetFontSize(font_.get(), std::max(1, static_cast<int>(std::lround(style.size))));
    TTF_SetFontStyle(font_.get(), style.bold ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL);
    const auto layer = [&](const Colour& colour, int outline) {
        TTF_SetFontOutline(font_.get(), outline);
        const SDL_Color ink{colour.r, colour.g, colour.b, colour.a};
        Surface written(TTF_RenderUTF8_Blended_Wrapped(font_.get(), text.c_str(), ink,
                                                       static_cast<Uint32>(std::max(0, style.wrap))));
        // The outline is a setting of the shared font, so it is put back for whoever uses the font
        // next.
        TTF_SetFontOutline(font_.get(), 0);
        return written;
    };
    const int outline = static_cast<int>(std::lround(style.edgeWidth));
    auto letters = layer(style.colour, 0);
    if (!letters || outline == 0) {
        // Where SDL_ttf gives no picture, as for an empty text, one of a single pixel stands in,
        // so callers can read its size without a check.
        return letters ? std::move(letters) : Picture(1, 1).take();
    }
    const auto edge = layer(style.edge, outline);
    Picture both(edge->w, edge->h);
    both.stamp(*edge, 0, 0);
    // The outlined text is larger by the outline on each side; moved by as much, the letters lie
    // in the middle of their edge.
    both.stamp(*letters, outline, outline);
    return both.take();
}

}  // namespace tables
