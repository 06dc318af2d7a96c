/*
 * Shows a medal award at the own seat for a few seconds. The item is built hidden with empty
 * pictures, and an award fills in the amount and pictures before it appears. Awards in one message
 * share that item, so the last one stays on view.
 */
#include "Games/DDZ/Medals.h"

#include "Games/Table/SceneParts.h"

namespace tables::DDZ {

static constexpr auto medal = "WuYi_TeXiao_Anim";

void Medals::buildScene(SceneObject& panel, const TableProfile& profile) {
    constexpr double staying = 3;
    auto& shown = hidden(panel.add(profile.seats.front().name + "/" + medal, {200, 182, 0}));
    // The item takes itself away, so onUserGetWuYiInfo only has to show it.
    shown.addComponent<HideAfter>(staying);
    addLabel(shown, "NameText", {0, 40, 0}, "恭喜您");
    addSprite(shown, "ticket_Ico", {-80, 0, 0}, "", 60, 60);
    addSprite(shown, "ticket_TXT", {0, 0, 0}, "", 90, 40);
    addLabel(shown, "Text", {80, 0, 0}, "", 30);
}

void Medals::onUserGetWuYiInfo(const std::vector<MedalAward>& awards) {
    constexpr int firstMedal = 10001;
    constexpr int lastMedal = 10005;
    const auto shown = screen_.seatItem(1, medal);
    for (const auto& award : awards) {
        shown->find("Text")->get<Label>()->text = "+" + std::to_string(award.dwGoodNum);
        if (award.dwGoodID >= firstMedal && award.dwGoodID <= lastMedal) {
            // 10003 - 10001 + 1 gives 3, hence "03" at the end of both sprite names. One leading
            // zero is enough for the five numbers.
            const auto number = "0" + std::to_string(award.dwGoodID - firstMedal + 1);
            shown->find("ticket_TXT")->get<Sprite>()->spriteName = "img_game_word_get_" + number;
            shown->find("ticket_Ico")->get<Sprite>()->spriteName = "img_activity_cm_05_fu_" + number;
        }
        shown->get<HideAfter>()->Show();
    }
}

}  // namespace tables::DDZ
