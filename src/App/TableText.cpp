/*
 * Puts what is on the table into one line of text: a widget, a seat or the open tips. For a seat,
 * the words of the table's own logic come first, then the places for cards if the seat has them,
 * and last the tile controllers found in the scene by their view seat. Cards and tiles are turned
 * into names and gathered in Groups, which joins them behind titles and leaves out what is empty.
 */
#include "App/TableText.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "App/ScriptWords.h"
#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Games/Cards/CardTable.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/PokerCard.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/Widgets/UIMJHuTip.h"

namespace tables {

namespace {

// Looks at the object itself, then at each child with all below it, and stops at the first match.
// Hidden objects count too, and the result is null if nothing fits.
template <class T, class Fits>
T* find(SceneObject& object, const Fits& fits) {
    if (const auto found = object.get<T>(); found && fits(*found)) {
        return &*found;
    }
    for (const auto& child : object.children()) {
        if (auto* found = find<T>(*child, fits)) {
            return found;
        }
    }
    return nullptr;
}

template <class T>
T* ofSeat(int viewSeat) {
    return find<T>(World::current().scene, [viewSeat](const T& part) { return part.viewSeat == viewSeat; });
}

// The places for a seat's cards of one sort; none at a table of tiles.
Ref<SceneObject> cardsOf(int viewSeat, const std::string& sort) {
    const auto* table = TableLogic::getInstance();
    // A negative seat becomes a huge number here and so fails the same bound as one that is too
    // high.
    const auto seat = static_cast<std::size_t>(viewSeat);
    return table && seat < table->profile.seats.size() ? widgetAt(table->profile.seats[seat].name + sort)
                                                       : Ref<SceneObject>();
}

std::string cardNames(const Cards& cards) {
    std::vector<std::string> names;
    std::ranges::transform(cards, std::back_inserter(names), cardName);
    return join(names, " ");
}

// Those that are shown; of a column its number and its cards.
std::vector<std::string> shownCards(const SceneObject& places) {
    std::vector<std::string> shown;
    for (const auto& place : places.children()) {
        if (const auto poker = place->get<PokerCard>(); poker && place->activeInHierarchy()) {
            shown.push_back(cardName(poker->card));
        } else if (const auto column = shownCards(*place); !column.empty()) {
            // A place without a shown card of its own is searched as a column, and adds nothing if
            // no card is shown below it. "Card3" with shown cards a and b gives "3:a.b". The name
            // of a column must start with "Card", as the first four characters are cut off unseen.
            shown.push_back(place->name.substr(std::string("Card").size()) + ":" + join(column, "."));
        }
    }
    return shown;
}

std::string cardsText(const Ref<SceneObject>& places) {
    return places ? join(shownCards(*places), " ") : "";
}

// Groups of words behind their titles, without the empty ones.
class Groups {
  public:
    void add(const std::string& title, const std::string& words) {
        // An empty group is stored as empty text, which join passes over: "hand" with "a b" and
        // "raised" with nothing give "seat 0 hand a b".
        groups_.push_back(words.empty() ? "" : title + " " + words);
    }
    std::string text(int viewSeat) const {
        const auto shown = join(groups_, ", ");
        return "seat " + std::to_string(viewSeat) + " " + (shown.empty() ? "empty" : shown);
    }

