#include "Games/Table/UIFXMJSettlement.h"

#include "Common/ACommonFunc.h"
#include "Games/Table/SceneParts.h"
#include "Games/Table/TableLogic.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"

static constexpr double buttonHeight = -271.4;

void UIFXMJSettlement::buildScene(SceneObject& panel) {
    constexpr int lines = 14;
    constexpr double rowHeight = 110;
    constexpr double lineHeight = 30;

    auto& root = hidden(panel.add("UI_Settlement"));
    auto& frame = addSprite(root, "frame_03", {}, "panel", 1240, 680);
    addLabel(frame, "Title", {0, 298, 0}, "本局结算", 34);
    for (int row = 1; row <= 4; ++row) {
        auto& seat = frame.add(std::to_string(row), {-390, 190 - (row - 1) * rowHeight, 0});
        PlayerPart::build(seat, {-150, 0, 0}, {-20, 18, 0});
        hidden(addLabel(seat, "zhuangjia", {-20, -20, 0}, "庄家", 20));
        ScorePart::build(seat, "totalScore", {130, 0, 0}, 32);
    }

    auto& list = frame.add("1/play_Panel", {400, 30, 0});
    list.addComponent<ScrollView>();
    auto& grid = list.add("Grid");
    grid.addComponent<Grid>(0, lineHeight);
    for (int line = 1; line <= lines; ++line) {
        auto& slot = hidden(addLabel(grid, " (" + std::to_string(line) + ")", {}, "", 22));
        addLabel(slot, "Text1", {250, 0, 0}, "", 22);
        ScorePart::build(slot, "Text2", {340, 0, 0}, 22);
        addLabel(slot, "Text3", {440, 0, 0}, "", 22);
    }

    addButton(frame, "Next", {0, buttonHeight, 0}, "继续");
    hidden(addButton(frame, "Change", {0, buttonHeight, 0}, "换桌"));
    hidden(addButton(root, "LevelRoom", {-284, buttonHeight, 0}, "离开"));
}

UIFXMJSettlement::UIFXMJSettlement(ScriptPanel& scriptPanel)
    : root_(scriptPanel.need("UI_Settlement")),
      next_(scriptPanel.need("UI_Settlement/frame_03/Next")),
      change_(scriptPanel.need("UI_Settlement/frame_03/Change")),
      levelRoom_(scriptPanel.need("UI_Settlement/LevelRoom")),
      rows_(4),
      lineList_(scriptPanel.need<ScrollView>("UI_Settlement/frame_03/1/play_Panel")),
      lineGrid_(scriptPanel.need<Grid>("UI_Settlement/frame_03/1/play_Panel/Grid")) {
    for (int row = 1; row <= 4; ++row) {
        const std::string path = "UI_Settlement/frame_03/" + std::to_string(row);
        rows_[row] = {scriptPanel.need(path), scriptPanel.need(path + "/zhuangjia"),
                      PlayerPart(scriptPanel, path), ScorePart(scriptPanel, path + "/totalScore")};
    }
    for (int line = 1; line <= lineGrid_->object().childCount(); ++line) {
        const std::string path = "UI_Settlement/frame_03/1/play_Panel/Grid/ (" + std::to_string(line) + ")";
        lines_.push_back({scriptPanel.need(path), scriptPanel.need<Label>(path),
                          scriptPanel.need<Label>(path + "/Text1"), scriptPanel.need<Label>(path + "/Text3"),
                          ScorePart(scriptPanel, path + "/Text2")});
    }
    ScriptHelper::AddClick(next_, [this] { OnClickNext(); });
    ScriptHelper::AddClick(change_, [this] {
        GameSocketBase::getInstance().ChangeTable();
        Close();
    });
    ScriptHelper::AddClick(levelRoom_, [] { GameSocketBase::getInstance().backToMainMenu(); });
}

void UIFXMJSettlement::Init(const SettlementData& data, bool isRecord) {
    const auto& game = *TableLogic::getInstance();
    SetZhuangIcon(game.ConvertUserChair(data.wbankerUser));
    for (const auto& row : rows_) {
        row.object->SetActive(false);
    }
    for (const auto& [chair, seat] : data.seats) {
        const auto& row = rows_[game.seatSlot(chair)];
        row.object->SetActive(true);
        row.player.show(seat.user);
        const auto score = static_cast<double>(seat.lGameScore);
        row.totalScore.showSum(score, formatScoreText(score));
    }
    showLines(data.selfScoreInfos);

    const bool golden = GlobalDataManager::getInstance().isGoldenGame();
    levelRoom_->SetActive(golden);
    change_->SetActive(golden && !isRecord);
    next_->localPosition = {golden && !isRecord ? 284.0 : 0.0, buttonHeight, 0};
}

void UIFXMJSettlement::showLines(const std::vector<DetailScoreInfo>& selfScoreInfos) {
    for (std::size_t i = 0; i < lines_.size(); ++i) {
        const auto& line = lines_[i];
        line.object->SetActive(i < selfScoreInfos.size());
        if (i < selfScoreInfos.size()) {
            const auto& info = selfScoreInfos[i];
            line.name->text = info.name;
            line.beishu->text = info.beishu;
            line.fenshu.showPart(info.fenshu, formatScoreText(info.fenshu) + "分");
            line.directionText->text = info.directionText;
        }
    }
    lineGrid_->Reposition();
    lineList_->SetDragAmount(0, 0);
}

void UIFXMJSettlement::OnClickNext() {
    TableLogic::getInstance()->checkRoundData();
    Close();
}

void UIFXMJSettlement::SetZhuangIcon(int viewSeat) {
    if (!rows_.has(viewSeat + 1)) {
        return;
    }
    for (int row = 1; row <= rows_.size(); ++row) {
        rows_[row].zhuangjia->SetActive(row == viewSeat + 1);
    }
}
