#include "App/TableText.h"

#include <sstream>
#include <stdexcept>
#include <vector>

#include "App/ScriptWords.h"
#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/Widgets/UIMJHuTip.h"

namespace {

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

}  // namespace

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

std::string widgetText(const std::string& path) {
    const auto object = widgetAt(path);
    if (!object) {
        return path + " missing";
    }
    std::string name;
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

std::string seatText(int viewSeat) {
    const auto* hand = handAt(viewSeat);
    const auto* sea = ofSeat<MahjongSeaController>(viewSeat);
    if (!hand || !sea) {
        throw std::runtime_error("the table has no seat " + std::to_string(viewSeat));
    }
    const auto name = [](const std::string& tile, bool faceUp) {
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
        drawn = standing.back();
        standing.pop_back();
        raised = hand->GetSelectIndex() ? hand->slots()[hand->GetSelectIndex()] : "";
    }
    open.push_back(hand->huCard());
    for (const auto& meld : hand->melds()) {
        std::vector<std::string> tiles;
        for (const auto& tile : meld.tiles) {
            tiles.push_back(name(tile, !meld.faceDown()));
        }
        melds.push_back(join(tiles, "."));
    }
    for (const auto& discard : sea->tiles()) {
        discards.push_back(discard.name);
    }

    std::vector<std::string> groups;
    const auto add = [&groups](const std::string& title, const std::string& tiles) {
        groups.push_back(tiles.empty() ? "" : title + " " + tiles);
    };
    add("hand", join(standing, " "));
    add("raised", raised);
    add("drawn", drawn);
    add("melds", join(melds, " "));
    add("discards", join(discards, " "));
    add("open", join(open, " "));
    const auto shown = join(groups, ", ");
    return "seat " + std::to_string(viewSeat) + " " + (shown.empty() ? "empty" : shown);
}

std::string tipsText() {
    const auto* tip =
        find<UIMJHuTip>(World::current().scene, [](const auto& panel) { return panel.IsOpen(); });
    std::vector<std::string> tiles;
    for (const auto& tile : tip ? tip->tiles() : std::vector<TingTile>()) {
        tiles.push_back(tileSpriteName(tile.card - 1) + " x" + std::to_string(tile.times) + " " +
                        std::to_string(tile.left));
    }
    return "tips " + (tiles.empty() ? "none" : join(tiles, ", "));
}
