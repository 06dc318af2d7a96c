/*
 * Building blocks for result screens: a word mark, a player's head with name, and a score in a
 * winning or other style. PlayerPart and ScorePart each have a static build() that creates the
 * objects and a constructor that looks them up by the same paths, so build() has to come first and
 * the names must agree.
 */
#include "Games/Table/ResultParts.h"

#include "Games/Table/SceneParts.h"

namespace tables {

SceneObject& addMark(SceneObject& parent, const std::string& path, Vector3 position,
                     const std::string& word) {
    // size() counts bytes, and a Chinese character has 3 in UTF-8: two characters make 6 / 3 * 20
    // + 20 = 60.
    const double width = static_cast<double>(word.size()) / 3 * 20 + 20;
    auto& mark = hidden(addSprite(parent, path, position, "img_game_settlement_frame_02", width, 32));
    addLabel(mark, "Text", {}, word, 20);
    return mark;
}

void PlayerPart::build(SceneObject& slot, Vector3 head, Vector3 name, double nameWidth) {
    auto& icon = addSprite(slot, "Icon", head, "", 72, 72);
    auto& picture = icon.add("WXIcon").addComponent<WXHeadIcon>();
    picture.width = picture.height = 72;
    addSprite(icon, "Icon_frame", {}, "", 80, 80);
    addLabel(slot, "name", name).get<Label>()->width = nameWidth;
}

PlayerPart::PlayerPart(const ScriptPanel& scriptPanel, const std::string& slot)
    : name_(scriptPanel.need<Label>(slot + "/name")),
      face_(scriptPanel.need<Sprite>(slot + "/Icon")),
      frame_(scriptPanel.need<Sprite>(slot + "/Icon/Icon_frame")),
      picture_(scriptPanel.need<WXHeadIcon>(slot + "/Icon/WXIcon")) {}

static std::string withSign(double score, const std::string& text) {
    // Zero and losses keep their text as it is, so a minus must already be in it.
    return score > 0 ? "+" + text : text;
}

void ScorePart::build(SceneObject& parent, const std::string& path, Vector3 position, double size,
                      double width) {
    auto& score = addLabel(parent, path, position, "", size);
    // The constructor needs this component at the same path as the label.
    score.addComponent<SwitchFontController>();
    score.get<Label>()->width = width;
}

ScorePart::ScorePart(const ScriptPanel& scriptPanel, const std::string& path)
    : label_(scriptPanel.need<Label>(path)), style_(scriptPanel.need<SwitchFontController>(path)) {}

void ScorePart::show(const std::string& text, bool first) const {
    label_->text = text;
    // Style 0 is for a gain, 1 for zero or a loss, as the showSum() callers pass it.
    style_->Switch(first ? 0 : 1);
}

void ScorePart::showSum(double score, const std::string& text) const {
    show(withSign(score, text), score > 0);
}

void ScorePart::showPart(double score, const std::string& text) const {
    showText(score, withSign(score, text));
}

void ScorePart::showText(double score, const std::string& text) const {
    label_->text = text;
    // A part of the score changes only its colour, where a sum goes through the whole Switch().
    style_->SwitchColor(score > 0 ? 0 : 1);
}

void ScorePart::showSum(std::int64_t score, bool withPlus) const {
    // The style follows the score even without the plus: 50 then reads "50" but still in the
    // winning style.
    show((score > 0 && withPlus ? "+" : "") + std::to_string(score), score > 0);
}

void ScorePart::showPart(std::int64_t score, bool withPlus) const {
    // The double serves only to tell the sign; the digits come from the integer.
    showText(static_cast<double>(score), (score > 0 && withPlus ? "+" : "") + std::to_string(score));
}

}  // namespace tables
