/*
 * Builds and fills the closing summary of a room: three ranked rows, each with a fixed place
 * number, a name, two counts and a total score. buildScene lays out the objects by name, the
 * constructor gives the base class the row prefix and the leave button's path, and showPlayer
 * writes one player into the row it is handed. The names in all three must agree.
 */
#include "Games/DDZ/UIJQDDZOver.h"

#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"

namespace tables::DDZ {

void UIJQDDZOver::buildScene(SceneObject& panel) {
    constexpr int places = 3;
    constexpr double rowHeight = 130;
    auto& root = hidden(panel.add(sceneObject));
    auto& frame = addSprite(root, "frame", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 330, 0}, "总结算", 34);
    // Rows stand at y 190, 60 and -70, each 116 high, so a gap of 14 stays between them.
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

UIJQDDZOver::UIJQDDZOver(const ScriptPanel& scriptPanel)
    : UIRankedOver(scriptPanel, "UI_Over/frame/Play", "UI_Over/frame/TuiChuFangJian") {}

void UIJQDDZOver::showPlayer(const std::string& row, const RoomFinishData::Seat& player) {
    panel_.need<Label>(row + "/name")->text = shownName(player);
    panel_.need<Label>(row + "/Text1/Text")->text = std::to_string(player.totalRound);
    panel_.need<Label>(row + "/Text2/Text")->text = std::to_string(player.zOzCount);
    // The flag is true just for a total above zero, so a total of 0 is passed like a loss.
    ScorePart(panel_, row + "/Text4").show(std::to_string(player.lTotalScore), player.lTotalScore > 0);
}

}  // namespace tables::DDZ
