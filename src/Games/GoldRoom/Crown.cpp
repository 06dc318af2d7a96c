/*
 * Moves a single crown to the seat that the server names as leader. The chair is remembered rather
 * than the slot, because the slot of a chair depends on where the player sits, and the crown is
 * placed anew when that changes.
 */
#include "Games/GoldRoom/Crown.h"

#include "Games/Table/ResultParts.h"

namespace tables {

static const std::string crown = "Crown";

void Crown::buildScene(SceneObject& panel, const TableProfile& profile) {
    for (const auto& seat : profile.seats) {
        addMark(*panel.find(seat.name), crown, {52, 47, 0}, "冠");
    }
}

Crown::Crown(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {
    screen.hideAtSeats(crown);
    messages[*gold.SUB_S_SOCRECHANGE] = {
        .handle = [this](ZOzReader& reader) { onScoreChange(reader); }, .waits = false, .always = true};
}

void Crown::onScoreChange(ZOzReader& reader) {
    const auto& game = *TableLogic::getInstance();
    // A chair that isn't a seat leaves the crown where it was.
    if (const int chair = reader.chair(game.GAME_PLAYER); game.isSeat(chair)) {
        currentRank1User = chair;
        ShowCrown();
    }
}

// The own seat decides where the others are seen.
void Crown::UserStateChange(std::uint32_t dwUserID, int, int) {
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID() && currentRank1User) {
        ShowCrown();
    }
}

void Crown::ShowCrown() {
    // Clears every seat first, so the former leader loses the crown. Callers make sure that
    // currentRank1User is set.
    screen_.hideAtSeats(crown);
    const int slot = TableLogic::getInstance()->seatSlot(*currentRank1User);
    ChangeGameObjectActive(screen_.seatItem(slot, crown), true);
}

}  // namespace tables
