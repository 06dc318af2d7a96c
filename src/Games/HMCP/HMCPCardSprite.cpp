/*
 * Turns card codes into sprites on the table. The add functions build cards that start hidden;
 * SetHMCPCard, or showHMCPCards for a whole group, later gives them a code, which hmcpSpriteName
 * turns into a sprite name. An empty name hides the card again.
 */
#include "Games/HMCP/HMCPCardSprite.h"

#include <utility>

#include "Engine/Widgets.h"
#include "Games/HMCP/HMCPCards.h"
#include "Games/Table/SceneParts.h"

namespace tables::HMCP {

SceneObject& addHMCPCard(SceneObject& parent, const std::string& path, Vector3 place, double width,
                         double height) {
    return hidden(addSprite(parent, path, place, "", width, height));
}

std::string hmcpSpriteName(int index) {
    static const auto names = hmcpCardNames();
    // Code 0, negative codes and codes past the table give no name; 12 gives img_card_tong_3.
    const bool known = index > 0 && index < static_cast<int>(names.size());
    return known ? "img_card_" + names[static_cast<std::size_t>(index)] : "";
}

void SetHMCPCard(SceneObject& card, int index) {
    const auto name = hmcpSpriteName(index);
    // The exchange stores the new name and hands back the old one, so a card that keeps its face
    // isn't renewed.
    if (std::exchange(card.get<Sprite>()->spriteName, name) != name) {
        card.renew();
    }
    card.SetActive(!name.empty());
}

SceneObject& addHMCPRow(SceneObject& parent, const std::string& path, Vector3 place, int cards, double step,
                        double width, double height) {
    auto& row = parent.add(path, place);
    for (int card = 1; card <= cards; ++card) {
        addHMCPCard(row, "Card" + std::to_string(card), {card * step, 0, 0}, width, height);
    }
    return row;
}

SceneObject& addHMCPPile(SceneObject& parent, const std::string& path, Vector3 place, double width,
                         double step) {
    auto& pile = parent.add(path, place);
    // The four are centred on the pile's place: a step of 20 puts them at 30, 10, -10 and -30,
    // each 19 high.
    for (int card = 1; card <= 4; ++card) {
        addHMCPCard(pile, "Card" + std::to_string(card), {0, (2.5 - card) * step, 0}, width, step - 1);
    }
    return pile;
}

void showHMCPCards(SceneObject& places, const std::vector<int>& cards) {
    // Places beyond the list get code 0, so a shorter list also hides what a longer one showed
    // before.
    for (std::size_t i = 0; i < places.children().size(); ++i) {
        SetHMCPCard(*places.children()[i], i < cards.size() ? cards[i] : 0);
    }
}

}  // namespace tables::HMCP
