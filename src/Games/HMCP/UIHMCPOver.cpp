/*
 * Builds and fills the closing screen, which ranks three players in rows named by place.
 * buildScene lays out the objects, and the constructor hands the base class the paths under which
 * the rows and the quit button lie. InitEnd lets the base class work first and then writes room
 * number and round count, while showPlayer fills the one row whose path it is given. The paths are
 * plain strings, so a name changed in buildScene must change in the other methods too.
 */
#include "Games/HMCP/UIHMCPOver.h"

#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GlobalDataManager.h"

namespace tables::HMCP {

void UIHMCPOver::buildScene(SceneObject& panel) {
    constexpr int places = 3;
    constexpr double rowHeight = 140;
    auto& root = hidden(panel.add(sceneObject));
    auto& frame = addSprite(root, "frame", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 340, 0}, "总结算", 34);
    addLabel(frame, "Room", {-400, 290, 0}, "", 24);
    addLabel(frame, "Round", {400, 290, 0}, "", 24);
    for (int place = 1; place <= places; ++place) {
        // Places start at 1, so the rows lie at y 190, 50 and -90, each 126 high.
        auto& line = addSprite(frame, std::to_string(place), {0, 330 - place * rowHeight, 0}, "panel", 1060,
                               rowHeight - 14);
        addLabel(line, "Place", {-470, 0, 0}, std::to_string(place), 44);
        PlayerPart::build(line, {-370, 0, 0}, {-190, 22, 0}, 260);
        addLabel(line, "ID", {-190, -22, 0}, "", 22);
        addMark(line, "Housekeeper", {20, 0, 0}, "房主");
        ScorePart::build(line, "totalScore", {340, 0, 0}, 44);
    }
    addButton(frame, "Quit", {0, -250, 0}, "退出");
}

UIHMCPOver::UIHMCPOver(const ScriptPanel& scriptPanel)
    : UIRankedOver(scriptPanel, "UI_Over/frame/", "UI_Over/frame/Quit") {}

void UIHMCPOver::InitEnd(const RoomFinishData& roomFinishData) {
    UIRankedOver::InitEnd(roomFinishData);
    const auto& data = GlobalDataManager::getInstance();
    // Without a room both labels keep their former text.
    if (const auto* room = data.getCurrentRoomInfo()) {
        panel_.need<Label>("UI_Over/frame/Room")->text = "房间号:" + std::to_string(room->password);
        panel_.need<Label>("UI_Over/frame/Round")->text = "局数:" + std::to_string(data.getOpenPlayCount()) +
                                                          "/" + std::to_string(data.getOpenTotalCount());
    }
}

void UIHMCPOver::showPlayer(const std::string& row, const RoomFinishData::Seat& player) {
    PlayerPart(panel_, row).show(player);
    panel_.need<Label>(row + "/ID")->text = "ID: " + std::to_string(player.dwUserID);
    panel_.need(row + "/Housekeeper")->SetActive(player.isRoomOwner);
    ScorePart(panel_, row + "/totalScore").showSum(player.lTotalScore, false);
}

}  // namespace tables::HMCP
