#include "Games/Table/UIFXMJOver.h"

#include "Common/ACommonFunc.h"
#include "Common/GlobalDef.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr const char* roundCaptions[] = {
    "第一局", "第二局", "第三局",   "第四局",   "第五局",   "第六局",   "第七局",   "第八局",
    "第九局", "第十局", "第十一局", "第十二局", "第十三局", "第十四局", "第十五局", "第十六局"};

void UIFXMJOver::buildScene(SceneObject& panel) {
    constexpr double slotWidth = 342;
    constexpr double roundHeight = 27;

    auto& root = hidden(panel.add("UI_Over"));
    auto& frame = addSprite(root, "frame_03", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 354, 0}, "总结算", 34);
    for (int i = 1; i <= 4; ++i) {
        auto& slot = addSprite(frame, std::to_string(i), {(i - 2.5) * slotWidth, 10, 0}, "panel", 330, 636);
        PlayerPart::build(slot, {-100, 262, 0}, {45, 282, 0});
        addMark(slot, "Housekeeper", {10, 242, 0}, "房主");
        addMark(slot, "MyHome", {80, 242, 0}, "自己");
        auto& grid = slot.add("Panel/Grid", {0, 200, 0});
        int row = 0;
        for (const auto* caption : roundCaptions) {
            auto& round =
                addLabel(grid, "Left" + std::to_string(row + 1), {-70, -row * roundHeight, 0}, caption, 20);
            ScorePart::build(round, "Text", {140, 0, 0}, 20);
            ++row;
        }
        addLabel(slot, "Sum", {-70, -248, 0}, "总分");
        ScorePart::build(slot, "totalScore", {70, -248, 0}, 34);
        addMark(slot, "BigWinPanel/BigWin", {0, -291, 0}, "大赢家");
    }
    addButton(frame, "Quit", {0, -348, 0}, "退出");
}

UIFXMJOver::UIFXMJOver(ScriptPanel& scriptPanel) : root_(scriptPanel.need("UI_Over")), slots_(4) {
    for (int i = 1; i <= slots_.size(); ++i) {
        const std::string path = "UI_Over/frame_03/" + std::to_string(i);
        auto& slot = slots_[i];
        slot.object = scriptPanel.need(path);
        slot.bigWin = scriptPanel.need(path + "/BigWinPanel/BigWin");
        slot.housekeeper = scriptPanel.need(path + "/Housekeeper");
        slot.myHome = scriptPanel.need(path + "/MyHome");
        slot.player = PlayerPart(scriptPanel, path);
        slot.totalScore = ScorePart(scriptPanel, path + "/totalScore");
        slot.rounds = Slots<Round>(std::size(roundCaptions));
        for (int j = 1; j <= slot.rounds.size(); ++j) {
            const std::string round = path + "/Panel/Grid/Left" + std::to_string(j);
            slot.rounds[j] = {scriptPanel.need(round), ScorePart(scriptPanel, round + "/Text")};
        }
    }
    ScriptHelper::AddClick(scriptPanel.need("UI_Over/frame_03/Quit"), [this] { OnClickNext(); });
}

void UIFXMJOver::InitEnd(const RoomFinishData& roomFinishData) {
    const auto& data = GlobalDataManager::getInstance();
    const bool showsOwner = !(data.getOpenRoomSet() & OPEN_ROOM_SET_DUTCH);
    for (int i = 1; i <= slots_.size(); ++i) {
        const auto& slot = slots_[i];
        const auto found = roomFinishData.seats.find(i - 1);
        slot.object->SetActive(found != roomFinishData.seats.end());
        if (found == roomFinishData.seats.end()) {
            continue;
        }
        const auto& seat = found->second;
        slot.player.show(seat);
        slot.myHome->SetActive(seat.wChairID == data.getSelfChair());
        slot.housekeeper->SetActive(showsOwner && seat.isRoomOwner);
        slot.bigWin->SetActive(false);
        for (int j = 1; j <= slot.rounds.size(); ++j) {
            const bool played = j <= roomFinishData.uJuNum;
            slot.rounds[j].object->SetActive(played);
            if (played) {
                slot.rounds[j].score.showPart(seat.EveryScore[j], std::to_string(seat.EveryScore[j]));
            }
        }
        slot.totalScore.showSum(static_cast<double>(seat.lTotalScore), std::to_string(seat.lTotalScore));
    }
    if (data.isRankGame()) {
        GameSocketBase::getInstance().doCloseConnect();
    } else if (const auto chair = bigWinner(roomFinishData.seats)) {
        slots_[*chair + 1].bigWin->SetActive(true);
    }
}

void UIFXMJOver::OnClickNext() {
    auto& session = GameSocketBase::getInstance();
    if (GlobalDataManager::getInstance().isRankGame()) {
        session.backToScene("MainRank");
    } else {
        session.backToMainMenu();
    }
}

}  // namespace tables
