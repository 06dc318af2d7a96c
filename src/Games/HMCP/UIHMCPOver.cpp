#include "Games/HMCP/UIHMCPOver.h"

#include <algorithm>
#include <vector>

#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr int places = 3;

static std::string row(int place) {
    return "UI_Over/frame/" + std::to_string(place);
}

void UIHMCPOver::buildScene(SceneObject& panel) {
    constexpr double rowHeight = 140;
    auto& root = hidden(panel.add("UI_Over"));
    auto& frame = addSprite(root, "frame", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 340, 0}, "总结算", 34);
    addLabel(frame, "Room", {-400, 290, 0}, "", 24);
    addLabel(frame, "Round", {400, 290, 0}, "", 24);
    for (int place = 1; place <= places; ++place) {
        auto& line = addSprite(frame, std::to_string(place), {0, 330 - place * rowHeight, 0}, "panel", 1060,
                               rowHeight - 14);
        addLabel(line, "Place", {-470, 0, 0}, std::to_string(place), 44);
        PlayerPart::build(line, {-370, 0, 0}, {-190, 22, 0});
        addLabel(line, "ID", {-190, -22, 0}, "", 22);
        addMark(line, "Housekeeper", {20, 0, 0}, "房主");
        ScorePart::build(line, "totalScore", {340, 0, 0}, 44);
    }
    addButton(frame, "Quit", {0, -250, 0}, "退出");
}

UIHMCPOver::UIHMCPOver(ScriptPanel& scriptPanel) : panel_(scriptPanel), root_(scriptPanel.need("UI_Over")) {
    ScriptHelper::AddClick(scriptPanel.need("UI_Over/frame/Quit"), [this] { OnClickQuitRoom(); });
}

void UIHMCPOver::Init(const RoomFinishData& gameOverData) {
    const auto& data = GlobalDataManager::getInstance();
    std::vector<RoomFinishData::Seat> players;
    for (const auto& [chair, seat] : gameOverData.seats) {
        players.push_back(seat);
    }
    std::ranges::stable_sort(players, std::greater(), &RoomFinishData::Seat::lTotalScore);
    for (int place = 1; place <= places; ++place) {
        const auto line = row(place);
        const auto index = static_cast<std::size_t>(place - 1);
        panel_.need(line)->SetActive(index < players.size());
        if (index < players.size()) {
            const auto& player = players[index];
            PlayerPart(panel_, line).show(player);
            panel_.need<Label>(line + "/ID")->text = "ID: " + std::to_string(player.dwUserID);
            panel_.need(line + "/Housekeeper")->SetActive(player.isRoomOwner);
            ScorePart(panel_, line + "/totalScore").showSum(player.lTotalScore, false);
        }
    }
    if (const auto* room = data.getCurrentRoomInfo()) {
        panel_.need<Label>("UI_Over/frame/Room")->text = "房间号:" + std::to_string(room->password);
        panel_.need<Label>("UI_Over/frame/Round")->text = "局数:" + std::to_string(data.getOpenPlayCount()) +
                                                          "/" + std::to_string(data.getOpenTotalCount());
    }
}

void UIHMCPOver::OnClickQuitRoom() {
    Close();
    GameSocketBase::getInstance().backToMainMenu();
}

}  // namespace tables
