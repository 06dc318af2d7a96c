#include "Games/Table/UIFXMJPanel.h"

#include <utility>

#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/WebRequest.h"

namespace tables {

static std::string mode(std::size_t index) {
    return "/Mode" + std::to_string(index + 1);
}

void UIFXMJPanel::buildScene(SceneObject& scene, const TableProfile& profile) {
    constexpr double firstColumn = -290;
    const auto& room = profile.room;
    const double columnWidth = room.rules.size() > 3 ? 195 : 260;
    auto& root = hidden(scene.add("UI/" + room.root));
    auto& page = addSprite(root, "PanelBg1", {}, "panel", 1000, 460);
    addLabel(page, "Title", {0, 178, 0}, "创建房间", 34);
    addLabel(page, "Rounds", {-390, 80, 0}, "局数");
    if (!room.rules.empty()) {
        addLabel(page, "Rules", {-390, -20, 0}, "玩法");
    }
    double x = firstColumn;
    for (std::size_t i = 0; i < room.rounds.size(); ++i) {
        auto& choice = addToggle(page, "ModeBg1" + mode(i), {x, 80, 0}, "", i == 0, 1);
        // The caption leaves a gap for it behind the number of rounds.
        addLabel(choice, "Card", {room.rounds[i].rounds < 10 ? 73.0 : 86.0, 0, 0}, "房卡", 20);
        x += columnWidth;
    }
    x = firstColumn;
    int group = 0;
    for (std::size_t i = 0; i < room.rules.size(); ++i) {
        const auto& rule = room.rules[i];
        const bool first = rule.group > std::exchange(group, rule.group);
        addToggle(page, "ModeBg2" + mode(i), {x, -20, 0}, rule.caption, first, rule.group);
        x += columnWidth;
    }
    addButton(page, "CreateRoom", {0, -155, 0}, "创建", 220, 64);
}

UIFXMJPanel::UIFXMJPanel(ScriptPanel& scriptPanel, const TableProfile& profile)
    : profile_(profile), root_(scriptPanel.need(profile.room.root)) {
    const std::string page = profile.room.root + "/PanelBg1";
    for (std::size_t i = 0; i < profile.room.rounds.size(); ++i) {
        rounds_.push_back(scriptPanel.need<Toggle>(page + "/ModeBg1" + mode(i)));
        captions_.push_back(scriptPanel.need<Label>(page + "/ModeBg1" + mode(i) + "/Label"));
    }
    for (std::size_t i = 0; i < profile.room.rules.size(); ++i) {
        rules_.push_back(scriptPanel.need<Toggle>(page + "/ModeBg2" + mode(i)));
    }
    ScriptHelper::AddClick(scriptPanel.need(page + "/CreateRoom"), [this] { OnClickCreateRoom(); });
    ShowCardNum();
}

void UIFXMJPanel::ShowCardNum() {
    const bool free = UIMainMenuQZ::getInstance().IsFkFree(profile_.kind);
    const std::string gap(static_cast<std::size_t>(profile_.room.captionGap), ' ');
    for (std::size_t i = 0; i < captions_.size(); ++i) {
        const auto& choice = profile_.room.rounds[i];
        captions_[i]->text =
            std::to_string(choice.rounds) + "局(" + gap + (free ? "免" : std::to_string(choice.cards)) + ")";
    }
}

void UIFXMJPanel::OnClickCreateRoom() {
    const auto& room = profile_.room;
    int gameSet = 0;
    for (std::size_t i = 0; i < rules_.size(); ++i) {
        gameSet |= rules_[i]->value ? room.rules[i].bit : 0;
    }
    RoomOptions::Rounds chosen{1, room.cardsWithoutRounds};
    for (std::size_t i = 0; i < rounds_.size(); ++i) {
        chosen = rounds_[i]->value ? room.rounds[i] : chosen;
    }
    gameSet |= chosen.bit;
    WebRequest::getInstance().g_SendCreateWXOpenRoomRequest(profile_.kind, chosen.cards, room.players,
                                                            gameSet, room.roomSet, chosen.rounds, 0);
}

}  // namespace tables
