/*
 * Fills the summary at the end of a room. buildScene lays out two plates, the upper for the
 * winners and the lower for the losers, and InitEnd works out which team belongs on which, then
 * writes players, total and level by path. The constructor looks up the quit button, so the scene
 * must be built before.
 */
#include "Games/HAGD/UIHAGDOver.h"

#include <algorithm>

#include "Games/HAGD/ResultRows.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"

namespace tables::HAGD {

static constexpr auto quitButton = "UI_Over/frame/Quit";

void UIHAGDOver::buildScene(SceneObject& panel) {
    auto& root = hidden(panel.add(sceneObject));
    auto& frame = addSprite(root, "frame", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 330, 0}, "总结算", 34);
    struct {
        const char* group;
        const char* plate;
        int style;
        double y;
    } constexpr groups[]{{"Win", "diban_win", 0, 160}, {"Lose", "diban_lose", 1, -90}};
    for (const auto& [group, plate, style, y] : groups) {
        auto& side = addSprite(frame, group, {0, y, 0}, plate, 1100, 220);
        addPlayer(side, "1", {-400, 0, 0}, {0, 16, 0}, {0, -56, 0});
        addPlayer(side, "2", {-160, 0, 0}, {0, 16, 0}, {0, -56, 0});
        addLabel(side, "Score", {130, 0, 0}, "", 56).addComponent<SwitchFontController>().Switch(style);
        addLevel(side, "Level", {390, 0, 0});
    }
    addButton(frame, "Quit", {0, -270, 0}, "退出房间", 180);
}

UIHAGDOver::UIHAGDOver(const ScriptPanel& scriptPanel) : UIOver(scriptPanel), panel_(scriptPanel) {
    ScriptHelper::AddClick(panel_.need(quitButton), [this] { OnClickNext(); });
    panel_.need<Button>(quitButton)->settles = 1;  // the settlement's 继续 lay there
}

// Of a room without a result the team of the first chair stands above.
void UIHAGDOver::InitEnd(const RoomFinishData& roomFinishData) {
    const auto& seats = roomFinishData.seats;
    // One chair with a total other than zero is enough, as its sign tells how its team did.
    const auto decided =
        std::ranges::find_if(seats, [](const auto& entry) { return entry.second.lTotalScore != 0; });
    const bool open = decided == seats.end();
    // A team is the parity of its chairs, and a loss turns it over: chair 1 with -20 gives (1 + 1)
    // % 2 = 0, so chairs 0 and 2 have won.
    const int winners = open ? 0 : (decided->first + (decided->second.lTotalScore < 0)) % 2;
    for (const int team : {winners, 1 - winners}) {
        const bool won = team == winners;
        const std::string group = won ? "UI_Over/frame/Win/" : "UI_Over/frame/Lose/";
        std::string score;
        for (const int place : {1, 2}) {
            const auto row = group + std::to_string(place);
            // Partners sit two chairs apart, so place 2 of team 1 is chair 3. A chair without an
            // entry hides its row.
            const auto seat = seats.find(team + 2 * (place - 1));
            panel_.need(row)->SetActive(seat != seats.end());
            if (seat != seats.end()) {
                showPlayer(panel_, row, seat->second);
                // A loser's total brings its own minus. Without a result both teams have 0, and
                // the signs added here give +0 above and -0 below.
                score = (won ? "+" : open ? "-" : "") + std::to_string(seat->second.lTotalScore);
            }
        }
        panel_.need<Label>(group + "Score")->text = score;
        showLevel(panel_, group + "Level", roomFinishData.series.at(static_cast<std::size_t>(team)));
    }
}

}  // namespace tables::HAGD
