/*
 * Builds and fills the screen with a round's result: up to four player rows beside a list of what
 * makes up the own score. buildScene has to run first, because the constructor finds the widgets
 * by the paths given there. Init then turns one SettlementData into the visible state, with
 * TableLogic mapping chairs to rows, so a TableLogic must exist by then. Rows and lines are bound
 * once and reused for each round, so whatever the new data does not fill is switched off.
 */
#include "Games/Table/UIFXMJSettlement.h"

#include <algorithm>

#include "Common/ACommonFunc.h"
#include "Games/Table/SceneParts.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr double buttonHeight = -271.4;

static std::string pointsText(double points) {
    return TableLogic::getInstance()->profile.shortensSums ? formatScoreText(points) : numberText(points);
}

// Below the rows is room for a replay's buttons.
void UIFXMJSettlement::buildScene(SceneObject& panel) {
    constexpr double firstRow = 241;
    constexpr double rowHeight = 106;
    constexpr double rowGap = 8;
    constexpr int lines = 32;

    auto& root = hidden(panel.add(sceneObject));
    auto& frame = addSprite(root, "frame_03", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 345, 0}, "本局结算", 34);
    // The rows are named 1 to 4, as the constructor looks them up, with their centres at 241, 135,
    // 29 and -77.
    for (int row = 0; row < 4; ++row) {
        auto& seat = addSprite(frame, std::to_string(row + 1), {-470, firstRow - row * rowHeight, 0}, "panel",
                               440, rowHeight - rowGap);
        PlayerPart::build(seat, {-165, 0, 0}, {-30, 20, 0}, 170);
        addMark(seat, "zhuangjia", {-25, -22, 0}, "庄家");
        ScorePart::build(seat, "totalScore", {135, 0, 0}, 32, 150);
    }

    // The list is a child of row 1, so its place counts from there: 241 - 159 = 82 is the middle
    // of the four rows, and the height of 416 spans them from top to bottom.
    auto& list =
        addSprite(frame, "1/play_Panel", {700, -1.5 * rowHeight, 0}, "panel", 920, 4 * rowHeight - rowGap);
    addLabel(list, "Title", {0, 182, 0}, "我的得分");
    auto& grid = list.add("Grid", {-230, 144, 0});
    grid.addComponent<Grid>(0, 30);
    for (int line = 1; line <= lines; ++line) {
        // The name starts with a space and has its number in brackets; the constructor spells it
        // the same way.
        auto& slot = hidden(addLabel(grid, " (" + std::to_string(line) + ")", {}, "", 22));
        slot.get<Label>()->width = 390;
        ScorePart::build(slot, "Text1", {240, 0, 0}, 22);
        ScorePart::build(slot, "Text2", {400, 0, 0}, 22);
        addLabel(slot, "Text3", {590, 0, 0}, "", 22);
    }

    addButton(frame, "Next", {0, buttonHeight, 0}, "继续");
    hidden(addButton(frame, "Change", {0, buttonHeight, 0}, "换桌"));
    hidden(addButton(root, "LevelRoom", {-284, buttonHeight, 0}, "离开"));
}

UIFXMJSettlement::UIFXMJSettlement(ScriptPanel& scriptPanel)
    : UISettlement(scriptPanel),
      next_(scriptPanel.need("UI_Settlement/frame_03/Next")),
      change_(scriptPanel.need("UI_Settlement/frame_03/Change")),
      levelRoom_(scriptPanel.need("UI_Settlement/LevelRoom")),
      rows_(4),
      lineGrid_(scriptPanel.need<Grid>("UI_Settlement/frame_03/1/play_Panel/Grid")) {
    for (int row = 1; row <= 4; ++row) {
        const std::string path = "UI_Settlement/frame_03/" + std::to_string(row);
        rows_[row] = {scriptPanel.need(path), scriptPanel.getItem(path + "/zhuangjia"),
                      PlayerPart(scriptPanel, path), ScorePart(scriptPanel, path + "/totalScore")};
    }
    for (int line = 1; line <= lineGrid_->object().childCount(); ++line) {
        const std::string path = "UI_Settlement/frame_03/1/play_Panel/Grid/ (" + std::to_string(line) + ")";
        // The values follow the order of Line's fields, not the numbers in the paths:
        // directionText is Text3 and comes before fenshu, which is Text2.
        lines_.push_back({scriptPanel.need(path), scriptPanel.need<Label>(path),
                          scriptPanel.need<Label>(path + "/Text1"), scriptPanel.need<Label>(path + "/Text3"),
                          ScorePart(scriptPanel, path + "/Text2")});
    }
    ScriptHelper::AddClick(next_, [this] { OnClickNext(); });
    ScriptHelper::AddClick(change_, [this] { OnClickChangeTable(); });
    ScriptHelper::AddClick(levelRoom_, [this] { OnClickQuitRoom(); });
}

