/*
 * Walks the scene's objects and turns them into placed pieces of surfaces and areas to touch. A
 * component's type name selects the show for it, which asks face_.cached for a picture by a key
 * and hands it to put. Positions and lengths are in table units, with y upwards, until pixels and
 * put convert them by face_.view_. Pieces are appended as the walk meets them, so an overlay
 * follows what it covers. Areas go to the last entry of face_.sights_, which has to exist before
 * something touchable is shown.
 */
#include "App/Face/Painter.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <numbers>
#include <sstream>

#include "App/Face/FigurePicture.h"
#include "App/Face/PokerPicture.h"
#include "App/Face/SpritePicture.h"
#include "App/Face/TilePicture.h"
#include "Shell/shownText.h"

namespace tables {

namespace {

constexpr Colour ivory{255, 250, 235};
constexpr Colour night{8, 26, 26};
constexpr Colour gold{255, 206, 92};

struct LabelStyle {
    Colour colour;
    Colour edge;
};
constexpr LabelStyle plain{ivory, {8, 26, 26, 170}};
constexpr LabelStyle gain{gold, {140, 30, 16, 230}};
constexpr LabelStyle loss{{172, 198, 226}, {26, 42, 66, 230}};
constexpr LabelStyle onCloth{{14, 74, 58}, {60, 142, 112, 120}};
constexpr LabelStyle effect{{255, 222, 110}, {150, 30, 16}};

// A font of 0 or more decides, otherwise color does: font -1 with color 1 gives loss. Without a
// controller, or with a number that has no style here, the label is plain.
const LabelStyle& styleOf(SceneObject& object) {
    const auto font = object.get<SwitchFontController>();
    const int style = !font ? -1 : font->font >= 0 ? font->font : font->color;
    return style == 0 ? gain : style == 1 ? loss : style == 3 ? onCloth : plain;
}

// How a played word or picture comes and goes; without an animation it stays.
struct Pace {
    double size = 1;
    double opacity = 1;
};
// Both ends are linear, in seconds. At 0.075 the start is half done, which gives size 1.25 and
// opacity 0.5; 0.125 before the end the opacity is 0.5 again, while the size stays 1. In a very
// short animation the smaller of the two opacities counts.
Pace paceOf(const Ref<Animation>& animation) {
    constexpr double coming = 0.15;
    constexpr double going = 0.25;
    if (!animation) {
        return {};
    }
    const double start = std::min(1.0, animation->time() / coming);
    const double end = std::min(1.0, (animation->length - animation->time()) / going);
    return {1.5 - 0.5 * start, std::min(start, end)};
}

// The bar after each part keeps neighbours apart: 1 and 23 give "1|23|", but 12 and 3 give
// "12|3|".
template <class... Parts>
std::string key(const Parts&... parts) {
    std::ostringstream joined;
    ((joined << parts << '|'), ...);
    return joined.str();
}

// The channels are widened to int so that they are written as numbers; a byte would go into the
// stream as a character.
std::string key(const Colour& colour) {
    return key(int{colour.r}, int{colour.g}, int{colour.b}, int{colour.a});
}

}  // namespace

// Keyed by what typeName() returns. A component without an entry is passed over by the walk;
// SwitchFontController and TweenColor have none, as the shows for labels and sprites read them.
const std::map<std::string_view, Face::Painter::Show> Face::Painter::shows{
    {"Label", showAs<Label>},
    {"Sprite", showAs<Sprite>},
    {"Button", showAs<Button>},
    {"Toggle", showAs<Toggle>},
    {"Animation", showAs<Animation>},
    {"ParticleSystem", showAs<ParticleSystem>},
    {"MahjongCardSprite", showAs<MahjongCardSprite>},
    {"MahjongCardController", showAs<MahjongCardController>},
    {"MahjongSeaController", showAs<MahjongSeaController>},
    {"CardMountainController", showAs<CardMountainController>},
    {"MahjongCentralController", showAs<MahjongCentralController>},
    {"UIShaiZi", showAs<UIShaiZi>},
    {"UIPropAnim", showAs<UIPropAnim>},
    {"PokerCard", showAs<PokerCard>},
    {"SpineAnimController", showAs<SpineAnimController>},
};

// Painted small and stretched, which keeps it soft.
void Face::Painter::felt() {
    const int w = target_.w;
    const int h = target_.h;
    auto& cloth = face_.cached(key("felt", w, h), [&] {
        constexpr Colour light{42, 128, 96};
        constexpr Colour dark{12, 58, 50};
        constexpr Colour rim{9, 38, 36};
        constexpr int smaller = 4;
        Picture small(w / smaller, h / smaller);
        // Pixels of the small picture for one table unit, so that the insets below can be given in
        // table units.
        const double unit = face_.view_.scale / smaller;
        small.box(small.all(), 0, rim);
        small.box(small.all().inset(10 * unit), 60 * unit, dark);
        // Wider and wider blurs towards the middle give a soft light.
        for (int ring = 1; ring <= 6; ++ring) {
            // Ring 1 is inset by 36 units and mixed one sixth of the way to light, ring 6 by 166
            // units and is fully light. Being partly transparent, the rings add up towards the
            // middle.
            const auto lit = dark.mixed(light, ring / 6.0).faded(0.55);
            small.box(small.all().inset((10 + 26 * ring) * unit), 90 * unit, lit, lit, 110 * unit);
        }
        // Comes from Picture as the small one does, so both have the same pixel format, which the
        // stretch requires.
        auto stretched = Picture(w, h).take();
        SDL_SoftStretchLinear(small.take().get(), nullptr, stretched.get(), nullptr);
        // The cloth covers the whole target, so there is nothing to blend it with.
        SDL_SetSurfaceBlendMode(stretched.get(), SDL_BLENDMODE_NONE);
        return stretched;
    });
    // Added directly, not by put, because it lies at the target's corner in pixels and not around
    // a point of the table.
    face_.pieces_.push_back({&cloth, 0, w, 0, 0, 255});
}

// An inactive object hides its children too, since the walk stops there. Its own components come
// before its children, so the children's pieces follow and lie later in the list.
void Face::Painter::show(SceneObject& object) {
    if (!object.activeSelf()) {
        return;
    }
    for (const auto& component : object.components()) {
        if (const auto found = shows.find(component->typeName()); found != shows.end()) {
            found->second(*this, *component);
        }
    }
    for (const auto& child : object.children()) {
        show(*child);
    }
}

int Face::Painter::pixels(double length) const {
    // At least one pixel, so that a tiny length never asks for an empty picture. Callers for whom
    // 0 means "none" have to test for that first.
    return std::max(1, static_cast<int>(std::lround(length * face_.view_.scale)));
}

// Centres the surface on a table position and shows the left share of it. A piece keeps a pointer
// to the surface, so the surface must outlive it; the callers here pass surfaces from the cache.
void Face::Painter::put(SDL_Surface& surface, const Vector3& middle, double opacity, double share,
                        int width) {
    const auto& view = face_.view_;
    // A surface narrower than width is filled up to it, a wider one keeps its own width.
    const int whole = std::max(width, surface.w);
    const int shown = static_cast<int>(std::lround(whole * std::clamp(share, 0.0, 1.0)));
    // Reckoned from the whole width, not the shown one, so a partly filled bar keeps its left end
    // in place.
    const int left = static_cast<int>(std::lround(view.middleX + middle.x * view.scale - whole / 2.0));
    const int top = static_cast<int>(std::lround(view.middleY - middle.y * view.scale - surface.h / 2.0));
    const auto alpha = static_cast<Uint8>(std::lround(255 * std::clamp(opacity, 0.0, 1.0)));
    // Repeats a strip from the middle, so that the ends aren't distorted. If repeatedMiddle were
    // 10, a surface of 60 filling 100 would give columns 0 to 35, then 25 to 35 three times, then
    // 25 to 60. A surface that is wide enough goes out in one piece, and a share of 0 adds none.
    for (int x = 0, from = 0; x < shown;) {
        const int missing = whole - x - (surface.w - from);
        const int to = missing > 0 ? (surface.w + repeatedMiddle) / 2 : surface.w;
        face_.pieces_.push_back({&surface, from, std::min(to - from, shown - x), left + x, top, alpha});
        x += to - from;
        from = to - std::min(missing, repeatedMiddle);
    }
}

// Nothing lies below the own hand: it's touched down to the table's edge, raised or not.
void Face::Painter::touchable(const Vector3& middle, double width, double height, const Touch& touch,
                              const std::string& tile) {
    constexpr double handEnd = -310;
    constexpr double edge = -400;
    // A tile 100 high with its middle at -340 ends at -390, which is below handEnd, so its area
    // goes down to -400. One that ends at -300 keeps its own bottom.
    const double bottom = middle.y - height / 2;
    face_.sights_.back().areas.push_back({middle.x - width / 2, middle.x + width / 2,
                                          bottom < handEnd ? std::min(bottom, edge) : bottom,
                                          middle.y + height / 2, touch, tile});
}

// A PNG from the pictures folder is preferred. The drawn picture takes over when no folder is set,
// the file is missing or it can't be loaded.
SDL_Surface& Face::Painter::picture(const std::string& name, double width, double height) {
    const int w = pixels(width);
    const int h = pixels(height);
    return face_.cached(key("sprite", name, w, h), [&] {
        const auto file = std::filesystem::path(face_.settings_.pictures) / (name + ".png");
        if (!face_.settings_.pictures.empty() && std::filesystem::exists(file)) {
            if (const Surface loaded(IMG_Load(file.string().c_str())); loaded) {
                auto scaled = Picture(w, h).take();
                // The loaded file can have another pixel format, and the stretch works only
                // between equal ones.
                const Surface same(SDL_ConvertSurface(loaded.get(), scaled->format, 0));
                SDL_SoftStretchLinear(same.get(), nullptr, scaled.get(), nullptr);
                return scaled;
            }
        }
        return spritePicture(face_.font_, name, w, h).take();
    });
}

SDL_Surface& Face::Painter::text(const std::string& words, const Font::Style& style) {
    // Names every field of Font::Style. A field added there has to be added here as well, or texts
    // that differ in it alone would share one surface.
    const auto name = key("text", words, style.size, key(style.colour), key(style.edge), style.edgeWidth,
                          style.bold, style.wrap);
    return face_.cached(name, [&] { return face_.font_.write(words, style); });
}

void Face::Painter::show(const Label& label) {
    auto& object = label.object();
    const auto played = object.get<Animation>();
    if (label.text.empty() || (played && played->playing().empty())) {
        return;
    }
    const auto& [colour, edge] = played ? effect : styleOf(object);
    const Pace pace = paceOf(played);
    Font::Style style;
    // Whole pixels, so that a word that grows or shrinks passes through a limited number of sizes,
    // each of them a surface in the cache.
    style.size = std::round(label.fontSize * object.localScale.x * pace.size * face_.view_.scale);
    style.colour = colour;
    style.edge = edge;
    style.edgeWidth = std::max(1.0, std::round(style.size / (played ? 14 : 24)));
    // A text keeps to its place: by smaller letters while they can be read, then by fewer, but a number stays
    // whole. Only a height allows lines.
    const bool number = label.text.find_first_not_of("+-.0123456789") == label.text.npos;
    const double smallest = number ? 1 : 12 * face_.view_.scale;
    const int room = label.width > 0 ? pixels(label.width) : target_.w;
    const int lines = label.height > 0 ? pixels(label.height) : 0;
    // With a height the text is wrapped at the room's width and then fitted by its height. Without
    // one it stays a single line and is fitted by its width.
    style.wrap = lines > 0 ? room : 0;
    auto* written = &text(label.text, style);
    // Every turn makes the size at least one pixel smaller, down to smallest, or else takes at
    // least one from letters, so the loop ends.
    for (int letters = static_cast<int>(label.text.size()); letters > 1;) {
        const double fitting = lines > 0 ? 1.0 * lines / written->h : 1.0 * room / written->w;
        if (fitting >= 1) {
            break;
        }
        if (style.size > smallest) {
            const double next = std::floor(style.size * (lines > 0 ? std::sqrt(fitting) : fitting));
            style.size = std::max(smallest, std::min(next, style.size - 1));
        } else {
            letters = std::min(letters - 1, static_cast<int>(letters * fitting));
        }
        written = &text(shownText(label.text, letters, true), style);
    }

    // A switch's caption begins where it stands, and switches too.
    auto middle = object.position();
    if (auto* parent = object.parent(); parent && parent->get<Toggle>()) {
        // Back from pixels to table units, in which middle and the touch area are reckoned.
        const double width = written->w / face_.view_.scale;
        middle.x += width / 2;
        // The touch names the parent, so the caption acts on the switch itself.
        touchable(middle, width, 1.6 * label.fontSize, Touch(parent->ref()));
    }
    put(*written, middle, pace.opacity);
}

void Face::Painter::show(const Sprite& sprite) {
    auto& object = sprite.object();
    const auto played = object.get<Animation>();
    // An object that has an Animation shows its sprite only while that plays, as with labels.
    if (sprite.spriteName.empty() || (played && played->playing().empty())) {
        return;
    }
    constexpr double usual = 60;
    const Pace pace = paceOf(played);
    const double width = (sprite.width > 0 ? sprite.width : usual) * object.localScale.x * pace.size;
    const double height = (sprite.height > 0 ? sprite.height : usual) * object.localScale.y * pace.size;
    const auto pulse = object.get<TweenColor>();
    constexpr double pulses = 5;  // seconds: whole waves, so that it ends bright
    const double now = World::current().scheduler.now();
    // Without an enabled pulse the time is 0, where the cosine below is 1 and the sprite has its
    // full opacity. A pulse swings once a second between 1 and 0.4, and stops after five waves at
    // 1.
    const double time = pulse && pulse->enabled ? std::min(now - pulse->started, pulses) : 0;
    // The width is passed for pictures that come out narrower than asked, which put then fills up;
    // fillAmount cuts from the right.
    put(picture(sprite.spriteName, width, height), object.position(),
        pace.opacity * (0.7 + 0.3 * std::cos(2 * std::numbers::pi * time)), sprite.fillAmount, pixels(width));
    if (sprite.spriteName == "panel") {
        touchable(object.position(), width, height, Touch(object.ref()));
    }
}

// Adds an area and no picture; what is seen comes from the object's other components. A button
// without a size of its own takes that of its sprite.
void Face::Painter::show(const Button& button) {
    auto& object = button.object();
    const auto sprite = object.get<Sprite>();
    const double width = button.width > 0 ? button.width : sprite ? sprite->width : 0;
    const double height = button.height > 0 ? button.height : sprite ? sprite->height : 0;
    touchable(object.position(), width, height, Touch(object.ref()));
}

void Face::Painter::show(const Toggle& toggle) {
    constexpr double size = 28;
    const int side = pixels(size);
    // A switch that belongs to a group is round with a dot, one on its own is square with a tick.
    const bool round = toggle.group != 0;
    auto& box = face_.cached(key("toggle", side, round, toggle.value), [&] {
        Picture mark(side, side);
        const double radius = side * (round ? 0.5 : 0.2);
        mark.box(mark.all(), radius, ivory);
        // The inner radius is smaller by the same amount as the inset, which keeps the rim even
        // around the corners.
        mark.box(mark.all().inset(0.08 * side), radius - 0.08 * side, night);
        if (toggle.value && round) {
            mark.disc(0.5 * side, 0.5 * side, 0.27 * side, gold);
        } else if (toggle.value) {
            mark.line(0.25 * side, 0.52 * side, 0.43 * side, 0.7 * side, 0.13 * side, gold);
            mark.line(0.43 * side, 0.7 * side, 0.76 * side, 0.3 * side, 0.13 * side, gold);
        }
        return mark.take();
    });
    put(box, toggle.object().position());
    // The area is larger than the mark, 39.2 units against 28, so that it's easier to hit.
    touchable(toggle.object().position(), 1.4 * size, 1.4 * size, Touch(toggle.object().ref()));
}

void Face::Painter::show(const Animation& played) {
    // Set here and not cleared, so one playing animation is enough, whatever the walk meets after
    // it.
    moves_ = moves_ || !played.playing().empty();
}

// A burst of light.
void Face::Painter::show(const ParticleSystem& particles) {
    if (particles.playing().empty()) {
        return;
    }
    constexpr int steps = 12;
    const double share = particles.time() / particles.length;
    // The burst grows in steps, so that few pictures are made, while its opacity falls smoothly.
    // Halfway through, step is 6 and reach is 8/14 of the half size.
    const int step = static_cast<int>(share * steps);
    const int size = pixels(180);
    auto& burst = face_.cached(key("burst", size, step), [&] {
        Picture light(size, size);
        const double middle = size / 2.0;
        const double reach = middle * (step + 2) / (steps + 2);
        for (int ray = 0; ray < 12; ++ray) {
            const double x = std::cos(ray * std::numbers::pi / 6);
            const double y = std::sin(ray * std::numbers::pi / 6);
            light.line(middle + 0.6 * reach * x, middle + 0.6 * reach * y, middle + 0.95 * reach * x,
                       middle + 0.95 * reach * y, 0.03 * size, gold);
        }
        // With a radius of half its side this frame is a ring. It reaches 0.5 of reach from the
        // middle, so the rays, from 0.6 on, begin outside it.
        light.frame({middle - reach / 2, middle - reach / 2, reach, reach}, reach / 2, 0.025 * size, ivory);
        return light.take();
    });
    put(burst, particles.object().position(), 1 - share);
}

void Face::Painter::show(const MahjongCardSprite& sprite) {
    if (sprite.tileName.empty()) {
        return;
    }
    TilePlace place;
    place.name = sprite.tileName;
    place.at = sprite.object().position();
    place.width = sprite.width;
    place.height = sprite.height;
    place.shaded = sprite.grey;
    tile(place);
}

// Adds the tile and then up to three overlays of the same size. They are cached by size alone, so
// tiles of one size share them whatever their faces.
void Face::Painter::tile(const TilePlace& place) {
    const int w = pixels(place.spanX());
    const int h = pixels(place.spanY());
    put(face_.cached(key("tile", place.name, w, h, place.turn),
                     [&] { return tilePicture(face_.font_, place.name, w, h, place.turn).take(); }),
        place.at);
    const double radius = 0.13 * std::min(w, h);
    if (place.highlighted) {
        put(face_.cached(key("highlight", w, h),
                         [&] {
                             Picture light(w, h);
                             light.box(light.all(), radius, {255, 200, 40, 70});
                             light.frame(light.all(), radius, std::max(2.0, 0.07 * w), {255, 150, 20});
                             return light.take();
                         }),
            place.at);
    }
    if (place.shaded) {
        put(face_.cached(key("shade", w, h),
                         [&] {
                             Picture dark(w, h);
                             dark.box(dark.all(), radius, {0, 0, 0, 110});
                             return dark.take();
                         }),
            place.at);
    }
    // Comes after the shade, so the ribbon isn't darkened with the tile.
    if (place.marked) {
        put(face_.cached(key("mark", w, h),
                         [&] {
                             Picture ribbon(w, h);
                             ribbon.frame(ribbon.all(), radius, std::max(1.5, 0.05 * w), {222, 160, 30});
                             ribbon.disc(0.82 * w, 0.15 * h, 0.13 * w, {200, 40, 30});
                             ribbon.disc(0.82 * w, 0.15 * h, 0.07 * w, gold);
                             return ribbon.take();
                         }),
            place.at);
    }
}

// While the hand's object plays, its tiles are being dealt.
void Face::Painter::show(const MahjongCardController& hand) {
    const auto deal = hand.object().get<Animation>();
    const auto tiles = hand.places();
    const double share = deal && !deal->playing().empty() ? deal->time() / deal->length : 1;
    // Rounded up: halfway through the deal 7 of 13 tiles are there. Without a playing deal the
    // share is 1 and all of them are.
    const auto shown = static_cast<std::size_t>(std::ceil(share * static_cast<double>(tiles.size())));
    for (std::size_t i = 0; i < shown; ++i) {
        tile(tiles[i]);
        // Only the hand in view 0 can be touched, and in it only tiles with a slot, as the touch
        // tells them apart by that number.
        if (hand.viewSeat == 0 && tiles[i].slot != 0) {
            touchable(tiles[i].at, tiles[i].width, tiles[i].height, Touch(hand.object().ref(), tiles[i].slot),
                      tiles[i].name);
        }
    }
}

void Face::Painter::show(const MahjongSeaController& sea) {
    for (const auto& place : sea.places()) {
        tile(place);
    }
}

void Face::Painter::show(const CardMountainController& wall) {
    for (const auto& place : wall.places()) {
        tile(place);
    }
}

void Face::Painter::show(const MahjongCentralController& compass) {
    constexpr double size = 100;
    constexpr std::array winds{"东", "北", "西", "南"};
    // By view: below, left, above and right, with y upwards. The lit number is a view too, so
    // anything outside 0 to 3 lights no side.
    constexpr std::array<Vector3, 4> sides{{{0, -1, 0}, {-1, 0, 0}, {0, 1, 0}, {1, 0, 0}}};
    const int side = pixels(size);
    put(face_.cached(
            key("compass", side, compass.lit()),
            [&] {
                Picture plate(side, side);
                plate.box(plate.all(), 0.16 * side, {30, 52, 58}, {16, 32, 38});
                plate.frame(plate.all(), 0.16 * side, 0.02 * side, {214, 196, 150, 160});
                if (compass.lit() >= 0 && compass.lit() < 4) {
                    const auto& way = sides[compass.lit()];
                    const double x = side * (0.5 + 0.36 * way.x);
                    // Subtracted because y grows downwards in the picture. View 0 has way.y -1 and
                    // so lands at 0.86 of the side, near the lower edge.
                    const double y = side * (0.5 - 0.36 * way.y);
                    const double w = side * (way.x == 0 ? 0.68 : 0.22);
                    const double h = side * (way.x == 0 ? 0.22 : 0.68);
                    plate.box({x - w / 2, y - h / 2, w, h}, 0.08 * side, {255, 178, 40}, {232, 120, 20});
                }
                plate.disc(0.5 * side, 0.5 * side, 0.23 * side, {8, 20, 24});
                return plate.take();
            }),
        tableMiddle);

    Font::Style style;
    style.bold = true;
    style.size = 0.17 * side;
    for (int view = 0; view < 4; ++view) {
        const auto& way = sides[view];
        style.colour = view == compass.lit() ? Colour{60, 24, 4} : Colour{196, 206, 196};
        // Turns a view into a wind: at position 1, view 0 has 北 and view 3 has 东. The letters are
        // separate texts, so the plate needn't be cached for each position.
        put(text(winds[static_cast<std::size_t>((compass.position() + view) % 4)], style),
            tableMiddle + Vector3{0.36 * size * way.x, 0.36 * size * way.y, 0});
    }
    // A negative remainder means no countdown; 0 is still written.
    if (const int seconds = compass.remaining(); seconds >= 0) {
        style.size = 0.28 * side;
        style.colour = seconds <= 5 ? Colour{255, 110, 80} : gold;
        put(text(std::to_string(seconds), style), tableMiddle);
    }
}

void Face::Painter::show(const UIShaiZi& dice) {
    constexpr double size = 44;
    constexpr double tumbling = 15;  // faces a second
    const int side = pixels(size);
    const int turn = static_cast<int>(dice.rolling() * tumbling);
    for (int die = 0; die < 2; ++die) {
        // The second die tumbles twice as fast, so the two don't change alike. With face 3 and
        // turn 4 the first shows 1 and the second 5; once turn is 0 both show their own faces.
        const int face = (dice.face(die) - 1 + turn * (die + 1)) % 6 + 1;
        put(face_.cached(key("die", side, face),
                         [&] {
                             Picture cube(side, side);
                             const double spot = (face == 1 ? 0.15 : 0.09) * side;
                             const Colour colour = face == 1 || face == 4 ? Colour{206, 40, 34} : night;
                             cube.box(cube.all(), 0.2 * side, ivory, {222, 214, 196});
                             // Draws a spot and its mirror image through the middle, so the tests
                             // below add pairs: 5 gets the middle and both diagonals, 6 both
                             // diagonals and the middle row.
                             const auto dot = [&](double x, double y) {
                                 cube.disc((0.5 + 0.27 * x) * side, (0.5 + 0.27 * y) * side, spot, colour);
                                 cube.disc((0.5 - 0.27 * x) * side, (0.5 - 0.27 * y) * side, spot, colour);
                             };
                             if (face % 2 == 1) {
                                 dot(0, 0);
                             }
                             if (face >= 2) {
                                 dot(-1, 1);
                             }
                             if (face >= 4) {
                                 dot(-1, -1);
                             }
                             if (face == 6) {
                                 dot(-1, 0);
                             }
                             return cube.take();
                         }),
            tableMiddle + Vector3{(die - 0.5) * 1.25 * size, 0, 0});
    }
}

void Face::Painter::show(const UIPropAnim& prop) {
    if (prop.playing().empty()) {
        return;
    }
    constexpr double size = 70;
    // The prop arrives after two thirds of the time and rests at its goal for the last third.
    const double share = std::min(1.0, 1.5 * prop.time() / prop.length);
    // Highest, 80 units up, halfway along the flight, and back to 0 on arrival, so the prop lands
    // exactly on its goal.
    const double arc = 80 * std::sin(share * std::numbers::pi);
    put(picture(prop.object().name, size, size), {prop.from.x + share * (prop.to.x - prop.from.x),
                                                  prop.from.y + share * (prop.to.y - prop.from.y) + arc, 0});
}

void Face::Painter::show(const PokerCard& poker) {
    const int w = pixels(poker.width);
    const int h = pixels(poker.height);
    // Tested before converting, since pixels would turn 0 into 1.
    const int seen = poker.seen > 0 ? pixels(poker.seen) : 0;
    const auto middle = poker.object().position();
    put(face_.cached(key("poker", poker.card, w, h, seen),
                     [&] { return pokerPicture(face_.font_, poker.card, w, h, seen).take(); }),
        middle);
    if (poker.dizhu) {
        put(face_.cached(key("lord", w, h), [&] { return lordMark(w, h).take(); }), middle);
    }
    if (poker.wild) {
        put(face_.cached(key("wild", w, h, seen), [&] { return wildMark(w, h, seen).take(); }), middle);
    }
    // Added last, so it darkens the marks along with the card.
    if (poker.mask) {
        put(face_.cached(key("mask", w, h),
                         [&] {
                             Picture shade(w, h);
                             shade.box(shade.all(), 0.09 * w, {10, 20, 30, 110});
                             return shade.take();
                         }),
            middle);
    }
}

void Face::Painter::show(const SpineAnimController& figures) {
    constexpr double size = 92;
    constexpr Vector3 aboveName{0, 12, 0};
    const int side = pixels(size);
    for (std::size_t view = 0; view < figures.heads.size(); ++view) {
        // Heads and figures share the view as their index, so figures() needs an entry for each
        // head.
        const auto& figure = figures.figures()[view];
        const auto& head = figures.heads[view];
        if (head && !figure.pose.empty()) {
            put(face_.cached(key("figure", figure.state, figure.pose, side),
                             [&] { return figurePicture(figure, side, side).take(); }),
                head->position() + aboveName);
        }
    }
}

}  // namespace tables
