#pragma once

#include <string>
#include <vector>

#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Games/Table/TableProfile.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The lobby's page to open a private room, driven by the game's room options.
class UIFXMJPanel {
  public:
    static UIFXMJPanel* getInstance() { return World::current().find<UIFXMJPanel>(); }

    // The objects that the page needs below the panel's root.
    static void buildScene(SceneObject& scene, const TableProfile& profile);

    UIFXMJPanel(ScriptPanel& scriptPanel, const TableProfile& profile);

    void ShowCardNum();
    void OnClickCreateRoom();
    void Open() { root_->SetActive(true); }
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }

  private:
    // A way to tell how long the room lasts.
    struct Length {
        std::vector<RoomOptions::Rounds> choices;
        std::string unit;
        int captionGap = 0;
        std::vector<Ref<Toggle>> toggles{};
    };

    bool sharesCost() const;
    void leaveOthers(const Length& chosen);
    RoomOptions::Rounds chosenLength() const;

    const TableProfile& profile_;
    Ref<SceneObject> root_;
    std::vector<Length> lengths_;
    std::vector<Ref<Toggle>> rules_, seats_, payment_;  // in the order of the room options
};

}  // namespace tables
