#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Coroutine.h"
#include "Engine/Slots.h"
#include "Engine/Widgets.h"
#include "Shell/ScriptPanel.h"
#include "Shell/Table/TileWidgets.h"

namespace tables {

// Tiles that are turned up after a win, by the seats that they belong to. Those that hit vanish with a burst.
class UIZhaMa {
  public:
    struct Turned {
        std::string name;
        bool hit = false;
        std::optional<Vector3> fliesTo{};  // where its burst goes, on the panel
    };

    // The root holds a group for each of the four seats with this many places.
    static void buildScene(SceneObject& panel, const std::string& root, int places);

    UIZhaMa(ScriptPanel& scriptPanel, const std::string& root);

    // Shows the tiles by view seat, after some seconds what they hit, and goes.
    Coroutine Play(std::map<int, std::vector<Turned>> seats, double seconds);
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }

  private:
    struct Place {
        Ref<MahjongCardSprite> tile;
        Ref<ParticleSystem> burst;
    };
    struct Group {
        Ref<SceneObject> object;
        std::vector<Place> places;
    };

    static void lay(const Group& group, const std::vector<Turned>& turned);

    Ref<SceneObject> root_;
    std::vector<Group> groups_;  // by view seat
};

}  // namespace tables
