/*
 * Fills the numbered rows with the players from bestFirst, place 1 being the first entry; the
 * first number without a row ends the loop, spare rows are switched off and players beyond the
 * last row are left out.
 */
#include "Games/Table/UIRankedOver.h"

#include "Shell/ScriptHelper.h"

namespace tables {

UIRankedOver::UIRankedOver(const ScriptPanel& scriptPanel, std::string rowPath, const std::string& quitButton)
    : UIOver(scriptPanel), panel_(scriptPanel), rowPath_(std::move(rowPath)) {
    ScriptHelper::AddClick(panel_.need(quitButton), [this] { OnClickNext(); });
}

void UIRankedOver::InitEnd(const RoomFinishData& roomFinishData) {
    const auto players = roomFinishData.bestFirst();
    for (std::size_t place = 1; const auto row = panel_.getItem(rowPath_ + std::to_string(place)); ++place) {
        row->SetActive(place <= players.size());
        if (place <= players.size()) {
            showPlayer(rowPath_ + std::to_string(place), *players[place - 1]);
        }
    }
}

}  // namespace tables
