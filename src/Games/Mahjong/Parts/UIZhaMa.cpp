/*
 * Shows a set of tiles for each of four views in an overlay, then lets those that hit burst and
 * fly to their targets. buildScene creates the objects and the constructor finds them again by
 * path, so the scene must be built first and the names must agree. Play lays the tiles out, waits,
 * plays the hits and closes the overlay.
 */
#include "Games/Mahjong/Parts/UIZhaMa.h"

#include <algorithm>

#include "Games/Table/SceneParts.h"

namespace tables {

// The index is the view, which is also the key of the seats that Play gets; middles in buildScene
// keeps the same order.
static constexpr const char* groupNames[] = {"Down", "Left", "TOP", "Right"};

void UIZhaMa::buildScene(SceneObject& panel, const std::string& root, int places) {
    constexpr Vector3 middles[] = {{0, -190, 0}, {-315, 20, 0}, {0, 230, 0}, {315, 20, 0}};
    auto& overlay = hidden(panel.add(root));
    addSprite(overlay, "Shade", {}, "shade", coverWidth, coverHeight);
    for (std::size_t view = 0; view < std::size(groupNames); ++view) {
        auto& group = hidden(overlay.add(groupNames[view], middles[view]));
        addSprite(group, "frame", {}, "panel");
        for (int place = 1; place <= places; ++place) {
            group.add("MJ/" + std::to_string(place)).addComponent<MahjongCardSprite>();
            group.add("MJ/Particle" + std::to_string(place)).addComponent<ParticleSystem>();
        }
    }
}

UIZhaMa::UIZhaMa(ScriptPanel& scriptPanel, const std::string& root) : root_(scriptPanel.need(root)) {
    for (const std::string name : groupNames) {
        Group group{scriptPanel.need(root + "/" + name), {}};
        // The number of places is found by counting up to the first that is missing, so their
        // numbers must have no gap.
        for (int place = 1; group.object->find("MJ/" + std::to_string(place)); ++place) {
            group.places.push_back(
                {group.object->find("MJ/" + std::to_string(place))->get<MahjongCardSprite>(),
                 group.object->find("MJ/Particle" + std::to_string(place))->get<ParticleSystem>()});
        }
        groups_.push_back(group);
    }
}

// In the middle of its frame, in lines that keep clear of the hands.
void UIZhaMa::lay(const Group& group, const std::vector<Turned>& turned) {
    constexpr int inLine = 4;
    constexpr double tileWidth = 52;
    constexpr double tileHeight = 68;
    constexpr double edge = 24;
    const int number = static_cast<int>(turned.size());
    const int columns = std::min(number, inLine);
    // Rounded up: six tiles make 4 columns and 2 lines, in a frame of 4 * 52 + 24 = 232 by 2 * 68
    // + 24 = 160.
    const int lines = (number + inLine - 1) / inLine;
    group.object->SetActive(number > 0);
    const auto frame = group.object->find("frame")->get<Sprite>();
    frame->width = columns * tileWidth + edge;
    frame->height = lines * tileHeight + edge;
    frame->object().SetActive(true);
    for (int i = 0; i < static_cast<int>(group.places.size()); ++i) {
        const auto& [tile, burst] = group.places[i];
        // Centred on the group, with i / inLine as a whole number. Of six tiles the columns lie at
        // -78, -26, 26 and 78 and the lines at 34 and -34, so the sixth is at -26, -34.
        tile->object().localPosition = {(i % inLine - (columns - 1) / 2.0) * tileWidth,
                                        ((lines - 1) / 2.0 - i / inLine) * tileHeight, 0};
        // This also brings back a burst that flew away in an earlier play.
        burst->object().localPosition = tile->object().localPosition;
        tile->object().SetActive(i < number);
        tile->tileName = i < number ? turned[i].name : "";
    }
}

Coroutine UIZhaMa::Play(std::map<int, std::vector<Turned>> seats, double seconds) {
    for (std::size_t view = 0; view < groups_.size(); ++view) {
        // A view that seats doesn't have gets an empty entry here, and lay hides its group.
        lay(groups_[view], seats[static_cast<int>(view)]);
    }
    root_->SetActive(std::ranges::any_of(seats, [](const auto& seat) { return !seat.second.empty(); }));
    co_await WaitForSeconds(seconds);
    struct Flight {
        Ref<SceneObject> burst;
        Vector3 from, to;
    };
    std::vector<Flight> flights;
    for (std::size_t view = 0; view < groups_.size(); ++view) {
        const auto& turned = seats[static_cast<int>(view)];
        // True where every tile hit, and for no tiles at all: nothing stays in the frame, so it
        // goes. One miss keeps it.
        const bool empty = std::ranges::all_of(turned, &Turned::hit);
        groups_[view].object->find("frame")->SetActive(!empty);
        for (std::size_t i = 0; i < std::min(turned.size(), groups_[view].places.size()); ++i) {
            if (!turned[i].hit) {
                continue;
            }
            const auto& [tile, burst] = groups_[view].places[i];
            tile->object().SetActive(false);
            burst->Play("hit");
            if (turned[i].fliesTo) {
                // The target is given from the overlay's middle, but the burst moves within its
                // group. For the group at -315, 20 a target of 0, 0 becomes 315, -20.
                const auto& group = groups_[view].object->localPosition;
                flights.push_back({burst->object().ref(),
                                   tile->object().localPosition,
                                   {turned[i].fliesTo->x - group.x, turned[i].fliesTo->y - group.y, 0}});
            }
        }
    }
    constexpr int steps = 20;
    constexpr double flight = 0.8;
    // Twenty steps of 0.04 seconds, the last exactly on the target as way reaches 1.
    for (int step = 1; step <= steps && !flights.empty(); ++step) {
        const double way = static_cast<double>(step) / steps;
        for (const auto& [burst, from, to] : flights) {
            burst->localPosition = {from.x + way * (to.x - from.x), from.y + way * (to.y - from.y), 0};
        }
        co_await WaitForSeconds(flight / steps);
    }
    // From burst to close it takes 2 seconds by these waits, either at rest or as 0.8 of flight
    // and 1.2 after it.
    co_await WaitForSeconds(flights.empty() ? 2 : 2 - flight);
    Close();
}

}  // namespace tables