void UIFXMJSettlement::Init(const SettlementData& data) {
    const auto& game = *TableLogic::getInstance();
    if (game.profile.settlementMarksDealer) {
        SetZhuangIcon(game.ConvertUserChair(data.wbankerUser));
    }
    // A seat without a user has no entry, so without this step a player of an earlier round would
    // stay visible.
    for (const auto& row : rows_) {
        row.object->SetActive(false);
    }
    for (const auto& [chair, seat] : data.seats) {
        const auto& row = rows_[game.seatSlot(chair)];
        row.object->SetActive(true);
        row.player.show(seat.user);
        const auto score = static_cast<double>(seat.lGameScore);
        const auto text = pointsText(score);
        if (game.profile.fontMarksWinners) {
            row.totalScore.show(text, seat.hasHu);
        } else if (!game.profile.signsSums) {
            row.totalScore.show(text, score > 0);
        } else {
            row.totalScore.showSum(score, text);
        }
    }
    showLines(data.selfScoreInfos);

    const auto& session = GlobalDataManager::getInstance();
    const bool golden = game.profile.leavesMatches ? !session.isOpenRoom() : session.isGoldenGame();
    levelRoom_->SetActive(golden);
    const bool changes = golden && !game.isRecordMode();
    change_->SetActive(changes);
    // With Change shown, the three buttons stand at -284, 0 and 284; without it, Next takes the
    // middle.
    next_->localPosition = {changes ? 284.0 : 0.0, buttonHeight, 0};
}

// The more lines, the smaller they are.
void UIFXMJSettlement::showLines(const std::vector<DetailScoreInfo>& selfScoreInfos) {
    constexpr double room = 360;
    // Up to 12 lines keep the full height of 30. With 20 lines each gets 360 / 20 = 18, and the
    // text shrinks to 18 as well. The 1 avoids a division by zero for an empty list.
    const double height =
        std::min(30.0, room / static_cast<double>(std::max<std::size_t>(selfScoreInfos.size(), 1)));
    const double textSize = std::min(22.0, height);
    lineGrid_->cellHeight = height;
    for (std::size_t i = 0; i < lines_.size(); ++i) {
        const auto& line = lines_[i];
        line.object->SetActive(i < selfScoreInfos.size());
        if (i < selfScoreInfos.size()) {
            const auto& info = selfScoreInfos[i];
            for (const auto& label : {line.name, line.beishu, line.directionText}) {
                label->fontSize = textSize;
            }
            line.fenshu.resize(textSize);
            line.name->text = info.name;
            line.beishu->text = info.beishu;
            // Where there are no points, the multiple shows whether it is a gain.
            const int style = info.fenshu > 0 ? 0 : 1;
            // An absent text does not equal "", so the multiple gets a colour only if a text is
            // present and empty; otherwise -1 is passed.
            line.beishu->object().get<SwitchFontController>()->SwitchColor(info.text == "" ? style : -1);
            const auto& unit = TableLogic::getInstance()->profile.scoreUnit;
            if (info.text) {
                line.fenshu.showText(info.fenshu, *info.text);
            } else {
                line.fenshu.showPart(info.fenshu, pointsText(info.fenshu) + unit);
            }
            line.directionText->text = info.directionText;
        }
    }
    lineGrid_->Reposition();
}

void UIFXMJSettlement::SetZhuangIcon(int viewSeat) {
    // A view seat without a row leaves the marks as they are.
    if (!rows_.has(viewSeat + 1)) {
        return;
    }
    for (int row = 1; row <= rows_.size(); ++row) {
        ChangeGameObjectActive(rows_[row].zhuangjia, row == viewSeat + 1);
    }
}

}  // namespace tables
