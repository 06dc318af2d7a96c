#include "Games/Mahjong/Parts/UIZhaMa.h"

#include "Games/Table/SceneParts.h"

namespace tables {

static constexpr const char* groupNames[] = {"Down", "Left", "TOP", "Right"};

void UIZhaMa::buildScene(SceneObject& panel, const std::string& root, int places) {
    constexpr double tileWidth = 52;
    constexpr Vector3 middles[] = {{0, -190, 0}, {-420, 20, 0}, {0, 230, 0}, {420, 20, 0}};
    auto& overlay = hidden(panel.add(root));
    addSprite(overlay, "Shade", {}, "shade", coverWidth, coverHeight);
    for (std::size_t view = 0; view < std::size(groupNames); ++view) {
        auto& group = hidden(overlay.add(groupNames[view], middles[view]));
        addSprite(group, "frame", {}, "panel", places * tileWidth + 24, 92);
        for (int place = 1; place <= places; ++place) {
            const Vector3 at{(place - (places + 1) / 2.0) * tileWidth, 0, 0};
            group.add("MJ/" + std::to_string(place), at).addComponent<MahjongCardSprite>();
            group.add("MJ/Particle" + std::to_string(place), at).addComponent<ParticleSystem>();
        }
    }
}

UIZhaMa::UIZhaMa(ScriptPanel& scriptPanel, const std::string& root) : root_(scriptPanel.need(root)) {
    for (const std::string name : groupNames) {
        Group group{scriptPanel.need(root + "/" + name), {}};
        for (int place = 1; group.object->find("MJ/" + std::to_string(place)); ++place) {
            group.places.push_back(
                {group.object->find("MJ/" + std::to_string(place))->get<MahjongCardSprite>(),
                 group.object->find("MJ/Particle" + std::to_string(place))->get<ParticleSystem>()});
        }
        groups_.push_back(group);
    }
}

Coroutine UIZhaMa::Play(std::map<int, std::vector<Turned>> seats, double seconds) {
    for (std::size_t view = 0; view < groups_.size(); ++view) {
        const auto& turned = seats[static_cast<int>(view)];
        groups_[view].object->SetActive(!turned.empty());
        for (std::size_t i = 0; i < groups_[view].places.size(); ++i) {
            const auto& [tile, burst] = groups_[view].places[i];
            burst->object().localPosition = tile->object().localPosition;
            tile->object().SetActive(i < turned.size());
            tile->tileName = i < turned.size() ? turned[i].name : "";
        }
    }
    root_->SetActive(true);
    co_await WaitForSeconds(seconds);
    struct Flight {
        Ref<SceneObject> burst;
        Vector3 from, to;
    };
    std::vector<Flight> flights;
    for (std::size_t view = 0; view < groups_.size(); ++view) {
        const auto& turned = seats[static_cast<int>(view)];
        for (std::size_t i = 0; i < std::min(turned.size(), groups_[view].places.size()); ++i) {
            if (!turned[i].hit) {
                continue;
            }
            const auto& [tile, burst] = groups_[view].places[i];
            tile->object().SetActive(false);
            burst->Play("hit");
            if (turned[i].fliesTo) {
                const auto& group = groups_[view].object->localPosition;
                flights.push_back({burst->object().ref(),
                                   tile->object().localPosition,
                                   {turned[i].fliesTo->x - group.x, turned[i].fliesTo->y - group.y, 0}});
            }
        }
    }
    constexpr int steps = 20;
    constexpr double flight = 0.8;
    for (int step = 1; step <= steps && !flights.empty(); ++step) {
        const double way = static_cast<double>(step) / steps;
        for (const auto& [burst, from, to] : flights) {
            burst->localPosition = {from.x + way * (to.x - from.x), from.y + way * (to.y - from.y), 0};
        }
        co_await WaitForSeconds(flight / steps);
    }
    co_await WaitForSeconds(flights.empty() ? 2 : 2 - flight);
    Close();
}

}  // namespace tables
