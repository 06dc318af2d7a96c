/*
 * Paints a picture for a sprite's name out of plain shapes and text. spritePicture() tries the
 * long cards first, then the exact names in words, then the beginnings in kinds, whose last entry
 * takes whatever is left and writes the name itself. The painter found gets a Sheet, which carries
 * the font, the name, the picture and its measures, and draws into that picture. Some painters
 * read the name again for a number, a letter or an ending that picks colour or form. Those listed
 * in plates may get a narrower picture whose middle is to be repeated across the width.
 */
#include "App/Face/SpritePicture.h"

#include <algorithm>
#include <array>

#include "App/Face/LongCardPicture.h"

namespace tables {

namespace {

constexpr Colour gold{240, 200, 110};
constexpr Colour ivory{255, 250, 235};
constexpr Colour night{16, 36, 38};

// Holds references, so font, name and picture must outlive it. w, h and small are read from the
// picture when the sheet is made, hence their place after it; spritePicture() then sets small
// anew.
struct Sheet {
    const Font& font;
    const std::string& name;
    Picture& picture;
    double w = picture.width();
    double h = picture.height();
    double small = std::min(w, h);

    void write(const std::string& text, double size, const Colour& colour,
               const Colour& edge = night.faded(0.8)) const {
        Font::Style style;
        style.size = size;
        style.colour = colour;
        style.edge = edge;
        style.edgeWidth = std::max(1.0, size / 16);
        style.bold = true;
        picture.stampMiddle(*font.write(text, style), w / 2, h / 2);
    }
    // The number at the name's end.
    std::size_t number() const {
        // img_character_07 gives 7. Without digits, or with nine or more, the result is 0, and
        // that limit also keeps stoul from overflowing. In a name of digits alone, npos + 1 wraps
        // to 0, the beginning.
        const auto digits = name.find_last_not_of("0123456789") + 1;
        return digits < name.size() && name.size() - digits < 9 ? std::stoul(name.substr(digits)) : 0;
    }
};

void panel(const Sheet& on) {
    // Two such corners take at most 0.24 of the height, which fits the 0.25 that plates sets aside
    // for them.
    const double radius = std::min(22.0, 0.12 * on.small);
    on.picture.box(on.picture.all(), radius, {26, 66, 64}, {14, 42, 44});
    on.picture.frame(on.picture.all().inset(1), radius - 1, 2, gold.faded(0.75));
    on.picture.frame(on.picture.all().inset(6), radius - 5, 1, gold.faded(0.25));
}

void button(const Sheet& on) {
    constexpr std::array<Colour, 4> orange{
        {{120, 62, 18}, {244, 176, 76}, {212, 122, 36}, {255, 226, 160, 150}}};
    constexpr std::array<Colour, 4> grey{
        {{52, 60, 62}, {136, 146, 148}, {98, 108, 110}, {206, 214, 214, 120}}};
    const auto& [below, upper, lower, rim] = on.name == "button_off" ? grey : orange;
    const double radius = 0.24 * on.small;
    // The strip of below that the upper box leaves bare at the bottom looks like the button's
    // side: 7 pixels when small is 100.
    const double side = std::max(2.0, 0.07 * on.small);
    on.picture.box(on.picture.all(), radius, below);
    on.picture.box({1, 1, on.w - 2, on.h - 1 - side}, radius, upper, lower);
    on.picture.frame({2, 2, on.w - 4, on.h - 3 - side}, radius, 1.5, rim);
}

void shade(const Sheet& on) {
    on.picture.box(on.picture.all(), 0, {6, 18, 18, 120});
}

void bubble(const Sheet& on) {
    on.picture.box(on.picture.all(), 0.35 * on.small, {18, 44, 46});
    on.picture.frame(on.picture.all().inset(1), 0.35 * on.small, 1.5, ivory.faded(0.5));
}

void head(const Sheet& on) {
    constexpr std::array<Colour, 6> grounds{
        {{90, 140, 190}, {188, 110, 120}, {120, 150, 92}, {170, 132, 80}, {126, 112, 170}, {80, 150, 150}}};
    const auto ground = grounds[on.number() % grounds.size()];
    Picture person(static_cast<int>(on.w), static_cast<int>(on.h));
    person.box(person.all(), 0.16 * on.small, ground, ground.mixed(night, 0.35));
    person.disc(on.w / 2, 0.4 * on.h, 0.19 * on.small, ivory);
    person.box({0.2 * on.w, 0.64 * on.h, 0.6 * on.w, 0.36 * on.h}, 0.17 * on.small, ivory);
    on.picture.stamp(*person.take(), 0, 0);
}

void headFrame(const Sheet& on) {
    const bool vip = on.name.find("vip") != std::string::npos;
    const Colour colour = vip ? Colour{255, 190, 60} : Colour{214, 196, 150};
    on.picture.frame(on.picture.all(), 0.18 * on.small, std::max(2.0, (vip ? 0.07 : 0.045) * on.small),
                     colour);
}

void wind(const Sheet& on) {
    const char side = on.name.back();
    on.picture.disc(on.w / 2, on.h / 2, on.small / 2, gold);
    on.picture.disc(on.w / 2, on.h / 2, on.small / 2 - 1.5, {30, 84, 78});
    // Any last letter but e, s and w counts as north.
    on.write(side == 'e' ? "东" : side == 's' ? "南" : side == 'w' ? "西" : "北", 0.62 * on.small, ivory);
}

// Three moods in four colours are twelve faces.
void chatFace(const Sheet& on) {
    constexpr std::array<Colour, 4> colours{
        {{250, 204, 72}, {250, 156, 92}, {142, 206, 110}, {138, 190, 240}}};
    const double unit = on.small / 20;
    const double x = on.w / 2;
    const double y = on.h / 2;
    // The remainders by 3 and by 4 repeat together after twelve numbers; 7 gives mood 1 in the
    // fourth colour.
    const auto mood = on.number() % 3;
    on.picture.disc(x, y, 9.5 * unit, colours[on.number() % colours.size()]);
    on.picture.disc(x - 3.4 * unit, y - 2 * unit, 1.3 * unit, night);
    on.picture.disc(x + 3.4 * unit, y - 2 * unit, 1.3 * unit, night);
    // y grows downwards, so a lip lower than the corners smiles: mood 0 has corners at 3 and lip
    // at 5. Mood 1 turns this round, and mood 2 is level at 4.
    const double corner = mood == 0 ? 3 : mood == 1 ? 5 : 4;
    const double lip = mood == 0 ? 5 : mood == 1 ? 3 : 4;
    on.picture.line(x - 4 * unit, y + corner * unit, x, y + lip * unit, 1.2 * unit, night);
    on.picture.line(x, y + lip * unit, x + 4 * unit, y + corner * unit, 1.2 * unit, night);
}

void voice(const Sheet& on) {
    const double unit = on.small / 10;
    const double y = on.h / 2;
    on.picture.disc(on.w / 2, y, on.small / 2, {46, 150, 110});
    for (int bar = -2; bar <= 2; ++bar) {
        const double half = (bar % 2 ? 2.4 : 1.3) * unit;
        on.picture.line(on.w / 2 + 1.4 * bar * unit, y - half, on.w / 2 + 1.4 * bar * unit, y + half,
                        0.7 * unit, ivory);
    }
}

void flower(const Sheet& on) {
    constexpr std::array<Colour, 5> blossoms{
        {{240, 240, 232}, {214, 44, 70}, {240, 170, 40}, {150, 84, 190}, {70, 130, 220}}};
    const auto blossom = blossoms[on.number() % blossoms.size()];
    const double unit = on.small / 10;
    const double x = on.w / 2;
    on.picture.line(x, 5 * unit, x, 9.5 * unit, 0.8 * unit, {40, 130, 70});
    on.picture.disc(x, 3.5 * unit, 3.2 * unit, blossom);
    on.picture.disc(x, 3.2 * unit, 1.6 * unit, blossom.mixed(gold, 0.5));
}

void clock(const Sheet& on) {
    constexpr Colour bell{232, 120, 40};
    const double radius = 0.46 * on.small;
    const double x = on.w / 2;
    // The body rests on the bottom edge. The bells reach 1.1 radii above its middle, so the whole
    // is 2.1 * 0.46 = 0.97 of small high and fits.
    const double y = on.h - radius;
    on.picture.disc(x - 0.7 * radius, y - 0.8 * radius, 0.3 * radius, bell);
    on.picture.disc(x + 0.7 * radius, y - 0.8 * radius, 0.3 * radius, bell);
    on.picture.disc(x, y, radius, bell);
    on.picture.disc(x, y, 0.78 * radius, night);
}

void alarm(const Sheet& on) {
    const double unit = on.small / 20;
    const double x = on.w / 2;
    on.picture.box({x - 8 * unit, 15 * unit, 16 * unit, 4 * unit}, unit, {70, 74, 84});
    // Eleven units thick with round ends, the line gives the lamp its dome; the box after it
    // carries the straight sides on to the base at 15.
    on.picture.line(x, 9 * unit, x, 13 * unit, 11 * unit, {226, 36, 40});
    on.picture.box({x - 5.5 * unit, 9 * unit, 11 * unit, 6 * unit}, 0, {226, 36, 40});
    on.picture.line(x - 2 * unit, 7.5 * unit, x - 2 * unit, 11 * unit, 2 * unit, {255, 190, 180});
    for (const auto& [dx, dy] : {std::pair{-9.0, 4.0}, {0.0, 1.0}, {9.0, 4.0}}) {
        on.picture.disc(x + dx * unit, dy * unit, unit, {255, 206, 92});
    }
}

void medal(const Sheet& on) {
    const double unit = on.small / 20;
    on.picture.line(on.w / 2 - 5 * unit, 2 * unit, on.w / 2, 11 * unit, 3 * unit, {200, 44, 52});
    on.picture.line(on.w / 2 + 5 * unit, 2 * unit, on.w / 2, 11 * unit, 3 * unit, {200, 44, 52});
    on.picture.disc(on.w / 2, 13 * unit, 6.5 * unit, {206, 140, 40});
    on.picture.disc(on.w / 2, 13 * unit, 5 * unit, gold);
}

void gained(const Sheet& on) {
    on.write("获得奖章", 0.22 * on.w, gold);
}

void ticket(const Sheet& on) {
    on.picture.box(on.picture.all(), 0.1 * on.small, {236, 96, 60}, {190, 50, 36});
    on.write("赛券", 0.5 * on.small, ivory);
}

// A suit of cards, pale where the hand lacks what is looked for.
void suit(const Sheet& on) {
    struct Suit {
        const char* name;
        const char* sign;
        Colour ink;
    };
    constexpr Colour red{206, 30, 38};
    // The names repeat the four beginnings that lead here from kinds, so a new suit needs an entry
    // in both.
    constexpr std::array<Suit, 4> suits{
        {{"heitao", "♠", night}, {"hongtao", "♥", red}, {"meihua", "♣", night}, {"fangkuai", "♦", red}}};
    // A name ending in 2 is the pale one, with disc and sign both at 0.35.
    const double strength = on.name.ends_with('2') ? 0.35 : 1;
    on.picture.disc(on.w / 2, on.h / 2, on.small / 2, ivory.faded(strength));
    for (const auto& [name, sign, ink] : suits) {
        if (on.name.starts_with(name)) {
            // The see-through edge replaces the dark one that write() adds by default, which would
            // thicken the sign.
            on.write(sign, 0.75 * on.small, ink.faded(strength), ivory.faded(0));
        }
    }
}

void lossPlate(const Sheet& on) {
    on.picture.box(on.picture.all(), 0.12 * on.small, {44, 62, 84}, {28, 42, 60});
    on.picture.frame(on.picture.all().inset(1), 0.12 * on.small, 1.5, {150, 176, 206, 160});
}

void gainPlate(const Sheet& on) {
    on.picture.box(on.picture.all(), 0.12 * on.small, {120, 52, 30}, {84, 32, 22});
    on.picture.frame(on.picture.all().inset(1), 0.12 * on.small, 1.5, gold.faded(0.8));
}

// Points to the right.
void arrow(const Sheet& on) {
    const double y = on.h / 2;
    const double head = 0.3 * on.small;
    on.picture.line(0.1 * on.w, y, 0.9 * on.w, y, 0.14 * on.small, gold);
    on.picture.line(0.9 * on.w, y, 0.9 * on.w - head, y - head, 0.14 * on.small, gold);
    on.picture.line(0.9 * on.w, y, 0.9 * on.w - head, y + head, 0.14 * on.small, gold);
}

void plate(const Sheet& on) {
    bubble(on);
    // The + 1 keeps an empty name from dividing by 0. Fifteen letters on a width of 200 give 1.6 *
    // 200 / 16 = 20.
    on.write(on.name, std::clamp(1.6 * on.w / static_cast<double>(on.name.size() + 1), 9.0, 0.5 * on.h),
             ivory);
}

// By the beginning of the name; the first that fits.
struct Kind {
    const char* beginning;
    void (*paint)(const Sheet&);
};
// A longer beginning has to stand before a shorter one it contains, as img_settlement_frame_01_01
// does before img_settlement_frame_01. The empty beginning fits every name, so it must be last,
// and with it the search can't fail.
constexpr Kind kinds[] = {
    {"panel", panel},
    {"button", button},
    {"shade", shade},
    {"img_game_mask", shade},
    {"toast", bubble},
    {"img_game_chat", bubble},
    {"img_game_voice", voice},
    {"img_game_clock", clock},
    {"img_game_warning", alarm},
    {"img_character_", head},
    {"img_common_frame_character", headFrame},
    {"img_game_frame_character_", wind},
    {"img_game_settlement_frame_01", lossPlate},
    {"img_settlement_frame_01_01", lossPlate},
    {"img_settlement_frame_01", gainPlate},
    {"img_game_settlement_frame_02", gainPlate},
    {"shaomai_", chatFace},
    {"img_activity_cm_", medal},
    {"img_game_word_get_", gained},
    {"img_contest_ticket", ticket},
    {"img_game_ribbon_hp", gainPlate},
    {"img_game_ribbon_wjz", lossPlate},
    {"win", gainPlate},
    {"lose", lossPlate},
    {"diban_win", gainPlate},
    {"diban_lose", lossPlate},
    {"jiantou", arrow},
    {"heitao", suit},
    {"hongtao", suit},
    {"meihua", suit},
    {"fangkuai", suit},
    {"Prop_", flower},
    {"", plate},
};

// What is alike along its width, but for its corners: their part of the height.
struct Plate {
    void (*paint)(const Sheet&);
    double corners;
};
// Looked up by the painter's address, so a painter may be listed here just when what it draws is
// the same along the width. The corners' part is for both sides together.
constexpr Plate plates[] = {{panel, 0.25}, {shade, 0}, {lossPlate, 0.25}, {gainPlate, 0.25}};

// Pictures of words.
struct Word {
    const char* name;
    const char* text;
};
// Matched by the whole name. The letters are three bytes each in UTF-8, which spritePicture()
// relies on to count them.
constexpr Word words[] = {
    {"img_act_game_word_htyx_01", "回头一笑"},
    {"img_act_game_word_zxj_01", "上精"},
    {"img_act_game_word_zxj_02", "下精"},
    {"img_settlement_word_zm", "自摸"},
    {"img_settlement_word_gskh", "杠上开花"},
    {"img_game_chong", "冲"},
    {"img_game_ze", "责"},
    {"img_act_game_shout", "大叫"},
    {"img_game_ty", "头游"},
    {"img_game_ey", "二游"},
    {"img_game_sy", "三游"},
    {"img_game_my", "末游"},
    {"TeXiao/ShunZi", "顺子"},
    {"TeXiao/LianDui", "连对"},
    {"TeXiao/FeiJi", "飞机"},
    {"TeXiao/ZhaDan", "炸弹"},
    {"TeXiao/WangZha", "王炸"},
    {"TeXiao/SanDaiEr", "三带二"},
    {"TeXiao/SanLianDui", "三连对"},
    {"TeXiao/GangBan", "钢板"},
    {"TeXiao/TongHuaShun", "同花顺"},
    {"TeXiao/KangGong", "抗贡"},
};

}  // namespace

Picture spritePicture(const Font& font, const std::string& name, int width, int height) {
    // Has to be asked before kinds, whose empty beginning would take these names too.
    if (name.starts_with("img_card_")) {
        return longCardPicture(font, name, width, height);
    }
    const auto* word = std::find_if(std::begin(words), std::end(words),
                                    [&](const Word& known) { return name == known.name; });
    if (word != std::end(words)) {
        Picture picture(width, height);
        // Twelve bytes are four letters. At 200 by 60 these get min(48, 0.95 * 200 / 4 = 47.5), so
        // the width limits them, while two letters get the full 48.
        const double letters = static_cast<double>(std::string(word->text).size()) / 3;
        const bool played = name.starts_with("TeXiao/");
        Sheet{font, name, picture}.write(word->text, std::min(0.8 * height, 0.95 * width / letters), gold,
                                         played ? Colour{150, 30, 16} : night.faded(0.8));
        return picture;
    }
    const auto paint = std::find_if(std::begin(kinds), std::end(kinds), [&](const Kind& kind) {
                           return name.starts_with(kind.beginning);
                       })->paint;
    const auto* plate = std::ranges::find(plates, paint, &Plate::paint);
    constexpr int rims = 16;  // pixels
    // A panel 80 high needs 0.25 * 80 = 20 pixels for corners and 16 for rims, plus the part to
    // repeat; more width would just hold the same columns again. Painters not in plates get the
    // full width.
    const int enough =
        plate == std::end(plates) ? width : static_cast<int>(plate->corners * height) + rims + repeatedMiddle;
    Picture picture(std::min(width, enough), height);
    Sheet sheet{font, name, picture};
    // Taken from the size asked for, as a narrowed picture could be less wide than high, and the
    // corners would shrink with it.
    sheet.small = std::min(width, height);
    paint(sheet);
    return picture;
}

}  // namespace tables