  private:
    std::vector<std::string> groups_;
};

}  // namespace

// A path may start at the panel's root, at one of its screens or at the scene. They are tried in
// that order and the first hit wins, so a widget of the panel hides one of the same path elsewhere
// in the scene.
Ref<SceneObject> widgetAt(const std::string& path) {
    std::vector<SceneObject*> starts;
    if (const auto* panel = ScriptSceneManager::getInstance().panel()) {
        starts.push_back(&panel->root());
        for (const auto& screen : panel->root().children()) {
            starts.push_back(screen.get());
        }
    }
    starts.push_back(&World::current().scene);
    for (auto* start : starts) {
        if (const auto found = start->find(path)) {
            return found;
        }
    }
    return {};
}

MahjongCardController* handAt(int viewSeat) {
    return ofSeat<MahjongCardController>(viewSeat);
}

Ref<SceneObject> cardAt(int slot) {
    const auto hand = cardsOf(0, "_Card1");
    const auto name = [](int number) { return "Card" + std::to_string(number); };
    // Slots below 100 are single places; from 100 on the hundreds are the column and the rest the
    // card in it. 7 is "Card7" and 203 is "Card2/Card3".
    return hand ? hand->find(slot < 100 ? name(slot) : name(slot / 100) + "/" + name(slot % 100))
                : Ref<SceneObject>();
}

std::string widgetText(const std::string& path) {
    const auto object = widgetAt(path);
    if (!object) {
        return path + " missing";
    }
    std::string name;
    // The first of label, sprite and tile that the object has gives the name, even if that is
    // empty; then no quotes are written.
    if (const auto label = object->get<Label>()) {
        name = label->text;
    } else if (const auto sprite = object->get<Sprite>()) {
        name = sprite->spriteName;
    } else if (const auto tile = object->get<MahjongCardSprite>()) {
        name = tile->tileName;
    }
    std::ostringstream line;
    line << path << (object->activeInHierarchy() ? " shown" : " hidden");
    if (!name.empty()) {
        line << " \"" << name << '"';
    }
    line << " at " << object->localPosition.x << ',' << object->localPosition.y;
    return line.str();
}

static std::string cardSeatText(int viewSeat) {
    const auto count = cardsOf(viewSeat, "/card");
    Groups groups;
    groups.add("hand", cardsText(cardsOf(viewSeat, "_Card1")));
    groups.add("raised", viewSeat == 0 ? cardNames(CardTable::getInstance()->hand->selectedPokers()) : "");
    // The count is read only while it is shown, and must then have a child "text" with a label.
    groups.add("cards", count && count->activeInHierarchy() ? count->find("text")->get<Label>()->text : "");
    groups.add("open", cardsText(cardsOf(viewSeat, "_Card_mingpai")));
    groups.add("played", cardsText(cardsOf(viewSeat, "_Card2")));
    return groups.text(viewSeat);
}

std::string seatText(int viewSeat) {
    const auto* table = TableLogic::getInstance();
    // Words from the table's own logic replace everything below, which serves tables that give
    // none for this seat.
    if (const auto words = table ? table->seatInWords(viewSeat) : SeatWords(); !words.empty()) {
        Groups groups;
        for (const auto& [title, group] : words) {
            groups.add(title, group);
        }
        return groups.text(viewSeat);
    }
    if (cardsOf(viewSeat, "_Card2")) {
        return cardSeatText(viewSeat);
    }
    const auto* hand = handAt(viewSeat);
    const auto* sea = ofSeat<MahjongSeaController>(viewSeat);
    if (!hand || !sea) {
        throw std::runtime_error("the table has no seat " + std::to_string(viewSeat));
    }
    const auto name = [](const std::string& tile, bool faceUp) {
        // A closed tile reads "back", but an empty slot stays empty so that join drops it instead
        // of reporting a tile.
        return faceUp || tile.empty() ? tile : "back";
    };

    std::vector<std::string> standing, open, melds, discards;
    std::string raised, drawn;
    if (hand->laidOpen()) {
        open = hand->openTiles();
    } else {
        for (const auto& tile : hand->slots()) {
            standing.push_back(name(tile, hand->faceUp));
        }
        // The last slot is the drawn tile and is taken off the standing ones: 14 slots give 13
        // standing and one drawn. There must be at least one slot.
        drawn = standing.back();
        standing.pop_back();
        // Index 0 counts as nothing raised. Other indexes refer to the full slots, with the drawn
        // tile still among them.
        raised = hand->GetSelectIndex() ? hand->slots()[hand->GetSelectIndex()] : "";
    }
    // These join the open tiles in both cases; for a hand that isn't laid open they are the only
    // ones in that group.
    open.insert(open.end(), hand->huCards().begin(), hand->huCards().end());
    for (const auto& meld : hand->melds()) {
        std::vector<std::string> tiles;
        for (const auto& tile : meld.tiles) {
            tiles.push_back(name(tile, !meld.faceDown()));
        }
        // Dots hold the tiles of one meld together, as blanks part the melds: a face-down meld of
        // four reads "back.back.back.back".
        melds.push_back(join(tiles, "."));
    }
    for (const auto& discard : sea->tiles()) {
        discards.push_back(discard.name);
    }

    Groups groups;
    groups.add("hand", join(standing, " "));
    groups.add("raised", raised);
    groups.add("drawn", drawn);
    groups.add("melds", join(melds, " "));
    groups.add("discards", join(discards, " "));
    groups.add("open", join(open, " "));
    return groups.text(viewSeat);
}

std::string tipsText() {
    const auto* tip =
        find<UIMJHuTip>(World::current().scene, [](const auto& panel) { return panel.IsOpen(); });
    std::vector<std::string> tiles;
    // Without an open tip the loop runs over an empty list, and the answer is "tips none".
    for (const auto& tile : tip ? tip->tiles() : std::vector<TingTile>()) {
        // A tile with times 2 and left 3 reads as its name and "x2 3".
        tiles.push_back(tile.name + " x" + std::to_string(tile.times) + " " + std::to_string(tile.left));
    }
    return "tips " + (tiles.empty() ? "none" : join(tiles, ", "));
}

}  // namespace tables
