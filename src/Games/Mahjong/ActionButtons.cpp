/*
 * Creates the claim buttons, links their clicks and shows or hides them by moving them. Hidden
 * buttons stay active at a place far to the side.
 */
#include "Games/Mahjong/ActionButtons.h"

#include <utility>

#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr Vector3 parked{3000, -186, 0};

void ActionButtons::buildScene(SceneObject& panel, const ClaimRules& rules) {
    for (const auto& button : rules.buttons) {
        addButton(panel, button.object, parked, button.caption, 130);
    }
}

ActionButtons::ActionButtons(const ScriptPanel& panel, const ClaimRules& rules,
                             const std::function<void(const ActionButton&)>& onClick)
    : panel_(panel), rules_(rules) {
    for (const auto& button : rules.buttons) {
        // The click keeps a reference to the button's entry in the rules, so the rules must
        // outlive the scene's buttons.
        ScriptHelper::AddClick(panel.need(button.object), [onClick, &button] { onClick(button); });
        panel.need<Button>(button.object)->settles = button.choice == ChoicePass ? Touch::glance : 0;
    }
}

void ActionButtons::show(int claims) const {
    auto place = rules_.buttonPlaces.begin();
    for (const auto& button : rules_.buttons) {
        // Places are handed out in button order, without gaps; once they run out, further offered
        // buttons stay parked.
        const bool offered = claims & button.claims && place != rules_.buttonPlaces.end();
        const auto& to = offered ? *place++ : parked;
        const auto object = panel_.need(button.object);
        // Renews a button only if it really moved, so repeating the same claims leaves it
        // untouched.
        if (std::exchange(object->localPosition, to) != to) {
            object->renew();
        }
    }
}

}  // namespace tables
