#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>

#include "Engine/Widgets.h"
#include "Games/Table/HeadPicture.h"
#include "Shell/ScriptPanel.h"
#include "Shell/Table/TileWidgets.h"

namespace tables {

// Parts of the screens that show results.

// A word on a plate, hidden until a player earns it.
SceneObject& addMark(SceneObject& parent, const std::string& path, Vector3 position, const std::string& word);

// A player: name, head and frame.
class PlayerPart {
  public:
    static void build(SceneObject& slot, Vector3 head, Vector3 name, double nameWidth);

    PlayerPart() = default;
    PlayerPart(const ScriptPanel& scriptPanel, const std::string& slot);

    template <class Player>
    void show(const Player& player) const {
        name_->text = shownName(player);
        showHead(face_, picture_, player.wFaceID, player.dwUserID);
        showHeadFrame(frame_, player.dwNowVipType, player.dwStockvalue);
    }

  private:
    Ref<Label> name_;
    Ref<Sprite> face_, frame_;
    Ref<WXHeadIcon> picture_;
};

// A score: gains have a plus and the first style, all others the second. Sums differ in font, their parts in
// colour.
class ScorePart {
  public:
    // A long one keeps to a width, if there is any.
    static void build(SceneObject& parent, const std::string& path, Vector3 position, double size,
                      double width = 0);

    ScorePart() = default;
    ScorePart(const ScriptPanel& scriptPanel, const std::string& path);

    void resize(double textSize) const { label_->fontSize = textSize; }
    void show(const std::string& text, bool first) const;
    void showSum(double score, const std::string& text) const;
    void showPart(double score, const std::string& text) const;
    void showText(double score, const std::string& text) const;  // in the colour of the score
    // The plain number, with a plus or without.
    void showSum(std::int64_t score, bool withSign) const;
    void showPart(std::int64_t score, bool withSign) const;

  private:
    Ref<Label> label_;
    Ref<SwitchFontController> style_;
};

// The chair with the highest total above 0, the first one of equals.
template <class Seats>
std::optional<int> bigWinner(const Seats& seats) {
    const auto best =
        std::ranges::max_element(seats, {}, [](const auto& entry) { return entry.second.lTotalScore; });
    return best != seats.end() && best->second.lTotalScore > 0 ? std::optional(best->first) : std::nullopt;
}

}  // namespace tables
