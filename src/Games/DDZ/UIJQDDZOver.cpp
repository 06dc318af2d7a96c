#include "Games/DDZ/UIJQDDZOver.h"

#include <algorithm>

#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr int places = 3;

static std::string row(int place) {
    return "UI_Over/frame/Play" + std::to_string(place);
}

void UIJQDDZOver::buildScene(SceneObject& panel) {
    constexpr double rowHeight = 130;
    auto& root = hidden(panel.add("UI_Over"));
    auto& frame = addSprite(root, "frame", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 330, 0}, "总结算", 34);
    for (int place = 1; place <= places; ++place) {
        auto& line = addSprite(frame, "Play" + std::to_string(place), {0, 320 - place * rowHeight, 0},
                               "panel", 1060, rowHeight - 14);
        addLabel(line, "Place", {-470, 0, 0}, std::to_string(place), 44);
        addLabel(line, "name", {-290, 0, 0}, "", 28).get<Label>()->width = 280;
        addLabel(line, "Text1", {-60, 24, 0}, "局数", 22);
        addLabel(line, "Text1/Text", {0, -46, 0}, "", 28);
        addLabel(line, "Text2", {120, 24, 0}, "胜局", 22);
        addLabel(line, "Text2/Text", {0, -46, 0}, "", 28);
        ScorePart::build(line, "Text4", {370, 0, 0}, 44);
    }
    addButton(frame, "TuiChuFangJian", {0, -260, 0}, "退出房间", 180);
}

UIJQDDZOver::UIJQDDZOver(ScriptPanel& scriptPanel)
    : scriptPanel_(scriptPanel), root_(scriptPanel.need("UI_Over")) {
    ScriptHelper::AddClick(scriptPanel.need("UI_Over/frame/TuiChuFangJian"), [this] { OnClickQuitRoom(); });
}

void UIJQDDZOver::Init(const RoomFinishData& gameOverData) {
    std::vector<RoomFinishData::Seat> players;
    for (const auto& [chair, seat] : gameOverData.seats) {
        players.push_back(seat);
    }
    std::ranges::stable_sort(players, std::greater(), &RoomFinishData::Seat::lTotalScore);
    for (int place = 1; place <= places; ++place) {
        const auto line = row(place);
        const auto index = static_cast<std::size_t>(place - 1);
        scriptPanel_.need(line)->SetActive(index < players.size());
        if (index < players.size()) {
            const auto& player = players[index];
            scriptPanel_.need<Label>(line + "/name")->text = shownName(player);
            scriptPanel_.need<Label>(line + "/Text1/Text")->text = std::to_string(player.totalRound);
            scriptPanel_.need<Label>(line + "/Text2/Text")->text = std::to_string(player.zOzCount);
            ScorePart(scriptPanel_, line + "/Text4")
                .show(std::to_string(player.lTotalScore), player.lTotalScore > 0);
        }
    }
}

void UIJQDDZOver::OnClickQuitRoom() {
    Close();
    GameSocketBase::getInstance().backToMainMenu();
}

}  // namespace tables
