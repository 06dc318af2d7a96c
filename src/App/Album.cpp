/*
 * Keeps numbered PNG pictures of a World in a folder, one whenever the scene at rest differs from
 * the last one pictured. follow() advances the World in small steps and compares the scene with
 * how it was a step earlier, both as text from describe(). When the two agree and nothing is
 * animated, take() has the Face draw the picture and notes its number, by which the next Album on
 * that folder finds and removes it.
 */
#include "App/Album.h"

#include <fstream>
#include <iomanip>
#include <sstream>

#include "Engine/Widgets.h"
#include "Engine/putFile.h"
#include "Shell/Table/CardMountainController.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/PokerCard.h"
#include "Shell/Table/TileWidgets.h"

namespace tables {

namespace {

constexpr auto list = ".pictures";  // the numbers of an album's own pictures

template <class TileGroup>
void writeTiles(std::ostream& text, SceneObject& object) {
    if (const auto group = object.get<TileGroup>()) {
        for (const auto& tile : group->places()) {
            text << ' ' << tile.name << tile.at.x << ',' << tile.at.y;
        }
    }
}

// What is seen, in words, without clocks that only run down. Says whether something still moves.
bool describe(std::ostream& text, SceneObject& object) {
    bool moves = false;
    if (!object.activeSelf() || object.name.starts_with("CountDown")) {
        return moves;
    }
    text << '\n' << object.name << object.localPosition.x << ',' << object.localPosition.y;
    if (const auto label = object.get<Label>()) {
        text << label->text;
    }
    if (const auto sprite = object.get<Sprite>()) {
        text << sprite->spriteName << sprite->fillAmount;
    }
    if (const auto tile = object.get<MahjongCardSprite>()) {
        text << tile->tileName;
    }
    if (const auto poker = object.get<PokerCard>()) {
        text << poker->card << poker->mask;
    }
    if (const auto animation = object.get<Animation>()) {
        moves = !animation->playing().empty();
    }
    writeTiles<MahjongCardController>(text, object);
    writeTiles<MahjongSeaController>(text, object);
    writeTiles<CardMountainController>(text, object);
    for (const auto& child : object.children()) {
        // The call stands left of the || because a true moves there would skip it and leave this
        // child out of the text.
        moves = describe(text, *child) || moves;
    }
    return moves;
}

}  // namespace

Album::Album(World& world, std::filesystem::path folder) : world_(world), folder_(std::move(folder)) {
    std::ifstream earlier(folder_ / list);
    for (int number = 0; earlier >> number;) {
        std::filesystem::remove(page(number));
    }
    putFile(folder_ / list, "");
}

// What others have put into the folder keeps its number.
void Album::take() {
    do {
        // With somebody else's 001.png in the folder, the first picture becomes 002.png.
        ++last_;
    } while (std::filesystem::exists(page(last_)));
    face_.save(world_, page(last_).string());
    taken_ += std::to_string(last_) + '\n';
    putFile(folder_ / list, taken_);
    ++pictures_;
}

std::filesystem::path Album::page(int number) const {
    std::ostringstream name;
    name << std::setfill('0') << std::setw(3) << number << ".png";
    return folder_ / name.str();
}

// Each change sets rest back to 0, and the loop adds a step at once. With a patience of 1, three
// quiet steps (0.25, 0.5, 0.75) follow the last change, and the first of them takes the picture if
// it is a new one.
void Album::follow(double patience) {
    constexpr double step = 0.25;
    std::string before;
    for (double rest = 0; rest < patience; rest += step) {
        world_.advance(step);
        std::ostringstream seen;
        const bool moves = describe(seen, world_.scene);
        if (moves || seen.str() != before) {
            before = seen.str();
            rest = 0;
        } else if (before != shown_) {
            shown_ = before;
            take();
        }
    }
}

}  // namespace tables
