/*
 * Builds the player and level pieces of a result screen and puts a level's card on a piece found
 * by its path, so addLevel() has to come before showLevel().
 */
#include "Games/HAGD/ResultRows.h"

#include "Games/HAGD/HAGDResults.h"
#include "Games/Table/SceneParts.h"
#include "Shell/Table/PokerCard.h"

namespace tables::HAGD {

void addPlayer(SceneObject& parent, const std::string& path, Vector3 place, Vector3 head, Vector3 name) {
    auto& slot = parent.add(path, place);
    PlayerPart::build(slot, head, name, 200);
    // Must keep this name, by which showPlayer() finds the mark.
    addMark(slot, "Own", head + Vector3{-44, 34, 0}, "我");
}

void addLevel(SceneObject& parent, const std::string& path, Vector3 place) {
    parent.add(path, place).addComponent<PokerCard>(84, 116);
}

void showLevel(const ScriptPanel& panel, const std::string& path, int level) {
    panel.need<PokerCard>(path)->setCardToSprite(levelCard(level), false);
}

}  // namespace tables::HAGD
